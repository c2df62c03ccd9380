/** One line of the benchmark: what was measured, what came out, and what it should come to. */
export type Row = readonly [what: string, measured: string, aim?: string];

/** How often each thing is measured. */
export const rounds = Number(process.env['ROUNDS'] ?? 9);

export const median = (values: readonly number[]): number => values.toSorted((one, other) => one - other)[values.length >> 1]!;

export const kB = (bytes: number): string => `${Math.round(bytes / 1000)} kB`;

/** How long something takes, to how long it takes in its barest form. */
export function beside(ours: readonly number[], bare: readonly number[]): string {
  const [mine, theirs] = [median(ours), median(bare)];
  return `${(mine / theirs).toFixed(2)} (${mine.toFixed(0)} : ${theirs.toFixed(0)} ms)`;
}
