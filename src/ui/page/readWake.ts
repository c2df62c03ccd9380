import { isForeground, onForeground } from '../../platform/foreground';
import type { ProtocolWatch } from '../../session/watch';

type Reader = { read: () => void; blocked: () => boolean; pending: boolean };

const gathering = 200;
const wakesEvery = 30000;

/** Keeps what a page shows current: what wakes it marks every reader as due, and soon after they run together. */
export class ReadWake {
  private readonly readers = new Set<Reader>();
  private timer: ReturnType<typeof setTimeout> | undefined;
  private active = false;
  private blocked = false;

  /** Adds a reader; gives the operation that removes it. `blocked` tells whether it has to wait. */
  bind(read: () => void, blocked: () => boolean): () => void {
    const reader = { read, blocked, pending: false };
    this.readers.add(reader);
    return () => void this.readers.delete(reader);
  }

  wake(): void {
    if (!this.active) return;
    for (const reader of this.readers) reader.pending = true;
    this.schedule();
  }

  /** Serves the readers that were held while they were due. */
  drain(): void {
    if (this.active && !this.blocked && this.due().length) this.schedule();
  }

  schedule(): void {
    if (this.timer || this.blocked) return;
    this.timer = setTimeout(() => {
      this.timer = undefined;
      if (!this.active || this.blocked) return;
      for (const reader of this.due()) {
        reader.pending = false;
        reader.read();
      }
    }, gathering);
  }

  /** Holds every reader of the page, or lets them go. */
  hold(blocked: boolean): void {
    this.blocked = blocked;
    this.drain();
  }

  resume(): void {
    this.active = true;
  }

  pause(): void {
    this.active = false;
    clearTimeout(this.timer);
    this.timer = undefined;
    for (const reader of this.readers) reader.pending = false;
  }

  private due(): Reader[] {
    return [...this.readers].filter(reader => reader.pending && !reader.blocked());
  }
}

/**
 * Wakes a page every half minute, at every word from the server or its loss, and on the return to the app; gives the
 * operation that ends it. In the background nothing is read.
 */
export function keepAwake(wake: ReadWake, watch?: ProtocolWatch): () => void {
  let stop: (() => void) | undefined;

  function start() {
    stop?.();
    if (!isForeground()) return;
    let running = true;
    const heard = () => running && wake.wake();
    wake.resume();
    const timer = setInterval(heard, wakesEvery);
    let endWatch: (() => void) | undefined;
    stop = () => {
      running = false;
      wake.pause();
      clearInterval(timer);
      endWatch?.();
      endWatch = undefined;
    };
    try {
      endWatch = watch?.(heard, heard);
    } catch {
      heard();
    }
  }

  const endForeground = onForeground(active => {
    if (!active) return stop?.();
    start();
    wake.wake();
  });
  start();
  return () => {
    endForeground();
    stop?.();
  };
}
