// @vitest-environment node
import { expect, test } from 'vitest';
import { createMapPacks } from '../../src/maps/packs/packs';
import { memoryMapFiles } from '../../src/testing/mapPhone';
import { memoryStore } from '../../src/testing/memoryStore';
import { service } from '../testing';

const core = service();

test('a phone installs the demo pack from the service, with all that its style names', async () => {
  // The test keeps hold of the map beneath the phone's files, so it can look at the stored paths
  // directly.
  const kept = new Map();
  const device = { files: memoryMapFiles(kept), store: memoryStore(), fetch, activeCountry: () => null };
  const packs = createMapPacks({ ...device, core: () => `${core.url()}/api`, pilot: () => true });
  await packs.downloadBootstrapMapPack({ countryCode: 'TJ' });
  const manifest = (await packs.getTolvarBootstrapMapPackManifest('TJ'))!;
  // The map chunks and the routing graph are checked apart, as one can be installed without the
  // other.
  expect(await packs.isBootstrapMapPackInstalledForManifest(manifest)).toBe(true);
  expect(await packs.isRoutingGraphInstalledForManifest(manifest)).toBe(true);
  const style = (await packs.getInstalledMapStyle('TJ', manifest.version!)) as { layers: { layout?: Record<string, string[]> }[] };
  // Layers without a text font add nothing, and the set drops repeated names. Each font is checked
  // by its block from 1024, which holds the Cyrillic letters.
  for (const font of new Set(style.layers.flatMap(({ layout }) => layout?.['text-font'] ?? [])))
    expect([...kept.keys()]).toContain(`map-pack/TJ/${manifest.version}/fonts/${font}/1024-1279.pbf`);
});
