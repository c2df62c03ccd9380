// @vitest-environment node
import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { request } from 'node:http';
import { connect } from 'node:net';
import { setTimeout } from 'node:timers/promises';
import { afterAll, afterEach, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import type { Order } from '../src/runtime/records/orders';
import { demoBusinesses, demoPeople, demoPoints } from './demo';
import { endpoints } from './endpoints';
import { demoId } from './market/goods';
import { demoMarkets } from './market/places';
import { find } from './router';
import { installation } from './talk';
import { service } from './testing';

/** What people who mean harm ask for. The service refuses, says nothing of it, and goes on answering everybody else. */
const core = service({ approveAfter: 0, faults: true });
/**
 * Errors are swallowed here and counted instead: the check after the last test fails if the
 * service reported even one, whatever the single tests found.
 */
const reported = vi.spyOn(console, 'error').mockReturnValue();
// Several tests stop or move a clock. Without this the next test would start with time standing
// still or a month ahead.
afterEach(() => vi.useRealTimers());
afterAll(() => expect(reported).not.toHaveBeenCalled());

/**
 * Full paths, as send needs them. The read and write of a person take the rest only, which is why
 * tests cut /api/tolvar off.
 */
const offers = `/api/tolvar/businesses/${demoBusinesses.greens.id}/offers`;
const documents = `/api/tolvar/businesses/${demoBusinesses.greens.id}/venues/${demoPoints.greensFront.id}/onboarding/documents`;
const imports = `/api/tolvar/businesses/${demoBusinesses.greens.id}/imports`;
const login = '/api/auth/mobile/login';

/**
 * With who, send signs that person in and leaves token aside; with neither, the request goes out
 * without authorization.
 */
type Hostile = {
  readonly path: string;
  readonly body?: string;
  readonly method?: string;
  readonly who?: 'helper' | 'owner';
  readonly token?: string;
  readonly headers?: Record<string, string>;
};

/**
 * deep(2) is [[]]. It is built as text, since turning such deeply nested arrays into JSON could
 * itself run out of stack.
 */
const deep = (depth: number) => '['.repeat(depth) + ']'.repeat(depth);
/**
 * The attributes are put in as raw text, so that they may be nested to any depth. Other tests
 * parse the result as an ordinary offer and change single fields.
 */
const offer = (attributes: string) =>
  `{"listing":{"title":"Dill"},"unit_price":"1","currency_code":"TJS","availability":"AVAILABLE","product_id":"${demoId('product dill')}","trading_point_id":"${demoPoints.greensFront.id}","attributes":${attributes}}`;
/**
 * This content-type replaces the JSON one, because send spreads the headers it is given last.
 */
const form = (body: string) => ({ body, headers: { 'content-type': 'multipart/form-data; boundary=x' } });
/**
 * One whole part, without the closing --x-- that ends a form; whoever needs a finished form adds
 * it.
 */
const part = '--x\r\ncontent-disposition: form-data; name="options"\r\n\r\n{}\r\n';

/** The beginning of a picture, which says how large it is, perhaps twice. */
function picture(...sizes: readonly number[]): string {
  // A PNG header chunk has 25 bytes: 4 for the length, here 13, 4 for the name, 13 of data and 4
  // for the checksum, which stays zero. The data begins at byte 8 with the width, followed at 12
  // by the height. So picture(9000) claims 81 million points in 33 bytes.
  const heads = sizes.map(size => {
    const head = Buffer.from('\0\0\0\rIHDR'.padEnd(25, '\0'), 'latin1');
    head.writeUInt32BE(size, 8);
    head.writeUInt32BE(size, 12);
    return head;
  });
  const image = Buffer.concat([Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'), ...heads]);
  // The digest matches the bytes, so a refusal can't come from a wrong digest.
  const sha256 = createHash('sha256').update(image).digest('hex');
  return JSON.stringify({ expected_revision: 1, content_base64: image.toString('base64'), sha256 });
}
const morePhotos = `${offers}/${demoId(`offer ${demoPoints.greensFront.id} melon`)}/supplemental-photo`;

/** Sends exactly this, and gives the status of the answer. */
async function send({ path, method = 'POST', body = '{}', who, headers, ...hostile }: Hostile): Promise<number | undefined> {
  const token = who ? (await core.person(who)).token : hostile.token;
  return new Promise((resolve, reject) => {
    // A fresh idempotency-key keeps a request from being taken for a repetition of an earlier one.
    // The headers given come last and can replace host or content-type.
    const asked = request(core.url() + path, {
      method,
      headers: {
        'content-type': 'application/json',
        'idempotency-key': crypto.randomUUID(),
        ...(token && { authorization: `Bearer ${token}` }),
        ...headers,
      },
    });
    // The status is enough; resume lets the rest of the answer flow away, so that the connection
    // isn't held up by an unread body.
    asked.on('response', answer => resolve(answer.resume().statusCode));
    // The service may answer and close while a large body is still being sent. An error that comes
    // after the answer changes nothing, as the promise is already settled.
    asked.on('error', reject);
    asked.end(method === 'GET' ? undefined : body);
  });
}

/**
 * The expected status tells where a request has to stop. The same two megabytes give 401 without a
 * token and 413 from the owner on the path for offers, while ten million brackets sent as a
 * document are still read and get 422. The name constructor is one that plain objects inherit, and
 * must still count as a file that doesn't exist.
 */
const hostile: readonly (readonly [what: string, request: Hostile, status: number])[] = [
  ['an offer too deep to be answered again', { path: offers, who: 'helper', body: offer(deep(4200)) }, 422],
  ['an offer whose title fills every page', { path: offers, who: 'owner', body: offer('{}').replace('Dill', 'Dill '.repeat(1000)) }, 422],
  ['ten million brackets', { path: documents, who: 'helper', body: deep(5_000_000) }, 422],
  ['millions of empty things', { path: documents, who: 'helper', body: `[${'[],'.repeat(3_000_000)}0]` }, 422],
  ['a list that nobody reads', { path: '/api/tolvar/work-offers/any/visibility', who: 'owner', body: `{"stage":[${'0,'.repeat(1000)}0]}` }, 422],
  ['a form of a hundred thousand parts', { path: imports, who: 'owner', ...form(part.repeat(100_000)) }, 422],
  ['a long letter from nobody', { path: '/api/auth/mobile/access/request', body: `"${'a'.repeat(64_000)}"` }, 413],
  ['a photo from nobody', { path: `${offers}/any/primary-photo`, body: `"${'a'.repeat(2_000_000)}"` }, 401],
  ['a photo where an offer belongs', { path: offers, who: 'owner', body: `"${'a'.repeat(2_000_000)}"` }, 413],
  ['JSON that a page elsewhere can send', { path: offers, who: 'owner', headers: { 'content-type': 'text/plain' } }, 415],
  ['a form where JSON belongs', { path: offers, who: 'owner', ...form(`${part}--x--`) }, 415],
  ['a page that gave its own name our address', { path: login, headers: { host: 'market.example:80' } }, 421],
  ['a small picture of many points', { path: morePhotos, who: 'helper', body: picture(9000) }, 422],
  ['a picture with two heads', { path: morePhotos, who: 'helper', body: picture(8, 9000) }, 422],
  ['a map that isn’t one', { path: '/api/map-pack/files/constructor', method: 'GET' }, 404],
  ['a phone number that is no text', { path: login, body: '{"phone":{"toString":1},"identity_role":"passenger"}' }, 422],
  ['half of a text', { path: login, body: '{"phone":' }, 400],
];

test.each(hostile)('%s is refused', async (_what, asked, status) => {
  expect(await send(asked)).toBe(status);
  // A refusal proves little if the service is stuck or down afterwards, so an ordinary read has to
  // succeed after each one.
  const owner = await core.person('owner');
  expect((await owner.read(offers.replace('/api/tolvar', ''))).status).toBe(200);
});

test('uploads that never end take the room of their sender only', async () => {
  const [helper, owner] = [await core.person('helper'), await core.person('owner')];
  const { port } = new URL(core.url());
  // Fifteen million bytes are announced and a single brace is sent, so the request stays
  // unfinished for as long as the socket is open.
  const head = (token: string) =>
    `POST ${documents} HTTP/1.1\r\nHost: 127.0.0.1\r\nAuthorization: Bearer ${token}\r\nContent-Length: 15000000\r\n\r\n{`;
  const uploads = Array.from({ length: 60 }, () => {
    const caller = connect(Number(port), '127.0.0.1');
    let heard = '';
    // Refused sockets may be reset, and an error event that nobody listens to would be thrown.
    caller.on('data', data => (heard += String(data))).on('error', () => undefined);
    caller.write(head(helper.token));
    // In an answer that begins with HTTP/1.1 429 the second word is the status; before anything
    // arrives it is undefined.
    return { caller, status: () => heard.split(' ', 2)[1] };
  });
  const refused = () => uploads.filter(({ status }) => status() === '429').length;
  // Waits until 58 of 60 are refused, which leaves room for two uploads at once from one sender.
  // The loop has no end of its own: if fewer are refused, the test runs into its time limit.
  while (refused() < 58) await setTimeout(10);
  // Sent while the unfinished uploads still hang. Any status but 429 will do, as this is about
  // room and not about the document.
  expect((await owner.write('POST', documents.replace('/api/tolvar', ''), { document: 'a'.repeat(1_000_000) })).status).not.toBe(429);
  uploads.forEach(({ caller }) => caller.destroy());
});

const { owner } = demoPeople;
/**
 * The same details under another id, to stand for another device.
 */
const elsewhere = { ...installation, installation_id: 'a0000000-0000-4000-8000-00000000000b' };
const days = 24 * 60 * 60 * 1000;
const account = (path: string, body: object, token?: unknown) =>
  core.call('POST', `/api/auth/${path}`, { identity_role: 'passenger', ...body }, token ? { authorization: `Bearer ${token}` } : {});
const who = (bearer: unknown) => core.call('GET', '/api/users/me', undefined, { authorization: `Bearer ${bearer}` });
/**
 * The requests are already running when they are handed in, so they go side by side; the statuses
 * keep the order in which they were asked.
 */
const statuses = async (answers: readonly Promise<{ status: number }>[]) => (await Promise.all(answers)).map(({ status }) => status);

test('whoever guesses has to wait, and keeps nobody out who has signed in before', async () => {
  const guess = (password: string, where: object) => account('mobile/login', { ...where, phone: owner.phone, password });
  // Signing in once makes this installation known, on which the last expectation rests.
  expect((await guess(owner.password, installation)).status).toBe(200);
  // Only performance stands still, so that no waiting time measured with it runs out during the
  // test, while sockets and timers go on.
  vi.useFakeTimers({ toFake: ['performance'] });
  const guesses = await statuses(Array.from({ length: 30 }, (_, number) => guess(`guess ${number}`, elsewhere)));
  // Of thirty guesses eleven are weighed and found wrong. After them even the right password gets
  // 429 from there, yet it passes from the installation that has signed in before.
  expect(guesses.filter(status => status === 401)).toHaveLength(11);
  expect((await guess(owner.password, elsewhere)).status).toBe(429);
  expect((await guess(owner.password, installation)).status).toBe(200);
});

test('nobody guesses a code, and who tries doesn’t keep out its owner', async () => {
  // Recovery sets a new password, so the owner's present one is given again and later tests can
  // still sign in with it.
  const guess = (recovery_code: string) => account('mobile/recover', { phone: owner.phone, recovery_code, new_password: owner.password });
  // Forty wrong codes all get 401 and none 429; the Set reduces them to that one status. If they
  // were counted against the phone number, the owner's own code right after them would have to
  // wait too.
  expect(new Set(await statuses(Array.from({ length: 40 }, () => guess('DEMO-MARK-ET23'))))).toEqual(new Set([401]));
  expect((await guess(owner.recovery)).status).toBe(200);

  vi.useFakeTimers({ toFake: ['performance'] });
  const person = await core.person('seller');
  const tried = [];
  // One after the other, since each confirmation needs the id of the challenge just given. Of 30
  // tries 19 are refused for being too many, which leaves 11, as with passwords.
  for (let number = 0; number < 30; number += 1) {
    const { data } = await person.write('POST', '/onboarding/phone/challenges', { profile_revision: 1 });
    tried.push(await person.write('POST', '/onboarding/phone/confirm', { profile_revision: 1, challenge_id: data['challenge_id'], code: 'none' }));
  }
  expect(tried.filter(({ status }) => status === 429)).toHaveLength(19);
});

/**
 * Number 0 gives +992900551000 and 200 gives +992900551200, so no two accounts here share a phone.
 * The forwarded address says where the request comes from.
 */
const register = (number: number, from: string) =>
  core.call('POST', '/api/auth/passenger/register', { ...installation, full_name: 'A', phone: `+99290055${1000 + number}`, country_code: 'TJ' }, { 'x-forwarded-for': from });

test('whoever makes one account after the other has to wait, and keeps out nobody elsewhere', async () => {
  vi.useFakeTimers({ toFake: ['performance'] });
  const made = await statuses(Array.from({ length: 110 }, (_, number) => register(number, '10.0.0.1')));
  // 110 attempts less 9 refused leave 101 from one address; the first from another address goes
  // through although the clock hasn't moved.
  expect([made.filter(status => status === 429).length, (await register(200, '10.0.0.2')).status]).toEqual([9, 200]);
});

test('a socket that says too much ends, and nobody else’s', async () => {
  const address = `${core.url().replace('http', 'ws')}/ws/tolvar/protocol`;
  // One socket without a token and one of the owner. The 3000 letters go out as soon as each is
  // open, and the test can end only if both get closed.
  const closed = [undefined, (await core.person('owner')).token].map(token => {
    const socket = new WebSocket(address, { headers: token ? { authorization: `Bearer ${token}` } : {} });
    socket.on('open', () => socket.send('a'.repeat(3000)));
    return new Promise(resolve => socket.on('close', resolve));
  });
  await Promise.all(closed);
  expect((await fetch(`${core.url()}/health`)).status).toBe(200);
});

test('an account without a password opens where it was made, and nowhere else', async () => {
  const phone = '+992900555555';
  await account('passenger/register', { ...installation, phone, full_name: 'Somebody', country_code: 'TJ' });
  const finish = async (where: object) => {
    // Request and finish carry the same request_id and resume_token, which ties them together;
    // each call of this function starts with a new id.
    const proof = { ...where, request_id: crypto.randomUUID(), resume_token: 'c'.repeat(64) };
    await account('mobile/access/request', { ...proof, phone });
    return (await account('mobile/access/finish', proof)).status;
  };
  // Elsewhere comes first, so its 409 can't be due to an earlier success at home.
  expect([await finish(elsewhere), await finish(installation)]).toEqual([409, 200]);
});

test('a new password ends what others have open, and a recovery code counts once', async () => {
  const phone = '+992900666666';
  const made = await account('passenger/register', { ...installation, phone, full_name: 'Somebody', country_code: 'TJ' });
  const token = made.data['access_token'];
  // The account has no password yet, so the first is set without naming a current one.
  await account('mobile/credentials', { new_password: 'the first one' }, token);
  const thief = (await account('mobile/login', { ...elsewhere, phone, password: 'the first one' })).data['access_token'];
  const { data } = await account('mobile/credentials', { current_password: 'the first one', new_password: 'the next one' }, token);
  // Changing the password ends the session opened elsewhere and spares the one that made the
  // change.
  expect(await statuses([who(thief), who(token)])).toEqual([401, 200]);

  const recover = (number: number) =>
    account('mobile/recover', { phone, recovery_code: data['recovery_code'], new_password: `password ${number}` });
  // Five recoveries with one code run at the same time, each with a password of its own. Exactly
  // one may succeed, so no second request may slip in between checking the code and using it up.
  expect((await statuses([1, 2, 3, 4, 5].map(recover))).filter(status => status === 200)).toHaveLength(1);
});

const greens = `/businesses/${demoBusinesses.greens.id}`;
const { keldora } = demoMarkets;
/**
 * A point that exists but belongs to another business. An invented id could be refused merely for
 * being unknown.
 */
const foreignPoint = { trading_point_id: demoPoints.bakery.id };
const shift = { record_id: crypto.randomUUID(), reason: 'a' };
const entry = { entry_id: crypto.randomUUID(), kind: 'CAPITAL_IN', method: 'CASH', account_reference: 'a', amount: '5', currency_code: 'TJS', effective_at: '2026-01-02T10:00:00Z', source_reference: 'a', reason: 'a' };
const application = { expected_revision: 0, role_kind: 'COURIER', country_code: keldora.country_code, city_id: keldora.city_id };
const receiving = `${greens}/points/${demoPoints.greensFront.id}/receiving-instructions`;
/**
 * Read relative to the working directory, so the tests have to be started from the folder that
 * holds core.
 */
const dill = readFileSync('core/market/photos/dill.jpg');
const photo = { content_base64: dill.toString('base64'), sha256: createHash('sha256').update(dill).digest('hex') };
/**
 * Picture and digest are right, so what remains to be refused is the point, which belongs to
 * another business.
 */
const photoElsewhere = { ...photo, profile_revision: 1, purpose: 'POINT', subject_id: demoPoints.spices.id, business_id: demoBusinesses.spices.id };
const placeRequest = `${greens}/market-place-requests/${crypto.randomUUID()}/draft`;

// Two kinds of refusal: 422 for a value of the wrong shape, 403 for a point that belongs to
// others. The name __proto__ reaches the prototype of an ordinary object, so a lookup by format or
// family has to treat it as unknown.
test.each([
  ['a profile whose phone is no text', 'PUT', '/onboarding/profile', { expected_revision: 1, phone: 7 }, 422],
  ['an application whose markets are no list', 'POST', '/onboarding/applications', { ...application, market_ids: 'all' }, 422],
  ['a request for a place whose address is a text', 'PUT', placeRequest, { expected_revision: 0, market_id: keldora.id, addressing: 'row 4' }, 422],
  ['a recipient of money who is a number', 'PUT', receiving, { expected_revision: 0, recipient_label: 7, receiving_identifier: 'a' }, 422],
  ['an offer whose description is a number', 'POST', `${greens}/offers`, { ...JSON.parse(offer('{}')), listing: { title: 'Dill', description: 7 } }, 422],
  ['a way to pay that is neither there nor not', 'PUT', `${greens}/points/${demoPoints.greensFront.id}/payment-capabilities`, { expected_revision: 1, phone_transfer: -1 }, 422],
  ['a market whose address is a number', 'POST', `${greens}/points/${demoPoints.greensFront.id}/venue-corrections`, { expected_venue_revision: keldora.revision, address: 7 }, 422],
  ['a photo of a point that is somebody else’s', 'POST', '/onboarding/evidence', photoElsewhere, 403],
  ['a member for the point of another business', 'POST', `${greens}/members`, { user_id: demoPeople.office.id, permissions: ['business_view'], ...foreignPoint }, 403],
  ['a shift at the point of another business', 'POST', `${greens}/staff/shifts/start`, { ...shift, ...foreignPoint }, 403],
  ['money for the point of another business', 'POST', `${greens}/management/entries`, { ...entry, ...foreignPoint }, 403],
  ['a report in a format that is none', 'POST', `${greens}/management/reports/export?format=__proto__`, {}, 422],
  ['a writing of no family', 'POST', '/__proto__/operations/readback', { operation_key: 'a', method: 'POST', operation_path: '/a', body: {} }, 422],
] as const)('%s is refused before it is kept', async (_what, method, path, body, status) => {
  expect((await (await core.person('owner')).write(method, path, body)).status).toBe(status);
});

// Each of these values is no number or out of range, and is refused rather than replaced by one
// that would do.
test.each(['limit=0', 'limit=-1', 'limit=many', 'limit=30&offset=-5', 'after=x@-100'])('a page with %s is refused', async page => {
  expect((await (await core.person('owner')).read(`${greens}/market-participations?${page}`)).status).toBe(422);
});

test('of what is sent, a record keeps only what it knows', async () => {
  const seller = await core.person('owner');
  // The title carries a mark that turns the direction of writing and a code point that is no
  // character. Both have to go, which leaves Dill. The unknown field more stands in the attributes
  // and in the listing.
  const sent = { ...JSON.parse(offer('{"more":"of it"}')), listing: { title: 'Di\u202Ell\uFFFE', more: [[], [], []] } };
  const { data } = await seller.write('POST', offers.replace('/api/tolvar', ''), sent);
  expect(data['data']).toMatchObject({ listing: { title: 'Dill' } });
  // Searches the whole answer as text, which works as long as no field that is really kept has
  // this word in it.
  expect(JSON.stringify(data)).not.toContain('more');
});

test('a helper changes nothing that buyers see, until somebody publishes it', async () => {
  const [helper, seller] = [await core.person('helper'), await core.person('owner')];
  const id = demoId(`offer ${demoPoints.greensFront.id} dill`);
  const path = `${offers.replace('/api/tolvar', '')}/${id}`;
  const price = async () => (await seller.read(`/offers/${id}`)).data['unit_price'];
  const change = { ...JSON.parse(offer('{}')), unit_price: '0.01', expected_revision: 1 };
  // The revisions run on with each write: the helper's change makes 2, freshness 3, the pause 4,
  // and each write names the one before it. What is published stays at revision 1 and 3.50 until
  // the state becomes PUBLISHED, when 0.01 shows.
  const draft = await helper.write('PUT', path, change);
  expect([draft.data, await price()]).toMatchObject([{ current_revision: 2, published_revision: 1 }, '3.50']);
  await seller.write('POST', `${path}/freshness`, { dimension: 'PRICE', evidence: 'SELLER_CONFIRMATION', expected_revision: 2 });
  await seller.write('POST', `${path}/state`, { status: 'PAUSED', expected_revision: 3 });
  // A pause reaches buyers at once, but doesn't carry the price of the draft along.
  expect((await seller.read(`/offers/${id}`)).data).toMatchObject({ status: 'PAUSED', revision: 1, unit_price: '3.50' });
  await seller.write('POST', `${path}/state`, { status: 'PUBLISHED', expected_revision: 4 });
  expect(await price()).toBe('0.01');
});

test('a helper whose time is over hears of nothing any more', async () => {
  const { token } = await core.person('helper');
  const address = `${core.url().replace('http', 'ws')}/ws/tolvar/business/${demoBusinesses.greens.id}`;
  const socket = new WebSocket(address, { headers: { authorization: `Bearer ${token}` } });
  // The first message shows that the socket is being served. Without waiting for it, the jump in
  // time could hit the connecting instead.
  await new Promise(resolve => socket.once('message', resolve));
  const closed = new Promise(resolve => socket.once('close', resolve));
  // Date alone is replaced and then moved 31 days on, past the end of the helper's time; the
  // socket still needs real timers.
  vi.useFakeTimers({ toFake: ['Date'] });
  vi.setSystemTime(Date.now() + 31 * days);
  const choice = `points/${demoPoints.greensFront.id}/preferred-karvo/${demoPeople.runner.id}`;
  // Something changes at the business, after which the socket has to close with 4403 instead of
  // staying open.
  await (await core.person('owner')).write('PUT', `/businesses/${demoBusinesses.greens.id}/${choice}`, {});
  expect(await closed).toBe(4403);
});

/** What a path stands for when somebody tries it: the words that it knows, and any id for the rest. */
const words: Readonly<Record<string, string>> = {
  business: demoBusinesses.greens.id,
  point: demoPoints.greensFront.id,
  market: keldora.id,
  venue: keldora.id,
  kind: 'RECEIVE',
  source: 'skus',
  action: 'PICK',
};
/**
 * Fills each {name} or {...name} with its value from places, or else with an id made from the name
 * itself. Places that are handed in replace words altogether and aren't added to them.
 */
const doors = (isMeant: (path: string) => boolean, places = words) =>
  endpoints
    .filter(({ path }) => isMeant(path))
    .map(route => ({ ...route, route, named: route.path.replace(/\{(?:\.{3})?(\w+)\}/g, (_all, name: string) => places[name] ?? demoId(name)) }))
    .filter(({ method, named, route }) => find(endpoints, method, named)?.known === route);
const below = doors(path => path.includes('{business}'));

/** Tries all of these endpoints, and tells which let somebody in. */
async function opened(person: { token: string }, tried = below, ...closed: readonly unknown[]): Promise<readonly string[]> {
  const answers = tried.map(async ({ method, path, takes, named }) => {
    const type = takes === 'file' ? form(`${part}--x--`) : { body: '{"mode":"SALE"}' };
    const status = await send({ path: `/api/tolvar${named}`, method, token: person.token, ...type });
    // Any status but the closed ones counts as let in, 422 included, since then it wasn't the
    // missing right that stopped the request. That is why one plain body will do for endpoints
    // that expect something else.
    return [403, ...closed].includes(status) ? [] : [`${method} ${path}`];
  });
  return (await Promise.all(answers)).flat();
}

test('below a business nobody gets in who doesn’t belong there, and with little right only where that is enough', async () => {
  const [owner, somebody] = [await core.person('owner'), await core.stranger('+992900777777')];
  expect(await opened(somebody)).toEqual([]);
  const { data: user } = await who(somebody.token);
  const grant = { user_id: user['id'], permissions: ['business_view'], reason: 'Look' };
  const { data: member } = await owner.write('POST', `${greens}/members`, grant);
  // An invitation opens nothing before it is accepted.
  expect(await opened(somebody)).toEqual([]);
  await somebody.write('POST', `/memberships/${String(member['id'])}/accept`, { expected_revision: 1 });
  // An exact list, in the order of endpoints. A new endpoint that business_view opens makes this
  // fail until somebody adds it here on purpose.
  expect(await opened(somebody)).toEqual([
    'GET /businesses/{business}',
    'GET /businesses/{business}/operations/context',
    'GET /businesses/{business}/inventory/changes',
    'GET /businesses/{business}/markets/{market}/available-places',
    'GET /businesses/{business}/venues/{venue}/onboarding',
    // Everybody keeps their own working time.
    'GET /businesses/{business}/staff/records/{record}',
    'POST /businesses/{business}/staff/shifts/{shift}/{...step}',
    'POST /businesses/{business}/staff/handoff/accept',
    'GET /businesses/{business}/imports/by-operation/{key}',
  ]);
  // Accepting made revision 2, so that is what the owner expects here. Afterwards the same token
  // must find everything closed again.
  await owner.write('POST', `${greens}/members/${String(member['id'])}/revoke`, { expected_revision: 2, reason: 'Done' });
  expect(await opened(somebody)).toEqual([]);
});

test('what somebody has ordered is open to the people of that order only, each for their own part', async () => {
  const buyer = await core.person('buyer');
  const [name, other] = [`${demoPoints.greensBack.id} 48`, `${demoPoints.greensBack.id} 14`];
  const [order, portion, line] = [demoId(`order ${name}`), demoId(`portion ${name}`), demoId(`${name} melon`)];
  const { data } = (await buyer.read(`/orders/${order}`)) as unknown as { data: Order };
  const saved = { order_id: order, source_order_revision: data.current_revision, name: 'Again', preferences: {} };
  const list = String((await buyer.write('POST', '/procurement-lists', saved)).data['id']);
  for (const habit of ['buyerSendsRunner', 'runnerComes']) await core.call('POST', '/habits', { habit });
  // The assignment comes from the order with 48 and the task from the one with 14, so the people
  // below are tried on two different pieces of work.
  const [assignment, task] = [portion, demoId(`portion ${other}`)].map(id => demoId(`collection ${id}`)) as [string, string];
  const theirs = { order, portion, line, list, assignment, task, work: assignment, offer: task, role: 'COURIER', basket: demoId(`basket ${name}`) };
  const more = { group: data.data.venue_groups![0]!.id, case: demoId(`refused ${line}`), evidence: demoId('photo melon'), market: keldora.id, action: 'sent' };
  const tried = doors(path => path.includes('{') && !path.includes('{business}'), { ...theirs, ...more });
  // Here 404 counts as closed too, because somebody else's record may be answered as if it weren't
  // there.
  const open = (person: { token: string }) => opened(person, tried, 404);

  const everybodys = await open(await core.stranger('+992900777778'));
  expect(everybodys).toEqual([
    'GET /markets/{market}',
    'GET /markets/{market}/map-features',
    'GET /markets/{market}/map-bundle',
    'POST /markets/{market}/map-guidance',
    'POST /markets/{market}/location-code/resolve',
    // What isn't there any more may have been taken on by a colleague.
    'POST /karvo/accepted-duty-recovery/tasks/{task}/open',
    'POST /orders/{order}/payment-recovery/pre-sent',
    'POST /work-offers/{offer}/visibility',
    'POST /{...family}/operations/readback',
  ]);
  // What even a stranger can open is taken off, so that each list names what somebody has by their
  // own part in the order.
  const own = async (who: Parameters<typeof core.person>[0]) => (await open(await core.person(who))).filter(door => !everybodys.includes(door));
  expect(await own('seller')).toEqual([]);
  expect(await own('courier')).toEqual([
    'GET /protocol/seller-pickups/{portion}/{role}/{work}',
    'GET /protocol/seller-pickups/{portion}/{role}/{work}/show',
    'POST /protocol/seller-pickups/{portion}/{role}/{work}',
    'POST /courier/offers/{offer}/accept',
    'GET /protocol/assignments/{assignment}/final',
    'GET /assignments/{assignment}/delivery',
  ]);
  expect(await own('runner')).toEqual([
    'POST /work-offers/{offer}/accept',
    'POST /work-offers/{offer}/decline',
    'POST /karvo/competing-offers/{offer}/accept',
    'POST /karvo/competing-offers/{offer}/decline',
    'GET /karvo/tasks/{task}',
    'POST /karvo/tasks/{task}/proposals',
    'POST /karvo/tasks/{task}/sourcing/purchase-source',
    'POST /karvo/tasks/{task}/sourcing/refuse',
    'POST /karvo/tasks/{task}/sourcing/consolidate',
  ]);
  // Asks only that these three are among the buyer's doors; unlike the exact lists above, it says
  // nothing about the rest.
  expect(await own('buyer')).toEqual(expect.arrayContaining(['GET /orders/{order}/expenses', 'GET /baskets/{basket}', 'GET /procurement-lists/{list}']));
});

let founders = 0;
/** Somebody new, with a business of their own. */
async function founder() {
  // The first founder gets +992910000011 and each later one the next number, so no two of them
  // share an account.
  const person = await core.stranger(`+9929100000${10 + (founders += 1)}`);
  const founded = await person.write('POST', '/businesses', { name: 'Trap', country_code: keldora.country_code, city_id: keldora.city_id });
  // Tests take read and write out of this object and call them on their own, so neither may depend
  // on being called as a method.
  return { ...person, business: `/businesses/${String(founded.data['id'])}` };
}

/**
 * The ids are made from words, so nothing has to be looked up first. If the demo goods were named
 * by other words, these would point nowhere and a 404 would prove nothing.
 */
const offerAt = (point: { id: string }, goods: string) => demoId(`offer ${point.id} ${goods}`);
const skuAt = (point: { id: string }, goods: string) => demoId(`sku ${offerAt(point, goods)}`);
const { greensFront, greensBack } = demoPoints;
const portion = demoId(`portion ${greensFront.id} 6`);
const recovery = `/orders/${demoId(`order ${greensFront.id} 6`)}/goods-recovery`;
const goodsCase = `${recovery}/cases/${demoId('case')}/ready-correction`;
const held = demoId(`portion ${demoPoints.spices.id} 21`);
const heldOrder = `/orders/${demoId(`order ${demoPoints.spices.id} 21`)}/goods-recovery`;
/**
 * Sent with each write of the table, whatever the endpoint expects: the refusal has to come before
 * the body matters.
 */
const renamed = { facts: { name: 'Mine' }, expected_revision: 1, reason: 'a' };

// The rows for a stranger give only the end of a path, which is put behind the business they have
// just founded. The others give whole paths.
test.each([
  // Through a business of one's own
  ['stranger', 'the stock of another business', 'GET', `/inventory/return-sources?sku_id=${skuAt(greensFront, 'dill')}`, 404],
  ['stranger', 'where another business keeps its goods', 'GET', `/sales/sources?offer_id=${offerAt(greensFront, 'dill')}`, 404],
  ['stranger', 'where buyers pay another business', 'GET', `/points/${greensFront.id}/receiving-instructions`, 404],
  ['stranger', 'an article of another business', 'PUT', `/inventory/skus/${skuAt(greensFront, 'dill')}`, 404],
  ['stranger', 'a member of another business', 'POST', '/members/f0000000-0000-4000-8000-000000000003/revoke', 404],
  // Below a business, in spite of one's place there
  ['seller', 'the article of another point', 'PUT', `${greens}/inventory/skus/${skuAt(greensBack, 'melon')}`, 404],
  ['seller', 'the offer of another point', 'POST', `${greens}/offers/${offerAt(greensBack, 'melon')}/duplicate`, 404],
  ['cashier', 'an order', 'POST', `${greens}/portions/${portion}/fulfillment/accept`, 403],
  ['cashier', 'the end of an order', 'POST', `${recovery}/cancellations/${demoId('case')}/portions/${portion}/cease`, 404],
  ['helper', 'the end of an order', 'POST', `${recovery}/cancellations/${demoId('case')}/portions/${portion}/cease`, 404],
  ['seller', 'the end of an order by way of its goods', 'POST', `${heldOrder}/cancellations/${demoId(`case READY_EXCEPTION ${held}`)}/portions/${held}/cease`, 404],
  ['helper', 'what holds goods back', 'POST', goodsCase, 404],
  ['packer', 'the way of an order', 'POST', `/courier/offers/${demoId(`collection ${portion}`)}/accept`, 403],
  ['packer', 'a decision of the office', 'POST', `/office/businesses/${demoBusinesses.greens.id}/contacts/${greensFront.id}/decide`, 403],
] as const)('a %s doesn’t reach %s', async (name, _what, method, path, status) => {
  // In this table the people with a name only write, so GET needs no care here.
  if (name !== 'stranger') return expect((await (await core.person(name)).write(method, path, renamed)).status).toBe(status);
  // The caller has founded this business, so the refusal has to come from the id in the path,
  // which belongs to another one.
  const { business, read, write } = await founder();
  return expect((await (method === 'GET' ? read(business + path) : write(method, business + path, renamed))).status).toBe(status);
});

test('a place in the market goes to one business, under an id that nobody can choose', async () => {
  const [one, other] = [await founder(), await founder()];
  const stalls = await one.read(`${one.business}/markets/${keldora.id}/available-places`);
  const [{ id: existing_point_id }] = stalls.data['items'] as [{ id: string }];
  // Draft, submission and decision build on each other: a new draft expects revision 0, its
  // submission 1. The answers aren't looked at, since what counts is which points each business
  // has in the end.
  const ask = async ({ write, business }: Awaited<ReturnType<typeof founder>>, id: string, wish: object) => {
    const request = `${business}/market-place-requests/${id}`;
    await write('PUT', `${request}/draft`, { expected_revision: 0, market_id: keldora.id, reason: 'a', ...wish });
    await write('POST', `${request}/submit`, { expected_revision: 1, reason: 'a' });
    await core.call('POST', '/habits', { habit: 'officeDecides', about: id });
  };
  // The request takes the id of an existing point as its own. The point that comes of it must not
  // take that id over.
  await ask(one, greensFront.id, { addressing: { landmark: 'By the well' } });
  await ask(one, crypto.randomUUID(), { existing_point_id });
  await ask(other, crypto.randomUUID(), { existing_point_id });
  const pointsOf = async ({ read, business }: Awaited<ReturnType<typeof founder>>) =>
    ((await read(`${business}/trading-points`)).data['items'] as { id: string }[]).map(({ id }) => id);
  // The first founder has the new point and the stall; the second asked for the same stall
  // afterwards and has nothing.
  expect([await pointsOf(one), await pointsOf(other)]).toEqual([[expect.not.stringContaining(greensFront.id), existing_point_id], []]);
});

test('nobody gives more than they have, neither longer nor to themselves', async () => {
  const [owner, somebody] = [await core.person('owner'), await core.stranger('+992900888883')];
  const { data: user } = await who(somebody.token);
  // The grant ends six seconds from now, so the calls below have to be through before then.
  const valid_until = new Date(Date.now() + 6000).toISOString();
  const scope = { mode: 'STAFF', valid_from: new Date(Date.now() - 6000).toISOString(), valid_until, actions: [] };
  const manager = { user_id: user['id'], permissions: ['business_view', 'members_manage'], grant_scope: scope, reason: 'Help' };
  const { data: member } = await owner.write('POST', `${greens}/members`, manager);
  await somebody.write('POST', `/memberships/${String(member['id'])}/accept`, { expected_revision: 1 });
  // The same permissions without grant_scope, and so without the end that the giver's own have.
  const endless = { permissions: manager.permissions, reason: 'Help' };
  // In turn: writing one's own membership is refused, even with the same rights and the same end;
  // giving without an end is refused; giving exactly what one has, up to the same moment, is
  // allowed. Revision 2 is the current one after accepting, so the first refusal isn't about that.
  const tried = [
    await somebody.write('PUT', `${greens}/members/${String(member['id'])}`, { ...endless, grant_scope: scope, expected_revision: 2 }),
    await somebody.write('POST', `${greens}/members`, { ...endless, user_id: demoPeople.newcomer.id }),
    await somebody.write('POST', `${greens}/members`, { ...manager, user_id: demoPeople.newcomer.id }),
  ];
  expect(tried.map(({ status }) => status)).toEqual([403, 403, 200]);
});
