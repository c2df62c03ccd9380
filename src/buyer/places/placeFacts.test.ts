/*
 * Checks that hoursToday goes by the weekday in the place's own zone, and tells nothing for an
 * unknown zone or without a server's time.
 */
import { expect, test } from 'vitest';
import { hoursToday } from './placeFacts';

const operating_hours = [
  { day: 7, opens: '09:00', closes: '15:00' },
  { day: 1, opens: '08:00', closes: '13:00' },
  { day: 1, opens: '14:00', closes: '18:00' },
];
/**
 * In Dushanbe, five hours ahead of UTC, this is already 04:30 on Monday: day 1 there, day 7 in
 * UTC.
 */
const sundayNight = '2026-03-01T23:30:00Z';

test.each([
  ['by the clock of the place', { operating_timezone: 'Asia/Dushanbe', server_time: sundayNight }, ['08:00–13:00', '14:00–18:00']],
  ['not by that of the phone', { operating_timezone: 'UTC', server_time: sundayNight }, ['09:00–15:00']],
  ['nowhere in particular', { operating_timezone: 'Asia/Keldora', server_time: sundayNight }, []],
  ['without a server’s time', { operating_timezone: 'UTC' }, []],
])('the hours of today are told %s', (_how, place, hours) => {
  expect(hoursToday({ operating_hours, ...place })).toEqual(hours);
});
