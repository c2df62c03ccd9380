/*
 * Installs map packs so that an interrupted run can be taken up again. A request is first joined
 * or queued by country, then the catalogue is read and its chunks are chosen; with chunks the
 * missing ones are fetched, without them the single archive. Each archive is downloaded, checked,
 * unpacked and only then recorded, and the routing graph comes after the maps. The record of
 * installed packs and the markers in the version folders are the shared state from which a later
 * run tells what is still missing.
 */
import { ensure } from '../../base/failure';
import { isCount } from '../../base/count';
import { parseObject } from '../../base/json';
import { normalizeCountryCode } from '../context';
import { offered } from './catalogues';
import type { Asked, PackParts, RoutingGraphs } from './graphs';
import { createMapInstallOwner } from './installOwner';
import {
  assertMapPackCountry,
  getBootstrapMapPackChunkIds,
  type MapArtifact,
  type MapPackManifest,
  normalizeChunkIdList,
  pickRoutingGraphArtifacts,
  selectChunks,
  trimmed,
} from './manifest';
import { archiveName, getCountryScopedMapPackDownloadDir, manifestName, markerName, versionFolder } from './paths';
import { type OnProgress, type InstallListener, mapBundleProgress, mapBundleSize } from './progress';

type InstallResult = {
  /** The last file that was fetched. */
  readonly localPath?: string;
  /** How much was fetched in all. */
  readonly bytes: number;
  /**
   * Says that the map step ran, not that anything came over the network: with a whole archive on
   * disk this is true and bytes can be 0.
   */
  readonly mapPackDownloaded: boolean;
  readonly routingGraphDownloaded: boolean;
  /** Everything was there already. */
  readonly skipped: boolean;
};

type Request = Asked & InstallListener;
type Archive = { readonly path: string; readonly country: string; readonly version: string; readonly chunk?: string };

/**
 * A missing or unreadable size counts as 0, so that the sums for progress stay numbers.
 */
const sizeOf = ({ size_bytes }: MapArtifact) => Number(size_bytes) || 0;

export function createInstallation(parts: PackParts & { readonly graphs: RoutingGraphs }) {
  const { files, activeCountry, catalogues, installed, maps, graphs, downloadVerifiedMapArtifact } = parts;
  const own = createMapInstallOwner<InstallResult>();

  /** Whether an archive was unpacked before: its marker stands in a whole folder, and names its size. */
  async function isUnpacked({ path, country, version, chunk }: Archive): Promise<boolean> {
    const marker = `${versionFolder(country, version)}/${markerName(chunk)}`;
    // The marker alone isn't enough: the folder of the version must pass its own check, too.
    if (!(await files.info(marker)) || !(await installed.isVectorMapPackInstalled(version, country))) return false;
    const { archiveSize } = parseObject(await files.read(marker).catch(() => '')) ?? {};
    const size = (await files.info(path))?.size;
    // Sizes are compared only when both are known. A marker that names 500 beside an archive of
    // 700 means unpacking again, while a deleted archive or a marker without a size leaves the
    // maps valid.
    return !size || !isCount(archiveSize) || archiveSize === size;
  }

  /** Unpacks an archive, unless that was done; says whether its maps are there. */
  async function tryInstallRasterTilesFromMapPackArchive(archive: Archive, forceReinstall = false): Promise<boolean> {
    const { path, country, version, chunk } = archive;
    try {
      // forceReinstall passes over the marker and unpacks in any case.
      if (!forceReinstall && (await isUnpacked(archive))) return true;
      if (chunk === undefined) await maps.installMapPackFromZip(path, country, version);
      else await maps.installMapPackChunkFromZip(path, country, version, chunk);
      return true;
    } catch {
      // The reason is dropped here. fetchArchive turns false into map_pack_install_failed, and the
      // repair writes it into the record.
      return false;
    }
  }

  /** Downloads an archive and unpacks it. */
  async function fetchArchive(
    manifest: MapPackManifest,
    artifact: MapArtifact,
    place: Omit<Archive, 'path'>,
    onProgress: OnProgress,
    forceReinstall?: boolean,
  ) {
    ensure(artifact.download_url, 'missing_download_url');
    const localPath = `${getCountryScopedMapPackDownloadDir(place.country)}/${archiveName(place.version, place.chunk)}`;
    const bytes = await downloadVerifiedMapArtifact(localPath, manifest, artifact, onProgress);
    // Runs even when nothing was downloaded, because a whole archive on disk doesn't prove that it
    // was unpacked.
    ensure(await tryInstallRasterTilesFromMapPackArchive({ ...place, path: localPath }, forceReinstall), 'map_pack_install_failed');
    return { localPath, bytes };
  }

  /** Keeps a copy of a catalogue; nothing depends on it. */
  async function keepManifest(manifest: MapPackManifest, country: string, version: string): Promise<string> {
    const path = `${getCountryScopedMapPackDownloadDir(country)}/${manifestName(version)}`;
    // A failed write is ignored and the path returned all the same, so a recorded
    // manifestLocalPath is no proof that a file lies there.
    await files.write(path, JSON.stringify(manifest, null, 2)).catch(() => undefined);
    return path;
  }

  async function downloadAndInstallMapPack(
    { countryCode, version: asked, manifest: known, forceReinstall }: Asked & { forceReinstall?: boolean },
    onProgress: OnProgress,
  ) {
    const manifest = known ?? (await catalogues.offeredForVersion({ countryCode, version: asked }));
    // The country is taken from the catalogue, not from the request, so folder and record match
    // what is really installed.
    const country = assertMapPackCountry(manifest);
    const version = manifest.version || asked || 'latest';
    // The manifest is passed twice because, without chunks, it describes its one archive itself.
    const archive = await fetchArchive(manifest, manifest, { country, version }, onProgress, forceReinstall);
    const record = {
      ...(await installed.getInstalledMapPackInfo(country)),
      installed: true,
      countryCode: country,
      version,
      mapPackLocalPath: archive.localPath,
      manifestLocalPath: await keepManifest(manifest, country, version),
    };
    // The map is there from now on, whatever becomes of its graph.
    await installed.setInstalledMapPackInfo(record);
    // If this or the graph's download fails, the call fails with the map already recorded. The
    // next installWhole for this version then fetches just the graph.
    const resolved = await catalogues.resolveRoutingGraphArtifacts(manifest);
    const options = { countryCode: country, fallbackVersion: resolved.manifest.version || version };
    const graph = await graphs.downloadAndActivateRoutingGraphArtifacts(resolved.manifest, resolved.artifacts, options, onProgress);
    // Writes to the same path as before, so the copy that remains is of the catalogue that lists
    // the graph.
    await keepManifest(resolved.manifest, country, version);
    await installed.setInstalledMapPackInfo({ ...record, routingGraphLocalPath: graph.localPath });
    return archive;
  }

  async function downloadAndInstallMapPackChunk(
    chunk: MapArtifact,
    manifest: MapPackManifest,
    place: { country: string; version?: string },
    onProgress: OnProgress,
  ) {
    const id = trimmed(chunk.id);
    ensure(id, 'map_pack_chunk_missing_id');
    ensure(chunk.available, 'map_pack_chunk_unavailable');
    const version = place.version || chunk.version || 'latest';
    const archive = await fetchArchive(manifest, chunk, { country: place.country, version, chunk: id }, onProgress);
    // Noted only after unpacking, so a chunk that broke off halfway is still missing in the next
    // run.
    await installed.markMapPackChunkInstalled(version, id, place.country);
    return archive;
  }

  /** A catalogue without chunks: its one archive, and its graph. */
  async function installWhole(manifest: MapPackManifest, country: string, request: Request): Promise<InstallResult> {
    const { onStage, onProgress } = request;
    const asked = trimmed(request.version);
    const info = await installed.getInstalledMapPackInfo(country);
    // No version, "latest" or a record without a version accept whatever is installed. With "v1"
    // recorded, asking for "v2" fetches the whole pack, while asking for "latest" goes on to check
    // only the graph.
    const isAsked = !asked || asked === 'latest' || !info.version || info.version === asked;
    if (!isAsked || !info.installed) {
      onStage?.('map');
      const pack = await downloadAndInstallMapPack({ countryCode: country, version: asked, manifest }, onProgress);
      return { ...pack, mapPackDownloaded: true, routingGraphDownloaded: true, skipped: false };
    }
    const version = asked || info.version;
    const isRecorded = await installed.isRoutingGraphInstalled(country);
    // Both must hold: the record names a graph, and the files that the catalogue lists pass their
    // check.
    if (isRecorded && (await graphs.isRoutingGraphInstalledForManifest(manifest, { countryCode: country, version })))
      return { bytes: 0, mapPackDownloaded: false, routingGraphDownloaded: false, skipped: true };
    onStage?.('graph');
    const graph = await graphs.downloadAndInstallRoutingGraphOnly({ countryCode: country, version, manifest }, onProgress);
    return { ...graph, mapPackDownloaded: false, routingGraphDownloaded: true, skipped: false };
  }

  async function installChunks(
    manifest: MapPackManifest,
    chunks: ReturnType<typeof selectChunks>,
    { country, version }: { country: string; version: string },
    { onStage, onProgress }: Request,
  ): Promise<InstallResult> {
    const ids = chunks.map(({ id }) => id);
    const picked = pickRoutingGraphArtifacts(manifest, ids);
    // Progress is measured over chunks and graphs together: chunks of 40 and 60 with a graph of 20
    // make 120, of which the maps fill the first 100.
    const [mapTotal, total] = [mapBundleSize(chunks), mapBundleSize([...chunks, ...picked])];
    const isThere = new Set(await installed.getInstalledMapPackChunks(version, country));
    const unknown = chunks.filter(({ id }) => !isThere.has(trimmed(id)));
    // With all of its chunks noted and yet not whole, a pack has lost something: nobody knows in which.
    const missing = unknown.length || (await installed.isMapPackInstalledForVersion(version, country)) ? unknown : chunks;
    // What is there already counts as written. With the chunk of 40 present, the progress starts
    // at 40 of 120 and not at 0.
    let written = chunks.filter(chunk => !missing.includes(chunk)).reduce((sum, chunk) => sum + sizeOf(chunk), 0);
    const report = () => onProgress?.({ totalBytesWritten: written, totalBytesExpectedToWrite: total });
    report();

    // localPath stays undefined while nothing is fetched, and the record then keeps the path it
    // had.
    let [bytes, localPath] = [0, undefined as string | undefined];
    for (const chunk of missing) {
      onStage?.('map');
      const base = written;
      const archive = await downloadAndInstallMapPackChunk(chunk, manifest, { country, version }, progress =>
        onProgress?.(mapBundleProgress(progress, base, total)),
      );
      bytes += archive.bytes;
      localPath = archive.localPath;
      // The listed size is added even if the archive was on disk, so the progress moves on where
      // bytes doesn't.
      written += sizeOf(chunk);
      report();
    }

    onStage?.('verify');
    const before = await installed.getInstalledMapPackInfo(country);
    const record = { ...before, countryCode: country, version, mapPackLocalPath: localPath ?? before.mapPackLocalPath };
    // Written before isMapPackInstalled is asked, so that this version and path are on record
    // during the check. The flag is provisional; the last write below settles it.
    await installed.setInstalledMapPackInfo({ ...record, installed: true });
    const isReady = await installed.isMapPackInstalled(country);

    const asked = { countryCode: country, version, chunkIds: ids };
    // Several graphs never count as present. The download that follows then ends in the refusal of
    // such a set.
    const existing = picked.length > 1 ? null : await graphs.findExistingRoutingGraphsForManifest(manifest, asked);
    // "legacy" is no file, so it is left out; graphPath stays undefined and the recorded path is
    // kept.
    let graphPath = existing?.map(graph => graph.localPath).findLast(path => path !== 'legacy');
    if (existing) {
      if (graphPath) await graphs.offerToEngine(graphPath, country, existing[0]!.version);
    } else {
      onStage?.('graph');
      // Starts from the full size of the maps, since by now all chunks are in place, fetched or
      // not.
      const graph = await graphs.downloadAndInstallRoutingGraphOnly({ ...asked, manifest }, progress =>
        onProgress?.(mapBundleProgress(progress, mapTotal, total)),
      );
      bytes += graph.bytes;
      graphPath = localPath = graph.localPath;
    }
    // record dates from before the graph was fetched, so the new path has to be set again here or
    // the spread would bring back the old one. Chunks unpacked in this run count as installed
    // whatever the check said; with none unpacked, the check decides.
    await installed.setInstalledMapPackInfo({
      ...record,
      installed: isReady || missing.length > 0,
      manifestLocalPath: await keepManifest(manifest, country, version),
      routingGraphLocalPath: graphPath ?? before.routingGraphLocalPath,
    });
    const [mapPackDownloaded, routingGraphDownloaded] = [missing.length > 0, !existing];
    return { localPath, bytes, mapPackDownloaded, routingGraphDownloaded, skipped: !mapPackDownloaded && !routingGraphDownloaded };
  }

  async function downloadMissingMapPackPartsOwned(request: Request): Promise<InstallResult> {
    const { countryCode, version: asked, chunkIds = [], onStage } = request;
    onStage?.('catalog');
    const manifest = request.manifest ?? (await catalogues.offeredForVersion({ countryCode, version: asked }));
    const country = assertMapPackCountry(manifest);
    // Chunks that were chosen lead to installChunks; an empty choice leads to the single archive
    // of the catalogue.
    const chunks = selectChunks(manifest, normalizeChunkIdList(chunkIds));
    const version = manifest.version || asked || 'latest';
    const result = await (chunks.length
      ? installChunks(manifest, chunks, { country, version }, request)
      : installWhole(manifest, country, request));
    // Runs only after a successful installation, so a failed one removes nothing here. Trouble
    // with clearing up doesn't undo the success.
    await installed.removeReplaced(country).catch(() => undefined);
    return result;
  }

  /** Installs what is missing of a pack. The same request joins the one that runs; another for the country waits. */
  async function downloadMissingMapPackParts(request: Request): Promise<InstallResult> {
    const countryCode = normalizeCountryCode(request.countryCode) ?? normalizeCountryCode(activeCountry()) ?? undefined;
    // Sorted, so that chunks "b, a" and "a, b" make the same request, and a missing version equals
    // "latest". A manifest handed in isn't part of the key.
    const key = JSON.stringify([trimmed(request.version) || 'latest', normalizeChunkIdList(request.chunkIds).toSorted()]);
    // Requests for which no country can be told share one queue. relay is spread last, so its
    // entries replace those of the request.
    return own(countryCode ?? 'unresolved', key, request, relay =>
      downloadMissingMapPackPartsOwned({ ...request, countryCode, ...relay }),
    );
  }

  return {
    downloadAndInstallMapPack,
    downloadAndInstallMapPackChunk,
    tryInstallRasterTilesFromMapPackArchive,
    downloadMissingMapPackParts,

    /** Installs what a map of a country needs to open. */
    async downloadBootstrapMapPack({ countryCode, version, onStage, onProgress }: Request): Promise<InstallResult> {
      onStage?.('catalog');
      const find = () => {
        // A version goes first, then the country that was named, and without either the active
        // country.
        if (trimmed(version)) return catalogues.getMapPackManifestForVersion({ countryCode, version });
        return countryCode ? catalogues.getTolvarBootstrapMapPackManifest(countryCode) : catalogues.getMapPackManifest();
      };
      // Fails at once when nothing is offered, without the repeated attempts of offeredForVersion.
      const manifest = offered(await find());
      // Hands on the manifest just read, so the catalogue isn't asked for a second time and the
      // chunks fit it.
      return downloadMissingMapPackParts({
        countryCode: countryCode ?? manifest.country_code,
        version: manifest.version || version,
        chunkIds: getBootstrapMapPackChunkIds(manifest),
        manifest,
        onStage,
        onProgress,
      });
    },

    /** Whether all that a catalogue lists for a first install is there. */
    async isBootstrapMapPackInstalledForManifest(manifest: MapPackManifest): Promise<boolean> {
      const country = normalizeCountryCode(manifest.country_code) ?? undefined;
      const version = trimmed(manifest.version);
      const isThere = version
        ? await installed.isMapPackInstalledForVersion(version, country)
        : await installed.isMapPackInstalled(country);
      const needed = getBootstrapMapPackChunkIds(manifest);
      // A catalogue that names no chunks for a first install is judged by the pack alone.
      if (!isThere || !needed.length) return isThere;
      const chunks = await installed.getInstalledMapPackChunks(version || undefined, country);
      return needed.every(id => chunks.includes(id));
    },

    /** Unpacks the recorded archive of the country where the device is once more. */
    async repairMapPackFromInstalledArchive(): Promise<boolean> {
      const info = await installed.getInstalledMapPackInfo();
      const { countryCode: country, mapPackLocalPath: path, version = 'latest' } = info;
      // Without a recorded archive that still exists, the record is left untouched.
      if (!country || !path || !(await files.info(path).catch(() => undefined))) return false;
      // Not forced: if the marker and folder still pass, this succeeds without unpacking.
      const repaired = await tryInstallRasterTilesFromMapPackArchive({ path, country, version });
      // After a failed repair the pack counts as not installed, so the next installWhole fetches
      // it anew.
      await installed.setInstalledMapPackInfo({ ...info, installed: repaired });
      return repaired;
    },
  };
}
