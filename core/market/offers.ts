import type { OfferData, OfferStatus, SellerOffer } from '../../src/business/listings';
import { demoBusinesses, demoPoints } from '../demo';
import { refuse } from '../router';
import { demoId, goods, type GoodsName } from './goods';
import { allowed } from './members';
import { fits, type Operation, page, read } from './operation';

/** An offer as this service keeps it. */
export type Listing = {
  /** As its seller works on it. */
  offer: SellerOffer;
  /** As it was published last: what buyers see. */
  published?: SellerOffer | undefined;
  /** The photo that shows the goods themselves. */
  photo?: string | undefined;
  /** When the photo, the price and the like were confirmed last. */
  confirmed: Readonly<Record<string, number>>;
};

const hour = 60 * 60 * 1000;
const required = { requirement: 'REQUIRED' };
const free = { requirement: 'NOT_REQUIRED' };

type Demo = { status?: OfferStatus; currency?: string; /** Hours since the photo was taken. */ photo?: number };

function listing(
  { id: business_id }: { id: string },
  { id: trading_point_id }: { id: string },
  name: GoodsName,
  { status = 'PUBLISHED', currency = 'TJS', photo }: Demo = {},
): Listing {
  const { unit, price, ...named } = goods[name];
  const offer: SellerOffer = {
    id: demoId(`offer ${trading_point_id} ${name}`),
    business_id,
    trading_point_id,
    draft_market_id: null,
    product_id: demoId(`product ${name}`),
    status,
    current_revision: 1,
    published_revision: status === 'UNPUBLISHED' ? 0 : 1,
    data: { listing: { title: '' }, unit_price: price, currency_code: currency, availability: 'AVAILABLE' },
    current_policy: {
      id: demoId(`policy ${name}`),
      ...named,
      unit,
      freshness: { PHOTO: required, PRICE: required, AVAILABILITY: required, BATCH: free, EXPIRY_SAFETY: free },
      supplemental_photo_limit: 3,
    },
    policy_blockers: [],
  };
  const now = Date.now();
  return {
    offer,
    published: status === 'UNPUBLISHED' ? undefined : offer,
    photo: photo === undefined ? undefined : demoId(`photo ${name}`),
    confirmed: { PRICE: now, AVAILABILITY: now, ...(photo === undefined ? {} : { PHOTO: now - photo * hour }) },
  };
}

/** What businesses have on sale. */
export const offers = (): Listing[] => {
  const { greens, bakery, spices, tea } = demoBusinesses;
  const { greensFront, greensBack } = demoPoints;
  return [
    listing(greens, greensFront, 'dill', { photo: 2 }),
    listing(greens, greensFront, 'tomatoes', { photo: 30 }),
    listing(greens, greensFront, 'cucumbers', { photo: 5, status: 'PAUSED' }),
    listing(greens, greensFront, 'melon', { status: 'UNPUBLISHED' }),
    listing(greens, greensBack, 'melon', { photo: 3 }),
    listing(bakery, demoPoints.bakery, 'flatbread', { photo: 1 }),
    listing(bakery, demoPoints.bakery, 'sambusa', { photo: 1 }),
    listing(spices, demoPoints.spices, 'cumin', { photo: 20 }),
    listing(spices, demoPoints.spices, 'almonds', { photo: 6 }),
    listing(tea, demoPoints.tea, 'tea', { photo: 4, currency: 'UZS' }),
  ];
};

/** Whether something about the goods still holds: it has to be confirmed every day. */
export function freshness({ confirmed }: Listing, dimension: string): 'MISSING' | 'STALE' | 'CURRENT' {
  const moment = confirmed[dimension];
  if (moment === undefined) return 'MISSING';
  return Date.now() - moment < 24 * hour ? 'CURRENT' : 'STALE';
}

/** An offer as its seller reads it, with what is to be done about it today. */
export function sellerOffer(listing: Listing): SellerOffer {
  const { current_policy } = listing.offer;
  const dimensions = Object.keys(current_policy?.freshness ?? {});
  return {
    ...listing.offer,
    checklist: {
      name: current_policy?.name ?? null,
      blockers: [],
      freshness: Object.fromEntries(dimensions.map(dimension => [dimension, freshness(listing, dimension)])),
    },
  };
}

/** Gives an offer a new revision. Buyers see it at once if they saw the one before. */
export function revise(listing: Listing, data: Partial<OfferData> = {}): void {
  const { offer } = listing;
  const current_revision = offer.current_revision + 1;
  const shown = offer.published_revision === offer.current_revision;
  listing.offer = { ...offer, current_revision, data: { ...offer.data, ...data } };
  if (!shown) return;
  listing.offer = { ...listing.offer, published_revision: current_revision };
  listing.published = listing.offer;
}

const seen = (request: Operation<'{business}'>): readonly Listing[] => {
  const { trading_point_id } = allowed(request, 'offers_manage');
  return request
    .the(offers)
    .filter(({ offer }) => offer.business_id === request.at.business)
    .filter(({ offer }) => !trading_point_id || offer.trading_point_id === trading_point_id);
};

/** The offer that a seller's request is about. */
export const listingOf = (request: Operation<'{business}/{offer}'>): Listing =>
  seen(request).find(({ offer }) => offer.id === request.at.offer) ?? refuse(404, 'offer_unknown');

export const listings = [
  read('/businesses/{business}/offers', request => {
    const own = seen(request).map(sellerOffer);
    return page(
      own.filter(offer => fits(offer, request.query, 'trading_point_id', 'draft_market_id', 'status')),
      request.query,
    );
  }),

  read('/businesses/{business}/offers/{offer}', request => sellerOffer(listingOf(request))),
];
