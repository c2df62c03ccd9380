import { createCatalogues } from './catalogues';
import type { MapDevice } from './device';
import { createMapDownloads } from './download';
import { createRoutingGraphs } from './graphs';
import { createInstallation } from './install';
import { createInstalledPacks } from './installed';
import { createOfflineMaps } from './offlineMaps';

/** All that can be done with the packs of a device. */
export function createMapPacks(device: MapDevice) {
  const parts = {
    ...device,
    catalogues: createCatalogues(device),
    installed: createInstalledPacks(device),
    maps: createOfflineMaps(device),
    download: createMapDownloads(device),
  };
  const graphs = createRoutingGraphs(parts);
  return { ...parts.catalogues, ...parts.installed, ...parts.maps, ...graphs, ...createInstallation({ ...parts, graphs }) };
}

export type MapPacks = ReturnType<typeof createMapPacks>;
