import { backoff } from '../../base/backoff';
import { identity } from '../../base/ids';
import { signal } from '../../base/signal';
import { failureMessage, isConnectionFailure } from '../../runtime/failure';
import { wellRead } from '../../ui/page/useRead';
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
const pause = backoff(5000, 60_000);

/** The line ended it, and may be back. */
const isInterrupted = (failure: unknown): boolean =>
  failure instanceof TypeError || isConnectionFailure(failure) || /interrupted|range_size_mismatch|fetch_failed|not_connected/.test(failureMessage(failure) ?? '');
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
  /** How many maps wait behind it, in front of somebody. */
  let open = 0;
  /** Answers to an older question no longer count. */
  let question = 0;
  let reading: Promise<MapBootstrapCheck> | undefined;
  let installing = false;
  /** How often the line has ended the download since its person asked for it. */
  let broken = 0;
  let stopWaiting: (() => void) | undefined;

  const set = (next: Partial<GateState>) => {
    state = { ...state, ...next };
    changed.notify();
  };

  /** One read at a time: who asks again meanwhile waits for the same answer. */
  function read(): Promise<MapBootstrapCheck> {
    reading ??= adapter
      .read(country, phase => set({ phase }))
      .finally(() => (reading = undefined));
    return reading;
  }

  async function check(): Promise<void> {
    question += 1;
    const own = question;
    const counts = () => question === own;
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

  async function download(): Promise<void> {
    if (installing) return;
    stopWaiting?.();
    installing = true;
    question += 1;
    set({ status: 'installing', progress: atStart.progress });
    let status: MapBootstrapStatus = 'checking';
    try {
      await adapter.install(country, step => set({ progress: { ...state.progress, ...step } }));
      broken = 0;
    } catch (failure) {
      status = 'failed';
      broken = isInterrupted(failure) ? broken + 1 : 0;
    }
    installing = false;
    // What was found before that is no answer any more.
    reading = undefined;
    if (!open) return;
    set({ status });
    if (status === 'checking') await check();
    else if (broken) goOnLater();
  }

  const goOn = () => void (open && download());
  /** As reads do: after a pause, or as soon as something else gets through. */
  function goOnLater(): void {
    const timer = setTimeout(goOn, pause(broken - 1));
    const unsubscribe = wellRead.subscribe(goOn);
    stopWaiting = () => {
      clearTimeout(timer);
      unsubscribe();
      stopWaiting = undefined;
    };
  }

  return {
    subscribe: changed.subscribe,
    current: (): GateState => state,
    /** A map wants to open, before somebody's eyes; gives the end of that. */
    enter(): () => void {
      open += 1;
      if (open === 1 && !installing) void (broken ? download() : check());
      return () => {
        open -= 1;
        if (!open) question += 1;
      };
    },
    retry: () => void (!installing && check()),
    download,
  };
}

type MapGate = ReturnType<typeof createMapGate>;
const gates = new WeakMap<MapBootstrapAdapter, Map<string, MapGate>>();

/** The gate that all maps of a country share: whoever leaves one and comes back finds its installation where it is. */
export function mapGateOf(adapter: MapBootstrapAdapter, country: string, scope: string): MapGate {
  const [own, name] = [gates.get(adapter) ?? new Map<string, MapGate>(), identity(country, scope)];
  const gate = own.get(name) ?? createMapGate(adapter, country);
  gates.set(adapter, own.set(name, gate));
  return gate;
}
