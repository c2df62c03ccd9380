import { useState, useSyncExternalStore } from 'react';
import { ensure } from '../../base/failure';
import { isLooseId } from '../../base/ids';
import { serial } from '../../base/serial';
import { signal } from '../../base/signal';
import type { Owner } from '../../runtime/owner';
import type { ScanBinding, ScanRow } from '../../runtime/records/scans';
import { withOffer } from '../../runtime/scannerStorage';
import { useOwner } from '../../ui/hooks/useOwner';
import { useRecorded } from '../../ui/page/useCommand';

function keptRows({ scans, mobileSessionScope }: Owner, binding: ScanBinding, first: readonly ScanRow[]) {
  const changes = signal();
  const inTurn = serial();
  let rows = first;
  let last: Promise<void> = Promise.resolve();
  return {
    subscribe: changes.subscribe,
    current: () => rows,
    /** Changes one row, and stores the newest of them all. */
    change(key: string, step: (row: ScanRow) => ScanRow): Promise<void> {
      rows = rows.map(row => (row.key === key ? step(row) : row));
      changes.notify();
      last = inTurn(() => {
        // A late answer leaves nothing for the next person on this phone.
        ensure(mobileSessionScope() === binding.session, 'SCAN_DRAFT_SCOPE_CHANGED');
        return scans.write(binding, rows);
      });
      last.catch(() => undefined);
      return last;
    },
    /** Settles with what was stored last. */
    stored: () => last,
  };
}

/** The scanned rows while goods are made of them: each step is stored with the scans. */
export function useScannedRows(binding: ScanBinding, first: readonly ScanRow[]) {
  const owner = useOwner();
  const [{ subscribe, current, change, stored }] = useState(() => keptRows(owner, binding, first));
  useRecorded((result, { body }) => {
    const { id } = Object(result);
    const before = current();
    const made = withOffer(before, body, id).find(row => !before.includes(row));
    if (made && isLooseId(id)) void change(made.key, () => made);
  });
  return { rows: useSyncExternalStore(subscribe, current), change, stored };
}
