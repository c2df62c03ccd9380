/*
 * Gathers the sections for trouble with goods, handover and payment, and for the people on an
 * order. Each gets the same desk; what differs is how much of the order it is told.
 */
import type { SellerPortion } from '../../../runtime/records/portions';
import { BusinessAdvanced, useMenuSeen } from '../../../ui/page/BusinessFrame';
import { useLanguage } from '../../../ui/words/language';
import { GoodsRecoveryWorkspace, type HandoffDesk, OrderPeopleWorkspace, ParticipantPaymentRecoveryWorkspace, PhysicalRecoveryWorkspace } from '../../../handover';
import { productName } from '../../../ui/business/goods';

/** What went wrong with an order, and who works on it. */
export function Recovery({ desk, order }: { desk: HandoffDesk; order: SellerPortion }) {
  const { t, language } = useLanguage();
  const { id, order_id, order_revision, order_current_revision, lines } = order;
  // The first line's product names the whole portion here. An order without lines gives an empty
  // name.
  const terms = lines?.[0]?.snapshot.snapshot;
  // The people section isn't mounted until this is true for the order's id, so it does no work
  // before then.
  const isMenuSeen = useMenuSeen(id);
  return (
    <>
      <GoodsRecoveryWorkspace
        desk={desk}
        order={{ id: order_id, revision: order_current_revision ?? order_revision }}
        portion={{ id, product: terms ? productName(terms, language, t) : '' }}
      />
      <PhysicalRecoveryWorkspace desk={desk} order={order_id} />
      <ParticipantPaymentRecoveryWorkspace desk={desk} />
      <BusinessAdvanced>{isMenuSeen && <OrderPeopleWorkspace desk={desk} order={order_id} />}</BusinessAdvanced>
    </>
  );
}
