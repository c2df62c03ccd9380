/*
 * Turns a market's record into the place that buyers see, with its name in the reader's language,
 * its opening state and the payment methods of the trading points there. Opening is worked out
 * from the hours and the time zone of the place, not from those of the server or the reader. The
 * way to a door is worked out apart and laid over a finished place, since it depends on who asks.
 */
import type { LonLat } from '../../src/base/earth';
import type { Market } from '../../src/runtime/records';
import type { CommerceVenue } from '../../src/runtime/records/places';
import { languageOf } from '../language';
import { driveOf, minutesFor, roadBetween } from '../maps/roads';
import { points } from '../market/businesses';
import { cities, marketName } from '../market/places';
import { methodsAt, placeNow } from '../market/venues';
import type { Body, Request } from '../router';
import { inMinutes } from '../time';

export type Reader = Pick<Request, 'the' | 'headers'>;

/**
 * Monday comes first because the position plus one is compared with the `day` of the hours: Mon is
 * 1, Sun is 7. The names have to be those that the en-GB clock below writes.
 */
const weekdays = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'];
/**
 * Reads fixed positions, so hours need two digits: '09:30' is 9 * 60 + 30 = 570.
 */
const minutesOf = (time: string): number => Number(time.slice(0, 2)) * 60 + Number(time.slice(3, 5));

/** Whether a place is open, by the clock on its own wall. */
function openingOf({ venue_facts }: Market, now = new Date()): NonNullable<CommerceVenue['availability']> {
  const { operating_hours: hours, operating_timezone: timeZone } = venue_facts ?? {};
  const server_time = now.toISOString();
  // Without hours or a time zone nothing can be said, which is not the same as closed.
  if (!hours?.length || !timeZone) return { state: 'UNKNOWN', server_time };
  // With `h23` midnight is 00 and not 24, so that minutes run from 0 to 1439.
  const clock = new Intl.DateTimeFormat('en-GB', { timeZone, weekday: 'short', hour: '2-digit', minute: '2-digit', hourCycle: 'h23' });
  // Takes the weekday and the time apart, whether a comma stands between them or not.
  const [weekday = '', time = ''] = clock.format(now).split(/,? /);
  const minute = minutesOf(time);
  const today = hours.filter(({ day }) => day === weekdays.indexOf(weekday) + 1);
  // The opening minute counts, the closing one doesn't: with 08:00 to 18:00, that is 480 to 1080,
  // a place is closed at 18:00 sharp.
  const open = today.find(({ opens, closes }) => minutesOf(opens) <= minute && minute < minutesOf(closes));
  // At 17:30 there are 1080 - 1050 = 30 minutes left, which is soon; at 17:29 there are 31, which
  // isn't.
  return { state: open ? 'OPEN' : 'CLOSED', closing_soon: open ? minutesOf(open.closes) - minute <= 30 : false, server_time };
}

/** A place as buyers see it. */
export function placeFor(reader: Reader, market: Market) {
  const { id, name, names, address, revision, country_code, city_id, city_code, venue_facts } = placeNow(reader, market);
  const { kind, operating_hours, fulfillment_hours, operating_timezone, physical_location } = venue_facts ?? {};
  const here = reader.the(points).filter(point => point.market_id === id);
  // Several points may take the same method; the set names it once for the place.
  const methods = new Set(here.flatMap(point => methodsAt(reader, point.id)).map(({ method }) => method));
  return {
    venue_id: id,
    venue_revision: revision,
    name: marketName({ name, names }, languageOf(reader)),
    display_names: names,
    venue_kind: kind ?? 'MARKET',
    position: physical_location,
    address,
    country_code,
    city_id,
    city_code,
    city_name: cities.find(city => city.id === city_id)?.name,
    availability: openingOf(market),
    server_time: inMinutes(0),
    operating_hours,
    operating_timezone,
    fulfillment_hours,
    partner_approved: kind !== 'STORE',
    payment_methods: [...methods].map(method => ({ method })),
    // Goods from another house than a market are packed by its own people.
    preparation_mode: kind === 'SUPERMARKET' ? 'STORE_STAFF' : null,
  } satisfies CommerceVenue;
}

/**
 * Longitude goes first, as `LonLat` has it; the other way round the road would start somewhere
 * else.
 */
const at = (longitude: unknown, latitude: unknown): LonLat => [Number(longitude), Number(latitude)];

/** How far it is from a place to somebody's door. */
export function wayTo({ position }: CommerceVenue, destination: unknown): Partial<CommerceVenue> {
  const { lat, lon } = (destination ?? {}) as Body;
  const road = lat && lon ? roadBetween(at(position?.longitude, position?.latitude), at(lon, lat)) : undefined;
  // Nothing to add without a destination or a road: callers spread this over the place, which then
  // stays as it was.
  if (!road) return {};
  const { distance_km } = driveOf(road.line);
  // Kilometres become metres for `minutesFor`. A way that rounds to 0 minutes still takes 1.
  return { distance_km, delivery_estimate: { road_minutes: Math.max(1, Math.round(minutesFor(distance_km * 1000))) } };
}
