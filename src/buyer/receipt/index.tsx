import { FinalReceiptWorkspace, useFinalReceipt } from '../../handover';
import { handoffDesk, type OrderAtHand, type OrderCardProps, there } from '../desk';
import { BuyerDeliveryReceipt } from './BuyerDeliveryReceipt';

const atDoor = ['HANDOFF_PENDING', 'DELIVERED'];

/** Whether a courier gives the goods away by a code. */
export const hasReceipt = ({ assignment, delivery }: OrderAtHand): boolean => Boolean(assignment) && there(delivery)?.protocol_revision === 2;

/** The goods are there, or were: then nothing else matters on an order's page. */
export const isReceiving = (at: OrderAtHand): boolean => hasReceipt(at) && atDoor.includes(there(at.delivery)?.physical_delivery_state ?? '');

const receiptOf = ({ at: { order, assignment } }: OrderCardProps) =>
  ({ assignment: assignment!.id, context: order.context_generation, participant: 'BUYER' }) as const;

/** The page that closes a purchase. */
export function OrderReceipt(card: OrderCardProps) {
  const { desk, at } = card;
  return (
    <BuyerDeliveryReceipt
      at={useFinalReceipt(handoffDesk(desk), receiptOf(card))}
      order={at.order}
      expense={there(at.expenses)}
      enabled={desk.present.active}
      onOrders={() => desk.show('orders')}
      onProblems={desk.has('resolution') ? () => desk.show('resolution', at.order.id) : undefined}
    />
  );
}

/** How the goods will be received that are still on their way. */
export const ComingReceipt = (card: OrderCardProps) => <FinalReceiptWorkspace desk={handoffDesk(card.desk)} receipt={receiptOf(card)} />;
