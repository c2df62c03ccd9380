import { backoff } from '../base/backoff';
import { isCount } from '../base/count';
import { ensure, fail } from '../base/failure';
import { isUuid } from '../base/ids';
import { fieldsOf } from '../base/json';
import type { OpenSocket, Socket } from '../platform/socketEvents';

/** Something changed on the server: whoever shows it reads again. */
export type ProtocolChangeEvent = {
  readonly type: 'zuna.protocol.changed';
  readonly version: 1;
  readonly event_id: number;
  readonly object_id: string;
  readonly revision: number;
  readonly requires_readback: true;
};
export type ProtocolPacket = ProtocolChangeEvent | { readonly type: 'zuna.protocol.ready'; readonly last_event_id: number };

type Listener = { receive(packet: ProtocolPacket): void; lost(code?: number): void };

/** Follows the server's changes; gives the operation that ends it. */
export type ProtocolWatch = (receive: Listener['receive'], lost: Listener['lost']) => () => void;

type WatchConfiguration = {
  generation(): number;
  token(): Promise<string | undefined>;
  enabled(): boolean;
  baseUrl(): string;
  socketRoot(baseUrl: string): string;
  subscribe(listener: (generation: number) => void): () => void;
  openSocket: OpenSocket;
};

const longestFrame = 2048;
const pingEvery = 25000;
const mostReconnects = 6;
const reconnectWait = backoff(1000, 15000);
/** Signed out, refused, or against the rules: the server won't have this watch again. */
const finalCodes = [4401, 4403, 1008];

/** Each frame with exactly its fields. */
const frames: Record<string, Record<string, (value: unknown) => boolean>> = {
  pong: { type: () => true },
  'zuna.protocol.ready': { type: () => true, last_event_id: value => isCount(value) },
  'zuna.protocol.changed': {
    type: () => true,
    version: value => value === 1,
    event_id: value => isCount(value, 1),
    object_id: value => typeof value === 'string' && isUuid(value.toLowerCase()),
    revision: value => isCount(value, 1, 2 ** 31 - 1),
    requires_readback: value => value === true,
  },
};

/** The packet that a frame holds, or none for an answer to a ping. */
export function protocolPacket(value: unknown): ProtocolPacket | undefined {
  const frame = fieldsOf(value);
  const { type } = frame;
  const fields = typeof type === 'string' && Object.hasOwn(frames, type) ? Object.entries(frames[type]!) : undefined;
  const valid =
    fields?.length === Object.keys(frame).length &&
    fields.every(([key, holds]) => Object.hasOwn(frame, key) && holds(frame[key]));
  ensure(valid, 'ZUNA_PROTOCOL_WAKE_INVALID');
  return type === 'pong' ? undefined : (value as ProtocolPacket);
}

/** One socket of one auth generation, with its pings and reconnects. Gives the operation that stops it. */
function watchSocket(configuration: WatchConfiguration, { receive, lost }: Listener): () => void {
  const began = configuration.generation();
  let stopped = false;
  let connecting = false;
  let socket: Socket | undefined;
  let retryTimer: ReturnType<typeof setTimeout> | undefined;
  let pingTimer: ReturnType<typeof setTimeout> | undefined;
  let reconnects = 0;

  const current = () => !stopped && configuration.generation() === began && configuration.enabled();

  const endAuth = configuration.subscribe(generation => {
    if (generation === began || stopped) return;
    lost(4401);
    stop();
  });

  function stop() {
    stopped = true;
    clearTimeout(retryTimer);
    clearTimeout(pingTimer);
    endAuth();
    socket?.abandon();
    socket = undefined;
  }

  function retry() {
    if (!current()) return stop();
    if (retryTimer || reconnects === mostReconnects) return;
    retryTimer = setTimeout(() => {
      retryTimer = undefined;
      void connect();
    }, reconnectWait(reconnects));
    reconnects += 1;
  }

  function ping(over: Socket) {
    pingTimer = setTimeout(() => {
      if (!current() || socket !== over) return;
      try {
        over.send('{"type":"ping"}');
        ping(over);
      } catch {
        over.close();
      }
    }, pingEvery);
  }

  function open(token: string): Socket {
    const own = () => socket === opened;
    const broken = () => {
      lost();
      opened.close();
    };
    const address = `${configuration.socketRoot(configuration.baseUrl())}/ws/tolvar/protocol`;
    const opened = configuration.openSocket(address, token, {
      opened: () => own() && current() && ping(opened),
      message(data) {
        if (!own() || !current()) return;
        try {
          ensure(typeof data === 'string' && data.length <= longestFrame, 'ZUNA_PROTOCOL_WAKE_INVALID');
          const packet = protocolPacket(JSON.parse(data));
          if (packet?.type === 'zuna.protocol.ready') reconnects = 0;
          if (packet) receive(packet);
        } catch {
          broken();
        }
      },
      failed: () => own() && current() && broken(),
      closed(code) {
        if (!own()) return;
        socket = undefined;
        clearTimeout(pingTimer);
        if (!current()) return stop();
        lost(code);
        if (code !== undefined && finalCodes.includes(code)) stop();
        else retry();
      },
    });
    return opened;
  }

  async function connect() {
    if (!current()) return stop();
    if (connecting || socket) return;
    connecting = true;
    try {
      const token = await configuration.token();
      if (!current()) return stop();
      socket = open(token ?? fail('ZUNA_PROTOCOL_SESSION_REQUIRED'));
    } catch {
      if (current()) {
        lost();
        retry();
      }
    } finally {
      connecting = false;
    }
  }

  void connect();
  return stop;
}

/** The app's wake-up channel: any number of listeners share one socket for each auth generation. */
export function createProtocolWatch(configuration: WatchConfiguration): ProtocolWatch {
  type Entry = { generation: number; listeners: Set<Listener>; close(): void };
  let shared: Entry | undefined;

  function begin(generation: number): Entry {
    const listeners = new Set<Listener>();
    const close = watchSocket(configuration, {
      receive: packet => [...listeners].forEach(listener => listener.receive(packet)),
      lost: code => [...listeners].forEach(listener => listener.lost(code)),
    });
    return { generation, listeners, close };
  }

  return (receive, lost) => {
    const generation = configuration.generation();
    if (shared && shared.generation !== generation) {
      const old = shared;
      shared = undefined;
      old.close();
      const left = [...old.listeners];
      old.listeners.clear();
      left.forEach(listener => listener.lost(4401));
    }
    const entry = (shared ??= begin(generation));
    const listener: Listener = { receive, lost };
    entry.listeners.add(listener);
    return () => {
      if (!entry.listeners.delete(listener) || entry.listeners.size > 0) return;
      entry.close();
      if (shared === entry) shared = undefined;
    };
  };
}
