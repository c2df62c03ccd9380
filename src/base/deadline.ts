const longestTimer = 2 ** 31 - 1;

/**
 * Calls back when a span of milliseconds has passed on the given clock, at once when nothing of it is left or it isn't
 * a number. Gives the operation that cancels.
 */
export function deadline(now: () => number, span: number, passed: () => void): () => void {
  const end = now() + span;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const check = () => {
    const left = end - now();
    if (left > 0) timer = setTimeout(check, Math.min(left, longestTimer));
    else passed();
  };
  check();
  return () => clearTimeout(timer);
}
