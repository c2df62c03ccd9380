import { as } from '../../base/schema';
import { randomUuid } from '../../platform/crypto';
import { aboutAsked } from '../../runtime/asked';
import { refusalStatus } from '../../runtime/failure';
import { onNewestVersion } from '../../runtime/newestVersion';
import { EntryReceipt } from '../../runtime/records/management';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { type Command, useRecorded } from '../../ui/page/useCommand';
import type { Work } from '../../ui/page/Workplace';
import { type Draft, entryBody, type EntryField, type EntryKind } from './entry';

const onlyRecorded = { bank_verified: false, real_money_movement: false, stock_movement: false };

/** The entry that a person writes, until it is recorded. */
export function useEntry(
  scope: string,
  { business, context, pointId, refresh, now }: Work,
  command: Command,
  currency_code: string,
  onRecorded: (kind: EntryKind) => void,
) {
  const [written, write] = useKeyed<Draft | undefined>(scope, undefined);
  const draft = written && { ...written, typed: { currency_code, ...written.typed } };
  const [receipt, keep] = useKeyed<EntryReceipt | undefined>(scope, undefined);
  const close = () => write(undefined);
  const recorded = (answer: EntryReceipt | undefined) => {
    keep(answer);
    if (answer && draft) onRecorded(draft.kind);
  };
  useRecorded(result => {
    const found = as(EntryReceipt, result);
    if (!found) return;
    close();
    recorded(found);
  });
  return {
    draft,
    receipt,
    /** Nobody knows whether it is recorded. */
    pending: command.pending,
    open(next: Draft) {
      keep(undefined);
      write({ ...next, typed: { effective_at: now(), ...next.typed } });
    },
    close,
    change: (fields: Partial<Draft>) => write(latest => latest && { ...latest, ...fields }),
    type: (typed: Readonly<Partial<Record<EntryField, string>>>) =>
      write(latest => latest && { ...latest, typed: { ...latest.typed, ...typed } }),
    async record() {
      if (!draft || !context) return;
      const done = await command.run(async api => {
        const answer = await onNewestVersion(api, context, version =>
          api.recordManagementEntry(business, entryBody(draft, randomUuid(), version, pointId)),
        ).catch((reason: unknown) => {
          // Whoever may no longer correct an entry must not record it anew.
          if (refusalStatus(reason) === 403) close();
          throw reason;
        });
        // It is recorded, whatever its answer says: another press would record it twice.
        close();
        return aboutAsked(answer, { business_id: business, ...onlyRecorded });
      }, recorded);
      if (!done) refresh();
    },
  };
}

export type Entry = ReturnType<typeof useEntry>;
