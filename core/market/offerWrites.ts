/*
 * Handles the writes by which a business creates, edits, publishes, confirms, copies and places
 * its offers. Except for creation, each handler starts with seenListing, which checks a helper's
 * grant and the revision that the seller saw. Most then call revise, which records the next
 * revision on the same listing object, while creation and duplication build a new listing and
 * store it with keep. When a helper changes an offer that buyers see, a snapshot stays in
 * published, and stillPublished decides what becomes of it on later changes.
 */
import { randomUUID } from 'node:crypto';
import { OfferData, type OfferPolicy, type SellerOffer } from '../../src/runtime/records/offers';
import { fieldsOf } from '../../src/base/json';
import { type Operation, post, put, readable } from '../operation';
import { keep, own, pointIn } from '../own';
import { type Body, refuse, type Request } from '../router';
import { books } from '../stock/books';
import { businessAt, points } from './businesses';
import { currencyOf, ruleFor } from './catalogue';
import { allowDraft } from './members';
import { freshness, type Listing, newListing, offers, revise, seenListing, sellerOffer, stillPublished } from './offers';
import { marketAt } from './places';

const availabilities: readonly unknown[] = ['AVAILABLE', 'UNAVAILABLE', 'SOLD_OUT'];
/**
 * Amounts stay decimal strings with at most six places: '2.50' passes, while '.5', '-1',
 * '1.1234567' and the number 2.5 don't.
 */
const isAmount = (value: unknown): value is string => typeof value === 'string' && /^\d+(\.\d{1,6})?$/.test(value);

/** In what the business trades. */
const currency = ({ the, at }: Pick<Request<'{business}'>, 'the' | 'at'>) =>
  currencyOf(businessAt({ the }, at.business) ?? refuse(404, 'business_unknown'));

type Rule = Pick<OfferPolicy, 'attributes'> | null | undefined;

/** What a seller says of the goods, if it is enough for an offer. How they differ is told by what their rule knows. */
export function contentOf(request: Operation<'{business}'>, { listing, unit_price, currency_code, availability, ...body }: Body, rule: Rule): OfferData {
  const facts = fieldsOf(listing);
  const { title, stock_quantity = null } = facts;
  const named = typeof title === 'string' && title.trim() !== '';
  // isAmount lets zero through, so a price also needs a digit from 1 to 9: '0.0' is refused, '0.5'
  // passes.
  const priced = isAmount(unit_price) && /[1-9]/.test(unit_price) && currency_code === currency(request);
  // Unlike the price, the stock may be zero; null means that the seller gives no quantity.
  const counted = stock_quantity === null || isAmount(stock_quantity);
  if (!named || !priced || !counted || !availabilities.includes(availability)) return refuse(422, 'offer_content_invalid');
  const { batch_reference, expiry_date } = body;
  const said = fieldsOf(body['attributes']);
  // An attribute is kept only if the rule names it and lists exactly this value; others are
  // dropped without a refusal. Without a rule nothing is kept.
  const known = Object.entries(rule?.attributes ?? {}).filter(([name, { values }]) => values.some(value => value === said[name]));
  const attributes = Object.fromEntries(known.map(([name]) => [name, said[name]]));
  return readable(OfferData, { listing: facts, unit_price, currency_code, availability, attributes, batch_reference, expiry_date });
}

/** The point or the market in which a new offer is to stand, if the seller may offer something there. */
function placeOf(request: Operation<'{business}'>): Pick<SellerOffer, 'trading_point_id' | 'draft_market_id'> {
  const { trading_point_id: point, draft_market_id: wanted } = request.body;
  // A point wins if the body names both. Exactly one of the two ids is set in the result, which
  // the initial-place write relies on.
  if (point) return { trading_point_id: pointIn(request, point), draft_market_id: null };
  const market = marketAt(wanted) ?? refuse(422, 'offer_place_unknown');
  return { trading_point_id: null, draft_market_id: market.id };
}

/** The seller has just said that this still holds. */
const confirm = (listing: Listing, ...dimensions: readonly string[]) => {
  const now = Date.now();
  // The record is replaced, not altered in place, because a helper's snapshot is a shallow copy
  // that shares it; altering it would also change what buyers still see.
  listing.confirmed = { ...listing.confirmed, ...Object.fromEntries(dimensions.map(dimension => [dimension, now])) };
};

/** Gives an offer what its seller says now. A helper's change is a draft as long as buyers see the offer. */
export function change(request: Operation<'{business}'>, listing: Listing, data: OfferData, ...confirmed: readonly string[]): void {
  // stillPublished runs before revise touches the listing, so a helper's snapshot holds the old
  // data. It gets no callback here, so anybody else's change drops a waiting snapshot and becomes
  // what buyers see.
  revise(listing, { data, published: stillPublished(request, listing) });
  confirm(listing, ...confirmed);
  request.the(books).showOffer(listing);
}

const states = ['PUBLISHED', 'PAUSED', 'ARCHIVED', 'UNPUBLISHED'] as const;
const reviewed: readonly unknown[] = ['BLOCKED_BY_ADMIN', 'BLOCKED_BY_POLICY', 'UNDER_REVIEW'];

/** Why buyers can't be shown an offer yet. */
function whyNot(listing: Listing): string | undefined {
  const { trading_point_id, data } = listing.offer;
  if (!trading_point_id) return 'REVIEWED_POINT_REQUIRED_FOR_PUBLICATION';
  if (reviewed.includes(data.moderation?.state)) return 'OFFER_NOT_ELIGIBLE';
  // Only a photo that was never confirmed stops publication. One confirmed 30 hours ago is STALE
  // and passes here, though dueToday still keeps buyers from ordering.
  return freshness(listing, 'PHOTO') === 'MISSING' ? 'FRESHNESS_PHOTO_STALE' : undefined;
}

/** What sellers do with their offers. */
export const listingWrites = [
  post('/businesses/{business}/offers', 'offers_manage', request => {
    allowDraft(request, 'CATALOG_DRAFT');
    const { at, body } = request;
    const { product_id } = body;
    // The rule is stored with the offer, and later edits check their attributes against this
    // stored rule instead of looking it up again.
    const current_policy = ruleFor(body);
    const listing = newListing(randomUUID(), {
      business_id: at.business,
      ...placeOf(request),
      product_id: typeof product_id === 'string' ? product_id : null,
      data: contentOf(request, body, current_policy),
      current_policy,
    });
    // Every refusal above comes before this, so a refused request stores no offer.
    keep(request, offers, listing);
    return sellerOffer(listing);
  }),

  put('/businesses/{business}/offers/{offer}', 'offers_manage', request => {
    const listing = seenListing(request, 'CATALOG_DRAFT');
    const content = contentOf(request, request.body, listing.offer.current_policy);
    const photos = listing.offer.data.supplemental_photo_ids ?? [];
    const kept = request.body['supplemental_photo_ids'] ?? photos;
    // An edit can drop photos but not add them: with photos a and b, [b] keeps one, [] keeps none
    // and [c] is refused. Leaving the field out keeps both.
    if (!Array.isArray(kept) || !kept.every(id => photos.includes(id))) return refuse(422, 'offer_photos_unknown');
    change(request, listing, { ...content, supplemental_photo_ids: kept }, 'PRICE', 'AVAILABILITY');
    return sellerOffer(listing);
  }),

  post('/businesses/{business}/offers/{offer}/state', 'offers_manage', request => {
    const listing = seenListing(request, 'OFFER_STATE');
    const status = states.find(state => state === request.body['status']) ?? refuse(422, 'offer_state_unknown');
    // Archiving and unpublishing skip these checks, so an offer can be withdrawn whatever its
    // photo or moderation.
    const reason = status === 'PUBLISHED' || status === 'PAUSED' ? whyNot(listing) : undefined;
    if (reason) return refuse(409, reason);
    // Pausing also pauses the snapshot that buyers see and leaves the draft waiting. The other
    // states return undefined, which drops the snapshot; with PUBLISHED, the draft thereby goes
    // live.
    const published = stillPublished(request, listing, seen => (status === 'PAUSED' ? { ...seen, offer: { ...seen.offer, status } } : undefined));
    revise(listing, { facts: { status }, published });
    return sellerOffer(listing);
  }),

  post('/businesses/{business}/offers/{offer}/freshness', 'offers_manage', request => {
    const listing = seenListing(request, 'OFFER_STATE');
    const { dimension, evidence, confirm_new_arrival } = request.body;
    const hasArrived = confirm_new_arrival === true;
    // Only dimensions that the offer's own rule names can be confirmed by word. PHOTO is excluded,
    // and an offer without a rule has none.
    const confirmable = Object.keys(listing.offer.current_policy?.freshness ?? {}).find(name => name === dimension && name !== 'PHOTO');
    const isUnnamed = hasArrived && !listing.offer.data.batch_reference;
    if (!confirmable || isUnnamed || evidence !== 'SELLER_CONFIRMATION') return refuse(422, 'freshness_evidence_invalid');
    confirm(listing, confirmable, ...(hasArrived ? ['ARRIVAL'] : []));
    // Passing the snapshot back unchanged keeps a helper's draft hidden. Without the callback, a
    // mere confirmation would put the draft before buyers.
    revise(listing, { published: stillPublished(request, listing, seen => seen) });
    return sellerOffer(listing);
  }),

  post('/businesses/{business}/offers/{offer}/duplicate', 'offers_manage', request => {
    const { offer } = seenListing(request, 'CATALOG_DRAFT');
    const { supplemental_photo_ids: _photos, moderation: _review, ...data } = offer.data;
    // newListing overwrites the copied id, status and revision, so the copy starts unpublished at
    // revision 1. Its price and availability count as confirmed now, but PHOTO is missing, so it
    // can't be published yet.
    const copy = newListing(randomUUID(), { ...offer, data });
    keep(request, offers, copy);
    return sellerOffer(copy);
  }),

  post('/businesses/{business}/offers/{offer}/resubmit', 'offers_manage', request => {
    const listing = seenListing(request, 'OFFER_STATE');
    if (!reviewed.includes(listing.offer.data.moderation?.state)) return refuse(409, 'offer_not_under_review');
    // revise merges data, so only the moderation changes. UNDER_REVIEW is itself in the reviewed
    // list, so whyNot goes on refusing publication.
    revise(listing, { data: { moderation: { state: 'UNDER_REVIEW' } } });
    return sellerOffer(listing);
  }),

  post('/businesses/{business}/offers/{offer}/initial-place', 'offers_manage', request => {
    const listing = seenListing(request, 'OFFER_STATE');
    const { body } = request;
    const { trading_point_id: bound, draft_market_id } = listing.offer;
    if (bound) return refuse(409, 'OFFER_INITIAL_PLACE_ALREADY_BOUND');
    const point = own(request, points).find(({ id }) => id === body['trading_point_id']);
    // The point has to lie in the market for which the offer was drafted.
    if (!point || point.market_id !== draft_market_id) return refuse(422, 'offer_place_unknown');
    // Clearing the market keeps just one of the two places set, and the bound point makes a second
    // call fail above.
    revise(listing, { facts: { trading_point_id: point.id, draft_market_id: null } });
    return sellerOffer(listing);
  }),
];
