const dateForm = /^\d{4}-\d\d-\d\d$/;
const instantForm = /^(\d{4}-\d\d-\d\d)T(?:[01]\d|2[0-3])(?::[0-5]\d){2}(?:\.\d+)?(?:Z|[+-]\d\d:\d\d)$/;

/** Whether such a day exists: "2025-02-29" doesn't. */
export function isDay(date: string): boolean {
  const time = Date.parse(`${date}T00:00:00Z`);
  return !Number.isNaN(time) && new Date(time).toISOString().startsWith(date);
}

/** Whether a value is a date, or an instant with its time zone, as the service stores them. */
export function businessDateReady(value: unknown, dateOnly = false): boolean {
  if (typeof value !== 'string') return false;
  if (dateOnly) return dateForm.test(value) && isDay(value);
  const day = instantForm.exec(value)?.[1];
  return day !== undefined && isDay(day) && !Number.isNaN(Date.parse(value));
}

/** Seconds as a clock shows them: "4:30". */
export function waitingClock(seconds: number): string {
  const whole = Math.max(0, Math.ceil(seconds));
  return `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, '0')}`;
}
