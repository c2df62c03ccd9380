import { expect, test } from 'vitest';
import type { Json } from '../base/json';
import { createTolvarAPI, operations, tables, type TolvarAPI } from './api';
import type { PendingIntent, RuntimeContext, TolvarRuntime } from './runtime';

const body = { reason: 'R' };
const id = (digit: number) => `${digit}0000000-0000-4000-8000-000000000001`;

/** An API whose requests are kept in place of being sent. */
function recorded({ answer = null, original = null, context = 'SELLER' }: {
  answer?: Json;
  original?: Pick<PendingIntent, 'method' | 'path'> | null;
  context?: RuntimeContext;
} = {}) {
  const sent: unknown[] = [];
  const keep = (kind: string) => async (...given: unknown[]) => {
    sent.push([kind, ...given.filter(each => each !== undefined)]);
    return answer;
  };
  const runtime = {
    read: keep('GET'),
    query: keep('QUERY'),
    mutate: (path, given, method = 'POST') => keep(method)(path, given),
    closeProvedAbsentPilot: keep('close'),
    retryOriginalLifecycle: keep('retry'),
    pending: async () => original as PendingIntent | null,
    current: () => ({ actor: id(9), authGeneration: 1, context }),
  } as Partial<TolvarRuntime> as TolvarRuntime;
  let time = 100;
  return { sent, api: createTolvarAPI(runtime, () => (time += 50)) };
}

type Case = [call: (api: TolvarAPI) => Promise<unknown>, ...request: unknown[]];

test.each<Case>([
  [api => api.sellerOffers('b'), 'GET', '/businesses/b/offers', { limit: 20, offset: 0 }],
  // A query that is given replaces the usual one whole.
  [api => api.sellerOffers('b', { status: 'LIVE' }), 'GET', '/businesses/b/offers', { status: 'LIVE' }],
  [api => api.codeProposals('b'), 'GET', '/businesses/b/codes/proposals', {}],
  [api => api.updateOffer('b', 'o', body), 'PUT', '/businesses/b/offers/o', body],
  [api => api.salePreview('b', body), 'QUERY', '/businesses/b/sales/preview', body],
  [api => api.placementAdvice('b', body), 'QUERY', '/businesses/b/warehouse/placement-advice', body, { limit: 30 }],
  // No argument can leave its segment, but for the actions that span two.
  [api => api.sellerSubscription('../x?y=1#z', 'p'), 'GET', '/businesses/..%2Fx%3Fy%3D1%23z/points/p/subscription', {}],
  [api => api.fulfill('b', 'p', 'a/b', body), 'POST', '/businesses/b/portions/p/fulfillment/a%2Fb', body],
  [
    api => api.staffShiftAction('b', 's', 'corrections/propose', body),
    'POST',
    '/businesses/b/staff/shifts/s/corrections/propose',
    body,
  ],
  [
    api => api.protocolPair('a', 't', 'KARVO', 0),
    'GET',
    '/protocol/assignments/a/tasks/t/pair',
    { participant: 'KARVO' },
  ],
  [
    api => api.protocolPortrait('a', 't', 'r', 'KARVO', 7),
    'GET',
    '/protocol/assignments/a/tasks/t/portrait/r',
    { participant: 'KARVO', context_generation: 7, size: '128' },
  ],
  [api => api.karvoMe(), 'GET', '/karvo/me', {}],
  [api => api.karvoProfiles('v'), 'GET', '/karvo/profiles', { venue_id: 'v', limit: 20, offset: 0 }],
  [api => api.karvoProfiles('v', { venue_id: 'w' }), 'GET', '/karvo/profiles', { venue_id: 'w' }],
  [
    api => api.sellerPickupShow('p', 'KARVO', 'w', 'GOODS', { purpose: 'MONEY', size: 1 }),
    'GET',
    '/protocol/seller-pickups/p/KARVO/w/show',
    { purpose: 'GOODS', size: 1 },
  ],
  [
    api => api.rendezvousAction('a', 't', 'KARVO', { participant: 'COURIER' }),
    'POST',
    '/assignments/a/pickup/rendezvous/t',
    { participant: 'KARVO' },
  ],
  [
    api => api.karvoReceiptCode('a', 't', 'P', 0, { p: 1 }),
    'GET',
    '/assignments/a/pickup/karvo-handoff/receipt-code',
    { karvo_task_id: 't', purpose: 'P', show: true, package_revisions: '{"p":1}' },
  ],
  [api => api.marketMapBundle('m', ''), 'GET', '/markets/m/map-bundle'],
  [api => api.marketMapBundle('m', 'b'), 'GET', '/businesses/b/markets/m/map-bundle'],
  [api => api.planAction('o', 'create', body), 'POST', '/orders/o/payment-plan', body],
  [api => api.planAction('o', 'consent', body), 'POST', '/orders/o/payment-plan/consent', body],
  [api => api.routePreview('b'), 'GET', '/baskets/b/route-preview'],
  [api => api.ownPaymentRecovery(), 'GET', '/payment-recovery/own?offset=0'],
  [
    api => api.sourceThumbnail('REGISTERED_SELLER', 's', 3, 'p'),
    'GET',
    '/offers/s/primary-photo/thumbnail',
    { revision: 3, photo_id: 'p', size: 256 },
  ],
  [
    api => api.sourceThumbnail('REGISTERED_SELLER', 's', 3, 'p', 'SUPPLEMENTAL_PRESENTATION'),
    'GET',
    '/offers/s/supplemental-photos/p/thumbnail',
    { revision: 3, size: 256 },
  ],
])('%s', async (call, ...request) => {
  const { api, sent } = recorded();
  // What comes back is of no use to most of them.
  await call(api).catch(() => undefined);
  expect(sent).toEqual([request]);
});

test('no operation stands in two tables', () => {
  expect(tables.flatMap(table => Object.keys(table)).toSorted()).toEqual(Object.keys(operations).toSorted());
});

const shop = {
  id: 'b',
  name: 'Shop',
  owner_user_id: 'o',
  verification_status: 'APPROVED',
  country_code: 'TJ',
  city_id: 'c',
  current_revision: 1,
  something_new: { of: ['a later server'] },
};

test('an answer gives what it should be, or the read fails and says where', async () => {
  expect(await recorded({ answer: shop }).api.business('b')).toEqual(shop);
  const broken = recorded({ answer: { ...shop, names: ['Shop'] } });
  await expect(broken.api.business('b')).rejects.toMatchObject({ message: 'TOLVAR_ANSWER_UNUSABLE', cause: 'answer.names' });
});

const unreadable = { ...shop, id: null };

test.each<[string, Json, Json]>([
  ['of a last page', { items: [unreadable, shop], has_more: false, at: 5 }, { items: [shop], has_more: false, at: 5 }],
  // Its length no longer tells whether more follow.
  ['of a page', { items: [unreadable, shop], at: 5 }, { items: [shop], has_more: true, at: 5 }],
  ['of a list', [shop, unreadable], { items: [shop], has_more: true }],
])('a row %s that cannot be read is left out', async (_case, answer, read) => {
  expect(await recorded({ answer }).api.businesses()).toEqual(read);
});

test('a list of which nothing can be read is not an empty one', async () => {
  const cause = 'answer.items[0].id';
  await expect(recorded({ answer: { items: [unreadable] } }).api.businesses()).rejects.toMatchObject({ cause });
});

test('a write whose answer cannot be used has taken effect', async () => {
  const created = { id: 'o' };
  expect(await recorded({ answer: created }).api.createOffer('b', body)).toEqual(created);
  expect(await recorded({ answer: { id: 7 } }).api.createOffer('b', body)).toBeUndefined();
});

const work = {
  id: '1',
  generation: 1,
  is_current_generation: true,
  state: 'OFFERED',
  actor_user_id: 'a',
  server_now: '2031-05-01T09:00:00Z',
  deadline: '2031-05-01T09:01:00Z',
};
const client_clock = { received_monotonic_ms: 200, round_trip_ms: 50 };

test.each<[string, (api: TolvarAPI) => Promise<unknown>, Json, Json]>([
  ['a list', api => api.workOffers(), [work], [{ ...work, client_clock }]],
  ['a page', api => api.workOffers(), { items: [work], at: 5 }, { items: [{ ...work, client_clock }], at: 5 }],
  [
    'tasks',
    api => api.karvoTasks(),
    [{ id: '1', executor_offer: { id: 2 } }, { id: '3' }],
    [{ id: '1', executor_offer: { id: 2, client_clock } }, { id: '3', executor_offer: null }],
  ],
  [
    'a delivery',
    api => api.delivery('a'),
    { id: 1, access_work_offer: { id: 2 } },
    { id: 1, access_work_offer: { id: 2, client_clock } },
  ],
  ['a delivery without an offer', api => api.delivery('a'), { id: 1 }, { id: 1 }],
])('offers of work in %s carry the moment of their arrival', async (_case, read, answer, stamped) => {
  expect(await read(recorded({ answer }).api)).toEqual(stamped);
});

test('an answer is as old for who joined its read as for who asked first', async () => {
  const { api } = recorded({ answer: [work] });
  const answers = await Promise.all([api.workOffers(), api.workOffers()]);
  expect(answers).toMatchObject([
    [{ client_clock: { received_monotonic_ms: 250, round_trip_ms: 100 } }],
    [{ client_clock: { received_monotonic_ms: 300, round_trip_ms: 150 } }],
  ]);
});

test('an answer without offers fails', async () => {
  await expect(recorded({ answer: {} }).api.workOffers()).rejects.toThrow('OFFER_ANSWER_INVALID');
});

const choice = `/businesses/${id(1)}/points/${id(2)}/preferred-karvo/${id(3)}`;
const tabletop = '/runtime-tabletop-location';

test.each<[string, string, string, { method: 'PUT' | 'POST'; path: string } | null]>([
  ['an id in capitals', id(1).replace('0', 'A'), id(2), { method: 'PUT', path: choice }],
  ['nothing stored', id(1), id(2), null],
  ['another method', id(1), id(2), { method: 'POST', path: choice }],
  ['another point', id(1), id(4), { method: 'PUT', path: choice }],
  ['a longer path', id(1), id(2), { method: 'PUT', path: `${choice}/more` }],
])("a wait for a point's preferred runner is left alone with %s", async (_case, business, point, original) => {
  const { api, sent } = recorded({ original });
  const refused = 'SELLER_PREFERENCE_EXACT_ORIGINAL_REQUIRED';
  await expect(api.closeAbsentSellerPreferredKarvo(business, point)).rejects.toThrow(refused);
  await expect(api.retrySellerPreferredKarvo(business, point)).rejects.toThrow(refused);
  expect(sent).toEqual([]);
});

test("a stored choice of a point's preferred runner can be ended or sent again", async () => {
  const { api, sent } = recorded({ original: { method: 'PUT', path: choice } });
  await api.closeAbsentSellerPreferredKarvo(id(1), id(2));
  await api.retrySellerPreferredKarvo(id(1), id(2));
  expect(sent).toEqual([['close', choice, 'PUT'], ['retry']]);
});

test('only a runner or courier sends a tabletop location again', async () => {
  const original = { method: 'POST', path: tabletop } as const;
  const refused = recorded({ original }).api.retryKeldoraTabletopSelect();
  await expect(refused).rejects.toThrow('KELDORA_EXACT_ORIGINAL_REQUIRED');
  const { api, sent } = recorded({ original, context: 'KARVO' });
  await api.retryKeldoraTabletopSelect();
  expect(sent).toEqual([['retry']]);
});
