// @vitest-environment node
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { catalogueOf, inOneArchive, mapPhone, packArchive } from '../../testing/mapPhone';
import { patiently } from '../../testing/patiently';
import { createTolvarMapBootstrap } from './tolvarMapBootstrap';

// Fake clocks are installed before each test and taken away after it, so waiting inside the code
// under test costs no real time.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const ignore = () => undefined;

/** A phone that may die while it installs a map, and what is found on it afterwards. */
function mortal(more: object) {
  // Each call makes a phone and a server of its own, so one round of the loop below leaves nothing
  // behind for the next.
  const { server, kept, life, restart } = mapPhone();
  const town = packArchive();
  server.files = { town, east: town, graph: new Uint8Array([7]) };
  return {
    kept,
    // The checksums or sizes in a catalogue have to fit the served files, so it is made from the
    // files at hand; what `more` holds overrides the plain entries.
    publish: (version: string) => void (server.catalogue = { ...catalogueOf(version, server.files), ...more }),
    /** Tells whether the phone has survived so many writes. */
    async install(writes = Infinity) {
      // Without an argument the budget is infinite, and no number of writes can use it up.
      life.left = writes;
      // A phone that dies makes the install fail, which is expected here, so the failure is
      // swallowed and the outcome is read from the budget instead.
      await patiently(createTolvarMapBootstrap(restart()).install('TJ', ignore)).catch(ignore);
      // Exactly zero still counts as survived: the budget was used up, but nothing was asked
      // beyond it.
      const survived = life.left >= 0;
      // The limit is lifted before anyone looks at the phone, or the checks would run under what
      // was left of it.
      life.left = Infinity;
      return survived;
    },
    async finds() {
      // A bootstrap made after another restart() has to answer from what was kept, not from what
      // the installing one remembers.
      const map = createTolvarMapBootstrap(restart());
      const { mapReady, graphReady } = await map.read('TJ', ignore);
      return { online: mapReady && graphReady, offline: await map.installed('TJ') };
    },
  };
}

test('a catalogue that could not be asked is no country without a map', async () => {
  const { server, restart } = mapPhone();
  const map = createTolvarMapBootstrap(restart());
  // The server did answer here, so read() resolves; it throws just for a manifest that carries the
  // fetch error while map or graph isn't ready.
  server.catalogue = { available: false, country_code: 'TJ' };
  expect(await map.read('TJ', ignore)).toMatchObject({ available: false });
  server.away = 1;
  await expect(map.read('TJ', ignore)).rejects.toThrow('country_catalog_fetch_failed');
});

test.each([
  ['chunks', {}],
  ['one archive', inOneArchive(packArchive())],
])('wherever the installation of %s ends, there is the whole map or the one before, and later nothing else', async (_, more) => {
  let survived = false;
  // The budget grows by one write per round, 0, 1, 2 and so on, until the second installation gets
  // through, so that one is cut off at each of its writes in turn.
  for (let writes = 0; !survived; writes += 1) {
    const { kept, publish, install, finds } = mortal(more);
    publish('first');
    await install(writes);
    const { online, offline } = await finds();
    // After a first installation that was cut off, both answers may be no, but they have to agree.
    expect(online).toBe(offline);
    await install();
    expect(await finds()).toEqual({ online: true, offline: true });

    publish('second');
    survived = await install(writes);
    // The published version may be missing now, so just the offline answer is checked: the first
    // map or the second must be whole.
    expect((await finds()).offline).toBe(true);
    publish('third');
    await install();
    expect(await finds()).toEqual({ online: true, offline: true });
    // Whatever is left of the first two versions, finished or not, must be gone once the third is
    // installed.
    expect([...kept.keys()].filter(path => !path.includes('third'))).toEqual([]);
  }
}, 60_000);
