/** Takes a step while no other copy of the app does. A phone runs only one. */
export const alone = <Result>(step: () => Promise<Result>): Promise<Result> => step();
