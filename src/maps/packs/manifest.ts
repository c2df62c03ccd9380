import { ensure } from '../../base/failure';
import { isObject } from '../../base/json';
import { isSafeAddress } from '../../session/profile';
import { normalizeCountryCode } from '../context';

/** One file that a pack is downloaded as. What a server writes is checked where it is used. */
export type MapArtifact = {
  readonly download_url?: string;
  readonly size_bytes?: number;
  readonly sha256?: string;
  readonly available?: boolean;
  readonly id?: string;
  readonly version?: string;
  readonly order?: number;
};

type MapChunk = MapArtifact & {
  readonly required?: boolean;
  readonly included_in_bootstrap?: boolean;
  readonly pack_type?: string;
};

export type RoutingGraph = MapArtifact & {
  readonly region?: string;
  readonly chunk_ids?: readonly string[];
  readonly required_for_bootstrap?: boolean;
};

type RegionalPack = {
  readonly id?: string;
  readonly chunk_ids?: readonly string[];
  readonly order?: number;
  readonly routing_graph?: RoutingGraph;
};

/** What the core service offers for a country: the archive of the whole pack, or its chunks, and routing graphs. */
export type MapPackManifest = MapArtifact & {
  /** Why there is nothing to read. */
  readonly error?: string;
  readonly country_code?: string;
  readonly source_status?: string;
  readonly source_provenance?: string | object;
  readonly chunks?: readonly MapChunk[];
  readonly bootstrap_chunk_ids?: readonly string[];
  readonly whole_country_pack?: { readonly chunk_ids?: readonly string[] };
  readonly regional_packs?: readonly RegionalPack[];
  readonly routing_graph?: RoutingGraph & { readonly regions?: readonly RoutingGraph[] };
};

export const trimmed = (value: unknown): string => (typeof value === 'string' ? value.trim() : '');
const listOf = <Row extends object>(value: readonly Row[] | undefined): readonly Row[] =>
  Array.isArray(value) ? value.filter((row: Row) => isObject(row)) : [];
const byOrder = (one: MapArtifact, other: MapArtifact) => orderOf(one) - orderOf(other);
const orderOf = ({ order }: MapArtifact) => (Number.isFinite(order) ? Number(order) : 0);

/** Ids without blanks around them, each once. */
export const normalizeChunkIdList = (ids: unknown): readonly string[] =>
  Array.isArray(ids) ? [...new Set(ids.map(trimmed).filter(Boolean))] : [];

/** The country of a catalogue, or of a text. */
export function assertMapPackCountry(value: string | MapPackManifest | undefined | null): string {
  const country = normalizeCountryCode(isObject(value) ? value['country_code'] : value);
  ensure(country, 'map_pack_country_context_invalid');
  return country;
}

const hasProductionProvenance = (provenance: unknown) =>
  isObject(provenance) ? Object.keys(provenance).length > 0 : trimmed(provenance) !== '';

const addressOf = (text: string) => (URL.canParse(text) ? new URL(text) : undefined);

/** Refuses a file that isn't known to come from the core service, reviewed, with its size and digest. */
export function validateProductionMapPackArtifactContract(manifest: MapPackManifest, artifact: MapArtifact, core: string): void {
  ensure(trimmed(manifest.source_status).toLowerCase() === 'production_trusted', 'map_artifact_source_not_production_trusted');
  ensure(hasProductionProvenance(manifest.source_provenance), 'map_artifact_provenance_missing');
  const address = trimmed(artifact.download_url);
  ensure(isSafeAddress(address.toLowerCase()), 'map_artifact_https_required');
  const [file, service] = [addressOf(address), addressOf(core)];
  ensure(file && service, 'map_artifact_url_invalid');
  ensure(file.origin === service.origin && file.pathname.startsWith('/api/map-pack/'), 'map_artifact_core_origin_required');
  const size = Number(artifact.size_bytes);
  ensure(Number.isSafeInteger(size) && size > 0, 'map_artifact_size_invalid');
  ensure(/^[\da-f]{64}$/i.test(trimmed(artifact.sha256)), 'map_artifact_sha256_invalid');
}

const isFirst = ({ included_in_bootstrap, pack_type }: MapChunk) => included_in_bootstrap === true || pack_type === 'bootstrap';

/** The chunks that a first install needs. */
export function getBootstrapMapPackChunkIds({ bootstrap_chunk_ids, chunks }: MapPackManifest): readonly string[] {
  const named = normalizeChunkIdList(bootstrap_chunk_ids);
  return named.length ? named : listOf(chunks).filter(isFirst).map(({ id }) => trimmed(id)).filter(Boolean);
}

export function getWholeCountryMapPackChunkIds({ whole_country_pack, regional_packs }: MapPackManifest): readonly string[] {
  const whole = normalizeChunkIdList(whole_country_pack?.chunk_ids);
  return whole.length ? whole : normalizeChunkIdList(listOf(regional_packs).flatMap(({ chunk_ids }) => chunk_ids ?? []));
}

/** The chunks to install, in their order: those asked for and those of a first install, or else all that are required. */
export function selectChunks(manifest: MapPackManifest, asked: readonly string[]): readonly (MapChunk & { id: string })[] {
  const wanted = new Set([...asked, ...getBootstrapMapPackChunkIds(manifest)]);
  return listOf(manifest.chunks)
    .filter((chunk): chunk is MapChunk & { id: string } => Boolean(chunk.id && chunk.available === true && chunk.download_url))
    .filter(({ id, required }) => (wanted.size ? wanted.has(id) : required !== false))
    .toSorted(byOrder);
}

const graphKey = ({ version, id, region, download_url }: RoutingGraph) =>
  `${trimmed(version) || 'latest'}:${id || region || download_url}`;

/** The graphs of a country's regions, each once. */
export function getRegionalRoutingGraphArtifacts({ regional_packs, routing_graph }: MapPackManifest): readonly RoutingGraph[] {
  const ofPacks = listOf(regional_packs).flatMap(({ id, chunk_ids, order, routing_graph: graph }) => {
    if (!isObject(graph)) return [];
    const own = graph as RoutingGraph;
    const chunks = own.chunk_ids?.length ? own.chunk_ids : chunk_ids;
    return [{ ...own, id: own.id || id, region: own.region || id, chunk_ids: chunks, order: own.order ?? order }];
  });
  const graphs = [...ofPacks, ...listOf(routing_graph?.regions)].toSorted(byOrder);
  return graphs.filter((graph, index) => graphs.findIndex(first => graphKey(first) === graphKey(graph)) === index);
}

const isUsable = (graph: RoutingGraph | undefined): graph is RoutingGraph =>
  graph?.available === true && Boolean(graph.download_url);

/** The graphs that go with some chunks: that of the country, or those of the regions in which the chunks lie. */
export function pickRoutingGraphArtifacts(manifest: MapPackManifest, chunkIds: readonly string[] = []): readonly RoutingGraph[] {
  if (isUsable(manifest.routing_graph)) return [manifest.routing_graph];
  const regional = getRegionalRoutingGraphArtifacts(manifest).filter(isUsable);
  const first = regional.filter(graph => graph.required_for_bootstrap);
  const near = chunkIds.length
    ? regional.filter(graph => normalizeChunkIdList(graph.chunk_ids).some(id => chunkIds.includes(id)))
    : first;
  return near.length ? near : [...first, ...regional].slice(0, 1);
}
