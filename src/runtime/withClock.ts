/**
 * Reads something that says when it was so, and gives a clock that goes by it. The phone's own can show anything: it
 * counts as far as it may be right, which is between the question and the answer. `now` is the monotonic clock.
 */
export async function withClock<Answer extends { readonly as_of: string }>(ask: () => Promise<Answer>, now: () => number) {
  const asked = now();
  const answer = await ask();
  const told = Date.parse(answer.as_of);
  const [earliest, latest] = [told - now(), told - asked];
  const clock = () => (Number.isNaN(told) ? Date.now() : Math.min(Math.max(Date.now(), earliest + now()), latest + now()));
  return { answer, clock };
}
