import { identity } from '../../base/ids';
import type { ScanBinding, ScanRow } from '../../runtime/records/scans';
import type { ScannerDraft } from '../../runtime/scannerDraft';
import { useUnfinished } from '../../ui/page/useUnfinished';
import type { Work } from '../../ui/page/Workplace';

/** By the key of its row. */
type Counts = Readonly<Record<string, string>>;
const asScanned: Counts = {};

/** How many of each code there are, as somebody types it in place of what was scanned. */
export function useTypedCounts(work: Work, binding: ScanBinding | undefined, draft: ScannerDraft, rows: readonly ScanRow[]) {
  const [typed, hold] = useUnfinished(work, identity('how many were scanned', binding), asScanned);
  const of = ({ key, quantity }: ScanRow): string => typed[key] ?? quantity;
  return {
    of,
    type: ({ key }: ScanRow, text: string) => hold(latest => ({ ...latest, [key]: text })),
    drop: ({ key }: ScanRow) => hold(({ [key]: _gone, ...others }) => others),
    dropAll: () => hold(undefined),
    /** What was typed counts, though nobody has pressed the button beside it. A number that can't be one stays typed. */
    async takeOver(): Promise<void> {
      const wrong: Record<string, string> = {};
      let why: unknown;
      for (const row of rows) {
        const wanted = of(row);
        try {
          if (wanted !== row.quantity) await draft.quantity(row.key, wanted);
        } catch (failure) {
          wrong[row.key] = wanted;
          why = failure;
        }
      }
      hold(why ? wrong : undefined);
      if (why) throw why;
    },
  };
}
