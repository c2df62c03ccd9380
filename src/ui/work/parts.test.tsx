/*
 * Renders the work parts into jsdom and checks them mostly through the text of the whole page.
 * That text joins neighbouring elements without a space, which is why expected strings such as
 * `Items2 / 3Packages3 / 4` run together. Later states are set with `rerender`, so that the page
 * holds one copy of the part and not two.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, test } from 'vitest';
import { Button } from '../controls/Button';
import { packingGroups, type PackageLine } from './packingGroups';
import { WorkDisclosure, WorkMountedDisclosure } from './parts';
import { WorkPackingOverview } from './WorkPackingOverview';
import { WorkProfilePresentation } from './WorkProfilePresentation';
import { WorkRoleTile } from './WorkRoleTile';

const nothing = () => undefined;
const shown = () => document.body.textContent;

const accepted = { item_check_required: true, item_check: { outcome: 'ACCEPTED' } };
/**
 * Packages 1 and 2 share an order line, and only the first is accepted. Package 3 differs in
 * `source_type`, which alone makes it another seller, and it has no seller name. Package 4 has no
 * `line_id`, so it forms a line of its own under its `package_id`.
 */
const packages: readonly PackageLine[] = [
  { package_id: '1', line_id: 'dill', seller_name: 'Shop', product_name: 'Dill', ...accepted },
  { package_id: '2', line_id: 'dill', seller_name: 'Shop', item_check_required: true },
  { package_id: '3', source_type: 'STORE', product_names: { en: 'Melon' }, quantity: 2, unit: 'kg', ...accepted },
  { package_id: '4', seller_name: 'Shop', product_name: 'Rice', ...accepted },
];

test('packages are told by seller and order line, with how many are checked', () => {
  // Shop holds the line of two dill packages and the line of rice, hence [2, 1], although the
  // melon stands between them in the list.
  expect(packingGroups(packages).map(({ name, lines }) => [name, lines.map(line => line.length)])).toEqual([
    ['Shop', [2, 1]],
    [undefined, [1]],
  ]);
  const { rerender } = render(<WorkPackingOverview language="en" packages={packages} />);
  // Three of four packages are accepted, but the dill line still waits for its second one, so two
  // of three lines count as done.
  expect(shown()).toContain('Items2 / 3Packages3 / 4');
  expect(shown()).toContain('To be confirmedMelon2 kg');
  rerender(<WorkPackingOverview language="en" packages={[...packages, { package_id: '5' }]} />);
  // Package 5 does not say whether it needs a check, and that one gap turns both totals into a
  // dash.
  expect(shown()).toContain('Items—Packages—');
});

const tile = (obligations: number) => (
  <WorkRoleTile role="KARVO" language="en" subtitle="" onPress={nothing} obligations={obligations} />
);

test('a tile tells what a person still owes, where that is known', () => {
  const { rerender } = render(tile(0));
  // `getByText` throws when nothing matches, so it is a check in itself. Zero is a known count and
  // is shown.
  screen.getByText('Active obligations · 0');
  rerender(tile(2.5));
  // Two and a half obligations cannot be a count, so the tile is left with its name alone.
  expect(shown()).toBe('Tolvar Boy');
});

function Counter() {
  const [count, setCount] = useState(0);
  return <Button title={`Count ${count}`} onPress={() => setCount(count + 1)} />;
}

const toggle = () => fireEvent.click(screen.getByRole('button', { name: 'Details' }));

test.each([
  [WorkDisclosure, 'Count 0'],
  [WorkMountedDisclosure, 'Count 1'],
])('details that were closed and opened again', (Disclosure, title) => {
  render(
    <Disclosure title="Details">
      <Counter />
    </Disclosure>,
  );
  // Role queries pass over hidden elements, so this holds whether the closed content is missing or
  // merely hidden.
  expect(screen.queryByRole('button', { name: 'Count 0' })).toBeNull();
  toggle();
  fireEvent.click(screen.getByRole('button', { name: 'Count 0' }));
  toggle();
  toggle();
  // The count was raised to 1 before closing: content made anew starts again at 0, content kept
  // mounted still says 1.
  screen.getByRole('button', { name: title });
});

const profile = (fee?: { fee?: string; currency?: string }) => (
  <WorkProfilePresentation language="en" task={{ physical: { fee } }} onIncome={nothing} onSettings={nothing} />
);

test('money is told as it is known, and never as received', () => {
  const { rerender } = render(profile());
  expect(shown()).toContain('Remuneration—Money receivedNo data');
  rerender(profile({ fee: '12.345', currency: 'tjs' }));
  // The fee is rounded to two decimals and the currency code put in capitals.
  expect(shown()).toContain('Remuneration12.35 TJSMoney receivedReceipt is not confirmed');
  rerender(profile({ fee: '1' }));
  expect(shown()).toContain('Currency not confirmed');
  expect(shown()).not.toContain('Documents and security');
});
