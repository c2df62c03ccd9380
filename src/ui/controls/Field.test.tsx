/*
 * Checks the way from typed text to the held value and back, for days, instants, time zones and
 * numbers. A small form plays the screen: it keeps what the field hands over and passes it back as
 * the value. InBusiness gives the look in which dates go to DateField and zones show their names.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, test } from 'vitest';
import { InBusiness } from '../../testing/business';
import { memoryStore } from '../../testing/memoryStore';
import { LanguageProvider } from '../words/language';
import { Field } from './Field';
import type { FieldProps } from './FieldBox';

/**
 * What the field handed over last. It isn't cleared between tests, so a test has to type before it
 * reads this.
 */
let held: string;

function Form({ stored = '', ...field }: Partial<FieldProps> & { stored?: string }) {
  const [value, setValue] = useState(stored);
  const change = (text: string) => {
    held = text;
    setValue(text);
  };
  return (
    <InBusiness>
      <Field title="Delivery" value={value} onChange={change} {...field} />
    </InBusiness>
  );
}
const input = () => screen.getByRole<HTMLInputElement>('textbox');
const type = (text: string) => fireEvent.change(input(), { target: { value: text } });

test('a typed day is held as typed until it can be read, and then as it is stored', () => {
  render(<Form date="date" />);
  fireEvent.focus(input());
  // February has no 31st, so the text can't be read and is held as it is.
  type('31.02.2024');
  fireEvent.blur(input());
  expect(held).toBe('31.02.2024');
  screen.getByText('Enter a valid date and time.');
  fireEvent.focus(input());
  type('05.03.2024');
  // The screen already holds the stored form, while the field still shows the draft.
  expect([held, input().value, screen.queryByText('Enter a valid date and time.')]).toEqual(['2024-03-05', '05.03.2024', null]);
  fireEvent.blur(input());
  expect([held, input().value]).toEqual(['2024-03-05', '05.03.2024']);
});

test('another time zone drops the draft, not what the screen holds', () => {
  const { rerender } = render(<Form date timeZone="Asia/Dushanbe" />);
  fireEvent.focus(input());
  // The minutes lack a digit, so the screen holds this very text.
  type('05.03.2024 10:2');
  rerender(<Form date timeZone="Asia/Tashkent" />);
  // The draft is gone, and the same text now comes from the value the screen holds.
  expect(input().value).toBe('05.03.2024 10:2');
  type('05.03.2024 10:20');
  // Tashkent is five hours ahead of UTC: 10:20 there is 05:20.
  expect(held).toBe('2024-03-05T05:20:00Z');
});

test('a time zone that doesn’t exist stays as it was typed, and says so', () => {
  render(<Form zone stored="Dushanbe" />);
  expect(input().value).toBe('Dushanbe');
  screen.getByText(/^There is no such time zone/);
});

test('a time zone is shown by its name until the field is entered', () => {
  render(<Form zone stored="Asia/Dushanbe" />);
  expect(input().value).toBe('Tajikistan Time');
  fireEvent.focus(input());
  expect(input().value).toBe('Asia/Dushanbe');
});

// In English a comma before three digits may mark thousands, so "1,000" stays, while "12,5" and
// "0,350" get a point. In Russian "12 500,50" first loses its space, then its comma becomes a
// point, and at rest the comma is back. "12 50" isn't grouped in threes and keeps its space.
test.each([
  ['ru', '12,50', '12.50', '12,50'],
  ['en', '12,5', '12.5', '12.5'],
  ['en', '1,000', '1,000', '1,000'],
  ['en', '0,350', '0.350', '0.350'],
  ['en', ' 2 ', '2', '2'],
  ['ru', '12 500,50', '12500.50', '12500,50'],
  ['ru', '12 50', '12 50', '12 50'],
])('a number typed in %s as %s is held as %s, and stands there as %s', async (language, typed, number, atRest) => {
  // The language comes from the store, so the render is awaited to let the provider take it up
  // before anything is typed.
  const store = memoryStore({ tolvar_dev_business_language: language });
  await act(async () =>
    render(
      <LanguageProvider catalogues={[]} store={store}>
        <Form number />
      </LanguageProvider>,
    ),
  );
  type(typed);
  // Only after leaving the field does it show the value at rest instead of the typed text.
  fireEvent.blur(input());
  expect([held, input().value]).toEqual([number, atRest]);
});
