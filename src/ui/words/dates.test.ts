/*
 * Pins how stored dates and typed text turn into each other. Typed text goes through
 * `businessDateEdit`, which yields a stored value or the untouched text with an issue; stored
 * values go through `businessDate` for reading and `businessDateInput` for editing. Zones are
 * passed by name, so the results don't depend on the zone of the machine that runs the tests.
 */
import { expect, test, vi } from 'vitest';
import { businessDateReady } from '../../base/dates';
import { businessDate, businessDateEdit, businessDateInput, businessZoneLabel } from './dates';

/**
 * Five hours ahead of UTC in the rows below, so 10:20 here is 05:20Z.
 */
const dushanbe = 'Asia/Dushanbe';
/**
 * Its clocks change on 10 March and 3 November 2024, which gives the rows with a skipped and a
 * repeated hour.
 */
const newYork = 'America/New_York';

// Fractions are carried over as text, so ".123456" keeps digits that a millisecond time would
// lose. Blank text and an already stored instant come back with their spaces. A written offset
// wins over the zone: 02:30 -05:00 is accepted although New York skips that reading.
test.each([
  ['05.03.2024 10:20', dushanbe, '2024-03-05T05:20:00Z'],
  ['05.03.2024 10:20:30.25 +05:00', dushanbe, '2024-03-05T10:20:30.25+05:00'],
  ['05.03.2024 10:20 UTC', dushanbe, '2024-03-05T10:20:00Z'],
  ['05.03.2024 10:20:30.123456', dushanbe, '2024-03-05T05:20:30.123456Z'],
  [' 2024-03-05T10:20:30Z ', undefined, ' 2024-03-05T10:20:30Z '],
  [' ', undefined, ' '],
  ['10.03.2024 02:30 -05:00', newYork, '2024-03-10T02:30:00-05:00'],
  ['03.11.2024 00:30', newYork, '2024-11-03T04:30:00Z'],
])('the typed instant "%s" in %s is stored as "%s"', (typed, zone, value) => {
  expect(businessDateEdit(typed, false, zone)).toEqual({ value });
});

// In the gap, 02:30 could be 06:30Z or 07:30Z, but New York shows 01:30 and 03:30 then, so no time
// fits. In the fold, 05:30Z and 06:30Z both show 01:30, so neither is picked.
test.each([
  ['31.02.2024 10:20', dushanbe, 'dateInvalid'],
  ['05.03.2024', dushanbe, 'dateInvalid'],
  ['05.03.2024 24:00', dushanbe, 'dateInvalid'],
  ['05.03.2024 10:60', dushanbe, 'dateInvalid'],
  ['05.03.2024 10:20 utc', dushanbe, 'dateInvalid'],
  ['05.03.2024 UTC', dushanbe, 'dateInvalid'],
  ['05.03.2024 10:20.5', dushanbe, 'dateInvalid'],
  ['2024-03-05T10:20:30', dushanbe, 'dateInvalid'],
  ['05.03.2024 10:20', undefined, 'zoneRequired'],
  ['05.03.2024 10:20', 'Nowhere/Land', 'zoneRequired'],
  ['10.03.2024 02:30', newYork, 'timeGap'],
  ['03.11.2024 01:30', newYork, 'timeFold'],
])('the typed instant "%s" in %s stays as it is: %s', (typed, zone, issue) => {
  // The value must be the typed text itself, so that a refusal never costs the user their input.
  expect(businessDateEdit(typed, false, zone)).toEqual({ value: typed, issue });
});

test('a typed day must exist and come without a time', () => {
  expect(businessDateEdit('29.02.2024', true)).toEqual({ value: '2024-02-29' });
  for (const typed of ['29.02.2023', '05.03.2024 10:20', '5.3.2024'])
    expect(businessDateEdit(typed, true)).toEqual({ value: typed, issue: 'dateInvalid' });
});

// A bare day ignores the zone, while an instant may change its day: 20:20 UTC is 01:20 on the 6th
// in Dushanbe. St John's covers a negative offset with a half hour, written with a true minus
// sign, not a hyphen. An instant without an offset is no known moment.
test.each([
  ['2024-03-05', 'en', newYork, '5 March 2024'],
  ['2024-03-05', 'ru', undefined, '5 марта 2024'],
  ['2024-03-05', 'es-419', undefined, '5 de marzo de 2024'],
  ['2024-03-05T05:20:00Z', 'en', dushanbe, '5 March 2024, 10:20 · Local time (UTC+05:00)'],
  ['2024-03-05T20:20:00.123456+00:00', 'uz', dushanbe, '6 mart 2024, 01:20 · Mahalliy vaqt (UTC+05:00)'],
  ['2024-07-05T00:20:00Z', 'en', 'America/St_Johns', '4 July 2024, 21:50 · Local time (UTC−02:30)'],
  ['2024-03-05T05:20:00Z', 'en', undefined, '5 March 2024, 05:20 · UTC'],
  ['2024-03-05T05:20:00Z', 'en', 'Nowhere/Land', '5 March 2024, 05:20 · UTC'],
  ['2024-03-05T05:20:00', 'en', dushanbe, 'Date unknown'],
  ['2024-02-30', 'en', dushanbe, 'Date unknown'],
  [1709615999, 'en', dushanbe, 'Date unknown'],
])('%s reads in %s in the zone %s: %s', (value, language, zone, text) => {
  expect(businessDate(value, language, zone)).toBe(text);
});

test('a stored value is offered for typing in a form that reads back as the same moment', () => {
  expect(businessDateInput('2024-03-05')).toBe('05.03.2024');
  expect(businessDateInput('2024-02-30')).toBe('2024-02-30');
  // The zone's clock is read in whole seconds and a closing ":00" is dropped, hence 00:30 on the
  // next day.
  expect(businessDateInput('2024-03-05T19:30:00.5Z', 'Asia/Dushanbe')).toBe('06.03.2024 00:30');
  // With no zone given, the instant keeps its own offset and fraction in the typed form, so
  // nothing has to be worked out on the way back.
  for (const stored of ['2024-03-05T10:20:30.25Z', '2024-03-05T10:20:30+05:00'])
    expect(businessDateEdit(businessDateInput(stored), false)).toEqual({ value: stored });
});

test('only a whole stored date or instant may be sent', () => {
  expect(businessDateReady('2024-03-05', true)).toBe(true);
  expect(businessDateReady('2024-03-05T23:59:59Z')).toBe(true);
  // Without the second argument an instant is expected, so even a valid bare day is refused.
  for (const value of ['2024-03-05', ' 2024-03-05T10:20:30Z', '2024-03-05T24:00:00Z', '2023-02-29T10:20:30Z', 5])
    expect(businessDateReady(value)).toBe(false);
});

test('a zone without an instant goes by its name', () => {
  expect(businessZoneLabel('Etc/UTC', 'ru')).toBe('UTC');
  expect(businessZoneLabel(dushanbe, 'en')).toMatch(/Tajikistan/);
  expect(businessZoneLabel('', 'en')).toMatch(/^Time zone is unconfirmed/);
  // Two letters stand for a country code, which must give way to the words for local time. The
  // language below differs from the one above because zone names are kept per language and zone; a
  // kept name would bypass this mock.
  vi.spyOn(Intl.DateTimeFormat.prototype, 'formatToParts').mockReturnValue([{ type: 'timeZoneName', value: 'TJ' }]);
  expect(businessZoneLabel(dushanbe, 'uz')).toBe('Mahalliy vaqt');
  vi.restoreAllMocks();
});
