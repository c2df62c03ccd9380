import { lineAhead, type LonLat } from '../../base/earth';
import { figureOf } from '../../base/lenient';
import { placesIn } from './geometry';

/** The line of the route that somebody follows. */
export const ACTIVE_GUIDANCE_ROUTE_COLOR = '#666666';
export const ACTIVE_GUIDANCE_ROUTE_WIDTH = 8;
export const ACTIVE_GUIDANCE_ROUTE_CASING_COLOR = '#151515';
export const ACTIVE_GUIDANCE_ROUTE_CASING_WIDTH = 12;
export const ACTIVE_ROUTE_LINE_FADE_DISTANCE_METERS = 12;
export const ACTIVE_ROUTE_LINE_TRANSPARENT_COLOR = 'rgba(0,0,0,0)';

type Travelled = {
  readonly totalRouteMeters?: unknown;
  readonly progressMeters?: unknown;
  readonly fadeDistanceMeters?: unknown;
};

const figureOr = (value: unknown, otherwise: number): number => {
  const figure = figureOf(value);
  return Number.isFinite(figure) ? figure : otherwise;
};

/** What lies behind of a route, and where its line begins to be seen. */
export function resolveActiveRouteLineTransition({ totalRouteMeters, progressMeters: travelled, fadeDistanceMeters: fade }: Travelled) {
  const total = figureOr(totalRouteMeters, 0);
  if (total <= 0) return null;
  const progressMeters = Math.min(total, Math.max(0, figureOr(travelled, 0)));
  const fadeDistanceMeters = Math.max(0, figureOr(fade, ACTIVE_ROUTE_LINE_FADE_DISTANCE_METERS));
  return {
    progressMeters,
    totalRouteMeters: total,
    fadeDistanceMeters,
    progressRatio: progressMeters / total,
    fadeEndRatio: Math.min(total, progressMeters + fadeDistanceMeters) / total,
    complete: progressMeters >= total,
  };
}

const between = (...stops: readonly unknown[]) => ['interpolate', ['linear'], ['line-progress'], ...stops];

/** The colour along the line, as a map's style says it: nothing of what lies behind, fading in ahead. */
export function buildActiveRouteLineGradient({ color, ...travelled }: Travelled & { readonly color?: string }): readonly unknown[] {
  const [clear, ahead] = [ACTIVE_ROUTE_LINE_TRANSPARENT_COLOR, color || ACTIVE_ROUTE_LINE_TRANSPARENT_COLOR];
  const transition = resolveActiveRouteLineTransition(travelled);
  if (!transition || transition.complete) return between(0, clear, 1, clear);
  const { progressRatio: from, fadeEndRatio: to } = transition;
  // A fade too short to be told from none would give the renderer two colours for one place.
  if (to <= from) return from ? ['step', ['line-progress'], clear, from, ahead] : between(0, ahead, 1, ahead);
  return between(0, clear, ...(from ? [from, clear] : []), ...(to < 1 ? [to, ahead] : []), 1, ahead);
}

type Remaining = { readonly coordinates: readonly LonLat[]; readonly progressMeters?: unknown };

/** The line from where somebody is to its end; none once they are there. */
export function buildRemainingActiveRouteLineCoordinates({ coordinates, progressMeters }: Remaining): readonly LonLat[] | null {
  const [places, progress] = [placesIn(coordinates), Math.max(0, figureOr(progressMeters, 0))];
  if (places.length < 2) return null;
  return progress ? (lineAhead(places, progress) ?? null) : places;
}
