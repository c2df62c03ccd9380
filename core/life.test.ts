// @vitest-environment node
import { afterEach, expect, test, vi } from 'vitest';
import { people } from './accounts';
import { demoPeople } from './demo';
import { habits } from './habits';
import { life } from './life';
import { pointAt } from './market/businesses';
import { offers } from './market/offers';
import { demoShops } from './market/places';
import { collections } from './orders/collection';
import { toHome } from './orders/demo';
import { lineOf } from './orders/lines';
import { orderOf } from './orders/order';
import { place } from './orders/place';
import { portions } from './orders/portions';
import { installation } from './talk';
import { World } from './world';

// One test fakes the clock and another replaces a method of `habits`, which all worlds here share:
// left in place, they would reach the tests after them.
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test('people do what there is to do after their time, once, and not without end', async () => {
  const { the } = new World({ approveAfter: 0, hosts: [] });
  const before = the(portions).length;
  const after = async (seconds: number) => {
    await the(life).tick(seconds * 1000);
    return the(portions).length - before;
  };
  const { after: wait } = habits.buyerOrders;
  // The tick at 0 only starts the wait. At `wait` the deed is due and its time starts anew, so a
  // second later nothing more is ordered.
  expect([await after(0), await after(wait - 1), await after(wait), await after(wait + 1)]).toEqual([0, 0, 1, 1]);
  for (let times = 2; times < 20; times += 1) await after(times * wait + 10);
  // Eighteen more waits have passed by now, so a buyer who ordered each time would be far above
  // this bound.
  const fresh = the(portions).filter(({ status }) => status === 'AGREED_PENDING_FULFILLMENT');
  expect(fresh.length).toBeLessThan(8);
});

test('people go on in a market that stays open longer than their sessions', async () => {
  const { the } = new World({ approveAfter: 0, hosts: [] });
  const before = the(portions).length;
  const { after } = habits.buyerOrders;
  const orders = [];
  for (const times of [0, 1, 2, 3]) {
    await the(life).tick(times * after * 1000);
    orders.push(the(portions).length - before);
    // The token that `life` remembers is no longer good at the next tick, and a new session has to
    // be opened. A refused deed is swallowed by `tick`, so a stale token would show only as a
    // count that stops growing.
    the(people).expire();
  }
  expect(orders).toEqual([0, 1, 1, 2]);
});

test('nobody takes orders on for a courier who has the app in hand: they are asked there', async () => {
  const { the } = new World({ approveAfter: 0, hosts: [] });
  const afterAWhile = async () => {
    // Two ticks are needed: the first notes since when there is something to do, the second finds
    // that it has waited long enough.
    for (const seconds of [0, habits.courierComes.after]) await the(life).tick(seconds * 1000);
    return the(collections).open().length;
  };
  const courier = the(people).byId(demoPeople.courier.id)!;
  the(people).open(courier, installation);
  expect(await afterAWhile()).toBeGreaterThan(0);
  the(people).endAll(courier);
  expect(await afterAWhile()).toBe(0);
});

test('the market goes on without whoever finds something that they can’t make out', async () => {
  const { the } = new World({ approveAfter: 0, hosts: [] });
  const before = the(portions).length;
  vi.spyOn(console, 'error').mockReturnValue();
  // `tick` looks up `deeds` on the shared habit each time, so the replacement takes effect in a
  // world that was made before it.
  vi.spyOn(habits.buyerArranges, 'deeds').mockImplementation(() => {
    throw new Error('floor 4a');
  });
  const { after } = habits.buyerOrders;
  await the(life).tick(0);
  await the(life).tick(after * 1000);
  expect(the(portions).length - before).toBe(1);
});

test('what there is to do is the same a moment later: else nobody would ever have waited long enough for it', async () => {
  const { the } = new World({ approveAfter: 0, hosts: [] });
  const now = Date.now();
  // Only the date is faked; real timers go on, so whatever awaits them still finishes.
  vi.useFakeTimers({ toFake: ['Date'], now });
  // A deed written as JSON is part of the key under which its wait is kept. If it held the present
  // time, each tick would see a new deed and start the wait again.
  const due = () => Object.entries(habits).map(([name, { deeds }]) => [name, deeds(the)]);
  for (const habit of ['courierComes', 'courierGoesOn', 'courierBrings', 'courierArrives', 'buyerPaysCourier']) {
    const before = due();
    vi.setSystemTime(now + 1000);
    expect(due()).toEqual(before);
    vi.setSystemTime(now);
    // Done without the wait, so that the next habit is compared in a market that is one step
    // further on.
    await the(life).hurry(habit, '');
  }
});

test('what somebody orders in a shop is prepared there', async () => {
  const { the } = new World({ approveAfter: 0, hosts: [] });
  const { id: buyer_id } = demoPeople.buyer;
  // With a session of their own the buyer counts as having the app in hand, and the order below is
  // placed by the test itself.
  the(people).open(the(people).byId(buyer_id)!, installation);
  const listing = the(offers).find(({ offer }) => pointAt({ the }, offer.trading_point_id)?.market_id === demoShops.navruz.id)!;
  const order = orderOf([lineOf({ the }, listing, '1')], toHome, { buyer_id, basket_id: 'a', context_generation: 1 });
  const [portion] = place({ the }, order);
  // A second at a time, as one deed may only come up after another is done, and each then has its
  // own wait.
  for (let seconds = 0; seconds < 60; seconds += 1) await the(life).tick(seconds * 1000);
  expect(portion!.status).toBe('READY');
});
