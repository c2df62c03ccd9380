/** Runs steps side by side. It fails as the first that did, but only once none is under way any more. */
export async function together<Result>(steps: readonly Promise<Result>[]): Promise<readonly Result[]> {
  await Promise.allSettled(steps);
  return Promise.all(steps);
}
