import { businessDateReady, isDay } from '../../base/dates';
import { isLanguage, type Language } from '../../base/texts';
import { businessCopy } from './labels';

const typedForm =
  /^(\d\d)\.(\d\d)\.(\d{4})(?: ((?:[01]\d|2[0-3]):[0-5]\d)(?:(:[0-5]\d)(\.\d+)?)? *(UTC|Z|[+-]\d\d:\d\d)?)?$/;

const utcZones = ['UTC', 'Etc/UTC', 'Etc/GMT', 'GMT'];

/** Formatters are slow to build, so each is built once. */
function kept<Names extends string[], Made>(build: (...names: Names) => Made): (...names: Names) => Made {
  const made = new Map<string, { value: Made }>();
  return (...names) => {
    const key = names.join(' ');
    const found = made.get(key) ?? { value: build(...names) };
    made.set(key, found);
    return found.value;
  };
}

type Parts = Partial<Record<Intl.DateTimeFormatPartTypes, string>>;

const partsAt = (format: Intl.DateTimeFormat, time: number): Parts =>
  Object.fromEntries(format.formatToParts(time).map(part => [part.type, part.value]));

const locales: Record<Language, string> = { en: 'en', ru: 'ru', tg: 'tg-TJ', 'es-419': 'es-419', uz: 'uz-UZ' };
const localeOf = (language: string): string => locales[isLanguage(language) ? language : 'en'];

const dayFormat = kept(
  (locale: string) =>
    new Intl.DateTimeFormat(locale, { timeZone: 'UTC', day: 'numeric', month: 'long', year: 'numeric' }),
);

/** Browsers come without the months of these languages. */
const months = new Map([
  ['tg', 'январи феврали марти апрели майи июни июли августи сентябри октябри ноябри декабри'.split(' ')],
  ['uz', 'yanvar fevral mart aprel may iyun iyul avgust sentabr oktabr noyabr dekabr'.split(' ')],
]);

/** A calendar day with the month's name: "5 March 2024". */
function dayText(date: string, language: string): string {
  const { day, month, year } = partsAt(dayFormat(localeOf(language)), Date.parse(`${date}T12:00:00Z`));
  const named = months.get(language)?.[Number(date.slice(5, 7)) - 1] ?? month;
  return [day, named, year].join(language === 'es-419' ? ' de ' : ' ');
}

const shortFormat = kept(
  (locale: string) =>
    new Intl.DateTimeFormat(locale, {
      timeZone: 'UTC',
      year: 'numeric',
      month: 'short',
      day: 'numeric',
      hour: '2-digit',
      minute: '2-digit',
    }),
);

const minuteFormat = kept((locale: string) => new Intl.DateTimeFormat(locale, { hour: '2-digit', minute: '2-digit' }));

const shortLocaleOf = (language: string): string => (language === 'es-419' ? 'es' : localeOf(language));

/** A time in UTC, written as shortly as the language does. */
export function utcText(time: number, language: string): string {
  const { day, minute } = localMoment(time, language, 'UTC');
  return `${months.has(language) ? `${day}, ${minute}` : shortFormat(shortLocaleOf(language)).format(time)} UTC`;
}

/** The hour and minute by the phone's own clock. */
export const deviceMinute = (time: number, language: string): string =>
  minuteFormat(shortLocaleOf(language)).format(time);

const clockFormat = kept((timeZone: string) => {
  if (!timeZone.trim()) return undefined;
  try {
    return new Intl.DateTimeFormat('en-US', {
      timeZone,
      hourCycle: 'h23',
      year: 'numeric',
      month: '2-digit',
      day: '2-digit',
      hour: '2-digit',
      minute: '2-digit',
      second: '2-digit',
    });
  } catch {
    return undefined;
  }
});

/** What the clocks of a time zone show at a time, as "2024-03-05T10:20:00"; nothing where the device doesn't know the zone. */
function wallParts(time: number, timeZone: unknown): string | undefined {
  const format = typeof timeZone === 'string' ? clockFormat(timeZone) : undefined;
  if (!format) return undefined;
  const { year, month, day, hour, minute, second } = partsAt(format, time);
  return `${year?.padStart(4, '0')}-${month}-${day}T${hour}:${minute}:${second}`;
}

/** Whether the device knows a time zone by that name. */
export const isTimeZone = (name: unknown): boolean => wallParts(0, name) !== undefined;

const utcParts = (time: number): string => new Date(time).toISOString().slice(0, 19);

/** How far a time zone is ahead of UTC at a time, in milliseconds. */
const offsetAt = (time: number, timeZone: string): number =>
  Date.parse(`${wallParts(time, timeZone)}Z`) - Math.floor(time / 1000) * 1000;

const zoneName = kept((language: string, timeZone: string) => {
  try {
    const { timeZoneName: name } = partsAt(new Intl.DateTimeFormat(language, { timeZone, timeZoneName: 'longGeneric' }), 0);
    // Where a browser doesn't know the names in a language, it gives the code of the country.
    return name?.length === 2 ? undefined : name;
  } catch {
    return undefined;
  }
});

/** The name of a time zone, or its distance from UTC at a given time. */
export function businessZoneLabel(timeZone: unknown, language: string, time?: number): string {
  if (typeof timeZone !== 'string' || !isTimeZone(timeZone)) return businessCopy(language, 'zoneRequired');
  if (utcZones.includes(timeZone)) return 'UTC';
  const localTime = businessCopy(language, 'localTime');
  if (time === undefined) return zoneName(language, timeZone) || localTime;
  const offset = offsetAt(time, timeZone);
  const minutes = Math.floor(Math.abs(offset) / 60_000);
  const digits = [Math.floor(minutes / 60), minutes % 60].map(part => String(part).padStart(2, '0'));
  return `${localTime} (UTC${offset < 0 ? '−' : '+'}${digits.join(':')})`;
}

/** The day and the minute of a time as the clocks of a time zone show them, in UTC where the zone isn't known. */
export function localMoment(time: number, language: string, timeZone: unknown) {
  const local = wallParts(time, timeZone);
  const [date = '', hours = ''] = (local ?? utcParts(time)).split('T');
  return { day: dayText(date, language), minute: hours.slice(0, 5), zoneKnown: local !== undefined };
}

/** A stored date, or an instant by the clocks of a time zone: in UTC only where none is known. */
export function businessDate(value: unknown, language: string, timeZone: string | undefined): string {
  if (typeof value === 'string' && businessDateReady(value, true)) return dayText(value, language);
  if (typeof value !== 'string' || !businessDateReady(value)) return businessCopy(language, 'dateUnknown');
  const time = Date.parse(value);
  const { day, minute, zoneKnown } = localMoment(time, language, timeZone);
  return `${day}, ${minute} · ${zoneKnown ? businessZoneLabel(timeZone, language, time) : 'UTC'}`;
}

export const businessDay = (value: unknown, language: string): string => businessDate(value, language, undefined);

/** A stored date or instant as one types it, by the clocks of a time zone where one is given; any other text stays as it is. */
export function businessDateInput(value: unknown, timeZone?: string): string {
  const text = String(value ?? '');
  const isInstant = businessDateReady(text);
  if (!isInstant && !businessDateReady(text, true)) return text;
  const local = isInstant && timeZone ? wallParts(Date.parse(text), timeZone)?.replace(/:00$/, '') : undefined;
  const typed = (local ?? text).replace(/^(\d+)-(\d+)-(\d+)/, '$3.$2.$1');
  return typed.replace('T', ' ').replace('Z', ' UTC');
}

type DateIssue = 'dateInvalid' | 'zoneRequired' | 'timeGap' | 'timeFold';
type DateEdit = { value: string; issue?: DateIssue };

/** The times at which a zone's clocks show a reading: none where they are put forward, two where they are put back. */
function timesOf(reading: string, timeZone: string): number[] {
  const base = Date.parse(`${reading}Z`);
  const offsets = new Set<number>();
  for (let hours = -48; hours <= 48; hours += 6) offsets.add(offsetAt(base + hours * 3_600_000, timeZone));
  return [...offsets].map(offset => base - offset).filter(time => wallParts(time, timeZone) === reading);
}

/** The stored form of a typed date or instant. What can't be read stays as it was typed, with the reason. */
export function businessDateEdit(text: string, dateOnly: boolean, timeZone?: string): DateEdit {
  const typed = text.trim();
  if (!typed || businessDateReady(typed, dateOnly)) return { value: text };
  const refuse = (issue: DateIssue): DateEdit => ({ value: text, issue });

  const [, day, month, year, minutes, seconds = ':00', fraction = '', zone] = typedForm.exec(typed) ?? [];
  const date = `${year}-${month}-${day}`;
  if (!isDay(date) || dateOnly === Boolean(minutes)) return refuse('dateInvalid');
  if (dateOnly) return { value: date };

  const reading = `${date}T${minutes}${seconds}`;
  if (zone) {
    const value = `${reading}${fraction}${zone === 'UTC' ? 'Z' : zone}`;
    return businessDateReady(value) ? { value } : refuse('dateInvalid');
  }
  if (timeZone === undefined || !isTimeZone(timeZone)) return refuse('zoneRequired');
  const times = timesOf(reading, timeZone);
  const [time] = times;
  if (time === undefined) return refuse('timeGap');
  return times.length > 1 ? refuse('timeFold') : { value: `${utcParts(time)}${fraction}Z` };
}

export const businessDateChange = (text: string, dateOnly: boolean, timeZone?: string): string =>
  businessDateEdit(text, dateOnly, timeZone).value;
