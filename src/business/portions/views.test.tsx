/*
 * Exercises how a seller's portions are drawn: the queue with its stage tabs, the plain cards, the
 * product list with its total, and the labels of packages. The translator passed in is String, so
 * a text key shows up as itself and can be asserted, while texts chosen by the language prop
 * appear in real words. Queue tests go through one helper that keeps the component mounted between
 * updates, so the open tab and the last opened order are part of what is tested.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { SellerPortionRow } from '../../runtime/records/portions';
import { InBusiness } from '../../testing/business';
import { BusinessPortionProducts } from '../../ui/business/PortionProducts';
import { PlainPortions } from './PlainPortions';
import { BusinessPortionQueue } from './PortionQueue';
import { packageLabels } from './Preparation';

/**
 * The one letter serves as portion id and order id, so a shown order and an onOpen call can both
 * be compared with it. Without a state the field is undefined.
 */
const row = (id: string, fulfillment_state?: string): SellerPortionRow => ({
  id,
  order_id: id,
  business_id: 'shop',
  current_revision: 1,
  fulfillment_state,
});

function queue(items: readonly SellerPortionRow[], known = true) {
  const onOpen = vi.fn();
  const draw = (given: readonly SellerPortionRow[]) => (
    <InBusiness>
      <BusinessPortionQueue
        items={given}
        known={known}
        disabled={false}
        pointLabel={() => undefined}
        onOpen={onOpen}
        onRefresh={vi.fn()}
        language="en"
        t={String}
      />
    </InBusiness>
  );
  const { rerender } = render(draw(items));
  // Updating redraws the same tree, so the queue keeps its state while its items change; a second
  // render would start it anew.
  return { onOpen, update: (next: readonly SellerPortionRow[]) => rerender(draw(next)) };
}

const press = (name: string | RegExp) => fireEvent.click(screen.getByRole('button', { name }));
/**
 * The texts come in document order, and an empty list comes back when none is shown, where a
 * getAll query would throw.
 */
const orders = () => screen.queryAllByText(/^tolvar.order ./).map(({ textContent }) => textContent);

test('orders stand under the tab of their stage, and one of an unknown state is history', () => {
  queue([row('A', 'AGREED_PENDING_FULFILLMENT'), row('B', 'READY'), row('C'), row('D', 'AGREED_PENDING_FULFILLMENT')]);
  expect(orders()).toEqual(['tolvar.order A', 'tolvar.order D']);
  press('In progress');
  expect(orders()).toEqual(['tolvar.order B']);
  press('History');
  expect(orders()).toEqual(['tolvar.order C']);
  // A string name has to match the whole button name, so this also asserts the count: A and D make
  // 2.
  press('New · 2');
  expect(orders().length).toBe(2);
});

test('the main action opens the order that was opened last, or else the first', () => {
  const { onOpen, update } = queue([row('A', 'READY'), row('B', 'READY')]);
  press('In progress');
  press('Open order');
  press(/order B/);
  press('Open order');
  // B leaves the list after being the last one opened, so the next press has to fall back to the
  // first order, A.
  update([row('A', 'READY')]);
  press('Open order');
  expect(onOpen.mock.calls.flat()).toEqual(['A', 'B', 'B', 'A']);
});

test('in the plain look each order has a card that opens it', () => {
  const onOpen = vi.fn();
  render(<PlainPortions items={[row('A', 'READY'), row('B')]} disabled={false} pointLabel={() => 'Row 4'} onOpen={onOpen} />);
  // Index 1 is the second card, which belongs to B; having no state does not cost it its card.
  fireEvent.click(screen.getAllByRole('button', { name: 'tolvar.details' })[1]!);
  expect(onOpen.mock.calls).toEqual([['B']]);
});

test('an empty tab says whether the orders were read', () => {
  queue([]);
  screen.getByText('tolvar.empty');
  // The first queue is still on the page, as cleanup happens between tests. The two wordings
  // differ, so each lookup finds its own; getByText throws when nothing matches.
  queue([], false);
  screen.getByText('Order details are not available yet.');
});

test('a product without a name in the language shows its title, and a line without a price no total', () => {
  // There is a name in English alone and the list is drawn in Russian, so the title has to stand
  // in for it.
  const terms = { names: { en: 'Dill' }, title: 'Fresh herbs', unit: 'KG', currency_code: 'TJS' };
  const line = (id: string, goods_subtotal?: string) => ({
    id,
    snapshot: { snapshot: terms, quantity: { requested_quantity: '0.5', goods_subtotal } },
  });
  // The subtotals 10.5 and 2.25 make 12.75, written with a decimal comma in Russian.
  const { rerender } = render(<BusinessPortionProducts portion={{ lines: [line('1', '10.5'), line('2', '2.25')] }} language="ru" t={String} />);
  expect(screen.getAllByText('Fresh herbs').length).toBe(2);
  screen.getByText('12,75 TJS');
  rerender(<BusinessPortionProducts portion={{ lines: [line('1', '10.5'), line('2')] }} language="ru" t={String} />);
  expect(screen.queryByText('Товары на вашей точке')).toBeNull();
});

test('packages are labelled as they are being edited, or else as they were saved', () => {
  const saved = { a: { package_labels: ['A1'] }, b: { package_labels: ['B1', 'B2'] }, c: { package_labels: ['C1'] } };
  const lines = ['a', 'b', 'c', 'd'].map(id => ({ id, snapshot: { snapshot: {}, quantity: {} } }));
  const portion = { lines, fulfillment: { data: { lines: saved } } };
  // For a, the typed ' X , ,Y' is split at the commas, trimmed and freed of its blank part, giving
  // X and Y. b is not being edited and c has an edit without labels, so both keep their saved
  // ones; d has neither and adds nothing. The result follows the order of the lines.
  expect(packageLabels(portion, { a: { package_labels: ' X , ,Y' }, c: {} })).toEqual(['X', 'Y', 'B1', 'B2', 'C1']);
});
