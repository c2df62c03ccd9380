/*
 * Reads markets, their catalogue and offers, and the maps of their points. Fixed paths are plain
 * rows; the functions either choose between a public and a business path through `mapOf` or hand a
 * fixed scope word to the runtime's last-known queries.
 */
import type { JsonObject } from '../../base/json';
import { eachOf, either } from '../../base/schema';
import { usable } from '../answers';
import { listed, Market, OwnCity } from '../records';
import { QuantityPreview } from '../records/baskets';
import { CataloguePage, MarketSourcesPage } from '../records/catalogue';
import { PublicOffer } from '../records/offers';
import { CommerceSearchResult } from '../records/places';
import type { Query } from '../runtime';
import { ask, at, get, getWithQuery, type Operations } from './row';

/** Where a market's map is read: by anyone, or by the people of a business. */
const mapOf = (market: string, business?: string) =>
  business ? at`/businesses/${business}/markets/${market}` : at`/markets/${market}`;

/** Markets, what they sell, and the maps of their points. */
export const markets = {
  markets: getWithQuery('/markets', listed(Market)),
  market: get('/markets/{market}', Market),
  catalog: getWithQuery('/catalog/{kind}'),
  /** Some offers, asked for without anything around them, may come as a plain list. */
  offers: getWithQuery('/offers', either(eachOf(PublicOffer), CataloguePage)),
  offer: get('/offers/{offer}', PublicOffer),
  quantityPreview: getWithQuery('/offers/{offer}/quantity-preview', QuantityPreview),
  // The scope is fixed here, so a caller cannot widen it through `body`. The answer is returned
  // with no record applied.
  ownCommercePoints: runtime => (body: JsonObject) =>
    runtime.queryLastKnown('/commerce-map/own-points', body, 'SELLER_OWN_ONLY'),
  ownCommerceCities: getWithQuery('/commerce-map/own-cities', listed(OwnCity)),
  // Uses the same runtime call as `ownCommercePoints` under another scope, and checks the answer
  // as a `CommerceSearchResult` before handing it over.
  commerceSearch: runtime => async (body: JsonObject) =>
    usable(CommerceSearchResult, await runtime.queryLastKnown('/commerce-map/search', body, 'BUYER_PUBLIC')),
  // Hands out the runtime's own function, so its arguments and result are whatever
  // `observeCommerce` defines.
  watchCommerceChanges: runtime => runtime.observeCommerce,
  marketSources: ask('/commerce-map/market-sources', MarketSourcesPage),
  // For market `m1` this reads `/markets/m1/map-bundle`, and with business `b2` it reads
  // `/businesses/b2/markets/m1/map-bundle`.
  marketMapBundle: runtime => (market: string, business?: string) =>
    runtime.read(`${mapOf(market, business)}/map-bundle`),
  // `business` comes after `query`, so a business read without a query must pass `undefined` in
  // between.
  marketMapFeatures: runtime => (market: string, query?: Query, business?: string) =>
    runtime.read(`${mapOf(market, business)}/map-features`, query),
  // Carries a body, hence `runtime.query` where the other two map calls use `runtime.read`.
  marketMapGuidance: runtime => (market: string, body: JsonObject, business?: string) =>
    runtime.query(`${mapOf(market, business)}/map-guidance`, body),
  publicLocationRead: ask('/markets/{market}/location-code/resolve'),
} satisfies Operations;
