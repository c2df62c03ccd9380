/*
 * Checks how the list of a select unfolds in portions, and what folds it again: a choice, another
 * scope or another value.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { CompactSelect } from './CompactSelect';

/**
 * 61 is two portions of 30 and one more, so it takes two presses to reach the last row.
 */
const options = Array.from({ length: 61 }, (_, index) => ({ value: index, label: `Row ${index}` }));
const press = (label: string) => fireEvent.click(screen.getByLabelText(label));
/**
 * Leaves out the select itself, whose label begins with "Row: ".
 */
const shown = () => screen.queryAllByLabelText(/^Row \d/).length;

test('every option can be chosen, thirty more at a time', () => {
  const choose = vi.fn();
  render(<CompactSelect title="Row" value={60} options={options} onChange={choose} />);
  press('Row: Row 60');
  expect(shown()).toBe(30);
  press('tolvar.loadMore');
  press('tolvar.loadMore');
  expect([shown(), screen.queryByLabelText('tolvar.loadMore')]).toEqual([61, null]);
  press('Row 60');
  // The value was 60 already, so the list folds here without any change of value.
  expect([choose.mock.calls, shown()]).toEqual([[[60]], 0]);
});

test('an open list folds with its scope or its value, and stays while the options change', () => {
  const select = (props: object) => (
    <CompactSelect title="Row" value={null} placeholder="Any" options={options} onChange={vi.fn()} {...props} />
  );
  const { rerender } = render(select({ identity: 'a' }));
  press('Row: Any');
  // Neither the options nor enabled belong to the key of the open list, so even a disabled one
  // stays open.
  rerender(select({ identity: 'a', options: options.slice(0, 5), enabled: false }));
  expect(shown()).toBe(5);
  rerender(select({ identity: 'b' }));
  expect(shown()).toBe(0);
  press('Row: Any');
  rerender(select({ identity: 'b', value: 3 }));
  expect(shown()).toBe(0);
});
