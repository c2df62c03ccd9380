import { ensure } from '../../base/failure';
import { pageSize, rows } from '../../runtime/answers';
import type { TolvarAPI } from '../../runtime/api';
import type { Business, Listed, Market, TradingPoint } from '../../runtime/records';
import type { Query } from '../../runtime/runtime';
import { accessLost } from '../../ui/words/recovery';
import type { Found } from './editor';
import type { SellerOffer } from '../../runtime/records/offers';
import { belongsTo, type OfferPlace } from './place';

type Reads<Name extends keyof TolvarAPI> = Pick<TolvarAPI, Name>;

export async function readOffers(
  api: Reads<'sellerOffers'>,
  place: OfferPlace,
  page: Query,
): Promise<readonly SellerOffer[]> {
  const { business, point, draftMarket } = place;
  const belonging = point ? { trading_point_id: point } : { draft_market_id: draftMarket };
  const offers = rows(await api.sellerOffers(business.id, { ...page, ...belonging }));
  ensure(offers.every(offer => belongsTo(place, offer)), 'SELLER_LISTING_SCOPE_CHANGED');
  return offers;
}

/** An offer, and what the marketplace makes of the same revision. Only a lost right fails it as a whole. */
export async function lookAt(api: Reads<'sellerOffer' | 'sellerPreview'>, place: OfferPlace, id: string): Promise<Found> {
  let offer: SellerOffer | undefined;
  try {
    const read = await api.sellerOffer(place.business.id, id);
    ensure(belongsTo(place, read), 'SELLER_LISTING_SCOPE_CHANGED');
    offer = read;
    const preview = await api.sellerPreview(place.business.id, id);
    const same = belongsTo(place, preview) && preview.revision === offer.current_revision;
    ensure(same, 'SELLER_LISTING_REVISION_CHANGED');
    return { offer, preview };
  } catch (failure) {
    if (accessLost(failure)) throw failure;
    return { offer, failure };
  }
}

/** The markets in which offers can be prepared: the one to which the seller is limited, or a page of the city's. */
export async function readMarkets(
  api: Reads<'market' | 'markets'>,
  { country_code, city_id }: Business,
  only: string | null | undefined,
  page: Query,
): Promise<Listed<Market>> {
  const answer = only
    ? { items: [await api.market(only)], has_more: false }
    : await api.markets({ country_code, city_id, ...page });
  const markets = rows(answer);
  const own = markets.length <= pageSize && markets.every(market => market.country_code === country_code);
  ensure(own, 'TOLVAR_CURRENT_BINDING_REQUIRED');
  return answer;
}

const mostPlaces = 100;

/** The approved points in the market for which an offer was prepared. */
export async function readPlaces(api: Reads<'points'>, { business, draftMarket }: OfferPlace): Promise<readonly TradingPoint[]> {
  const points = rows(await api.points(business.id));
  ensure(points.length <= mostPlaces, 'TOLVAR_CURRENT_BINDING_REQUIRED');
  return points.filter(({ market_id }) => market_id === draftMarket);
}
