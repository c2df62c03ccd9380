/*
 * Builds everything that handles map packs for one device and hands it out as one flat object.
 * Each part is made after those it needs: catalogues, maps and downloads go into the verified
 * download, that into the graphs, and the graphs into the installation.
 */
import { createArtifactDownloads } from './artifacts';
import { createCatalogues } from './catalogues';
import type { MapDevice } from './device';
import { createMapDownloads } from './download';
import { createRoutingGraphs } from './graphs';
import { createInstallation } from './install';
import { createInstalledPacks } from './installed';
import { createOfflineMaps } from './offlineMaps';

/** All that can be done with the packs of a device. */
export function createMapPacks(device: MapDevice) {
  const catalogues = createCatalogues(device);
  const installed = createInstalledPacks(device);
  const maps = createOfflineMaps(device);
  const download = createMapDownloads(device);
  const downloadVerifiedMapArtifact = createArtifactDownloads({ ...device, catalogues, maps, download });
  const parts = { ...device, catalogues, installed, maps, downloadVerifiedMapArtifact };
  const graphs = createRoutingGraphs(parts);
  // A later part wins where two share a name.
  return { ...catalogues, ...installed, ...maps, ...graphs, ...createInstallation({ ...parts, graphs }) };
}

export type MapPacks = ReturnType<typeof createMapPacks>;
