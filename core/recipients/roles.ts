import type { RecipientRoles } from '../../src/runtime/records/orders';
import { tripOf } from '../delivery/trips';
import type { Order } from '../orders/order';
import { isMore } from '../stock/amounts';
import type { Reach } from '../world';

/** What somebody has said who receives an order of somebody else. */
type Said = {
  revision: number;
  willingness: 'PENDING' | 'AFFIRMED' | 'DECLINED';
  /** To what they have agreed as its payer, each in a word. */
  readonly consents: Set<string>;
  /** And how much they pay for the goods at most. */
  goods?: string;
};

const all = () => new Map<string, Said>();

export function saidTo({ the }: Reach, { id }: Order): Said {
  const said = the(all).get(id) ?? { revision: 1, willingness: 'PENDING', consents: new Set() };
  the(all).set(id, said);
  return said;
}

/** What they said of an order was about another address: they are asked again. */
export function askAgain(reach: Reach, order: Order): void {
  const said = saidTo(reach, order);
  said.willingness = 'PENDING';
  said.revision += 1;
}

export const isForOther = ({ data }: Order): boolean => Boolean(data.recipient_details);
const isPaidByOther = ({ data }: Order): boolean => data.payer_kind === 'RECIPIENT';

/** Whether whoever pays an order has agreed to something: its buyer decides for themselves. */
export const isConsented = (reach: Reach, order: Order, word: string): boolean => !isPaidByOther(order) || saidTo(reach, order).consents.has(word);

/** Whether whoever pays has agreed to the goods: to what costs more than that, they have to agree anew. */
function isGoodsConsented(reach: Reach, order: Order): boolean {
  const { goods } = saidTo(reach, order);
  return !isPaidByOther(order) || (goods !== undefined && !isMore(order.data.totals!.maximum_goods_exposure!, goods));
}

/** What the recipient of an order has to say before anybody prepares it. */
export function recipientBlockers(reach: Reach, order: Order): readonly string[] {
  const { willingness } = saidTo(reach, order);
  if (!isForOther(order)) return [];
  return [
    ...(willingness === 'PENDING' ? ['RECIPIENT_AFFIRMATIVE_WILLINGNESS_REQUIRED'] : []),
    ...(willingness === 'DECLINED' ? ['RECIPIENT_DECLINED_PREPARATION'] : []),
    ...(isGoodsConsented(reach, order) ? [] : ['RECIPIENT_PAYER_GOODS_CONSENT_REQUIRED']),
  ];
}

/** Who receives an order and who pays for it. */
export function rolesOf(reach: Reach, order: Order): RecipientRoles {
  const isOther = isForOther(order);
  const { revision, willingness } = saidTo(reach, order);
  return {
    recipient_kind: isOther ? 'THIRD_PARTY' : 'SELF',
    revision,
    willingness: isOther ? willingness : 'AFFIRMED',
    payer_kind: order.data.payer_kind,
    payer_consent_current: isGoodsConsented(reach, order),
    physical_handoff_consumed: tripOf(reach, order)?.ended !== undefined,
    blockers: recipientBlockers(reach, order),
  };
}
