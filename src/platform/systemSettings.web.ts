import type { openSystemSettings as OpenSystemSettings } from './systemSettings';

/** A page can't open the settings of its browser. */
export const openSystemSettings: typeof OpenSystemSettings = undefined;
