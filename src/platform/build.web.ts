import Constants from 'expo-constants';
import type { Build } from './build';

const { version = '', extra = {} } = Constants.expoConfig ?? {};

/** A browser has no installed package, and is told nothing of Android's: the configured release stands for it. */
export const build: Build = {
  packageId: extra['releaseProfile']?.packageId ?? null,
  versionCode: extra['releaseProfile']?.versionCode?.toString() ?? null,
  versionName: version,
  configuration: extra,
};

/** "/api" is the core service beside the page itself. */
export const absoluteAddress = (address: string): string =>
  address.startsWith('/') ? window.location.origin + address : address;
