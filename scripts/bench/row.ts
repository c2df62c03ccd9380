/** One line of the benchmark: what was measured, what came out, and what it should come to. */
export type Row = readonly [what: string, measured: string, aim?: string];

export const median = (values: readonly number[]): number => values.toSorted((one, other) => one - other)[values.length >> 1]!;

export const kB = (bytes: number): string => `${Math.round(bytes / 1000)} kB`;
