/*
 * Checks one form table from three sides: what body is sent, whether it may be sent, and which
 * inputs are drawn. The first two call the functions on plain typed values; the rest render a
 * small form that keeps what is typed and prints the body it would send.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, test } from 'vitest';
import { InBusiness } from '../../testing/business';
import { type Form, isComplete, sent, typedFrom, type Typed } from './form';
import { FormFields } from './FormFields';

/**
 * Each send rule appears once. The field called zone isn't named by paid_at, so paid_at is typed
 * by the device's clock.
 */
const payment = {
  amount: { input: 'number', needed: true },
  currency: { input: 'text', send: 'in capitals' },
  paid_at: { input: 'instant' },
  zone: { input: 'zone' },
  method: { input: ['CASH', 'BANK'] },
  note: { input: 'lines', send: 'null when blank' },
  receipt: { input: 'text', send: 'unless blank' },
} satisfies Form;
const names = Object.keys(payment) as (keyof typeof payment)[];

// The note is in every body because its rule sends null even when nothing was typed. In the last
// case null and the array are dropped by typedFrom, and 5 becomes '5'.
test.each<[what: string, typed: Typed, body: object]>([
  ['what was never typed is left out, or null where blank means nothing', {}, { note: null }],
  [
    'everything is trimmed',
    { amount: ' 5.10 ', currency: ' tjs', method: 'CASH', note: ' a\nb ', receipt: '7 ' },
    { amount: '5.10', currency: 'TJS', method: 'CASH', note: 'a\nb', receipt: '7' },
  ],
  ['what was emptied again is empty', { amount: '', note: ' ', receipt: ' ' }, { amount: '', note: null }],
  ['a record with unknown values begins a form', typedFrom({ amount: 5, note: null, receipt: ['7'] }), { amount: '5', note: null }],
])('%s', (_, typed, body) => expect(sent(payment, names, typed)).toEqual(body));

// Only amount is needed, so blanks elsewhere are fine; but a date or zone that has been typed must
// be a valid one.
test.each<[Typed, boolean]>([
  [{}, false],
  [{ amount: ' ' }, false],
  [{ amount: '5' }, true],
  [{ amount: '5', paid_at: '23.12.2026' }, false],
  [{ amount: '5', paid_at: '2026-12-23T08:00:00+05:00' }, true],
  [{ amount: '5', zone: 'Dushanbe' }, false],
  [{ amount: '5', zone: 'Asia/Dushanbe' }, true],
])('%j can be sent: %s', (typed, complete) => expect(isComplete(payment, names, typed)).toBe(complete));

/**
 * Holds the typed values as a screen would, and shows the body as JSON in a status element for the
 * tests to read.
 */
function Payment() {
  const [typed, type] = useState<Typed>({});
  return (
    <InBusiness language="ru">
      <FormFields form={payment} names={names} typed={typed} say={name => name} onChange={(name, text) => type({ ...typed, [name]: text })} />
      <p role="status">{JSON.stringify(sent(payment, names, typed))}</p>
    </InBusiness>
  );
}

test('a form says which of its fields it needs', () => {
  render(<Payment />);
  // The placeholder is what marks a needed field. The selector leaves out method, whose label
  // belongs to a radio group.
  const marked = names.filter(name => screen.queryByLabelText<HTMLInputElement>(name, { selector: 'input, textarea' })?.placeholder);
  expect(marked).toEqual(['amount']);
});

const write = (name: string, value: string) => fireEvent.change(screen.getByLabelText(name), { target: { value } });

test('each field has the input that its table names', () => {
  render(<Payment />);
  write('amount', '5.50');
  write('paid_at', '23.12.2026 08:00');
  fireEvent.click(screen.getByRole('radio', { name: 'BANK' }));
  // The expected instant is built from local time, where month 11 is December, and loses its
  // milliseconds. Currency, zone and receipt were never typed, so they are absent.
  expect(JSON.parse(screen.getByRole('status').textContent)).toEqual({
    amount: '5.50',
    paid_at: new Date(2026, 11, 23, 8).toISOString().replace('.000', ''),
    method: 'BANK',
    note: null,
  });
  expect(screen.getByRole('radio', { checked: true }).textContent).toBe('BANK');
});
