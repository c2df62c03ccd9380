/*
 * Reads what the home needs to know besides its orders: whether a membership was revoked, and what
 * market, placements and offers say about a point. Those last three answers are checked against
 * the business or point asked for before a conclusion is drawn, and a mismatch fails the read.
 * Where a right or an id is missing, no call is made and the fact is undefined or false.
 */
import { ensure } from '../../base/failure';
import { access } from '../../runtime/access';
import { pageSize } from '../../runtime/answers';
import type { TolvarAPI } from '../../runtime/api';
import type { Market, OperationsContext, TradingPoint } from '../../runtime/records';
import { subjectPoint } from '../../runtime/rights';
import { pageOf } from '../../runtime/workplace';

type Reads<Name extends keyof TolvarAPI> = Pick<TolvarAPI, Name>;

const inBusiness = (holds: boolean) => ensure(holds, 'TOLVAR_CURRENT_BINDING_REQUIRED');

/** Whether the person has lost the business for good. */
export async function readRevoked(api: Reads<'memberships'>, business: string, actor: string): Promise<boolean> {
  // The answer may hold rows of other people and businesses, so both ids are matched before the
  // status counts. No row of one's own gives false.
  const own = pageOf(await api.memberships()).filter(({ user_id, business_id }) => user_id === actor && business_id === business);
  return own.some(({ status }) => status === 'REVOKED');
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
  // Trade may belong to another point than the one worked at, so a known point is translated
  // first; the bare id serves only when nothing more is known.
  const subject = point ? subjectPoint(point) : id;

  async function readMarket() {
    if (!point?.market_id) return undefined;
    const market = await api.market(point.market_id);
    inBusiness(market.id === point.market_id);
    return market;
  }

  async function isPlacementPending() {
    if (!can('points_view')) return false;
    // Without a known point this is undefined, and spreading it adds nothing, so the query covers
    // the whole business.
    const ofPoint = point && { commercial_subject_point_id: subject };
    const placements = pageOf(await api.marketParticipations(business, { limit, ...ofPoint }));
    // An empty page passes, as `every` holds for no rows, and the result is then false.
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

  // The three reads run side by side. One failure rejects the whole, so a caller never gets half
  // of the facts.
  const [market, pendingPlacement, photoNeeded] = await Promise.all([readMarket(), isPlacementPending(), isPhotoNeeded()]);
  return { market, pendingPlacement, photoNeeded };
}
