import type { ExecutorOfferDetail, GoodsPayment } from '../../runtime/records/workOffers';

const settled = {
  SELLER_CONFIRMED_RECEIVED: 'paid',
  BUYER_REPORTED_SENT: 'sent',
  PROBLEM_REPORTED: 'problem',
} as const;

const isSettled = (state: unknown): state is keyof typeof settled => Object.hasOwn(settled, String(state));

type Note = (typeof settled)[keyof typeof settled] | 'karvoHandoff' | 'notPaid' | 'paymentCheck';

/** The text that tells how far goods are paid, and whether the executor may have to pay for them. */
function noteOn({ state, payment_action }: GoodsPayment): Note {
  if (isSettled(state)) return settled[state];
  if (payment_action === 'KARVO_HANDOFF_SEPARATE_SETTLEMENT') return 'karvoHandoff';
  return state === 'NOT_PAID' ? 'notPaid' : 'paymentCheck';
}

/** What is to be said of the payment for the goods: of all, then of each seller's, line by line where those differ. */
export function goodsPayment({ goods_payment, payment_status }: ExecutorOfferDetail) {
  if (goods_payment?.all_seller_confirmed) return { note: 'paid', portions: [] } as const;
  const portions = (goods_payment?.portions ?? []).map(portion => ({
    place: portion,
    goods:
      portion.state === 'MIXED'
        ? (portion.lines ?? []).map(line => ({ name: line.name, note: noteOn(line) }))
        : [{ name: undefined, note: noteOn(portion) }],
  }));
  return { note: payment_status === 'PARTIALLY_CONFIRMED' ? 'partialPaid' : 'paymentCheck', portions } as const;
}
