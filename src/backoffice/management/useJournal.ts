import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { aboutAsked } from '../../runtime/asked';
import type { TolvarAPI } from '../../runtime/api';
import type { JournalPage, JournalRow } from '../../runtime/records/management';
import { isPoint } from '../../runtime/rights';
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

/** Sales are corrected by whom they were shown to, and at their point: a page with any others is refused whole. */
function onlyOurs({ actor, point, pointId }: Work, page: JournalPage): void {
  aboutAsked(page, { actor_user_id: actor });
  const isHere = ({ trading_point_id }: JournalRow) => isPoint(point ?? { id: pointId! }, trading_point_id ?? undefined);
  ensure(!pointId || page.items.every(isHere), 'TOLVAR_CURRENT_BINDING_REQUIRED');
}

/** The lists of the journal, of which one is on screen. */
export function useJournal(scope: string, work: Work, allowed: boolean) {
  const { business, pointId } = work;
  const [tab, show] = useKeyed<JournalTab>(identity(work.actor, business), 'entries');
  const rows = useCursorPages(identity(scope, tab), work, allowed && (async (api, page) => {
    const asked = { ...page, limit: 30, ...(pointId && { trading_point_id: pointId }) };
    const answer = aboutAsked(await listOf(api, tab, business, asked), { business_id: business });
    if (tab === 'SALES') onlyOurs(work, answer);
    return { ...answer, asked };
  }));
  /** A row of the list as it is now. */
  const reread = async (api: TolvarAPI, id: string) =>
    (await listOf(api, tab, business, rows.answer?.asked ?? {})).items.find(row => idOf(row) === id);
  return { tab, show, rows, reread };
}

export type Journal = ReturnType<typeof useJournal>;
