import type { NativePrint } from './nativePrint';

/** A browser has no printing of the app's own. */
export const nativePrint = (): NativePrint | null => null;
