import { fieldsOf, parseObject } from '../base/json';
import type { Build } from './build';

// The build writes the app's configuration here.
const { version, extra } = parseObject(process.env.APP_MANIFEST ?? '') ?? {};
const configuration = fieldsOf(extra);
const release = fieldsOf(configuration['releaseProfile']);

/** A browser has no installed package, and is told nothing of Android's: the configured release stands for it. */
export const build: Build = {
  packageId: String(release['packageId']),
  versionCode: String(release['versionCode']),
  versionName: String(version),
  configuration,
};

/** "/api" is the core service beside the page itself. */
export const absoluteAddress = (address: string): string =>
  address.startsWith('/') ? window.location.origin + address : address;
