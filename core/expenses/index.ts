/*
 * Works out what an order costs its buyer, anew at each reading. It starts from the lines that are
 * left, adds the services agreed on, and sets the payments against that sum. Until the order is
 * through, the sum is an estimate and no final total is given. One order and the pages of the
 * history go through the same calculation, so they can't disagree.
 */
import type { BasketLine } from '../../src/runtime/records/baskets';
import type { ExpenseComponent, ExpenseHistoryPage, OrderExpense } from '../../src/runtime/records/expenses';
import { minus, sum } from '../books/money';
import { tripOf } from '../delivery/trips';
import { type Operation, page, read } from '../operation';
import type { Order } from '../orders/order';
import { orderIn, orders } from '../orders/portions';
import { own } from '../own';
import { agreedWork, isAgreed, linesLeft, partsLeft, worksIn } from '../refusals/cases';
import { isHanded, type Task, tasksNow } from '../runners/tasks';
import { workFee } from '../runners/settlement';
import { isSought, rewardFor, searchesFor } from '../runners/terms';
import { isMore } from '../stock/amounts';
import type { Reach } from '../world';
import { paymentsOf } from './payments';

/** What bringing an order costs, as its buyer agreed to it. */
function servicesOf(reach: Reach, order: Order): readonly ExpenseComponent[] {
  const { id, data } = order;
  // An order without an agreed quote has neither amount, and so neither part.
  const { delivery_service_amount: delivery, stair_fee: stairs } = data.service_agreement?.quote?.components ?? {};
  // Gives a list of one or none, so that a missing or zero amount adds no empty row.
  const part = (kind: string, amount: string | null | undefined) =>
    amount && isMore(amount, '0') ? [{ id: `${id}:${kind}`, kind, amount, basis: 'CURRENT_PAYER_CONSENTED_TERMS', beneficiary: 'CURRENT_COURIER' }] : [];
  return [...part('COURIER_DELIVERY', delivery), ...part('STAIR_WORK', stairs), ...part('EXTRA_WORK', agreedWork(reach, order))];
}

/** What market runners get who collect it. */
const collectionOf = (reach: Reach, task: Task): ExpenseComponent => ({
  id: `${task.id}:KARVO_WORK`,
  kind: 'KARVO_WORK',
  amount: workFee(reach, task),
  maximum_amount: task.limits.compensation_terms.maximum_fee,
  basis: 'CURRENT_PAYER_CONSENTED_TERMS',
  beneficiary: 'EXACT_PRIMARY_KARVO',
});

/** What an order comes to. What a seller has turned down costs nothing. */
function expenseOf({ the }: Reach, order: Order): OrderExpense {
  const { id: order_id, current_revision: order_revision, data } = order;
  const portions = partsLeft({ the }, order);
  const lines = linesLeft({ the }, order);
  const sought = lines.filter(isSought);
  // Only tasks that somebody has taken count, and none of a cancelled order.
  const runners = tasksNow({ the }).filter(task => task.order === order && task.driver && !order.cancelled);
  const currency = data.totals!.currency_code!;
  const goods = sum(...lines.map(({ quantity }) => quantity.goods_subtotal!));
  // With no lines left there is nothing to bring or collect: services fall away with the goods,
  // and the total is zero.
  const services = lines.length ? [...servicesOf({ the }, order), ...runners.map(task => collectionOf({ the }, task))] : [];
  const collection_and_delivery = sum(...services.map(({ amount }) => amount));
  const total = sum(goods, collection_and_delivery);
  const maximum_amount = sum(...lines.map(({ quantity }) => quantity.maximum_goods_exposure!));
  // Each line that had to be looked for needs a task at its own market that was handed over. An
  // order without such lines passes at once.
  const isFound = sought.every(({ snapshot }) => runners.some(task => isHanded(task) && task.group.venue_id === snapshot.market_id));
  const trip = tripOf({ the }, order);
  // Nobody brings what doesn't come any more.
  const isFinal = isFound && (!trip || trip.ended !== undefined || !lines.length) && portions.every(({ status }) => status === 'COMPLETED');
  // Once goods are packed, or their runner has looked for them, they cost what they cost.
  const packed = portions.flatMap(({ packages, lines: own }) => (packages.length ? own : []));
  // Compares the line objects themselves, so `linesLeft` and `partsLeft` have to give the same
  // ones and no copies.
  const basisOf = (line: BasketLine) =>
    packed.includes(line) || runners.some(({ finds }) => finds[line.id]?.done) ? 'ACTUAL' : 'AGREED_MAXIMUM_ESTIMATE';
  // One basis for all lines is given as it is; a second one makes the goods mixed. An order
  // without lines counts as actual.
  const [basis = 'ACTUAL', ...others] = new Set(lines.map(basisOf));
  const { spent, unspent, credit: credit_pending } = paymentsOf({ the }, order, runners);
  // Goes through `spent` only. What is in `unspent` is listed among the payments but doesn't lower
  // what is owed.
  const inState = (state: string) => sum(...spent.flatMap(payment => (payment.state === state ? [payment.amount] : [])));
  // An order that is through without any recorded payment counts as paid in full. As soon as there
  // is one, only confirmed amounts count.
  const paid = isFinal && !spent.length ? total : inState('PARTICIPANT_CONFIRMED_RECEIVED');
  const [awaiting, problem] = [inState('AWAITING_PARTICIPANT_CONFIRMATION'), inState('PROBLEM_REPORTED')];
  // Of a total of 14.00 with 4.00 confirmed and 10.00 awaiting, `not_yet_paid` is 0.00, but
  // `remaining_expense_receipt` is still 10.00: that one takes off only what was confirmed.
  return {
    order_id,
    order_revision,
    currency,
    receipt_method: data.receipt_method,
    payer_kind: data.payer_kind,
    final_total: isFinal ? total : null,
    complete_total: isFinal,
    current_goods_and_services_estimate: total,
    expense_categories: { goods, collection_and_delivery },
    paid_participant_confirmed: paid,
    awaiting_confirmation: awaiting,
    problem_amount: problem,
    not_yet_paid: sum(total, ...[paid, awaiting, problem].map(minus)),
    remaining_expense_receipt: sum(total, minus(paid)),
    credit_pending,
    components: [{ id: `${order_id}:GOODS`, kind: 'GOODS', amount: goods, maximum_amount, basis: others.length ? 'MIXED_ACTUAL_AND_MAXIMUM_ESTIMATE' : basis, beneficiary: 'EXACT_GOODS_SELLERS_OR_SOURCES' }, ...services],
    goods: lines.map(line => ({
      line_id: line.id,
      basket_line_id: line.id,
      venue_id: line.snapshot.market_id,
      title: line.snapshot.name,
      amount: line.quantity.goods_subtotal!,
      basis: basisOf(line),
    })),
    venue_goods_totals: (data.venue_groups ?? []).map(({ venue_id, venue }) => ({
      venue_id,
      venue_name: venue?.name,
      amount: sum(...lines.flatMap(({ snapshot, quantity }) => (snapshot.market_id === venue_id ? [quantity.goods_subtotal!] : []))),
    })),
    maximum_potential_search_reward_exposure: searchesFor(sought),
    extra_work_terms: worksIn({ the }, order).map(({ id: case_id, work }) => ({ case_id, amount: work.amount, currency, state: work.state, included_in_estimate: isAgreed(work) })),
    reward_eligibility: runners.flatMap(({ finds }) =>
      Object.entries(finds).flatMap(([id, { earned }]) =>
        earned ? [{ id, family: 'FIND_FOR_ME_SEARCH_REWARD', amount: rewardFor(order), currency, buyer_charge_scope: 'CONSENTED_SEARCH_REWARD' }] : [],
      ),
    ),
    payments: [...spent, ...unspent].map(payment => ({ ...payment, currency })),
    blockers: [],
  };
}

/** What buyers spend. */
export const expenses = [
  read('/orders/{order}/expenses', request => expenseOf(request, orderIn(request, request.at.order))),

  read('/expense-history', (request: Operation): ExpenseHistoryPage => {
    // Takes only the reader's own orders, and the page is cut before expenses are worked out, so
    // only the orders shown are calculated.
    const { items, has_more } = page(own(request, orders), request.query);
    // The offset moves by what was really given: 20 and a page of 10 lead to 30.
    const next = Number(request.query['offset'] ?? 0) + items.length;
    return { orders: items.map(order => expenseOf(request, order)), next_offset: has_more ? next : null };
  }),
];
