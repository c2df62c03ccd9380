/*
 * Turns a buyer's choice into the body that adds it to a basket, in two steps. browseSource ties
 * the source to the venue's revision and to the state of the basket at that moment. sourceAdd
 * later compares this binding with the basket as it has become, and builds the body from the bound
 * values. Whatever is missing or has changed ends in an error with a code.
 */
import { ensure, fail } from '../../base/failure';
import { basketBinding, required } from '../../runtime/bindings';

/** A source that a buyer picks at one venue for a basket of several venues. */

type SourceType = 'REGISTERED_SELLER' | 'KARVO_OBSERVED' | 'FIND_FOR_ME';

type Basket = {
  readonly context_generation?: number | string;
  readonly current_revision?: number | string;
  readonly country_code?: string | null;
  readonly data?: {
    readonly composition?: string | null;
    readonly browse_venue_id?: string | null;
    readonly browse_generation?: number | string | null;
  };
};

type Venue = {
  readonly venue_id?: string;
  readonly venue_revision?: number;
  readonly country_code?: string;
  readonly city_id?: string;
};

type Source = { readonly id?: string; readonly revision?: number; readonly product_id?: string };

type Find = { readonly description: string; readonly maximum: string; readonly currency: string };

const moved = 'TOLVAR_DISCOVERY_CONTEXT_CHANGED';

/** The source with what the choice rests on: the venue, and the basket's place in browsing. */
export function browseSource<Chosen extends Source>(basket: Basket, venue: Venue, source: Chosen, type: SourceType) {
  // A basket without data is refused with the same code as a changed one, and doesn't break the
  // destructuring.
  const { composition, browse_venue_id, browse_generation } = basket.data ?? {};
  // Two missing venue ids would compare equal here; `required` below stops that case.
  ensure(composition === 'MULTI_VENUE_V2' && browse_venue_id === venue.venue_id, moved);
  // The source is spread first, so the fields added here win over its own of the same name. An
  // empty country of the basket falls back on the venue's, which is why `||` is used and not `??`.
  return {
    ...source,
    source_type: type,
    source_venue_id: required(venue.venue_id),
    source_venue_revision: required(venue.venue_revision),
    country_code: basket.country_code || venue.country_code,
    city_id: venue.city_id,
    _browse_binding: { ...basketBinding(basket), browse_generation: required(browse_generation) },
  };
}

type BoundBrowseSource = ReturnType<typeof browseSource<Source>>;

/** What the source's own type adds to the line that is asked for. */
function sourceFields({ source_type, id, revision, product_id }: BoundBrowseSource, find?: Find) {
  // The same `id` and `revision` are sent under other names for each type: here as the offer's,
  // below as the observation's.
  if (source_type === 'REGISTERED_SELLER') return { offer_id: required(id), offer_revision: required(revision) };
  if (source_type === 'KARVO_OBSERVED') {
    return {
      source_type,
      product_id: required(product_id),
      observation_id: required(id),
      source_revision: required(revision),
    };
  }
  // False when no details were given, so a missing `find` and a blank one end in the same error. A
  // description of two spaces counts as blank.
  const described = source_type === 'FIND_FOR_ME' && find;
  if (!described || !find.description.trim() || !find.maximum.trim()) return fail('TOLVAR_FIND_REQUIREMENTS_REQUIRED');
  return {
    source_type,
    product_id: required(product_id),
    maximum_unit_price: find.maximum,
    currency_code: required(find.currency),
    requirements: {
      description: find.description.trim(),
      attributes: {},
      substitution: 'NO_SUBSTITUTION_WITHOUT_EXPLICIT_BUYER_SUCCESSOR_APPROVAL',
    },
  };
}

/** The body that adds a bound source to its basket, unless the buyer has browsed on since. */
export function sourceAdd(basket: Basket, source: BoundBrowseSource, requested_quantity: string, find?: Find) {
  const binding = required(source['_browse_binding']);
  const { context_generation, browse_generation } = binding;
  // Both generations have to match strictly, type included. The revision is left out on purpose of
  // this check: a source bound at 7 can still be added when the basket is at 9, and the body then
  // carries 7.
  const same =
    context_generation === basket.context_generation && browse_generation === basket.data?.browse_generation;
  ensure(same, moved);
  // The venue's revision is the one seen at the time of choosing, not a newer one.
  return {
    ...binding,
    requested_quantity,
    source_venue_id: required(source.source_venue_id),
    source_venue_revision: required(source.source_venue_revision),
    ...sourceFields(source, find),
  };
}
