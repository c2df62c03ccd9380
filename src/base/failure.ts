/** Failures travel as errors whose message is an upper-case code. */
export function fail(code: string): never {
  throw new Error(code);
}

export function ensure(condition: unknown, code: string): asserts condition {
  if (!condition) fail(code);
}
