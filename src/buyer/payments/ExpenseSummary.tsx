/*
 * Draws the short cost view of one order: a line of places and date, a card with the parts of the
 * sum, a row for each of the goods, a note on settlement and a link that calls onDetails. Amounts
 * come from the expense, while names and quantities are filled in from the order and the name maps
 * where these have them. Whether finalTotal yields a value decides the title, the amount and the
 * extra notice of the total together. It holds no state and sends nothing.
 */
import { StyleSheet, View } from 'react-native';
import { spoken } from '../../base/texts';
import type { OrderExpense } from '../../runtime/records/expenses';
import type { Order } from '../../runtime/records/orders';
import { Press } from '../../ui/controls/Press';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { compactBuyerLabel } from '../../ui/words/shoppingLabel';
import { quantityText } from '../../ui/words/units';
import { orderDate, orderLines, orderTimezone } from '../facts';
import { MoneyRows, os } from '../kit';
import { finalTotal } from '../orders';
import { componentText, expensePresentationText } from '../words';
import type { OrderNames } from './names';

type Props = { expense: OrderExpense; order: Order | undefined; names: OrderNames; onDetails: () => void };

/** What an order costs, in short: the parts of the sum, and the goods with their sellers. */
export function BuyerExpenseSummary({ expense, order, names, onDetails }: Props) {
  const { t, language } = useLanguage();
  const say = spoken(expensePresentationText, language);
  // Binds the expense's currency and the reader's language, so that the total and the single goods
  // are written alike.
  const money = (value?: string | null) => buyerAmount(value, expense.currency, language);
  // Undefined means that the sum isn't final. The strong row then carries the estimate's title and
  // current_goods_and_services_estimate, and the muted notice below it appears; all three must
  // keep testing this same value.
  const total = finalTotal(expense);
  // The name from the order goes before the one in the expense. A venue with neither becomes an
  // empty array, which flatMap drops: one named "A" and one nameless give just ["A"].
  const places = expense.venue_goods_totals?.flatMap(({ venue_id, venue_name }) => names.venues[venue_id] ?? venue_name ?? []) ?? [];
  // Without an order this stays undefined, and filter(Boolean) below leaves it out, so no
  // separator hangs at the end.
  const date = order && orderDate(order.created_at, language, orderTimezone(order));
  return (
    <View style={os.page}>
      <ZunaText style={os.muted}>{[...places, date].filter(Boolean).join(' · ')}</ZunaText>
      <View style={os.card}>
        <MoneyRows
          rows={[
            ...(expense.components ?? []).map(({ kind, amount }) => ({ title: componentText(t, kind), value: money(amount) })),
            { title: total === undefined ? t('tolvar.expense.estimate') : say('cost'), value: money(total ?? expense.current_goods_and_services_estimate), strong: true },
          ]}
        />
        {total === undefined && <ZunaText style={os.muted}>{t('tolvar.expense.notFinal')}</ZunaText>}
      </View>
      <ZunaText role="heading" style={os.heading}>
        {say('goodsDetails')}
      </ZunaText>
      {expense.goods?.map(({ line_id, basket_line_id, venue_id, title, amount }) => {
        // The two records meet by basket_line_id; line_id serves only as the React key. Without a
        // match the row still stands, with names from the maps or the expense and no quantity.
        const line = orderLines(order ?? {}).find(({ id }) => id === basket_line_id);
        const quantity = line?.quantity.requested_quantity;
        // A truthy quantity proves that line exists, which is why line needs no check of its own
        // here. Otherwise the value is falsy and falls out of the joined text.
        const much = quantity && quantityText(quantity, line.snapshot.unit, language);
        return (
          <View key={line_id} style={styles.line}>
            <ZunaIcon name="store" size={22} color={colors.muted} />
            <View style={styles.fill}>
              <ZunaText style={os.small}>{compactBuyerLabel(line?.snapshot.seller_name ?? names.venues[venue_id ?? ''] ?? t('tolvar.seller'), language, 'seller')}</ZunaText>
              <ZunaText style={os.muted}>{[names.goods[basket_line_id ?? ''] ?? title ?? t('tolvar.product'), much].filter(Boolean).join(' · ')}</ZunaText>
            </View>
            <ZunaText style={os.small}>{money(amount)}</ZunaText>
          </View>
        );
      })}
      <View style={[os.message, styles.note]}>
        <ZunaIcon name="wallet" size={22} />
        <View style={styles.fill}>
          <ZunaText style={os.heading}>{say('settlement')}</ZunaText>
          <ZunaText style={os.muted}>{say('notPaid')}</ZunaText>
        </View>
      </View>
      <Press onPress={onDetails} style={styles.link}>
        <ZunaText style={[os.body, styles.linked]}>{say('details')}</ZunaText>
      </Press>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 10, borderBottomWidth: 1, borderColor: colors.border },
  note: { marginTop: 8 },
  link: { minHeight: 44, justifyContent: 'center' },
  linked: { textDecorationLine: 'underline' },
});
