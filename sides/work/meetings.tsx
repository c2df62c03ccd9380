import type { ComponentType } from 'react';
import { identity } from '../../src/base/ids';
import { BuyerPickupWorkspace } from '../../src/buyer/pickup';
import { FinalReceiptWorkspace, type HandoffDesk, HandoffProtocolWorkspace, SellerPickupWorkspace } from '../../src/handover';
import { deliveryBinding, required } from '../../src/runtime/bindings';
import type { Meeting } from '../../src/runtime/records/handoff';
import { useRead } from '../../src/ui/page/useRead';
import { useLanguage } from '../../src/ui/words/language';
import { WorkPackingOverview } from '../../src/ui/work/WorkPackingOverview';
import type { Role } from './tab';

type MeetingProps = { desk: HandoffDesk; meeting: Meeting; role: Role };

/** The courier at a door has the recipient's code checked, for the delivery as it stands there. */
function AtTheDoor({ desk, meeting: { work_id: assignment, context_generation: context } }: MeetingProps) {
  const read = useRead(identity(desk.work.key, assignment), desk.work, api => api.delivery(assignment, { context_generation: context }));
  const { value: delivery } = read;
  return (
    <FinalReceiptWorkspace
      desk={{ ...desk, disabled: desk.disabled || !delivery || desk.command.outdates(read) }}
      receipt={{ assignment, context, participant: 'COURIER' }}
      onVerify={code => async api => api.deliver(assignment, 'verify-receipt', { ...deliveryBinding(required(delivery), context), ...code })}
    />
  );
}

/** Whoever comes to a stall sees below the steps what to take there, and how much of it they have. */
function AtCounter({ desk, meeting: { portion_id: portion, work_id: collection }, role }: MeetingProps) {
  const { language } = useLanguage();
  const { value: view } = useRead(identity(desk.work.key, portion, collection), desk.work, api => api.sellerPickup(portion!, role, collection, {}));
  const packages = view?.packages.map(({ package_id, product, state }) => ({
    package_id,
    // What a package says of its goods is about all of their packages.
    line_id: product && identity(product),
    seller_name: view.point_label,
    product_names: product?.names,
    product_name: product?.name,
    quantity: product?.actual_quantity,
    unit: product?.unit,
    item_check_required: true,
    item_check: { outcome: state },
  }));
  return (
    <>
      <SellerPickupWorkspace desk={desk} pickup={{ portion: portion!, role, collection }} />
      {packages && <WorkPackingOverview packages={packages} language={language} />}
    </>
  );
}

const WithRunner = ({ desk, meeting: { order_id: order, work_id: task } }: MeetingProps) => <BuyerPickupWorkspace desk={desk} pickup={{ order, task, generation: 0 }} />;

const BetweenThem = ({ desk, meeting: { work_id: assignment, task_id, context_generation: context }, role: participant }: MeetingProps) => (
  <HandoffProtocolWorkspace desk={desk} meeting={{ assignment, task: task_id!, participant, context }} />
);

/** How goods change hands, by who the two are. */
export const meetings: Readonly<Record<Role, Partial<Record<Meeting['counterpart'], ComponentType<MeetingProps>>>>> = {
  COURIER: { SELLER: AtCounter, KARVO: BetweenThem, BUYER: AtTheDoor },
  KARVO: { SELLER: AtCounter, COURIER: BetweenThem, BUYER: WithRunner },
};
