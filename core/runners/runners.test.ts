// @vitest-environment node
import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import type { BuyerPickupTask } from '../../src/runtime/records/pickups';
import type { SellerPortion } from '../../src/runtime/records/portions';
import type { Order } from '../../src/runtime/records/orders';
import type { RunnerDispatchPreview, RunnerGroup, RunnerSelection, TrustedRunner } from '../../src/runtime/records/runners';
import type { WorkOffer } from '../../src/runtime/records/workOffers';
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { giveOut } from '../handoff/prepare';
import { prepareOrder } from '../orders/prepare';
import { demoMarkets } from '../market/places';
import { deliveryTo, homes } from '../person/homes';
import { service } from '../testing';
import { hour } from '../time';
import { orderToCollect, sendRunners } from './prepare';

const core = service({ faults: true });

/**
 * Dill and flatbread from two stalls and walnuts to be found, all in one group of the same market,
 * which is why the first group is enough for `path`. `look` reads the order anew each time,
 * because revisions and candidates change between steps.
 */
async function ordered() {
  const zarina = await core.person('buyer');
  const { id, portions } = await orderToCollect(zarina);
  const look = async () => (await zarina.read(`/orders/${id}`)).data as unknown as Order;
  return { zarina, look, portions, path: `/orders/${id}/venue-groups/${(await look()).data.venue_groups![0]!.id}` };
}

/**
 * Gives back the terms just as they were shown, which is what the service compares.
 * `order_revision` carries the goods' revision, not the order's current one.
 */
const agreed = (preview: RunnerSelection | RunnerDispatchPreview) => ({
  context_generation: preview.context_generation,
  order_revision: preview.goods_revision,
  group_revision: preview.group_revision,
  maximum_find_reward_exposure: preview.maximum_find_reward_exposure,
  acknowledge_find_reward_exposure: true,
  compensation_policy_revision: preview.compensation_terms?.fee_policy_revision,
  maximum_karvo_fee: preview.compensation_terms?.maximum_fee,
  acknowledge_karvo_fee: true,
});

test('nobody buys what their runner has said can’t be had', async () => {
  const { zarina, look } = await ordered();
  // The order of the habits matters: a runner has to be sent before one can come, and has to have
  // come before they go on to find something.
  for (const habit of ['buyerSendsRunner', 'runnerComes', 'runnerGoesOn']) await core.call('POST', '/habits', { habit });
  const { id, context_generation, karvo_groups } = await look();
  const { id: task, assignment_generation, lines } = karvo_groups![0]! as RunnerGroup & { id: string };
  const { id: line_id, candidate } = lines!.find(line => line.candidate)!;
  const runner = await core.person('runner');
  // The candidate was read before this, so the decision below is about something that was still on
  // offer when the buyer looked.
  expect((await runner.write('POST', `/karvo/tasks/${task}/sourcing/refuse`, { line_id, assignment_generation })).status).toBe(200);
  // This is a complete approval with the facts the buyer was shown, so the refusal doesn't come
  // from a field left out.
  const decision = { context_generation, candidate_revision: candidate!.revision, assignment_generation, approve_exact_successor_terms: true };
  expect((await zarina.write('POST', `/orders/${id}/karvo-candidates/${candidate!.id}/approve`, decision)).status).toBe(409);
  // Only dill and flatbread are left in the sum: the refused walnuts add nothing, and the failed
  // approval didn't reprice them.
  expect((await look()).data.totals!.goods_subtotal).toBe('7.50');
});

test('a runner gets back what they have paid, and for the work no more than was agreed', async () => {
  const { zarina, look, portions } = await ordered();
  for (const habit of ['buyerSendsRunner', 'runnerComes']) await core.call('POST', '/habits', { habit });
  const [owner, runner] = [await core.person('owner'), await core.person('runner')];
  const { greens, bakery } = demoBusinesses;
  // Portions follow the order in which the goods were asked for, greens first and bakery second,
  // so index 1 is the flatbread.
  const { work_offer: asked } = (await owner.read(`/businesses/${bakery.id}/portions/${portions[1]}/fulfillment`)).data as unknown as SellerPortion;
  // With the bakery out, the runner has only the dill to fetch and the walnuts to find, and the
  // flatbread must not show up in what they get back.
  expect((await owner.write('POST', `/work-offers/${asked!.id}/decline`, { generation: asked!.generation })).status).toBe(200);

  // Read after the bakery has declined, so the steps below start from the order as it is without
  // the flatbread.
  const { id, context_generation, karvo_groups, data } = await look();
  const { id: work, assignment_generation } = karvo_groups![0]! as RunnerGroup & { id: string };
  const about = { assignment_generation, line_id: data.lines!.find(({ snapshot }) => snapshot.source_type === 'FIND_FOR_ME')!.id };
  // The buyer named 60 as the highest unit price. A find at 200 can still be proposed, and is
  // bought only because the buyer approves it below.
  await runner.write('POST', `/karvo/tasks/${work}/proposals`, { ...about, actual_quantity: '1', unit_price: '200', requirements_checked: true });
  const { candidate } = (await look()).karvo_groups![0]!.lines!.find(line => line.candidate)!;
  const decision = { context_generation, candidate_revision: candidate!.revision, assignment_generation, approve_exact_successor_terms: true };
  await zarina.write('POST', `/orders/${id}/karvo-candidates/${candidate!.id}/approve`, decision);
  // Has to come after the approval: without it the service answers that the buyer's approval is
  // required.
  await runner.write('POST', `/karvo/tasks/${work}/sourcing/purchase-source`, about);
  await prepareOrder(owner, greens.id, portions[0]!);
  await giveOut(owner, runner, { business: greens.id, portion: portions[0]!, role: 'KARVO', work });
  // Has to come last, since a runner can't consolidate while goods of a stall are still awaited.
  await runner.write('POST', `/karvo/tasks/${work}/sourcing/consolidate`, { assignment_generation });

  const { scope } = (await zarina.read(`/orders/${id}/buyer-pickup/${work}`)).data as unknown as BuyerPickupTask;
  // The goods are 200.00 for walnuts and 3.50 for dill. The fee stays at the agreed 10.00 however
  // dear the find was, and no search reward is added, so the total is 213.50.
  expect(scope!.settlement.components).toMatchObject({ actual_karvo_goods_reimbursement: '203.50', karvo_service_fee: '10.00', total: '213.50' });
  // The buyer's own estimate has to come to the same sum as the settlement with the runner.
  expect((await zarina.read(`/orders/${id}/expenses`)).data['current_goods_and_services_estimate']).toBe('213.50');
});

test('nobody cancels what a runner may be paying for, unless they are silent for long', async () => {
  const { zarina, look } = await ordered();
  for (const habit of ['buyerSendsRunner', 'runnerComes', 'runnerGoesOn']) await core.call('POST', '/habits', { habit });
  const { id, context_generation, karvo_groups } = await look();
  const { assignment_generation, lines } = karvo_groups![0]! as RunnerGroup;
  const { candidate } = lines!.find(line => line.candidate)!;
  const decision = { context_generation, candidate_revision: candidate!.revision, assignment_generation, approve_exact_successor_terms: true };
  // From here on the runner may be spending their own money, and that is what stands in the way of
  // cancelling.
  await zarina.write('POST', `/orders/${id}/karvo-candidates/${candidate!.id}/approve`, decision);
  // The revision is read after the approval, because approving raises it by one. With an older
  // one, the first refusal could come from a stale revision and prove nothing.
  const about = { order_revision: (await look()).current_revision, reason: 'Not today' };
  const cancel = async () => (await (await core.person('buyer')).write('POST', `/orders/${id}/goods-recovery/cancellations/request`, about)).status;
  // Has to be asked before the clock is moved, as both tries send the same request and differ only
  // in time.
  const atOnce = await cancel();
  // Only `Date` is faked: real timers go on running, so the requests awaited below can still
  // finish.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 2 * hour });
  expect([atOnce, await cancel()]).toEqual([409, 200]);
  // Gives the clock back, so that later tests don't run two hours ahead.
  vi.useRealTimers();
});

test('an order of which nothing could be found is over, and nobody waits for a meeting', async () => {
  // Undefined keeps the usual pickup agreement, and the empty list leaves out both stalls, so
  // walnuts are the only line.
  const zarina = await core.person('buyer');
  const { id } = await orderToCollect(zarina, undefined, []);
  for (const habit of ['buyerSendsRunner', 'runnerComes']) await core.call('POST', '/habits', { habit });
  const look = async () => (await zarina.read(`/orders/${id}`)).data as unknown as Order;
  const { karvo_groups, data } = await look();
  const { id: task, assignment_generation } = karvo_groups![0]! as RunnerGroup & { id: string };
  const runner = await core.person('runner');
  // This is the only line of the order, so after the refusal there is nothing left to collect.
  await runner.write('POST', `/karvo/tasks/${task}/sourcing/refuse`, { assignment_generation, line_id: data.lines![0]!.id });
  // The refusal settles the line; the runner still has to consolidate before the group is closed.
  await runner.write('POST', `/karvo/tasks/${task}/sourcing/consolidate`, { assignment_generation });
  // The group ends as CLOSED, since its runner finished the work; a group whose order the buyer
  // cancels ends as CANCELLED instead.
  expect(await look()).toMatchObject({ status: 'CANCELLED', karvo_groups: [{ state: 'CLOSED' }] });
  // Neither goods nor a fee are charged when nothing was found.
  expect((await zarina.read(`/orders/${id}/expenses`)).data['current_goods_and_services_estimate']).toBe('0.00');
});

test('no courier is asked to bring an order of which nothing could be found', async () => {
  const [zarina, runner, courier] = [await core.person('buyer'), await core.person('runner'), await core.person('courier')];
  const { id } = await orderToCollect(zarina, { settlement_family: 'B', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) }, []);
  // The runner is sent with the buyer's own requests here, preview first and then dispatch, rather
  // than by a habit.
  await sendRunners(zarina, id);
  for (const habit of ['buyerArranges', 'runnerComes']) await core.call('POST', '/habits', { habit });
  // Looks for this very order, so offers for other orders don't count.
  const isOffered = async () => ((await courier.read('/courier/offers')).data['items'] as readonly WorkOffer[]).some(({ order_id }) => order_id === id);
  // Taken before the refusal, to show that the courier really had the offer and that it went away
  // afterwards.
  const before = await isOffered();
  const { karvo_groups, data } = (await zarina.read(`/orders/${id}`)).data as unknown as Order;
  const { id: task, assignment_generation } = karvo_groups![0]! as RunnerGroup & { id: string };
  // The runner doesn't consolidate here: refusing the only line is already enough to take the
  // offer from the courier.
  await runner.write('POST', `/karvo/tasks/${task}/sourcing/refuse`, { assignment_generation, line_id: data.lines![0]!.id });
  expect([before, await isOffered()]).toEqual([true, false]);
});

test('whoever has fetched something in person can still send somebody for the rest', async () => {
  const [zarina, owner, runner] = [await core.person('buyer'), await core.person('owner'), await core.person('runner')];
  // Dill from one stall, which the buyer fetches in person, and walnuts, which have to be found.
  // `sending` passes over orders of family C, so the runner has to be sent by `sendRunners`.
  const { id, portions: [portion = ''] } = await orderToCollect(zarina, { settlement_family: 'C', receipt_method: 'BUYER_PICKUP' }, [[demoPoints.greensFront, 'dill']]);
  const look = async () => (await zarina.read(`/orders/${id}`)).data as unknown as Order;
  await prepareOrder(owner, demoBusinesses.greens.id, portion);
  // The buyer stands where a runner otherwise does: the role is BUYER, and the work is that of the
  // stall in their own pickup.
  await giveOut(owner, zarina, { business: demoBusinesses.greens.id, portion, role: 'BUYER', work: (await look()).buyer_pickup!.stalls![0]!.work_id! });
  // Sent only after the dill has been handed over, so that the runner's group must be made up of
  // what is left.
  await sendRunners(zarina, id);
  await core.call('POST', '/habits', { habit: 'runnerComes' });
  const { id: task, assignment_generation, lines } = (await look()).karvo_groups![0]! as RunnerGroup & { id: string };
  // Arrays have to match in length, so this also shows that the dill, already fetched, isn't given
  // to the runner.
  expect(lines).toMatchObject([{ name: 'Walnuts' }]);
  await runner.write('POST', `/karvo/tasks/${task}/sourcing/refuse`, { assignment_generation, line_id: lines![0]!.id });
  await runner.write('POST', `/karvo/tasks/${task}/sourcing/consolidate`, { assignment_generation });
  // The walnuts are given up and the dill is in the buyer's hands, so nothing is outstanding and
  // the pickup counts as complete.
  expect((await look()).buyer_pickup).toMatchObject({ all_groups_received: true });
});

test('a cancelled order costs nothing, and its runner looks for nothing any more', async () => {
  const { zarina, look } = await ordered();
  for (const habit of ['buyerSendsRunner', 'runnerComes']) await core.call('POST', '/habits', { habit });
  const { id, current_revision: order_revision } = await look();
  const path = `/orders/${id}`;
  // Granted at once, unlike after an approval: the runner has accepted but nothing has been
  // approved for buying yet.
  expect((await zarina.write('POST', `${path}/goods-recovery/cancellations/request`, { order_revision, reason: 'Not today' })).status).toBe(200);
  // Would make the runner propose a find if the task were still alive; the check on candidates
  // below shows that it doesn't.
  await core.call('POST', '/habits', { habit: 'runnerGoesOn' });
  const after = await look();
  // The runner had already taken the task, yet its fee falls to zero with the order.
  expect(after).toMatchObject({ status: 'CANCELLED', karvo_groups: [{ state: 'CANCELLED', physical: { fee: { fee: '0.00' } } }] });
  expect(after.karvo_groups![0]!.lines!.some(({ candidate }) => candidate)).toBe(false);
  expect((await zarina.read(`${path}/expenses`)).data['current_goods_and_services_estimate']).toBe('0.00');
});

test('a runner collects from two stalls and finds the rest, and buys only what the buyer has agreed to', async () => {
  const { zarina, look, path, portions } = await ordered();
  const runner = await core.person('runner');
  const preview = (await zarina.read(`${path}/karvo-dispatch/preview`)).data as unknown as RunnerDispatchPreview;
  expect(preview).toMatchObject({ maximum_find_reward_exposure: '5.00', compensation_terms: { maximum_fee: '10.00' } });
  const wish = { ...agreed(preview), mode: 'COMPETITIVE', driver_id: null, request_token: preview.request_token, allow_general_fallback: true };
  // Sends the complete wish with single facts replaced, so each refusal below comes from the fact
  // that was changed.
  const send = (facts: object = {}) => zarina.write('POST', `${path}/karvo-dispatch`, { ...wish, ...facts });
  // Even a lower fee than the shown 10.00 is refused, since the buyer has to agree to exactly what
  // holds.
  expect((await send({ maximum_karvo_fee: '9.00' })).data).toEqual({ detail: 'KARVO_SELECTION_PREVIEW_STALE' });
  // Mode and runner fit together here, but the buyer doesn't trust this runner yet. Further down,
  // the same mode works once they do.
  expect((await send({ mode: 'TRUSTED', driver_id: demoPeople.runner.id })).data).toEqual({ detail: 'KARVO_NOT_AVAILABLE_FOR_THIS_GROUP' });
  expect((await send()).data).toEqual({ state: 'SEARCHING' });
  // While the work is only offered, the buyer sees nothing of the group but its state: no runner
  // and no lines.
  expect((await look()).karvo_groups).toEqual([{ venue_group_id: preview.group_id, state: 'OFFERED' }]);
  // The token was made when there was no task. Now there is one, and its generation is part of
  // what the token covers.
  expect((await send()).status).toBe(409);

  const [offer] = (await runner.read('/karvo/competing-offers')).data['items'] as WorkOffer[];
  // The runner needs 73.50 in cash at most: 7.50 for the goods of the two stalls, which leaves
  // 66.00 for the walnuts.
  expect(offer).toMatchObject({ family: 'KARVO', competition: true, executor_detail: { purchase_cash_required: '73.50', seller_count: 2, line_count: 3, requirements: ['Shelled'] } });
  const { id, generation } = offer!;
  const accept = () => runner.write('POST', `/karvo/competing-offers/${id}/accept`, { generation });
  expect((await accept()).status).toBe(200);
  // The same request again is refused because the offer is no longer open, so a repeated click
  // can't take the task twice.
  expect((await accept()).data).toEqual({ detail: 'WORK_OFFER_GENERATION_STALE' });

  const task = `/karvo/tasks/${id}`;
  const [walnuts] = (await look()).data.lines!.filter(({ snapshot }) => snapshot.source_type === 'FIND_FOR_ME');
  // The generation of the offer stays good after accepting and becomes the assignment's, which
  // each later step of the runner has to name.
  const about = { line_id: walnuts!.id, assignment_generation: generation };
  const propose = (unit_price: string, actual_quantity = '1') =>
    runner.write('POST', `${task}/proposals`, { ...about, actual_quantity, unit_price, requirements_checked: true });
  // Gives only the reason for a refusal, so undefined means that the purchase went through.
  const buy = async () => (await runner.write('POST', `${task}/sourcing/purchase-source`, about)).data['detail'];
  const found = async () => (await look()).karvo_groups![0]!.lines!.find(({ id: line }) => line === walnuts!.id)!;
  // Reads the order and the candidate anew for each decision, so that it is up to date unless
  // `facts` make it stale on purpose. Declining has to send false as its approval, or it would be
  // refused, too.
  const decide = async (decision: string, facts: object = {}) => {
    const { context_generation, id: order } = await look();
    const { id: candidate, revision: candidate_revision } = (await found()).candidate!;
    const bound = { context_generation, candidate_revision, assignment_generation: generation, approve_exact_successor_terms: decision === 'approve' };
    return (await zarina.write('POST', `/orders/${order}/karvo-candidates/${candidate}/${decision}`, { ...bound, ...facts })).status;
  };
  await propose('72');
  // 72 is above the buyer's highest price of 60, so the find may be proposed but doesn't qualify
  // and earns no reward.
  expect(await found()).toMatchObject({ candidate: { data: { state: 'AWAITING_BUYER_DECISION', qualified: false, actual_amount: '72.00' } }, rewards: [] });
  expect(await buy()).toBe('EXPLICIT_BUYER_PURCHASE_APPROVAL_REQUIRED');
  expect(await decide('decline')).toBe(200);
  // The approval names the present revision and still fails, because a declined candidate no
  // longer awaits a decision. A better find has to be proposed first.
  expect([await decide('approve'), await buy()]).toEqual([409, 'EXPLICIT_BUYER_PURCHASE_APPROVAL_REQUIRED']);
  // 0.98 at 55 comes to 53.90, within the highest price of 60, so this find can earn the reward.
  await propose('55', '0.98');
  // A revision other than that of the candidate on the table is refused, so nobody approves
  // something they haven't seen.
  expect(await decide('approve', { candidate_revision: 2 })).toBe(409);
  const before = await look();
  expect(await decide('approve')).toBe(200);
  expect(await buy()).toBeUndefined();
  const after = await look();
  // Approving reprices the line and raises the revision by one; buying afterwards doesn't raise it
  // again.
  expect(after.current_revision).toBe(before.current_revision + 1);
  // 7.50 for dill and flatbread and 53.90 for the walnuts.
  expect(after.data.totals!.goods_subtotal).toBe('61.40');
  const reward = { family: 'FIND_FOR_ME_SEARCH_REWARD', amount: '5.00' };
  expect(await found()).toMatchObject({ rewards: [reward] });
  expect((await zarina.read(`/orders/${after.id}/expenses`)).data).toMatchObject({ reward_eligibility: [reward] });

  const consolidate = async () => (await runner.write('POST', `${task}/sourcing/consolidate`, { assignment_generation: generation })).status;
  const owner = await core.person('owner');
  const { greens, bakery } = demoBusinesses;
  for (const [index, { id: business }] of [greens, bakery].entries()) {
    const { buyer_pickup, karvo_groups } = await look();
    // The walnuts are bought and no longer awaited, so two lines are left before the first stall
    // and one before the second.
    expect(karvo_groups![0]!.lines!.filter(({ is_awaited }) => is_awaited)).toHaveLength(2 - index);
    // Until the last stall has handed over, there is no pickup state for the buyer, and the runner
    // can't consolidate.
    expect([buyer_pickup?.state, await consolidate()]).toEqual([null, 409]);
    await prepareOrder(owner, business, portions[index]!);
    await giveOut(owner, runner, { business, portion: portions[index]!, role: 'KARVO', work: id });
  }
  expect(await consolidate()).toBe(200);
  expect((await look()).buyer_pickup).toMatchObject({ state: 'READY_FOR_PICKUP' });

  const feedback = async () => (await zarina.read(`${path}/karvo-feedback`)).data;
  // Being done with the collecting isn't enough: the buyer can judge the runner only after they
  // have met.
  expect(await feedback()).toEqual({ qualified: false });
  // Runner and buyer take turns, each doing the next thing at the meeting for this task. Only
  // where they end up is checked, not how many rounds it takes.
  for (let step = 0; step < 12; step += 1) for (const habit of ['runnerMeets', 'buyerMeets']) await core.call('POST', '/habits', { habit, about: id });
  expect(await feedback()).toMatchObject({ qualified: true, driver_id: demoPeople.runner.id, review_revision: 0, trust_active: false });

  const here = `${demoMarkets.keldora.id}/${demoPeople.runner.id}`;
  const { id: order_id } = await look();
  const judge = async (rating: number, review: string) => (await zarina.write('POST', `/karvo/reviews/${here}`, { expected_revision: 0, order_id, rating, review })).status;
  // A rating of 6 and a text of 501 characters are over the limits, and 500 is just allowed. The
  // refused tries don't use up revision 0, but the third does, so the fourth is stale.
  expect([await judge(6, ''), await judge(5, 'a'.repeat(501)), await judge(5, 'a'.repeat(500)), await judge(5, '')]).toEqual([422, 422, 200, 409]);
  const trust = (facts: object) => zarina.write('POST', `/karvo/trusted/${here}`, facts);
  // Trust is counted in revisions of its own: this starts at 0 although a review has already been
  // written.
  const [relation] = (await trust({ operation: 'ADD', expected_revision: 0, order_id })).data['relations'] as TrustedRunner[];
  // The one review that was accepted makes the rating 5.0, and with the task finished the runner
  // is free to be chosen again.
  expect(relation).toMatchObject({ driver_id: demoPeople.runner.id, availability: 'FREE', can_select: true, statistics: { rating: '5.0' } });

  const another = await ordered();
  const terms = (await zarina.read(`${another.path}/karvo-dispatch/preview`)).data as unknown as RunnerDispatchPreview;
  const personal = { ...agreed(terms), mode: 'TRUSTED', driver_id: demoPeople.runner.id, request_token: terms.request_token, allow_general_fallback: false };
  // The mode that was refused before the buyer trusted this runner now puts the offer to them
  // alone.
  expect((await zarina.write('POST', `${another.path}/karvo-dispatch`, personal)).data).toEqual({ state: 'PERSONAL_WAITING' });
  // A personal offer comes with the runner's own work offers, not among the competing ones.
  const [asked] = (await runner.read('/work-offers')).data['items'] as WorkOffer[];
  await runner.write('POST', `/work-offers/${asked!.id}/decline`, { generation: asked!.generation });
  // No fallback was allowed and nobody else is trusted at this market, so the search ends; with
  // another trusted runner it would wait for the buyer's choice.
  expect((await zarina.read(`${another.path}/karvo-dispatch`)).data).toEqual({ state: 'NO_EXECUTOR' });
  // Adding the runner raised the revision from 0 to 1, which is what removing has to name.
  expect((await trust({ operation: 'REMOVE', expected_revision: 1 })).data['relations']).toEqual([]);
});

const dill = readFileSync(join(__dirname, '../market/photos/dill.jpg'));
/**
 * The digest is taken of the photo's bytes, not of their base64 text.
 */
const photo = { content_base64: dill.toString('base64'), sha256: createHash('sha256').update(dill).digest('hex') };

/** Sherzod wants to work at the first market, too. */
async function applicant() {
  const sherzod = await core.person('applicant');
  const { country_code, city_id, id } = demoMarkets.keldora;
  const apply = async (market_ids: readonly string[]) => {
    // Takes the revision of an application that is already there, or 0 for the first, so that
    // `apply` can be called again after a refusal.
    const [before] = (await sherzod.read('/onboarding/me')).data['applications'] as { current_revision: number }[];
    const form = { expected_revision: before?.current_revision ?? 0, role_kind: 'KARVO', country_code, city_id, market_ids, legal_capacity_declared: false };
    const { application_id, revision } = (await sherzod.write('POST', '/onboarding/applications', form)).data;
    // Saving and submitting are two steps, and the second names the revision that the first gave
    // back.
    return sherzod.write('POST', `/onboarding/applications/${String(application_id)}/submit`, { expected_revision: revision });
  };
  return { sherzod, apply, market: id };
}

test('whoever the office lets in works without a car, and of two runners the first has the task', async () => {
  const { sherzod, apply, market } = await applicant();
  // Saving the profile at revision 0 brings it to 1, the revision that the evidence below is tied
  // to.
  await sherzod.write('PUT', '/onboarding/profile', { expected_revision: 0, full_name: 'Sherzod', phone: demoPeople.applicant.phone });
  // No portrait has been sent yet. The application itself is kept, and the next `apply` goes on
  // with it.
  expect((await apply([market])).data).toEqual({ detail: 'WORKING_PORTRAIT_REQUIRED' });
  for (const purpose of ['WORKING_PORTRAIT', 'PERSON_DOCUMENT']) await sherzod.write('POST', '/onboarding/evidence', { profile_revision: 1, purpose, ...photo });
  expect((await apply([market])).data).toMatchObject({ state: 'SUBMITTED' });
  const offers = async (who: typeof sherzod) => (await who.read('/karvo/competing-offers')).data['items'] as WorkOffer[];

  const { path, zarina } = await ordered();
  // Read before the office decides and used afterwards: who may work at the market isn't part of
  // the terms, so the token still holds.
  const preview = (await zarina.read(`${path}/karvo-dispatch/preview`)).data as unknown as RunnerDispatchPreview;
  const wish = { ...agreed(preview), mode: 'COMPETITIVE', driver_id: null, request_token: preview.request_token, allow_general_fallback: true };
  // Has to come before the offers are read, as Sherzod sees work at this market only once he is
  // approved.
  await core.call('POST', '/habits', { habit: 'officeDecides' });
  await zarina.write('POST', `${path}/karvo-dispatch`, wish);
  const jamshed = await core.person('runner');
  const [[one], [other]] = [await offers(sherzod), await offers(jamshed)];
  // Both see one and the same task, not one each, so only one of them can get it.
  expect(one!.id).toBe(other!.id);
  const accept = async (who: typeof sherzod) => (await who.write('POST', `/karvo/competing-offers/${one!.id}/accept`, { generation: one!.generation })).data;
  // The elements run in order, so Sherzod is first. Jamshed then brings the same generation, but
  // the offer is gone.
  expect([await accept(sherzod), await accept(jamshed)]).toMatchObject([{ state: 'ACCEPTED' }, { detail: 'WORK_OFFER_GENERATION_STALE' }]);
  // Whoever lost the race can't look into the task either.
  expect((await jamshed.read(`/karvo/tasks/${one!.id}`)).status).toBe(404);
});

test('nobody can send a runner who takes on nothing new, or hasn’t the money for it', async () => {
  const [{ zarina, path }, jamshed] = [await ordered(), await core.person('runner')];
  // The settings can be for either kind of work, while the question stays the same: whether the
  // buyer can choose this person as a runner.
  const canSelect = async (work: string, settings: object) => {
    // Read anew for each change, since every write has to name the present revision.
    const { revision } = (await jamshed.read(`/${work}/me`)).data;
    await jamshed.write('PUT', `/${work}/context`, { revision, ...settings });
    return (await zarina.read(`${path}/karvo-selection?driver_id=${demoPeople.runner.id}`)).data['can_select'];
  };
  expect(await canSelect('karvo', { accepts_work: false })).toBe(false);
  // One unit of cash is far below what these goods may cost, so the runner is willing but can't
  // pay.
  expect(await canSelect('karvo', { accepts_work: true, purchase_cash: '1' })).toBe(false);
  // The earlier limit on cash isn't repeated here and no longer holds: the settings are replaced,
  // not added to.
  expect(await canSelect('karvo', { accepts_work: true })).toBe(true);
  // What they want to bring is another thing.
  expect(await canSelect('courier', { accepts_work: false })).toBe(true);
});

test('whoever is asked for much at once takes on only as much as one person can do', async () => {
  const [zarina, jamshed] = [await core.person('buyer'), await core.person('runner')];
  // Walnuts alone make up each order, so these are six separate tasks, all on offer before the
  // first is accepted.
  for (let orders = 0; orders < 6; orders += 1) await sendRunners(zarina, (await orderToCollect(zarina, undefined, [])).id);
  const taken = [];
  // Accepted one after the other, so that each try counts the tasks taken before it.
  for (const { id, generation } of (await jamshed.read('/karvo/competing-offers')).data['items'] as WorkOffer[])
    taken.push((await jamshed.write('POST', `/karvo/competing-offers/${id}/accept`, { generation })).data);
  // Checks only that the last is refused; how many one person may take is left open here.
  expect(taken.at(-1)).toEqual({ detail: 'runner_busy' });
});
