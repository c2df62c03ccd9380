import { isObject, type Json, type JsonObject } from '../../../base/json';
import type { Market, TradingPoint } from '../../../runtime/records';
import type { PartnerApplication } from '../../../runtime/records/setup';

export const steps = ['BUSINESS', 'VENUE', 'PICKUP_HOURS', 'STAFF', 'PAYMENT', 'FULFILLMENT', 'REVIEW'] as const;
export type Step = (typeof steps)[number];

export type Hours = { readonly day: number; readonly opens: string; readonly closes: string };

/**
 * What is filled in on a step, entry by entry: the tax number in `governed_fields` stands under "governed_fields.tax", a
 * chosen document under "document_ids.…". So the entries of two people can stand side by side.
 */
export type Entries = Readonly<Record<string, Json | undefined>>;

/** Fields that hold entries, each by its key; a list has those that are chosen. */
const collections: Readonly<Record<string, 'chosen' | 'entries' | 'days'>> = {
  governed_fields: 'entries',
  responsible_user_ids: 'chosen',
  document_ids: 'chosen',
  location_document_ids: 'chosen',
  pickup_point_ids: 'chosen',
  fulfillment_hours: 'days',
  membership_ids: 'chosen',
  internal_responsibilities: 'entries',
};

const entriesOf = (field: string, value: Json | undefined): readonly (readonly [string, Json | undefined])[] => {
  const kind = collections[field];
  if (kind === 'entries' && isObject(value)) return Object.entries(value as JsonObject);
  if (!Array.isArray(value)) return [];
  return value.map(each => (kind === 'days' ? [String((each as Hours).day), each] : [String(each), true]));
};

export const apart = (fields: Entries): Entries =>
  Object.fromEntries(
    Object.entries(fields).flatMap(([field, value]) =>
      field in collections ? entriesOf(field, value).map(([key, entry]) => [`${field}.${key}`, entry]) : [[field, value]],
    ),
  );

/** The entries of one field that are there, by their keys. */
const entriesIn = (entries: Entries, field: string): readonly (readonly [key: string, value: Json])[] =>
  Object.entries(entries).flatMap(([name, value]) =>
    name.startsWith(`${field}.`) && value !== undefined && value !== false ? [[name.slice(field.length + 1), value]] : [],
  );

/** The fields as they are sent: those that aren't saved so yet. */
export function together(entries: Entries, saved: Entries = {}): JsonObject {
  const names = [...new Set([...Object.keys(entries), ...Object.keys(saved)])];
  const changed = names.filter(name => JSON.stringify(entries[name]) !== JSON.stringify(saved[name]));
  const fields = [...new Set(changed.map(name => name.split('.', 1)[0]!))];
  return Object.fromEntries(
    fields.map(field => {
      const kind = collections[field];
      if (!kind) return [field, entries[field] ?? null];
      const held = entriesIn(entries, field);
      if (kind === 'entries') return [field, Object.fromEntries(held)];
      return [field, kind === 'days' ? held.toSorted(([one], [other]) => Number(one) - Number(other)).map(([, day]) => day) : held.map(([key]) => key)];
    }),
  );
}

/** What a step begins with. What was saved on it goes before. */
export function beginning(step: Step, { draft, prefill }: PartnerApplication, { id, pickup }: TradingPoint, { revision }: Market): Entries {
  const responsible = prefill?.responsible_user_id;
  const first: Partial<Record<Step, Entries>> = {
    BUSINESS: { display_name: prefill?.display_name ?? '', responsible_user_ids: responsible ? [responsible] : [] },
    VENUE: { directory_revision: revision },
    PICKUP_HOURS: { trading_point_id: id, pickup_point_ids: pickup ? [pickup.id] : [], use_venue_hours: true },
  };
  return apart({ ...first[step], ...draft?.[step] });
}
