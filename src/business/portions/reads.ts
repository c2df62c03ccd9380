/*
 * Reads one page of portions for a member and hands it on only if each of them belongs to that
 * member's business and, where one is set, trading point.
 */
import { ensure } from '../../base/failure';
import type { TolvarAPI } from '../../runtime/api';
import type { OperationsContext } from '../../runtime/records';
import type { SellerPortionRow } from '../../runtime/records/portions';
import type { Query } from '../../runtime/runtime';
import { pageOf } from '../../runtime/workplace';

/** A page of the portions that a member may see. One that isn't theirs refuses all of them. */
export async function readPortions(
  api: Pick<TolvarAPI, 'portions'>,
  { business_id, trading_point_id }: Pick<OperationsContext, 'business_id' | 'trading_point_id'>,
  page: Query,
): Promise<readonly SellerPortionRow[]> {
  const portions = pageOf(await api.portions(business_id, page));
  // A member without a trading point gets the portions of all points of the business.
  const isOwn = (portion: SellerPortionRow) =>
    Boolean(portion.id) &&
    portion.business_id === business_id &&
    (!trading_point_id || portion.trading_point_id === trading_point_id);
  // Runs before anything is returned, so a caller never gets part of a page. An empty page passes.
  ensure(portions.every(isOwn), 'TOLVAR_CURRENT_BINDING_REQUIRED');
  return portions;
}
