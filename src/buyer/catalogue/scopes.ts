import type { CatalogueSeller } from '../../runtime/records/catalogue';
import type { CatalogueScope } from '../desk';

/** The whole city in which something lies, */
export const wholeCity = ({ country, city, cityName }: CatalogueScope): CatalogueScope => ({ kind: 'CITY', country, city, cityName });

/** the whole place, */
export const wholePlace = ({ venue, venueName, ...scope }: CatalogueScope): CatalogueScope => ({ ...wholeCity(scope), kind: 'VENUE', venue, venueName });

/** and what one seller has there. */
export const shelfOf = (scope: CatalogueScope, seller: CatalogueSeller): CatalogueScope => ({
  ...wholeCity(scope),
  kind: 'STOREFRONT',
  venue: seller.market_id,
  business: seller.business_id,
  point: seller.trading_point_id,
  venueName: seller.venue_name ?? undefined,
  sellerName: seller.seller_name ?? undefined,
  pointName: seller.point_label ?? undefined,
});
