/*
 * Brings one file of a catalogue to its place on the device. The file that already lies there is
 * checked first, and if it passes nothing is downloaded. Otherwise the download goes to a second
 * path, is checked there, and is moved to the real one last.
 */
import { disposableMapReadHeaders } from '../../session/development';
import { inAttempts } from './attempts';
import type { Catalogues } from './catalogues';
import type { MapDevice } from './device';
import type { createMapDownloads } from './download';
import { type MapArtifact, type MapPackManifest, trimmed, validateProductionMapPackArtifactContract } from './manifest';
import type { OfflineMaps } from './offlineMaps';
import { unfinished } from './paths';
import type { OnProgress } from './progress';

type Parts = Pick<MapDevice, 'files' | 'core'> & {
  readonly catalogues: Catalogues;
  readonly maps: OfflineMaps;
  readonly download: ReturnType<typeof createMapDownloads>;
};

/** Has a file of a catalogue in its place, whole and right. Gives how much of it had to be downloaded. */
export const createArtifactDownloads =
  ({ files, core, catalogues, maps, download }: Parts) =>
  async (path: string, manifest: MapPackManifest, artifact: MapArtifact, onProgress: OnProgress): Promise<number> => {
    // Comes before any file or network access, so a refused artifact leaves the disk as it was.
    validateProductionMapPackArtifactContract(manifest, artifact, core());
    const verify = (place: string) => maps.verifyDownloadedArtifact(place, manifest, artifact);
    const isThere = await verify(path).then(
      () => true,
      () => false,
    );
    if (isThere) return 0;
    await inAttempts(catalogues.requireConnectedOrThrow);
    const [url, size, partial] = [trimmed(artifact.download_url), Number(artifact.size_bytes), unfinished(path)];
    await download({
      url,
      path: partial,
      size,
      sha256: trimmed(artifact.sha256),
      // A function, because the download asks for headers again at each attempt to read a block.
      headers: () => disposableMapReadHeaders(url, 'GET'),
      onProgress,
      verify: () => verify(partial),
    });
    await files.move(partial, path);
    // The full size counts, even when the download went on from blocks that already lay there.
    return size;
  };
