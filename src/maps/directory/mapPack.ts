/*
 * Checks a market directory that arrives as unknown data and opens it into its content. The header
 * comes first: known keys, market, revisions, size and digest. Only then is the sealed JSON
 * parsed, compared with the header and the scope asked for, and its rows checked, in the order
 * features, nodes, edges, closures, since later rows refer to the ids of earlier ones. Each rule
 * throws when broken, so a caller gets the complete content or an error.
 */
import { isCount } from '../../base/count';
import { ensure } from '../../base/failure';
import { isDigest } from '../../base/ids';
import { type Fields, fieldsOf, isObject } from '../../base/json';
import { flag, json, listOf, mapOf, maybe, number, type Of, record, type Schema, text } from '../../base/schema';
import { utf8Size } from '../../base/texts';
import { usable } from '../../runtime/answers';
import { Names } from '../../runtime/records';
import type { MapFeature } from '../views';

/** What the card reads of a place; the rest of it is only checked for what may not be there. */
const Feature = record({
  id: text,
  kind: text,
  label: text,
  display_names: maybe(Names),
  address_text: maybe(text),
  public_direction: maybe(text),
  geometry: maybe(json) as Schema<MapFeature['geometry']>,
  source: maybe(record({ field_verified: maybe(flag), attribution: maybe(text) })),
});
export type DirectoryFeature = Of<typeof Feature>;

/** The directory of a market: its places, and the network of ways between them. */
export type MarketMapPackContent = {
  readonly features: readonly DirectoryFeature[];
  /**
   * `feature_id` names a row of `features`, which validateMapPack makes sure of. Edges and
   * closures are checked as well but aren't part of this type.
   */
  readonly nodes: readonly { readonly id: string; readonly feature_id: string; readonly label: string }[];
};

const MarketMapPackSchema = record({
  market_id: text,
  directory_revision: number,
  topology_revision: number,
  content_json: text,
  content_sha256: text,
  byte_size: number,
  server_as_of: text,
  generation: text,
  state: text,
  next_validity_boundary: maybe(text),
  market: maybe(record({ country_code: maybe(text) })),
  feature_states: maybe(mapOf(record({ state: text }))),
  attribution: maybe(listOf(text)),
});
/** That directory as the server sends it: sealed, and what is known of it now. */
export type MarketMapPack = Of<typeof MarketMapPackSchema>;

/** Whose directory is read: the public one of a market, or that of a business with its own points. */
export type MapScope = { readonly market: string; readonly business?: string };

/**
 * A closed list: one header field outside it refuses the whole pack, so a field new to the
 * server's answer has to be added here first.
 */
const headerKeys =
  'market_id directory_revision topology_revision content_json content_sha256 byte_size server_as_of generation ' +
  'next_validity_boundary state authorizes_handoff authorizes_arrival market feature_states attribution limits';
/**
 * Matches whole keys in exactly this case, so 'stock' is refused and 'Stock' is not.
 */
const privateKey =
  /^(anchor|vehicle_anchor|car_hint|stock|private_cost|package_photo|assignment_id|task_id|user_position|bin_id|facility_id)$/;
/**
 * Matches in any case, so 'Token' is refused like 'token'.
 */
const secretKey = /^(token|password|authorization|cookie)$/i;

/**
 * Counted in UTF-8 bytes of the sealed text, not in letters.
 */
const largestContent = 2097152;
const mostRevisions = 2147483647;
const longestName = 200;
/**
 * A list longer than this refuses the pack; it isn't cut short.
 */
const largest = { features: 500, nodes: 512, edges: 2048, closures: 200 } as const;
const states = ['OPEN_VERIFIED', 'CLOSED', 'UNKNOWN'];
const anyUuid = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i;

/**
 * Undefined stands for no list or too long a list. An empty list passes, because [] is truthy
 * where the results are tested together.
 */
const rowsUpTo = (most: number, value: unknown): readonly Fields[] | undefined =>
  Array.isArray(value) && value.length <= most ? value.map(fieldsOf) : undefined;
const isName = (value: unknown) => typeof value === 'string' && value.length <= longestName;
/**
 * Zero and an empty string count as set; just undefined, null and false do not.
 */
const isSet = (value: unknown) => value !== undefined && value !== null && value !== false;

/**
 * Goes into arrays too, as Object.entries gives their indexes as keys. A string isn't opened, so
 * the sealed text inside the header goes unsearched, and the parsed content has to be passed
 * separately.
 */
const holdsPrivate = (value: unknown): boolean =>
  typeof value === 'object' &&
  value !== null &&
  Object.entries(value).some(([key, inner]) => privateKey.test(key) || secretKey.test(key) || holdsPrivate(inner));

/** Rows whose ids are right and each there once; gives the ids. */
function idsOf(rows: readonly Fields[], isRight: (row: Fields) => boolean, code: string): ReadonlySet<unknown> {
  const ids = new Set<unknown>();
  for (const row of rows) {
    // A missing id becomes the text 'undefined' and fails the pattern. isRight is asked last, so
    // it sees just rows whose id is well formed and new.
    ensure(anyUuid.test(String(row['id'])) && !ids.has(row['id']) && isRight(row), code);
    ids.add(row['id']);
  }
  return ids;
}

/**
 * Besides name and country_code, display_names is the one key allowed: { name: 'M', country_code:
 * 'TJ' } passes, while 'tj' or any further key fails.
 */
const isMarket = (market: unknown) => {
  const { name, country_code, ...others } = fieldsOf(market);
  const isPlain = Object.keys(others).every(key => key === 'display_names');
  return isPlain && isName(name) && /^[A-Z]{2}$/.test(String(country_code));
};

/** Opens a directory, once everything in it is as it must be: whole, of this market, and without anything private. */
export async function validateMapPack(
  wire: unknown,
  { market, business }: MapScope,
  hash: (text: string) => Promise<string>,
): Promise<MarketMapPackContent> {
  const head = fieldsOf(wire);
  const isKnown = isObject(wire) && Object.keys(wire).every(key => headerKeys.split(' ').includes(key));
  ensure(isKnown, 'MAP_PACK_UNKNOWN_OR_PRIVATE_HEADER');

  const { content_json: sealed, content_sha256, directory_revision, topology_revision } = head;
  // The size is compared in bytes: a text 'Зал' counts 6, not 3. The typeof test has to precede
  // both utf8Size calls, and it also makes `sealed` a string for the hashing and parsing below.
  const isBound =
    head['state'] === 'CURRENT_DIRECTORY_SNAPSHOT' &&
    head['market_id'] === market &&
    isCount(directory_revision, 1, mostRevisions) &&
    isCount(topology_revision, 1, mostRevisions) &&
    isDigest(content_sha256) &&
    isDigest(head['generation']) &&
    head['authorizes_handoff'] === false &&
    head['authorizes_arrival'] === false &&
    typeof sealed === 'string' &&
    utf8Size(sealed) <= largestContent &&
    utf8Size(sealed) === head['byte_size'] &&
    Number.isFinite(Date.parse(String(head['server_as_of'])));
  ensure(isBound, 'MAP_PACK_BINDING_OR_SIZE_INVALID');
  // Stands before JSON.parse, so text that doesn't match its digest isn't parsed at all.
  ensure((await hash(sealed)) === content_sha256, 'MAP_PACK_CORRUPTED');
  ensure(head['market'] == null || isMarket(head['market']), 'MAP_PACK_MARKET_METADATA_INVALID');

  const content = fieldsOf(JSON.parse(sealed));
  const features = rowsUpTo(largest.features, content['features']);
  const nodes = rowsUpTo(largest.nodes, content['nodes']);
  const edges = rowsUpTo(largest.edges, content['edges']);
  const closures = rowsUpTo(largest.closures, content['closures']);
  // The digest covers the sealed text and not the header, so market and revisions must agree in
  // both. Without a business, business_id has to be null itself: a missing field is undefined and
  // fails. With one, the projection and the id must both be that seller's.
  const isOurs =
    content['format_version'] === 1 &&
    content['market_id'] === market &&
    content['directory_revision'] === directory_revision &&
    content['topology_revision'] === topology_revision &&
    content['private_work_data'] === false &&
    content['catalogue_included'] === false &&
    content['projection'] === (business ? 'SELLER_OWN_ONLY' : 'PUBLIC_INFRASTRUCTURE') &&
    content['business_id'] === (business ?? null);
  ensure(isOurs && features && nodes && edges && closures, 'MAP_PACK_PROJECTION_INVALID');
  ensure(!holdsPrivate(content) && !holdsPrivate(head), 'MAP_PACK_PRIVATE_CONTENT');

  // A schema gives undefined when the row fits, so `=== undefined` is the passing case. A trading
  // point is accepted only when the directory of a business was asked for.
  const isFeature = (row: Fields) =>
    isName(row['label']) &&
    Feature(row) === undefined &&
    !isSet(row['archived']) &&
    (business !== undefined || !isSet(row['trading_point_id'])) &&
    !isSet(fieldsOf(row['source'])['reference']);
  const places = idsOf(features, isFeature, 'MAP_PACK_FEATURE_SCOPE_INVALID');
  // A level, where given, is itself a row of `features`, so it is looked up among the same ids.
  const isNode = (row: Fields) => places.has(row['feature_id']) && (!isSet(row['level_id']) || places.has(row['level_id']));
  const stops = idsOf(nodes, isNode, 'MAP_PACK_NODE_SCOPE_INVALID');
  // Both ends must be known stops, but they may be the same one.
  const isEdge = (row: Fields) =>
    stops.has(row['from_node']) && stops.has(row['to_node']) && !isSet(row['service_only']) && !isSet(row['source_reference']);
  const ways = idsOf(edges, isEdge, 'MAP_PACK_EDGE_SCOPE_INVALID');
  // A closure may name a place or an edge, but not a stop. Its own id isn't looked at.
  const isClosure = ({ feature_id, source }: Fields) =>
    (places.has(feature_id) || ways.has(feature_id)) && !isSet(fieldsOf(source)['reference']);
  ensure(closures.every(isClosure), 'MAP_PACK_CLOSURE_SCOPE_INVALID');
  // The keys of feature_states are ids of features, so a state for an edge or a stop refuses the
  // pack.
  const isState = ([id, value]: [string, unknown]) => places.has(id) && states.includes(String(fieldsOf(value)['state']));
  ensure(Object.entries(fieldsOf(head['feature_states'])).every(isState), 'MAP_PACK_FEATURE_STATE_SCOPE_INVALID');
  // Runs last, so the rules above report their own codes first; it still catches the wrong type in
  // a field they don't look at, such as an attribution that is no list.
  usable(MarketMapPackSchema, wire);
  return content as MarketMapPackContent;
}
