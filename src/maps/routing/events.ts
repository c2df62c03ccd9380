/*
 * Turns untyped rows into navigation events, sorted by how far along the route they lie, and reads
 * the metadata that comes with them. A row that lacks an essential field is dropped as a whole.
 * The metadata needs the finished events, as their number stands in for a missing count.
 */
import { type Fields, fieldsOf } from '../../base/json';
import { numberOf, rowsOf } from '../../base/lenient';
import { placeIn } from './geometry';
import { readerOf } from './wire';

/**
 * Derived from the reader, so a field added there appears here too.
 */
export type RouteNavigationEvent = NonNullable<ReturnType<typeof eventIn>>;
export type RouteNavigationEventsMeta = ReturnType<typeof normalizeRouteNavigationEventsMeta>;

function eventIn(row: unknown) {
  const event = fieldsOf(row);
  const { word, text, amount, copy } = readerOf(event);
  const [id, type, source] = [word('id'), word('type'), word('source')];
  const [coordinate, distanceAlongRouteM] = [placeIn(event['coordinate']), amount('distance_along_route_m')];
  // Zero is a valid distance, at the very start of a route, so only null is refused.
  if (!id || !type || !source || !coordinate || distanceAlongRouteM === null) return undefined;
  // Confidence is optional: one that can't be read becomes null and the event stays.
  const confidence = numberOf(event['confidence']);
  return {
    id,
    type,
    coordinate,
    distanceAlongRouteM,
    source,
    confidence: Number.isFinite(confidence) ? confidence : null,
    mapVersion: text('map_version'),
    graphVersion: text('graph_version'),
    navigationEventIndexVersion: text('navigation_event_index_version'),
    metadata: copy('metadata'),
  };
}

/**
 * Events at the same distance keep their order from the list, as toSorted is stable.
 */
export const byDistance = (one: { readonly distanceAlongRouteM: number }, other: { readonly distanceAlongRouteM: number }): number =>
  one.distanceAlongRouteM - other.distanceAlongRouteM;

/** What waits along a route, in the order in which it comes. */
export const normalizeRouteNavigationEvents = (list: unknown): readonly RouteNavigationEvent[] =>
  rowsOf(list).map(eventIn).filter(event => event !== undefined).toSorted(byDistance);

/**
 * A reported count of 0 stands. The count can differ from the length of the list, since rows may
 * have been dropped.
 */
export function normalizeRouteNavigationEventsMeta(meta: Fields, events: readonly RouteNavigationEvent[]) {
  const { value, text, amount } = readerOf(meta);
  return {
    available: Boolean(value('navigation_events_available')),
    navigationEventIndexVersion: text('navigation_event_index_version'),
    count: amount('navigation_events_count') ?? events.length,
    degradedReason: text('navigation_events_degraded_reason'),
  };
}
