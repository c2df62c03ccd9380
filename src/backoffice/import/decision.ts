import type { ImportFacts } from './columns';

export const importDecisions = ['CREATE', 'UPDATE', 'SKIP'] as const;

/** What a person has decided about a row. */
export type ImportRowDecision = {
  readonly decision: (typeof importDecisions)[number];
  /** Every column that was edited, as it was typed. */
  readonly corrections: ImportFacts;
  readonly confirm_opening_basis: boolean;
  readonly confirm_duplicate: boolean;
  readonly placement_review_reason: string | null;
  /** The revision of the place in which the counted goods lie. */
  readonly destination_revision: number | null;
};
