/*
 * Records in which units the goods of one position are packed. The product is read first, because
 * its own unit and its packs decide which fields there are; until then there is only the reading
 * state and a way back. Counts are kept as text under the name of their unit, and blank or zero
 * ones are left out when they are sent. After the write they are dropped and onDone hands control
 * back to the list.
 */
import { isZero } from '../../../base/decimal';
import { ensure } from '../../../base/failure';
import { identity } from '../../../base/ids';
import { randomUuid } from '../../../platform/crypto';
import type { InventoryPosition, SkuGeometry, WarehouseReference } from '../../../runtime/records/warehouse';
import { findReference } from '../../../runtime/references';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Field } from '../../../ui/controls/Field';
import { Notice } from '../../../ui/controls/Notice';
import { Value } from '../../../ui/controls/Value';
import { BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { ReadingOf } from '../../../ui/page/RecordChoice';
import { useRead } from '../../../ui/page/useRead';
import { useUnfinished } from '../../../ui/page/useUnfinished';
import { useLanguage } from '../../../ui/words/language';
import { shoppingUnit } from '../../../ui/words/units';
import { Reason, useAmount } from './choices';
import type { Desk } from './useDesk';

/**
 * base_quantity says how many of the product's own unit one such unit holds. It may be a number or
 * text, so titleOf turns it into text before showing it.
 */
type Unit = SkuGeometry & { readonly unit: string; readonly base_quantity: string | number };

/**
 * The product's own unit comes first and holds '1' of itself. A product counted in pieces with one
 * pack of 12 gives two entries, of '1' and 12. Without packs only the first is left.
 */
const unitsOf = ({ unit, storage_geometry, packs }: WarehouseReference): readonly Unit[] => [
  { ...storage_geometry, unit: unit ?? '', base_quantity: '1' },
  ...(packs ?? []),
];

/**
 * Compared as text after trimming: "", " " and " 0 " don't count as given, "2" does. The default
 * covers a unit that has no entry.
 */
const isGiven = (text = ''): boolean => text.trim() !== '' && text.trim() !== '0';

/**
 * One object for all renders, so the starting value keeps its identity; a literal in the call
 * would be a new object each time.
 */
const uncounted = {};

/** How the goods of a position are packed, counted by hand. */
export function UnitReview({ desk, position, onDone }: { desk: Desk; position: InventoryPosition; onDone: () => void }) {
  const { t, language } = useLanguage();
  const amount = useAmount();
  const { work, write, mayWrite } = desk;
  const { sku_id } = position;
  const read = useRead(identity(work.key, sku_id), work, async api => {
    // The id is compared again on each row, so a row for other goods isn't taken as the product.
    const found = await findReference(api, work, 'skus', { sku_id }, ({ id }) => id === sku_id);
    ensure(found, 'TOLVAR_CURRENT_BINDING_REQUIRED');
    return found;
  });
  const sku = read.value;
  const [counts, count] = useUnfinished<Readonly<Record<string, string>>>(work, identity('units', position.id), uncounted);
  const cancel = <Button secondary title={t('tolvar.cancel')} onPress={onDone} />;
  if (!sku)
    return (
      <>
        <ReadingOf read={read} />
        {cancel}
      </>
    );
  // Decides both what is sent and whether the button works: of { box: '2', piece: '0' } only the
  // box is left.
  const given = Object.entries(counts).filter(([, text]) => isGiven(text));
  // A missing mass is named as unknown and a missing side becomes "?", as in "300 × ? × 200".
  // Comparing with null keeps a mass of 0 from being taken for a missing one.
  const titleOf = ({ unit, base_quantity, mass_kg, length_mm, width_mm, height_mm }: Unit) =>
    [
      shoppingUnit(unit, language),
      amount(String(base_quantity), sku.unit),
      mass_kg == null ? t('wh.unknownCapacity') : amount(String(mass_kg), 'kg'),
      `${[length_mm, width_mm, height_mm].map(side => side ?? '?').join(' × ')} ${shoppingUnit('mm', language)}`,
    ].join(' · ');
  // The product's revision goes along because the counted units come from the product as it was
  // read here.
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
        // Comes before onDone, which takes this card off the screen.
        count(undefined);
        onDone();
      },
    );
  // A position with a quantity of zero can be confirmed without a count; any other needs at least
  // one. Each field merges its text into the latest counts, so edits in quick succession don't
  // undo each other.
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
