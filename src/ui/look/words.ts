import { businessDate, businessZoneLabel } from '../words/dates';
import { businessLabel, businessName, businessReason } from '../words/labels';
import { referenceLabel } from '../words/reference';
import { shoppingLabel } from '../words/shoppingLabel';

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

/** Words of a place that knows of no kinds of values: all are worded alike. */
const uniform = (label: (value: unknown) => string): Words => ({
  title: asItIs,
  label,
  name: label,
  notice: asItIs,
  date: label,
  zone: label,
  reason: label,
});

const orDash = (value: unknown) => (value === '' ? '—' : (value ?? '—'));

export const plainWords = uniform(value => referenceLabel(orDash(value)));

export const buyerWords = (language: string): Words => ({
  ...uniform(value => shoppingLabel(String(orDash(value)), language)),
  date: (value, timeZone) => businessDate(value, language, timeZone),
  zone: value => businessZoneLabel(value, language),
});

export const businessWords = (language: string): Words => ({
  title: text => businessLabel(text, language),
  label: value => businessLabel(value, language),
  name: value => businessName(value, language),
  notice: text => businessLabel(text, language),
  date: (value, timeZone) => businessDate(value, language, timeZone),
  zone: value => businessZoneLabel(value, language),
  reason: value => businessReason(value, language),
});
