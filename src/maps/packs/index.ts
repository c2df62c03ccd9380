/*
 * Builds the map packs that the app shares, by joining their logic to the device's files, store,
 * network, profile and country. Address, market and country are given as functions, so they are
 * worked out whenever they are needed.
 */
import { mapFiles } from '../../platform/mapFiles';
import { secureStore } from '../../platform/secureStore';
import { profileCoreApiUrl } from '../../session/development';
import { coreAddress, tolvarProductionProfile } from '../../session/profile';
import { getActiveMobileAppContextCountryCode } from '../context';
import { createMapPacks } from './packs';

export { onOfflineMapsChanged } from './installed';
export type { MapPacks } from './packs';
export type { MapStyle } from './offlineMaps';
export type { InstallStage } from './progress';

/** The map packs of this device. */
export const mapPacks = createMapPacks({
  files: mapFiles,
  store: secureStore,
  // Wrapped, so that the global fetch is looked up at each call.
  fetch: (input, init) => fetch(input, init),
  core: () => profileCoreApiUrl(coreAddress()),
  pilot() {
    const profile = tolvarProductionProfile();
    return profile?.market === 'KELDORA' && profile.countryCode === 'TJ';
  },
  activeCountry: getActiveMobileAppContextCountryCode,
});
