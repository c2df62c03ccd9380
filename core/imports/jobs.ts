import { randomUUID } from 'node:crypto';
import { isObject } from '../../src/base/json';
import type { Membership } from '../../src/runtime/records';
import { type ImportColumn, importColumns, type ImportFacts, type ImportJob, type ImportJobRow, type ImportRowDecision } from '../../src/runtime/records/imports';
import type { Operation } from '../operation';
import { ownOne } from '../own';
import { refuse, type Request } from '../router';
import { owned } from '../world';

/** As it was taken, with the revision that the offer had then. */
export type Decision = Omit<ImportRowDecision, 'corrections'> & { readonly offer_revision: number | undefined };

/** A line of the file, and what was decided about it. */
export type Line = {
  readonly id: string;
  readonly row_number: number;
  readonly original: ImportFacts;
  corrections: ImportFacts;
  decision?: Decision;
  state: ImportJobRow['state'];
  current_revision: number;
  /** What came between the decision and its effect. */
  fault?: string | undefined;
};

export type Job = {
  readonly id: string;
  readonly business_id: string;
  readonly trading_point_id: string;
  readonly format: 'CSV' | 'XLSX';
  readonly defaults: ImportFacts;
  readonly lines: readonly Line[];
  state: ImportJob['state'];
  current_revision: number;
};

/** Every price list that was brought in, the latest first. */
export const jobs = owned((): Job[] => [], job => job);

const isFact = ([column, text]: readonly [string, unknown]): boolean =>
  importColumns.includes(column as ImportColumn) && typeof text === 'string' && text.length <= 2000;

/** The texts of a record that stand under names of columns; who mayn't see costs sends none. */
export function factsIn(record: unknown, { permissions }: Membership): ImportFacts {
  if (!isObject(record) || !Object.entries(record).every(isFact)) return refuse(422, 'import_columns_invalid');
  if ('cost' in record && !permissions.includes('accounting_manage')) return refuse(403, 'business_permission_denied');
  return record as ImportFacts;
}

export function newJob(facts: Pick<Job, 'business_id' | 'trading_point_id' | 'format' | 'defaults'>, rows: readonly Pick<Line, 'row_number' | 'original'>[]): Job {
  const lines = rows.map((row): Line => ({ ...row, id: randomUUID(), corrections: {}, state: 'REVIEW', current_revision: 1 }));
  return { ...facts, id: randomUUID(), lines, state: 'IN_PROGRESS', current_revision: 1 };
}

export const jobOf = (request: Operation<'{business}/{job}'>): Job => ownOne(request, jobs, request.at.job, 'import_job_unknown');

export const isFinished = ({ state }: Pick<Line, 'state'>): boolean => state === 'COMMITTED' || state === 'SKIPPED';

function progressOf(lines: readonly Line[]) {
  const count: Partial<Record<Line['state'], number>> = {};
  for (const { state } of lines) count[state] = (count[state] ?? 0) + 1;
  return count;
}

export const summary = ({ id, trading_point_id, format, state, current_revision, lines }: Job) => ({
  id,
  trading_point_id,
  format,
  state,
  current_revision,
  progress: progressOf(lines),
});

const without = (facts: ImportFacts, hidden: ImportColumn): ImportFacts => {
  const { [hidden]: _hidden, ...shown } = facts;
  return shown;
};

type Shown = { readonly proposal: ImportFacts; readonly errors: readonly string[] };

/** A line as a member sees it. */
export function rowOf({ corrections: _typed, decision: _decided, fault, ...line }: Line, { permissions }: Membership, shown: Shown): ImportJobRow {
  const seen = (facts: ImportFacts) => (permissions.includes('accounting_manage') ? facts : without(facts, 'cost'));
  // Whoever has decided knows of them.
  const errors = isFinished(line) || line.state === 'DECIDED' ? [] : shown.errors;
  return { ...line, original: seen(line.original), data: { proposal: seen(shown.proposal), errors, error: fault ?? null } };
}

/** The lines after the one with this number, as many as a page holds. */
export function linesAfter({ lines }: Job, { after = '1', limit = '30' }: Request['query']) {
  const rest = lines.filter(({ row_number }) => row_number > Number(after));
  const items = rest.slice(0, Number(limit));
  return { items, next_after: rest.length > items.length ? items.at(-1)!.row_number : null };
}
