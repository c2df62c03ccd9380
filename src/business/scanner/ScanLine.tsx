/*
 * Draws one scanned row as a card: a foldable part with what the code stands for and, outside the
 * catalogue mode, a field for the count. The card holds no count itself: typing and applying are
 * reported to the parent, which passes the typed text back in. A row that the mode cannot use gets
 * a notice and a remove button beneath.
 */
import type { ScanMode, ScanRow } from '../../runtime/records/scans';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { type TextKey, useLanguage } from '../../ui/words/language';
import { businessReviewText } from '../../ui/words/reviewText';
import { quantityText, shoppingUnit } from '../../ui/words/units';
import { isUsable } from './modes';

type Props = {
  row: ScanRow;
  mode: ScanMode;
  disabled: boolean;
  /** How many there are, as somebody types it. */
  typed: string;
  onType: (quantity: string) => void;
  /**
   * Applying is separate from typing: the button is off while the typed text equals the row's
   * quantity exactly, so '2.0' typed over '2' still counts as a change.
   */
  onApply: () => void;
  onRemove: () => void;
};

/** One of the codes that were read: what it stands for, and how many there are. */
export function ScanLine({ row, mode, disabled, typed, onType, onApply, onRemove }: Props) {
  const { t, language } = useLanguage();
  const isUnknown = row.status === 'UNKNOWN';
  // The row's own name comes first; without one, an unknown code gets a general title and other
  // rows are titled by their status.
  const name = row.name ?? (isUnknown ? businessReviewText(language, 'unknownProduct') : t(`scan.status.${row.status}` as TextKey));
  // The catalogue mode counts nothing, and undefined lets the summary fall through to the raw
  // code.
  const counted = mode === 'CATALOG' ? undefined : quantityText(row.quantity, row.unit, language);
  const summary = isUnknown ? `${businessReviewText(language, 'unknownCode')} · ${row.raw_code}` : (counted ?? row.raw_code);
  // The remove button stands outside the foldable part, so it can be reached while the details are
  // closed. The ratio is left out when it is 1, whether it came as a number or as text.
  return (
    <Card>
      <DetailDisclosure title={name} summary={summary} identity={row.key}>
        {isUnknown && mode === 'CATALOG' && <Notice text={businessReviewText(language, 'notAdded')} />}
        <Notice text={t(`scan.status.${row.status}` as TextKey)} />
        <Value userText title={t('scan.code')} value={row.raw_code} />
        {row.object_type && <Value title={t('scan.type')} value={row.object_type} />}
        {row.unit && <Value userText title={t('scan.unit')} value={shoppingUnit(row.unit, language)} />}
        {row.base_quantity && String(row.base_quantity) !== '1' && <Value userText title={t('scan.ratio')} value={row.base_quantity} />}
        {row.label_changed && <Notice text={t('scan.labelChanged')} />}
        {row.saleability && row.saleability !== 'USABLE' && <Notice text={t('scan.lotReview')} />}
        {mode !== 'CATALOG' && (
          <>
            <Field number title={t('scan.quantity')} value={typed} unit={row.unit} onChange={onType} />
            <Button secondary title={t('scan.applyQuantity')} disabled={disabled || typed === row.quantity} onPress={onApply} />
          </>
        )}
      </DetailDisclosure>
      {!isUsable(mode, row) && (
        <>
          <Notice text={businessReviewText(language, 'removeToGoOn')} />
          <Button secondary title={t('tolvar.remove')} disabled={disabled} onPress={onRemove} />
        </>
      )}
    </Card>
  );
}
