import { ensure } from '../../base/failure';
import { mapPacks, type MapPacks } from '../packs';
import type { MapBootstrapAdapter } from './mapGate';

/** Whether all checks pass that there are. */
const every = async (...checks: readonly (Promise<boolean> | undefined)[]) => !(await Promise.all(checks)).includes(false);

/** What the maps of the market need: the pack of a country and its routing graph. */
export const createTolvarMapBootstrap = (packs: MapPacks): MapBootstrapAdapter => ({
  installed: country => every(packs.isMapPackInstalled(country), packs.isRoutingGraphInstalled(country)),

  async read(country, onStage) {
    if (!/^[A-Z]{2}$/.test(country)) return { available: false, mapReady: false, graphReady: false };
    onStage('catalog');
    const manifest = await packs.getTolvarBootstrapMapPackManifest(country);
    const usable = manifest?.available && manifest.country_code === country && manifest.version ? manifest : undefined;
    onStage('map-and-graph');
    // What lies here and isn't noted yet couldn't be drawn.
    const map = every(packs.isMapPackInstalled(country), usable && packs.isBootstrapMapPackInstalledForManifest(usable));
    const withGraph = usable?.routing_graph?.available ? usable : undefined;
    const graph = every(
      packs.isRoutingGraphInstalled(country),
      withGraph && packs.isRoutingGraphInstalledForManifest(withGraph, { countryCode: country }),
    );
    let left = 2;
    const passed = (other: 'map' | 'graph') => () => {
      left -= 1;
      onStage(left ? other : 'done');
    };
    const [mapReady, graphReady] = await Promise.all([map.finally(passed('graph')), graph.finally(passed('map'))]);
    // Nobody knows whether there is a map for the country.
    ensure((mapReady && graphReady) || manifest?.error !== 'country_catalog_fetch_failed', 'country_catalog_fetch_failed');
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
