/*
 * Answers buyers who look for offers, for goods that runners have seen, and for places. A handler
 * takes its filters from the request, hands the work to the modules beside it and shapes what
 * comes back. Lists of finds are narrowed first and cut into pages after. The last handler gives a
 * digest instead of goods: as long as its generation stays the same, what it stands for hasn't
 * moved.
 */
import { says } from '../../src/base/spelling';
import { changes } from '../changes';
import { wordsFor } from '../market/catalogue';
import { membershipOf } from '../market/members';
import { thumbnailOf } from '../market/offerMedia';
import { markets } from '../market/places';
import { digest } from '../digest';
import { ask, page, read } from '../operation';
import { refuse, type Request } from '../router';
import { catalogue } from './catalogue';
import { findAt, findFor, foundIn, isCurrent } from './finds';
import { onSale } from './goods';
import { placeFor } from './places';
import { search } from './search';
import { marketSources } from './sources';

/** All that buyers see in a city, as short as can be: it moves when that does, and with nothing else. */
function seenIn(request: Pick<Request, 'the' | 'headers'>, city: unknown): string {
  const there = markets.filter(({ city_id }) => city_id === city);
  // Only what is listed here moves the digest. The opening state comes from the clock, so a market
  // that goes from OPEN to CLOSED changes it though nobody has written anything; `closing_soon` is
  // left out and doesn't.
  return digest(
    onSale(request, city).map(({ id, terms }) => [id, terms.revision, terms.orderable]),
    there.flatMap(({ id }) => foundIn(request, id).map(find => [find.id, find.revision, isCurrent(find)])),
    there.map(market => placeFor(request, market)).map(({ venue_id, venue_revision, availability }) => [venue_id, venue_revision, availability.state]),
  );
}

/** How buyers find what the market has. */
export const discovery = [
  read('/offers', request => catalogue(request)),
  read('/karvo/observations', request => {
    const { query } = request;
    // The offset is text from the query. Its default keeps `Number(offset)` below from becoming
    // NaN.
    const { limit, offset = '0' } = query;
    // Narrowed before paging, so that `has_more` and the offsets count matching finds only.
    // Without an `observer_id` those of all observers pass.
    const seen = foundIn(request, query['venue_id']).filter(
      ({ observer_id, product_id }) => [undefined, observer_id].includes(query['observer_id']) && says(query['query'], wordsFor(product_id)),
    );
    const { items, has_more } = page(seen, { limit, offset });
    // There its market goes by another name.
    const results = items.map(find => ({ ...findFor(request, find), market_id: undefined }));
    // From offset 20 with 10 items the next is 30; null ends the list.
    return { results, next_offset: has_more ? Number(offset) + items.length : null };
  }),
  read('/karvo/observations/{observation}', request => {
    const find = findAt(request, request.at.observation);
    // The find is looked up by its own id, so its market has to be the one asked for. Under
    // another venue it is as unknown as one that doesn't exist.
    return find.market_id === request.query['venue_id'] ? findFor(request, find) : refuse(404, 'observation_unknown');
  }),
  read('/karvo/observations/{observation}/photo/thumbnail', request => {
    const { id: source_id, revision: source_revision, photo_evidence_id } = findAt(request, request.at.observation);
    return thumbnailOf(request, { source_type: 'KARVO_OBSERVED', source_id, source_revision, photo_evidence_id: photo_evidence_id ?? '' });
  }),
  ask('/commerce-map/market-sources', request => marketSources(request)),
  ask('/commerce-map/search', request => search(request)),

  read('/commerce-map/changes', request => {
    const { the, actor, query } = request;
    const { projection, country_code = null, city_id = null, business_id = null } = query;
    // Asked before any version is worked out: only members learn that something moved in a
    // business.
    if (business_id && !membershipOf({ the }, actor.id, business_id)) return refuse(403, 'business_membership_inactive');
    // A function, since buyers' generations don't need it. The business id is part of the digest,
    // so two businesses at the same version still differ.
    const own = () => digest(business_id, business_id ? the(changes).version(business_id) : the(changes).count);
    return {
      actor_user_id: actor.id,
      projection,
      scope: { country_code, city_id, business_id },
      generation: projection === 'BUYER_PUBLIC' ? seenIn(request, city_id) : own(),
    };
  }),
];
