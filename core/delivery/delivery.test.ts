// @vitest-environment node
import { readFileSync } from 'node:fs';
import { expect, test, vi } from 'vitest';
import { deliveryBinding, quoteDestination, reason } from '../../src/runtime/bindings';
import type { AssignmentDelivery, CourierWork, OrderCommerceMap, TrustedCouriers } from '../../src/runtime/records/delivery';
import type { OrderExpense } from '../../src/runtime/records/expenses';
import type { SellerPickup } from '../../src/runtime/records/handoff';
import type { Order } from '../../src/runtime/records/orders';
import type { OnboardingPerson } from '../../src/runtime/records/person';
import type { ParticipantPayments, SellerPortion } from '../../src/runtime/records/portions';
import type { PaymentPlan } from '../../src/runtime/records/plans';
import type { TransferCard } from '../../src/runtime/records/transfers';
import type { GoodsRecovery } from '../../src/runtime/records/recovery';
import type { ServiceQuote } from '../../src/runtime/records/quotes';
import type { WorkOffer } from '../../src/runtime/records/workOffers';
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { photo } from '../handoff/picture';
import { giveOut } from '../handoff/prepare';
import { demoId } from '../market/goods';
import { order as place, prepareOrder } from '../orders/prepare';
import { deliveryTo, doorOf, homes } from '../person/homes';
import { orderToCollect, sendRunners } from '../runners/prepare';
import { service } from '../testing';

/**
 * This one service runs for the whole file, so orders, payments and settings left by one test are
 * still there in the next. Tests therefore look up their own order by id, and a habit told nothing
 * about an order may act on earlier ones too. The test about changed payment terms depends on
 * this: it looks again at the order that the first test delivered.
 */
const core = service({ faults: true });
/**
 * The habit makes the demo people act for themselves instead of the test calling their requests
 * one by one. What it is about is given as the id of an order, of a portion or of an assignment,
 * depending on the test.
 */
const happens = (habit: string, about = '') => core.call('POST', '/habits', { habit, about });

/** Whoever sends money to the courier knows where it goes. */
const toCourier = { instruction: { data: { instruction: expect.stringContaining(demoPeople.courier.phone) } } };

/** Somebody has nothing for an order: the baker, unless it is said. */
async function turnDown(owner: Awaited<ReturnType<typeof core.person>>, order: string, { id: business } = demoBusinesses.bakery as { readonly id: string }): Promise<void> {
  // One owner answers for several businesses, so the list has to be searched by order and by
  // business. If the order has no open request for that business, nothing is found and the
  // destructuring throws, which stops the test here rather than at a later assertion.
  const asked = (await owner.read('/work-offers')).data['items'] as readonly WorkOffer[];
  const { id, generation } = asked.find(({ order_id, binding }) => order_id === order && binding!.business_id === business)!;
  // The generation read just before goes along with the refusal, so it applies to the request as
  // it was seen.
  await owner.write('POST', `/work-offers/${id}/decline`, { generation });
}

/**
 * A real picture is needed because a seller's report of lost or found goods carries a photo; it is
 * read once and used for both.
 */
const dill = readFileSync('core/market/photos/dill.jpg');

/** An order of tomatoes that is packed, and whose courier has come. */
const [id, portion] = ['order', 'portion'].map(what => demoId(`${what} ${demoPoints.greensFront.id} 80`));

// It follows one prepared order through collection, payment of the seller, the road, the stairs
// and the hand-over. Its steps build on each other, so a step moved up or down changes what the
// later assertions see.
test('an order comes to its door, and nobody takes money for received before they have it', async () => {
  const [buyer, owner, stranger] = [await core.person('buyer'), await core.person('owner'), await core.person('firstTimer')];
  const order = async () => (await buyer.read(`/orders/${id}`)).data as unknown as Order;
  const track = async () => (await buyer.read(`/orders/${id}/commerce-map`)).data as unknown as OrderCommerceMap;
  expect((await order()).payment_workspace).toBeUndefined();
  // The courier has to come before they can go on. Afterwards the goods count as collected, but
  // tracking stays off until the courier sets out, which is asserted further down.
  for (const habit of ['courierComes', 'courierGoesOn']) await happens(habit);
  expect(await track()).toMatchObject({ tracking_active: false, collected_venue_count: 1, groups: [{ state: 'COLLECTED' }] });

  // Read after the habits, because the report below has to name the revision and the generation
  // that hold now.
  const { payment_workspace, current_revision: order_revision, context_generation, assignment_reference: assignment } = await order();
  const [card] = payment_workspace!.cards!;
  expect(card).toMatchObject({ state: 'NOT_PAID', instruction: { recipient_label: demoBusinesses.greens.name, amount: '51.20' } });
  // The report names the order's revision as well as the card's own, so it can apply only to the
  // state of payment that the buyer saw.
  const report = { context_generation, order_revision, attempt_id: card!.id, expected_revision: card!.revision };
  const sent = () => buyer.write('POST', `/orders/${id}/payment-workspace/sent`, report);
  // The same report goes out twice. The first changes the attempt, so the second no longer fits
  // and gets 409: one transfer can't be reported as two.
  expect([(await sent()).status, (await sent()).status]).toEqual([200, 409]);
  // The seller looks through the assignment, and business and portion say whose payments are
  // meant. What they see is the buyer's word, PAYER_REPORTED_SENT, and not yet a receipt.
  const about = `business_id=${demoBusinesses.greens.id}&portion_id=${portion}`;
  const payments = (await owner.read(`/assignments/${assignment!.id}/participant-payments?${about}`)).data as ParticipantPayments;
  expect(payments.attempts!.map(({ attempt }) => attempt.state)).toEqual(['PAYER_REPORTED_SENT']);

  const people = (path = '') => buyer.read(`/protocol/orders/${id}/people${path}`);
  // The rest of the list has to be empty, so its length is compared with 0: the buyer sees the
  // courier and nobody else.
  const [courier, ...others] = (await people()).data['items'] as { slot_id: string; display_name: string }[];
  expect([courier!.display_name, others.length, (await people(`/${courier!.slot_id}/portrait`)).status]).toEqual([demoPeople.courier.full_name, 0, 200]);
  // Somebody who has no part in the order gets 404 and not 403, so the answer doesn't tell them
  // that the order exists.
  expect((await stranger.read(`/protocol/orders/${id}/people`)).status).toBe(404);

  // The goods are all collected by now, which is what `bringing` asks for before it departs from
  // the market. Tracking and the arrival time appear with that step.
  await happens('courierBrings');
  expect((await order()).delivery_summary?.physical_delivery_state).toBe('EN_ROUTE_TO_RECIPIENT');
  const onTheWay = await track();
  expect(onTheWay).toMatchObject({ tracking_active: true, courier_position: { status: 'CURRENT' }, recipient_wait: null });
  // The minutes are turned into a number before they are compared. No exact value is expected,
  // only that the road takes more than one minute.
  expect(Number(onTheWay.eta!.road_minutes)).toBeGreaterThan(1);

  await happens('courierArrives');
  // This run must leave the trip where it is. The service is still unpaid, so `bringing` finds
  // neither a due reported as sent nor a trip at HANDOFF_PENDING, and the place stays
  // AT_DELIVERY_LOCATION.
  await happens('courierBrings');
  const path = `/assignments/${assignment!.id}/delivery`;
  const delivery = async () => (await buyer.read(path)).data as unknown as AssignmentDelivery;
  expect(await track()).toMatchObject({ recipient_wait: { state: 'FREE_WAIT' }, eta: null });
  expect(await delivery()).toMatchObject({ physical_delivery_state: 'AT_DELIVERY_LOCATION', financial: { service_attempts: [{ state: 'AWAITING_TRANSFER', data: toCourier }] } });
  // The delivery gives its revision under one name and an action expects it under another, so it
  // is taken out and renamed. The request is otherwise bound to the current state, which leaves
  // the buyer's role as the ground for the 403: handing over is up to the courier.
  const { revision: expected_revision, ...bound } = await delivery();
  expect((await buyer.write('POST', `${path}/actions/hand-over`, { ...bound, expected_revision })).status).toBe(403);
  expect((await stranger.read(path)).status).toBe(404);

  // They have said that they paid when the courier tells of more stairs: those cost more, and the rest stays paid.
  await happens('buyerPaysCourier');
  // The binding is read anew for every action, because the action before it may have raised the
  // revision. A binding kept from earlier would be turned down as outdated.
  const act = async (person: typeof buyer, action: string, facts: object) =>
    person.write('POST', `${path}/actions/${action}`, { ...deliveryBinding(await delivery(), context_generation), ...facts });
  await act(await core.person('courier'), 'observe-access', { floor: 4, required_stair_trips: 3 });
  const { access_change } = await delivery();
  // The stairs were reckoned at 3.00 and cost 9.00 as the courier finds them. The difference of
  // 6.00 is what the buyer still owes once they agree.
  expect(access_change!.amounts).toMatchObject({ ground_level_stair_fee: '3.00', paid_stair_fee: '9.00' });
  await act(buyer, 'access-decide', { access_proposal_id: access_change!.id, access_choice: 'PAID_STAIRS', consent: true });
  // The first attempt keeps its state and a second one is added for 6.00. Raising the amount of
  // the first would undo what the buyer has already reported.
  expect((await delivery()).financial!.service_attempts).toMatchObject([{ state: 'PAYER_REPORTED_SENT' }, { state: 'AWAITING_TRANSFER', data: { amount: '6.00' } }]);

  // The buyer reports the extra 6.00, and then three runs are needed: `bringing` gives one deed
  // for a trip at a time and puts money first. Two runs confirm the two transfers, and the third
  // hands the goods over.
  for (const habit of ['buyerPaysCourier', 'courierBrings', 'courierBrings', 'courierBrings']) await happens(habit);
  expect((await order()).delivery_summary?.physical_delivery_state).toBe('DELIVERED');
  expect(((await owner.read(`/businesses/${demoBusinesses.greens.id}/portions/${portion}/fulfillment`)).data as unknown as SellerPortion).status).toBe('COMPLETED');
  // The sums fit together: the courier confirmed 18.50, which is 12.50 for the service and 6.00
  // for the stairs, and 51.20 for the goods makes 69.70. The goods count as awaiting confirmation
  // and not as unpaid, because the buyer has reported that transfer.
  const expense = (await buyer.read(`/orders/${id}/expenses`)).data as unknown as OrderExpense;
  // The seller hasn't seen the transfer yet.
  expect(expense).toMatchObject({ complete_total: true, final_total: '69.70', paid_participant_confirmed: '18.50', awaiting_confirmation: '51.20', not_yet_paid: '0.00' });
});

test('whoever is there only as a buyer is served by everybody else, and pays the courier in cash at the door', async () => {
  const buyer = await core.person('buyer');
  const agreement = { settlement_family: 'B', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  const bought = await place(buyer, [{ goods: 'dill', quantity: '4' }], agreement);
  const order = async () => (await buyer.read(`/orders/${bought.id}`)).data as unknown as Order;
  // This is all that the buyer does before the door: they agree on the price and the plan, and a
  // courier is looked for. The habits that follow belong to other people.
  await happens('buyerArranges');
  const others = ['ownerSells', 'courierComes', 'courierGoesOn', 'courierBrings', 'courierArrives'];
  // One person's step often waits for another's, so the habits run in turn, many times over.
  // Rounds beyond those needed must change nothing: the trip has to stop at the door, since the
  // buyer hasn't yet said that they paid.
  for (let round = 0; round < 12; round += 1) for (const habit of others) await happens(habit);

  const { assignment_reference: assignment, delivery_summary } = await order();
  expect(delivery_summary?.physical_delivery_state).toBe('AT_DELIVERY_LOCATION');
  const path = `/assignments/${assignment!.id}/delivery`;
  // The money is taken out so that the remainder can be sent back as the binding of an action.
  const { revision: expected_revision, financial, ...bound } = (await buyer.read(path)).data as unknown as AssignmentDelivery;
  const { cards, total_cash_due } = financial!.cash_workspace!;
  // Four bunches of dill at 3.50 make 14.00, which the courier laid out and gets back. With 12.50
  // for the service that is 26.50. The two stay separate cards, so each can be settled by itself.
  expect([total_cash_due, ...cards!.map(({ kind, amount, state }) => [kind, amount, state])]).toEqual([
    '26.50',
    ['B_REIMBURSEMENT', '14.00', 'CASH_DUE'],
    ['FINAL_SERVICE', '12.50', 'CASH_DUE'],
  ]);
  const [first] = cards!;
  // Two revisions go along: that of the delivery and that of the card. The second says which state
  // of this one payment the buyer means.
  const paid = { ...bound, expected_revision, attempt_id: first!.attempt_id, attempt_revision: first!.revision };
  const pay = () => buyer.write('POST', `${path}/actions/sent`, paid);
  // Cash follows the same rule as a transfer: once it is reported, the same report is refused with
  // 409.
  expect([(await pay()).status, (await pay()).status]).toEqual([200, 409]);
});

test('a personal request is for the chosen courier alone, and only who has brought something can be trusted', async () => {
  const [buyer, courier, runner] = [await core.person('buyer'), await core.person('courier'), await core.person('runner')];
  const agreement = { settlement_family: 'C', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  const bought = await place(buyer, [{ goods: 'dill' }], agreement);
  // One call takes the order from having no price to having a courier search, so `courier_search`
  // can be relied on below.
  await happens('buyerArranges');
  for (let step = 0; step < 3; step += 1) await happens('ownerSells');
  const order = async () => (await buyer.read(`/orders/${bought.id}`)).data as unknown as Order;
  const { context_generation, current_revision: order_revision, courier_search } = await order();
  const trusted = async () => (await buyer.read(`/courier/trusted?context_generation=1&order_id=${bought.id}`)).data as unknown as TrustedCouriers;
  const [known] = (await trusted()).relations!;
  // A search is already running, so the request has to name it by its token. The first search of
  // an order, as `arranging` starts it, sends null instead.
  const facts = { context_generation, order_revision, expected_search_id: courier_search!.request_token };
  const ask = (trusted_driver_id: string) => buyer.write('POST', `/orders/${bought.id}/courier-offers`, { ...facts, trusted_driver_id });
  // The runner isn't among the trusted ones and gets 404. That refusal leaves the order and its
  // search as they were, so the same facts still hold for the second request, which names the
  // known courier.
  expect([(await ask(demoPeople.runner.id)).status, (await ask(known!.driver_id)).status]).toEqual([404, 200]);
  expect((await order()).courier_search).toMatchObject({ state: 'PERSONAL_WAITING', selected_courier_id: demoPeople.courier.id });
  // The id of the offer is derived from the portion, so the runner can try it though it isn't
  // meant for them.
  const take = `/courier/offers/${demoId(`collection ${bought.portions[0]}`)}/accept`;
  const terms = { context_generation: 1 };
  // The runner has to try first, while the offer is still open. Their 403 then comes from who was
  // chosen and not from somebody else having taken it.
  expect([(await runner.write('POST', take, terms)).status, (await courier.write('POST', take, terms)).status]).toEqual([403, 200]);

  const change = (operation: string, expected_revision: number, who: string = demoPeople.courier.id) =>
    buyer.write('POST', `/courier/trusted/${who}`, { operation, expected_revision, context_generation, order_id: bought.id });
  // Removing raises the relation's revision from 1 to 2, so the same request again gets 409. The
  // runner is refused at revision 0, where no relation exists yet, because they have brought
  // nothing that would let the buyer trust them.
  expect([(await change('REMOVE', 1)).status, (await change('REMOVE', 1)).status, (await change('ADD', 0, demoPeople.runner.id)).status]).toEqual([200, 409, 409]);
  // Having brought something outlasts the removal: the courier still qualifies but is no longer
  // active. The expected revision of 2 is what the next request has to send to add them again.
  expect(await trusted()).toMatchObject({ relations: [], feedback: { qualified: true, active: false, expected_revision: 2 } });
  expect((await change('ADD', 2)).data['relations']).toMatchObject([{ driver_id: demoPeople.courier.id }]);
});

test('a transfer that is being clarified is reported by nobody beside that, and received once both say so', async () => {
  const [buyer, owner] = [await core.person('buyer'), await core.person('owner')];
  const agreement = { settlement_family: 'C', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  const { id: bought } = await place(buyer, [{ goods: 'dill' }], agreement);
  for (const habit of ['buyerArranges', 'ownerSells', 'courierComes']) await happens(habit);
  const order = async () => (await buyer.read(`/orders/${bought}`)).data as unknown as Order;
  const { context_generation, current_revision: order_revision, payment_workspace } = await order();
  // The tuple type says that there is a first card. The attempt's id and revision are kept, so
  // that opening the case and reporting the transfer both speak of the same state.
  const [{ id: attempt_id, revision }] = payment_workspace!.cards as [TransferCard];
  const path = `/orders/${bought}/payment-recovery/pre-sent`;
  const open = () => buyer.write('POST', path, { order_revision, attempt_id, attempt_revision: revision, reason: 'Did it go?' });
  const { data } = await open();
  const sent = { context_generation, order_revision, attempt_id, expected_revision: revision };
  // While the case is open, neither a second case nor a plain report is taken. Otherwise the same
  // transfer could be settled in two places with different outcomes.
  expect([(await open()).status, (await buyer.write('POST', `/orders/${bought}/payment-workspace/sent`, sent)).status]).toEqual([409, 409]);
  // The card itself says that it can't be reported and which case holds it, so a screen can lead
  // the buyer there.
  expect((await order()).payment_workspace!.cards).toMatchObject([{ can_report_sent: false, recovery_case_id: data['id'] }]);

  const say = (person: typeof buyer, action: string, expected_revision: number) =>
    person.write('POST', `${path}/${String(data['id'])}/${action}`, { expected_revision, reason: 'It went' });
  // Each statement raises the revision of the case by one: the buyer speaks at 1 and the seller at
  // 2. The seller's word completes it.
  expect([(await say(buyer, 'transfer-statement', 1)).status, (await say(owner, 'confirm-receipt', 2)).status]).toEqual([200, 200]);
  // The case lets go of the card once both agree, but the card still can't be reported, since it
  // is already confirmed.
  expect((await order()).payment_workspace!.cards).toMatchObject([{ state: 'SELLER_CONFIRMED_RECEIVED', can_report_sent: false, recovery_case_id: null }]);
});

// Both runs expect the same sums. A promise without a transfer must neither lower what is due at
// the door nor add a payment of its own.
test.each(['nothing', 'money'])('a courier who has paid for the goods gets that back at the door, where %s was promised beforehand', async promised => {
  const [buyer, owner, courier] = [await core.person('buyer'), await core.person('owner'), await core.person('courier')];
  const agreement = { settlement_family: 'A', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  const { id: own, portions } = await place(buyer, [{ goods: 'tomatoes', quantity: '10' }], agreement);
  const { greens } = demoBusinesses;
  // The goods are packed before the courier comes, so that they can be given out straight
  // afterwards.
  await prepareOrder(owner, greens.id, portions[0]!);
  for (const habit of ['buyerArranges', 'courierComes']) await happens(habit);
  const { assignment_reference } = (await buyer.read(`/orders/${own}`)).data as unknown as Order;
  // The courier gets the goods at the counter before the buyer has sent them anything, so the cost
  // of the goods is theirs until the door.
  await giveOut(owner, courier, { business: greens.id, portion: portions[0]!, role: 'COURIER', work: assignment_reference!.id! });
  const beforehand = `/assignments/${assignment_reference!.id}/participant-payments`;
  const { a1_terms } = (await buyer.read(beforehand)).data as ParticipantPayments;
  // The terms go back just as they were read, because the consent has to match them. The promised
  // transfer is deliberately not sent.
  if (promised === 'money') await buyer.write('POST', `${beforehand}/a1-consent`, { assignment_generation: 1, ...a1_terms });
  await happens('courierBrings');
  const { payments } = (await buyer.read(`/orders/${own}/expenses`)).data as unknown as OrderExpense;
  // Ten tomatoes at 12.80 make 128.00, and the service is 12.50. There are two payments in both
  // runs, and the one for the goods counts as not yet paid even where it was promised.
  expect(payments).toMatchObject([{ amount: '128.00', state: 'NOT_YET_PAID' }, { amount: '12.50' }]);
  const { financial } = (await buyer.read(`/assignments/${assignment_reference!.id}/delivery`)).data as unknown as AssignmentDelivery;
  // The delivery has to agree with the expenses: the same two amounts are due at the door, in the
  // same order.
  expect(financial!.service_attempts).toMatchObject([{ data: { amount: '128.00' } }, { data: { amount: '12.50' } }]);
});

test('about a transfer that is being clarified its buyer says nothing else', async () => {
  const buyer = await core.person('buyer');
  const { id: own, portions } = await place(buyer, [{ goods: 'dill' }], { settlement_family: 'C', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) });
  await prepareOrder(await core.person('owner'), demoBusinesses.greens.id, portions[0]!);
  for (const habit of ['buyerArranges', 'courierComes']) await happens(habit);
  const { current_revision: order_revision, assignment_reference } = (await buyer.read(`/orders/${own}`)).data as unknown as Order;
  const path = `/assignments/${assignment_reference!.id}/participant-payments`;
  const { attempt_id, revision, data } = ((await buyer.read(path)).data as ParticipantPayments).attempts![0]!.attempt;
  // The case is opened at the revision that the report below also names, so the report is refused
  // although its numbers were right when they were read.
  const opened = await buyer.write('POST', `/orders/${own}/payment-recovery/pre-sent`, { attempt_id, attempt_revision: revision, order_revision, reason: 'Unsure' });
  const sent = await buyer.write('POST', `${path}/sent`, { attempt_id, expected_revision: revision, assignment_generation: 1, plan_id: data!.plan_id });
  // The detail is compared and not just the status, since other refusals could also answer with a
  // conflict.
  expect([opened.status, sent.data]).toEqual([200, { detail: 'payment_attempt_state_changed' }]);
});

test('a courier gets beforehand what they are still to buy, once, and at the door only their own work', async () => {
  const [buyer, owner, courier] = [await core.person('buyer'), await core.person('owner'), await core.person('courier')];
  const agreement = { settlement_family: 'A', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  const { greens } = demoBusinesses;
  const { id: own } = await place(buyer, [{ goods: 'tomatoes', quantity: '10' }, { goods: 'flatbread', point: 'bakery', quantity: '4' }], agreement);
  // The baker refuses before any terms are asked for, so the bread must not be part of what the
  // courier gets beforehand.
  await turnDown(owner, own);
  // The seller's own list gives the id of the portion. It may also hold portions from earlier
  // tests, so the order's id picks the right one.
  const rows = (await owner.read(`/businesses/${greens.id}/fulfillment-portions`)).data['items'] as { id: string; order_id: string }[];
  const goods = rows.find(({ order_id }) => order_id === own)!.id;
  await prepareOrder(owner, greens.id, goods);
  for (const habit of ['buyerArranges', 'courierComes']) await happens(habit);

  const { assignment_reference } = (await buyer.read(`/orders/${own}`)).data as unknown as Order;
  const work = assignment_reference!.id!;
  const path = `/assignments/${work}/participant-payments`;
  const { a1_terms: terms } = (await buyer.read(path)).data as ParticipantPayments;
  // The tomatoes cost 128.00, and 140.80 is a tenth more. Four breads would have cost 16.00, and
  // nothing of them is in it.
  expect(terms).toMatchObject({ a1_requested_prefund_amount: '140.80' });
  const consent = (facts: object) => buyer.write('POST', `${path}/a1-consent`, { assignment_generation: 1, ...terms, ...facts });
  // The three consents run one after another. The first names 140.00 instead of 140.80 and is
  // refused without using up the terms, the second fits, and the third comes too late because the
  // consent is already given.
  const answers = [await consent({ a1_requested_prefund_amount: '140.00' }), await consent({}), await consent({})];
  expect(answers.map(({ status }) => status)).toEqual([409, 200, 409]);
  // The second answer is the accepted one, so the attempt to be paid is taken from there.
  const { attempt_id, revision, data } = (answers[1]!.data as ParticipantPayments).attempts![0]!.attempt;
  const report = { attempt_id, expected_revision: revision, assignment_generation: 1, plan_id: data!.plan_id };
  const sent = () => buyer.write('POST', `${path}/sent`, report);
  expect([(await sent()).status, (await sent()).status]).toEqual([200, 409]);
  await happens('courierBrings');
  // The courier confirms the money before any goods are collected, as `bringing` looks at dues
  // before the road. The terms have to stay as agreed, though the payment is done.
  expect((await buyer.read(path)).data).toMatchObject({ a1_terms: terms, attempts: [{ attempt: { state: 'RECIPIENT_CONFIRMED_RECEIVED', data: toCourier } }] });

  await giveOut(owner, courier, { business: greens.id, portion: goods, role: 'COURIER', work });
  await happens('courierBrings');
  const expense = (await buyer.read(`/orders/${own}/expenses`)).data as unknown as OrderExpense;
  // Of the 140.80 sent, 128.00 went into the goods, so 12.80 is owed back to the buyer. The goods
  // aren't charged again at the door: the 12.50 for the service is all that is left to pay.
  expect(expense).toMatchObject({ paid_participant_confirmed: '128.00', credit_pending: '12.80', not_yet_paid: '12.50', payments: [{ amount: '128.00' }, { amount: '12.50' }] });
});

// A cancellation may fall before or after the courier confirms the money. The two runs put the
// confirmation on either side of it and expect the same end.
test.each(['before', 'after'])('what a courier got beforehand for an order comes back to its buyer, who cancels it %s that is known', async when => {
  const buyer = await core.person('buyer');
  const agreement = { settlement_family: 'A', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  const { id: own } = await place(buyer, [{ goods: 'dill' }], agreement);
  for (const habit of ['buyerArranges', 'courierHurries']) await happens(habit);
  const order = async () => (await buyer.read(`/orders/${own}`)).data as unknown as Order;
  const { assignment_reference, current_revision } = await order();
  const path = `/assignments/${assignment_reference!.id}/participant-payments`;
  await buyer.write('POST', `${path}/a1-consent`, { assignment_generation: 1, ...((await buyer.read(path)).data as ParticipantPayments).a1_terms });
  // The habit is told which assignment it is about, so that it acts on this trip and not on those
  // left by other tests.
  await happens('buyerPaysCourier', assignment_reference!.id!);
  if (when === 'after') await happens('courierBrings', assignment_reference!.id!);
  await buyer.write('POST', `/orders/${own}/goods-recovery/cancellations/request`, { order_revision: current_revision, reason });
  // In the first run this is where the courier confirms money for an order that is already
  // cancelled. `bringing` allows for that by looking at dues before anything else, and without it
  // there would be nothing to ask back.
  await happens('courierBrings', assignment_reference!.id!);

  // The order is read again, because the request for the money has to name its revision after the
  // cancellation.
  const { current_revision: order_revision, payment_workspace } = await order();
  const [rest] = payment_workspace!.financial_recovery_sources!;
  const askBack = () => buyer.write('POST', `/orders/${own}/payment-recovery/returns`, { ...rest, order_revision, reason });
  // The same money can be asked back once. The second request gets 409, so the courier doesn't owe
  // it twice.
  expect([(await askBack()).status, (await askBack()).status]).toEqual([200, 409]);
  const expense = async () => (await buyer.read(`/orders/${own}/expenses`)).data;
  // Nothing is left to pay for the order, and the whole sum is a credit until it is back with the
  // buyer.
  expect(await expense()).toMatchObject({ final_total: '0.00', credit_pending: rest!.display_amount });
  // The courier acts first and the buyer after them. When both are done, the credit is 0.00 and
  // the order has no payment workspace any more.
  for (const habit of ['courierSettles', 'buyerSettles']) await happens(habit);
  expect([(await expense())['credit_pending'], (await order()).payment_workspace]).toEqual(['0.00', undefined]);
});

test('nobody sells anything any more to whoever has asked for all their money back', async () => {
  const [buyer, owner] = [await core.person('buyer'), await core.person('owner')];
  const { greens, bakery } = demoBusinesses;
  const agreement = { settlement_family: 'A', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  const { id: own, portions } = await place(buyer, [{ goods: 'dill' }, { goods: 'flatbread', point: 'bakery' }], agreement);
  for (const habit of ['buyerArranges', 'courierHurries']) await happens(habit);
  const order = async () => (await buyer.read(`/orders/${own}`)).data as unknown as Order;
  const { id: work } = (await order()).assignment_reference as { id: string };
  const path = `/assignments/${work}/participant-payments`;
  await buyer.write('POST', `${path}/a1-consent`, { assignment_generation: 1, ...((await buyer.read(path)).data as ParticipantPayments).a1_terms });
  for (const habit of ['buyerPaysCourier', 'courierBrings']) await happens(habit, work);
  // Both sellers refuse after the courier was paid, so the order has nothing left to bring and all
  // the money can be asked back.
  for (const business of [greens, bakery]) await turnDown(owner, own, business);

  const { current_revision: order_revision, payment_workspace } = await order();
  await buyer.write('POST', `/orders/${own}/payment-recovery/returns`, { ...payment_workspace!.financial_recovery_sources![0], order_revision, reason });
  // Offering again after a refusal is otherwise allowed: the test about money for the rest does so
  // with the same body. Here the request for the money makes the difference, and the detail shows
  // that this is the ground.
  const anew = await owner.write('POST', `/businesses/${greens.id}/portions/${portions[0]}/seller-work-offers`, { expected_generation: 1, reason });
  expect(anew.data).toEqual({ detail: 'order_has_left' });
});

test('no courier is asked for an order that its buyer has cancelled, though its seller hasn’t stopped yet', async () => {
  const [buyer, owner, courier] = [await core.person('buyer'), await core.person('owner'), await core.person('courier')];
  const agreement = { settlement_family: 'B', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  const { id: own, portions } = await place(buyer, [{ goods: 'dill' }], agreement);
  await prepareOrder(owner, demoBusinesses.greens.id, portions[0]!);
  await happens('buyerArranges');
  const isOffered = async () => ((await courier.read('/courier/offers')).data['items'] as readonly WorkOffer[]).some(({ order_id }) => order_id === own);
  // It is read before the cancellation, to show that the offer was there. Without that, an order
  // that was never offered would pass as well.
  const before = await isOffered();
  const { current_revision: order_revision } = (await buyer.read(`/orders/${own}`)).data;
  // No habit of the seller runs afterwards, so the offer has to go because of the buyer's request
  // alone.
  await buyer.write('POST', `/orders/${own}/goods-recovery/cancellations/request`, { order_revision, reason });
  expect([before, await isOffered()]).toEqual([true, false]);
});

test('once the terms of payment have changed, nobody agrees to the old ones or sets out on them', async () => {
  const [buyer, courier] = [await core.person('buyer'), await core.person('courier')];
  const agreement = { settlement_family: 'C', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  const { id: own, portions } = await place(buyer, [{ goods: 'dill' }], agreement);
  await happens('buyerArranges');
  const plan = async (order: string) => (await buyer.read(`/orders/${order}/payment-plan`)).data as unknown as PaymentPlan;
  expect((await plan(own)).readiness!.state).toBe('PREASSIGNMENT_MODE_READY');
  // The terms change for the whole service and stay changed for later tests. Those place new
  // orders, whose plans are made on the new terms.
  await core.call('PUT', '/payment-terms');
  // The plan remains but names its blocker, and its readiness falls from ready to pending.
  // `arranging` passes over outdated orders, so the buyer's habit doesn't agree to anything for it
  // either.
  expect(await plan(own)).toMatchObject({ plan: { blockers: ['PAYMENT_ROUTE_REVISION_STALE'] }, readiness: { state: 'PREASSIGNMENT_PENDING' } });
  // The courier may still know the offer from before the change, so taking it has to be refused as
  // well as no longer showing it.
  expect((await courier.write('POST', `/courier/offers/${demoId(`collection ${portions[0]}`)}/accept`, { context_generation: 1 })).status).toBe(409);
  await sendRunners(buyer, own);
  // Runners are held back in the same way: sending them leaves the order without a group.
  expect(((await buyer.read(`/orders/${own}`)).data as unknown as Order).karvo_groups).toEqual([]);
  // What a courier has brought is not touched by that.
  expect((await plan(id!)).plan!.blockers).toBeUndefined();
});

test('whoever has to buy more than they got money for gets the rest at the door', async () => {
  const [buyer, owner, courier] = [await core.person('buyer'), await core.person('owner'), await core.person('courier')];
  const agreement = { settlement_family: 'A', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  const { id: own, portions } = await place(buyer, [{ goods: 'dill' }, { goods: 'flatbread', point: 'bakery', quantity: '4' }], agreement);
  const { greens, bakery } = demoBusinesses;
  await turnDown(owner, own);
  await prepareOrder(owner, greens.id, portions[0]!);
  for (const habit of ['buyerArranges', 'courierComes']) await happens(habit);
  const { id: work } = ((await buyer.read(`/orders/${own}`)).data as unknown as Order).assignment_reference as { id: string };
  const path = `/assignments/${work}/participant-payments`;
  await buyer.write('POST', `${path}/a1-consent`, { assignment_generation: 1, ...((await buyer.read(path)).data as ParticipantPayments).a1_terms });
  // The buyer pays and the courier confirms while the dill is all that is left to buy, so the
  // money beforehand doesn't cover any bread.
  for (const habit of ['buyerPaysCourier', 'courierBrings']) await happens(habit, work);

  // The baker has some after all.
  await owner.write('POST', `/businesses/${bakery.id}/portions/${portions[1]}/seller-work-offers`, { expected_generation: 1, reason });
  await prepareOrder(owner, bakery.id, portions[1]!);
  await happens('courierComes');
  // Businesses and portions are paired by their position, so the list has to follow the order in
  // which the goods were placed: dill first, then bread.
  for (const [index, { id: business }] of [greens, bakery].entries()) await giveOut(owner, courier, { business, portion: portions[index]!, role: 'COURIER', work });
  const expense = async () => (await buyer.read(`/orders/${own}/expenses`)).data;
  // Of the goods, 3.50 for the dill is covered. Four breads at 4.00 make 16.00, and with 12.50 for
  // the service 28.50 is still to be paid.
  expect(await expense()).toMatchObject({ paid_participant_confirmed: '3.50', not_yet_paid: '28.50', credit_pending: '0.00' });
  await happens('courierBrings', work);
  // The bread becomes a payment of its own beside the settled 3.50, and nothing is owed back, as
  // the money beforehand was used.
  expect(await expense()).toMatchObject({ payments: [{ amount: '3.50' }, { amount: '16.00' }, { amount: '12.50' }], credit_pending: '0.00' });
});

test('a buyer does without what its seller keeps back, and the courier brings the rest', async () => {
  const [buyer, owner, courier] = [await core.person('buyer'), await core.person('owner'), await core.person('courier')];
  const agreement = { settlement_family: 'B', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  const { id: own, portions } = await place(buyer, [{ goods: 'dill' }, { goods: 'flatbread', point: 'bakery' }], agreement);
  const { greens, bakery } = demoBusinesses;
  for (const [index, { id: business }] of [greens, bakery].entries()) await prepareOrder(owner, business, portions[index]!);
  for (const habit of ['buyerArranges', 'courierComes']) await happens(habit);
  const order = async () => (await buyer.read(`/orders/${own}`)).data as unknown as Order;
  const work = (await order()).assignment_reference!.id!;
  // Only the bread is given out. The dill stays at its stall, which is what the two attempts to
  // cancel are about.
  await giveOut(owner, courier, { business: bakery.id, portion: portions[1]!, role: 'COURIER', work });

  const path = `/orders/${own}/goods-recovery`;
  // The revision is read anew on every call, so a refusal is about the order and not about an
  // outdated number. An accepted request has no detail and gives undefined.
  const cancel = async () => (await buyer.write('POST', `${path}/cancellations/request`, { order_revision: (await order()).current_revision, reason })).data['detail'];
  expect(await cancel()).toBe('ORDER_ON_ITS_WAY');
  // At the other stall, the courier says that they have paid, and nobody there that it has come.
  for (const habit of ['ownerSells', 'ownerSells', 'courierGoesOn', 'courierGoesOn', 'ownerSells', 'courierGoesOn']) await happens(habit, portions[0]);
  // The recovery lists what can still be reported as lost while it lies ready, and the entry goes
  // back unchanged as the binding of the report.
  const [target] = ((await owner.read(path)).data as GoodsRecovery).ready_targets!;
  await owner.write('POST', `${path}/ready/${portions[0]}/report`, { ...target, ...photo(dill), cause: 'LOSS', condition: 'Gone', location_description: 'Nowhere', reason });
  // The loss opens the way to cancel what is left, though the same request was refused while the
  // dill could still come.
  expect(await cancel()).toBeUndefined();
  // Nor does it come any more when its seller finds it again: it isn't paid for, either.
  const [kept] = ((await owner.read(path)).data as GoodsRecovery).cases!;
  // The seller has to state that these are the very same goods and in good condition, with a
  // photo, before the report can be corrected.
  const proof = { ...photo(dill), same_actual_goods: true, safe_goods_observed: true, condition: 'Here', location_description: 'At the stall', reason };
  await owner.write('POST', `${path}/cases/${kept!.case_id}/ready-correction`, { ...proof, expected_revision: kept!.revision });
  const counter = `/protocol/seller-pickups/${portions[0]}/COURIER/${work}`;
  const { binding_key, release_revision, money } = (await owner.read(`${counter}?business_id=${greens.id}`)).data as unknown as SellerPickup;
  const claim = { business_id: greens.id, action: 'MONEY_CLAIM', binding_key, release_revision, amount: money!.amount, currency: 'TJS', reason };
  // The courier's earlier word that they paid must not let the seller claim the money now. The
  // hold has to win even though the amount and the binding are the current ones.
  expect((await owner.write('POST', counter, claim)).data).toEqual({ detail: 'READY_GOODS_PROTECTIVE_HOLD' });
  for (const habit of ['ownerSells', 'courierBrings']) await happens(habit);
  // One bread for 4.00 and the service for 12.50 make 16.50. The dill at 3.50 is gone from the
  // payments, and its being found again doesn't bring it back.
  expect((await buyer.read(`/orders/${own}/expenses`)).data).toMatchObject({ not_yet_paid: '16.50', payments: [{ amount: '4.00' }, { amount: '12.50' }] });
  // The order itself goes on, because the bread is with the courier. For the same reason it can't
  // be cancelled again.
  expect([(await order()).status, await cancel()]).toEqual(['AGREED', 'ORDER_ON_ITS_WAY']);
  expect((await owner.read(`/assignments/${work}/pickup?business_id=${greens.id}&portion_id=${portions[0]}`)).data).toMatchObject({ packages: [] });
});

test('a runner may come before buyer and sellers know how the goods are paid', async () => {
  const [buyer, owner] = [await core.person('buyer'), await core.person('owner')];
  const agreement = { settlement_family: 'C', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  const { id: own, portions } = await place(buyer, [{ goods: 'dill' }], agreement);
  // The runner is sent before the buyer has arranged anything, so the order has no payment plan
  // yet when the goods are fetched.
  await sendRunners(buyer, own);
  await happens('runnerComes');
  await prepareOrder(owner, demoBusinesses.greens.id, portions[0]!);
  const about = `business_id=${demoBusinesses.greens.id}&portion_id=${portions[0]}`;
  // The collection and its assignment share an id derived from the portion, so the seller can ask
  // without reading the order first.
  const attempts = async () => (await owner.read(`/assignments/${demoId(`collection ${portions[0]}`)}/participant-payments?${about}`)).data['attempts'];
  // Without a plan nobody knows who pays whom, so the list is empty and not an error. Once the
  // buyer has arranged it, the one attempt for 3.50 appears.
  expect(await attempts()).toEqual([]);
  await happens('buyerArranges');
  expect(await attempts()).toMatchObject([{ attempt: { data: { amount: '3.50' } } }]);
});

test('goods wait for the runner who has to find others beside them, also when a courier is known first', async () => {
  const [buyer, owner] = [await core.person('buyer'), await core.person('owner')];
  const { id: own, portions } = await orderToCollect(buyer, { settlement_family: 'B', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) });
  // Here the courier is found before the runner is sent. The usual order is the other way round,
  // and knowing a courier must not let them take goods that the runner still needs.
  for (const habit of ['buyerArranges', 'courierComes']) await happens(habit);
  await prepareOrder(owner, demoBusinesses.greens.id, portions[0]!);
  await sendRunners(buyer, own);
  await happens('runnerComes');
  // ACCEPTED means that the runner's group is under way and not yet finished, though the packed
  // goods are ready.
  expect((await buyer.read(`/orders/${own}`)).data['karvo_groups']).toMatchObject([{ state: 'ACCEPTED' }]);
});

test('a courier is told of all the money they need, also for what a runner has bought', async () => {
  const [buyer, courier] = [await core.person('buyer'), await core.person('courier')];
  const { id: own } = await orderToCollect(buyer, { settlement_family: 'B', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) });
  await sendRunners(buyer, own);
  // The runner has already come when the buyer arranges the courier, so the offer is made when
  // part of the goods is in the runner's hands.
  for (const habit of ['runnerComes', 'buyerArranges']) await happens(habit);
  const offers = (await courier.read('/courier/offers')).data['items'] as readonly WorkOffer[];
  expect(offers.find(({ order_id }) => order_id === own)).toMatchObject({ executor_detail: { purchase_cash_required: '83.50' } });
});

test('a courier comes to a runner who was asked for more than there is', async () => {
  const [buyer, owner] = [await core.person('buyer'), await core.person('owner')];
  const agreement = { settlement_family: 'C', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  const { id: own } = await place(buyer, [{ goods: 'flatbread', point: 'bakery' }, { goods: 'dill' }], agreement);
  await sendRunners(buyer, own);
  // The runner is sent while both portions are wanted, and the baker refuses afterwards. The
  // runner's task then names more than there is, and this must not keep the courier away.
  await turnDown(owner, own);
  await happens('runnerComes');
  await happens('buyerArranges', own);
  await happens('courierComes');
  expect((await buyer.read(`/orders/${own}`)).data['assignment_reference']).toMatchObject({ display_name: demoPeople.courier.full_name });
});

test('nobody pays to fetch what its seller has turned down, also when the price was told before that', async () => {
  const [buyer, owner] = [await core.person('buyer'), await core.person('owner')];
  const agreement = { settlement_family: 'C', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  const { id: own } = await place(buyer, [{ goods: 'dill' }, { goods: 'flatbread', point: 'bakery' }], agreement);
  const { context_generation, current_revision } = (await buyer.read(`/orders/${own}`)).data as unknown as Order;
  const path = `/orders/${own}/service-quotes`;
  // The same order revision serves for both prices, since the seller's refusal doesn't change it.
  // What tells the two apart is the generation of the quote.
  const bound = { context_generation, expected_order_revision: current_revision };
  // Country and city are taken out of the address because the destination expects them separately,
  // just as `arranging` does it.
  const { country_code, city_id, ...door } = doorOf(agreement.delivery);
  const destination = quoteDestination(door, country_code, city_id);
  const ask = async (expected_service_generation: number) =>
    (await buyer.write('POST', path, { ...bound, expected_service_generation, destination })).data as unknown as ServiceQuote;
  const accept = async ({ id: quote_id, generation: service_generation }: ServiceQuote) =>
    (await buyer.write('POST', `${path}/accept`, { ...bound, quote_id, quote_revision: 1, service_generation, consent: true })).status;
  // Generation 0 says that no price has been asked for yet. The second request says 1, the
  // generation of the first quote.
  const before = await ask(0);
  await turnDown(owner, own);
  // The buyer was told a price that still had the bread in it, so accepting it now gets 409 and
  // they have to ask again.
  expect(await accept(before)).toBe(409);
  const now = await ask(1);
  // Dill at 3.50 and bread at 4.00 make 7.50. After the baker's refusal 3.50 is left, while the
  // quote from before keeps its old sum.
  expect([before, now].map(({ data }) => data.components.goods_subtotal_reference)).toEqual(['7.50', '3.50']);
  expect(await accept(now)).toBe(200);
});

test('a courier is asked for what they want to bring, on the terms that hold then', async () => {
  const [buyer, owner, courier] = [await core.person('buyer'), await core.person('owner'), await core.person('courier')];
  const agreement = { settlement_family: 'B', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  const { id: own } = await place(buyer, [{ goods: 'dill' }, { goods: 'flatbread', point: 'bakery' }], agreement);
  await turnDown(owner, own);
  for (const habit of ['buyerArranges', 'ownerSells']) await happens(habit);
  const offers = async () => ((await courier.read('/courier/offers')).data['items'] as readonly WorkOffer[]).filter(({ order_id }) => order_id === own);
  const settings = async (change: object) => {
    // The settings are written as a whole, so the present ones are read first and the change is
    // laid over them. The answer carries the new generation of the context, which an acceptance
    // has to name.
    const now = (await courier.read('/courier/me')).data;
    return (await courier.write('PUT', '/courier/context', { ...now, ...change })).data;
  };
  const [offer] = await offers();
  // The item names show the dill alone, since the bread was turned down before the courier was
  // asked.
  expect(offer).toMatchObject({ executor_family: 'COURIER', can_decline: false, executor_detail: { currency: 'TJS', item_names: ['Dill'], delivery_area: homes[0]!.street_or_area } });
  // Whoever lets the time pass isn't asked again, and can still take it on.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.parse(offer!.deadline) });
  expect(await offers()).toMatchObject([{ id: offer!.id, generation: 1, can_accept: true }]);
  // The real time comes back before anything is written, so that no later step happens at the
  // deadline.
  vi.useRealTimers();
  const { context_generation: before } = await settings({ purchase_cash: '1' });
  const canSelect = async () => ((await buyer.read(`/courier/trusted?order_id=${own}`)).data as unknown as TrustedCouriers).relations![0]!.can_select;
  // With 1 in cash the courier can't lay out the 3.50 for the dill. The offer disappears for them,
  // and the buyer can't choose them either.
  expect([await offers(), await canSelect()]).toEqual([[], false]);
  await settings({ purchase_cash: '', accepts_work: false });
  // Nor does anybody take it on for them.
  await happens('courierComes');
  // An empty list alone wouldn't prove that nobody took the work on. The acceptance further down
  // does, since it still succeeds.
  expect([await offers(), await canSelect()]).toEqual([[], false]);
  const { context_generation } = await settings({ accepts_work: true });
  const accept = (context: unknown) => courier.write('POST', `/courier/offers/${offer!.id}/accept`, { generation: 1, context_generation: context });
  // The old generation of the context is refused, as the settings have changed since. The current
  // one is accepted, and the offer leaves the list.
  expect([(await accept(before)).status, (await accept(context_generation)).status, await offers()]).toEqual([409, 200, []]);
  const work = async () => ((await courier.read('/courier/assignments/history')).data['items'] as readonly CourierWork[])[0];
  // The courier earns what the offer promised, so the fee is compared with the offer and not with
  // a fixed sum.
  expect(await work()).toMatchObject({ order_id: own, state: 'ACCEPTED', physical: { fee: { fee: offer!.executor_detail!.earnings } } });
  const { current_revision: order_revision } = (await buyer.read(`/orders/${own}`)).data;
  await buyer.write('POST', `/orders/${own}/goods-recovery/cancellations/request`, { order_revision, reason: 'Not today' });
  // The cancellation is a request, and the seller's habit has to run before the courier's work
  // counts as cancelled. The fee then falls to 0.00.
  await happens('ownerSells');
  expect(await work()).toMatchObject({ order_id: own, state: 'CANCELLED', physical: { fee: { fee: '0.00' } } });
});

// The same steps run for both addresses and differ in the expected answer: a floor is free text,
// whereas a place without a latitude can't be delivered to.
test.each([
  ['whatever is written for its floor', { floor: '4a' }, { id: expect.any(String) }],
  ['but not without its place on the map', { lat: null }, { detail: 'DELIVERY_ADDRESS_CHANGED' }],
])('an order goes to a saved address, %s', async (_how, change, answer) => {
  const buyer = await core.person('buyer');
  const { profile } = (await buyer.read('/onboarding/me')).data as unknown as OnboardingPerson;
  // The change goes onto a copy, because `homes[0]` is shared with the other tests. The cast lets
  // through a latitude of null, which the type wouldn't allow.
  const home = Object.assign({ ...homes[0]! }, change) as never;
  const facts = { ...profile!.data, saved_addresses: [home], expected_revision: profile!.current_revision, reason };
  // Saving has to succeed in both runs, so that a refusal comes from placing the order and not
  // from the profile.
  expect((await buyer.write('PUT', '/onboarding/profile', facts)).status).toBe(200);
  const agreement = { settlement_family: 'C', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(home) };
  expect(await place(buyer, [{ goods: 'dill' }], agreement)).toMatchObject(answer);
  // The buyer's habit reads the addresses of all open orders. An unusual floor such as 4a must not
  // make it fail, as that would hold up the other orders too.
  expect((await happens('buyerArranges')).status).toBe(200);
});
