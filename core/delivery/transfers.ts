/*
 * Builds the buyer's view of what they send directly to the sellers of an order. The portions of
 * the order lead to their collections, each transfer in these becomes a card, and the totals are
 * summed from the cards by state. Two kinds of leftover money join them: transfers for portions
 * that are over and not fully returned, and what a courier got beforehand but didn't spend.
 * Nothing is stored here; the view is worked out anew on each call.
 */
import type { TransferCard, TransferWorkspace } from '../../src/runtime/records/transfers';
import { people } from '../accounts';
import { minus, sum } from '../books/money';
import { caseAbout, returnedOf } from '../handoff/payments';
import { businessAt } from '../market/businesses';
import { amountOf, type Collection, collections } from '../orders/collection';
import { type Order, type Portion, referenceOf } from '../orders/order';
import { isOver, portionsOf } from '../orders/portions';
import { isMore } from '../stock/amounts';
import type { Reach } from '../world';
import { unspentIn } from './trips';

/** What a transfer is called towards whoever sends it. */
const states: Readonly<Record<string, string>> = {
  AWAITING_TRANSFER: 'NOT_PAID',
  PAYER_REPORTED_SENT: 'BUYER_REPORTED_SENT',
  RECIPIENT_CONFIRMED_RECEIVED: 'SELLER_CONFIRMED_RECEIVED',
  PROBLEM_REPORTED: 'PROBLEM_REPORTED',
};

const cardsOf = ({ the }: Reach, { portion, transfers }: Collection): readonly TransferCard[] =>
  transfers.map(({ id, revision, amount, state }) => {
    const { order, business_id, currency_code: currency, lines } = portion;
    const { name, owner_user_id } = businessAt({ the }, business_id)!;
    const number = the(people).byId(owner_user_id)?.phone;
    // The reference belongs to the order, so cards for different sellers carry the same one.
    const reference = referenceOf(order);
    const clarified = caseAbout(the, id);
    // An open case about a transfer blocks reporting it as sent, even while it still awaits
    // payment; once the case is closed that is possible again.
    const isUnpaid = state === 'AWAITING_TRANSFER' && !clarified?.isOpen;
    return {
      id,
      revision,
      state: states[state]!,
      can_report_sent: isUnpaid,
      can_open_pre_sent_recovery: isUnpaid,
      recovery_case_id: clarified?.isOpen ? clarified.id : null,
      problem: state === 'PROBLEM_REPORTED' ? 'OTHER' : null,
      action_blockers: [],
      copy_values: { NUMBER: number, AMOUNT: amount, COMMENT: reference, ALL: [name, number, `${amount} ${currency}`, reference].join('\n') },
      instruction: {
        recipient_label: name,
        business_id,
        venue_id: lines[0]!.snapshot.market_id,
        receiving_identifier: number,
        amount,
        currency,
        reference,
        covered_lines: lines.map(({ id: basket_line_id, quantity }) => ({
          basket_line_id,
          quantity: quantity.requested_quantity,
          amount: quantity.goods_subtotal,
        })),
      },
    };
  });

/** The transfers of an order to its sellers, as their buyer sees them; none before a courier comes for the goods. What was sent for goods that don't come stays there. */
export function transfersOf({ the }: Reach, order: Order): TransferWorkspace | undefined {
  const all = portionsOf({ the }, order.id);
  const portions = all.filter(portion => !isOver(portion) && portion.terms.payment === 'TRANSFER');
  // A portion without a collection yields no cards.
  const cardsFor = (parts: readonly Portion[]) => parts.flatMap(portion => the(collections).of(portion) ?? []).flatMap(collection => cardsOf({ the }, collection));
  const cards = cardsFor(portions);
  // A transfer of 50 with 20 returned stays, with its full amount of 50; once 50 are returned it
  // disappears. Those never reported as sent are left out, as no money has moved.
  const left = cardsFor(all.filter(isOver)).filter(({ id, state, instruction: { amount } }) => state !== 'NOT_PAID' && isMore(amount, returnedOf(the, id)));
  const shown = [...cards, ...left];
  const unspent = unspentIn({ the }, order);
  const asked = unspent && caseAbout(the, unspent.attempt_id!);
  // Unspent money alone is enough for a workspace until its case is closed. Without a case it is
  // offered as a source for one, and with an open case that case is listed instead.
  if (!shown.length && (!unspent || asked?.isOpen === false)) return undefined;
  // Sums cover the leftover cards too, unless told otherwise. Remaining counts current cards only:
  // with 100 of goods, 60 confirmed for them and 30 confirmed for a portion that is over, 90 is
  // shown as confirmed but 40 still remains.
  const inState = (name: string, among = shown) => sum(...among.flatMap(({ state, instruction }) => (state === name ? [instruction.amount] : [])));
  // Taken from the portions and not the cards, so goods whose transfers don't exist yet are
  // already counted.
  const goods_total = sum(...portions.map(amountOf));
  return {
    currency: order.data.totals!.currency_code!,
    goods_total,
    paid_seller_confirmed: inState('SELLER_CONFIRMED_RECEIVED'),
    awaiting_seller_confirmation: inState('BUYER_REPORTED_SENT'),
    not_yet_paid: inState('NOT_PAID'),
    problem_amount: inState('PROBLEM_REPORTED'),
    remaining: sum(goods_total, minus(inState('SELLER_CONFIRMED_RECEIVED', cards))),
    next_payment_id: cards.find(({ state }) => state === 'NOT_PAID')?.id,
    cards: shown,
    financial_recovery_cases: asked?.isOpen ? [{ id: asked.id }] : [],
    financial_recovery_sources: unspent && !asked ? [unspent] : [],
  };
}
