import { afterEach, expect, test, vi } from 'vitest';
import { build } from '../platform/build';
import { tolvarProductionProfile, tolvarProfile, tolvarSocketRoot, validateProfile } from './profile';
import { productionProfile } from './release';

vi.mock('../platform/build', () => ({
  build: { packageId: 'com.velmorix.business', configuration: {} },
  absoluteAddress: (address: string) => `https://core.test${address}`,
}));

const profile = productionProfile('business');
const own = 'com.velmorix.business';
const configure = (configuration: object) => Object.assign(build, { configuration });
afterEach(() => configure({}));

test.each([
  ['the profile of the installed app', profile, own, true],
  ['a further field of its own', { ...profile, note: 'x' }, own, true],
  ['a development installation', profile, 'com.quorbitz.businessapp', false],
  ['another version', { ...profile, versionCode: 5 }, own, false],
  ['a key of a development build, even empty', { ...profile, metroHost: '' }, own, false],
  ['more contexts than its own', { ...profile, enabledBusinessContexts: ['SELLER', 'BUYER'] }, own, false],
  ['another core service', { ...profile, coreApiBaseUrl: 'https://elsewhere.test/api' }, own, false],
])('a build with %s', (_case, configured, installed, valid) => {
  if (valid) expect(validateProfile(configured, installed)).toBe(configured);
  else expect(() => validateProfile(configured, installed)).toThrow('TOLVAR_PRODUCTION_INSTALLED_IDENTITY_REJECTED');
});

test('a development profile is refused, beside a production one and alone', () => {
  expect(tolvarProfile()).toBeUndefined();
  configure({ tolvarProductionProfile: profile, tolvarDevProfile: {} });
  expect(tolvarProductionProfile).toThrow('TOLVAR_PROFILE_COLLISION');
  configure({ tolvarDevProfile: {} });
  expect(tolvarProfile).toThrow('PRODUCTION_DEV_PROFILE_FORBIDDEN');
});

test('sockets go to the core service of the profile only', () => {
  configure({ tolvarProductionProfile: profile });
  expect(tolvarSocketRoot('https://core.test/api')).toBe('wss://core.test');
  expect(() => tolvarSocketRoot('https://core.test/api/')).toThrow('ZUNA_SOCKET_CORE_IDENTITY_REQUIRED');
});
