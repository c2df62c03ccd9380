/** Callers that ask for the same thing while it is under way share one answer. */
export function joined() {
  const underWay = new Map<string, Promise<unknown>>();
  return <Result>(key: string, start: () => Promise<Result>): Promise<Result> => {
    const running = underWay.get(key) as Promise<Result> | undefined;
    if (running) return running;
    const begun = start().finally(() => {
      if (underWay.get(key) === begun) underWay.delete(key);
    });
    underWay.set(key, begun);
    return begun;
  };
}
