import { serialByKey } from '../../base/serial';
import { type DownloadProgress, type InstallListener, type InstallStage, tell } from './progress';

type Flight<Result> = {
  readonly done: Promise<Result>;
  readonly listeners: Set<InstallListener>;
  stage?: InstallStage;
  progress?: DownloadProgress;
};

/**
 * Lets one installation of a country run at a time. Whoever asks for the same one joins it and hears at once how far it
 * is; any other waits for its turn.
 */
export function createMapInstallOwner<Result>() {
  const flights = new Map<string, Flight<Result>>();
  const inTurn = serialByKey();

  return function own(
    scope: string,
    key: string,
    listener: InstallListener,
    job: (relay: Required<InstallListener>) => Promise<Result>,
  ): Promise<Result> {
    const name = JSON.stringify([scope, key]);
    const running = flights.get(name);
    if (running) {
      running.listeners.add(listener);
      if (running.stage) tell(listener.onStage, running.stage);
      if (running.progress) tell(listener.onProgress, running.progress);
      return running.done;
    }
    const listeners = new Set([listener]);
    const relay: Required<InstallListener> = {
      onStage(stage) {
        flight.stage = stage;
        for (const each of listeners) tell(each.onStage, stage);
      },
      onProgress(progress) {
        flight.progress = progress;
        for (const each of listeners) tell(each.onProgress, progress);
      },
    };
    const done = inTurn(scope, () => job(relay)).finally(() => {
      listeners.clear();
      flights.delete(name);
    });
    const flight: Flight<Result> = { done, listeners };
    flights.set(name, flight);
    return done;
  };
}
