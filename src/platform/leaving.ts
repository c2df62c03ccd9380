/** Has the device ask before the app goes with something unsaved; gives the end of that. A phone only puts the app away. */
export const askBeforeLeaving = (): (() => void) => () => undefined;
