// @vitest-environment node
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { catalogueOf, inOneArchive, mapPhone, packArchive } from '../../testing/mapPhone';
import { patiently } from '../../testing/patiently';
import { onOfflineMapsChanged } from './installed';

const MiB = 1048576;
/**
 * Three bytes, so a request for the graph shows up in `server.asked` as `0-2`.
 */
const graph = new Uint8Array([7, 7, 7]);

/** A phone on its way to a pack of so many more bytes, and its routing graph. */
function offered(extra = 0, more: object = {}, options = {}) {
  const phone = mapPhone(options);
  const archive = packArchive(extra);
  phone.server.files = { town: archive, graph };
  // `more` is spread last, so a test can replace a top-level field of the catalogue, such as its
  // version. The catalogue is made from the files as they are here; changing `server.files`
  // afterwards makes the server disagree with it.
  phone.server.catalogue = { ...catalogueOf('v 1', phone.server.files), ...more };
  // Gives the map first and the routing graph second. The packs are a parameter so that those of a
  // restarted phone can be asked about the same files.
  const isReady = async (packs = phone.packs) => {
    const manifest = (await packs.getTolvarBootstrapMapPackManifest('TJ'))!;
    return [await packs.isBootstrapMapPackInstalledForManifest(manifest), await packs.isRoutingGraphInstalledForManifest(manifest)];
  };
  return { ...phone, archive, isReady, install: (packs = phone.packs) => patiently(packs.downloadBootstrapMapPack({ countryCode: 'TJ' })) };
}

// Vitest's fake timers replace `Date` too, so `Date.now()` in these tests tells the time of the
// fake clock.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a pack is installed once, with its routing graph, and found again after a restart', async () => {
  const { server, isReady, install, restart } = offered();
  expect(await install()).toMatchObject({ mapPackDownloaded: true, routingGraphDownloaded: true, skipped: false });
  expect(server.read).toBe(1);
  const later = restart();
  expect(await isReady(later)).toEqual([true, true]);
  // Emptied after the restart, so that the empty list below shows that the second installation
  // asked for no part of a file.
  server.asked = [];
  expect(await install(later)).toMatchObject({ bytes: 0, skipped: true });
  expect(server.asked).toEqual([]);
  // `versionFolder` encodes `v 1` as `v%201`. The style only gets the folder's address in front of
  // what it names, so `{z}/{x}/{y}` are left for the renderer to fill in.
  expect((await later.getInstalledMapStyle('TJ', 'v 1'))?.sources).toEqual({
    town: { tiles: ['file:///map-pack/TJ/v%201/tiles/{z}/{x}/{y}.pbf'] },
  });
});

test('a catalogue without chunks has one archive, installed with the graph', async () => {
  const { server, archive, isReady, install } = offered(0, inOneArchive(packArchive()));
  expect(await isReady()).toEqual([false, false]);
  // `bytes` counts the archive alone; the three bytes of the graph aren't in it.
  expect(await install()).toMatchObject({ bytes: archive.length, mapPackDownloaded: true });
  expect(server.read).toBe(2);
  expect(await isReady()).toEqual([true, true]);
  expect(await install()).toMatchObject({ skipped: true });
});

test('a download that breaks off three times goes on each time with what is missing', async () => {
  const { server, archive, isReady, install } = offered(2 * MiB);
  server.cut = 3;
  await install();
  const last = `${2 * MiB}-${archive.length - 1}`;
  // Files are asked for in blocks of 1 MiB. Each cut comes after half of what was asked for, so
  // the first block is begun at 0, 524288, 786432 and 917504, each time up to 1048575. The next
  // block starts only when this one is whole.
  const first = [0, MiB / 2, (3 * MiB) / 4, (7 * MiB) / 8].map(from => `${from}-${MiB - 1}`);
  expect(server.asked).toEqual([...first, `${MiB}-${2 * MiB - 1}`, last, '0-2']);
  expect(await isReady()).toEqual([true, true]);
});

test.each(['map', 'graph'])('a connection that is lost between two files comes back (%s)', async lost => {
  const { server, packs, isReady } = offered();
  // The connection goes at the moment the stage is told, which puts the failure at the start of a
  // step and not within a file.
  const onStage = (stage: string) => void (stage === lost && (server.away = 3));
  await patiently(packs.downloadBootstrapMapPack({ countryCode: 'TJ', onStage }));
  expect(await isReady()).toEqual([true, true]);
});

test('a service that falls silent is left after half a minute, and asked again', async () => {
  const { server, isReady, install } = offered();
  server.silent = 2;
  const began = Date.now();
  await install();
  // Two requests that got no answer, then one for the archive, which fits in a single block, and
  // one for the graph.
  expect(server.asked).toHaveLength(4);
  // Two silences of 30 seconds and at least 3 seconds of waiting between tries: 63000 ms on the
  // fake clock.
  expect(Date.now() - began).toBeGreaterThanOrEqual(2 * 30000 + 3000);
  expect(await isReady()).toEqual([true, true]);
});

type Offered = Pick<ReturnType<typeof offered>, 'server' | 'kept' | 'install'>;

/** Begins an installation that breaks off; gives the path of the file that it was at. */
async function breakOff({ server, kept, install }: Offered): Promise<string> {
  // More cuts than the download has tries, so the installation gives up and leaves its unfinished
  // file behind.
  server.cut = 99;
  await expect(install()).rejects.toThrow('network error');
  server.cut = 0;
  // The note on how to go on lies beside the unfinished file, under the same path with
  // `.resume.json` behind it. Cutting that off gives the path of the file itself.
  return [...kept.keys()].find(each => each.endsWith('.resume.json'))!.replace('.resume.json', '');
}

test('after a restart a download goes on behind the last whole block, over what was half written', async () => {
  const { server, kept, isReady, install, restart } = offered(3 * MiB);
  const path = await breakOff({ server, kept, install });
  // Two whole blocks of right bytes, then 99 zeros in place of a third block that was only begun.
  // Going on behind the zeros would leave them in the archive and spoil its digest.
  kept.set(path, new Uint8Array(2 * MiB + 99).map((_, index) => (index < 2 * MiB ? server.files['town']![index]! : 0)));
  server.asked = [];
  const later = restart();
  await install(later);
  // The first request is for 2097152-3145727, so the 99 bytes are fetched again and the two whole
  // blocks aren't.
  expect(server.asked[0]).toBe(`${2 * MiB}-${3 * MiB - 1}`);
  expect(await isReady(later)).toEqual([true, true]);
});

test('a pack with one wrong byte is refused and forgotten', async () => {
  const { server, kept, archive, isReady, install } = offered(10);
  // A copy, because the right archive is served further down. Changing one byte in the middle
  // keeps the length, so the check of the size passes and only the digest can tell.
  const wrong = archive.slice();
  wrong[wrong.length >> 1]! += 1;
  server.files['town'] = wrong;
  await expect(install()).rejects.toThrow('map_artifact_sha256_mismatch');
  // Neither the file nor a note on resuming it may stay, or the next installation would build on
  // wrong bytes.
  expect([...kept.keys()]).toEqual([]);
  expect(await isReady()).toEqual([false, false]);
  server.files['town'] = archive;
  await install();
  expect(await isReady()).toEqual([true, true]);
});

test('a download that can no longer be read is begun anew', async () => {
  const { archive, isReady, ...phone } = offered();
  // It has the archive's full length but no bytes to read. The size therefore fits, and
  // `checkDigest` turns the failed reading into a mismatch. That first refusal clears the way for
  // the second installation to begin anew.
  const unreadable = { length: archive.length, at: () => 0 };
  phone.kept.set(await breakOff(phone), unreadable as never);
  await expect(phone.install()).rejects.toThrow('map_artifact_sha256_mismatch');
  await phone.install();
  expect(await isReady()).toEqual([true, true]);
});

test('a server that can give no parts of a file is asked once', async () => {
  const { server, install } = offered(MiB);
  server.ranges = false;
  await expect(install()).rejects.toThrow('map_download_range_mismatch');
  // The archive needs two blocks, but the first answer already shows that ranges aren't kept to,
  // and asking again wouldn't change that.
  expect(server.asked).toHaveLength(1);
});

test.each([true, false])('a network that answers in place of the server leaves nothing in a file, whether it names a length: %s', async told => {
  const { server, isReady, install } = offered();
  server.portal = { page: '<p>Sign in</p>', told };
  await install();
  // `portal` being undefined shows that the page was really met on the way, so the test can't pass
  // without it.
  expect([server.portal, await isReady()]).toEqual([undefined, [true, true]]);
});

test('whoever asks for the same pack meanwhile shares the download, and hears how far it is', async () => {
  const { server, packs } = offered(MiB);
  const heard: string[] = [];
  const [one, other] = await Promise.all([
    packs.downloadBootstrapMapPack({ countryCode: 'TJ' }),
    packs.downloadBootstrapMapPack({ countryCode: 'TJ', onStage: stage => heard.push(stage) }),
  ]);
  // The very same object, not just an equal one: both calls end in one installation. The three
  // requests are two blocks of the archive and the graph.
  expect(one).toBe(other);
  expect(server.asked).toHaveLength(3);
  // Only the second caller listens, yet it hears every stage. A set is compared because a stage
  // may be told more than once.
  expect(new Set(heard)).toEqual(new Set(['catalog', 'map', 'verify', 'graph']));
});

test('a version that names another folder stays out of it', async () => {
  // `encodeURIComponent` leaves dots as they are, so `..` would survive the encoding; `pathName`
  // has to refuse it by name.
  const { install } = offered(0, { version: '..' });
  await expect(install()).rejects.toThrow('map_pack_name_invalid');
});

test('what the record says counts for nothing without the files, and only what is gone is downloaded again', async () => {
  const { server, kept, isReady, install } = offered();
  await install();
  for (const path of kept.keys()) if (path.endsWith('style.json') || path.includes('routing_graph')) kept.delete(path);
  expect(await isReady()).toEqual([false, false]);
  server.asked = [];
  await install();
  expect(await isReady()).toEqual([true, true]);
  // The style comes back without a request for the archive, so only the graph's three bytes are
  // fetched.
  expect(server.asked).toEqual(['0-2']);
});

test('removing a pack leaves nothing of it', async () => {
  const { kept, store, packs, install } = offered(0, {}, { activeCountry: 'TJ' });
  await install();
  await packs.uninstallMapPack();
  expect([...kept.keys()]).toEqual([]);
  expect(store.values).toEqual({});
});

test('a map that fails to hear of a new pack keeps it from no other', async () => {
  const heard = vi.fn();
  const broken = vi.fn().mockThrow(new Error('no map'));
  // The broken listener is registered first, so that its error would come before the other one's
  // turn.
  const ends = [broken, heard].map(onOfflineMapsChanged);
  await offered().install();
  // Listeners belong to the module and not to one phone, so they have to be taken off again or
  // they would stay for later tests.
  for (const end of ends) end();
  expect(heard).toHaveBeenCalled();
});
