/*
 * Works out what the recipient of an order is asked to agree to, and what they have to send.
 * termsOf picks the first known fact in a request and turns it into a word, the amounts to show
 * and, for some questions, an effect. That effect waits in agree, so asking for terms records no
 * agreement. paymentOf goes its own way: it looks for an attempt among the transfer cards first,
 * then among the dues of the trip.
 */
import type { RecipientDisclosure } from '../../src/runtime/records/recipients';
import { sum } from '../books/money';
import { stairFees } from '../delivery/access';
import { agreedTo, isOutdated } from '../delivery/plans';
import { transfersOf } from '../delivery/transfers';
import { paysAtTheDoor, tripOf } from '../delivery/trips';
import type { Operation } from '../operation';
import type { Order } from '../orders/order';
import { quotesOf } from '../quotes';
import { casesIn } from '../refusals/cases';
import { type Body, refuse } from '../router';
import { limitsOf, limitsWord } from '../runners/terms';
import type { Reach } from '../world';
import { saidTo } from './roles';

/** Something that the recipient of an order can agree to pay, in a word, and what they read of it. */
type Terms = Pick<RecipientDisclosure, 'destination' | 'financial_obligation' | 'components' | 'access_choice'> & {
  /**
   * Names exactly what was agreed to. Where an amount or a choice is part of it, as in
   * WORK:7:5.00, a yes to that says nothing about WORK:7:6.00.
   */
  readonly word: string;
  /** What follows at once. */
  agree?(): void;
};

const limitOf = ({ data }: Order) => {
  const { maximum_goods_exposure, currency_code: currency } = data.totals!;
  return { maximum_goods_exposure, currency };
};

/** What each fact of a question leads to; without one it is about the goods. */
const about: Readonly<Record<string, (reach: Reach, order: Order, id: unknown, asked: Body) => Terms | undefined>> = {
  quote_id(reach, order, id) {
    const quote = quotesOf(reach, order).find(each => each.id === id);
    if (!quote) return undefined;
    const { components, truth } = quote.data;
    const { address, instructions } = truth!.destination!;
    return { word: `QUOTE:${quote.id}`, destination: { address, instructions }, components, financial_obligation: components };
  },
  plan_id(_reach, order, id) {
    const { payment_plan: plan } = order;
    // An order without a plan stops here too, at the latest because its state is undefined.
    if (plan?.id !== id || plan?.state !== 'PENDING_PAYER_CONSENT' || isOutdated(order)) return undefined;
    return { word: `PLAN:${plan.id}`, financial_obligation: limitOf(order), agree: () => void (order.payment_plan = agreedTo(plan)) };
  },
  karvo_group_id(_reach, order, id) {
    const group = order.data.venue_groups?.find(each => each.id === id);
    if (!group) return undefined;
    const limits = limitsOf(order, group);
    const { maximum_fee, currency } = limits.compensation_terms;
    // Besides the work, what is found costs a reward.
    const total_buyer_exposure = sum(maximum_fee, limits.maximum_find_reward_exposure);
    // With a fee of at most 10 and a reward of at most 4, the obligation names the 10 and the
    // components the 14.
    return { word: limitsWord(group, limits), financial_obligation: { maximum_fee, currency }, components: { currency, total_buyer_exposure } };
  },
  access_proposal_id(reach, order, id, { access_choice: choice }) {
    const trip = tripOf(reach, order);
    if (trip?.access?.id !== id || (choice !== 'GROUND_LEVEL' && choice !== 'PAID_STAIRS')) return undefined;
    return { word: `ACCESS:${String(id)}:${choice}`, components: stairFees(trip!), access_choice: choice };
  },
  extra_work_case_id(reach, order, id) {
    const work = casesIn(reach, order).find(known => known.id === id)?.work;
    // Work can be agreed to between the acceptance of its amount and the moment the courier
    // leaves.
    if (work?.state !== 'ACCEPTED' || tripOf(reach, order)?.left) return undefined;
    const { currency_code: currency, name: title } = work.line.snapshot;
    const maximum_goods_exposure = work.line.quantity.maximum_goods_exposure!;
    const replacement_goods = { title, maximum_goods_exposure, currency };
    return {
      word: `WORK:${String(id)}:${work.amount}`,
      financial_obligation: { extra_work_amount: work.amount, replacement_goods, maximum_incremental_amount: sum(maximum_goods_exposure, work.amount), currency },
      // Keeps the amount instead of a mere yes: isAgreed compares it with the current one, so a
      // later change of amount needs a new consent.
      agree: () => void (work.agreed = work.amount),
    };
  },
};

/** What somebody is asked to agree to, as it stands now. */
export function termsOf(reach: Reach, order: Order, asked: Body): Terms {
  // The order of the entries above decides if a request names several facts: with both quote_id
  // and plan_id it is about the quote.
  const fact = Object.keys(about).find(name => name in asked);
  if (!fact) {
    const financial_obligation = limitOf(order);
    // Remembers the limit as it is now. After a yes to 50.00, goods for up to 50.00 stay covered,
    // and isGoodsConsented asks anew above that.
    return { word: 'GOODS', financial_obligation, agree: () => void (saidTo(reach, order).goods = financial_obligation.maximum_goods_exposure!) };
  }
  return about[fact]!(reach, order, asked[fact], asked) ?? refuse(409, 'RECIPIENT_TERMS_CHANGED');
}

/** Money that somebody is to send: to a seller, or to the courier. */
export function paymentOf(request: Pick<Operation, 'the'>, order: Order, attempt: unknown) {
  const workspace = transfersOf(request, order);
  const card = workspace?.cards?.find(({ id }) => id === attempt);
  if (card) {
    const { amount, currency } = card.instruction;
    return { instruction: { amount, currency, method: 'PHONE_TRANSFER' }, transfer_workspace: { ...workspace, cards: [card] } };
  }
  // A missing trip and an unknown attempt get the same answer.
  const trip = tripOf(request, order) ?? refuse(404, 'payment_attempt_unknown');
  const { amount } = trip.dues.find(({ id }) => id === attempt) ?? refuse(404, 'payment_attempt_unknown');
  const way = paysAtTheDoor(trip) ? { method: 'CASH' } : { instruction: trip.instruction };
  return { instruction: { amount, currency: order.data.totals!.currency_code, ...way } };
}
