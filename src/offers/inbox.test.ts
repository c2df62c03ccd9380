import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { monotonicNow } from '../platform/clock';
import { createTolvarAPI } from '../runtime/api';
import type { SellerPortion } from '../runtime/records/portions';
import { deferred } from '../testing/deferred';
import { actor, phone } from '../testing/runtime';
import type { Sent } from '../testing/server';
import { createOfferInbox } from './inbox';
import { anOffer, aPortion, offerId } from './testing';
import type { WorkOffer } from '../runtime/records/workOffers';

let seller: ReturnType<typeof phone>;
let inbox: ReturnType<typeof createOfferInbox>;
let offers: WorkOffer[];
let portion: SellerPortion | undefined;
let close: () => void;

const own = (facts: Partial<WorkOffer> = {}) => anOffer({ actor_user_id: actor, client_clock: undefined, ...facts });
const settle = () => vi.advanceTimersByTimeAsync(0);
const nextRead = () => vi.advanceTimersByTimeAsync(5000);
const shown = () => inbox.current().offer?.id;
const accept = () => inbox.decide('accept', inbox.current().offer!);
const changed = 'TOLVAR_WORK_OFFER_REVISION_CHANGED';
const sent = (part: string) => seller.server.sent.filter(({ path }) => path.includes(part));

function newInbox() {
  const { runtime, account } = seller;
  const owner = { runtime, api: createTolvarAPI(runtime, monotonicNow), authGeneration: () => account.generation, mobileSessionScope: () => 's1' };
  return createOfferInbox(owner, 'SELLER', actor);
}

function answer({ path }: Sent) {
  if (path.endsWith('/work-offers')) return { data: { items: offers } };
  if (path.endsWith('/fulfillment')) return portion ? { data: portion } : ('lost' as const);
  return { data: {} };
}

beforeEach(async () => {
  vi.useFakeTimers();
  seller = phone();
  seller.server.answer = answer;
  offers = [own()];
  portion = aPortion();
  inbox = newInbox();
  close = inbox.open();
  await settle();
});
afterEach(() => {
  close();
  vi.useRealTimers();
});

test('an offer is shown with what it is about, and accepting it sends exactly that', async () => {
  expect(inbox.current()).toMatchObject({ offer: { id: offerId }, portion: { id: 'portion' }, standing: 'current' });
  await accept();
  expect(sent('/accept').map(({ path, body }) => [path, body])).toEqual([
    [`/tolvar/work-offers/${offerId}/accept`, { generation: 1, reason: 'EXECUTOR_EXPLICIT_ACCEPT' }],
  ]);
});

test('offers of other people and other work are never shown', async () => {
  inbox.close();
  offers = [own({ id: 'theirs', actor_user_id: 'other' }), own({ id: 'staff', family: 'MERCHANT_FULFILLMENT_STAFF' })];
  await nextRead();
  expect(shown()).toBeUndefined();
});

test('what was shown once comes back only as a new offer, in every place that shows offers', async () => {
  offers.push(own({ id: 'second' }));
  await nextRead();
  expect(shown()).toBe(offerId);
  inbox.close();
  await settle();
  expect(shown()).toBe('second');

  const workspace = newInbox();
  const closeWorkspace = workspace.open();
  await nextRead();
  expect(workspace.current().standing).toBe('unread');
  close();
  await settle();
  expect(workspace.current()).toMatchObject({ offer: undefined, standing: 'current' });
  offers = [own({ generation: 2 })];
  await nextRead();
  expect(workspace.current().offer?.generation).toBe(2);
  closeWorkspace();
});

test('the terms are read again until they are there, and nothing is accepted without them', async () => {
  inbox.close();
  portion = undefined;
  offers = [own({ id: 'next' })];
  await nextRead();
  expect(inbox.current().portion).toBeNull();
  await expect(accept()).rejects.toThrow(changed);
  expect(sent('/accept')).toEqual([]);
  portion = aPortion({ work_offer: { ...aPortion().work_offer!, id: 'next' } });
  await nextRead();
  expect(inbox.current().portion?.id).toBe('portion');
  await accept();
  expect(sent('/accept')).toHaveLength(1);
});

test('a press on what has changed since sends nothing, and the new terms are read', async () => {
  const drawn = inbox.current().offer!;
  offers = [own({ binding: { ...drawn.binding, order_revision: 4 } })];
  portion = undefined;
  await nextRead();
  expect(inbox.current()).toMatchObject({ offer: { binding: { order_revision: 4 } }, portion: null });
  portion = aPortion({ order_revision: 4 });
  await nextRead();
  await expect(inbox.decide('accept', drawn)).rejects.toThrow(changed);
  expect(sent('/accept')).toEqual([]);
  await accept();
  expect(sent('/accept')).toHaveLength(1);
});

test('an offer that is held stays on show, and can no longer be answered', async () => {
  inbox.hold(true);
  offers = [own({ state: 'EXPIRED' })];
  await nextRead();
  expect(inbox.current().offer).toMatchObject({ state: 'EXPIRED', can_accept: false });
  inbox.expire();
  await settle();
  expect(shown()).toBe(offerId);
  inbox.hold(false);
  await nextRead();
  expect(shown()).toBeUndefined();
});

test('without a connection an offer stays on show and cannot be answered', async () => {
  seller.server.answer = () => 'lost';
  await nextRead();
  expect(inbox.current()).toMatchObject({ offer: { id: offerId }, portion: { id: 'portion' }, standing: 'stale' });
  await expect(accept()).rejects.toThrow(changed);
  expect(sent('/accept')).toEqual([]);
  seller.server.answer = answer;
  await nextRead();
  expect(inbox.current().standing).toBe('current');
});

test('a phone that was put away shows the offer again, with its time unknown until it was read', async () => {
  close();
  expect(inbox.current()).toMatchObject({ offer: { id: offerId, client_clock: undefined }, standing: 'unread' });
  await vi.advanceTimersByTimeAsync(60_000);
  expect(sent('/work-offers')).toHaveLength(1);
  close = inbox.open();
  await settle();
  expect(inbox.current()).toMatchObject({ offer: { client_clock: { round_trip_ms: 0 } }, standing: 'current' });
});

test('in a renewed session the offer is still there', async () => {
  close();
  seller.account.generation = 2;
  seller.runtime.enter({ actor, authGeneration: 2, context: 'SELLER' });
  close = inbox.open();
  await settle();
  expect(inbox.current()).toMatchObject({ offer: { id: offerId }, standing: 'current' });
});

test('a read under way when the phone is put away is the last, and tells nothing', async () => {
  const late = deferred<ReturnType<typeof answer>>();
  seller.server.answer = () => late.promise;
  await nextRead();
  close();
  late.resolve({ data: { items: offers } });
  await vi.advanceTimersByTimeAsync(60_000);
  expect([sent('/work-offers').length, inbox.current().standing]).toEqual([2, 'unread']);
});
