/*
 * Carries one journal entry from the opened form to its receipt. `open` starts a draft, `type` and
 * `change` alter it, and `record` sends it on the newest version, provided that the row it follows
 * from still has the same open amount. A receipt arrives either as the answer to `record` or
 * through `useRecorded`, and both ways end in `recorded`.
 */
import { identity } from '../../base/ids';
import { as } from '../../base/schema';
import { randomUuid } from '../../platform/crypto';
import { aboutAsked } from '../../runtime/asked';
import { refusalStatus } from '../../runtime/failure';
import { journalOnly } from '../../runtime/families';
import { onNewestVersion } from '../../runtime/newestVersion';
import { EntryReceipt } from '../../runtime/records/management';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { type Command, useRecorded } from '../../ui/page/useCommand';
import { useForm } from '../../ui/page/useForm';
import type { Work } from '../../ui/page/Workplace';
import { type Draft, entryBody, type EntryField, type EntryKind } from './entry';
import { idOf, type Journal, openAmount } from './useJournal';

/** The entry that a person writes, until it is recorded. */
export function useEntry(
  scope: string,
  work: Work,
  command: Command,
  { rows, reread }: Journal,
  currency_code: string,
  onRecorded: (kind: EntryKind) => void,
) {
  const { business, context, pointId, refresh, now } = work;
  // The first function names a draft by point, kind and the entry it corrects or follows, so that
  // payments of two debts are different drafts. The second completes the draft.
  const form = useForm<Draft>(
    work,
    scope,
    ({ kind, corrects, follows }) => identity('entry', pointId, kind, corrects?.entry_id, follows && idOf(follows)),
    ({ follows: opened, ...draft }) => {
      // Prefers the row as the list has it now, so that the open amount isn't out of date; a row
      // that isn't in the list stays as it was opened.
      const follows = opened && (rows.value?.find(row => idOf(row) === idOf(opened)) ?? opened);
      const typed = { currency_code, ...draft.typed };
      // What is paid or given back rests on what was open.
      return { ...draft, typed, ...(follows && { follows, revision: openAmount(follows) ?? '' }) };
    },
  );
  const draft = form.form;
  const [receipt, keep] = useKeyed<EntryReceipt | undefined>(scope, undefined);
  const recorded = (answer: EntryReceipt | undefined) => {
    keep(answer);
    if (answer && draft) onRecorded(draft.kind);
  };
  useRecorded(result => {
    const found = as(EntryReceipt, result);
    if (!found) return;
    form.end();
    recorded(found);
  });
  return {
    draft,
    standing: form,
    receipt,
    /** Nobody knows whether it is recorded. */
    pending: command.pending,
    open(next: Draft) {
      keep(undefined);
      form.open({ ...next, typed: { effective_at: now(), ...next.typed } });
    },
    hide: form.hide,
    cancel: form.end,
    change: (fields: Partial<Draft>) => form.change(fields),
    // Merges into the latest draft, not the rendered one, so that two quick changes don't undo
    // each other.
    type: (typed: Readonly<Partial<Record<EntryField, string>>>) => form.change(latest => ({ typed: { ...latest.typed, ...typed } })),
    async record() {
      if (!draft || !context) return;
      const done = await command.run(async api => {
        const { follows } = draft;
        // If 30 was open and 20 is now, the draft no longer fits. A row that has gone gives no
        // amount and so differs from 30 as well.
        const isStillOpen = async () => !follows || openAmount((await reread(api, idOf(follows))) ?? {}) === openAmount(follows);
        const answer = await form
          .sending(() =>
            onNewestVersion(
              api,
              context,
              version => api.recordManagementEntry(business, entryBody(draft, randomUuid(), version, pointId)),
              isStillOpen,
            ),
          )
          .catch((reason: unknown) => {
            // Whoever may no longer correct an entry must not record it anew.
            if (refusalStatus(reason) === 403) form.end();
            // Thrown on so that the steps below, which take the entry as recorded, are skipped.
            throw reason;
          });
        // It is recorded, whatever its answer says: another press would record it twice.
        form.end();
        return aboutAsked(answer, { business_id: business, ...journalOnly });
      }, recorded);
      if (!done) refresh();
    },
  };
}

export type Entry = ReturnType<typeof useEntry>;
