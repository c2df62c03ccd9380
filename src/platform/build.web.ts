import Constants from 'expo-constants';
import type { Build } from './build';

const configured = Constants.expoConfig;

/** A browser has no installed package: the configured one stands for it. */
export const build: Build = {
  packageId: configured?.android?.package ?? null,
  versionCode: configured?.android?.versionCode?.toString() ?? null,
  versionName: configured?.version ?? '',
  configuration: configured?.extra ?? {},
};

/** "/api" is the core service beside the page itself. */
export const absoluteAddress = (address: string): string =>
  address.startsWith('/') ? window.location.origin + address : address;
