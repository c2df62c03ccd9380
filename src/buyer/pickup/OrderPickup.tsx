import { identity } from '../../base/ids';
import { SellerPickupWorkspace } from '../../handover';
import type { Order } from '../../runtime/records/orders';
import { handoffDesk, type OrderCardProps } from '../desk';
import { BuyerPickupWorkspace } from './RunnerPickup';

const stallsOf = ({ buyer_pickup }: Order) => buyer_pickup?.stalls ?? [];
/** A runner has the goods, or had them. */
const collected = ['CONSOLIDATED_READY', 'OVERDUE_RECONCILIATION', 'HANDED_TO_BUYER'];
const runnersOf = ({ karvo_groups, buyer_pickup }: Order) => {
  const met = buyer_pickup?.state ? ['ACCEPTED', ...collected] : collected;
  return (karvo_groups ?? []).flatMap(({ id, state, assignment_generation }) =>
    id && met.includes(state ?? '') ? [{ id, generation: assignment_generation ?? 0 }] : [],
  );
};

/** Whether somebody waits for the buyer with goods, or has given them. */
export const isMet = (order: Order): boolean => stallsOf(order).length + runnersOf(order).length > 0;

/** A buyer comes for their goods: to each stall that has them ready, and to every runner who has collected some. */
export function OrderPickup({ desk, at: { order } }: OrderCardProps) {
  const handoff = handoffDesk(desk);
  return (
    <>
      {runnersOf(order).map(({ id, generation }) => (
        <BuyerPickupWorkspace key={identity(id, generation)} desk={handoff} pickup={{ order: order.id, task: id, generation }} />
      ))}
      {stallsOf(order).map(({ portion_id, work_id }) => (
        <SellerPickupWorkspace key={portion_id} desk={handoff} pickup={{ portion: portion_id, role: 'BUYER', collection: work_id }} />
      ))}
    </>
  );
}
