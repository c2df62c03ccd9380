/*
 * Shows the journal page: the choice of point, the tabs, the report link, the rows on view and one
 * main action. The table of words gives each tab its texts and icon, and the selected tab picks
 * from it. Rows are drawn as cards that can start a follow-up entry. Writing, reporting and the
 * main action are handed to the parent through callbacks.
 */
import { PillTabs } from '../../ui/business/buttons';
import { PageTurner } from '../../ui/business/PageTurner';
import { PointField } from '../../ui/business/PointOptions';
import { BusinessActionRow, BusinessEmptyState } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import type { Work } from '../../ui/page/Workplace';
import type { IconName } from '../../ui/tokens/zunaIcons';
import type { Draft } from './entry';
import { JournalCard } from './JournalCard';
import { managementText, type ManagementWord } from './texts';
import { type Journal as Lists, type JournalTab, journalTabs } from './useJournal';

/**
 * Typing the words as ManagementWord makes the compiler reject a key without a text, and the
 * record over JournalTab requires an entry for each tab.
 */
type Words = Readonly<Record<'tab' | 'title' | 'action' | 'none' | 'hint', ManagementWord>> & { readonly icon: IconName };

/** Each list of the journal: its names, its main action, and what stands there while it is empty. */
export const tabWords: Readonly<Record<JournalTab, Words>> = {
  entries: { tab: 'journalTab', title: 'journal', action: 'addEntry', icon: 'receipt-text', none: 'noEntries', hint: 'entriesHint' },
  PAYABLE: { tab: 'payable', title: 'payable', action: 'addPayable', icon: 'wallet', none: 'noPayables', hint: 'payablesHint' },
  RECEIVABLE: {
    tab: 'receivable',
    title: 'receivable',
    action: 'refresh',
    icon: 'hand-coins',
    none: 'noReceivables',
    hint: 'receivablesHint',
  },
  SALES: { tab: 'sales', title: 'sales', action: 'refreshSales', icon: 'shopping-bag', none: 'noSales', hint: 'salesHint' },
};

type Props = {
  work: Work;
  lists: Lists;
  mayWrite: boolean;
  disabled: boolean;
  /** The list is from before the last entry: whoever followed one of its rows up would begin with an old amount. */
  isOld: boolean;
  onWrite: (draft: Draft) => void;
  /** The main action of the list on view. */
  onAct: () => void;
  onReport: () => void;
  /** What was just recorded. */
  recorded: string | undefined;
};

/** What was recorded, who owes whom, and what was sold. */
export function Journal({ work, lists: { tab, show, rows }, mayWrite, disabled, isOld, onWrite, onAct, onReport, recorded }: Props) {
  const { t, language, context, points, pointId } = work;
  const say = (key: ManagementWord) => managementText(language, key);
  const { action, icon, none, hint } = tabWords[tab];
  // On these two tabs the main action writes an entry, so it needs the right to write. On the
  // other two it refreshes, which a reader may do as well.
  const adds = tab === 'entries' || tab === 'PAYABLE';
  // The point can be chosen only where the context doesn't fix one. The empty state needs a list
  // that was read and has no rows; while the value is undefined, neither it nor a card is shown.
  // For a new row, recorded is checked against undefined first: a row lacking one of its two ids
  // would otherwise match when nothing was recorded.
  return (
    <>
      {!context?.trading_point_id && (
        <PointField
          points={points.value ?? []}
          chosen={pointId}
          whole={t('mg.allBusiness')}
          disabled={disabled}
          onChoose={points.choose}
        />
      )}
      <PillTabs tabs={journalTabs.map(each => [each, say(tabWords[each].tab)])} selected={tab} onSelect={show} />
      <BusinessActionRow compact icon="file-text" title={say('periodReport')} onPress={onReport} />
      {rows.value?.length === 0 && <BusinessEmptyState icon={icon} title={say(none)} detail={say(hint)} />}
      {rows.value?.map((row, index) => (
        <JournalCard
          key={row.id ?? row.entry_id ?? index}
          tab={tab}
          row={row}
          isNew={recorded !== undefined && [row.id, row.entry_id].includes(recorded)}
          mayWrite={mayWrite}
          disabled={disabled || isOld}
          onWrite={onWrite}
        />
      ))}
      <PageTurner page={rows} disabled={disabled} />
      <BusinessPrimaryAction>
        <Button title={say(action)} disabled={disabled || (adds && !mayWrite)} onPress={onAct} />
      </BusinessPrimaryAction>
    </>
  );
}
