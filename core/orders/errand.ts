/*
 * Words the offer that asks one person to go to the sellers of an order, in the language of
 * whoever reads it. errandOf takes the order with its groups, portions and lines from its caller,
 * looks up each portion's point, and returns a new offer without changing what it was given.
 */
import { nameIn } from '../../src/runtime/answers';
import type { BasketLine } from '../../src/runtime/records/baskets';
import type { VenueGroup } from '../../src/runtime/records/orders';
import type { ExecutorOfferDetail, WorkOffer } from '../../src/runtime/records/workOffers';
import { languageOf } from '../language';
import { pointAt, type Reader } from '../market/businesses';
import type { Order, Portion } from './order';

/**
 * Other fields of a WorkOffer may be passed along, but those that errandOf writes itself win: a
 * state given here still comes out as OFFERED.
 */
type Errand = Pick<WorkOffer, 'id' | 'generation'> & Partial<WorkOffer> & {
  /** Who is asked, and until when. */
  readonly actor: string;
  /**
   * In milliseconds since 1970; toISOString throws if it isn't a valid time.
   */
  readonly until: number;
  readonly order: Order;
  readonly groups: readonly VenueGroup[];
  readonly portions: readonly Portion[];
  readonly lines: readonly BasketLine[];
  readonly detail: ExecutorOfferDetail;
};

/** The places of an order, as whoever goes there reads them. */
export const placesIn = (reader: Reader, groups: readonly VenueGroup[]): string =>
  groups.map(({ venue }) => nameIn(venue ?? {}, languageOf(reader))).join(' · ');

/** Somebody is asked to go to sellers for a buyer. */
export function errandOf(reader: Reader, { actor, until, order, groups, portions, lines, detail, ...offer }: Errand): WorkOffer {
  const language = languageOf(reader);
  const venue_name = placesIn(reader, groups);
  // A point that isn't found keeps its place in the list, with neither name nor label.
  const stalls = portions.map(({ trading_point_id }) => pointAt(reader, trading_point_id));
  return {
    ...offer,
    state: 'OFFERED',
    actor_user_id: actor,
    is_current_generation: true,
    can_accept: true,
    server_now: new Date().toISOString(),
    deadline: new Date(until).toISOString(),
    order_id: order.id,
    venue_name,
    blockers: [],
    executor_detail: {
      ...detail,
      currency: order.data.totals!.currency_code,
      financial_consent_ready: true,
      venue_name,
      pickup_locations: stalls.map(point => ({ venue_name: point?.market_name, point_label: point?.label })),
      item_names: lines.map(({ snapshot }) => nameIn(snapshot, language)),
      line_count: lines.length,
    },
  };
}
