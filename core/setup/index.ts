/*
 * Joins the routes of several modules into one list and adds two reads of places in markets: the
 * free stalls of a market, and the points a business already has there. Both narrow the list down
 * before they cut it into pages.
 */
import { says } from '../../src/base/spelling';
import { pointFor, points } from '../market/businesses';
import { pageAfter, read } from '../operation';
import { own } from '../own';
import { pointContacts } from './contact';
import { staffAccess } from './members';
import { paperwork } from './papers';
import { partnership } from './partner';
import { preferredRunners } from './runners';
import { asStall, freeStalls, marketOf, stallFor } from './stalls';

/** How a business sets itself up: its people, its places in markets, what it is called, and its partnership. */
export const setup = [
  ...staffAccess,

  read('/businesses/{business}/markets/{market}/available-places', 'business_view', request => {
    const { the, at, query } = request;
    const stalls = freeStalls(the, marketOf(at.market)).map(stall => stallFor(request, stall));
    // Searches the words of the answer itself, so the stalls are made ready first.
    const found = stalls.filter(({ label, location_description }) => says(query['q'], [label, location_description]));
    return { market_id: at.market, ...pageAfter(found, query) };
  }),
  read('/businesses/{business}/market-participations/available-places', 'points_view', request => {
    // This path also fits `/businesses/{business}/market-participations/{paper}` of the paperwork
    // below. A router that takes the first match needs this one to stay ahead.
    const { query } = request;
    const stalls = own(request, points).filter(point => point.market_id === query['market_id']);
    return { market_id: query['market_id'], ...pageAfter(stalls.map(point => asStall(pointFor(request, point))), query) };
  }),

  ...paperwork,
  ...partnership,
  ...pointContacts,
  ...preferredRunners,
];
