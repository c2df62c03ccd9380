import type { Waypoint } from './geometry';
import type { Costing } from './route';

/** Computes routes without a network. The app that hosts the maps brings one, or none. */
export type OfflineRoutingEngine = {
  /** Cars only, where it doesn't say. */
  readonly supportedCostings?: readonly string[];
  isReady?(): boolean | Promise<boolean>;
  computeRoute(input: {
    readonly waypoints: readonly Waypoint[];
    readonly signal?: AbortSignal;
    readonly costing: Costing;
    readonly narrationLanguage?: string;
  }): Promise<unknown>;
  /** Takes over a downloaded graph. */
  installGraph?(path: string, options: { readonly version: string }): Promise<void>;
};

const slot = () => {
  let engine: OfflineRoutingEngine | null = null;
  return [(next: OfflineRoutingEngine | null): void => void (engine = next), () => engine] as const;
};

/** The engine that takes over the graphs of map packs, and computes where there is no other. */
export const [registerOfflineRoutingEngine, getOfflineRoutingEngine] = slot();
/** An engine that only computes. */
export const [registerOfflineEngine, getOfflineEngine] = slot();
