import type { IncomingMessage, ServerResponse } from 'node:http';
import { setTimeout as wait } from 'node:timers/promises';
import { isObject } from '../src/base/json';
import { faults } from './faults';
import { type Body, Content, find, Refusal, refuse, type Request, type Route } from './router';
import type { World } from './world';

const largestBody = 20_000_000;

/** A form holds the options of an upload, as JSON, and its file. */
async function parsed(bytes: Buffer, type: string): Promise<unknown> {
  if (!type.startsWith('multipart/form-data')) return JSON.parse(bytes.toString());
  const form = await new Response(new Uint8Array(bytes), { headers: { 'content-type': type } }).formData();
  return { ...JSON.parse(String(form.getAll('options')[0])), file: form.getAll('file')[0] };
}

async function bodyOf(incoming: IncomingMessage): Promise<Body> {
  const chunks: Buffer[] = [];
  let size = 0;
  for await (const chunk of incoming as AsyncIterable<Buffer>) {
    size += chunk.length;
    if (size > largestBody) return refuse(413, 'body_too_large');
    chunks.push(chunk);
  }
  if (size === 0) return {};
  try {
    const body: unknown = await parsed(Buffer.concat(chunks), incoming.headers['content-type'] ?? '');
    if (isObject(body)) return body;
  } catch {
    // Refused below, as any other text that holds no object.
  }
  return refuse(400, 'body_invalid');
}

async function outcomeOf(answer: () => unknown): Promise<{ status: number; data: unknown }> {
  try {
    const data = await answer();
    return { status: data === undefined ? 204 : 200, data };
  } catch (failure) {
    if (failure instanceof Refusal) return { status: failure.status, data: { detail: failure.message } };
    console.error(failure);
    return { status: 500, data: { detail: 'internal_error' } };
  }
}

/** The connection breaks within the answer: a browser would repeat a request that met no answer at all. */
const breakOff = (outgoing: ServerResponse): void =>
  void outgoing.writeHead(200, { 'content-length': 2 }).write('{', () => outgoing.destroy());

export type Handler = (incoming: IncomingMessage, outgoing: ServerResponse) => Promise<void>;

/** Answers what comes to the routes below an address. */
export function serve(world: World, address: string, routes: readonly Route[]): Handler {
  return async (incoming, outgoing) => {
    const [fullPath = '', query] = (incoming.url ?? '').split('?', 2);
    const method = incoming.method ?? 'GET';
    const path = fullPath.slice(address.length);
    // Only the API meets faults, not the requests that ask for them.
    const fault = address ? world.the(faults).take(method, path) : undefined;

    const { status, data } = await outcomeOf(async () => {
      const body = await bodyOf(incoming);
      if (fault && !fault.effect) return refuse(fault.status, fault.code);
      const { known, at } = find(routes, method, path) ?? refuse(404, 'not_found');
      return known.answer({
        the: world.the,
        method,
        path,
        at,
        query: Object.fromEntries(new URLSearchParams(query)),
        body,
        headers: incoming.headers as Request['headers'],
      });
    });

    if (fault) await wait(fault.ms);
    if (fault && !fault.answer) return breakOff(outgoing);
    const { type, bytes } = data instanceof Content ? data : { type: 'application/json', bytes: JSON.stringify(data) };
    outgoing.writeHead(status, { 'content-type': type, 'cache-control': 'no-store' }).end(bytes);
  };
}
