/*
 * Runs the http client against a real local server that echoes a request as JSON or misbehaves,
 * depending on the path. The server must be listening before the tests build their addresses from
 * core. They check what is sent, how bodies are read, and which failures carry a status.
 */
import { createServer, type IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { http, refusedWith } from './http';

/**
 * Under cross-origin rules a client on another origin could read neither the answer nor
 * x-request-id without these.
 */
const open = { 'access-control-allow-origin': '*', 'access-control-allow-headers': '*', 'access-control-expose-headers': 'x-request-id' };

/** Says what it was told; "/refused" isn't allowed, "/gone" breaks off, "/never" doesn't answer, and what is below "/page" is somebody else's. */
const server = createServer(async (request: IncomingMessage, answer) => {
  let body = '';
  for await (const part of request) body += String(part);
  // Left unanswered, the request stays open until the client's own timeout ends it.
  if (request.url === '/never') return;
  if (request.url === '/gone') return void request.socket.destroy();
  // "/page/413" gives "413"; for other paths exec gives null, and the empty array leaves page
  // undefined.
  const [, page] = /^\/page\/(\d+)/.exec(request.url ?? '') ?? [];
  if (page) return void answer.writeHead(Number(page), { ...open, 'content-type': 'text/html; charset=utf-8' }).end('<p>Back soon</p>');
  // The split drops parameters such as a form's boundary, which changes with each request. A
  // missing content type is undefined here and arrives as null in the JSON.
  const told = [request.method, request.url, request.headers['content-type']?.split(';')[0], body];
  answer.writeHead(request.url === '/refused' ? 409 : 200, { ...open, 'x-request-id': 'one' }).end(JSON.stringify(told));
});
let core: string;
beforeAll(async () => {
  // Port 0 lets the system pick a free port, which is known only once listening has begun.
  await new Promise<void>(ready => void server.listen(0, ready));
  core = `http://localhost:${(server.address() as AddressInfo).port}`;
});
afterAll(() => server.closeAllConnections());

// In the first row page 0 is sent while null and undefined are left out, and the parameters join
// with "&" because the address already has a "?".
test.each([
  ['a question', { method: 'GET', url: '/goods?all=1', params: { q: 'a&б', page: 0, shop: null, of: undefined } }, ['GET', '/goods?all=1&q=a%26%D0%B1&page=0', null, '']],
  ['a record', { method: 'POST', url: '/goods', data: { name: 'Dill' } }, ['POST', '/goods', 'application/json', '{"name":"Dill"}']],
  ['a form', { method: 'POST', url: '/photos', data: new FormData() }, ['POST', '/photos', 'multipart/form-data', expect.any(String)]],
] as const)('%s arrives as it was meant, and its answer is read', async (_what, request, told) => {
  expect(await http.request({ ...request, url: core + request.url })).toMatchObject({ status: 200, data: told, headers: { 'x-request-id': 'one' } });
});

test('bytes come as they are; why there are none can be read', async () => {
  const document = { method: 'GET', responseType: 'arraybuffer' } as const;
  const { data } = await http.request({ ...document, url: `${core}/label` });
  expect(new TextDecoder().decode(data as ArrayBuffer)).toBe('["GET","/label",null,""]');
  // The refusal's body arrives as bytes too, but the client decodes and parses it, so the reason
  // can be compared as a plain array.
  const refused = http.request({ ...document, url: `${core}/refused` });
  await expect(refused).rejects.toMatchObject({ response: { data: ['GET', '/refused', null, ''] } });
});

test('a page that somebody on the way shows is no answer, unless they can\'t let so much through', async () => {
  const asked = [200, 404, 413].map(status => http.request({ method: 'POST', url: `${core}/page/${status}`, data: {} }));
  const outcomes = await Promise.allSettled(asked);
  // A fulfilled request would give false here, so undefined proves that even the page with status
  // 200 was rejected.
  expect(outcomes.map(outcome => outcome.status === 'rejected' && refusedWith(outcome.reason))).toEqual([undefined, undefined, 413]);
});

test('a refusal, a broken connection and no answer are told apart', async () => {
  // With the client's default of 20000 ms, "/never" would outlast Vitest's usual limit of 5000 ms
  // for a test.
  const asked = ['/refused', '/gone', '/never'].map(path => http.request({ method: 'GET', url: core + path, timeout: 100 }));
  const outcomes = await Promise.allSettled(asked);
  const [refused, gone, never] = outcomes.map(outcome => outcome.status === 'rejected' && outcome.reason);
  expect([refused, gone, never].map(refusedWith)).toEqual([409, undefined, undefined]);
  expect([refused, gone, never]).toMatchObject([{ response: { data: ['GET', '/refused', null, ''] } }, { code: 'ERR_NETWORK' }, { code: 'ETIMEDOUT' }]);
});
