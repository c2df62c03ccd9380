import { ensure } from '../../base/failure';
import type { JsonObject } from '../../base/json';
import type { Order } from '../../runtime/records/orders';
import type { RecipientProjection } from '../../runtime/records/recipients';

export type Purpose = 'WILLINGNESS' | 'PAYER_CONSENT' | 'PAYMENT_SENT' | 'HANDOFF';

/** What asks somebody without an account for one answer, about the order as it is on the screen. */
export function recipientIssueBinding(order: Order, projection: RecipientProjection, purpose: Purpose, extra: JsonObject = {}) {
  const { order_id, order_revision, roles } = projection;
  const isCurrent = order_id === order.id && order_revision === order.current_revision;
  ensure(isCurrent && roles?.recipient_kind === 'THIRD_PARTY', 'TOLVAR_RECIPIENT_REVISION_CHANGED');
  return {
    ...extra,
    reason: 'DEVICE_APP_D20_5_RECIPIENT_INVITATION',
    order_revision: order.current_revision,
    expected_role_revision: roles.revision,
    purpose,
  };
}
