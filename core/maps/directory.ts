/*
 * Builds the directory of a market from one shared plan: its public places, a map bundle, ways
 * between places, and what a scanned label stands for. Ids are worked out from the market and a
 * key whenever they are needed, so what one answer hands out can be matched by a later request
 * without being stored. The bundle and the guidance both take their stops and steps from
 * `network`, which adds the stalls of the business that asks. Requests for a way have to name the
 * present revisions, or they are refused.
 */
import { type Language, textIn } from '../../src/base/texts';
import type { Market } from '../../src/runtime/records';
import { publicLocationCode } from '../../src/runtime/publicLocation';
import { sha256 } from '../digest';
import { pointFor, points } from '../market/businesses';
import { languageOf } from '../language';
import { called, demoId } from '../market/goods';
import { demoMarkets, marketIn, marketName } from '../market/places';
import { ask, type Operation, pageAfter, read } from '../operation';
import { type Asker, own } from '../own';
import { refuse } from '../router';
import { marketPlan, marketSteps, type PlanRow, stallOf, type Step } from './marketPlan';
import { plane, type Spot } from './plane';

/** The directory was last changed then. */
const revisions = { directory_revision: demoMarkets.keldora.revision, topology_revision: 2 };
/**
 * Looked up with `includes`, which compares objects and not ids: `marketIn` has to give back these
 * very ones, or a market counts as not mapped.
 */
const mapped: readonly Market[] = [demoMarkets.keldora, demoMarkets.norvela];

/**
 * The market's id is part of the text, because all mapped markets share one plan and the same key
 * would otherwise stand for a place in each of them.
 */
const idOf = (market: Market, key: string) => demoId(`${market.id} ${key}`);
/**
 * The mean of the corners, each counted once: a line from [0, 0] to [4, 2] gives [2, 1]. A point
 * is its own middle. An empty shape would divide by zero.
 */
const middle = ({ shape }: PlanRow): Spot => {
  const spots = 'point' in shape ? [shape.point] : 'line' in shape ? shape.line : shape.area;
  const mean = (axis: 0 | 1) => spots.reduce((sum, spot) => sum + spot[axis], 0) / spots.length;
  return [mean(0), mean(1)];
};

function featureOf(market: Market, { key, kind, names, shape, direction, verified = false }: PlanRow, language: Language = 'en') {
  const { point, line, area } = plane(market);
  return {
    id: idOf(market, key),
    kind,
    label: textIn(names, language),
    display_names: called(names).names,
    public_direction: textIn(direction, language),
    geometry: 'point' in shape ? point(shape.point) : 'line' in shape ? line(shape.line) : area(shape.area),
    source: { field_verified: verified, attribution: 'ZUNA DEMO' },
  };
}

/** The public places of a market, as its directory lists them. */
export const placesOf = (market: Market, language?: Language) =>
  mapped.includes(market) ? marketPlan.map(row => featureOf(market, row, language)) : [];

/**
 * The steps name places by key, and each end is taken once however many steps meet there. Every
 * key has to be in the plan: a missing one would fail as soon as its middle is worked out.
 */
const planned = [...new Set(marketSteps.flatMap(([one, other]) => [one, other]))].map(key => marketPlan.find(row => row.key === key)!);

/** Whoever asks for a business sees its own stalls as well. */
type Asked = Operation<'{market}'> & Asker;

/** The ways through a market, and where they begin and end: at places of its plan, and at a business's own stalls. */
function network(request: Asked, market: Market) {
  // Only the asker's own points, and of those only the ones in this market.
  const stalls = own(request, points).flatMap(point => (point.market_id === market.id ? [pointFor(request, point)] : []));
  const stops = [
    ...stalls.map(point => ({ key: point.id, feature: idOf(market, point.id), label: point.label, spot: stallOf(point).spot })),
    ...planned.map(row => ({ key: row.key, feature: idOf(market, row.key), label: textIn(row.names, languageOf(request)), spot: middle(row) })),
  ];
  // Each stall hangs on the network by a single step to the place it is near. That place has to be
  // an end of some market step, or it is no stop and the walk in `guidance` can't name it. The
  // step has no fourth part, so it also stays open to whoever needs room.
  const steps = [...marketSteps, ...stalls.map((point): Step => [point.id, stallOf(point).near, ['A few steps past the neighbours', 'Пара шагов от соседних мест', 'Чанд қадам аз ҳамсояҳо', 'A unos pasos de los vecinos', 'Qo‘shnilardan bir necha qadam']])];
  // The word `node` keeps the id of a stop apart from the id of the feature that stands at the
  // same key.
  return { stalls, stops: stops.map(stop => ({ ...stop, id: idOf(market, `node ${stop.key}`) })), steps };
}

function contentOf(request: Asked, market: Market) {
  // Without a member there is no business, and the content is marked as the public projection.
  const business_id = request.member?.business_id ?? null;
  const { stalls, stops, steps } = network(request, market);
  const ownFeatures = stalls.map(point => ({
    id: idOf(market, point.id),
    kind: 'TRADING_POINT',
    label: point.label,
    trading_point_id: point.id,
    public_direction: point.current_location?.location_description,
    geometry: plane(market).point(stallOf(point).spot),
    source: { field_verified: true, attribution: 'ZUNA DEMO' },
  }));
  return {
    format_version: 1,
    market_id: market.id,
    ...revisions,
    private_work_data: false,
    catalogue_included: false,
    projection: business_id ? 'SELLER_OWN_ONLY' : 'PUBLIC_INFRASTRUCTURE',
    business_id,
    features: [...placesOf(market, languageOf(request)), ...ownFeatures],
    nodes: stops.map(({ id, feature, label }) => ({ id, feature_id: feature, label })),
    edges: steps.map(([one, other]) => ({
      id: idOf(market, `${one} ${other}`),
      from_node: idOf(market, `node ${one}`),
      to_node: idOf(market, `node ${other}`),
    })),
    closures: [],
  };
}

function bundle(request: Asked) {
  const market = marketIn(request.at.market);
  if (!mapped.includes(market)) return { market_id: market.id, state: 'MAP_NOT_CONFIGURED' };
  // Written as text once: the digest and the size below hold for exactly this string. The size is
  // in bytes, which are more than the characters as soon as a name is in Cyrillic.
  const content_json = JSON.stringify(contentOf(request, market));
  const { name, names, country_code } = market;
  return {
    market_id: market.id,
    ...revisions,
    content_json,
    content_sha256: sha256(content_json),
    byte_size: Buffer.byteLength(content_json),
    server_as_of: new Date().toISOString(),
    generation: sha256(`${market.id} ${request.member?.business_id} ${languageOf(request)}`),
    state: 'CURRENT_DIRECTORY_SNAPSHOT',
    authorizes_handoff: false,
    authorizes_arrival: false,
    market: { name, display_names: names, country_code },
    feature_states: Object.fromEntries(marketPlan.flatMap(({ key, state }) => (state ? [[idOf(market, key), { state }]] : []))),
    attribution: ['ZUNA DEMO'],
  };
}

/** The way with the fewest steps, over those that are wide enough. */
function findWay(from: string, to: string, steps: readonly Step[]): readonly Step[] | undefined {
  // A map's loop also reaches entries that are added while it runs, so this one map is both the
  // queue and the record of what was reached. Places come up in the order of their distance, and
  // the first way to a place is kept. With steps A–B, B–C and A–C, C is reached from A by one
  // step, and the way over B is dropped.
  const ways = new Map<string, readonly Step[]>([[from, []]]);
  for (const [place, way] of ways)
    for (const step of steps) {
      // A step can be walked from either end; undefined means that it doesn't touch this place.
      const next = step[0] === place ? step[1] : step[1] === place ? step[0] : undefined;
      if (next && !ways.has(next)) ways.set(next, [...way, step]);
    }
  // An empty list when both ends are the same place, undefined when no step leads there.
  return ways.get(to);
}

/**
 * In metres, as `required_width_m` is. Exactly 1.2 still passes everywhere on foot; 1.3 leaves the
 * narrow steps out.
 */
const narrow = 1.2;

function guidance(request: Asked) {
  const { at, body } = request;
  const market = marketIn(at.market);
  const { directory_revision, topology_revision, from_node, to_node, mode, required_width_m } = body;
  // Compared strictly: a revision sent as text is refused like an old one.
  const isCurrent = directory_revision === revisions.directory_revision && topology_revision === revisions.topology_revision;
  if (!isCurrent) return refuse(409, 'map_topology_changed');
  const { stops, steps } = network(request, market);
  const [from, to] = [from_node, to_node].map(node => stops.find(({ id }) => id === node));
  if (!from || !to) return refuse(422, 'map_node_unknown');
  // Any mode but `WALK`, a missing one too, keeps to the wide steps.
  const needsRoom = mode !== 'WALK' || Number(required_width_m ?? 0) > narrow;
  const way = findWay(from.key, to.key, needsRoom ? steps.filter(step => !step[3]) : steps);
  const passed = [from];
  const told = way?.map(([one, other, along]) => {
    // A step is stored in one direction but may be walked in the other, so the next stop is
    // whichever end isn't the last one passed. For a step from A to B reached at B, that is A.
    const next = stops.find(({ key }) => key === (passed.at(-1)!.key === one ? other : one))!;
    passed.push(next);
    return { edge_id: idOf(market, `${one} ${other}`), direction: `${textIn(along, languageOf(request))} → ${next.label}` };
  });
  // Without a way there are no steps, and the coordinates hold just the place where one stands.
  // From a place to itself the path is verified and has no steps either.
  return {
    market_id: market.id,
    ...revisions,
    route_is_business_authority: false,
    state: way ? 'VERIFIED_PATH' : 'LANDMARK_ONLY',
    steps: told ?? [],
    coordinates: passed.map(({ spot }) => plane(market).position(spot)),
  };
}

/** What a label of a public place says, in the market where it is expected or in any. */
export function publicPlace(label: unknown, language: Language, expected?: string) {
  // Whatever the reader of codes throws, for a malformed label or for one of another market than
  // expected, becomes the same 422.
  const code = (() => {
    try {
      return publicLocationCode(String(label), expected);
    } catch {
      return refuse(422, 'location_code_invalid');
    }
  })();
  const market = marketIn(code.market);
  // An id can't be turned back into a key, so each row's id is worked out and compared.
  const row = marketPlan.find(({ key }) => idOf(market, key) === code.id);
  // The label of a market as a whole has no row in the plan. It goes on without a feature, and the
  // answer falls back on the market's own name and address.
  if (code.kind !== 'MARKET' && !row) return refuse(404, 'location_unknown');
  const feature = row && featureOf(market, row, language);
  return {
    status: 'PUBLIC_LOCATION_GUIDANCE_ONLY',
    mutation_performed: false,
    location: {
      market_id: market.id,
      object_id: code.id,
      object_type: code.kind,
      directory_revision: revisions.directory_revision,
      server_as_of: new Date().toISOString(),
      name: feature?.label ?? marketName(market, language),
      market_name: marketName(market, language),
      address_text: row ? textIn(row.direction, language) : market.address,
      availability: { state: row?.state ?? 'UNKNOWN' },
      geometry: feature?.geometry ?? null,
      feature: feature && { id: feature.id },
      authorizes_membership: false,
      authorizes_arrival: false,
      authorizes_handoff: false,
      authorizes_payment: false,
      stock_changed: false,
    },
  };
}

/** The directories of markets: what is where, how to walk there, and the labels on its public places. */
export const directories = [
  read('/markets/{market}/map-features', request => {
    const { at, query } = request;
    const market = marketIn(at.market);
    const as_of = new Date().toISOString();
    // A market that isn't mapped gets an empty page here and no refusal, as `placesOf` lists
    // nothing for it.
    return { market_id: market.id, directory_revision: market.revision, server_as_of: as_of, ...pageAfter(placesOf(market, languageOf(request)), query) };
  }),
  read('/markets/{market}/map-bundle', bundle),
  read('/businesses/{business}/markets/{market}/map-bundle', 'points_view', bundle),
  ask('/markets/{market}/map-guidance', guidance),
  ask('/businesses/{business}/markets/{market}/map-guidance', 'points_view', guidance),
  ask('/markets/{market}/location-code/resolve', request =>
    publicPlace(request.body['raw_code'], languageOf(request), marketIn(request.at.market).id),
  ),
];
