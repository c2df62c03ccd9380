/** Milliseconds that only ever grow, whatever happens to the phone's date. */
export const monotonicNow = (): number => performance.now();
