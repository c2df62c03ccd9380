import { people } from './accounts';
import { ledger } from './ledger';
import { type Body, refuse, route } from './router';
import { sockets } from './sockets';

/** What a fault does to a request. */
const kinds = {
  /** It takes effect, and the answer is lost on the way. */
  lose: { effect: true, answer: false },
  /** It takes effect, and the answer comes late. */
  late: { effect: true, answer: true },
  /** It is refused. */
  refuse: { effect: false, answer: true },
  /** The connection breaks before it arrives. */
  cut: { effect: false, answer: false },
} as const;
const isKind = (kind: unknown): kind is keyof typeof kinds => Object.hasOwn(kinds, String(kind));

type Fault = {
  readonly effect: boolean;
  readonly answer: boolean;
  readonly ms: number;
  readonly status: number;
  readonly code: string;
};
type Waiting = Fault & { readonly method: unknown; readonly path: RegExp; times: number };

/** How a path begins, with "*" for any one segment. */
const beginning = (path: unknown): RegExp =>
  new RegExp(`^${String(path ?? '/').replace(/[.+?^${}()|[\]\\]/g, '\\$&').replaceAll('*', '[^/]+')}`);

/** Faults that were asked for, to see what the app makes of them. */
class Faults {
  private waiting: Waiting[] = [];

  add({ kind, method, path, ms, status, code, times }: Body): void {
    if (!isKind(kind)) return refuse(422, 'fault_unknown');
    this.waiting.push({
      ...kinds[kind],
      method,
      path: beginning(path),
      ms: Number(ms ?? (kind === 'late' ? 3000 : 0)),
      status: Number(status ?? 503),
      code: String(code ?? 'service_unavailable'),
      times: Number(times ?? 1),
    });
  }

  /** The fault that meets this request, if any. */
  take(method: string, path: string): Waiting | undefined {
    const fault = this.waiting.find(one => one.times > 0 && (one.method ?? method) === method && one.path.test(path));
    if (fault) fault.times -= 1;
    return fault;
  }

  /** It waits for another request: this one was refused anyway, and has no effect whose answer could be lost. */
  putBack(fault: Waiting): undefined {
    fault.times += 1;
  }

  clear(): void {
    this.waiting = [];
  }
}

export const faults = () => new Faults();

export const switches = [
  route('POST', '/faults', ({ the, body }) => {
    const path = beginning(body['path'] ?? '/ws');
    if (body['kind'] === 'close') the(sockets).close(client => path.test(client.path), Number(body['code'] ?? 0));
    else if (body['kind'] === 'silence') the(sockets).silence(path);
    else if (body['kind'] === 'expire') the(people).expire();
    else the(faults).add(body);
  }),
  route('DELETE', '/faults', ({ the }) => {
    the(faults).clear();
    the(sockets).speak();
  }),
  route('GET', '/ledger', ({ the }) => the(ledger).list()),
];
