import { businessDateReady } from '../../base/dates';
import type { JsonObject } from '../../base/json';
import { isTimeZone } from '../words/dates';

/** How one field of a form is filled in and sent. */
export type FormField = {
  /** What is typed into it, or the words from which one is chosen. */
  readonly input: 'text' | 'lines' | 'number' | 'day' | 'instant' | 'zone' | readonly string[];
  /** It is always trimmed, and left out when it was never typed. */
  readonly send?: 'null when blank' | 'unless blank' | 'in capitals';
  /** Without it the form can't be sent. */
  readonly needed?: boolean;
  /** The field with the time zone in which an instant is typed. Without one, it is typed by the clock of the device. */
  readonly zone?: string;
};

/**
 * A form as a table:
 *
 *     const payment = {
 *       amount: { input: 'number', needed: true },
 *       method: { input: ['CASH', 'OTHER_REPORTED'] },
 *       evidence_reference: { input: 'text', send: 'null when blank' },
 *     } satisfies Form;
 */
export type Form = Readonly<Record<string, FormField>>;

/** What a person has typed and chosen. */
export type Typed = Readonly<Record<string, string | undefined>>;

/** A record as a form begins with it: what isn't known begins empty. */
export const typedFrom = (record: Readonly<Record<string, unknown>>): Typed =>
  Object.fromEntries(
    Object.entries(record).flatMap(([name, value]) => (typeof value === 'object' || value === undefined ? [] : [[name, String(value)]])),
  );

/** These fields of a form, as they are sent. */
export const sent = <Name extends string>(form: Readonly<Record<Name, FormField>>, names: readonly Name[], typed: Typed): JsonObject =>
  Object.fromEntries(
    names.flatMap(name => {
      const { send } = form[name];
      const text = typed[name]?.trim();
      if (send === 'null when blank') return [[name, text || null]];
      if (text === undefined || (send === 'unless blank' && !text)) return [];
      return [[name, send === 'in capitals' ? text.toUpperCase() : text]];
    }),
  );

/** Whether these fields can be sent: what they need is there, and each date and time zone is one. */
export const isComplete = <Name extends string>(form: Readonly<Record<Name, FormField>>, names: readonly Name[], typed: Typed): boolean =>
  names.every(name => {
    const { input, needed } = form[name];
    const text = typed[name]?.trim();
    if (!text) return !needed;
    if (input === 'zone') return isTimeZone(text);
    return (input !== 'instant' && input !== 'day') || businessDateReady(text, input === 'day');
  });
