import { ensure } from '../base/failure';
import type { TolvarAPI } from './api';
import type { OperationsContext } from './records';

/** A member's rights in a business, as they are now. An answer about anything else is refused whole. */
export async function readContext(
  api: Pick<TolvarAPI, 'operationsContext'>,
  business: string,
  actor: string,
): Promise<OperationsContext> {
  const context = await api.operationsContext(business);
  const { business_id, actor_user_id, permissions, version, modules } = context;
  const ours = business_id === business && actor_user_id === actor;
  const whole = Array.isArray(permissions) && Number.isSafeInteger(version);
  ensure(ours && whole && ['SIMPLE', 'PROFESSIONAL'].includes(modules?.mode), 'TOLVAR_CURRENT_BINDING_REQUIRED');
  return context;
}
