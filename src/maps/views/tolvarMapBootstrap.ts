import { mapPacks, type MapPacks } from '../packs';
import type { MapBootstrapAdapter } from './mapGate';

/** What the maps of the market need: the pack of a country and its routing graph. */
export const createTolvarMapBootstrap = (packs: MapPacks): MapBootstrapAdapter => ({
  async installed(country) {
    const checks = await Promise.all([packs.isMapPackInstalled(country), packs.isRoutingGraphInstalled(country)]);
    return checks.every(Boolean);
  },

  async read(country, onStage) {
    if (!/^[A-Z]{2}$/.test(country)) return { available: false, mapReady: false, graphReady: false };
    onStage('catalog');
    const manifest = await packs.getTolvarBootstrapMapPackManifest(country);
    const usable = manifest?.available && manifest.country_code === country && manifest.version ? manifest : undefined;
    onStage('map-and-graph');
    const map = usable ? packs.isBootstrapMapPackInstalledForManifest(usable) : packs.isMapPackInstalled(country);
    const graph = usable?.routing_graph?.available
      ? packs.isRoutingGraphInstalledForManifest(usable, { countryCode: country })
      : packs.isRoutingGraphInstalled(country);
    let left = 2;
    const passed = (other: 'map' | 'graph') => () => {
      left -= 1;
      onStage(left ? other : 'done');
    };
    const [mapReady, graphReady] = await Promise.all([map.finally(passed('graph')), graph.finally(passed('map'))]);
    return { available: usable !== undefined, mapReady, graphReady };
  },

  install: (countryCode, onProgress) =>
    packs.downloadBootstrapMapPack({
      countryCode,
      onStage: stage => onProgress({ stage }),
      onProgress: ({ totalBytesWritten: written, totalBytesExpectedToWrite: expected }) => onProgress({ written, expected }),
    }),
});

export const tolvarMapBootstrap = createTolvarMapBootstrap(mapPacks);
