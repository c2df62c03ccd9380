/** Milliseconds that only ever grow, whatever happens to the phone's date. */
export const monotonicNow = (): number => performance.now();

/** The time zone by which the device's clock goes. */
export const deviceTimeZone = (): string => new Intl.DateTimeFormat().resolvedOptions().timeZone;
