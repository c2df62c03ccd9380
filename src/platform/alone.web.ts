/** A browser may have the app open in several tabs, over the same store. */
export const alone = <Result>(step: () => Promise<Result>): Promise<Result> => navigator.locks.request('zuna', step);
