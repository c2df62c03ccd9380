/** In what part a person meets the marketplace. */
export type RuntimeContext = 'BUYER' | 'SELLER' | 'COURIER' | 'KARVO';

/** Who acts, in which part, and under which sign-in. */
export type RuntimeScope = {
  readonly actor: string;
  readonly authGeneration: number;
  readonly context: RuntimeContext;
  readonly business?: string;
};
