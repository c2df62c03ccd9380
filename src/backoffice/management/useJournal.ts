import { identity } from '../../base/ids';
import { aboutAsked } from '../../runtime/asked';
import type { TolvarAPI } from '../../runtime/api';
import type { JournalRow } from '../../runtime/records/management';
import type { Query } from '../../runtime/runtime';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useCursorPages } from '../../ui/page/usePages';
import type { Work } from '../../ui/page/Workplace';

export const journalTabs = ['entries', 'PAYABLE', 'RECEIVABLE', 'SALES'] as const;
export type JournalTab = (typeof journalTabs)[number];

const listOf = (api: TolvarAPI, tab: JournalTab, business: string, page: Query) => {
  if (tab === 'entries') return api.managementEntries(business, page);
  return tab === 'SALES' ? api.managementSaleSources(business, page) : api.managementDebts(business, { ...page, kind: tab });
};

/** What a row is called: the goods that were sold, or its document. */
export const nameOf = ({ goods, reference, data }: JournalRow, language: string): string =>
  goods?.map(names => names[language] ?? names['en']).join(', ') ?? reference ?? data?.source_reference ?? '—';

/** How much of a row is still open, or else what it came to. */
export const openAmount = ({ data, remaining_amount, credit_remaining, amount, original_amount }: JournalRow) =>
  data?.refund_due_amount ?? remaining_amount ?? credit_remaining ?? amount ?? original_amount;

export const idOf = ({ id, entry_id }: JournalRow): string => id ?? entry_id ?? '';

/** The lists of the journal, of which one is on screen. */
export function useJournal(scope: string, work: Work, allowed: boolean) {
  const { business, actor, pointId } = work;
  const [tab, show] = useKeyed<JournalTab>(identity(actor, business), 'entries');
  const rows = useCursorPages(identity(scope, tab), work, allowed && (async (api, page) => {
    const here = pointId ? { trading_point_id: pointId } : {};
    const asked = { ...page, limit: 30, ...here };
    const answer = aboutAsked(await listOf(api, tab, business, asked), { business_id: business });
    // Sales are corrected by whom they were shown to, and at their point.
    if (tab === 'SALES') for (const row of aboutAsked(answer, { actor_user_id: actor }).items) aboutAsked(row, here);
    return { ...answer, asked };
  }));
  /** A row of the list as it is now. */
  const reread = async (api: TolvarAPI, id: string) =>
    (await listOf(api, tab, business, rows.answer?.asked ?? {})).items.find(row => idOf(row) === id);
  return { tab, show, rows, reread };
}

export type Journal = ReturnType<typeof useJournal>;
