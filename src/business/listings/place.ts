import { label } from '../../runtime/answers';
import type { Business, Market, TradingPoint } from '../../runtime/records';
import { subjectPoint } from '../../runtime/rights';
import type { PublicOfferScope } from './media/exactPublicOffer';
import type { SellerOffer } from '../../runtime/records/offers';

/** Where offers belong: to a trading point, or to a market in which the business prepares them before it has a place. */
export type OfferPlace = {
  readonly business: Business;
  readonly point: string | null;
  /** The market of offers that have no point yet. */
  readonly draftMarket: string | null;
  readonly market: string;
  readonly country: string;
  readonly city: string;
  readonly label: string;
};

export const atPoint = (business: Business, point: TradingPoint): OfferPlace => ({
  business,
  point: subjectPoint(point),
  draftMarket: null,
  market: point.market_id,
  country: point.country_code ?? business.country_code,
  city: point.city_id ?? point.selected_city_id ?? '',
  label: label(point),
});

export const inMarket = (business: Business, market: Market): OfferPlace => ({
  business,
  point: null,
  draftMarket: market.id,
  market: market.id,
  country: market.country_code,
  city: market.city_id,
  label: label(market),
});

/** Whether an offer, or what is said of one, is of this business and place. */
export const belongsTo = (
  { business, point, draftMarket }: OfferPlace,
  { business_id, trading_point_id, draft_market_id }: Pick<SellerOffer, 'business_id' | 'trading_point_id' | 'draft_market_id'>,
): boolean =>
  business_id === business.id && (trading_point_id ?? null) === point && (point !== null || draft_market_id === draftMarket);

/** Where buyers find what is offered here. */
export const publicScope = ({ business, point, market, country, city }: OfferPlace): PublicOfferScope => ({
  business: business.id,
  point: point ?? '',
  venue: market,
  country,
  city,
});
