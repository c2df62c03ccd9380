import { ensure } from '../../base/failure';
import { fieldsOf, parseObject } from '../../base/json';
import type { MapDevice } from './device';
import { type MapArtifact, type MapPackManifest, trimmed, validateProductionMapPackArtifactContract } from './manifest';
import { markerName, versionFolder } from './paths';

/** How a map is drawn, in the renderer's own format. Only what is read here is named. */
export type MapStyle = {
  readonly sources?: Readonly<Record<string, unknown>>;
  readonly glyphs?: string;
  readonly sprite?: string;
  readonly layers?: readonly object[];
};

const isWithin = (address: string) => !address.includes('://') && !address.split('/').includes('..');

/** Archives and files of maps: whether they are right, what is in them, and the style that draws them. */
export function createOfflineMaps({ files, core }: Pick<MapDevice, 'files' | 'core'>) {
  const passed = new Set<string>();

  /** Reads a large file for its digest, unless it was right before and hasn't changed since. */
  async function checkDigest(path: string, expected: string): Promise<void> {
    const found = await files.info(path);
    const check = JSON.stringify([path, found?.size, found?.changed, expected]);
    if (passed.has(check)) return;
    // One that can't be read is no better than a wrong one.
    const digest = await files.sha256(path).catch(() => '');
    ensure(trimmed(digest).toLowerCase() === expected, 'map_artifact_sha256_mismatch');
    passed.add(check);
  }

  /** Unpacks an archive into the folder of its version, and notes there that it did, once all of it is there. */
  async function install(archive: string, country: string, version: string, chunk?: string): Promise<void> {
    const folder = versionFolder(country, version);
    await files.unpack(archive, folder);
    const archiveSize = (await files.info(archive))?.size;
    await files.write(`${folder}/${markerName(chunk)}`, JSON.stringify({ archiveSize }));
  }

  return {
    installMapPackFromZip: (archive: string, country: string, version: string) => install(archive, country, version),
    installMapPackChunkFromZip: install,

    /** Refuses a file that isn't exactly what its catalogue says. */
    async verifyDownloadedArtifact(path: string, manifest: MapPackManifest, artifact: MapArtifact): Promise<void> {
      validateProductionMapPackArtifactContract(manifest, artifact, core());
      ensure((await files.info(path))?.size === Number(artifact.size_bytes), 'map_artifact_size_mismatch');
      await checkDigest(path, trimmed(artifact.sha256).toLowerCase());
    },

    /**
     * The style of an installed version. What it names lies beside it: each address gets this device's in front, and a
     * style that leads anywhere else is refused.
     */
    async getInstalledMapStyle(country: string, version: string): Promise<MapStyle | null> {
      const folder = versionFolder(country, version);
      const style = parseObject(await files.read(`${folder}/style.json`)) as MapStyle | undefined;
      if (!style) return null;
      const local = (address: string): string => {
        ensure(isWithin(address), 'map_style_address_invalid');
        return `${files.address(folder)}/${address.replace(/^\/+/, '')}`;
      };
      const sources = Object.entries(style.sources ?? {}).map(([name, source]) => {
        const { url, tiles, ...rest } = fieldsOf(source);
        ensure(url === undefined, 'map_style_address_invalid');
        return [name, Array.isArray(tiles) ? { ...rest, tiles: tiles.map(local) } : rest];
      });
      return {
        ...style,
        sources: Object.fromEntries(sources),
        ...(style.glyphs ? { glyphs: local(style.glyphs) } : {}),
        ...(style.sprite ? { sprite: local(style.sprite) } : {}),
      };
    },
  };
}

export type OfflineMaps = ReturnType<typeof createOfflineMaps>;
