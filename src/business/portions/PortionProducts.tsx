/*
 * Lists the goods of one portion with their agreed prices and, when they can be summed, a total
 * below. The lines are first flattened into plain records, which then feed both `goodsTotal` and
 * the rows, so both work from the same amounts.
 */
import { StyleSheet, View } from 'react-native';
import { colors } from '../../ui/tokens/colors';
import { ZunaText } from '../../ui/tokens/ZunaText';
import type { Translate } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { goodsTotal, publicProductName, quantityText } from './goods';
import { GoodsRow } from './GoodsRow';
import type { SellerPortion } from './portion';
import { portionText } from './texts';

/**
 * `lines` is all that is read of the portion, so a caller can pass any object that has them.
 */
type Props = { portion: Pick<SellerPortion, 'lines'>; language: string; t: Translate };

/** What a portion holds, and what it comes to. */
export function BusinessPortionProducts({ portion: { lines = [] }, language, t }: Props) {
  // The agreed terms lie two levels deep, in `snapshot.snapshot`, with the quantity beside them.
  // Name and quantity become display texts here, but the amount stays a decimal text, because
  // `goodsTotal` has to add it before `buyerAmount` formats it for a row. A quantity of "0" is
  // formatted, while a null or empty one becomes a dash.
  const goods = lines.map(({ id, snapshot: { snapshot: terms, quantity } }) => ({
    id,
    name: publicProductName(terms, language) || terms.title || t('tolvar.product'),
    quantity: quantity.requested_quantity ? quantityText(quantity.requested_quantity, terms.unit, language) : '—',
    amount: quantity.goods_subtotal,
    currency: terms.currency_code,
  }));
  // No total comes back for an empty list, mixed currencies or a missing price, and then the whole
  // bottom row is left out rather than showing a partial sum.
  const total = goodsTotal(goods, language);
  return (
    <View>
      {goods.map(({ id, name, quantity, amount, currency }) => (
        <GoodsRow key={id} name={name} quantity={quantity} amount={buyerAmount(amount, currency, language)} />
      ))}
      {total && (
        <View style={styles.total}>
          <ZunaText style={styles.title}>{portionText(language, 0)}</ZunaText>
          <ZunaText style={styles.amount}>{total}</ZunaText>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  total: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    columnGap: 12,
    paddingTop: 12,
    marginTop: 6,
    borderTopWidth: 1,
    borderColor: colors.border,
  },
  title: { fontSize: 15, lineHeight: 22 },
  amount: { fontSize: 20, lineHeight: 28, fontWeight: '700', marginLeft: 'auto' },
});
