import type { MapFiles } from '../../platform/mapFiles';
import type { TextStore } from '../../platform/secureStore';

/** What the packs stand on. */
export type MapDevice = {
  readonly files: MapFiles;
  readonly store: TextStore;
  readonly fetch: typeof fetch;
  /** The address of the core service, ending in "/api". */
  readonly core: () => string;
  /** Whether this build belongs to the market whose own pack is published before that of its country. */
  readonly pilot: () => boolean;
  /** The country in which the device is, where the app follows it. */
  readonly activeCountry: () => string | null;
};
