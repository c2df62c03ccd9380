/*
 * Answers from the device's folders what map pack a country has, and keeps a small record per
 * country in a key-value store. The style and tile checks, and through them the installed checks,
 * look in the folder of a version; when none is given, the recorded version names that folder.
 * Most reads turn a failure into null, undefined or an empty list, so callers needn't catch.
 * Writers such as installing, reconciling and uninstalling change the record and then notify
 * through one signal that the whole module shares.
 */
import { parseObject } from '../../base/json';
import { signal } from '../../base/signal';
import { normalizeCountryCode } from '../context';
import type { MapDevice } from './device';
import { normalizeChunkIdList, trimmed } from './manifest';
import { archiveName, countryFolder, getCountryScopedMapPackDownloadDir, markedChunk, versionFolder } from './paths';
import { tell } from './progress';

/** What is installed for a country. Read, `installed` says whether the pack is whole, whatever was once noted. */
export type InstalledMapPackInfo = {
  readonly installed: boolean;
  /**
   * Absent when no country could be told or the record couldn't be read. When the info is written,
   * it picks the country, and the one where the device is stands in for it.
   */
  readonly countryCode?: string;
  readonly version?: string;
  readonly mapPackLocalPath?: string;
  readonly manifestLocalPath?: string;
  readonly routingGraphLocalPath?: string;
};

const keys = {
  installed: 'offline_map_pack_installed',
  version: 'offline_map_pack_version',
  mapPackLocalPath: 'offline_map_pack_local_path',
  manifestLocalPath: 'offline_map_pack_manifest_local_path',
  routingGraphLocalPath: 'offline_routing_graph_local_path',
  chunks: 'offline_map_pack_installed_chunks',
} as const;
type Key = keyof typeof keys;
/**
 * The country is a suffix, so records of several countries lie side by side: 'version' for 'xx' is
 * stored under 'offline_map_pack_version.xx'.
 */
const scopedStorageKey = (key: Key, country: string) => `${keys[key]}.${country}`;

const changes = signal();

/** Hears whenever the installed maps have changed; gives the end of that. */
export const onOfflineMapsChanged = changes.subscribe;
export const emitOfflineMapsChanged = (): void => tell(changes.notify, undefined);

/**
 * Tile folders are named by zoom, 0 to 22. '7' and '14' pass; '23', '007' and 'fonts' don't, so
 * stray entries among the tiles are passed over.
 */
const isZoom = (name: string) => /^\d{1,2}$/.test(name.trim()) && Number(name) <= 22;

/** Reads never fail: what can't be read isn't installed. */
const otherwise = <Value>(step: Promise<Value>, value: Value): Promise<Value> => step.catch(() => value);

/** Which packs lie on this device. Without a country, all of it is about the one where the device is. */
export function createInstalledPacks({ files, store, activeCountry }: MapDevice) {
  // A country that can't be normalized counts as none given. The device's country is asked for
  // anew on each call, so the answer follows the device when it moves.
  const countryOf = (country?: string | null) => normalizeCountryCode(country) ?? normalizeCountryCode(activeCountry());
  const get = (key: Key, country: string) => store.get(scopedStorageKey(key, country));
  const set = (key: Key, country: string, value: string) => store.set(scopedStorageKey(key, country), value);
  const remove = (key: Key, country: string) => store.remove(scopedStorageKey(key, country));

  /** The folder of a version, or of the one that is recorded; none without either. */
  async function folderOf(version: string | undefined, country: string | undefined) {
    const code = countryOf(country);
    const name = code && (trimmed(version) || (await get('version', code)));
    return code && name ? versionFolder(code, name) : undefined;
  }

  // Makes a lookup that gives the path of one file in the version folder, or null when the folder
  // is unknown, the file is missing or a read fails.
  const fileIn = (name: string) => (version?: string, country?: string) =>
    otherwise(
      folderOf(version, country).then(async folder => {
        // Without a folder this text begins with 'undefined/', but the check of the folder on the
        // next line keeps it from being looked up.
        const path = `${folder}/${name}`;
        return folder && (await files.info(path)) ? path : null;
      }),
      null,
    );
  const getInstalledMapPackStyleUri = fileIn('style.json');
  const getInstalledMbtilesUri = fileIn('tiles.mbtiles');

  async function findTiles(version?: string, country?: string): Promise<string | null> {
    const folder = await folderOf(version, country);
    const zooms = folder ? (await files.list(`${folder}/tiles`)).filter(isZoom) : [];
    // Tries the deepest zoom first and compares as numbers, since as text '9' would come after
    // '12'. With folders 9 and 12, where 12 is empty, 9 decides. One zoom that holds anything is
    // enough, and the placeholders stay in the result for the map renderer to fill in.
    for (const zoom of zooms.toSorted((one, other) => Number(other) - Number(one)))
      if ((await files.list(`${folder}/tiles/${zoom}`)).length) return `${folder}/tiles/{z}/{x}/{y}.pbf`;
    return null;
  }
  const getInstalledVectorTileTemplate = (version?: string, country?: string) => otherwise(findTiles(version, country), null);

  // A pack is whole with its style and one form of tiles. The single tile file is looked for
  // first, and the folders are listed only if it is missing.
  async function isVectorMapPackInstalled(version?: string, country?: string): Promise<boolean> {
    const hasTiles = async () =>
      (await getInstalledMbtilesUri(version, country)) ?? (await getInstalledVectorTileTemplate(version, country));
    return (await getInstalledMapPackStyleUri(version, country)) !== null && (await hasTiles()) !== null;
  }
  const isMapPackInstalled = (country?: string) => isVectorMapPackInstalled(undefined, country);
  const isMapPackInstalledForVersion = async (version: string, country?: string) =>
    trimmed(version) !== '' && isVectorMapPackInstalled(version, country);

  async function readChunks(country: string) {
    // A failed read goes on as an empty text. The stored fields are checked again, so a version
    // that isn't text becomes undefined and chunks that aren't a list become an empty one.
    const { version, chunks } = parseObject((await otherwise(get('chunks', country), null)) ?? '') ?? {};
    return { version: typeof version === 'string' ? version : undefined, chunks: normalizeChunkIdList(chunks) };
  }

  /** The markers in the folder know best; the record stands in where there are none. */
  async function getInstalledMapPackChunks(version?: string, country?: string): Promise<readonly string[]> {
    const code = countryOf(country);
    if (!code) return [];
    const recorded = await readChunks(code);
    const folder = await otherwise(folderOf(version ?? recorded.version, code), undefined);
    const names = folder ? await otherwise(files.list(folder), []) : [];
    const marked = new Set(names.flatMap(name => markedChunk(name) ?? []));
    if (marked.size) return [...marked];
    // The record speaks for one version only. Asked about '2' while it holds '1', the answer is
    // empty; without a version on either side, the recorded chunks are given.
    return version && recorded.version && recorded.version !== version ? [] : recorded.chunks;
  }

  async function getInstalledMapPackInfo(country?: string): Promise<InstalledMapPackInfo> {
    const code = countryOf(country);
    if (!code) return { installed: false };
    const installed = await isMapPackInstalled(code);
    const fields = ['version', 'mapPackLocalPath', 'manifestLocalPath', 'routingGraphLocalPath'] as const;
    try {
      const texts = await Promise.all(fields.map(async field => [field, await get(field, code)] as const));
      // Empty and missing texts are dropped, so such a field is absent rather than null.
      return { installed, countryCode: code, ...Object.fromEntries(texts.filter(([, text]) => text)) };
    } catch {
      return { installed };
    }
  }

  async function isRoutingGraphInstalled(country?: string): Promise<boolean> {
    const code = countryOf(country);
    const path = code && trimmed(await otherwise(get('routingGraphLocalPath', code), null));
    // The graph is found by its recorded path, not by the version folder, and a file of size zero
    // doesn't count.
    return Boolean(path && (await otherwise(files.info(path), undefined))?.size);
  }

  async function markMapPackChunkInstalled(version: string, chunk: string, country?: string): Promise<void> {
    const [code, id, name] = [countryOf(country), chunk.trim(), version.trim() || 'latest'];
    if (!code || !id) return;
    const recorded = await readChunks(code);
    // Chunks of another version are dropped: with '1' and a recorded, marking b for '2' leaves '2'
    // and b. The whole record is read and then rewritten, so calls for one country have to follow
    // one another.
    const chunks = new Set(recorded.version === name ? recorded.chunks : []).add(id);
    await otherwise(set('chunks', code, JSON.stringify({ version: name, chunks: [...chunks] })), undefined);
  }

  /** What is left out stays as it was, except the routing graph. */
  async function setInstalledMapPackInfo(info: InstalledMapPackInfo): Promise<void> {
    const code = countryOf(info.countryCode);
    if (!code) return;
    const kept = ['version', 'mapPackLocalPath', 'manifestLocalPath'] as const;
    const { routingGraphLocalPath: graph } = info;
    try {
      await (info.installed ? set('installed', code, '1') : remove('installed', code));
      // An empty text counts as left out too, so the older value remains.
      for (const field of kept) if (info[field]) await set(field, code, info[field]);
      // A graph left out is forgotten, since the path of an earlier pack would otherwise pass for
      // that of this one.
      await (graph ? set('routingGraphLocalPath', code, graph) : remove('routingGraphLocalPath', code));
      emitOfflineMapsChanged();
    } catch {
      // The next check finds what is there.
    }
  }

  /** Removes all that doesn't belong to the installed pack: those that it replaced, and downloads that were given up. */
  async function removeReplaced(country: string): Promise<void> {
    const { version, manifestLocalPath, routingGraphLocalPath } = await getInstalledMapPackInfo(country);
    // Without a recorded version nothing tells which folder to keep, so nothing is removed. A new
    // version has to be recorded before this runs, or its folder would go as one that doesn't
    // belong.
    if (!version) return;
    const downloads = getCountryScopedMapPackDownloadDir(country);
    // The undefined entry asks for the archive name without a chunk. With chunks a and b, three
    // names are kept.
    const archives = [undefined, ...(await getInstalledMapPackChunks(version, country))].map(chunk => archiveName(version, chunk));
    const own = [versionFolder(country, version), manifestLocalPath, routingGraphLocalPath, ...archives.map(name => `${downloads}/${name}`)];
    // Paths are compared as exact text, so a recorded path protects its file only if it is written
    // the way it is joined here. A failure while listing or removing reaches the caller.
    for (const folder of [countryFolder(country), downloads])
      for (const name of await files.list(folder)) if (!own.includes(`${folder}/${name}`)) await files.remove(`${folder}/${name}`);
  }

  async function setMapPackInstalled(installed: boolean, country?: string): Promise<void> {
    const code = countryOf(country);
    if (!code) return;
    // Only the flag changes; whether the pack is whole is still read from the folders.
    await otherwise(installed ? set('installed', code, '1') : remove('installed', code), undefined);
    emitOfflineMapsChanged();
  }

  /** Notes a pack that is known to be there; says whether it is noted now. */
  async function reconcileVerifiedMapPackInstall(found: { countryCode: string; version: string }): Promise<boolean> {
    const [code, version] = [normalizeCountryCode(found.countryCode), found.version.trim()];
    if (!code || !version) return false;
    try {
      // When both are noted already, nothing is written and listeners aren't woken.
      if ((await get('installed', code)) === '1' && (await get('version', code)) === version) return true;
      await Promise.all([set('installed', code, '1'), set('version', code, version)]);
      emitOfflineMapsChanged();
      return true;
    } catch {
      return false;
    }
  }

  /** Removes the pack of the country where the device is, with its routing graph. */
  async function uninstallMapPack(): Promise<void> {
    const code = countryOf();
    if (!code) return;
    // Each folder's failure is swallowed by itself, so the other folder and the record are still
    // dealt with.
    for (const folder of [countryFolder(code), getCountryScopedMapPackDownloadDir(code)]) await otherwise(files.remove(folder), undefined);
    try {
      for (const key of Object.keys(keys) as Key[]) await remove(key, code);
      emitOfflineMapsChanged();
    } catch {
      // What is gone from the folders counts as removed.
    }
  }

  return {
    getInstalledMapPackInfo,
    isMapPackInstalled,
    isMapPackInstalledForVersion,
    isVectorMapPackInstalled,
    getInstalledMapPackStyleUri,
    getInstalledMbtilesUri,
    getInstalledVectorTileTemplate,
    getInstalledMapPackChunks,
    isRoutingGraphInstalled,
    markMapPackChunkInstalled,
    setInstalledMapPackInfo,
    removeReplaced,
    setMapPackInstalled,
    reconcileVerifiedMapPackInstall,
    uninstallMapPack,
  };
}

export type InstalledPacks = ReturnType<typeof createInstalledPacks>;
