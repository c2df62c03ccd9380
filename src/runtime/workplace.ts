import { ensure } from '../base/failure';
import { access } from './access';
import type { TolvarAPI } from './api';
import { pageSize } from './answers';
import type { Business, Listed, OperationsContext, TradingPoint } from './records';
import type { Query } from './runtime';

/** The rows of one page. What isn't one is refused whole. */
export function pageOf<Row>(answer: Listed<Row>): readonly Row[] {
  const rows = 'items' in answer ? answer.items : answer;
  ensure(Array.isArray(rows) && rows.length <= pageSize, 'BUSINESS_HOME_PAGE_INVALID');
  return rows;
}

/** A page of the businesses in which the person takes part. */
export const readBusinesses = async (api: Pick<TolvarAPI, 'businesses'>, page: Query): Promise<readonly Business[]> =>
  pageOf(await api.businesses(page));

/** A page of the points that a member may see: all of the business, or the one to which the member is limited. */
export async function readPoints(
  api: Pick<TolvarAPI, 'points'>,
  context: OperationsContext,
  page: Query,
): Promise<readonly TradingPoint[]> {
  if (!access(context).can('points_view')) return [];
  const { business_id: business, trading_point_id: bound } = context;
  const points = pageOf(await api.points(business, page));
  const isOwn = ({ id, business_id }: TradingPoint) =>
    Boolean(id) && (business_id ?? business) === business && (!bound || id === bound);
  ensure(points.every(isOwn), 'TOLVAR_CURRENT_BINDING_REQUIRED');
  return points;
}
