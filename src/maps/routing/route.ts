import { metresAlong } from '../../base/earth';
import type { Fields } from '../../base/json';
import { numberOf } from '../../base/lenient';
import { type Line, lineOf, type Place, type Waypoint } from './geometry';
import type { RouteNavigationEvent, RouteNavigationEventsMeta } from './events';
import type { TypedManeuverGuidance } from './guidance';
import type { RouteSpeedProfile } from './speed';

export type Totals = { readonly distanceMeters: number; readonly durationSeconds: number };

export const isTotal = (value: unknown): value is number => typeof value === 'number' && value >= 0 && value < Infinity;

export type Maneuver = Totals &
  Partial<TypedManeuverGuidance> & {
    /** May be empty. */
    readonly instruction: string;
    readonly location: Waypoint;
  };

export type RouteLeg = { readonly summary: Totals; readonly geometry: Line; readonly maneuvers: readonly Maneuver[] };

/** Another way between the same places. */
export type RouteAlternative = Totals & { readonly geometry: Line };

/** A way from place to place, computed or stored. */
export type RouteResult = Totals & {
  readonly geometry: Line;
  readonly legs: readonly RouteLeg[];
  /** Those of all legs. Their shape indices point into the line of the whole route. */
  readonly maneuvers: readonly Maneuver[];
  /** A straight line, not a road. */
  readonly isFallback?: boolean;
  readonly source?: 'offline' | 'online' | 'fallback';
  /** The language of the instructions. */
  readonly narrationLanguage?: string | null;
  readonly navigationEvents?: readonly RouteNavigationEvent[];
  readonly navigationEventsMeta?: RouteNavigationEventsMeta;
  readonly speedProfile?: RouteSpeedProfile;
  readonly alternatives?: readonly RouteAlternative[];
};

/** Kilometres in an hour, where nothing better is known. */
export const speeds = { auto: 25, pedestrian: 5 } as const;
export type Costing = keyof typeof speeds;

type Known = Partial<Totals & Pick<RouteResult, 'maneuvers' | 'source' | 'isFallback'>> & { readonly costing?: Costing };

/** A route that is known as a line. What else isn't known of it is measured, and estimated by its length. */
export function routeAlong(places: Place[], known: Known): RouteResult {
  const { distanceMeters, durationSeconds, maneuvers = [], costing = 'auto', source, isFallback } = known;
  const distance = isTotal(distanceMeters) ? distanceMeters : metresAlong(places);
  const estimate = distance > 0 ? Math.round((distance * 3.6) / speeds[costing]) : 0;
  const totals = { distanceMeters: distance, durationSeconds: isTotal(durationSeconds) ? durationSeconds : estimate };
  const geometry = lineOf(places);
  return { ...totals, geometry, legs: [{ summary: totals, geometry, maneuvers }], maneuvers, isFallback, source };
}

/** Says honestly that it is no road. */
export const straightRoute = (places: Place[], costing?: Costing): RouteResult =>
  routeAlong(places, { costing, source: 'fallback', isFallback: true });

/** The names of a total in some kind of record, and what one of each is in metres or seconds. */
type Units = Readonly<Record<string, number>>;

/** The first total that is told. Null tells nothing. */
export const totalIn = (from: Fields, units: Units): number | undefined =>
  Object.entries(units)
    .map(([name, unit]) => numberOf(from[name] ?? undefined) * unit)
    .find(Number.isFinite);

/** The length and time that a record tells, or else those of its pieces together. */
export function totalsIn(from: Fields, units: Record<keyof Totals, Units>, pieces: readonly Totals[] = []): Totals {
  const total = (name: keyof Totals) =>
    Math.max(0, totalIn(from, units[name]) ?? pieces.reduce((sum, piece) => sum + piece[name], 0));
  return { distanceMeters: total('distanceMeters'), durationSeconds: total('durationSeconds') };
}
