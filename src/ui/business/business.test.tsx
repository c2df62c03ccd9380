/*
 * Checks how the foldable parts of a business page open and close as the record or person changes,
 * and where the tabs of the navigation lead. The helpers build the same tree with other props, so
 * that rerender keeps the component's state and only the identity differs.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { InBusiness } from '../../testing/business';
import { Button } from '../controls/Button';
import { BusinessChoices } from './BusinessChoices';
import { BusinessDetails, DetailDisclosure } from './BusinessDetails';
import { BusinessNav } from './BusinessNav';

type Choice = { chosen?: string; business?: string; person?: string; onChoose?: (point: string) => void };

const points = ({ chosen, business = 'a', person, onChoose }: Choice) => (
  <InBusiness identity={person}>
    <BusinessChoices title="Point" identity={business}>
      {['North', 'South'].map(point => (
        <Button key={point} title={point} chosen={point === chosen} onPress={() => onChoose?.(point)} />
      ))}
    </BusinessChoices>
  </InBusiness>
);
/**
 * Read from the accessibility state, so the tests don't depend on how the folding is drawn.
 */
const isOpen = () => screen.getByRole('combobox').getAttribute('aria-expanded') === 'true';

test('a choice is open until it is made, closes by it, and begins anew for another business or person', () => {
  const choose = vi.fn();
  const { rerender } = render(points({ onChoose: choose }));
  expect([isOpen(), screen.getByRole('combobox').getAttribute('aria-label')]).toEqual([true, 'Point: Choose']);
  fireEvent.click(screen.getByRole('button', { name: 'South' }));
  // No choice has been passed back yet, so it is the press itself that closes the list.
  expect([choose.mock.calls, isOpen()]).toEqual([[['South']], false]);
  rerender(points({ chosen: 'South' }));
  fireEvent.click(screen.getByRole('combobox', { name: 'Point: South' }));
  expect(isOpen()).toBe(true);
  // Another business with a point already chosen begins closed; below, another person with none
  // chosen begins open.
  rerender(points({ chosen: 'South', business: 'b' }));
  expect(isOpen()).toBe(false);
  rerender(points({ person: '2' }));
  expect(isOpen()).toBe(true);
});

const section = (identity: string, Section = BusinessDetails) => (
  <InBusiness>
    <Section title="Terms" identity={identity}>
      <input aria-label="note" />
    </Section>
  </InBusiness>
);

/**
 * A query by role passes over inaccessible elements, so this is false for an input that is mounted
 * but hidden.
 */
const shown = () => screen.queryByRole('textbox') !== null;

test.each([['BusinessDetails', BusinessDetails] as const, ['DetailDisclosure', DetailDisclosure] as const])(
  '%s is open for one record only, and is so again when that record returns',
  (_, Section) => {
    const { rerender } = render(section('a', Section));
    // A query by label does find hidden elements, so the note can be fetched before the section is
    // first opened.
    const note = screen.getByLabelText('note');
    fireEvent.click(screen.getByRole('button', { name: 'Terms' }));
    expect(shown()).toBe(true);
    rerender(section('b', Section));
    expect(shown()).toBe(false);
    rerender(section('a', Section));
    // Being the same element proves that the input was never mounted anew, so text typed into it
    // would have survived.
    expect([shown(), screen.getByLabelText('note') === note]).toEqual([true, true]);
  },
);

test('the tabs lead to pages or to other screens, and one without a right leads nowhere', () => {
  const [select, route] = [vi.fn(), vi.fn()];
  render(
    <InBusiness language="uz">
      <BusinessNav selected="profile" onSelect={select} onRoute={route} ordersEnabled={false} toolsEnabled disabled={false} />
    </InBusiness>,
  );
  // Every tab is clicked, yet inbox appears in neither list, because ordersEnabled is false. Home
  // is the only one to reach onSelect.
  for (const tab of screen.getAllByRole('tab')) fireEvent.click(tab);
  expect([select.mock.calls, route.mock.calls]).toEqual([[['home']], [['scan'], ['products'], ['seller']]]);
  // There is no profile tab among the five places, so the seller tab is the selected one, here in
  // Uzbek.
  expect(screen.getByRole('tab', { selected: true }).textContent).toBe('Biznes');
});
