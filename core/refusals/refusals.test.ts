// @vitest-environment node
import { expect, test } from 'vitest';
import { fulfillmentBinding, reason } from '../../src/runtime/bindings';
import type { QuantityPreview } from '../../src/runtime/records/baskets';
import type { OrderExpense } from '../../src/runtime/records/expenses';
import type { Order } from '../../src/runtime/records/orders';
import type { RunnerGroup } from '../../src/runtime/records/runners';
import type { SellerPortion } from '../../src/runtime/records/portions';
import type { RefusalResolution } from '../../src/runtime/records/refusals';
import type { WorkOffer } from '../../src/runtime/records/workOffers';
import { sum } from '../books/money';
import { demoBusinesses, demoPoints } from '../demo';
import { giveOut } from '../handoff/prepare';
import { demoId } from '../market/goods';
import { demoMarkets } from '../market/places';
import { order as place, prepareOrder } from '../orders/prepare';
import { deliveryTo, homes } from '../person/homes';
import { sendRunners } from '../runners/prepare';
import { service } from '../testing';

const core = service({ faults: true });
/**
 * Lets other people in the market take a step, named by its habit, such as a courier who answers
 * to extra work.
 */
const happens = (habit: string) => core.call('POST', '/habits', { habit });
const greens = `/businesses/${demoBusinesses.greens.id}/portions`;

// openCases returns at once for an order without a courier, so the buyer has nothing to decide and
// the order is cancelled. The other order has an open case from the start and has to stay agreed.
test('what is turned down before a courier is known has no case, and leaves the others as they are', async () => {
  const [buyer, owner] = [await core.person('buyer'), await core.person('owner')];
  const name = `${demoPoints.greensFront.id} 6`;
  const portion = `${greens}/${demoId(`portion ${name}`)}/fulfillment`;
  // The portion is read right before, so that the rejection is bound to its present state.
  await owner.write('POST', `${portion}/reject`, fulfillmentBinding((await owner.read(portion)).data as unknown as SellerPortion));
  const order = async (id: string) => (await buyer.read(`/orders/${demoId(`order ${id}`)}`)).data;
  expect([await order(name), await order(`${demoPoints.greensBack.id} 48`)]).toMatchObject([{ status: 'CANCELLED' }, { status: 'AGREED' }]);
});

/** Two kinds of goods are ordered; a courier comes before their seller answers, who has none of them. */
async function turnedDown({ isCollected = false, settlement_family = 'C' } = {}) {
  const [buyer, owner] = [await core.person('buyer'), await core.person('owner')];
  const agreement = { settlement_family, receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  const { id } = await place(buyer, [{ goods: 'tomatoes' }, { goods: 'dill' }], agreement);
  if (isCollected) await sendRunners(buyer, id);
  // The courier has to be known before the rejection below, or no cases would be opened.
  for (const habit of ['runnerComes', 'buyerArranges', 'courierHurries']) await happens(habit);
  const path = `/orders/${id}`;
  const order = async () => (await buyer.read(path)).data as unknown as Order;
  const portion = `${greens}/${(await order()).fulfillment!.portions![0]!.id}/fulfillment`;
  const selling = async () => (await owner.read(portion)).data as unknown as SellerPortion;
  const { order_revision, fulfillment, lines } = await selling();
  // Names only the second line as missing. The first is turned down along with it, which gives the
  // two cases different reasons.
  const why = `SELLER_CANNOT_FULFILL; items: ${lines![1]!.id}; note: Sold out; more tomorrow`;
  await owner.write('POST', `${portion}/reject`, { reason: why, order_revision, expected_revision: fulfillment!.current_revision });
  const cases = async () => (await buyer.read(`${path}/refusal-resolution`)).data as unknown as RefusalResolution;
  // Reads the cases anew for each decision, because every decision raises the order's revision. A
  // test hands in seen when it wants to answer with old numbers.
  async function decide(index: number, word: string, facts: object = {}, seen?: RefusalResolution) {
    const { order_revision: revision, assignment_generation, resolution_cases } = seen ?? (await cases());
    const { case_id, revision: expected_revision, generation: refusal_generation, policy_revision } = resolution_cases![index]!;
    // The cases don't show the context generation, so it comes from the order.
    const bound = { context_generation: (await order()).context_generation, order_revision: revision, assignment_generation };
    // The facts come last, so they can add to the fields before them or replace them.
    return buyer.write('POST', `${path}/refusal-resolution/${case_id}/${word}`, { reason, ...bound, expected_revision, refusal_generation, policy_revision, ...facts });
  }
  return { buyer, path, order, selling, cases, decide };
}

/** Two melons instead, as their buyer has seen them. */
async function melons(buyer: Awaited<ReturnType<typeof core.person>>) {
  const offer = demoId(`offer ${demoPoints.greensBack.id} melon`);
  // The preview gives the very facts that replacementIn compares, so a replacement with them
  // passes as long as the offer stays the same. Two of them are sent under other names: currency
  // and quantity.
  const { snapshot, quantity } = (await buyer.read(`/offers/${offer}/quantity-preview?requested_quantity=2`)).data as unknown as QuantityPreview;
  const { offer_id, offer_revision, unit_price, currency_code: currency, unit } = snapshot;
  const { requested_quantity, tolerance_percent, maximum_goods_exposure } = quantity;
  return { offer_id, offer_revision, unit_price, currency, unit, quantity: requested_quantity, tolerance_percent, maximum_goods_exposure };
}

test('what takes the place of goods comes with the courier who brings the order, also where they have fetched nothing of it', async () => {
  const { buyer, order, decide } = await turnedDown({ isCollected: true, settlement_family: 'B' });
  const [owner, courier] = [await core.person('owner'), await core.person('courier')];
  // Kept from before the decisions, to show at the end that the same assignment brings the
  // replacement.
  const { id, assignment_reference: taken } = await order();
  // The runner has found that nothing is there, and gone.
  await happens('runnerGoesOn');
  // Both cases have to be decided before the refused portion is settled.
  await decide(1, 'remove');
  expect((await decide(0, 'replace', await melons(buyer))).status).toBe(200);
  // The refused portion stays first in the list, and the replacement has the next one.
  const [business, portion] = [demoBusinesses.greens.id, (await order()).fulfillment!.portions![1]!.id!];
  await prepareOrder(owner, business, portion);
  const offers = (await courier.read('/courier/offers')).data['items'] as readonly WorkOffer[];
  // The prepared replacement must not show up as new work for couriers.
  expect(offers.filter(({ order_id }) => order_id === id)).toEqual([]);
  // The goods are handed over under the assignment from before.
  await giveOut(owner, courier, { business, portion, role: 'COURIER', work: taken!.id! });
  expect(await order()).toMatchObject({ assignment_reference: { id: taken!.id }, fulfillment: { portions: [{}, { status: 'HANDED_OVER' }] } });
});

test('a runner fetches what takes the place of goods, and gets nothing for what comes with the courier after that', async () => {
  const { buyer, order, decide } = await turnedDown({ isCollected: true, settlement_family: 'B' });
  const [owner, runner] = [await core.person('owner'), await core.person('runner')];
  // The runner is still at the market here, so these melons are fetched along with the rest of
  // their work.
  await decide(1, 'replace', await melons(buyer));
  const { fulfillment, karvo_groups } = await order();
  const [business, portion] = [demoBusinesses.greens.id, fulfillment!.portions![1]!.id!];
  await prepareOrder(owner, business, portion);
  // This time the goods go to the runner, for the group they already had, and not to the courier.
  await giveOut(owner, runner, { business, portion, role: 'KARVO', work: (karvo_groups as readonly RunnerGroup[])[0]!.id! });
  await happens('runnerGoesOn');
  // The same goods again, but after the runner has gone on.
  await decide(0, 'replace', await melons(buyer));
  // One line of melons, not two: the later ones have not been added to the runner's group.
  expect((await order()).karvo_groups).toMatchObject([{ state: 'CONSOLIDATED_READY', lines: [{ name: 'Melon' }] }]);
});

test('goods that a seller turns down are left out, or replaced at exactly the price that was seen', async () => {
  const { buyer, path, order, selling, cases, decide } = await turnedDown();
  // Kept to be used once more below, when it is out of date.
  const first = await cases();
  expect(first.resolution_cases).toMatchObject([
    { state: 'OPEN', refusal_reason: 'SELLER_LACKS_OTHER_GOODS', refusal_note: 'Sold out; more tomorrow', allowed_options: ['REMOVE', 'REPLACE'] },
    { state: 'OPEN', refusal_reason: 'SELLER_CANNOT_FULFILL' },
  ]);
  expect((await order()).status).toBe('AGREED');
  // Goods turned down by openCases can only be removed or replaced, so this fails on the options
  // though the case is open.
  expect((await decide(0, 'accept-as-is', { material_difference: false })).data).toEqual({ detail: 'REFUSAL_DECISION_CHANGED' });
  expect((await decide(1, 'remove')).status).toBe(200);
  // This case itself is unchanged, but the decision about the other one has raised the order's
  // revision.
  expect((await decide(0, 'remove', {}, first)).data).toEqual({ detail: 'tolvar_revision_conflict' });
  // One case is still open, so settle has not moved the portion yet.
  expect((await selling()).status).toBe('REJECTED');

  const terms = { ...(await melons(buyer)), extra_work_amount: '2' };
  // The other facts are right; one limit that differs from what was seen is enough for a refusal.
  expect((await decide(0, 'replace', { ...terms, maximum_goods_exposure: '49.00' })).data).toEqual({ detail: 'REPLACEMENT_TERMS_CHANGED' });
  expect((await decide(0, 'replace', terms)).status).toBe(200);
  // The last case is decided and nothing was taken as it is, so the old portion ends.
  expect((await selling()).status).toBe('CANCELLED');
  expect((await buyer.read(`/assignments/${(await cases()).assignment_id}/participant-payments`)).data).toMatchObject({ attempts: [] });
  // Of the first order nothing is left: its only line is now the two melons, waiting in a portion
  // of their own.
  expect(await order()).toMatchObject({ data: { lines: [{ snapshot: { offer_id: terms.offer_id } }], totals: { goods_subtotal: '50.00' } }, fulfillment: { portions: [{}, { status: 'AGREED_PENDING_FULFILLMENT' }] } });

  // The courier wants more for the way: only what both agree on is charged.
  const total = async () => ((await buyer.read(`${path}/expenses`)).data as unknown as OrderExpense).current_goods_and_services_estimate;
  // The 2 offered for the work is not in here, since the courier has not accepted it.
  const before = (await total())!;
  await happens('courierWeighs');
  // Reads the case before each word, because the revision and the counter have to be the present
  // ones.
  const say = async (word: string, facts: object = {}) => {
    const { order_revision, assignment_generation, resolution_cases } = await cases();
    const { case_id, extra_work } = resolution_cases![0]!;
    const bound = { context_generation: 1, order_revision, assignment_generation, expected_revision: extra_work!.revision, counter_generation: extra_work!.data.counter_generation };
    return buyer.write('POST', `${path}/refusal-resolution/${case_id}/extra-work/${word}`, { ...bound, context_generation: (await order()).context_generation, ...facts });
  };
  // An offer of 2 is below the least fee of 5.00, so the courier names that. The payer can't
  // consent until the buyer has accepted it.
  expect((await cases()).resolution_cases![0]!.extra_work).toMatchObject({ state: 'COUNTERED', data: { amount: '5.00' }, can_payer_consent: false });
  await say('accept-counter');
  // Accepting the counter as buyer is not yet consenting as payer, so the total stays the same.
  expect([await total(), (await cases()).resolution_cases![0]!.extra_work!.can_payer_consent]).toEqual([before, true]);
  await say('payer-consent', { consent: true });
  // Now the work is accepted and its agreed amount equals its amount, so agreedWork counts the 5.
  expect(await total()).toBe(sum(before, '5'));
});

test('nobody pays a courier for another way to goods that are turned down as well', async () => {
  const { buyer, path, order, decide } = await turnedDown();
  const owner = await core.person('owner');
  const work = async () => ((await buyer.read(`${path}/expenses`)).data as unknown as OrderExpense).components!.filter(({ kind }) => kind === 'EXTRA_WORK');
  // Without an amount for extra work, this case gets none.
  await decide(0, 'replace', await melons(buyer));
  await decide(1, 'replace', { ...(await melons(buyer)), extra_work_amount: '6' });
  await happens('courierWeighs');
  // 6 is above the least fee, so the courier accepts. The buyer pays for themselves and had agreed
  // by offering it, so it counts without another word.
  expect(await work()).toMatchObject([{ amount: '6.00' }]);
  // The third portion holds the second replacement, after the refused one and the first
  // replacement.
  const portion = `${greens}/${(await order()).fulfillment!.portions![2]!.id}/fulfillment`;
  await owner.write('POST', `${portion}/reject`, fulfillmentBinding((await owner.read(portion)).data as unknown as SellerPortion));
  // A courier is known, so that rejection has opened a third case. Until it is decided, its goods
  // still count as coming.
  await decide(2, 'remove');
  // With its line gone, worksIn leaves the work out, although courier and buyer had agreed on it.
  expect(await work()).toEqual([]);
});

test('goods that are taken as they are are prepared, and their photo is for their buyer alone', async () => {
  const [buyer, owner] = [await core.person('buyer'), await core.person('owner')];
  const name = `${demoPoints.greensBack.id} 48`;
  const path = `/orders/${demoId(`order ${name}`)}/refusal-resolution`;
  const { order_revision, assignment_generation, resolution_cases } = (await buyer.read(path)).data as unknown as RefusalResolution;
  const [{ case_id, evidence_ids }] = resolution_cases as [NonNullable<RefusalResolution['resolution_cases']>[number]];
  const photo = `${path}/${case_id}/evidence/${evidence_ids![0]}`;
  // The seller of the goods is refused the very photo that their buyer can read.
  expect([String((await buyer.read(photo)).data['content_base64']).slice(0, 4), (await owner.read(photo)).status]).toEqual(['/9j/', 404]);
  const bound = { context_generation: 1, order_revision, assignment_generation, expected_revision: 1, refusal_generation: 1, policy_revision: 1 };
  // The word alone is not enough: the buyer also has to state that there is no material
  // difference.
  await buyer.write('POST', `${path}/${case_id}/accept-as-is`, { ...bound, material_difference: false });
  const portion = (await owner.read(`${greens}/${demoId(`portion ${name}`)}/fulfillment`)).data as unknown as SellerPortion;
  // Its only case is taken as it is, so settle keeps that line and hands the portion back to the
  // seller as accepted.
  expect(portion).toMatchObject({ status: 'ACCEPTED', lines: [{ snapshot: { snapshot: { name: 'Melon' } } }] });
});

// A pickup has no courier, so no case keeps the order waiting for its buyer.
test('what is turned down of an order that its buyer picks up is over at once', async () => {
  const [buyer, owner] = [await core.person('buyer'), await core.person('owner')];
  const { city_id, country_code } = demoMarkets.keldora;
  const pickup = { settlement_family: 'C', receipt_method: 'BUYER_PICKUP', delivery: { city_id, country_code, recipient: 'SELF' } };
  const { id, portions } = await place(buyer, [{ goods: 'dill' }], pickup);
  const portion = `${greens}/${portions[0]}/fulfillment`;
  await owner.write('POST', `${portion}/reject`, fulfillmentBinding((await owner.read(portion)).data as unknown as SellerPortion));
  expect((await buyer.read(`/orders/${id}`)).data['status']).toBe('CANCELLED');
  // Nothing of the order still comes, so nothing is left to pay.
  expect((await buyer.read(`/orders/${id}/expenses`)).data['current_goods_and_services_estimate']).toBe('0.00');
});
