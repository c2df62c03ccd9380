import { ensure, fail } from '../base/failure';
import { isObject } from '../base/json';
import { absoluteAddress, build } from '../platform/build';
import { type AppRole, ProductionProfileData, productionProfile } from './release';

/** The build profile: which app this is, and which core service it talks to. */
export type Profile = ReturnType<typeof productionProfile>;

const forbidden = [
  'sourceHead',
  'sessionId',
  'tabletopScenario',
  'testLocationPreset',
  'testLocationPresets',
  'metroHost',
  'metroPort',
  'updateManifest',
];

/** The configured profile, when it is exactly that of the app installed here; none when there is none. */
export function validateProfile(profile: unknown, installedPackage: string | null): Profile | undefined {
  if (profile === undefined || profile === null) return undefined;
  const roles = Object.keys(ProductionProfileData.roles) as AppRole[];
  const role = roles.find(name => ProductionProfileData.roles[name].productionPackageId === installedPackage);
  const valid =
    role !== undefined &&
    isObject(profile) &&
    !forbidden.some(key => key in profile) &&
    Object.entries(productionProfile(role)).every(([key, value]) => JSON.stringify(profile[key]) === JSON.stringify(value));
  return valid ? (profile as Profile) : fail('TOLVAR_PRODUCTION_INSTALLED_IDENTITY_REJECTED');
}

export function tolvarProductionProfile(): Profile | undefined {
  const { tolvarProductionProfile: production, tolvarDevProfile: development } = build.configuration;
  ensure(!(production && development), 'TOLVAR_PROFILE_COLLISION');
  return validateProfile(production, build.packageId);
}

/** A production build refuses any development profile. */
export function tolvarDevProfile(): undefined {
  ensure(!build.configuration['tolvarDevProfile'], 'PRODUCTION_DEV_PROFILE_FORBIDDEN');
}

export const tolvarProfile = (): Profile | undefined => tolvarProductionProfile() ?? tolvarDevProfile();

const secure = /^https:\/\/[^/]/;
const thisMachine = /^http:\/\/(localhost|127\.0\.0\.1|\[::1\])(:\d+)?(\/|$)/;

/** Nothing but this machine itself is spoken to in the clear. */
export const isSafeAddress = (address: string): boolean => secure.test(address) || thisMachine.test(address);

/** The core service's base address. */
export function coreAddress(): string {
  const address = absoluteAddress(ProductionProfileData.coreApiBaseUrl);
  ensure(isSafeAddress(address), 'BUSINESS_CORE_ADDRESS_REQUIRED');
  return address;
}

/** The core service's root for sockets. */
export function tolvarSocketRoot(baseUrl: string): string {
  ensure(tolvarProfile() && baseUrl === coreAddress(), 'ZUNA_SOCKET_CORE_IDENTITY_REQUIRED');
  return baseUrl.replace(/\/api$/, '').replace(/^http/, 'ws');
}
