/*
 * Drives the picker and its list together, finding controls by their spoken names as a person
 * would hear them. The `onChange` mocks resolve, reject or stay pending, which shows when the list
 * closes, stays open or raises an alert.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { languages } from '../../base/texts';
import { deferred } from '../../testing/deferred';
import { bringToFront } from '../../testing/foreground';
import { LanguagePicker } from './LanguagePicker';

// The last test sends the app to the background; this brings it to the front again for whatever
// runs next.
afterEach(() => bringToFront(true));

/**
 * The name must start the label and end it or be followed by a comma: "English" finds its row, but
 * not "Language · English, EN". Brackets become dots, or the pattern would read them as a group.
 */
const press = (name: string) => act(async () => void fireEvent.click(screen.getByLabelText(new RegExp(`^${name.replace(/[()]/g, '.')}(, |$)`))));
/**
 * The query form gives an empty array for a closed list, where the get form would throw.
 */
const options = () => screen.queryAllByRole('radio');

test('marking a language changes nothing until it is confirmed', async () => {
  const change = vi.fn(async () => undefined);
  render(<LanguagePicker language="es-419" languages={languages} onChange={change} />);
  screen.getByText('ES');
  await press('Idioma · Español (Latinoamérica)');
  expect(options().map(option => option.getAttribute('aria-label'))).toEqual([
    'Русский', 'Тоҷикӣ', 'O‘zbekcha', 'English', 'Español (Latinoamérica)',
  ]);
  await press('English');
  await press('Volver');
  expect([options().length, change.mock.calls.length]).toEqual([0, 0]);
  await press('Idioma · Español (Latinoamérica)');
  // The mark set before going back is lost with the list, so the current language is checked
  // again.
  expect(screen.getByLabelText('Español (Latinoamérica)').getAttribute('aria-checked')).toBe('true');
  await press('English');
  await press('Listo');
  expect(change.mock.calls).toEqual([['en']]);
  expect(options()).toEqual([]);
});

test('a language that could not be saved keeps the list open until a try succeeds', async () => {
  // Only the first call rejects; the second falls back to the resolving function.
  const change = vi.fn(async () => undefined).mockRejectedValueOnce(new Error('STORE_FAILED'));
  render(<LanguagePicker language="en" languages={languages} onChange={change} />);
  await press('Language · English');
  await press('Done');
  expect(screen.getByRole('alert').textContent).toBe('Could not save the language. Choose it again.');
  await press('Done');
  expect(options()).toEqual([]);
});

test('two presses in a row save once, and neither is told as a failure', async () => {
  const save = deferred();
  const change = vi.fn(() => save.promise);
  render(<LanguagePicker language="en" languages={languages} onChange={change} />);
  await press('Language · English');
  // Both clicks come in one act with no wait between them, while the save is still pending.
  await act(async () => [1, 2].forEach(() => fireEvent.click(screen.getByLabelText('Done'))));
  expect([change.mock.calls.length, screen.queryByRole('alert')]).toEqual([1, null]);
  await act(async () => save.resolve(undefined));
  expect(options()).toEqual([]);
});

test('leaving the app closes the list, and a save still under way says nothing afterwards', async () => {
  const save = deferred();
  render(<LanguagePicker language="en" languages={languages} onChange={() => save.promise} />);
  await press('Language · English');
  await press('Done');
  await bringToFront(false);
  await bringToFront(true);
  // The save is still pending, so the control is disabled and this press opens nothing.
  await press('Language · English');
  expect(options()).toEqual([]);
  await act(async () => save.reject(new Error('STORE_FAILED')));
  await press('Language · English');
  expect(options()).toHaveLength(5);
  // The reopened list is a new one, and the late failure belonged to the list that was closed.
  expect(screen.queryByRole('alert')).toBeNull();
});
