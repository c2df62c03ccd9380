/*
 * Renders a full breakdown with two goods from two venues and checks the text that a reader gets
 * for place and certainty of price.
 */
import { render } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { OrderExpense } from '../../runtime/records/expenses';
import { LanguageProvider } from '../../ui/words/language';
import { ExpenseBreakdown } from './ExpenseBreakdown';

const texts: Readonly<Record<string, string>> = { 'tolvar.expense.basis.ACTUAL': 'for sure', 'tolvar.expense.basis.AGREED_MAXIMUM_ESTIMATE': 'perhaps', 'tolvar.transfer.venue': 'at ' };
const bought = (venue_id: string, title: string, basis: string) => ({ line_id: title, venue_id, title, amount: '5.00', basis });

test('goods tell where they are bought, and how sure their price is', () => {
  // Goods name venue b first and the totals name a first, so a venue matched by position instead
  // of by id would show. All amounts are equal, which leaves the names to tell the rows apart.
  const expense = {
    order_id: 'o',
    order_revision: 1,
    currency: 'TJS',
    goods: [bought('b', 'Cumin', 'ACTUAL'), bought('a', 'Walnuts', 'AGREED_MAXIMUM_ESTIMATE')],
    venue_goods_totals: [{ venue_id: 'a', amount: '5.00' }, { venue_id: 'b', amount: '5.00' }],
  } as OrderExpense;
  render(
    <LanguageProvider catalogues={[(_, key) => texts[key]]}>
      <ExpenseBreakdown expense={expense} names={{ sellers: {}, goods: {}, venues: { a: 'Bazaar', b: 'Arcade' } }} />
    </LanguageProvider>,
  );
  // The text has no separators between elements: the two venue totals come first, then each good
  // with its price, place and basis.
  const said = 'Bazaar5.00 TJSArcade5.00 TJSCumin5.00 TJSat Arcadefor sureWalnuts5.00 TJSat Bazaarperhaps';
  expect(document.body.textContent).toContain(said);
});
