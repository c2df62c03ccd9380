import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import type { JsonObject } from '../../base/json';
import type { TolvarAPI } from '../../runtime/api';
import { onNewestVersion } from '../../runtime/newestVersion';
import type { ImportColumn, ImportJob, ImportJobRow, ImportRowDecision, ListedImport } from '../../runtime/records/imports';
import { useKeyed } from '../../ui/hooks/useKeyed';
import type { Command } from '../../ui/page/useCommand';
import { useCursorPages } from '../../ui/page/usePages';
import { useUnfinished } from '../../ui/page/useUnfinished';
import type { Work } from '../../ui/page/Workplace';
import { decisionOf, proposalOf, type RowDraft, untouched } from './rowDraft';

type Seen = Pick<ImportJobRow, 'id' | 'current_revision'>;
/** What was typed over each row, by the revision that stood below it. */
type Drafts = Readonly<Record<string, Readonly<Record<number, RowDraft>>>>;
const noDrafts: Drafts = {};

/** An import under review: its rows a page at a time, what a person has typed over them, and what is decided. */
export function useReview(work: Work, command: Command, job: Pick<ListedImport, 'id' | 'trading_point_id'> | undefined) {
  const { business, context, can } = work;
  const key = identity(work.key, job?.id);
  const [last, look] = useKeyed<ImportJobRow | undefined>(key, undefined);
  const [isOpen, show] = useKeyed(key, false);
  const [drafts, setDrafts] = useUnfinished(work, identity('import', job?.id), noDrafts);
  const pages = useCursorPages(
    key,
    work,
    can('imports_manage') &&
      job &&
      (async (api, { after = 1, ...page }) => {
        const answer = await api.importJob(business, job.id, { after, ...page });
        ensure(answer.id === job.id && answer.trading_point_id === job.trading_point_id, 'IMPORT_JOB_POINT_CHANGED');
        return answer;
      }),
    { limit: 30 },
  );
  // As the page shows it now; a row of another page as it was last seen.
  const row = isOpen && last ? (pages.value?.find(({ id }) => id === last.id) ?? last) : undefined;
  const keep = ({ id, current_revision: seen }: Seen, change: Partial<RowDraft>) =>
    setDrafts(latest => ({ ...latest, [id]: { ...latest[id], [seen]: { ...untouched, ...latest[id]?.[seen], ...change } } }));

  /** Whatever else is sold or changed in the business meanwhile: what the person saw is told by its revision. */
  const write = (expected_revision: number, reason: string, send: (api: TolvarAPI, seen: JsonObject) => Promise<unknown>, done?: () => void) =>
    void (
      context &&
      command.run(
        api => onNewestVersion(api, context, expected_version => send(api, { expected_version, expected_revision, reason })),
        done,
      )
    );
  /** What its person makes of a row. */
  const at = (row: ImportJobRow) => {
    const { id, row_number, current_revision } = row;
    const typed = drafts[id] ?? {};
    const draft = typed[current_revision] ?? untouched;
    /** What was typed before somebody else decided on the row. */
    const earlier = Object.entries(typed).findLast(([revision]) => Number(revision) < current_revision)?.[1];
    const record = proposalOf(row);
    const values = { ...record, ...earlier?.edits };
    return {
      draft,
      /** How that stands to what they have made of it. */
      standing: {
        seen: {},
        values,
        record,
        overtaken: draft === untouched && identity(values) !== identity(record),
        rebase: () => earlier && keep(row, earlier),
      },
      change: (change: Partial<RowDraft>) => keep(row, change),

      decide(decision: ImportRowDecision['decision']) {
        if (!job) return;
        write(
          current_revision,
          'BUSINESS_EXPLICIT_ROW_REVIEW',
          (api, seen) => api.importDecision(business, job.id, row_number, { ...seen, ...decisionOf(draft, decision) }),
          // Sent back to review, the row keeps what its person has confirmed. The server has the corrections, but for those
          // that were typed since.
          () =>
            setDrafts(latest => {
              const { [current_revision]: before, [current_revision + 1]: after } = latest[id] ?? {};
              if (!before) return latest;
              const since = Object.entries(before.edits).filter(([column, text]) => text !== draft.edits[column as ImportColumn]);
              const next = { ...before, edits: { ...Object.fromEntries(since), ...after?.edits } };
              return { ...latest, [id]: { [current_revision]: before, [current_revision + 1]: next } };
            }),
        );
      },
    };
  };
  return {
    pages,
    isOver: pages.answer !== undefined && pages.answer.state !== 'IN_PROGRESS',
    row,
    open(next: ImportJobRow) {
      look(next);
      show(true);
    },
    close: () => show(false),
    /** The row that was opened last: whoever comes back goes on from there. */
    last: last?.id,
    at,
    commit({ id, current_revision }: ImportJob, rows: readonly ImportJobRow[]) {
      const row_numbers = rows.map(({ row_number }) => row_number);
      write(
        current_revision,
        'BUSINESS_EXPLICIT_PAGE_COMMIT',
        (api, seen) => api.importCommit(business, id, { ...seen, row_numbers }),
        () => setDrafts(latest => Object.fromEntries(Object.entries(latest).filter(([each]) => !rows.some(row => row.id === each)))),
      );
    },
    cancel: ({ id, current_revision }: ImportJob) =>
      write(current_revision, 'BUSINESS_EXPLICIT_IMPORT_CANCEL', (api, seen) => api.importCancel(business, id, seen), () => setDrafts(undefined)),
  };
}

export type Review = ReturnType<typeof useReview>;
export type RowReview = ReturnType<Review['at']>;
