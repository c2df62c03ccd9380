/** 20 seconds, and one more for each 50 kB: a photo takes its time in a market hall. */
export const timeoutFor = (bytes: number): number => 20000 + 1000 * Math.floor(bytes / 50000);
