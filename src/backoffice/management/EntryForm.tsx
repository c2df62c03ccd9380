/*
 * Draws the form for one journal entry from its draft. The kind decides which fields, notice,
 * goods picker and linked entries appear, and edits go back through the entry's type and change,
 * which this form uses for typed fields and for the rest of the draft. Costs and payables also
 * read pages of the journal, to offer entries they can be linked to. Recording is possible once
 * canRecord accepts the draft and it has not been overtaken.
 */
import { useState } from 'react';
import { identity } from '../../base/ids';
import { withOrWithout } from '../../base/withOrWithout';
import type { JournalRow } from '../../runtime/records/management';
import { FormFields } from '../../ui/business/FormFields';
import { BusinessForm } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { RecordOptions } from '../../ui/page/RecordChoice';
import { Overtaken } from '../../ui/page/unsaved';
import { type Pages, useCursorPages } from '../../ui/page/usePages';
import type { Work } from '../../ui/page/Workplace';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { Allocation } from './Allocation';
import { askedFields, canRecord, type Draft, entryFields, entryKinds, type EntryField, isWritable, type Kind, type Picked, titleOf } from './entry';
import { GoodsPicker } from './GoodsPicker';
import type { Entry } from './useEntry';
import { nameOf, openAmount } from './useJournal';

/**
 * The caller filters the rows, while pages still holds the unfiltered page and its turning. Both
 * are needed: one to choose from, the other to find chosen entries that the filter left out.
 */
type LinksProps = {
  title: string;
  /** The journal in which they stand. */
  pages: Pages<JournalRow>;
  /** Those of the page on screen that can be chosen. */
  rows: readonly JournalRow[];
  chosen: readonly string[];
  many?: boolean;
  disabled: boolean;
  onToggle: (id: string) => void;
};

/** Entries that belong to the one that is written. Those that do stay in sight on every page, also where a newer one has taken their place. */
function Links({ title, pages, rows, chosen, many = false, disabled, onToggle }: LinksProps) {
  // Rows pressed so far, kept so that a choice still has its title after the page is turned.
  const [pressed, remember] = useState<readonly JournalRow[]>([]);
  // The page on screen comes first, so its row is preferred over a remembered one with the same
  // id.
  const known = [...(pages.value ?? []), ...pressed];
  // Chosen entries that are not among the rows. With rows a and b and chosen b and z, only z is
  // added, giving a, b, z. One that is not known at all keeps just its id and shows a dash, so it
  // can still be unchosen.
  const others = chosen
    .filter(id => !rows.some(({ entry_id }) => entry_id === id))
    .map(id => known.find(({ entry_id }) => entry_id === id) ?? { entry_id: id });
  const shown: readonly JournalRow[] = [...rows, ...others];
  // A page without fitting rows still shows the list if there is another page to turn to.
  if (!shown.length && !pages.next && !pages.previous) return null;
  return (
    <BusinessForm title={title}>
      <Notice text={title} />
      <RecordOptions
        title={title}
        pages={pages}
        rows={shown}
        show={({ data }) => ({ title: data?.source_reference ?? '—' })}
        many={many}
        isChosen={({ entry_id }) => chosen.includes(entry_id ?? '')}
        disabled={disabled}
        onPress={row => {
          // Pressing the same row again adds it twice, which does no harm because the search above
          // stops at the first match.
          remember(latest => [...latest, row]);
          onToggle(row.entry_id ?? '');
        }}
      />
    </BusinessForm>
  );
}

/** Whether a recorded expense has a part that falls on the goods of a cost. */
const fallsOn =
  ({ typed }: Draft) =>
  ({ data }: JournalRow): boolean =>
    data?.expense_treatment === 'ACQUISITION_ALLOCATION' &&
    (data.allocation_sources ?? []).some(({ sku_id, lot_id }) => sku_id === typed['sku_id'] && (lot_id ?? '') === (typed['lot_id'] ?? ''));

/** Writes one entry of the journal. What it asks stands in the table of its kind. */
export function EntryForm({ work, entry, draft, disabled }: { work: Work; entry: Entry; draft: Draft; disabled: boolean }) {
  const { t, language } = useLanguage();
  const { kind, typed, corrects } = draft;
  // The entry being corrected, or else the one this entry follows, such as the debt that a payment
  // belongs to. Its name and open amount are shown above the fields.
  const origin = corrects ?? entry.standing.record.follows;
  const { type, change } = entry;
  // Other kinds link to no journal entries here, so for them the journal is not read.
  const linked = kind === 'COST_BASIS' || kind === 'PAYABLE';
  const recorded = useCursorPages(
    identity(work.key, work.pointId, 'links'),
    work,
    linked && ((api, page) => api.managementEntries(work.business, { ...page, ...(work.pointId && { trading_point_id: work.pointId }) })),
    { limit: 30 },
  );
  // Still unfiltered. A cost narrows them with fallsOn, which needs the same goods and the same
  // batch; no batch counts as an empty text on both sides, so an expense on the goods as a whole
  // doesn't match a cost of one batch.
  const rows = recorded.value ?? [];
  // A payable links to at most one cost. Pressing it again clears the field.
  const purchase = typed['cost_entry_id'];

  // Scopes this user may write, plus the one already in the draft, so that its option doesn't
  // vanish from the form.
  const scopes = entryFields.scope.input.filter(each => each === typed['scope'] || isWritable(each, work));
  // Draws a group of fields in the given order. It is called three times, with the button for the
  // current time between the last two groups.
  const fields = (names: readonly EntryField[]) => (
    <FormFields
      form={{ ...entryFields, scope: { input: scopes } }}
      names={names}
      typed={typed}
      say={word => t(titleOf(word))}
      disabled={disabled}
      onChange={(name, text) => type({ [name]: text })}
    />
  );
  // The picked goods are kept for display and their ids for sending, so both must change together.
  // Picking new goods comes without a batch, which sets lot_id back to empty.
  const pick = (picked: Picked) => {
    change({ picked });
    type({ sku_id: picked.sku?.id ?? '', lot_id: picked.lot?.id ?? '' });
  };
  const { note }: Kind = entryKinds[kind];
  // Other kinds ignore a typed scope, so it can't open the batch picker or the allocation for
  // them.
  const scope = kind === 'EXPENSE' ? typed['scope'] : undefined;
  // A corrected cost gets no goods picker: it stays on the goods it was recorded for.
  return (
    <BusinessForm title={t(`mg.${kind}`)}>
      <Overtaken
        draft={entry.standing}
        disabled={disabled}
        titles={{ revision: t('mg.remaining') }}
        tell={amount => buyerAmount(String(amount), typed['currency_code'], language)}
      />
      {note && <Notice text={t(`mg.${note}`)} />}
      {origin && (
        <Value
          userText
          title={t('mg.original')}
          value={`${nameOf(origin, language)} · ${buyerAmount(openAmount(origin), origin.currency_code, language)}`}
        />
      )}
      {(kind === 'COST_BASIS' && !corrects) || scope === 'LOT' ? <GoodsPicker work={work} picked={draft.picked} onPick={pick} disabled={disabled} /> : null}
      {fields(askedFields(draft))}
      {scope === 'PRODUCTS' && <Allocation work={work} draft={draft} onChange={change} disabled={disabled} />}
      {kind === 'COST_BASIS' && (
        <Links
          many
          title={t('mg.allocationCostBoundary')}
          pages={recorded}
          rows={rows.filter(fallsOn(draft))}
          chosen={draft.expenses}
          disabled={disabled}
          onToggle={id => change({ expenses: withOrWithout(draft.expenses, id, !draft.expenses.includes(id)) })}
        />
      )}
      {kind === 'PAYABLE' && (
        <Links
          title={t('mg.cost_entry_id')}
          pages={recorded}
          rows={rows.filter(row => row.kind === 'COST_BASIS')}
          chosen={purchase ? [purchase] : []}
          disabled={disabled}
          onToggle={id => type({ cost_entry_id: id === purchase ? '' : id })}
        />
      )}
      {fields(['currency_code', 'effective_at'])}
      <Button secondary title={t('mg.now')} disabled={disabled} onPress={() => type({ effective_at: work.now() })} />
      {fields(['source_reference', 'reason'])}
      <BusinessPrimaryAction active={!entry.pending} intent={identity(draft)}>
        <Button title={t('mg.confirm')} disabled={disabled || entry.standing.overtaken || !canRecord(draft)} onPress={() => void entry.record()} />
      </BusinessPrimaryAction>
      <Button secondary title={t('tolvar.cancel')} disabled={disabled} onPress={entry.cancel} />
    </BusinessForm>
  );
}
