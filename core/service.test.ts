// @vitest-environment node
import { mkdirSync, mkdtempSync, writeFileSync } from 'node:fs';
import { request } from 'node:http';
import { connect } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { WebSocket } from 'ws';
import { demoBusinesses, demoPeople, demoPoints } from './demo';
import { demoId } from './market/goods';
import { prepareOrder } from './orders/prepare';
import { startCore } from './service';
import { service } from './testing';

/**
 * The secret lies beside the site's folder, not in it, so the paths tried further down lead to a
 * file that really exists.
 */
const folder = mkdtempSync(join(tmpdir(), 'site-'));
const script = `script-${'0a'.repeat(16)}.js`;
mkdirSync(join(folder, 'site'));
writeFileSync(join(folder, 'secret.txt'), 'outside');
writeFileSync(join(folder, 'site', 'index.html'), '<title>The app</title>');
// Six characters a thousand times over: 6000 in all, and so repetitive that they compress to
// almost nothing.
writeFileSync(join(folder, 'site', script), 'let a;'.repeat(1000));

/**
 * All tests share this one service, so what one writes is still there for the next.
 */
const core = service({ site: join(folder, 'site'), faults: true });
const { greens, bakery } = demoBusinesses;
const business = `/businesses/${greens.id}`;
/** A write that changes nothing else. */
const choice = `${business}/points/${demoPoints.greensFront.id}/preferred-karvo/${demoPeople.runner.id}`;

/** A socket that notes what it hears: each frame, then the code with which it closes. */
function listen(path: string, token: string, asBrowser = false) {
  const address = `${core.url().replace('http', 'ws')}/ws/tolvar${path}`;
  // A browser can't set headers on a WebSocket, so there the token travels as a second
  // subprotocol.
  const socket = asBrowser
    ? new WebSocket(address, ['zuna', `zuna.bearer.${token}`])
    : new WebSocket(address, { headers: { authorization: `Bearer ${token}` } });
  const heard: unknown[] = [];
  const waiting: (() => void)[] = [];
  const note = (event: unknown) => {
    heard.push(event);
    // The list is emptied before anybody wakes, so each waiter is woken once.
    waiting.splice(0).forEach(wake => wake());
  };
  socket.on('message', data => note(JSON.parse(String(data))));
  // The code comes first among the arguments of a close, and note takes no more than that: a
  // closed socket is heard as a bare number.
  socket.on('close', note);
  return {
    socket,
    async next(): Promise<unknown> {
      // Two waiters may wake for one event. The first takes it, and the loop sends the other back
      // to wait.
      while (!heard.length) await new Promise<void>(resolve => waiting.push(resolve));
      return heard.shift();
    },
  };
}

// This has to run before the other tests that write to this business, as it expects version 0 at
// the start.
test('both sockets tell those whom it concerns that something has changed', async () => {
  const [owner, seller] = [await core.person('owner'), await core.person('seller')];
  const watch = listen('/protocol', owner.token, true);
  const changes = listen(`/business/${greens.id}`, seller.token);
  expect(await watch.next()).toEqual({ type: 'zuna.protocol.ready', last_event_id: expect.any(Number) });
  // The server picks the plain name, so the token isn't repeated in its answer.
  expect(watch.socket.protocol).toBe('zuna');
  const ready = { type: 'zuna.business.ready', business_id: greens.id, version: 0 };
  expect(await changes.next()).toEqual(ready);
  watch.socket.send('{"type":"ping"}');
  expect(await watch.next()).toEqual({ type: 'pong' });

  await seller.write('PUT', choice, {});
  expect(await watch.next()).toEqual({
    type: 'zuna.protocol.changed',
    version: 1,
    event_id: expect.any(Number),
    object_id: demoPeople.runner.id,
    revision: 1,
    requires_readback: true,
  });
  expect(await changes.next()).toEqual({ ...ready, type: 'zuna.business.changed', version: 1 });
  expect((await owner.read(`${business}/inventory/changes?after=0`)).data).toMatchObject({ version: 1, next_after: 1 });

  // The second write stays unheard on this socket, so the next frame there is of revision 3. The
  // business socket isn't silenced and hears versions 2 and 3, which wait in its list until they
  // are read below.
  await core.call('POST', '/faults', { kind: 'silence', path: '/ws/tolvar/protocol' });
  await seller.write('PUT', choice, {});
  await core.call('DELETE', '/faults');
  await seller.write('PUT', choice, {});
  expect(await watch.next()).toMatchObject({ revision: 3 });

  // Ending the session closes a socket that is already open, with the same code that an unknown
  // token gets.
  await core.call('DELETE', '/api/auth/mobile/session', undefined, { authorization: `Bearer ${owner.token}` });
  expect(await watch.next()).toBe(4401);
  expect([await changes.next(), await changes.next()]).toMatchObject([{ version: 2 }, { version: 3 }]);
  await core.call('POST', '/faults', { kind: 'close', path: '/ws/tolvar/business', code: 1012 });
  expect(await changes.next()).toBe(1012);
});

test('a buyer hears when their seller goes on', async () => {
  const [buyer, owner] = [await core.person('buyer'), await core.person('owner')];
  const name = `${demoPoints.greensBack.id} 14`;
  const watch = listen('/protocol', buyer.token);
  // The greeting has to be taken off first, or it would pass for the news of the order.
  await watch.next();
  await prepareOrder(owner, greens.id, demoId(`portion ${name}`));
  // The seller prepares a portion, but the buyer is told of the order that it belongs to.
  expect(await watch.next()).toMatchObject({ object_id: demoId(`order ${name}`), requires_readback: true });
});

test('a socket without a session or without access to its business is refused', async () => {
  const seller = await core.person('seller');
  // 4401 means that there is no session, 4403 that the session has no access to this business.
  expect(await listen('/protocol', 'nobody').next()).toBe(4401);
  expect(await listen(`/business/${bakery.id}`, seller.token).next()).toBe(4403);
});

// Each row gives the fault, its details, the outcome of the first try (a status, or the name of
// the error when no answer arrives) and how many effects are recorded by then. "lose" does the
// work and drops the answer, hence 1; "cut" fails before any work, hence 0.
test.each([
  ['lose', {}, 'TypeError', 1],
  ['cut', {}, 'TypeError', 0],
  ['refuse', { status: 409, code: 'idempotency_in_progress' }, 409, 0],
  ['late', { ms: 1 }, 200, 1],
])('the fault "%s" meets one request', async (kind, more, outcome, effects) => {
  const owner = await core.person('owner');
  const key = `fault ${kind}`;
  // Both tries carry the same key. After "lose" the second gets 200 without a second effect; after
  // "cut" it makes the first one. Either way the ledger ends with one.
  const choose = () => owner.write('PUT', choice, {}, key);
  const recorded = async () => {
    const { data } = await core.call('GET', '/ledger');
    return Object.values(data as Record<string, { key: string }>).filter(effect => effect.key === key).length;
  };
  await core.call('POST', '/faults', { kind, method: 'PUT', path: '/businesses/*', ...more });
  expect(await choose().then(answer => answer.status, failure => failure.name)).toBe(outcome);
  expect(await recorded()).toBe(effects);
  expect((await choose()).status).toBe(200);
  expect(await recorded()).toBe(1);
});

test('the app is served at the same address, small, and nothing outside its folder', async () => {
  // A path that names no file gets the app's page, whereas a missing script further down gets 404.
  expect(await (await fetch(`${core.url()}/any/place`)).text()).toContain('The app');
  const answer = await fetch(`${core.url()}/${script}`, { headers: { 'accept-encoding': 'gzip, br' } });
  // fetch has unpacked the body by now, while content-length still counts the packed bytes.
  expect(await answer.text()).toHaveLength(6000);
  expect(Object.fromEntries(answer.headers)).toMatchObject({
    'content-type': 'text/javascript; charset=utf-8',
    'content-encoding': 'br',
    'cache-control': 'public, max-age=31536000, immutable',
  });
  expect(Number(answer.headers.get('content-length'))).toBeLessThan(100);
  for (const path of ['/missing.js', '/../secret.txt', '/%2e%2e/secret.txt', '/..%2fsecret.txt']) {
    // fetch would resolve the dots before sending. Node's request sends the path as it is written,
    // so the server itself has to refuse it.
    const status = await new Promise(resolve =>
      request(core.url(), { path }, ({ statusCode }) => resolve(statusCode)).end(),
    );
    // The path is compared along with the status, so that a failure shows which one got through.
    expect([path, status]).toEqual([path, 404]);
  }
});

test('whoever asks for an unknown socket and breaks off does no harm', async () => {
  for (let visit = 0; visit < 20; visit += 1) {
    const caller = connect(Number(new URL(core.url()).port), '127.0.0.1');
    caller.write('GET /ws HTTP/1.1\r\nHost: a\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n\r\n');
    // This gives the request time to leave before the connection is reset. How far the server has
    // got by then varies, hence the twenty visits.
    await setTimeout(1);
    caller.resetAndDestroy();
  }
  // An unhandled socket error would have ended the process, and this request would fail.
  expect((await fetch(core.url())).status).toBe(200);
});

test('a port that is taken is named', async () => {
  // The shared service is still listening there, so a second one can't start on it.
  const port = Number(new URL(core.url()).port);
  await expect(startCore({ port })).rejects.toThrow(`Port ${port} is taken`);
});
