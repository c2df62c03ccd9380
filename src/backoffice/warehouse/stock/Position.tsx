/*
 * Draws the stock list: one row of captions and, for some goods in a place, a disclosure with the
 * amounts beside the name. Captions and rows share the same Columns, which keeps physical and
 * available in the same order and proportions. Opening a row shows the reserved amount, the state
 * and what is registered about storage units. Nothing is read or changed here; a review is left to
 * the caller through onReview.
 */
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import type { InventoryPosition } from '../../../runtime/records/warehouse';
import { DetailDisclosure } from '../../../ui/business/BusinessDetails';
import { Button } from '../../../ui/controls/Button';
import { Notice } from '../../../ui/controls/Notice';
import { Value } from '../../../ui/controls/Value';
import { b } from '../../../ui/look/business';
import { colors } from '../../../ui/tokens/colors';
import { ZunaText } from '../../../ui/tokens/ZunaText';
import { useLanguage } from '../../../ui/words/language';
import { businessReviewText } from '../../../ui/words/reviewText';
import { shoppingUnit } from '../../../ui/words/units';
import { useAmount } from './choices';
import { stockState } from './texts';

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
export function Captions() {
  const { language } = useLanguage();
  const say = (name: 'product' | 'physical' | 'available') => businessReviewText(language, name);
  return (
    <View style={styles.captions}>
      <ZunaText style={[b.label, styles.product, styles.caption]}>{say('product')}</ZunaText>
      <Columns texts={[say('physical'), say('available')]} style={styles.caption} />
    </View>
  );
}

/**
 * Without onReview the row has no review button at all; disabled greys out that button and leaves
 * the disclosure as it is.
 */
type PositionProps = { position: InventoryPosition; onReview: (() => void) | undefined; disabled: boolean };

/** Some goods in one place: how many, and more about them on a press. */
export function Position({ position, onReview, disabled }: PositionProps) {
  const { t, language } = useLanguage();
  const amount = useAmount();
  // The available amount is shown as the record gives it. It is not worked out here from quantity
  // and reserved, so the three need not add up on screen.
  const { id, name, address, quantity, unit, reserved, available_quantity, state, storage_units } = position;
  // Goods without storage_units fall back to an empty object. The default for units covers
  // undefined but not null, which is why the list below guards it again.
  const { status, registered_upper_load_kg: load, units = [], has_more_units } = storage_units ?? {};
  // A missing status is worded as UNKNOWN, and whatever is not REGISTERED is marked unknown; the
  // cast there only satisfies the type of the word keys. A load of 0 is a known load and reads as
  // 0 kg, because the test is for null or undefined and not for falsy.
  return (
    <DetailDisclosure
      title={name}
      summary={address}
      aside={<Columns texts={[amount(quantity, unit), amount(available_quantity, unit)]} style={styles.amount} />}
      identity={id}
      keepMounted={false}
    >
      <Value title={t('wh.physical')} value={amount(quantity, unit)} />
      <Value title={t('wh.reserved')} value={amount(reserved, unit)} />
      <Value title={t('wh.available')} value={amount(available_quantity, unit)} />
      <Value title={t('wh.state')} value={stockState(state, language, t)} />
      <Value title={t('wh.storageUnitState')} value={t(`wh.${(status || 'UNKNOWN') as 'REGISTERED'}`)} unknown={status !== 'REGISTERED'} />
      <Value title={t('wh.registeredLoad')} unknown={load == null} value={load == null ? t('wh.unknownCapacity') : amount(String(load), 'kg')} />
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

/**
 * The name takes 1 part and the columns 1.4. A caption row 278 wide loses 30 to padding and 8 to
 * the gap; of the remaining 240 the name gets 100 and the columns 140, which is 67 for each of two
 * after their gap of 6.
 */
const styles = StyleSheet.create({
  // As wide as the arrow of each row, and what is between them.
  captions: { flexDirection: 'row', gap: 8, marginTop: 10, marginBottom: 4, paddingRight: 30 },
  caption: { fontSize: 11, lineHeight: 16 },
  product: { flex: 1 },
  columns: { flex: 1.4, flexDirection: 'row', gap: 6 },
  column: { flex: 1, textAlign: 'right' },
  amount: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: colors.text },
});
