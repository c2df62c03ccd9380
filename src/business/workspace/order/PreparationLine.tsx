/*
 * Shows one line of an order in one of two forms. Closed, it is a card with the agreed terms;
 * open, it is a form with a field for each entry of preparationFields. What is typed is not kept
 * here: a change goes to the preparation's change with the line's id, and comes back through
 * shown. The field list and preparationText are also used by the comparison in Preparing, so a
 * field added here appears there too.
 */
import { StyleSheet, View } from 'react-native';
import type { PortionLine, SellerPortion } from '../../../runtime/records/portions';
import { BusinessForm } from '../../../ui/business/presentation';
import { Card } from '../../../ui/controls/Card';
import { Field } from '../../../ui/controls/Field';
import { Value } from '../../../ui/controls/Value';
import { BusinessAdvanced } from '../../../ui/page/BusinessFrame';
import { s } from '../../../ui/tokens/styles';
import { ZunaText } from '../../../ui/tokens/ZunaText';
import { useLanguage } from '../../../ui/words/language';
import { buyerAmount } from '../../../ui/words/money';
import { quantityText } from '../../../ui/words/units';
import { productName } from '../../../ui/business/goods';
import { entryOf } from '../../portions';
import type { Preparation } from './usePreparation';

/** What is said of a prepared line, in the order in which it is done. */
export const preparationFields = [
  { name: 'actual_quantity', title: 'tolvar.actualQuantity', number: true },
  { name: 'package_count', title: 'tolvar.packageCount', number: true },
  { name: 'package_labels', title: 'tolvar.packageLabels', wide: true },
  { name: 'batch_reference', title: 'tolvar.batch' },
  { name: 'expiry_date', title: 'tolvar.expiryDate', date: 'date' },
] as const;

/**
 * Labels come as a list and are shown as one text: ['A1', 'A2'] becomes 'A1, A2'. The second test
 * is for null, whose typeof is also 'object'; it is returned as it is, like numbers, strings and
 * undefined.
 */
export const preparationText = (value: string | number | readonly string[] | null | undefined) =>
  typeof value === 'object' && value ? value.join(', ') : value;

type Props = { line: PortionLine; order: SellerPortion; /** The person is to say what was prepared. */ open: boolean; preparation: Preparation };

/** One kind of goods of an order: what was agreed, and what was prepared of it. */
export function PreparationLine({ line, order, open, preparation: { shown, change } }: Props) {
  const { t, language } = useLanguage();
  const { snapshot: terms, quantity } = line.snapshot;
  // Takes both the order and what is shown, and is read only by the fields of the open form.
  const entry = entryOf(order, shown, line.id);
  const name = productName(terms, language, t);
  const facts = (
    <>
      <Value title={t('tolvar.agreedQuantity')} value={quantityText(quantity.requested_quantity, terms.unit, language)} />
      <Value title={t('tolvar.maximumQuantity')} value={quantityText(quantity.maximum_quantity, terms.unit, language)} />
      <Value title={t('tolvar.goodsSubtotal')} value={buyerAmount(quantity.goods_subtotal, terms.currency_code, language)} />
    </>
  );
  // No fields are rendered in this form, so a line that is not open can't be changed from here.
  if (!open)
    return (
      <BusinessAdvanced>
        <Card userText title={name}>
          {facts}
        </Card>
      </BusinessAdvanced>
    );
  // Each field reports a change of itself alone, keyed by its name, and passes on what was typed
  // without converting it, also where number is set. Only actual_quantity carries the unit of the
  // agreed terms.
  return (
    <BusinessForm title={name}>
      <View style={styles.head}>
        <ZunaText role="heading" style={[s.heading, styles.name]}>
          {name}
        </ZunaText>
        <ZunaText style={s.text}>{quantityText(quantity.requested_quantity, terms.unit, language)}</ZunaText>
      </View>
      <BusinessAdvanced>{facts}</BusinessAdvanced>
      <View style={styles.fields}>
        {preparationFields.map(({ name: field, title, ...kind }) => (
          <View key={field} style={'wide' in kind ? styles.wide : styles.half}>
            <Field
              {...kind}
              compact
              title={t(title)}
              value={preparationText(entry[field])}
              unit={field === 'actual_quantity' ? terms.unit : undefined}
              onChange={text => change(line.id, { [field]: text })}
            />
          </View>
        ))}
      </View>
    </BusinessForm>
  );
}

/**
 * Two half fields share a row from a width of 140 + 12 + 140 = 292; on a narrower one they wrap,
 * and flexGrow fills what is left. A wide field takes a row to itself. The name may shrink, so
 * that a long one doesn't push the quantity out of the head.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between', gap: 12 },
  name: { flexShrink: 1 },
  // Beside each other where their titles leave room for it.
  fields: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', columnGap: 12, rowGap: 12, marginBottom: 16 },
  half: { flexGrow: 1, flexBasis: 140 },
  wide: { flexBasis: '100%' },
});
