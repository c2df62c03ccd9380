import { signal } from '../../base/signal';
import type { InstallStage } from '../packs';

export type MapBootstrapCheck = {
  /** Whether there is a pack for the country. */
  readonly available: boolean;
  readonly mapReady: boolean;
  readonly graphReady: boolean;
};
export type ReadStage = 'catalog' | 'map-and-graph' | 'graph' | 'map' | 'done';
export type MapInstallProgress = { readonly stage: InstallStage; readonly written?: number; readonly expected?: number };

/** What a map needs before it opens. */
export type MapBootstrapAdapter = {
  /** Whether it is there, as far as this device knows by itself. */
  installed(country: string): Promise<boolean>;
  read(country: string, onStage: (stage: ReadStage) => void): Promise<MapBootstrapCheck>;
  install(country: string, onProgress: (progress: Partial<MapInstallProgress>) => void): Promise<unknown>;
};

export type MapBootstrapStatus = 'checking' | 'installing' | 'ready' | 'missing' | 'unavailable' | 'failed' | 'checkFailed';

export type GateState = {
  readonly status: MapBootstrapStatus;
  readonly phase: ReadStage;
  readonly progress: MapInstallProgress;
};

const patience = 15000;
const atStart: GateState = { status: 'checking', phase: 'catalog', progress: { stage: 'catalog' } };
const found = ({ available, mapReady, graphReady }: MapBootstrapCheck): MapBootstrapStatus =>
  mapReady && graphReady ? 'ready' : available ? 'missing' : 'unavailable';

/**
 * Finds out whether a map can open, and installs it when the person wants that; nothing is downloaded before. A map that
 * is open stays so while it is looked after, and only what the catalogue says can close it.
 */
export function createMapGate(adapter: MapBootstrapAdapter, country: string) {
  const changed = signal();
  let state = atStart;
  let inFront = false;
  /** Answers to an older question no longer count. */
  let question = 0;
  let reading: Promise<MapBootstrapCheck> | undefined;
  let installing = false;

  const set = (next: Partial<GateState>) => {
    state = { ...state, ...next };
    changed.notify();
  };

  /** One read at a time: who asks again meanwhile waits for the same answer. */
  function read(): Promise<MapBootstrapCheck> {
    reading ??= adapter
      .read(country, phase => inFront && set({ phase }))
      .finally(() => (reading = undefined));
    return reading;
  }

  async function check(): Promise<void> {
    question += 1;
    const own = question;
    const counts = () => inFront && question === own;
    if (state.status !== 'ready') set({ status: 'checking' });
    const giveUp = () => counts() && state.status === 'checking' && set({ status: 'checkFailed' });
    const timer = setTimeout(giveUp, patience);
    const answer = read();
    answer.catch(() => undefined);
    try {
      if (state.status !== 'ready' && (await adapter.installed(country)) && counts()) set({ status: 'ready' });
      const status = found(await answer);
      if (counts()) set({ status });
    } catch {
      giveUp();
    } finally {
      clearTimeout(timer);
    }
  }

  return {
    subscribe: changed.subscribe,
    current: (): GateState => state,
    /** The app came to the front, or left it. */
    show(front: boolean): void {
      inFront = front;
      question += 1;
      if (front && !installing) void check();
    },
    /** Something was installed, perhaps by another map. */
    look: () => void (inFront && !installing && state.status !== 'ready' && check()),
    retry: () => void (inFront && !installing && check()),
    async download(): Promise<void> {
      if (installing || !inFront) return;
      installing = true;
      question += 1;
      set({ status: 'installing', progress: atStart.progress });
      let status: MapBootstrapStatus = 'checking';
      try {
        await adapter.install(country, step => inFront && set({ progress: { ...state.progress, ...step } }));
      } catch {
        status = 'failed';
      }
      installing = false;
      if (!inFront) return;
      set({ status });
      if (status === 'checking') await check();
    },
  };
}
