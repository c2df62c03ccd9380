import { says } from '../../src/base/spelling';
import { type OfferData, type OfferRevision, type OfferStatus, ownTitle, type SellerOffer, type SellerOfferPreview } from '../../src/runtime/records/offers';
import { demoBusinesses, demoPoints } from '../demo';
import { current, fits, type Operation, page, read } from '../operation';
import { own, ownOne } from '../own';
import { refuse } from '../router';
import { oneOf, owned, type Reach } from '../world';
import { isMore } from '../stock/amounts';
import { day, hour } from '../time';
import { ruleFor } from './catalogue';
import { demoId, goods, type GoodsName } from './goods';
import { measureOf } from './measures';
import { allowDraft, isHelper } from './members';
import { neighbours } from './neighbours';

/** An offer as this service keeps it. */
export type Listing = {
  offer: SellerOffer;
  /** As it was in its latest revisions, the last one first. */
  history: readonly OfferRevision[];
  /** The photo that shows the goods themselves. */
  photo?: string | undefined;
  /** The revision that came with it. */
  photo_revision?: number;
  /** When buyers could see it first. */
  since?: number;
  /** When the photo, the price and the like were confirmed last. */
  confirmed: Readonly<Record<string, number>>;
  /** As buyers still see it, while a helper's draft waits for somebody who may publish it. */
  published?: Listing | undefined;
};

/** Whether buyers see an offer. */
export const isPublic = ({ status }: SellerOffer): boolean => status === 'PUBLISHED' || status === 'PAUSED';

/** So many are remembered: all of them are read at once. */
const mostRevisions = 1000;

/** Records a revision of an offer. Buyers see it at once, if they can see the offer at all and don't still see another. */
function record(listing: Listing, offer: SellerOffer, published?: Listing): void {
  const { current_revision: revision, status, data } = offer;
  listing.published = published;
  listing.offer = isPublic(offer) && !published ? { ...offer, published_revision: revision } : offer;
  if (isPublic(offer)) listing.since ??= Date.now();
  listing.history = [{ revision, status, data }, ...listing.history.slice(0, mostRevisions - 1)];
}

type Facts = Pick<SellerOffer, 'business_id' | 'trading_point_id' | 'draft_market_id' | 'product_id' | 'data' | 'current_policy'>;

/** An offer in its first revision. */
export function newListing(id: string, facts: Facts, status: OfferStatus = 'UNPUBLISHED'): Listing {
  const offer: SellerOffer = { ...facts, id, status, current_revision: 1, published_revision: 0, policy_blockers: [] };
  const now = Date.now();
  const listing: Listing = { offer, history: [], confirmed: { PRICE: now, AVAILABILITY: now } };
  record(listing, offer);
  return listing;
}

type Changes = { readonly data?: Partial<OfferData>; readonly facts?: Partial<SellerOffer>; readonly published?: Listing | undefined };

/** Gives an offer a new revision. */
export function revise(listing: Listing, { data, facts, published }: Changes = {}): void {
  const { offer } = listing;
  const next = { ...offer, ...facts, current_revision: offer.current_revision + 1, data: { ...offer.data, ...data } };
  record(listing, next, published);
}

/**
 * What buyers go on seeing after the actor's change: when a helper makes it, the offer as it is now. While a helper's
 * draft waits, it is what anybody else's change makes of what buyers see already.
 */
export function stillPublished(request: Operation<'{business}'>, listing: Listing, change?: (seen: Listing) => Listing | undefined): Listing | undefined {
  const { offer, published } = listing;
  if (isHelper(request)) return isPublic(offer) ? (published ?? { ...listing }) : undefined;
  return published && change?.(published);
}

type Demo = {
  status?: OfferStatus;
  currency?: string;
  /** Hours since the photo was taken. */
  photo?: number;
  /** What the marketplace holds against it. */
  review?: string;
  /** In place of the usual one. */
  price?: string;
  /** Hours since buyers could see it first. */
  since?: number;
  batch?: string;
};

function demo(
  { id: business_id }: { id: string },
  { id: trading_point_id }: { id: string },
  name: GoodsName,
  { status = 'PUBLISHED', currency = 'TJS', photo, review, price = goods[name].price, since = 1000, batch }: Demo = {},
): Listing {
  const product_id = demoId(`product ${name}`);
  const data: OfferData = {
    listing: { title: '' },
    unit_price: price,
    currency_code: currency,
    availability: 'AVAILABLE',
    ...(review && { moderation: { state: review } }),
    ...(batch && { batch_reference: batch, expiry_date: new Date(Date.now() + 300 * day).toISOString().slice(0, 10) }),
  };
  const facts = { business_id, trading_point_id, draft_market_id: null, product_id, data, current_policy: ruleFor({ product_id }) };
  const listing = { ...newListing(demoId(`offer ${trading_point_id} ${name}`), facts, status), since: Date.now() - since * hour };
  if (photo === undefined) return listing;
  const confirmed = { ...listing.confirmed, PHOTO: Date.now() - photo * hour };
  return { ...listing, photo: demoId(`photo ${name}`), confirmed };
}

/** What businesses have on sale. */
const offersAtFirst = (): Listing[] => {
  const { greens, bakery, spices, tea } = demoBusinesses;
  const { greensFront, greensBack } = demoPoints;
  return [
    demo(greens, greensFront, 'dill', { photo: 2 }),
    demo(greens, greensFront, 'tomatoes', { photo: 4 }),
    demo(greens, greensFront, 'cucumbers', { photo: 30 }),
    demo(greens, greensFront, 'melon', { status: 'UNPUBLISHED' }),
    demo(greens, greensBack, 'melon', { photo: 3 }),
    demo(greens, greensBack, 'cucumbers', { photo: 8, status: 'UNPUBLISHED', review: 'BLOCKED_BY_POLICY' }),
    demo(bakery, demoPoints.bakery, 'flatbread', { photo: 1 }),
    demo(bakery, demoPoints.bakery, 'sambusa', { photo: 1 }),
    demo(spices, demoPoints.spices, 'cumin', { photo: 20 }),
    demo(spices, demoPoints.spices, 'almonds', { photo: 6 }),
    demo(tea, demoPoints.tea, 'tea', { photo: 4, currency: 'UZS', batch: 'L-27' }),
    ...neighbours.flatMap(({ business, point, sells }, at) =>
      sells.map(({ name, unit_price: price }, nth) => demo(business, point, name, { price, photo: (at + nth) % 9 === 8 ? 30 : 1 + nth, since: at % 5 ? 1000 : 5 })),
    ),
  ];
};

export const offers = owned(offersAtFirst, ({ offer: { id, business_id, trading_point_id: point, draft_market_id: market } }) => ({ id, business_id, trading_point_id: point ?? market }));

/** Whether something about the goods still holds: it has to be confirmed every day. */
export function freshness({ confirmed }: Listing, dimension: string): 'MISSING' | 'STALE' | 'CURRENT' {
  const moment = confirmed[dimension];
  if (moment === undefined) return 'MISSING';
  return Date.now() - moment < day ? 'CURRENT' : 'STALE';
}

/** How current everything is that the offer's rule names. */
function freshnessOf(listing: Listing): Readonly<Record<string, string>> {
  const dimensions = Object.keys(listing.offer.current_policy?.freshness ?? {});
  return Object.fromEntries(dimensions.map(dimension => [dimension, freshness(listing, dimension)]));
}

/** Why buyers can't order the goods, though they may see them. */
const dueToday = (listing: Listing): readonly string[] =>
  freshness(listing, 'PHOTO') === 'CURRENT' ? [] : ['FRESHNESS_PHOTO_STALE'];

export const nameOf = ({ offer: { data, current_policy } }: Pick<Listing, 'offer'>): string =>
  data.listing.title?.trim() || current_policy?.name || '—';

const isHeld = ({ moderation }: OfferData): boolean => ![undefined, 'ACTIVE'].includes(moderation?.state);

/**
 * What holds of an offer now, for everybody who sells or buys by it: its price, what is left, and the revision in which
 * this stands. What a helper has drafted doesn't count before somebody has published it.
 */
export function termsOf(listing: Listing) {
  const { offer } = listing.published ?? listing;
  const { id, status, current_revision: revision, data, current_policy } = offer;
  const { title, stock_quantity } = data.listing;
  const isGone = data.availability === 'AVAILABLE' && stock_quantity != null && !isMore(stock_quantity, '0');
  const availability = isGone ? 'SOLD_OUT' : data.availability;
  const blocked = isHeld(data) || !isMore(data.unit_price, '0');
  const unit = current_policy?.unit ?? 'piece';
  const blockers = [...(blocked ? ['OFFER_NOT_ELIGIBLE'] : []), ...dueToday(listing)];
  return {
    id,
    revision,
    status,
    name: nameOf({ offer }),
    names: ownTitle(title, current_policy ?? {}) ? null : current_policy?.names,
    unit,
    ...measureOf(unit),
    unit_price: data.unit_price,
    currency_code: data.currency_code,
    availability,
    /** As much as its seller has of it, if they say so. */
    left: stock_quantity ?? null,
    /** It may not be sold at all, not at the counter either. */
    blocked,
    blockers,
    /** Whether buyers can order it. */
    orderable: status === 'PUBLISHED' && availability === 'AVAILABLE' && !blockers.length,
  };
}

/** An offer as its seller reads it, with what is to be done about it today. */
export const sellerOffer = (listing: Listing): SellerOffer => ({
  ...listing.offer,
  checklist: {
    name: listing.offer.current_policy?.name ?? null,
    blockers: dueToday(listing),
    freshness: freshnessOf(listing),
  },
});

/** An offer that a record names. */
export const listingAt = ({ the }: Reach, id: unknown): Listing | undefined => oneOf({ the }, offers, id);

/** The offer that a seller's request is about. */
const listingOf = (request: Operation<'{business}/{offer}'>): Listing => ownOne(request, offers, request.at.offer, 'offer_unknown');
/** The same for a write, in the revision that the seller saw. A helper needs this kind of draft granted. */
export function seenListing(request: Operation<'{business}/{offer}'>, draft: 'CATALOG_DRAFT' | 'PHOTO_DRAFT' | 'OFFER_STATE'): Listing {
  allowDraft(request, draft);
  const listing = listingOf(request);
  current(request.body['expected_revision'], listing.offer.current_revision);
  return listing;
}
/** An offer that buyers can find. */
export function publicListing(reach: Reach, id: unknown): Listing {
  const listing = listingAt(reach, id);
  return listing && isPublic(listing.offer) ? listing : refuse(404, 'offer_unknown');
}

const isCalled = ({ data, current_policy }: SellerOffer, words?: string): boolean =>
  says(words, [data.listing.title, ...Object.values(current_policy?.names ?? {})]);

export const listings = [
  read('/businesses/{business}/offers', 'offers_manage', request => {
    const { query } = request;
    const listed = own(request, offers).map(sellerOffer);
    return page(
      listed.filter(offer => fits(offer, query, 'trading_point_id', 'draft_market_id', 'status') && isCalled(offer, query['q'])),
      query,
    );
  }),

  read('/businesses/{business}/offers/{offer}', 'offers_manage', request => sellerOffer(listingOf(request))),

  read('/businesses/{business}/offers/{offer}/preview', 'offers_manage', (request): SellerOfferPreview => {
    const listing = listingOf(request);
    const { business_id, trading_point_id, draft_market_id = null, current_revision: revision } = listing.offer;
    const place = { business_id, trading_point_id, draft_market_id };
    return { ...place, revision, freshness: freshnessOf(listing), blockers: dueToday(listing) };
  }),

  read('/businesses/{business}/offers/{offer}/revisions', 'offers_manage', request => listingOf(request).history),
];
