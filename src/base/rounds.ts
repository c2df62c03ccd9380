/**
 * Takes a step at once, and again a while after each has ended, until `end`. `now` takes the next one without the
 * wait, unless one is under way.
 */
export function rounds(wait: number, step: () => Promise<void>) {
  let ended = false;
  let underWay = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  async function take() {
    if (underWay || ended) return;
    clearTimeout(timer);
    underWay = true;
    await step().catch(() => undefined);
    underWay = false;
    if (!ended) timer = setTimeout(take, wait);
  }
  void take();
  return {
    now: () => void take(),
    end() {
      ended = true;
      clearTimeout(timer);
    },
  };
}
