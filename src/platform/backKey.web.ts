/** A browser keeps its own way back, out of the app. */
export const onBackKey = (_act: () => void) => (): void => undefined;
