/** In milliseconds. */
export const hour = 60 * 60 * 1000;
export const day = 24 * hour;

/** The moment so many minutes from now, as records write it. */
export const inMinutes = (count: number): string => new Date(Date.now() + count * 60_000).toISOString();

/** This hour so many days ago, or so many hours after that. */
export const daysAgo = (days: number, hours = 0): string => inMinutes((hours - days * 24) * 60);
