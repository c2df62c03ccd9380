import { isLanguage, type Language } from '../../base/texts';
import { businessCopy } from './labels';

const dateForm = /^\d{4}-\d\d-\d\d$/;
const instantForm = /^(\d{4}-\d\d-\d\d)T([01]\d|2[0-3])(:[0-5]\d){2}(\.\d+)?(Z|[+-]\d\d:\d\d)$/;
const typedForm = /^(\d\d)\.(\d\d)\.(\d{4})(?: ([01]\d|2[0-3]):([0-5]\d)(?::([0-5]\d)(\.\d+)?)? *(UTC|Z|[+-]\d\d:\d\d)?)?$/;

const hour = 3_600_000;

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

const partsOf = (format: Intl.DateTimeFormat, time: number) =>
  Object.fromEntries(format.formatToParts(time).map(part => [part.type, part.value]));

/** The wall clock of a time zone, or none where the time-zone database doesn't know the zone. */
const wallClock = kept((timeZone: string) => {
  const twoDigits = '2-digit';
  try {
    return new Intl.DateTimeFormat('en-US', {
      timeZone,
      calendar: 'gregory',
      numberingSystem: 'latn',
      hourCycle: 'h23',
      year: 'numeric',
      month: twoDigits,
      day: twoDigits,
      hour: twoDigits,
      minute: twoDigits,
      second: twoDigits,
    });
  } catch {
    return undefined;
  }
});
