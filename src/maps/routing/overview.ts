/*
 * Turns loosely typed input into layout numbers for the map of a ride: offsets above its lower
 * edge, and a camera stop that fits a route. The two functions share no state and don't call each
 * other. For the camera, readable places become bounds, while padding, heading and duration are
 * brought into range on the way out.
 */
import type { LonLat } from '../../base/earth';
import { numberOf } from '../../base/lenient';
import { boundsOf, placesIn } from './geometry';

/** How the map of a ride lies below the sheet with its details. */
export const ACTIVE_RIDE_MAP_OVERLAY_Z_INDEX = 60;
export const ACTIVE_RIDE_BOTTOM_SHEET_Z_INDEX = 100;
export const ACTIVE_RIDE_BOTTOM_SHEET_POINTER_EVENTS = 'auto';

/** How far above the lower edge the controls of that map stand. */
export function resolveActiveRideFixedOverlayLayout(bottomInset?: unknown) {
  // An inset of 34 gives 182; 5, a negative one or anything but a finite number gives 148 + 12 =
  // 160. Text isn't converted, so '34' counts as 0.
  const controlsBottomPx = 148 + Math.max(12, Number.isFinite(bottomInset) ? Math.round(Number(bottomInset)) : 0);
  return Object.freeze({ controlsBottomPx, compassBottomPx: controlsBottomPx + 52, roadBadgeBottomPx: controlsBottomPx + 2 });
}

const sides = ['paddingTop', 'paddingRight', 'paddingBottom', 'paddingLeft'] as const;
type Padding = Readonly<Record<(typeof sides)[number], number>>;

type Overview = {
  readonly routeCoordinates: readonly LonLat[];
  /** Also to be seen. */
  readonly includeCoordinates?: readonly LonLat[];
  readonly padding: Padding;
  readonly compassMode?: string;
  readonly directionHeadingDegrees?: number;
  readonly animationDurationMs?: number | null;
};

const whole = (value: unknown, otherwise: number): number => {
  const number = Math.round(numberOf(value));
  return Number.isFinite(number) ? Math.max(0, number) : otherwise;
};

/** Where the camera shows a whole route at once. */
export function buildActiveRideRouteOverviewCameraStop(input: Overview) {
  const { padding, compassMode, directionHeadingDegrees } = input;
  const route = placesIn(input.routeCoordinates);
  // Extra places widen the bounds but can't make up for a route of fewer than two.
  const bounds = route.length > 1 ? boundsOf([...route, ...placesIn(input.includeCoordinates)]) : null;
  if (!bounds) return null;
  // A remainder keeps its sign in JavaScript: -30 stays -30, and adding 360 makes it 330.
  const heading = compassMode === 'follow_heading' ? ((numberOf(directionHeadingDegrees) % 360) + 360) % 360 : 0;
  return {
    bounds: { ne: bounds[1], sw: bounds[0] },
    padding: Object.fromEntries(sides.map(side => [side, whole(padding[side], 0)])) as Padding,
    heading: heading || 0,
    pitch: 0,
    animationMode: 'easeTo' as const,
    animationDuration: whole(input.animationDurationMs, 650),
  };
}
