import { businessDate, businessZoneLabel } from '../words/dates';
import { businessLabel, businessName, businessReason } from '../words/labels';
import { referenceLabel } from '../words/reference';

/** How a place words what it is given. */
export type Words = {
  /** What a control is called. */
  title(text: string): string;
  /** A value: a code, a number, a text of the app. */
  label(value: unknown): string;
  /** A name that a person gave. */
  name(value: unknown): string;
  notice(text: string): string;
  /** A stored date or instant, shown in a time zone. */
  date(value: unknown, timeZone?: string): string;
  /** The name of a time zone. */
  zone(value: unknown): string;
  /** The code of a reason. */
  reason(value: unknown): string;
};

const asItIs = (text: string) => text;
const orDash = (value: unknown) => (value === '' ? '—' : (value ?? '—'));

const reference = (value: unknown) => referenceLabel(orDash(value));

export const plainWords: Words = {
  title: asItIs,
  label: reference,
  name: reference,
  notice: asItIs,
  date: reference,
  zone: reference,
  reason: reference,
};

export const businessWords = (language: string): Words => ({
  title: text => businessLabel(text, language),
  label: value => businessLabel(value, language),
  name: value => businessName(value, language),
  notice: text => businessLabel(text, language),
  date: (value, timeZone) => businessDate(value, language, timeZone),
  zone: value => businessZoneLabel(value, language),
  reason: value => businessReason(value, language),
});
