// @vitest-environment node
import { expect, test } from 'vitest';
import { planBinding, quoteDestination, reason } from '../../src/runtime/bindings';
import type { AssignmentDelivery } from '../../src/runtime/records/delivery';
import type { Order } from '../../src/runtime/records/orders';
import type { PaymentPlan } from '../../src/runtime/records/plans';
import type { SellerPortion } from '../../src/runtime/records/portions';
import type { RecipientInbox, RecipientProjection } from '../../src/runtime/records/recipients';
import type { RunnerTask } from '../../src/runtime/records/runners';
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { giveOut } from '../handoff/prepare';
import { demoId } from '../market/goods';
import { order as placeOrder, prepareOrder } from '../orders/prepare';
import { deliveryTo, homes } from '../person/homes';
import { orderToCollect, sendRunners } from '../runners/prepare';
import { service } from '../testing';

const core = service({ faults: true });
/**
 * The ids of the order and of its portion are both made from this name, so the two have to stay in
 * step with the demo data.
 */
const name = `${demoPoints.greensBack.id} 31`;
const path = `/orders/${demoId(`order ${name}`)}`;

// One order is taken from the first question to the courier's pay. Each step builds on what the
// steps before it left behind, so they can't be reordered or run alone.
test('nobody prepares or orders on account of somebody who hasn’t agreed, to exactly that', async () => {
  const [buyer, owner, stranger] = [await core.person('buyer'), await core.person('owner'), await core.person('firstTimer')];
  const order = async () => (await buyer.read(path)).data as unknown as Order;
  const roles = async () => (await buyer.read(`${path}/recipient`)).data as unknown as RecipientProjection;
  // Reads the roles first, so the two revisions it sends are current. What the question is about
  // goes flat into the body, next to the purpose.
  async function ask(purpose: string, about: object = {}) {
    const { order_revision, roles: seen } = await roles();
    return buyer.write('POST', `${path}/recipient/challenges`, { purpose, order_revision, expected_role_revision: seen!.revision, ...about });
  }
  const open = async (id: unknown) => (await buyer.read(`${path}/recipient/dev-inbox/${id}`)).data as unknown as RecipientInbox;
  // Sends no consent to pay unless told to, and answers as the buyer unless somebody else is
  // named.
  const answer = ({ challenge_id, proof }: RecipientInbox, action: string, payer_consent = false, who = buyer) =>
    who.write('POST', `/recipient-challenges/${challenge_id}/decision`, { proof, action, payer_consent });

  const portion = `/businesses/${demoBusinesses.greens.id}/portions/${demoId(`portion ${name}`)}/fulfillment`;
  const selling = async () => (await owner.read(portion)).data as unknown as SellerPortion;
  // Reads the portion before each action, because the revisions it has to name may have moved
  // since the last one.
  const act = async (action: string, facts: object) => {
    const { order_revision, fulfillment } = await selling();
    return owner.write('POST', `${portion}/${action}`, { reason, order_revision, expected_revision: fulfillment!.current_revision, ...facts });
  };
  await act('accept', { can_fulfill: true });
  // The portion was accepted just before, so what stops the preparation is the recipient's missing
  // yes.
  expect((await act('preparation', { lines: [] })).data).toEqual({ detail: 'RECIPIENT_AFFIRMATIVE_WILLINGNESS_REQUIRED' });

  const first = await open((await ask('WILLINGNESS')).data['challenge_id']);
  // The same purpose about nothing in particular, so it replaces the first question.
  const second = await open((await ask('WILLINGNESS')).data['challenge_id']);
  // The proof is still the right one for this question, which is why the answer is about its
  // generation and not a 403.
  expect((await answer(first, 'AFFIRM')).data).toEqual({ detail: 'RECIPIENT_CHALLENGE_GENERATION_STALE' });
  // A stranger can't reach the order, hence 404; the buyer can, but with a wrong proof, hence 403.
  // Neither try uses up the question, which is answered on the next line.
  expect([(await answer(second, 'AFFIRM', false, stranger)).status, (await answer({ ...second, proof: 'x' }, 'AFFIRM')).status]).toEqual([404, 403]);
  await answer(second, 'AFFIRM');
  // The answer carried `payer_consent: false`, so they want the order but have not agreed to pay
  // for it.
  expect((await roles()).roles).toMatchObject({ willingness: 'AFFIRMED', payer_consent_current: false });
  expect((await ask('WILLINGNESS')).data).toEqual({ detail: 'RECIPIENT_WILLINGNESS_ALREADY_RESOLVED' });

  // The price of the way is for whoever pays it; the order moves on as soon as it is agreed.
  const goods = await open((await ask('PAYER_CONSENT')).data['challenge_id']);
  // The terms of the goods alone, without a delivery. This question is left open on purpose and
  // comes back further down, once it is old.
  expect(goods.disclosure.financial_obligation).toMatchObject({ maximum_goods_exposure: '75.00', currency: 'TJS' });
  const { context_generation, current_revision: expected_order_revision } = await order();
  // Floor 1 has no floors to climb, so the quote carries no charge for stairs.
  const home = { ...deliveryTo(homes[0]!), lat: homes[0]!.lat, lon: homes[0]!.lon, floor: '1', required_stair_trips: '0', suitable_working_elevator: true };
  const bound = { reason, context_generation, expected_order_revision };
  const destination = quoteDestination(home, 'TJ', homes[0]!.city_id);
  const quote = (await buyer.write('POST', `${path}/service-quotes`, { ...bound, expected_service_generation: 0, destination })).data;
  // Kept as a function because the very same request is sent twice: refused without the payer's
  // consent, and taken once that is given.
  const accept = () => buyer.write('POST', `${path}/service-quotes/accept`, { ...bound, quote_id: quote['id'], quote_revision: 1, service_generation: 1, consent: true });
  expect((await accept()).data).toEqual({ detail: 'RECIPIENT_PAYER_SERVICE_QUOTE_CONSENT_REQUIRED' });
  // This question names a quote, so it differs from the open one about the goods and doesn't
  // replace it.
  const price = await open((await ask('PAYER_CONSENT', { quote_id: quote['id'] })).data['challenge_id']);
  expect((await answer(price, 'CONSENT')).data).toEqual({ detail: 'TOLVAR_RECIPIENT_EXPLICIT_CONSENT_REQUIRED' });
  // The answer without consent was refused before the question changed state, so the same question
  // can be answered again here.
  await answer(price, 'CONSENT', true);
  expect((await accept()).status).toBe(200);
  // They have said yes to receive it elsewhere.
  expect([price.disclosure.destination!.address, (await roles()).roles!.willingness]).toEqual([home.address, 'PENDING']);
  // Agreeing to the quote put their willingness back to PENDING, so this may be asked once more.
  await answer(await open((await ask('WILLINGNESS')).data['challenge_id']), 'AFFIRM');
  // Never replaced, since no later question was about the same thing, but asked at a revision that
  // the accepted quote has left behind.
  expect((await answer(goods, 'CONSENT', true)).data).toEqual({ detail: 'RECIPIENT_ORDER_REVISION_STALE' });

  // The way to pay is theirs to agree to, and so is the word that something was paid.
  const [route] = ((await buyer.read(`${path}/payment-plan`)).data as unknown as PaymentPlan).available_routes!;
  // Reads the order on each call: it is used once to choose the plan and again to agree to it, and
  // the revision may differ by then.
  const planned = () => order().then(now => planBinding(now, route!));
  await buyer.write('POST', `${path}/payment-plan`, await planned());
  const { plan } = (await buyer.read(`${path}/payment-plan`)).data as unknown as PaymentPlan;
  const agreed = { ...(await planned()), plan_id: plan!.id, expected_plan_revision: plan!.current_revision, consent: true };
  // The buyer chose the plan but doesn't pay, so their own consent doesn't count; the next line
  // gets it from the recipient.
  expect((await buyer.write('POST', `${path}/payment-plan/consent`, agreed)).status).toBe(403);
  await answer(await open((await ask('PAYER_CONSENT', { plan_id: plan!.id })).data['challenge_id']), 'CONSENT', true);
  const search = { reason, context_generation, order_revision: (await order()).current_revision, expected_search_id: null };
  // Looking for a courier works now that the recipient has agreed to the plan.
  expect((await buyer.write('POST', `${path}/courier-offers`, search)).status).toBe(200);
  await core.call('POST', '/habits', { habit: 'courierComes' });
  const [card] = (await order()).payment_workspace!.cards!;
  const { current_revision: order_revision } = await order();
  const report = { context_generation, order_revision, attempt_id: card!.id, expected_revision: card!.revision };
  // The buyer can't report the payment directly either: the word that it was sent has to come
  // through a question to the payer.
  expect((await buyer.write('POST', `${path}/payment-workspace/sent`, report)).data).toEqual({ detail: 'EXACT_RECIPIENT_PAYER_ACTION_REQUIRED' });
  const payment = await open((await ask('PAYMENT_SENT', { attempt_id: card!.id })).data['challenge_id']);
  // Shows how the inbox is split: the instruction is part of the disclosure, and the workspace
  // with its card lies beside it.
  expect(payment).toMatchObject({ disclosure: { instruction: { amount: '75.00' } }, transfer_workspace: { cards: [{ id: card!.id }] } });

  // While it is being clarified whether that was paid, nobody says so beside.
  const recovery = `${path}/payment-recovery/pre-sent`;
  const opened = await buyer.write('POST', recovery, { attempt_id: card!.id, attempt_revision: card!.revision, order_revision, reason });
  // Refused inside the answer's action, so the question stays AWAITING and is answered again once
  // the matter is settled.
  expect((await answer(payment, 'SENT')).data).toEqual({ detail: 'payment_attempt_state_changed' });
  // Each step raises the revision of the recovery by one, hence 1, 2 and 3 below, with buyer and
  // owner taking turns.
  const clarify = (who: typeof buyer, action: string, expected_revision: number) => who.write('POST', `${recovery}/${opened.data['id']}/${action}`, { reason, expected_revision });
  await clarify(buyer, 'payer-no-transfer', 1);
  await clarify(owner, 'receiver-no-receipt', 2);
  await clarify(buyer, 'cancel-unused', 3);
  // The same proof as before. It still works because the clarification left the order's revision
  // where it was.
  await answer(payment, 'SENT');
  expect((await order()).payment_workspace!.cards).toMatchObject([{ state: 'BUYER_REPORTED_SENT' }]);

  // Who pays the courier as well is told where that money goes.
  await answer(await open((await ask('PAYER_CONSENT')).data['challenge_id']), 'CONSENT', true);
  const { id: work } = (await order()).assignment_reference!;
  // Nine rounds of three habits about two ids make up to 54 calls. Which of them moves things on
  // depends on how far the others have come, so they are simply repeated.
  for (let round = 0; round < 9; round += 1)
    for (const habit of ['ownerSells', 'courierGoesOn', 'courierBrings'])
      for (const about of [work, demoId(`portion ${name}`)]) await core.call('POST', '/habits', { habit, about });
  // The attempt to pay the courier is read from the delivery, not from the workspace of the order
  // where the card for the goods was.
  const { financial } = (await buyer.read(`/assignments/${work}/delivery`)).data as unknown as AssignmentDelivery;
  const service = await open((await ask('PAYMENT_SENT', { attempt_id: financial!.service_attempts![0]!.attempt_id })).data['challenge_id']);
  // The courier's own phone number is in the text, so the payer learns whom this second payment
  // goes to.
  expect(service.disclosure.instruction).toMatchObject({ instruction: { data: { instruction: expect.stringContaining(demoPeople.courier.phone) } } });
  await answer(service, 'SENT');
});

test('the code that a recipient is sent opens the door, and no other does', async () => {
  const [buyer, owner, courier] = [await core.person('buyer'), await core.person('owner'), await core.person('courier')];
  const happens = async (...habits: readonly string[]) => {
    for (const habit of habits) await core.call('POST', '/habits', { habit });
  };
  // The orderer pays here, so the recipient is asked whether they want the order and later for the
  // code, but never for consent to a price.
  const other = { name: 'Anora', phone: '+992900000021', timing_context: 'At noon', payer: 'ORDERER' };
  const delivery = { ...deliveryTo(homes[0]!), recipient: 'THIRD_PARTY' };
  const wanted = { settlement_family: 'B', receipt_method: 'COURIER_DELIVERY', delivery, recipient_details: other };
  const { id, portions: [portion = ''] } = await placeOrder(buyer, [{ goods: 'dill' }], wanted);
  // Asks and opens in one go, with the roles read anew each time, since an answer raises their
  // revision.
  const ask = async (purpose: string) => {
    const { order_revision, roles } = (await buyer.read(`/orders/${id}/recipient`)).data as unknown as RecipientProjection;
    const asked = { purpose, order_revision, expected_role_revision: roles!.revision };
    const { challenge_id } = (await buyer.write('POST', `/orders/${id}/recipient/challenges`, asked)).data;
    return (await buyer.read(`/orders/${id}/recipient/dev-inbox/${challenge_id}`)).data as unknown as RecipientInbox;
  };
  const { challenge_id, proof } = await ask('WILLINGNESS');
  // Needed before the seller may prepare anything, and again for the HANDOFF questions below,
  // which are refused without a yes.
  await buyer.write('POST', `/recipient-challenges/${challenge_id}/decision`, { proof, action: 'AFFIRM', payer_consent: false });
  const business = demoBusinesses.greens.id;
  await prepareOrder(owner, business, portion);
  await happens('buyerArranges', 'courierComes');
  const work = ((await buyer.read(`/orders/${id}`)).data as unknown as Order).assignment_reference!.id;
  await giveOut(owner, courier, { business, portion, role: 'COURIER', work });
  // The courier gets no further until paid, so bringing and paying take turns.
  await happens('courierBrings', 'courierArrives', 'buyerPaysCourier', 'courierBrings', 'buyerPaysCourier', 'courierBrings');

  // Asked one after the other, not at once: the second replaces the first, and its code becomes
  // the one that the trip expects.
  const [first, second] = [await ask('HANDOFF'), await ask('HANDOFF')];
  // Reads the challenge and the delivery before each try, so that a wrong code is turned down for
  // being wrong and not for an outdated revision.
  const verify = async (code: string) => {
    const { challenge } = (await courier.read(`/protocol/assignments/${work}/final`)).data as { challenge?: { challenge_id: string } };
    const { revision: expected_revision, ...bound } = (await courier.read(`/assignments/${work}/delivery`)).data as unknown as AssignmentDelivery;
    const said = { ...bound, expected_revision, code, challenge_id: challenge?.challenge_id };
    return (await courier.write('POST', `/assignments/${work}/delivery/actions/verify-receipt`, said)).data['accepted'];
  };
  // The proof of a handoff is the code itself. The older one goes first, which also shows that a
  // failed try doesn't use up the newer one.
  expect([await verify(first.proof), await verify(second.proof)]).toEqual([false, true]);
  expect((await buyer.read(`/orders/${id}`)).data).toMatchObject({ recipient_roles: { physical_handoff_consumed: true } });
});

/** Somebody else pays for dill, flatbread and walnuts that have to be found, and agrees to what is asked of them. */
async function paidByOther() {
  const buyer = await core.person('buyer');
  // Unlike in the test before, the recipient pays, so costs need their consent.
  const other = { name: 'Anora', phone: '+992900000021', timing_context: 'At noon', payer: 'RECIPIENT' };
  const delivery = { ...deliveryTo(homes[0]!), recipient: 'THIRD_PARTY' };
  const { id } = await orderToCollect(buyer, { settlement_family: 'B', receipt_method: 'COURIER_DELIVERY', delivery, recipient_details: other });
  const order = async () => (await buyer.read(`/orders/${id}`)).data as unknown as Order;
  // A whole round of asking, opening and deciding, which returns what the recipient was shown.
  // Consent to pay goes along with CONSENT alone, so an AFFIRM sent through here agrees to no
  // price.
  const answer = async (purpose: string, action: string, about: object = {}) => {
    const { order_revision, roles } = (await buyer.read(`/orders/${id}/recipient`)).data as unknown as RecipientProjection;
    const asked = { purpose, order_revision, expected_role_revision: roles!.revision, ...about };
    const { challenge_id } = (await buyer.write('POST', `/orders/${id}/recipient/challenges`, asked)).data;
    const { proof, disclosure } = (await buyer.read(`/orders/${id}/recipient/dev-inbox/${challenge_id}`)).data as unknown as RecipientInbox;
    await buyer.write('POST', `/recipient-challenges/${challenge_id}/decision`, { proof, action, payer_consent: action === 'CONSENT' });
    return disclosure;
  };
  const agree = (about?: object) => answer('PAYER_CONSENT', 'CONSENT', about);
  return { buyer, id, order, answer, agree, group: (await order()).data.venue_groups![0]!.id };
}

test('nobody goes through a market on account of a recipient who hasn’t agreed to what that costs', async () => {
  const { buyer, id, agree, group } = await paidByOther();
  const search = async () => {
    await sendRunners(buyer, id);
    // Sending runners is judged by its effect: the state of the search, which is null as long as
    // none has begun.
    return (await buyer.read(`/orders/${id}/venue-groups/${group}/karvo-dispatch`)).data['state'];
  };
  expect(await search()).toBeNull();
  expect(await agree({ karvo_group_id: group })).toMatchObject({ financial_obligation: { maximum_fee: '10.00' }, components: { total_buyer_exposure: '15.00' } });
  // Nothing but the consent to this group's costs lies between the two searches.
  expect(await search()).toBe('SEARCHING');
});

/** Their runner has found the walnuts for so much, and the buyer agrees to that. */
async function found(unit_price: string) {
  // Leaves willingness unanswered, so that the tests can tell a missing yes from a missing
  // consent.
  const known = await paidByOther();
  const { buyer, id, order, agree, group } = known;
  // Two separate consents: one to the order as a whole, one to what sending a runner for this
  // group costs.
  await agree();
  await agree({ karvo_group_id: group });
  await sendRunners(buyer, id);
  const runner = await core.person('runner');
  await core.call('POST', '/habits', { habit: 'runnerComes' });
  const task = async () => (await order()).karvo_groups![0]! as RunnerTask;
  const { id: work, assignment_generation, lines } = await task();
  // Names the one line that has to be looked for, under the assignment as it stands now; the
  // proposal and the later purchase both use it.
  const about = { assignment_generation, line_id: lines!.find(line => line.source_type === 'FIND_FOR_ME')!.id };
  await runner.write('POST', `/karvo/tasks/${work}/proposals`, { ...about, actual_quantity: '1', unit_price, requirements_checked: true });
  // Read again, because the candidate exists only since the proposal was made.
  const { candidate } = (await task()).lines!.find(line => line.candidate)!;
  const decision = { context_generation: (await order()).context_generation, candidate_revision: candidate!.revision, assignment_generation, approve_exact_successor_terms: true };
  await buyer.write('POST', `/orders/${id}/karvo-candidates/${candidate!.id}/approve`, decision);
  // `buy` gives back the status and can be called again, so a test can watch the same purchase
  // being refused and then allowed.
  return { ...known, buy: async () => (await runner.write('POST', `/karvo/tasks/${work}/sourcing/purchase-source`, about)).status };
}

test.each([
  ['55', true, 200],
  ['200', false, 409],
])('a recipient who pays has agreed to what costs less, and to nothing that costs more: %s', async (unit_price, isAgreed, status) => {
  const { order, answer, agree, buy } = await found(unit_price);
  // At 55 the earlier consent still covers the price; at 200 it doesn't, although the buyer has
  // approved both.
  expect((await order()).recipient_roles!.payer_consent_current).toBe(isAgreed);
  // Nobody knows yet whether they want it at all.
  expect(await buy()).toBe(409);
  await answer('WILLINGNESS', 'AFFIRM');
  // With the yes given, the price alone decides: 200 for the cheaper walnuts, 409 for the dearer
  // ones.
  expect(await buy()).toBe(status);
  if (isAgreed) return;
  // Asked without naming anything, so it covers the order at its new price, and the purchase goes
  // through.
  await agree();
  expect(await buy()).toBe(200);
});

test('what is bought for somebody goes where they have said that they want it', async () => {
  const { buyer, id, order, answer, agree, buy } = await found('55');
  await answer('WILLINGNESS', 'AFFIRM');
  await buy();
  // Read after the purchase and used for both moves, which works because the refused first one
  // doesn't change the order.
  const { context_generation, current_revision: expected_order_revision } = await order();
  const bound = { reason, context_generation, expected_order_revision };
  const move = async (home: (typeof homes)[number], expected_service_generation: number) => {
    const there = { ...deliveryTo(home), lat: home.lat, lon: home.lon, floor: '1', required_stair_trips: '0', suitable_working_elevator: true };
    const destination = quoteDestination(there, home.country_code, home.city_id);
    const { id: quote_id, generation } = (await buyer.write('POST', `/orders/${id}/service-quotes`, { ...bound, expected_service_generation, destination })).data;
    // Given for each quote on its own, so a refusal below isn't for want of consent to the price.
    await agree({ quote_id });
    return (await buyer.write('POST', `/orders/${id}/service-quotes/accept`, { ...bound, quote_id, service_generation: generation, consent: true })).status;
  };
  // The order was placed for the first home. Moving to the second is refused once the goods are
  // bought, while a quote for the first is taken. The refused move still made a quote, so the next
  // one expects generation 1.
  expect([await move(homes[1]!, 0), await move(homes[0]!, 1)]).toEqual([409, 200]);
});
