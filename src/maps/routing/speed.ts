/*
 * Turns a loosely told speed profile into a fixed shape, and picks the stretch whose limit holds
 * at a given distance. Normalizing runs each row through `segmentIn`, drops those that lack an
 * essential value and sorts the rest, and it asks the route's meta where the profile itself is
 * silent. Selecting reads names in camel or snake case, so it takes normalized and raw rows alike,
 * and it doesn't rely on their order.
 */
import { type Fields, fieldsOf, isObject } from '../../base/json';
import { figureOf, rowsOf, textOf } from '../../base/lenient';
import { byDistance } from './events';
import { placeIn } from './geometry';
import { readerOf } from './wire';

/**
 * Both types follow from what the functions return, so a change to a returned field changes them
 * too.
 */
export type RouteSpeedSegment = NonNullable<ReturnType<typeof segmentIn>>;
export type RouteSpeedProfile = ReturnType<typeof normalizeRouteSpeedProfile>;

const unitIn = (value: unknown) => (['km/h', 'mph'] as const).find(unit => unit === textOf(value).toLowerCase());

/** A stretch of road with its limit. What is null is unknown: neither a limit of 0 nor a stretch without length. */
function segmentIn(row: unknown) {
  const { value, word, text, amount, copy } = readerOf(fieldsOf(row));
  const [id, source, speedUnit, coordinate] = [word('id'), word('source'), unitIn(value('speed_unit')), placeIn(value('coordinate'))];
  const [speedLimitValue, distanceAlongRouteM] = [amount('speed_limit_value'), amount('distance_along_route_m')];
  const snapDistanceM = amount('snap_distance_m');
  if (!id || !source || !speedUnit || !coordinate) return undefined;
  // Compared with null and not by truth, because 0 is a real answer here: a stretch may begin at 0
  // metres.
  if (speedLimitValue === null || distanceAlongRouteM === null || snapDistanceM === null) return undefined;
  return {
    id,
    speedLimitValue,
    speedUnit,
    countryCode: text('country_code'),
    distanceAlongRouteM,
    snapDistanceM,
    coordinate,
    source,
    osmType: text('osm_type'),
    osmId: amount('osm_id'),
    lengthM: amount('length_m'),
    mapVersion: text('map_version'),
    graphVersion: text('graph_version'),
    speedProfileIndexVersion: text('speed_profile_index_version'),
    coverageStartM: amount('coverage_start_m'),
    coverageEndM: amount('coverage_end_m'),
    metadata: copy('metadata'),
  };
}

/** The speed limits along a route, and whether they are known. */
export function normalizeRouteSpeedProfile(profile: unknown, meta: Fields) {
  const { value, text, amount, copy } = readerOf(fieldsOf(profile));
  const told = readerOf(meta);
  const segments = rowsOf(value('segments')).map(segmentIn).filter(segment => segment !== undefined).toSorted(byDistance);
  const reason = value('degraded_reason') ?? told.value('speed_profile_degraded_reason');
  return {
    available: Boolean(value('available') ?? told.value('speed_profile_available')),
    speedProfileIndexVersion: text('speed_profile_index_version'),
    count: amount('segments_count') ?? segments.length,
    degradedReason: typeof reason === 'string' && reason ? reason : null,
    unit: unitIn(value('unit')) ?? null,
    countryCode: text('country_code'),
    segments,
    currentSpeedLimit: amount('current_speed_limit'),
    policy: copy('policy') ?? null,
  };
}

type Asked = { readonly segments: unknown; readonly progressMeters: unknown; readonly legacyBehindLimitMeters?: unknown };

/** The stretch whose limit holds so far along a route; where no stretch knows its length, the last one that began not long ago. */
export function selectCurrentRouteStreetSourceSegment({ segments, progressMeters, legacyBehindLimitMeters }: Asked): unknown {
  const progress = figureOf(progressMeters);
  // Written as a negation so that NaN is turned away too; `progress < 0` would let it through.
  if (!(progress >= 0)) return null;
  const known = rowsOf(segments)
    .filter(isObject)
    .map(segment => ({
      segment,
      at: figureOf(segment['distanceAlongRouteM'] ?? segment['distance_along_route_m']),
      start: figureOf(segment['coverageStartM'] ?? segment['coverage_start_m']),
      end: figureOf(segment['coverageEndM'] ?? segment['coverage_end_m']),
    }))
    .filter(({ at }) => at >= 0);
  // NaN fails both comparisons, so a stretch with only one end told doesn't count as covered.
  const covered = known.filter(({ start, end }) => start >= 0 && end >= start);
  if (covered.length) {
    const here = covered.filter(({ start, end }) => start <= progress && progress <= end);
    // Where stretches overlap, the one that began last wins, then the one that ends first: at 150,
    // 100–200 is taken before 0–500. In a gap between covered stretches the answer is null,
    // without falling back to the rule below.
    return here.toSorted((one, other) => other.start - one.start || one.end - other.end)[0]?.segment ?? null;
  }
  const limit = figureOf(legacyBehindLimitMeters);
  const behind = Number.isFinite(limit) ? Math.max(0, limit) : 120;
  // With the default of 120 and progress at 500, a stretch at 400 still counts and one at 300
  // doesn't.
  const passed = known.filter(({ at }) => at <= progress && progress - at <= behind);
  return passed.toSorted((one, other) => other.at - one.at)[0]?.segment ?? null;
}
