/*
 * Checks the order of states that a map gate goes through, with a fake adapter and fake timers in
 * place of packs and real waiting. Each test builds its own gate, enters it as a map would, lets
 * promises or time run on, and then reads the status. Answers that must come late are held back by
 * a deferred promise or one that never settles.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { deferred } from '../../testing/deferred';
import { wellRead } from '../../ui/page/useRead';
import { createMapGate, type MapBootstrapCheck } from './mapGate';

/**
 * Available with neither part ready is found to be 'missing', not 'unavailable'.
 */
const nothing: MapBootstrapCheck = { available: true, mapReady: false, graphReady: false };
const all: MapBootstrapCheck = { available: true, mapReady: true, graphReady: true };

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());
/**
 * Advancing by zero still lets pending promise callbacks run, but reaches none of the gate's
 * longer timeouts.
 */
const settle = () => vi.advanceTimersByTimeAsync(0);

/**
 * By default nothing is installed, the catalogue offers a pack and installing succeeds. The status
 * is a function, since a copied value would go stale after the next change.
 */
function gate({ installed = false, read = async () => nothing, install = async () => undefined as unknown } = {}) {
  const adapter = { installed: vi.fn(async () => installed), read: vi.fn(read), install: vi.fn(install) };
  const made = createMapGate(adapter, 'TJ');
  return { ...made, adapter, status: () => made.current().status };
}

test('nothing is downloaded before the person wants it', async () => {
  const { enter, status, adapter, download } = gate();
  enter();
  await settle();
  expect([status(), adapter.install.mock.calls.length]).toEqual(['missing', 0]);
  adapter.read.mockResolvedValue(all);
  void download();
  // The first call marks the gate as installing before it awaits anything, so this second one
  // returns at once and install runs once.
  void download();
  expect(status()).toBe('installing');
  await settle();
  expect([status(), adapter.install.mock.calls.length]).toEqual(['ready', 1]);
});

test('an installed map opens before the catalogue answers, whose answer still counts', async () => {
  const answer = deferred<MapBootstrapCheck>();
  const { enter, status } = gate({ installed: true, read: () => answer.promise });
  enter();
  await settle();
  expect(status()).toBe('ready');
  // This is past the 15000 ms of patience, but giving up only changes a gate that is still
  // 'checking'.
  await vi.advanceTimersByTimeAsync(20000);
  expect(status()).toBe('ready');
  answer.resolve(nothing);
  await settle();
  expect(status()).toBe('missing');
});

test('a return to the app leaves an open map open', async () => {
  const { enter, status, adapter } = gate({ read: async () => all });
  const leave = enter();
  await settle();
  leave();
  // The second check never gets an answer, so a gate that went back to 'checking' would end as
  // 'checkFailed' here.
  adapter.read.mockReturnValue(new Promise(() => undefined));
  enter();
  await vi.advanceTimersByTimeAsync(20000);
  expect(status()).toBe('ready');
});

test('a check that takes too long can be asked for again, and its late answer counts', async () => {
  const answer = deferred<MapBootstrapCheck>();
  const { enter, status, retry, adapter } = gate({ read: () => answer.promise });
  enter();
  await vi.advanceTimersByTimeAsync(15000);
  expect(status()).toBe('checkFailed');
  retry();
  // The first read is still pending and is shared by the retry, hence one call.
  expect([status(), adapter.read.mock.calls.length]).toEqual(['checking', 1]);
  await vi.advanceTimersByTimeAsync(15000);
  answer.resolve(all);
  await settle();
  expect(status()).toBe('ready');
});

test('an installation goes on without its reader, who finds it where it is, and hears when it fails', async () => {
  const end = deferred<unknown>();
  const { enter, status, download } = gate({ install: () => end.promise });
  const leave = enter();
  await settle();
  void download();
  leave();
  // Entering during an installation starts no check, which would overwrite 'installing'.
  enter();
  expect(status()).toBe('installing');
  end.reject(new Error('broken'));
  await settle();
  expect(status()).toBe('failed');
});

test('a download that the line has ended goes on by itself, until its person has the map', async () => {
  const install = vi.fn(async (): Promise<unknown> => undefined);
  // While the line is away, the catalogue can't be asked either.
  for (const lost of ['map_download_interrupted', 'country_catalog_fetch_failed']) install.mockRejectedValueOnce(new Error(lost));
  const { enter, status, download } = gate({ install });
  enter();
  await download();
  expect(status()).toBe('failed');
  await vi.advanceTimersByTimeAsync(5000);
  expect([status(), install.mock.calls.length]).toEqual(['failed', 2]);
  // A successful read elsewhere starts the third attempt before its pause is over. It succeeds,
  // and the check after it reads the default answer, hence 'missing'.
  wellRead.notify();
  await settle();
  expect([status(), install.mock.calls.length]).toEqual(['missing', 3]);
  // The earlier success dropped both the subscription and the timer, so neither this nor a minute
  // more starts a fourth download.
  wellRead.notify();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(install).toHaveBeenCalledTimes(3);
});
