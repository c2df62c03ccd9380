/**
 * Lets a question be asked before its answer is needed. The next who needs one takes that, unless it has failed by then;
 * after that each asks anew.
 */
export function ahead<Answer>(ask: () => Promise<Answer>) {
  let early: Promise<Answer> | undefined;
  const forget = () => void (early = undefined);
  return {
    expect() {
      early = ask();
      early.catch(forget);
    },
    forget,
    take(): Promise<Answer> {
      const known = early;
      forget();
      return known ?? ask();
    },
  };
}
