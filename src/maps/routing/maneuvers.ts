import { isCount } from '../../base/count';
import { figureOf } from '../../base/lenient';
import type { ManeuverLane, TypedManeuverGuidance } from './guidance';
import { getNavigationRoadLabel } from './names';

/** What stands for a maneuver, and the router's numbers for those that it stands for. */
const signs = {
  straight: [1, 2, 3, 7, 8, 17, 22],
  place: [4, 5, 6],
  'turn-slight-right': [9, 18, 20, 23, 37],
  'turn-right': [10],
  'turn-sharp-right': [11],
  'u-turn-right': [12],
  'u-turn-left': [13],
  'turn-sharp-left': [14],
  'turn-left': [15],
  'turn-slight-left': [16, 19, 21, 24, 38],
  'merge-type': [25],
  'roundabout-right': [26, 27],
} as const;
type Sign = keyof typeof signs;
const signOf = new Map((Object.keys(signs) as Sign[]).flatMap(sign => signs[sign].map((type): [number, Sign] => [type, sign])));

/** Neither a maneuver nor more than the beginning of a way. */
const beginnings: readonly number[] = [0, 1, 2, 3];

/** The arrows on a lane from left to right, each with its bit. */
const arrows = [
  [256, 'u-turn-left'],
  [4, 'turn-sharp-left'],
  [8, 'turn-left'],
  [16, 'turn-slight-left'],
  [512, 'turn-slight-left'],
  [2, 'straight'],
  [32, 'turn-slight-right'],
  [1024, 'turn-slight-right'],
  [64, 'turn-right'],
  [128, 'turn-sharp-right'],
] as const;
/** A lane without any arrow. */
const unmarked = 1;
const mostLanes = 10;

type Guided = Partial<TypedManeuverGuidance>;
type Type = TypedManeuverGuidance['maneuverType'] | undefined;

export const getNavigationManeuverIcon = (type: Type): Sign | 'navigation' => signOf.get(figureOf(type)) ?? 'navigation';
export const isNavigationArrivalManeuver = (type: Type): boolean => getNavigationManeuverIcon(type) === 'place';

/** Whether a mask holds only arrows, and only some of these. */
const isMask = (mask: unknown, among: number): boolean => isCount(mask, 0, 2046) && (mask & ~(among & ~unmarked)) === 0;
const isLane = ({ directions, valid, active }: ManeuverLane): boolean =>
  (directions === unmarked || isMask(directions, 2046)) && isMask(valid ?? 0, directions) && isMask(active ?? 0, directions);

export type NavigationLaneStrip = readonly {
  readonly icons: readonly { readonly icon: string; readonly active: boolean; readonly valid: boolean }[];
}[];

/** The lanes as they are painted on the road; none where they don't help. */
export function getNavigationLaneStrip(maneuver: Pick<Guided, 'lanes'> | null | undefined): NavigationLaneStrip {
  const lanes = maneuver?.lanes ?? [];
  const helps = lanes.length <= mostLanes && lanes.every(isLane) && lanes.some(({ active, valid }) => active || valid);
  if (!helps) return [];
  return lanes.map(({ directions, active = 0, valid = 0 }) => ({
    icons: arrows
      .filter(([bit]) => directions & bit)
      .map(([bit, icon]) => ({ icon, active: Boolean(active & bit), valid: Boolean(valid & bit) })),
  }));
}

type Named = Pick<Guided, 'streetName' | 'roadName' | 'beginStreetName' | 'sign'> | null | undefined;

/** The road of a maneuver itself. */
export const getStructuredNavigationRoadLabel = (maneuver: Named): string =>
  getNavigationRoadLabel(maneuver?.streetName, maneuver?.roadName);

/** The road onto which it leads. */
export const getUpcomingNavigationRoadLabel = (maneuver: Named): string =>
  getNavigationRoadLabel(maneuver?.sign?.branches, maneuver?.beginStreetName, maneuver?.streetName, maneuver?.roadName, maneuver?.sign?.toward);

/** The exit to take, and where to; what is already told as the road isn't repeated. */
export function getNavigationSignText(maneuver: Guided | null | undefined, translate: (key: string) => string): string {
  const { maneuverType, roundaboutExitCount, sign } = maneuver ?? {};
  const isRoundabout = getNavigationManeuverIcon(maneuverType) === 'roundabout-right';
  const exit = getNavigationRoadLabel(sign?.exits) || (isRoundabout && roundaboutExitCount);
  const toward = getNavigationRoadLabel(sign?.toward);
  const parts = [
    exit && `${translate('activeRide.nav.exitNumber')} ${exit}`,
    toward !== getUpcomingNavigationRoadLabel(maneuver) && toward,
  ];
  return parts.filter(Boolean).join(' · ');
}

type Progress = {
  readonly maneuvers: readonly Guided[];
  readonly progressMeters: number;
  /** How far it is to each place of the route's line. */
  readonly cumulativeDistancesMeters: readonly number[];
};

/** The road on which somebody is who has come so far; empty when nobody can say. */
export function selectCurrentManeuverRoadLabel({ maneuvers, progressMeters: progress, cumulativeDistancesMeters: along }: Progress): string {
  const known = maneuvers.map(maneuver => ({ maneuver, from: along[maneuver.beginShapeIndex ?? -1] ?? NaN }));
  if (!(progress >= 0 && progress < Infinity) || !known.every(({ from }) => Number.isFinite(from))) return '';
  const begun = known.filter(({ from }) => from <= progress).toSorted((one, other) => one.from - other.from);
  const current = begun.at(-1)?.maneuver;
  const isPast = current?.endShapeIndex !== undefined && !(progress <= along[current.endShapeIndex]!);
  return isPast ? '' : getStructuredNavigationRoadLabel(current);
}

type Following = { readonly distanceMeters?: number } & Pick<Guided, 'maneuverType'>;
const isWithin = (metres: number | undefined, most: number) => metres !== undefined && metres >= 0 && metres <= most;

/** The maneuver that comes so soon after a close one that both have to be shown. */
export function selectFollowingNavigationManeuver<Each extends Following>(
  maneuvers: readonly Each[],
  current: Each | null | undefined,
  distance: number,
): Each | null {
  if (!current || !isWithin(distance, 250) || !isWithin(current.distanceMeters, 150)) return null;
  const at = maneuvers.indexOf(current);
  const next = at < 0 ? undefined : maneuvers[at + 1];
  return next && !beginnings.includes(Number(next.maneuverType ?? 0)) ? next : null;
}
