/** In what part a person meets the marketplace. */
export const runtimeContexts = ['BUYER', 'SELLER', 'COURIER', 'KARVO'] as const;
export type RuntimeContext = (typeof runtimeContexts)[number];

/** Who acts, in which part, and under which sign-in. */
export type RuntimeScope = {
  readonly actor: string;
  readonly authGeneration: number;
  readonly context: RuntimeContext;
  readonly business?: string;
};
