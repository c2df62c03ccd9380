import { beforeEach, expect, test, vi } from 'vitest';
import { installedRelease, StartupUpdateSession, validateUpdate } from './update';
import { releaseProfile } from './release';

const signer = 'AB'.repeat(32);
const profile = { ...releaseProfile('business'), updateSignerFingerprintSha256: signer };
const installed = installedRelease('business', 'android', 'com.velmorix.business', '6', profile)!;
const sha256 = 'cd'.repeat(32);
const document = {
  schemaVersion: 2,
  verificationStatus: 'PASS',
  app: 'business',
  packageId: 'com.velmorix.business',
  coreOrigin: 'http://localhost:3000/api',
  signerFingerprintSha256: signer.toLowerCase(),
  versionCode: 7,
  versionName: '1.0.6',
  artifactSha256: sha256.toUpperCase(),
  sourceCommit: 'e'.repeat(40),
  artifactSizeBytes: 500000000,
  debuggable: false,
  embeddedProductionBundle: true,
  mergedManifestInspection: 'PASS',
};

test('a newer release of the same app from the same signer is offered', () => {
  expect(validateUpdate(document, installed)).toEqual({
    versionName: '1.0.6',
    versionCode: 7,
    url: `/releases/1.0.6-7/${sha256}/zuna-business-1.0.6-7-${sha256.slice(0, 12)}.apk`,
  });
});

test.each([
  ['schemaVersion', '2'],
  ['verificationStatus', 'FAIL'],
  ['app', 'driver'],
  ['packageId', 'com.velmorix.driver'],
  ['coreOrigin', 'https://elsewhere.test/api'],
  ['signerFingerprintSha256', 'ef'.repeat(32)],
  ['versionCode', 6],
  ['versionCode', 7.5],
  ['versionName', '1.0.6-beta'],
  ['artifactSha256', 'cd'],
  ['sourceCommit', undefined],
  ['artifactSizeBytes', 500000001],
  ['debuggable', undefined],
  ['embeddedProductionBundle', 'true'],
  ['mergedManifestInspection', 'WARN'],
])('a release whose %s is %j is not', (field, value) => {
  expect(validateUpdate({ ...document, [field]: value }, installed)).toBeUndefined();
});

test.each([
  ['another package', 'com.quorbitz.businessapp', '6', profile],
  ['another version than configured', 'com.velmorix.business', '5', profile],
  ['no signer', 'com.velmorix.business', '6', { ...profile, updateSignerFingerprintSha256: '' }],
  ['no profile', 'com.velmorix.business', '6', undefined],
])('a build with %s never asks', (_case, packageId, version, release) => {
  expect(installedRelease('business', 'android', packageId, version, release)).toBeUndefined();
});

let session: StartupUpdateSession;
beforeEach(() => void (session = new StartupUpdateSession()));

test('the process asks once, and one offer at a time shows what was found', async () => {
  const fetcher = vi.fn<typeof fetch>(async () => new Response(JSON.stringify(document)));
  await Promise.all([session.check(undefined, fetcher), session.check(installed, fetcher), session.check(installed, fetcher)]);
  expect(fetcher).toHaveBeenCalledOnce();
  const [one, two] = [{}, {}];
  expect([session.claim(one), session.claim(two), session.isVisible(one, true)]).toEqual([true, false, true]);
  session.release(one);
  expect(session.claim(two)).toBe(true);
  session.dismiss();
  expect([session.isVisible(two, true), session.claim(one)]).toEqual([false, false]);
});

test.each([
  ['too long a document', async () => new Response(JSON.stringify(document).padEnd(32769))],
  ['no JSON', async () => new Response('<html>')],
  ['a refusal', async () => new Response(JSON.stringify(document), { status: 404 })],
  ['no connection', async () => Promise.reject(new TypeError('offline'))],
])('%s offers nothing', async (_case, fetcher) => {
  await session.check(installed, fetcher);
  expect(session.candidate).toBeNull();
});

test('a check without an answer is given up and ended after eight seconds', async () => {
  vi.useFakeTimers();
  let ended: AbortSignal | null | undefined;
  const check = session.check(installed, (_address, options) => {
    ended = options?.signal;
    return new Promise(() => undefined);
  });
  await vi.advanceTimersByTimeAsync(8000);
  await check;
  vi.useRealTimers();
  expect([session.candidate, ended?.aborted]).toEqual([null, true]);
});
