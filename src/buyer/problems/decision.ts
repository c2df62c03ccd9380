import { reason, required } from '../../runtime/bindings';
import type { QuantityPreview } from '../../runtime/records/baskets';
import type { Order } from '../../runtime/records/orders';
import type { RefusalResolution, ResolutionCase } from '../../runtime/records/refusals';

/** What a buyer has agreed to on the screen. */
export type Decision =
  | { readonly way: 'accept-as-is' }
  | { readonly way: 'remove' }
  | { readonly way: 'replace'; readonly preview: QuantityPreview; /** What the work around it may cost; nothing when it is blank. */ readonly work: string };

/** The body that decides about goods which were turned down: exactly what was agreed to. */
export function resolutionDecision(order: Order, refusal: RefusalResolution, known: ResolutionCase, decision: Decision) {
  const bound = {
    reason,
    context_generation: order.context_generation,
    order_revision: refusal.order_revision,
    assignment_generation: required(refusal.assignment_generation),
    expected_revision: known.revision,
    refusal_generation: known.generation,
    policy_revision: required(known.policy_revision),
  };
  if (decision.way === 'accept-as-is') return { ...bound, material_difference: false };
  if (decision.way !== 'replace') return bound;
  const { snapshot, quantity } = decision.preview;
  return {
    ...bound,
    offer_id: required(snapshot.offer_id),
    offer_revision: required(snapshot.offer_revision),
    unit_price: required(snapshot.unit_price),
    currency: required(snapshot.currency_code),
    unit: required(snapshot.unit),
    quantity: quantity.requested_quantity,
    tolerance_percent: quantity.tolerance_percent,
    maximum_goods_exposure: required(quantity.maximum_goods_exposure),
    extra_work_amount: decision.work.trim() || '0',
  };
}
