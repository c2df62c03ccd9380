import type { OfferPlace } from './place';

/** A point on a market, where a business offers its goods. */
export const aPlace: OfferPlace = {
  business: {
    id: 'business',
    name: 'Bahor Greens',
    owner_user_id: 'owner',
    verification_status: 'APPROVED',
    country_code: 'TJ',
    city_id: 'city',
    current_revision: 1,
  },
  point: 'point',
  draftMarket: null,
  market: 'market',
  country: 'TJ',
  city: 'city',
  label: 'Row 4',
};
