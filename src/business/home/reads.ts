import { ensure } from '../../base/failure';
import { access } from '../../runtime/access';
import type { TolvarAPI } from '../../runtime/api';
import { pageSize } from '../../runtime/bindings';
import type { Business, Listed, Market, OperationsContext, TradingPoint } from '../../runtime/records';
import type { SellerPortionRow } from '../portions';

type Reads<Name extends keyof TolvarAPI> = Pick<TolvarAPI, Name>;

const inBusiness = (holds: boolean) => ensure(holds, 'TOLVAR_CURRENT_BINDING_REQUIRED');

/** The rows of one page. What isn't one is refused whole. */
export function pageOf<Row>(answer: Listed<Row>): readonly Row[] {
  const rows = 'items' in answer ? answer.items : answer;
  ensure(Array.isArray(rows) && rows.length <= pageSize, 'BUSINESS_HOME_PAGE_INVALID');
  return rows;
}

export const readBusinesses = async (api: Reads<'businesses'>, offset: number): Promise<readonly Business[]> =>
  pageOf(await api.businesses({ limit: pageSize, offset }));

/** Whether the person has lost the business for good. */
export async function readRevoked(api: Reads<'memberships'>, business: string, actor: string): Promise<boolean> {
  const own = pageOf(await api.memberships()).filter(({ user_id, business_id }) => user_id === actor && business_id === business);
  return own.some(({ status }) => status === 'REVOKED');
}

export async function readPortions(
  api: Reads<'portions'>,
  { business_id, trading_point_id }: Pick<OperationsContext, 'business_id' | 'trading_point_id'>,
  offset: number,
): Promise<readonly SellerPortionRow[]> {
  const portions = pageOf(await api.portions(business_id, { limit: pageSize, offset }));
  const isOwn = (portion: SellerPortionRow) =>
    Boolean(portion.id) &&
    portion.business_id === business_id &&
    (!trading_point_id || portion.trading_point_id === trading_point_id);
  inBusiness(portions.every(isOwn));
  return portions;
}

export async function readPoints(api: Reads<'points'>, context: OperationsContext): Promise<readonly TradingPoint[]> {
  if (!access(context).can('points_view')) return [];
  const { business_id: business, trading_point_id: bound } = context;
  const points = pageOf(await api.points(business, { limit: pageSize, offset: 0 }));
  const isOwn = ({ id, business_id }: TradingPoint) =>
    Boolean(id) && (business_id ?? business) === business && (!bound || id === bound);
  inBusiness(points.every(isOwn));
  return points;
}

/** What else there is to know where somebody works. */
type PointFacts = {
  readonly market?: Market;
  /** A place in a market waits for its approval. */
  readonly pendingPlacement: boolean;
  /** The photo of some product has to be taken again. */
  readonly photoNeeded: boolean;
};

const oldPhoto = ['MISSING', 'STALE', 'EXPIRED', 'UNKNOWN'];

/** `id` is the point where the person works, if it is chosen, and `point` what is known of it. */
export async function readPointFacts(
  api: Reads<'market' | 'marketParticipations' | 'sellerOffers'>,
  context: OperationsContext,
  id: string | undefined,
  point: TradingPoint | undefined,
): Promise<PointFacts> {
  const { can, assisted } = access(context);
  const { business_id: business } = context;
  const limit = pageSize;
  const subject = point?.source_point_id || id;

  async function readMarket() {
    if (!point?.market_id) return undefined;
    const market = await api.market(point.market_id);
    inBusiness(market.id === point.market_id);
    return market;
  }

  async function isPlacementPending() {
    if (!can('points_view')) return false;
    const ofPoint = point && { commercial_subject_point_id: subject };
    const placements = pageOf(await api.marketParticipations(business, { limit, ...ofPoint }));
    inBusiness(
      placements.every(
        ({ business_id, commercial_subject_point_id }) =>
          business_id === business && (!point || commercial_subject_point_id === subject),
      ),
    );
    return placements.some(({ state }) => state === 'SUBMITTED');
  }

  async function isPhotoNeeded() {
    if (!subject || assisted || !can('offers_manage')) return false;
    const query = { limit, offset: 0, trading_point_id: subject };
    const offers = pageOf(await api.sellerOffers(business, query));
    inBusiness(offers.every(({ business_id, trading_point_id }) => business_id === business && trading_point_id === subject));
    return offers.some(({ checklist }) => oldPhoto.includes(checklist?.freshness?.['PHOTO'] ?? ''));
  }

  const [market, pendingPlacement, photoNeeded] = await Promise.all([readMarket(), isPlacementPending(), isPhotoNeeded()]);
  return { market, pendingPlacement, photoNeeded };
}
