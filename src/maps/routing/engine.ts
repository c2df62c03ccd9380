type Point = { readonly lat: number; readonly lon: number };

/** Computes routes without a network. The app that hosts the maps brings one, or none. */
export type OfflineRoutingEngine = {
  readonly supportedCostings?: readonly string[];
  isReady?(): boolean | Promise<boolean>;
  computeRoute(input: {
    readonly waypoints: readonly Point[];
    readonly signal?: AbortSignal;
    readonly costing: 'auto' | 'pedestrian';
    readonly narrationLanguage?: string;
  }): Promise<unknown>;
  /** Takes over a downloaded graph. */
  installGraph?(path: string, options: { readonly version: string }): Promise<void>;
};

let engine: OfflineRoutingEngine | null = null;

export function registerOfflineRoutingEngine(next: OfflineRoutingEngine | null): void {
  engine = next;
}
export const getOfflineRoutingEngine = (): OfflineRoutingEngine | null => engine;
