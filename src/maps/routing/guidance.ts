import { isCount } from '../../base/count';
import { type Fields, fieldsOf, isObject } from '../../base/json';
import { rowsOf } from '../../base/lenient';
import { as, listOf, maybe, record, when } from '../../base/schema';
import { pickBestStreetName } from './names';

const longestText = 2048;
const mostTexts = 4;
const mostLanes = 10;

/** The ways that an arrow on a lane shows, a bit for each. */
const directions = when<number>(value => isCount(value, 0, 2047));
const Lane = record({ directions, valid: maybe(directions), active: maybe(directions) });

export type ManeuverLane = { readonly directions: number; readonly valid?: number; readonly active?: number };

/** All lanes or none: with one of them wrong, nobody knows which is which. */
function lanesIn(value: unknown): readonly ManeuverLane[] | null {
  const lanes = as(listOf(Lane), value) ?? [];
  if (!lanes.length || lanes.length > mostLanes) return null;
  return lanes.map(({ directions, valid, active }) => ({ directions, valid: valid ?? undefined, active: active ?? undefined }));
}

const textsIn = (list: unknown): readonly string[] =>
  rowsOf(list)
    .filter(text => typeof text === 'string')
    .filter(text => text && text.length <= longestText)
    .slice(0, mostTexts);

const signIn = (sign: unknown) =>
  isObject(sign) ? { exits: textsIn(sign['exits']), branches: textsIn(sign['branches']), toward: textsIn(sign['toward']) } : null;

// oxlint-disable-next-line no-control-regex -- These can't be spoken.
const unspeakable = /[\0-\x08\x0b\x0c\x0e-\x1f]/;

/** What is said aloud, and when. */
function readVerbalInstructions(value: unknown) {
  const said = fieldsOf(value);
  const cue = (name: string) => {
    const text = typeof said[name] === 'string' ? said[name].trim() : '';
    return text && text.length <= longestText && !unspeakable.test(text) ? text : null;
  };
  const cues = { alert: cue('alert'), before: cue('before'), after: cue('after'), depart: cue('depart'), arrive: cue('arrive') };
  const { multiCue } = said;
  return Object.values(cues).some(Boolean) ? { ...cues, multiCue: typeof multiCue === 'boolean' ? multiCue : null } : null;
}

export type TypedManeuverGuidance = ReturnType<typeof normalizeTypedManeuverGuidance>;

/** What a maneuver says of streets, signs, lanes and arrows, each part checked. Its shape indices point into a line of so many places. */
export function normalizeTypedManeuverGuidance(maneuver: Fields, places: number) {
  const shapeIndex = (name: string) => (isCount(maneuver[name], 0, places - 1) ? maneuver[name] : undefined);
  const text = (name: string) => (typeof maneuver[name] === 'string' ? maneuver[name] : '');
  const { maneuverType: type, roundaboutExitCount: exit } = maneuver;
  return {
    beginShapeIndex: shapeIndex('beginShapeIndex'),
    endShapeIndex: shapeIndex('endShapeIndex'),
    maneuverType: typeof type === 'number' || typeof type === 'string' ? type : null,
    modifier: text('modifier'),
    direction: text('direction'),
    streetName: pickBestStreetName(maneuver['streetName']),
    roadName: pickBestStreetName(maneuver['roadName']),
    beginStreetName: pickBestStreetName(maneuver['beginStreetName']),
    sign: signIn(maneuver['sign']),
    roundaboutExitCount: isCount(exit, 1) ? exit : null,
    lanes: lanesIn(maneuver['lanes']),
    verbalInstructions: readVerbalInstructions(maneuver['verbalInstructions']),
  };
}
