import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { ensure } from '../../../base/failure';
import { identity } from '../../../base/ids';
import { randomUuid } from '../../../platform/crypto';
import type { InventoryPosition, SkuGeometry, WarehouseReference } from '../../../runtime/records/warehouse';
import { findReference, pageFor } from '../../../runtime/references';
import { DetailDisclosure, BusinessDetails } from '../../../ui/business/BusinessDetails';
import { BusinessSearch } from '../../../ui/business/BusinessSearch';
import { PageTurner } from '../../../ui/business/PageTurner';
import { BusinessEmptyState } from '../../../ui/business/presentation';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Field } from '../../../ui/controls/Field';
import { Notice } from '../../../ui/controls/Notice';
import { Value } from '../../../ui/controls/Value';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { b } from '../../../ui/look/business';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { ReadingOf } from '../../../ui/page/RecordChoice';
import { useCursorPages } from '../../../ui/page/usePages';
import { useRead } from '../../../ui/page/useRead';
import { ZunaText } from '../../../ui/tokens/ZunaText';
import { useLanguage } from '../../../ui/words/language';
import { businessReviewText } from '../../../ui/words/reviewText';
import { quantityNumber, shoppingUnit } from '../../../ui/words/units';
import { Reason, useAmount } from './choices';
import { stockState, stockText } from './texts';
import type { Desk } from './useDesk';

/** The columns beside the name of some goods. */
const Columns = ({ texts, style }: { texts: readonly string[]; style?: StyleProp<TextStyle> }) => (
  <View style={styles.columns}>
    {texts.map((text, index) => (
      <ZunaText key={index} style={[b.label, styles.column, style]}>
        {text}
      </ZunaText>
    ))}
  </View>
);

/** What stands in the columns of the list. */
function Captions() {
  const { language } = useLanguage();
  const say = (name: 'product' | 'physical' | 'available') => businessReviewText(language, name);
  return (
    <View style={styles.captions}>
      <ZunaText style={[b.label, styles.product, styles.caption]}>{say('product')}</ZunaText>
      <Columns texts={[say('physical'), say('available')]} style={styles.caption} />
    </View>
  );
}

type PositionProps = { position: InventoryPosition; onReview: (() => void) | undefined; disabled: boolean };

/** Some goods in one place: how many, and more about them on a press. */
function Position({ position, onReview, disabled }: PositionProps) {
  const { t, language } = useLanguage();
  const amount = useAmount();
  const { id, name, address, quantity, unit, reserved, available_quantity, state, storage_units } = position;
  const { status, registered_upper_load_kg: load, units = [], has_more_units } = storage_units ?? {};
  return (
    <DetailDisclosure
      title={name}
      summary={address}
      aside={<Columns texts={[amount(quantity, unit), amount(available_quantity, unit)]} />}
      identity={id}
      keepMounted={false}
    >
      <Value title={t('wh.physical')} value={amount(quantity, unit)} />
      <Value title={t('wh.reserved')} value={quantityNumber(reserved, language)} />
      <Value title={t('wh.available')} value={quantityNumber(available_quantity, language)} />
      <Value title={t('wh.state')} value={stockState(state, language, t)} />
      <Value title={t('wh.storageUnitState')} value={t(`wh.${(status || 'UNKNOWN') as 'REGISTERED'}`)} />
      <Value title={t('wh.registeredLoad')} value={load == null ? t('wh.unknownCapacity') : amount(String(load), 'kg')} />
      {(units ?? []).map(each => (
        <Value
          key={each.unit}
          title={shoppingUnit(each.unit, language)}
          value={`${each.envelope_count} · ${amount(String(each.base_quantity), unit)}`}
        />
      ))}
      {has_more_units && <Notice text={t('wh.moreUnitHistory')} />}
      {onReview && <Button secondary title={t('wh.reviewUnits')} disabled={disabled} onPress={onReview} />}
    </DetailDisclosure>
  );
}

type Unit = SkuGeometry & { readonly unit: string; readonly base_quantity: string | number };

const unitsOf = ({ unit, storage_geometry, packs }: WarehouseReference): readonly Unit[] => [
  { ...storage_geometry, unit: unit ?? '', base_quantity: '1' },
  ...(packs ?? []),
];

const isGiven = (text = ''): boolean => text.trim() !== '' && text.trim() !== '0';
const isZero = (quantity: string): boolean => /^0(\.0+)?$/.test(quantity);

/** How the goods of a position are packed, counted by hand. */
function UnitReview({ desk, position, onDone }: { desk: Desk; position: InventoryPosition; onDone: () => void }) {
  const { t, language } = useLanguage();
  const amount = useAmount();
  const { work, write, mayWrite } = desk;
  const { sku_id } = position;
  const read = useRead(identity(work.key, sku_id), work, async api => {
    const found = await findReference(api, work, 'skus', { sku_id }, ({ id }) => id === sku_id);
    ensure(found, 'TOLVAR_CURRENT_BINDING_REQUIRED');
    return found;
  });
  const sku = read.value;
  const [counts, count] = useKeyed<Readonly<Record<string, string>>>(position.id, {});
  const cancel = <Button secondary title={t('tolvar.cancel')} onPress={onDone} />;
  if (!sku)
    return (
      <>
        <ReadingOf read={read} />
        {cancel}
      </>
    );
  const given = Object.entries(counts).filter(([, text]) => isGiven(text));
  const titleOf = ({ unit, base_quantity, mass_kg, length_mm, width_mm, height_mm }: Unit) =>
    [
      shoppingUnit(unit, language),
      amount(String(base_quantity), sku.unit),
      mass_kg == null ? t('wh.unknownCapacity') : amount(String(mass_kg), 'kg'),
      `${[length_mm, width_mm, height_mm].map(side => side ?? '?').join(' × ')} ${stockText(language, 'mm')}`,
    ].join(' · ');
  const confirm = () =>
    void write(
      (api, decided) =>
        api.reviewStorageUnits(work.business, {
          ...decided,
          operation_id: randomUuid(),
          position_id: position.id,
          expected_sku_revision: sku.revision ?? null,
          units: given.map(([unit, quantity]) => ({ unit, quantity })),
        }),
      answer => {
        desk.record(answer);
        onDone();
      },
    );
  return (
    <Card userText title={`${t('wh.reviewUnits')} · ${position.name} · ${position.address}`}>
      <Notice text={t('wh.unitReviewBoundary')} />
      <Value title={t('wh.physical')} value={amount(position.quantity, position.unit)} />
      {unitsOf(sku).map(each => (
        <Field
          key={each.unit}
          number
          title={titleOf(each)}
          value={counts[each.unit]}
          onChange={text => count(latest => ({ ...latest, [each.unit]: text }))}
        />
      ))}
      <Reason desk={desk} />
      {cancel}
      <BusinessPrimaryAction>
        <Button title={t('wh.confirmUnitReview')} disabled={!mayWrite || (!isZero(position.quantity) && !given.length)} onPress={confirm} />
      </BusinessPrimaryAction>
    </Card>
  );
}

/** What lies in a house, as far as it was recorded. */
export function StockTab({ desk }: { desk: Desk }) {
  const { t, language } = useLanguage();
  const { work, facility, house, disabled } = desk;
  const { business, can } = work;
  const [text, type] = useKeyed(house, '');
  const [reviewed, review] = useKeyed<InventoryPosition | undefined>(house, undefined);
  const positions = useCursorPages(
    identity(house, 'positions'),
    work,
    facility &&
      (async (api, { after: cursor }) => pageFor(work, await api.inventoryPositions(business, { facility_id: facility.id, limit: 30, cursor }))),
  );
  const wanted = text.trim().toLocaleLowerCase(language);
  const shown = (positions.value ?? []).filter(({ name }) => name.toLocaleLowerCase(language).includes(wanted));
  // As it is now: whatever is sold meanwhile changes what has to be counted.
  const position = positions.value?.find(({ id }) => id === reviewed?.id) ?? reviewed;
  if (!facility) return <BusinessEmptyState icon="boxes" title={businessReviewText(language, 'chooseStorage')} detail={businessReviewText(language, 'afterStorage')} />;
  return (
    <>
      <BusinessAdvanced>
        <BusinessDetails title={t('wh.recordedStock')} identity={house}>
          <Notice text={t('wh.stockCompleteness')} />
        </BusinessDetails>
      </BusinessAdvanced>
      {position ? (
        <UnitReview desk={desk} position={position} onDone={() => review(undefined)} />
      ) : (
        <>
          <BusinessSearch label={businessReviewText(language, 'search')} value={text} onChange={type} onSearch={positions.reload} />
          <ReadingOf read={positions} />
          {positions.value && !shown.length && (
            <BusinessEmptyState icon="boxes" title={businessReviewText(language, 'notFound')} detail={t('wh.noRecordedRows')} />
          )}
          {shown.length > 0 && <Captions />}
          {shown.map(each => (
            <Position
              key={each.id}
              position={each}
              disabled={disabled}
              onReview={can('inventory_adjust') ? () => review(each) : undefined}
            />
          ))}
          <PageTurner page={positions} />
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  // As wide as the arrow of each row, and what is between them.
  captions: { flexDirection: 'row', gap: 8, marginTop: 10, marginBottom: 4, paddingRight: 30 },
  caption: { fontSize: 11, lineHeight: 16 },
  product: { flex: 1 },
  columns: { flex: 1, flexDirection: 'row', gap: 4 },
  column: { flex: 1, textAlign: 'right' },
});
