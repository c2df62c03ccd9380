/*
 * Fields and choices shared by the stock tabs: houses, places, goods with their lot and unit, and
 * the reasons for a write. They show what the desk or the props hold and report changes through
 * the callbacks found there, so the values outlive a single field. PlaceChoice and GoodsChoice
 * replace `chosen` and `choose` of a page list with their own, which lets one list serve several
 * fields with different selections.
 */
import type { WarehouseReference } from '../../../runtime/records/warehouse';
import { ChoiceField } from '../../../ui/business/FormFields';
import { BusinessDetails } from '../../../ui/business/BusinessDetails';
import { BusinessActionRow } from '../../../ui/business/presentation';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Field } from '../../../ui/controls/Field';
import { Notice } from '../../../ui/controls/Notice';
import { BusinessAdvanced } from '../../../ui/page/BusinessFrame';
import { RecordChoice } from '../../../ui/page/RecordChoice';
import { useGoodsOption } from '../../../ui/page/useGoodsOption';
import type { Pages } from '../../../ui/page/usePages';
import { businessDay } from '../../../ui/words/dates';
import { businessLabel } from '../../../ui/words/labels';
import { useLanguage } from '../../../ui/words/language';
import { quantityText, shoppingUnit } from '../../../ui/words/units';
import { takesGoods } from './movement';
import type { Desk } from './useDesk';

type References = Pages<WarehouseReference, { readonly q?: string }>;
type Props = { title: string; pages: References; disabled?: boolean };

/** A store or a warehouse. */
export function HouseChoice({ title, pages, disabled }: Props) {
  const { t } = useLanguage();
  // The cast only satisfies the typed text key; the real purpose goes into it. A house without a
  // purpose gets no detail.
  return (
    <RecordChoice
      title={title}
      pages={pages}
      show={({ name, purpose }) => ({ title: name ?? '—', detail: purpose && t(`wh.${purpose as 'STORE'}`), icon: 'boxes' })}
      disabled={disabled}
    />
  );
}

/** Without a house, or a place in it that takes goods, nothing can come in: leads to where they are made. */
export function ToStorage({ desk: { work, toStorage }, title }: { desk: Desk; title: 'storage.newFacility' | 'storage.locations' }) {
  const { t } = useLanguage();
  // Without the right this is `false`, which React draws as nothing.
  return work.can('storage_manage') && <BusinessActionRow icon="boxes" title={t(title)} onPress={toStorage} />;
}

/**
 * The selection belongs to the caller: `chosen` and `onChoose` take the place of those in `pages`.
 */
type PlaceProps = Props & {
  chosen: WarehouseReference | undefined;
  onChoose: (place?: WarehouseReference) => void;
  /** Only places of this kind will do. */
  kind?: string;
  /** Goods are to be put there. */
  filled?: boolean;
};

/** A place in one. */
export function PlaceChoice({ title, pages, chosen, onChoose, kind, filled = false, disabled }: PlaceProps) {
  const { t } = useLanguage();
  // Everything that isn't archived reads as a draft here. That holds because it is asked only for
  // places that takesGoods refuses: one with status "PUBLISHED" but revision 0 is shown as a
  // draft.
  const stateOf = ({ status }: WarehouseReference) => t(`storage.status.${status === 'ARCHIVED' ? status : 'DRAFT'}`);
  // Rows that don't fit stay visible but disabled, with kind and state as the detail. Without
  // `filled` a place that can't take goods may still be chosen, as goods can be taken out of it.
  return (
    <RecordChoice
      title={title}
      pages={{ ...pages, chosen: chosen ? [chosen] : [], choose: onChoose }}
      show={place => ({
        title: place.address ?? '—',
        detail: [place.kind && t(`storage.kind.${place.kind as 'BIN'}`), !takesGoods(place) && stateOf(place)].filter(Boolean).join(' · '),
        disabled: (kind !== undefined && place.kind !== kind) || (filled && !takesGoods(place)),
      })}
      disabled={disabled}
    />
  );
}

/** An amount as people read it: "2,5 кг". */
export function useAmount() {
  const { language } = useLanguage();
  // Only null and undefined become a dash; a quantity of "0" is still shown as an amount.
  return (quantity: string | null | undefined, unit: string | null | undefined): string =>
    quantity == null ? '—' : quantityText(quantity, unit, language);
}

/** What was scanned, a button for each row. */
export function ScannedRows({ desk: { goods, disabled } }: { desk: Desk }) {
  const { t } = useLanguage();
  const amount = useAmount();
  if (!goods.rows.length) return null;
  // Rows are told apart by key and not by name, so two rows of the same product remain two
  // buttons. An empty name falls back to the raw code.
  return (
    <Card title={t('wh.scanned')}>
      <Notice text={t('wh.scannedReview')} />
      {goods.rows.map(({ key, name, raw_code, quantity, unit }) => (
        <Button
          key={key}
          userText
          chosen={key === goods.row?.key}
          title={`${name || raw_code} · ${amount(quantity, unit)}`}
          disabled={disabled}
          onPress={() => goods.pick(key)}
        />
      ))}
    </Card>
  );
}

/** Which goods it is about: scanned or found, of which lot, and in which unit. */
export function GoodsChoice({ desk }: { desk: Desk }) {
  const { t, language } = useLanguage();
  const { goods, disabled, work } = desk;
  const { sku, skus, lots, lot, units, unit } = goods;
  const show = useGoodsOption(work, skus);
  // RecordChoice takes a list of chosen rows, so a single product is wrapped and no product is an
  // empty list.
  const chosen = sku ? [sku] : [];
  // The product list is hidden once the picked scan names a product; a scan without one keeps it,
  // so that the product can be found by hand. Lots wait until they are read, and then appear if
  // there are some, if one is chosen, or if the product needs an expiry date. In that last case
  // even an empty list is shown and the button for "no lot" is withheld. Units are offered from
  // two upwards, since one leaves nothing to choose.
  return (
    <>
      <ScannedRows desk={desk} />
      {goods.row && <Button secondary title={t('wh.allProducts')} disabled={disabled} onPress={() => goods.choose()} />}
      {!goods.row?.sku_id && (
        <RecordChoice
          title={t('wh.product')}
          search={t('wh.search')}
          eager
          pages={{ ...skus, chosen, choose: goods.choose }}
          show={show}
          disabled={disabled}
        />
      )}
      {sku && lots.value !== undefined && (lots.value.length > 0 || lot || sku.expiry_required) && (
        <>
          <RecordChoice
            optional
            title={t('wh.lot')}
            pages={{ ...lots, chosen: lot ? [lot] : [], choose: goods.chooseLot }}
            show={({ reference, state, expiry_date }) => ({
              title: reference ?? '—',
              detail: `${businessLabel(state, language)} · ${expiry_date ? businessDay(expiry_date, language) : t('wh.unknownDate')}`,
            })}
            disabled={disabled}
          />
          {!sku.expiry_required && lot && <Button secondary title={t('wh.noLot')} disabled={disabled} onPress={() => goods.chooseLot()} />}
        </>
      )}
      {units.length > 1 && (
        <ChoiceField
          title={t('wh.unit')}
          options={units}
          value={unit}
          say={each => shoppingUnit(each, language)}
          disabled={disabled}
          onChange={goods.setUnit}
        />
      )}
    </>
  );
}

/** Why it is recorded. */
export function Reason({ desk: { reason, explain } }: { desk: Desk }) {
  const { t } = useLanguage();
  // The text is held by the desk and not by this field, so every form that shows it for the same
  // desk shows the same reason.
  return <Field needed multiline title={t('wh.reason')} value={reason} onChange={explain} />;
}

/** Why a place will do although not everything is declared. */
export function ManualReview({ desk }: { desk: Desk }) {
  const { t } = useLanguage();
  // Optional, unlike the reason above. The transfer forms send this text as manual_review_reason
  // and turn an empty one into null.
  return (
    <BusinessAdvanced>
      <BusinessDetails title={t('wh.manualReview')} identity={desk.work.key}>
        <Field multiline title={t('wh.manualReview')} value={desk.manualReview} onChange={desk.explainReview} />
      </BusinessDetails>
    </BusinessAdvanced>
  );
}
