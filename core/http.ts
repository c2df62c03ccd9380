import type { IncomingMessage, ServerResponse } from 'node:http';
import { setTimeout as wait } from 'node:timers/promises';
import { bodyOf } from './body';
import { faults } from './faults';
import { reportFault } from './printable';
import { Content, find, Refusal, refuse, type Request, type Route } from './router';
import type { World } from './world';

async function outcomeOf(answer: () => unknown): Promise<{ status: number; data: unknown }> {
  try {
    const data = await answer();
    return { status: data === undefined ? 204 : 200, data };
  } catch (failure) {
    if (failure instanceof Refusal) return { status: failure.status, data: { detail: failure.message } };
    reportFault(failure);
    return { status: 500, data: { detail: 'internal_error' } };
  }
}

type Reply = { readonly status: number; readonly head: Record<string, string>; readonly bytes: Uint8Array | string };

/** What goes out. Of a file, the part that was asked for. */
function replyOf(status: number, data: unknown, range: string | undefined): Reply {
  if (!(data instanceof Content)) return { status, head: { 'content-type': 'application/json' }, bytes: JSON.stringify(data) };
  const { type, bytes } = data;
  const [from, to] = /^bytes=(\d+)-(\d+)$/.exec(range ?? '')?.slice(1).map(Number) ?? [];
  if (from === undefined || to === undefined) return { status, head: { 'content-type': type }, bytes };
  const part = bytes.subarray(from, to + 1);
  const place = `bytes ${from}-${from + part.length - 1}/${bytes.length}`;
  return { status: 206, head: { 'content-type': type, 'content-range': place }, bytes: part };
}

/** The connection breaks within the answer: a browser would repeat a request that met no answer at all. */
function breakOff(outgoing: ServerResponse, { status, head, bytes }: Reply): void {
  const [whole, part] = typeof bytes === 'string' ? [2, '{'] : [bytes.length, bytes.subarray(0, bytes.length / 2)];
  const shown = typeof bytes === 'string' ? 200 : status;
  outgoing.writeHead(shown, { ...head, 'content-length': whole }).write(part, () => outgoing.destroy());
}

/** Where a request comes from: this machine, or as the gateway in front says. */
const addressOf = ({ headers, socket }: IncomingMessage): string =>
  String(headers['x-forwarded-for'] ?? '').split(',').at(-1)!.trim() || String(socket.remoteAddress);

export type Handler = (incoming: IncomingMessage, outgoing: ServerResponse) => Promise<void>;

/** Answers what comes to the routes below an address. */
export function serve(world: World, address: string, routes: readonly Route[]): Handler {
  return async (incoming, outgoing) => {
    const [fullPath = '', query] = (incoming.url ?? '').split('?', 2);
    const method = incoming.method ?? 'GET';
    const path = fullPath.slice(address.length);
    // Only the API meets faults, not the requests that ask for them.
    let fault = address ? world.the(faults).take(method, path) : undefined;

    const { status, data } = await outcomeOf(async () => {
      const { known, at } = find(routes, method, path) ?? refuse(404, 'not_found');
      const headers = { ...(incoming.headers as Request['headers']), 'x-forwarded-for': addressOf(incoming) };
      const body = await bodyOf({ the: world.the, headers }, incoming, known.takes);
      if (fault && !fault.effect) return refuse(fault.status, fault.code);
      return known.answer({
        the: world.the,
        method,
        path,
        at,
        query: Object.fromEntries(new URLSearchParams(query)),
        body,
        headers,
      });
    });
    // What wasn't read of the body is let go by: its sender listens when everything is sent.
    incoming.resume();

    if (fault?.effect && !fault.answer && status >= 400) fault = world.the(faults).putBack(fault);
    if (fault) await wait(fault.ms);
    const reply = replyOf(status, data, incoming.headers.range);
    if (fault && !fault.answer) return breakOff(outgoing, reply);
    outgoing.writeHead(reply.status, { ...reply.head, 'cache-control': 'no-store' }).end(reply.bytes);
  };
}
