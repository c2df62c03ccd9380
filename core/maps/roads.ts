import { lineAhead, type LonLat, metresAlong } from '../../src/base/earth';
import { parseObject } from '../../src/base/json';
import { as, listOf, number, record } from '../../src/base/schema';
import { type Language, type Texts, textIn } from '../../src/base/texts';
import { languageIn } from '../language';
import { demoMarkets } from '../market/places';
import { type Body, refuse, route } from '../router';
import { plane } from './plane';
import { spotsOf, stopNear, turnsRight, wayBetween } from './streets';

/** In metres: whoever is farther from all streets isn't in the town. */
const farthest = 500;
const mostLocations = 10;
/** Kilometres in an hour. */
const speeds = { auto: 30, pedestrian: 5 };

/** What to do, as the format of routes numbers it and as people say it. */
const directions = {
  start: { type: 1, texts: ['Go along', 'Двигайтесь прямо', 'Ҳаракат кунед', 'Sigue por', 'To‘g‘ri yuring'] },
  right: { type: 10, texts: ['Turn right', 'Поверните направо', 'Ба рост гардед', 'Gira a la derecha', 'O‘ngga buriling'] },
  left: { type: 15, texts: ['Turn left', 'Поверните налево', 'Ба чап гардед', 'Gira a la izquierda', 'Chapga buriling'] },
  arrive: { type: 4, texts: ['You have arrived', 'Вы на месте', 'Шумо расидед', 'Has llegado', 'Yetib keldingiz'] },
} satisfies Readonly<Record<string, { readonly type: number; readonly texts: Texts }>>;

type Part = { readonly turn: 'start' | 'right' | 'left'; readonly names: Texts; readonly begin: number; readonly end: number };
/** A line along streets, and which part of it belongs to which. */
type Road = { readonly line: readonly LonLat[]; readonly parts: readonly Part[] };

/** The way from one place to another in the same town; none where there is no street. */
export function roadBetween(from: LonLat, to: LonLat): Road | undefined {
  for (const market of Object.values(demoMarkets)) {
    const { position, spot } = plane(market);
    const [start, end] = [stopNear(spot(from)), stopNear(spot(to))];
    // Nobody is anywhere near at a place without end.
    if (!(Math.max(start.away, end.away) <= farthest)) continue;
    const line: LonLat[] = [];
    const parts = wayBetween(start, end).map((stretch, index, way): Part => {
      const begin = Math.max(0, line.length - 1);
      line.push(...spotsOf(stretch).slice(index && 1).map(position));
      const turn = index === 0 ? 'start' : turnsRight(way[index - 1]!, stretch) ? 'right' : 'left';
      return { turn, names: stretch[0].names, begin, end: line.length - 1 };
    });
    return { line, parts };
  }
  return undefined;
}

/** A line as the format of routes writes it: what each place differs from the one before, in groups of five bits. */
export function encodedLine(line: readonly LonLat[]): string {
  const codes: number[] = [];
  let before = [0, 0];
  for (const [longitude, latitude] of line) {
    const place = [latitude, longitude].map(degrees => Math.round(degrees * 1e6));
    for (const [axis, now] of place.entries()) {
      const difference = now - before[axis]!;
      let rest = difference < 0 ? -2 * difference - 1 : 2 * difference;
      for (; rest >= 32; rest = Math.floor(rest / 32)) codes.push((rest % 32) + 32 + 63);
      codes.push(rest + 63);
    }
    before = place;
  }
  return String.fromCharCode(...codes);
}

/** The minutes in which somebody drives so many metres through a town. */
export const minutesFor = (metres: number): number => (metres * 0.06) / speeds.auto;

/** How far a way through a town is, and how long somebody drives it. */
export function driveOf(line: readonly LonLat[]) {
  const metres = metresAlong(line);
  return { distance_km: Math.round(metres / 100) / 10, duration_min: Math.ceil(minutesFor(metres)) };
}

/** Somebody drives from one place to another: where they are so many seconds later, and what is left of the way. */
export function driveBetween(from: LonLat, to: LonLat, seconds: number) {
  const { line } = roadBetween(from, to) ?? {};
  const ahead = line && (lineAhead(line, (seconds * speeds.auto) / 3.6) ?? line.slice(-1));
  if (!ahead) return undefined;
  const [lon, lat] = ahead[0]!;
  return { position: { lat, lon }, polyline: encodedLine(ahead), road_minutes: minutesFor(metresAlong(ahead)) };
}

type Told = { readonly language: Language; readonly speed: number };

function legOf({ line, parts }: Road, { language, speed }: Told) {
  const measured = (begin: number, end: number) => {
    const length = metresAlong(line.slice(begin, end + 1)) / 1000;
    return { length, time: (length / speed) * 3600 };
  };
  const maneuver = (turn: keyof typeof directions, begin: number, end: number, names?: Texts) => {
    const [said, street] = [textIn(directions[turn].texts, language), names && textIn(names, language)];
    return {
      type: directions[turn].type,
      instruction: street ? `${said}: ${street}` : said,
      street_names: street && [street],
      begin_shape_index: begin,
      end_shape_index: end,
      ...measured(begin, end),
    };
  };
  const last = line.length - 1;
  return {
    shape: encodedLine(line),
    summary: measured(0, last),
    maneuvers: [...parts.map(({ turn, begin, end, names }) => maneuver(turn, begin, end, names)), maneuver('arrive', last, last)],
  };
}

const Locations = listOf(record({ lat: number, lon: number }));

function answer({ locations, costing, language }: Body) {
  const places = (as(Locations, locations) ?? []).map(({ lat, lon }): LonLat => [lon, lat]);
  if (places.length < 2 || places.length > mostLocations) return refuse(400, 'locations_invalid');
  const told = { language: languageIn(language), speed: costing === 'pedestrian' ? speeds.pedestrian : speeds.auto };
  const legs = places.slice(1).map((to, index) => legOf(roadBetween(places[index]!, to) ?? refuse(404, 'road_unknown'), told));
  const sum = (total: 'length' | 'time') => legs.reduce((so, { summary }) => so + summary[total], 0);
  return { trip: { language: told.language, units: 'kilometers', summary: { length: sum('length'), time: sum('time') }, legs } };
}

/** The ways along the streets of the demo towns, for everybody. */
export const roads = [
  route('POST', '/routing/route', ({ body }) => answer(body)),
  route('GET', '/routing/route', ({ query }) => answer(parseObject(query['json'] ?? '') ?? refuse(400, 'body_invalid'))),
];
