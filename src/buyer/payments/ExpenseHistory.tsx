/*
 * Lists a buyer's expenses page by page, each row paired with its order where that can still be
 * read. A page is first fetched as expenses and then completed with one order request per row. A
 * row without its order stays in the list, with venue names from the expense itself. Pressing a
 * row opens the expenses of that order.
 */
import { StyleSheet, View } from 'react-native';
import { few } from '../../base/few';
import { identity } from '../../base/ids';
import type { TolvarAPI } from '../../runtime/api';
import { isAbsent } from '../../runtime/failure';
import type { OrderExpense } from '../../runtime/records/expenses';
import type { Order } from '../../runtime/records/orders';
import { PageTurner } from '../../ui/business/PageTurner';
import { Notice } from '../../ui/controls/Notice';
import { useCursorPages } from '../../ui/page/usePages';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { BuyerPage, type BuyerTabProps, isOf } from '../desk';
import { os, PastRow } from '../kit';
import { finalTotal } from '../orders';
import { expensePresentationText, orderCopy } from '../words';
import { orderNames } from './names';

/** The order of a row, as long as the row tells of it as it is now. */
async function orderOf(api: TolvarAPI, expense: OrderExpense, actor: string): Promise<Order | undefined> {
  try {
    const order = await api.order(expense.order_id);
    // An order of another buyer, or one that the expense no longer fits, is left out without an
    // error: the row must not borrow names from it.
    return order.buyer_id === actor && isOf(expense, order) ? order : undefined;
  } catch (failure) {
    // An order that is gone costs the row only its names. Other failures go on and fail the whole
    // page.
    if (isAbsent(failure)) return undefined;
    throw failure;
  }
}

/** A page of expenses, each with its order: a few at the same time. */
async function readExpenses(api: TolvarAPI, page: object, actor: string) {
  const { orders, next_offset } = await api.expenseHistory({ ...page });
  // At most four orders are asked for at a time, and the expense is kept even when its order comes
  // back undefined.
  const items = await few(4, orders, async expense => ({ expense, order: await orderOf(api, expense, actor) }));
  // The server's next_offset is passed on for the page turner; it comes back as the offset of the
  // next read.
  return { items, next_offset };
}

type RowProps = { expense: OrderExpense; order: Order | undefined; onOpen: () => void };

function ExpenseRow({ expense, order, onOpen }: RowProps) {
  const { t, language } = useLanguage();
  // Undefined means no final total: the row then shows the estimate and a line saying that it is
  // not final.
  const total = finalTotal(expense);
  const names = order && orderNames(order, language).venues;
  // The order's name for a venue wins over the one in the expense, and a venue with neither is
  // dropped. With a named 'Bazaar' and b unnamed, the title is 'Bazaar'; with no names at all, it
  // is the word for an order.
  const places = expense.venue_goods_totals?.flatMap(({ venue_id, venue_name }) => names?.[venue_id] || venue_name || []).join(' · ');
  return (
    <PastRow
      order={order}
      icon="receipt-text"
      title={places || orderCopy(language, 'order')}
      amount={buyerAmount(total ?? expense.current_goods_and_services_estimate, expense.currency, language)}
      onPress={onOpen}
    >
      <ZunaText style={os.muted}>{expensePresentationText(language, 'goodsAndServices')}</ZunaText>
      {total === undefined && <ZunaText style={os.muted}>{t('tolvar.expense.notFinal')}</ZunaText>}
    </PastRow>
  );
}

/** What a buyer has spent, order by order. */
export function BuyerExpenseHistory({ desk }: BuyerTabProps) {
  const { present } = desk;
  const { t, language, actor, key } = present;
  // Without an actor no reader is handed over, since the orders could not be checked against a
  // buyer. The first page has no cursor, so its offset is 0. The notice for an empty list needs a
  // page that was read and has no rows.
  const pages = useCursorPages(identity(key, 'expenses'), present, actor && ((api, { after: offset = 0, limit }) => readExpenses(api, { limit, offset }, actor)));
  return (
    <BuyerPage desk={desk} reads={[pages]}>
      <View style={os.row}>
        {(['orders', 'history'] as const).map((name, place) => (
          <View key={name} style={[os.filter, styles.fill, place === 0 && { backgroundColor: colors.text }]}>
            <ZunaText style={[os.small, styles.centred, place === 0 && { color: colors.surface }]}>{expensePresentationText(language, name)}</ZunaText>
          </View>
        ))}
      </View>
      {pages.value?.map(({ expense, order }) => (
        <ExpenseRow
          key={expense.order_id}
          expense={expense}
          order={order}
          onOpen={() => desk.show('orderExpenses', expense.order_id)}
        />
      ))}
      {pages.value?.length === 0 && <Notice text={t('tolvar.empty')} />}
      <ZunaText style={os.muted}>{expensePresentationText(language, 'help')}</ZunaText>
      <ZunaText style={os.muted}>{t('tolvar.expense.currencySeparate')}</ZunaText>
      <PageTurner page={pages} disabled={pages.turning} />
    </BuyerPage>
  );
}

/**
 * Both labels above the list grow by the same share, so neither is wider because of its words.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  centred: { textAlign: 'center' },
});
