/** Acts at once and then again after each interval, until the result is called. */
export function every(milliseconds: number, act: () => void): () => void {
  act();
  const timer = setInterval(act, milliseconds);
  return () => clearInterval(timer);
}
