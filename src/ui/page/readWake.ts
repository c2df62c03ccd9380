import { isForeground, onForeground } from '../../platform/foreground';
import type { ProtocolPacket, ProtocolWatch } from '../../session/watch';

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

/** Hears the server's changes. Its first greeting comes while the page is being read, and says nothing new. */
function hearNews(watch: ProtocolWatch, heard: () => void): () => void {
  let last: number | undefined;
  const receive = (packet: ProtocolPacket) => {
    const greeting = packet.type === 'zuna.protocol.ready';
    const event = greeting ? packet.last_event_id : packet.event_id;
    const isNews = !greeting || (last !== undefined && last !== event);
    last = event;
    if (isNews) heard();
  };
  return watch(receive, () => {
    // What was read since may have failed: the next greeting counts.
    last = -1;
    heard();
  });
}

/**
 * Wakes a page every half minute, at every word from the server or its loss, and on the return to the app; gives the
 * operation that ends it. In the background nothing is read. `returns` says whether the return reads, or somebody else does.
 */
export function keepAwake(wake: ReadWake, watch?: ProtocolWatch, returns = true): () => void {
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
      endWatch = watch && hearNews(watch, heard);
    } catch {
      heard();
    }
  }

  const endForeground = onForeground(active => {
    if (!active) return stop?.();
    start();
    if (returns) wake.wake();
  });
  start();
  return () => {
    endForeground();
    stop?.();
  };
}
