import { either, json, listOf, mapOf, maybe, number, type Of, oneOf, record, text } from '../../base/schema';
import { Blocker, Names, opaque } from '.';

const declared = maybe(either(text, number));

/** What a business says of a place. Null is what nobody has said. */
export const StorageRestrictions = record({
  length_mm: declared,
  width_mm: declared,
  height_mm: declared,
  max_load_kg: declared,
  configured_capacity: declared,
  temperature: maybe(text),
  allowed_categories: maybe(listOf(text)),
  mixed_storage: maybe(json),
  /** How much of some goods, in their own unit. */
  sku_capacities: maybe(mapOf(either(text, number))),
});
export type StorageRestrictions = Of<typeof StorageRestrictions>;

export const locationKinds = [
  'FLOOR',
  'ZONE',
  'AISLE',
  'RACK',
  'LEVEL',
  'BIN',
  'RECEIVING',
  'QUARANTINE',
  'RETURNS',
  'STAGING',
  'TRANSIT',
  'SALES_FLOOR',
  'BACKROOM',
  'WAREHOUSE',
] as const;
export type LocationKind = (typeof locationKinds)[number];

export const facilityPurposes = ['STORE', 'BACKROOM', 'WAREHOUSE', 'CENTRAL_WAREHOUSE'] as const;

const status = oneOf('DRAFT', 'PUBLISHED', 'ARCHIVED');

export const StorageFacility = record({
  id: text,
  business_id: text,
  status,
  current_revision: opaque,
  data: record({ name: text, address: maybe(text), purpose: oneOf(...facilityPurposes), geometry: maybe(StorageRestrictions) }),
});
export type StorageFacility = Of<typeof StorageFacility>;

export const StorageLocation = record({
  id: text,
  address: text,
  kind: oneOf(...locationKinds),
  status,
  parent_id: maybe(text),
  current_revision: opaque,
  data: StorageRestrictions,
});
export type StorageLocation = Of<typeof StorageLocation>;

/** One facility with all its places. */
export const StorageSchema = record({ version: opaque, facility: StorageFacility, items: listOf(StorageLocation) });
export type StorageSchema = Of<typeof StorageSchema>;

/** What a plan of places would come to. */
export const StoragePlanPreview = record({
  expected_version: opaque,
  preview_hash: text,
  location_count: number,
  leaf_count: number,
  conflicts: listOf(Blocker),
  nodes: listOf(record({ key: text, kind: text, address: text })),
  can_create: maybe(json),
});
export type StoragePlanPreview = Of<typeof StoragePlanPreview>;

/** A category or some goods to which a place can be limited. */
export const StorageChoice = record({
  id: text,
  name: maybe(text),
  names: maybe(Names),
  business_id: maybe(text),
  data: maybe(record({ name: maybe(text), unit: maybe(text) })),
});
export type StorageChoice = Of<typeof StorageChoice>;
