/** Waits that double from `first` up to `most` milliseconds: `backoff(1000, 15000)(attempt)`, attempts from 0. */
export const backoff = (first: number, most: number) => (attempt: number) => Math.min(most, first * 2 ** attempt);
