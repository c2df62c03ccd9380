/*
 * Shows one journal row as a card and offers the entries that can follow from it. The tab and the
 * row's kind decide the follow-ups, and each button carries a ready draft that onWrite receives
 * when pressed. A new entry points back with follows, while a correction starts from the recorded
 * data and points back with corrects. For known kinds, the details repeat the fields that the
 * entry form asks for.
 */
import { identity } from '../../base/ids';
import { deviceTimeZone } from '../../platform/clock';
import type { JournalRow } from '../../runtime/records/management';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { typedFrom } from '../../ui/business/form';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Value } from '../../ui/controls/Value';
import { b } from '../../ui/look/business';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { businessDate } from '../../ui/words/dates';
import { type TextKey, useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { quantityText } from '../../ui/words/units';
import { askedFields, type Draft, draftOf, entryFields, type EntryKind, isEntryKind, titleOf } from './entry';
import { type JournalTab, nameOf } from './useJournal';

/** What can be recorded about a row, each as the entry that it begins. */
function followUps(tab: JournalTab, row: JournalRow): readonly (readonly [title: TextKey, draft: Draft])[] {
  const { data, kind, currency_code } = row;
  // The row's own point comes first, then the one in its data; null when neither names one.
  const point = row.trading_point_id ?? data?.trading_point_id ?? null;
  const id = row.id ?? '';
  // A new entry about this row. It takes over the currency and the given facts, and leaves the
  // rest for the user to fill in.
  const about = (next: EntryKind, facts: Draft['typed']) =>
    [`mg.${next}`, draftOf(next, typedFrom({ currency_code, ...facts }), { point, follows: row })] as const;
  // A correction begins with all that was recorded, so the user changes only what was wrong.
  const revised = (next: EntryKind, more: Partial<Draft>) => draftOf(next, typedFrom(data ?? {}), { point, corrects: row, ...more });
  if (tab === 'PAYABLE') return [about('PAYABLE_PAYMENT', { parent_id: id }), about('PAYABLE_CREDIT', { parent_id: id })];
  if (tab === 'RECEIVABLE') return [about('RECEIVABLE_COLLECTION', { sale_id: id })];
  // The credit against the receivable starts at 0 rather than blank.
  if (tab === 'SALES') return [about('SALE_CREDIT', { sale_id: id, receivable_credit_amount: '0' })];
  // The linked expenses go along, so that they are still chosen in the form.
  if (kind === 'COST_BASIS') return [['mg.correctCost', revised(kind, { expenses: data?.allocation_entry_ids ?? [] })]];
  if (kind === 'EXPENSE') {
    // The shares stand in another list than the sources, so they are matched by position: the
    // share of source 2 is that of target 2. Where there is none, it is null.
    const shareOf = (index: number) => data?.allocation_targets?.[index]?.manual_share_percent ?? null;
    const targets = data?.allocation_sources?.map((source, index) => ({ ...source, manual_share_percent: shareOf(index) }));
    // Without allocation sources the expense falls on no goods, so it gets the plain title and an
    // empty list of targets.
    return [[targets ? 'mg.correctExpense' : 'mg.correctPlainExpense', revised(kind, { targets: targets ?? [] })]];
  }
  // The refund names both the credit it belongs to, by entry_id, and the sale behind it.
  if (kind === 'SALE_CREDIT') return [about('SALE_REFUND_REPORTED', { parent_id: row.entry_id ?? '', sale_id: data?.sale_id ?? '' })];
  return [];
}

type Props = {
  tab: JournalTab;
  row: JournalRow;
  /** Just recorded, it is shown with all that it says. */
  isNew: boolean;
  mayWrite: boolean;
  disabled: boolean;
  onWrite: (draft: Draft) => void;
};

/** A fact, a debt or a sale, with what can be recorded about it. */
export function JournalCard({ tab, row, isNew, mayWrite, disabled, onWrite }: Props) {
  const { t, language } = useLanguage();
  const { kind, data, reference, currency_code } = row;
  // A missing or empty amount reads as unknown. The text 0 is not empty, so it is still formatted
  // as an amount.
  const money = (amount: string | null | undefined) => (amount ? buyerAmount(amount, currency_code, language) : t('mg.UNKNOWN'));
  // Goods are named here only if the title shows the kind; a row without a kind has its name as
  // the title already. Parts that are missing drop out together with their separator.
  const about = [kind && row.goods && nameOf(row, language), kind && reference, row.effective_at && businessDate(row.effective_at, language, deviceTimeZone())].filter(Boolean).join(' · ');

  const word = (code: string | null | undefined) => code && t(`mg.${code}` as TextKey);
  // Amounts are tested before money is called. Without that, a missing one would become the word
  // for unknown and stand on the card instead of being left out.
  const known: readonly (readonly [title: TextKey, value: string | null | undefined])[] = [
    ['mg.completeness', word(data?.completeness)],
    ['mg.method', kind === 'COST_BASIS' ? word(data?.method) : undefined],
    ['mg.credit_remaining', row.credit_remaining && money(row.credit_remaining)],
    ['mg.receivable_remaining', row.receivable_remaining && money(row.receivable_remaining)],
    ['mg.refund_pending', row.refund_pending && money(row.refund_pending)],
    ['mg.refund_due_amount', data?.refund_due_amount && money(data.refund_due_amount)],
  ];
  const figures = known.filter(([, value]) => value);
  // Without the right to write there are no follow-ups, and so no buttons.
  const next = mayWrite ? followUps(tab, row) : [];
  // Built once and used in one of two places: open on a new row, folded away on others. The first
  // follow-up is the main button unless it is a correction; later ones are secondary.
  const details = (
    <>
      <Told row={row} />
      {figures.map(([name, value]) => (
        <Value key={name} userText title={t(name)} value={value} />
      ))}
      {data?.allocation_sources?.map((source, index) => (
        <Value
          key={index}
          userText
          title={[source.name, source.lot_reference].filter(Boolean).join(' · ')}
          value={`${money(source.amount)} · ${quantityText(source.quantity, source.unit, language)}`}
        />
      ))}
      {next.map(([name, draft], index) => (
        <Button key={name} secondary={index > 0 || draft.corrects !== undefined} title={t(name)} disabled={disabled} onPress={() => onWrite(draft)} />
      ))}
    </>
  );
  // The fold is offered only when there is a kind, a figure or a follow-up to put in it.
  return (
    <Card userText={!kind} title={kind ? t(`mg.${kind}` as TextKey) : nameOf(row, language)}>
      <ZunaText style={b.label}>{about}</ZunaText>
      <Value title={t('mg.amount')} value={money(row.amount ?? row.original_amount)} />
      {row.remaining_amount && <Value title={t('mg.remaining')} value={money(row.remaining_amount)} />}
      {isNew && details}
      {!isNew && (kind || figures.length > 0 || next.length > 0) && (
        <DetailDisclosure title={t('tolvar.details')} identity={identity(tab, row.id, row.entry_id)}>
          {details}
        </DetailDisclosure>
      )}
    </Card>
  );
}

/** What an entry says, as its form has asked for it. */
function Told({ row: { kind, data, currency_code, unit } }: { row: JournalRow }) {
  const { t, language } = useLanguage();
  // Kinds that the entry form doesn't know have no list of fields to go by.
  if (!data || !isEntryKind(kind)) return null;
  const typed = typedFrom(data);
  // Rebuilding a draft from the data gives the same fields that the form would ask for. The amount
  // is left out because the card shows it already, and empty fields are skipped.
  const names = [...askedFields(draftOf(kind, typed)), 'reason' as const].filter(name => name !== 'amount' && typed[name]);
  return names.map(name => {
    const value = typed[name];
    const { input } = entryFields[name];
    const title = t(titleOf(name));
    if (input === 'instant') return <Value key={name} date title={title} value={value} timeZone={deviceTimeZone()} />;
    // An object as input means a fixed set of options, so the recorded code is shown as its
    // translated word.
    if (typeof input === 'object') return <Value key={name} title={title} value={t(`mg.${value}` as TextKey)} />;
    // Used for number fields only: base_quantity is a quantity in the row's unit, and other
    // numbers are money. Text fields show their value as typed.
    const amount = name === 'base_quantity' ? quantityText(value, unit, language) : buyerAmount(value, currency_code, language);
    return <Value key={name} userText title={title} value={input === 'number' ? amount : value} />;
  });
}
