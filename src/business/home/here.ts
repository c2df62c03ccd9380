import type { OperationsContext } from '../../runtime/records';

/** Where the person works: the business, and the point in it once one is chosen. */
export type Here = OperationsContext & {
  readonly description?: string | null;
  /** The time zone in which the point's market works. */
  readonly operating_timezone?: string | null;
};
