/*
 * Finds, downloads and records the routing graphs that belong to a map pack. File names are
 * derived from country, version and region, so the same graph is looked for where it was once
 * stored. A download passes through the verified artifact download, is offered to the routing
 * engine, and only then enters the record of the installed pack. A catalogue may list several
 * graphs, but just one can be put to use.
 */
import { ensure, fail } from '../../base/failure';
import { normalizeCountryCode } from '../context';
import { getOfflineRoutingEngine } from '../routing';
import type { createArtifactDownloads } from './artifacts';
import type { Catalogues } from './catalogues';
import type { MapDevice } from './device';
import type { InstalledPacks } from './installed';
import {
  assertMapPackCountry,
  type MapPackManifest,
  pickRoutingGraphArtifacts,
  type RoutingGraph,
  trimmed,
} from './manifest';
import type { OfflineMaps } from './offlineMaps';
import { getCountryScopedMapPackDownloadDir } from './paths';
import { type OnProgress, mapBundleProgress, mapBundleSize } from './progress';

export type PackParts = Pick<MapDevice, 'files' | 'activeCountry'> & {
  readonly catalogues: Catalogues;
  readonly installed: InstalledPacks;
  readonly maps: OfflineMaps;
  readonly downloadVerifiedMapArtifact: ReturnType<typeof createArtifactDownloads>;
};

export type Asked = {
  readonly countryCode?: string;
  readonly version?: string;
  readonly chunkIds?: readonly string[];
  /** The catalogue that lists them, where it was just read. */
  readonly manifest?: MapPackManifest;
};

/**
 * Makes text fit for a file name: "v1/a b" becomes "v1_a_b", and empty text becomes "latest".
 */
const fileToken = (text: string) => text.replace(/[^\w.-]/g, '_') || 'latest';

/** Where the file of a graph lies, and of which version it is. */
function getRoutingGraphPathParts(country: string, { version, id, region }: RoutingGraph, fallbackVersion?: string) {
  // The graph's own version goes before the fallback. Version "v2" with id "north" gives
  // routing_graph_v2_north.bin, and without id and region routing_graph_v2.bin. Changing this
  // scheme would hide graphs stored earlier.
  const named = trimmed(version || fallbackVersion) || 'latest';
  const name = trimmed(id || region);
  const file = `routing_graph_${fileToken(named)}${name && `_${fileToken(name)}`}.bin`;
  return { version: named, localPath: `${getCountryScopedMapPackDownloadDir(country)}/${file}` };
}

export function createRoutingGraphs(parts: PackParts) {
  const { files, activeCountry, catalogues, installed, maps, downloadVerifiedMapArtifact } = parts;

  async function find(manifest: MapPackManifest, { chunkIds, countryCode, version }: Asked) {
    const picked = pickRoutingGraphArtifacts(manifest, chunkIds);
    if (!picked.length) {
      // A catalogue that lists no graph has nothing to check a file against, so the record alone
      // decides. "legacy" stands where a path would and must not be opened as one.
      const isThere = await installed.isRoutingGraphInstalled(countryCode ?? manifest.country_code);
      return isThere ? [{ localPath: 'legacy', version: version || 'latest' }] : null;
    }
    const country = assertMapPackCountry(countryCode ?? manifest);
    const found: { localPath: string; version: string }[] = [];
    for (const graph of picked) {
      const place = getRoutingGraphPathParts(country, graph, version ?? manifest.version);
      // Throws for a graph that is absent or wrong. The caller turns that into null, so one bad
      // graph discards the whole list.
      await maps.verifyDownloadedArtifact(place.localPath, manifest, graph);
      found.push(place);
    }
    return found;
  }
  /** The graphs of a catalogue that lie here, whole; none unless all do. "legacy" is one that only the record knows. */
  const findExistingRoutingGraphsForManifest = (manifest: MapPackManifest, asked: Asked = {}) =>
    find(manifest, asked).catch(() => null);

  /** Hands a graph to the engine that computes routes, where there is one and it is for where the device is. */
  async function offerToEngine(path: string, country: string, version: string): Promise<void> {
    // A graph for another country stays on disk and in the record, but the engine isn't given it.
    if (normalizeCountryCode(activeCountry()) !== country) return;
    // A refusal by the engine is ignored; the installation goes on with the file in place.
    await getOfflineRoutingEngine()?.installGraph?.(files.address(path), { version }).catch(() => undefined);
  }

  async function downloadAndActivateRoutingGraphArtifacts(
    manifest: MapPackManifest,
    artifacts: readonly RoutingGraph[],
    { countryCode, fallbackVersion }: { countryCode: string; fallbackVersion: string },
    onProgress: OnProgress,
  ): Promise<{ localPath: string; bytes: number }> {
    const total = mapBundleSize(artifacts);
    const paths: string[] = [];
    // written follows the listed sizes and drives the progress, while bytes counts what was
    // downloaded. A graph of 30 that was there already adds 30 to the first and 0 to the second.
    let [written, bytes] = [0, 0];
    for (const graph of artifacts) {
      const path = getRoutingGraphPathParts(countryCode, graph, fallbackVersion).localPath;
      const base = written;
      bytes += await downloadVerifiedMapArtifact(path, manifest, graph, progress => onProgress?.(mapBundleProgress(progress, base, total)));
      written += Number(graph.size_bytes);
      onProgress?.({ totalBytesWritten: written, totalBytesExpectedToWrite: total });
      paths.push(path);
    }
    const [localPath = fail('routing_graph_unavailable'), ...others] = paths;
    // With two graphs both files stay on disk, but the call fails before the engine or the record
    // hears of them.
    ensure(!others.length, 'native_multi_region_routing_graph_set_unavailable');
    await offerToEngine(localPath, countryCode, fallbackVersion);
    return { localPath, bytes };
  }

  return {
    findExistingRoutingGraphsForManifest,
    offerToEngine,
    downloadAndActivateRoutingGraphArtifacts,

    async isRoutingGraphInstalledForManifest(manifest: MapPackManifest, asked: Asked = {}): Promise<boolean> {
      // No listed graph is fine too, as the record then decides. Several count as not installed,
      // in line with the download, which refuses such a set.
      const isOne = pickRoutingGraphArtifacts(manifest, asked.chunkIds).length <= 1;
      return isOne && (await findExistingRoutingGraphsForManifest(manifest, asked)) !== null;
    },

    async downloadAndInstallRoutingGraphOnly({ countryCode, version, chunkIds, manifest: known }: Asked, onProgress: OnProgress) {
      const manifest = known ?? (await catalogues.offeredForVersion({ countryCode, version }));
      const country = assertMapPackCountry(manifest);
      const resolved = await catalogues.resolveRoutingGraphArtifacts(manifest, chunkIds);
      // The graph may come from another catalogue than the pack, so the version of the one that
      // lists it goes first.
      const fallbackVersion = resolved.manifest.version || version || 'latest';
      const options = { countryCode: country, fallbackVersion };
      const graph = await downloadAndActivateRoutingGraphArtifacts(resolved.manifest, resolved.artifacts, options, onProgress);
      // Read after the download, which can take long, so that the spread below carries over the
      // record as it is now.
      const info = await installed.getInstalledMapPackInfo(country);
      await installed.setInstalledMapPackInfo({
        ...info,
        countryCode: country,
        version: info.version || manifest.version || version || 'latest',
        routingGraphLocalPath: graph.localPath,
      });
      return graph;
    },
  };
}

export type RoutingGraphs = ReturnType<typeof createRoutingGraphs>;
