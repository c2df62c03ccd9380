// @vitest-environment node
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ParticipantPayments, SellerPortion } from '../src/runtime/records/portions';
import { OrderExpense } from '../src/runtime/records/expenses';
import { Order } from '../src/runtime/records/orders';
import type { Schema } from '../src/base/schema';
import { people } from './accounts';
import { sum } from './books/money';
import { demoPeople } from './demo';
import { endpoints } from './endpoints';
import { type Habit, habits } from './habits';
import { collections } from './orders/collection';
import type { Portion } from './orders/order';
import { isOver, orders, portions, portionsOf } from './orders/portions';
import { order as place } from './orders/prepare';
import { stateOf, workDesk } from './orders/workOffers';
import { deliveryTo, homes } from './person/homes';
import { type Body, type Deed, find, Refusal } from './router';
import { sendRunners } from './runners/prepare';
import { tasks } from './runners/tasks';
import { isMore } from './stock/amounts';
import { World } from './world';

type Who = keyof typeof demoPeople;
/**
 * The key is made together with the deed, so sending the same `Sent` again repeats the idempotency
 * key, as a client that tries again would.
 */
type Sent = { readonly who: Who; readonly deed: Deed; readonly key: string };

const usual = (who: Who, deeds: readonly Deed[]): readonly Sent[] => deeds.map(deed => ({ who, deed, key: crypto.randomUUID() }));

/** The same numbers each time, for a seed. */
const dice = (seed: number) => () => (seed = (seed * 48271) % 2147483647) / 2147483647;

/** A market full of people, whose requests come late, twice, or when everything has changed. */
function crowd(seed: number) {
  const { the } = new World({ approveAfter: 0, hosts: [] });
  // All choices of the crowd draw on this one sequence, so one call more or less shifts everything
  // after it for a seed. A seed of 0 would give 0 forever.
  const random = dice(seed);
  // An empty list gives undefined, though it still uses up a number. The dice stay below 1, so the
  // index never runs past the end.
  const pick = <Thing>(things: readonly Thing[]): Thing | undefined => things[Math.floor(random() * things.length)];
  const tokens = new Map(Object.entries(demoPeople).map(([who, { id }]) => [who, the(people).open(the(people).byId(id)!, { installation_id: 'a' }).answer.access_token]));
  // Orders that the world starts with are remembered as objects, so `placed` and `parts` cover
  // just what this crowd has ordered.
  const before = new Set(the(orders));
  const placed = () => the(orders).filter(order => !before.has(order));
  const parts = () => the(portions).filter(({ order }) => !before.has(order));

  /** Anything but an answer or a refusal fails the test. */
  async function send({ who, deed: [path, said, look], key }: Sent): Promise<unknown> {
    const method = look ?? 'POST';
    const { known, at } = find(endpoints, method, path)!;
    // A GET carries its values as the query, anything else as the body. The way through JSON drops
    // undefined fields, as sending them would, and keeps the service from sharing objects with the
    // test.
    const [query, body] = method === 'GET' ? [said as Record<string, string>, {}] : [{}, JSON.parse(JSON.stringify(said)) as typeof said];
    const headers = { authorization: `Bearer ${tokens.get(who)}`, 'idempotency-key': key };
    try {
      return await known.answer({ the, method, path, at, query, body, headers });
    } catch (failure) {
      // Requests here are late or repeated on purpose, so being refused is a proper outcome; any
      // other error is thrown on.
      if (failure instanceof Refusal) return undefined;
      throw failure;
    }
  }
  const look = async <Value>(who: Who, schema: Schema<Value>, path: string, query = {}): Promise<Value> => {
    // A refused read comes back as undefined, which JSON.parse can't take, so unlike a refused
    // deed it fails the test.
    const seen = JSON.parse(JSON.stringify(await send({ who, deed: [path, query, 'GET'], key: '' }))) as Value;
    // The schema gives undefined for a value that fits; the path stands on both sides so that a
    // failure shows which read it was.
    expect([path, schema(seen)]).toEqual([path, undefined]);
    return seen;
  };

  // Stands in for the client that the order helpers expect. A refusal, too, becomes a 200, with
  // empty data.
  const say = async (deed: Deed) => ({ status: 200, data: JSON.parse(JSON.stringify((await send({ who: 'buyer', deed, key: crypto.randomUUID() })) ?? {})) });
  const buyer = { read: (path: string) => say([path, {}, 'GET']), write: (_method: string, path: string, body: Body) => say([path, body]) } as never;

  /** What people do who think again, or let time go by. */
  const moods: readonly (() => readonly [Who, Deed] | undefined | void)[] = [
    () => {
      const order = pick(placed());
      return order && ['buyer', [`/orders/${order.id}/goods-recovery/cancellations/request`, { order_revision: order.current_revision, reason: 'a' }]];
    },
    () => {
      const asked = pick(the(workDesk).to(demoPeople.owner.id));
      // With nothing asked, the fields are undefined and the deed built from them is dropped by
      // `asked &&` below.
      const { id, generation, portion } = asked ?? {};
      const anew: Deed = [`/businesses/${portion?.business_id}/portions/${portion?.id}/seller-work-offers`, { expected_generation: generation, reason: 'a' }];
      return asked && ['owner', stateOf(asked) === 'OFFERED' ? [`/work-offers/${id}/decline`, { generation }] : anew];
    },
    () => {
      const portion = pick(parts());
      const { id, business_id, order, prepared } = portion ?? {};
      // These are the revisions of this moment. A deed that is kept and sent later still carries
      // them, though the portion may have moved on.
      const seen = { order_revision: order?.goods_revision, expected_revision: prepared?.revision, reason: 'SELLER_CANNOT_FULFILL' };
      return portion && ['owner', [`/businesses/${business_id}/portions/${id}/fulfillment/reject`, seen]];
    },
    () => void vi.setSystemTime(Date.now() + 90_000),
  ];

  // Goes by the path alone: a deed counts if its path holds the id of a portion, order or
  // collection of today, or of a runner's task.
  const about = ({ deed: [path] }: Sent) =>
    [...parts().flatMap(({ id, order }) => [id, order.id, the(collections).idOf(order)]), ...the(tasks).map(({ id }) => id)].some(id => path.includes(id));
  /** What could be done now, for what was ordered today before all else. */
  function next(): Sent | undefined {
    // `busy` and `ways` stand further down in the file, which works because `crowd` runs only
    // within a test, once the module has been read to its end.
    const { who, deeds } = pick(busy)!;
    const all = usual(who, deeds(the));
    // Falls back to any deed when none is about today's orders; without deeds it gives undefined,
    // and the step sends nothing.
    return pick(all.filter(about)) ?? pick(all);
  }

  return {
    the,
    placed,
    parts,
    look,
    async bustle(steps: number): Promise<void> {
      const waiting: Sent[] = [];
      const { id } = await place(buyer, [{ goods: 'dill', quantity: '3' }, { goods: 'flatbread', point: 'bakery', quantity: '4' }], pick(ways)!);
      if (random() < 0.3) await sendRunners(buyer, id);
      for (let step = 0; step < steps; step += 1) {
        // A mood that just moves the clock gives no deed, so the step goes on with a kept or a new
        // request.
        const mood = random() < 0.04 ? pick(moods)!() : undefined;
        const sent = mood ? usual(mood[0], [mood[1]])[0] : random() < 0.1 ? pick(waiting) : next();
        if (sent && random() < 0.9) await send(sent);
        // Keeping is drawn apart from sending: a kept request may go out late for the first time,
        // or twice. Nothing leaves `waiting`, so one can return several times.
        if (sent && random() < 0.2) waiting.push(sent);
      }
    },
    /** Everybody brings to an end what was begun, and orders nothing more. */
    async evening(): Promise<void> {
      for (let round = 0; round < 60; round += 1) {
        for (const { who, deeds } of busy) {
          // The deeds of a habit are listed before the first is sent, so what they open up is
          // found by the next habit or round.
          for (const sent of usual(who, deeds(the))) await send(sent);
        }
        // The clock moves on by three minutes once, so that offers with a time limit run out, and
        // 29 rounds remain to deal with that.
        if (round === 30) vi.setSystemTime(Date.now() + 180_000);
      }
    },
  };
}

/** Whoever complains of money waits for a word of their seller. */
const { buyerComplains: _complaint, buyerOrders: _order, ...usually } = habits;
/**
 * Without `buyerOrders`, new orders come from `bustle` alone, so the evening has an end to reach.
 */
const busy = Object.values<Habit>(usually);

const toTheDoor = { receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
const toPickUp = { receipt_method: 'BUYER_PICKUP', delivery: { city_id: homes[0]!.city_id, country_code: 'TJ', recipient: 'SELF' } };
const ways = [
  ...['A', 'B', 'C'].map(settlement_family => ({ ...toTheDoor, settlement_family })),
  ...['B', 'C'].map(settlement_family => ({ ...toPickUp, settlement_family })),
];

/**
 * Turns the states on the buyer's payment cards into those of the participant payments; a state
 * not listed has to read the same in both.
 */
const states: Readonly<Record<string, string>> = { NOT_PAID: 'AWAITING_TRANSFER', BUYER_REPORTED_SENT: 'PAYER_REPORTED_SENT', SELLER_CONFIRMED_RECEIVED: 'RECIPIENT_CONFIRMED_RECEIVED' };

/** SEEDS=1000 lets many more days go by. */
const seeds = Array.from({ length: Number(process.env['SEEDS'] ?? 8) }, (_, seed) => seed + 1);

// Just Date is faked: it stands still until a mood or the evening moves it, while real timers go
// on.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => vi.useRealTimers());

test.each(seeds)('whatever many people do at once, they agree on money and goods, and nobody waits forever: %i', async seed => {
  const { the, placed, parts, look, bustle, evening } = crowd(seed);

  async function agree(): Promise<void> {
    for (const { id } of placed()) {
      const spent = await look('buyer', OrderExpense, `/orders/${id}/expenses`);
      const amounts = [spent.paid_participant_confirmed, spent.awaiting_confirmation, spent.problem_amount, spent.not_yet_paid].map(String);
      // The four amounts have to add up to the estimate. Pending credit isn't part of that sum,
      // but like the others it must not be below zero, and the filter keeps any that is.
      expect([id, sum(...amounts), [...amounts, String(spent.credit_pending)].filter(amount => isMore('0', amount))]).toEqual([id, spent.current_goods_and_services_estimate, []]);
      const { fulfillment, payment_workspace } = await look('buyer', Order, `/orders/${id}`);
      for (const portion of portionsOf({ the }, id)) {
        const sold = await look('owner', SellerPortion, `/businesses/${portion.business_id}/portions/${portion.id}/fulfillment`);
        // A declined portion has to show as REJECTED to the buyer, whatever the seller's view
        // calls it.
        expect(fulfillment!.portions!.find(each => each.id === portion.id)!.status).toBe(portion.declined ? 'REJECTED' : sold.status);
        const work = the(collections).of(portion)?.id;
        const query = { business_id: portion.business_id, portion_id: portion.id };
        const money = work && (await look('owner', ParticipantPayments, `/assignments/${work}/participant-payments`, query));
        for (const { attempt } of (money && money.attempts) || []) {
          // An attempt without a card on the buyer's side is passed over; where both exist, state
          // and amount must agree.
          const card = payment_workspace?.cards?.find(each => each.id === attempt.attempt_id);
          if (card) expect([states[card.state] ?? card.state, card.instruction.amount]).toEqual([attempt.state, attempt.data.amount]);
        }
      }
    }
  }

  // Checking after each 80 steps shows a disagreement close to where it began, not just at the end
  // of the day.
  for (let hour = 0; hour < 6; hour += 1) {
    await bustle(80);
    await agree();
  }
  await evening();
  await agree();
  // What nobody has begun with, its buyer can still cancel.
  const isWaiting = ({ order, status }: Portion) => status !== 'AGREED_PENDING_FULFILLMENT' || portionsOf({ the }, order.id).some(({ packages }) => packages.length);
  // A portion that is still AGREED_PENDING_FULFILLMENT counts as stuck just when some portion of
  // its order has packages already.
  const open = parts().filter(portion => !isOver(portion) && portion.status !== 'COMPLETED' && isWaiting(portion));
  expect(open.map(({ order, status, terms }) => [order.id, status, terms.collector])).toEqual([]);
});
