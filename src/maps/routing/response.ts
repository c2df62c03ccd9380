/*
 * Adapts the untyped answer of the routing service to the route that the app works with. Lines are
 * decoded and the legs laid end to end first, because the maneuvers need the offset of their leg
 * to point into the joined line. Totals are then gathered upwards, from maneuvers to legs to the
 * trip. Alternates take the same path through adaptTrip, but an error in one of them is swallowed,
 * while an error in the main trip reaches the caller. Events, speeds and guidance are handed to
 * their own normalizers.
 */
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { type Fields, fieldsOf, isObject } from '../../base/json';
import { numberOf, rowsOf, textOf } from '../../base/lenient';
import { normalizeRouteNavigationEvents, normalizeRouteNavigationEventsMeta } from './events';
import { isSamePlace, lineOf, type Place, waypointOf } from './geometry';
import { normalizeTypedManeuverGuidance } from './guidance';
import { decodePolyline6 } from './polyline';
import { type Maneuver, type RouteAlternative, type RouteLeg, type RouteResult, totalsIn } from './route';
import { normalizeRouteSpeedProfile } from './speed';

/**
 * Names the router's field for each total and its factor: a length of 1.234 becomes 1234 metres,
 * and seconds stay as they are.
 */
const units = { distanceMeters: { length: 1000 }, durationSeconds: { time: 1 } };
/**
 * Counted before reading, so an unreadable or repeated alternate uses up a place.
 */
const mostAlternates = 2;

/** A leg as it came, its own line, and where that begins in the line of the route. */
type LegInput = { readonly leg: Fields; readonly places: readonly Place[]; readonly offset: number };

/** Lays the legs one after the other. Where two meet in a place, the line holds it once. */
function buildAdaptedLegInputs(legs: readonly unknown[], trip: readonly Place[]) {
  const line: Place[] = [];
  const inputs: LegInput[] = [];
  for (const leg of legs.map(fieldsOf)) {
    const own = decodePolyline6(leg['shape']);
    // A leg without a usable line of its own is given that of the whole trip.
    const places = own.length > 1 ? own : trip;
    // A leg may lead nowhere. One whose line was cut off would be missing from the road.
    ensure(places.length || own.length || !leg['shape'], 'valhalla_response_invalid');
    // Skipping the leg drops its maneuvers too, as they would have no line to point into.
    if (places.length < 2) continue;
    const meets = isSamePlace(line.at(-1), places[0]);
    // With three places laid so far, a leg that starts on the last of them begins at 2, any other
    // at 3. This must be worked out before the places are added.
    inputs.push({ leg, places, offset: meets ? line.length - 1 : line.length });
    // Added one by one, since spreading a very long line into push can exceed the number of
    // arguments an engine accepts.
    for (const place of meets ? places.slice(1) : places) line.push(place);
  }
  return { inputs, line };
}

const textsOf = (elements: unknown) => rowsOf(elements).map(element => fieldsOf(element)['text']);

/** The names that the kit gives to what the router says of a maneuver. */
function typedFields(raw: Fields): Fields {
  // The list of street names feeds both the street and the road. Values are only renamed here;
  // normalizeTypedManeuverGuidance gets them as raw as they came.
  const { sign, street_names: names } = raw;
  return {
    maneuverType: raw['type'],
    modifier: raw['modifier'],
    direction: raw['direction'],
    streetName: names,
    roadName: names,
    beginStreetName: raw['begin_street_names'],
    sign: isObject(sign) && {
      exits: textsOf(sign['exit_number_elements']),
      branches: textsOf(sign['exit_branch_elements']),
      toward: textsOf(sign['exit_toward_elements']),
    },
    roundaboutExitCount: numberOf(raw['roundabout_exit_count']),
    lanes: raw['lanes'],
    verbalInstructions: {
      alert: raw['verbal_transition_alert_instruction'],
      before: raw['verbal_pre_transition_instruction'],
      after: raw['verbal_post_transition_instruction'],
      depart: raw['verbal_depart_instruction'],
      arrive: raw['verbal_arrive_instruction'],
      multiCue: raw['verbal_multi_cue'],
    },
  };
}

function maneuverIn(raw: Fields, { places, offset }: LegInput): Maneuver | undefined {
  const instruction = textOf(raw['instruction']);
  // The closing ?? undefined lets null count as missing. A length of 0 is a value and keeps the
  // maneuver.
  if (!instruction && (raw['length'] ?? raw['time'] ?? undefined) === undefined) return undefined;
  const indexIn = (name: string) => {
    const index = Math.round(numberOf(raw[name]));
    // Held within the leg's own line: of three places, 7.5 becomes 8 and then 2. An index that
    // can't be read stays undefined and doesn't become 0.
    return Number.isFinite(index) ? Math.min(Math.max(0, index), places.length - 1) : undefined;
  };
  // Both still count from the start of the leg, as the location is looked up in its own places;
  // the offset is added only to what is returned.
  const [begin, end] = [indexIn('begin_shape_index'), indexIn('end_shape_index')];
  return {
    ...normalizeTypedManeuverGuidance(typedFields(raw), places.length),
    instruction,
    ...totalsIn(raw, units),
    location: waypointOf(places[begin ?? 0]!),
    beginShapeIndex: begin === undefined ? undefined : begin + offset,
    endShapeIndex: end === undefined ? undefined : end + offset,
  };
}

function adaptLeg(input: LegInput): RouteLeg {
  const { leg, places } = input;
  const maneuvers = rowsOf(leg['maneuvers'])
    .map(raw => maneuverIn(fieldsOf(raw), input))
    .filter(maneuver => maneuver !== undefined);
  // Without a summary the totals come from the maneuvers. The places are copied because several
  // legs may hold the same array, that of the trip.
  return { summary: totalsIn(fieldsOf(leg['summary']), units, maneuvers), geometry: lineOf([...places]), maneuvers };
}

function adaptTrip(trip: Fields) {
  const shape = decodePolyline6(trip['shape']);
  const { inputs, line } = buildAdaptedLegInputs(rowsOf(trip['legs']), shape);
  // The joined legs win over the trip's own line, since the maneuver indexes refer to them.
  const places = line.length > 1 ? line : shape;
  ensure(places.length > 1, 'valhalla_response_invalid');
  const geometry = lineOf(places);
  const legs = inputs.map(adaptLeg);
  const totals = totalsIn(fieldsOf(trip['summary']), units, legs.map(({ summary }) => summary));
  return {
    ...totals,
    geometry,
    legs: legs.length ? legs : [{ summary: totals, geometry, maneuvers: [] }],
    maneuvers: legs.flatMap(({ maneuvers }) => maneuvers),
  };
}

/** The other ways that really are others; one that can't be read is left out. */
function alternativesIn(alternates: unknown, main: RouteAlternative): readonly RouteAlternative[] {
  // The route itself stands first, so that alternates are compared with it as well as with each
  // other; it is taken off again at the end.
  const kept = [main];
  for (const alternate of rowsOf(alternates).slice(0, mostAlternates)) {
    try {
      // Throws when the alternate has no line of two places, which the catch below turns into
      // leaving it out.
      const { geometry, distanceMeters, durationSeconds } = adaptTrip(fieldsOf(fieldsOf(alternate)['trip']));
      const isKnown = kept.some(other => identity(other.geometry) === identity(geometry));
      if (!isKnown && distanceMeters > 0 && durationSeconds > 0) kept.push({ geometry, distanceMeters, durationSeconds });
    } catch {
      // The route itself doesn't need it.
    }
  }
  return kept.slice(1);
}

/** The route in an answer of the core service, which writes it as Valhalla does. */
export function adaptValhallaRouteResponse(response: unknown): RouteResult {
  const { trip, alternates, navigation_events, _meta, speed_profile } = fieldsOf(response);
  const route = adaptTrip(fieldsOf(trip));
  // The events are normalized first because their meta data is worked out from the result.
  const [meta, navigationEvents] = [fieldsOf(_meta), normalizeRouteNavigationEvents(navigation_events)];
  return {
    ...route,
    narrationLanguage: textOf(fieldsOf(trip)['language']) || null,
    navigationEvents,
    navigationEventsMeta: normalizeRouteNavigationEventsMeta(meta, navigationEvents),
    speedProfile: normalizeRouteSpeedProfile(speed_profile, meta),
    alternatives: alternativesIn(alternates, route),
  };
}
