/*
 * Answers what buyers ask about their baskets, from opening one to changing what lies in it.
 * Requests that change lines share one path: the basket is opened in the revision its buyer
 * expects, a callback works out the next lines, and these are stored as a new revision. The
 * callbacks return new lists instead of altering the old one. Before goods can be added, the
 * context route has to have set the market, and its browse generation ties each addition to that
 * choice.
 */
import type { BasketLine } from '../../src/runtime/records/baskets';
import { listingAt, publicListing } from '../market/offers';
import { measureOf } from '../market/measures';
import { marketIn } from '../market/places';
import { placeNow } from '../market/venues';
import { current, type Operation, post, put, read } from '../operation';
import { lineOf, quantityIn } from '../orders/lines';
import { keep, own, ownOne } from '../own';
import { refuse } from '../router';
import { isSought } from '../runners/terms';
import { sum } from '../stock/amounts';
import { type Basket, basketFor, baskets, blockersOf, change, openBasket, shownBasket, upToDate } from './baskets';
import { confirming } from './confirm';
import { seenLine, soughtLine } from './sought';
import { previewingWay } from './way';

type AboutBasket = Operation<'{basket}'>;

/**
 * This counts lines, not quantities: more of an offer that is already there takes no further
 * place.
 */
const mostLines = 100;

/** Changes what lies in a basket. */
function changed(request: AboutBasket, next: (lines: readonly BasketLine[], basket: Basket) => readonly BasketLine[]) {
  const basket = openBasket(request);
  // The next lines are worked out before anything is stored, so a refusal in there leaves lines
  // and revision as they were.
  const lines = next(basket.data.lines, basket);
  if (lines.length > mostLines) refuse(409, 'BASKET_FULL');
  // What a list asks for ends with its goods.
  change(basket, { lines, ...(!lines.length && { procurement_preferences: null }) });
  // The answer carries the raised revision, which the buyer's next change has to name.
  return shownBasket(request, basket);
}

/**
 * Tells a buyer that the market, the offer or the find they looked at is no longer the one they
 * saw, as opposed to a basket that has changed.
 */
const moved = 'TOLVAR_DISCOVERY_CONTEXT_CHANGED';

/** So much of an offer, or so much more of it, if it can be ordered as its buyer saw it. */
function added(request: AboutBasket, lines: readonly BasketLine[], { data }: Basket): readonly BasketLine[] {
  const { body } = request;
  const listing = publicListing(request, body['offer_id']);
  // An offer has one line in a basket, so a second helping adds to the first.
  const known = lines.find(({ snapshot }) => snapshot.offer_id === listing.offer.id);
  // The amount asked for goes through lineOf alone first, and what comes out is added to what is
  // there: 1.5 in the basket and 0.5 more make a line of 2, under the same id.
  const { quantity } = lineOf(request, listing, body['requested_quantity']);
  const line = lineOf(request, listing, sum(quantity.requested_quantity, known?.quantity.requested_quantity ?? '0'), known?.id);
  const { offer_revision, market_id, city_id } = line.snapshot;
  // These checks follow the making of the line, since its snapshot holds the offer's present
  // revision and market.
  current(body['browse_generation'], data.browse_generation, moved);
  current(body['offer_revision'], offer_revision, moved);
  current(market_id, data.browse_venue_id, moved);
  if (lines.some(({ snapshot }) => snapshot.city_id !== city_id)) refuse(409, 'BASKET_OF_ANOTHER_CITY');
  // The line holds the whole amount by now: with 3 in the basket, 2 more and 4 left, it is the 5
  // that is refused.
  const [blocker] = blockersOf(request, line);
  if (blocker) refuse(409, blocker);
  // A known line is replaced where it stands, which keeps the order of the others.
  return known ? lines.map(each => (each === known ? line : each)) : [...lines, line];
}

/** Something that a runner has to look for, at the place where the buyer is. */
function sought(request: AboutBasket, lines: readonly BasketLine[], { data }: Basket): readonly BasketLine[] {
  const { body } = request;
  const market = marketIn(body['source_venue_id']);
  current(body['browse_generation'], data.browse_generation, moved);
  current(market.id, data.browse_venue_id, moved);
  current(body['source_venue_revision'], placeNow(request, market).revision, moved);
  if (lines.some(({ snapshot }) => snapshot.city_id !== market.city_id)) refuse(409, 'BASKET_OF_ANOTHER_CITY');
  // Unlike offers, these are not merged: asking twice for the same goods gives two lines.
  return [...lines, body['source_type'] === 'KARVO_OBSERVED' ? seenLine(request, market, body) : soughtLine(market, body)];
}

/**
 * Sets the quantity of a line instead of adding to it: 2 on a line of 5 leaves 2.
 */
function counted(request: Operation<'{basket}/{line}'>, lines: readonly BasketLine[]): readonly BasketLine[] {
  const line = lines.find(({ id }) => id === request.at.line) ?? refuse(404, 'basket_line_unknown');
  const wanted = request.body['requested_quantity'];
  const { offer_id, unit, unit_price } = line.snapshot;
  // Wrapped in a function so that the listing is looked up for offers alone: goods that a runner
  // looks for would be refused for having none.
  const again = () => lineOf(request, listingAt(request, offer_id) ?? refuse(409, 'OFFER_NOT_ON_SALE'), wanted, line.id);
  // Sought goods keep the unit price of their snapshot, while an offer is priced anew from its
  // listing.
  const next = isSought(line) ? { ...line, quantity: quantityIn({ ...measureOf(unit!), unit_price: unit_price! }, wanted) } : again();
  return lines.map(each => (each === line ? next : each));
}

/** What so much of an offer would cost now. */
const priced = read('/offers/{offer}/quantity-preview', request => {
  // The line is made just as for adding, so both count alike, but no basket is touched.
  const listing = publicListing(request, request.at.offer);
  const { snapshot, quantity } = lineOf(request, listing, request.query['requested_quantity']);
  return { snapshot, quantity };
});

/** What buyers want to have, until they order it. */
export const shopping = [
  read('/basket', request => {
    // The latest may be confirmed already; it is shown until a new one begins.
    const [latest] = own(request, baskets);
    return latest ? shownBasket(request, latest) : {};
  }),
  read('/baskets/{basket}', request => shownBasket(request, ownOne(request, baskets, request.at.basket, 'basket_unknown'))),

  /** A buyer looks for goods in another place. The first time, and after an order, they begin with an empty basket. */
  post('/basket/context', request => {
    const { actor, body } = request;
    // It is brought up to date before the comparison, so the buyer's revision is held against what
    // sellers ask now.
    const latest = own(request, baskets).slice(0, 1).map(basket => upToDate(request, basket))[0];
    // Without a basket both sides are null, so a first request leaves both expectations out;
    // afterwards it has to name them.
    current(body['expected_generation'] ?? null, latest?.context_generation ?? null);
    current(body['expected_revision'] ?? null, latest?.current_revision ?? null);
    const { id: browse_venue_id } = marketIn(body['market_id']);
    if (latest?.status === 'EDITABLE') {
      const { browse_generation = 0 } = latest.data;
      // Moving to another market raises the browse generation, say from 1 to 2, and additions that
      // still name 1 are refused. Choosing the same market again changes nothing, and lines stay
      // in either case.
      if (latest.data.browse_venue_id !== browse_venue_id) change(latest, { browse_venue_id, browse_generation: browse_generation! + 1 });
      return shownBasket(request, latest);
    }
    // After a confirmed basket of generation 2, the new one gets 3; the very first gets 1.
    return shownBasket(request, keep(request, baskets, basketFor(actor.id, (latest?.context_generation ?? 0) + 1, browse_venue_id)));
  }),

  post('/baskets/{basket}/lines', request => changed(request, (lines, basket) => added(request, lines, basket))),
  post('/baskets/{basket}/sourced-lines', request => changed(request, (lines, basket) => sought(request, lines, basket))),
  put('/baskets/{basket}/lines/{line}', request => changed(request, lines => counted(request, lines))),
  post('/baskets/{basket}/lines/{line}/remove', request => changed(request, lines => lines.filter(({ id }) => id !== request.at.line))),
  post('/baskets/{basket}/clear', request => changed(request, () => [])),
  post('/baskets/{basket}/revalidate', request => shownBasket(request, openBasket(request))),
  priced,
  previewingWay,
  confirming,
];
