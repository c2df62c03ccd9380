/*
 * Describes stock, places, tasks and replenishment rules of a warehouse as schema values, and
 * derives most static types from them with Of, so that a field changed in a record changes its
 * type too. Field sets that several records share, such as the sizes and the paging fields, are
 * plain objects spread into each record. Stock quantities are texts, while sizes and pack contents
 * may be texts or numbers.
 */
import { eachOf, either, flag, json, listOf, mapOf, maybe, number, type Of, oneOf, record, text } from '../../base/schema';

/**
 * Arithmetic on a measure needs a conversion and a check for none first: the text "20" plus the
 * number 5 would give "205", not 25.
 */
const measure = maybe(either(text, number));

/** What a business says of the size of some goods. */
const geometry = {
  length_mm: measure,
  width_mm: measure,
  height_mm: measure,
  mass_kg: measure,
  orientations: maybe(listOf(listOf(number))),
  stacking: maybe(json),
};
export const SkuGeometry = record(geometry);
export type SkuGeometry = Of<typeof SkuGeometry>;

/**
 * The pack's own sizes stand flat beside its unit, whereas a reference keeps those of the goods
 * under storage_geometry. The sizes may all be missing, but unit and base_quantity may not.
 */
export const SkuPack = record({ ...geometry, unit: text, base_quantity: either(text, number), precision: maybe(number) });
export type SkuPack = Of<typeof SkuPack>;

/** Something of the warehouse that forms choose from: a facility, a place in one, goods or a lot. */
export const WarehouseReference = record({
  id: text,
  name: maybe(text),
  published_revision: maybe(number),
  // Facilities and their places
  purpose: maybe(text),
  address: maybe(text),
  kind: maybe(text),
  status: maybe(text),
  // Goods
  /** None for what all points sell. */
  trading_point_id: maybe(text),
  unit: maybe(text),
  revision: maybe(number),
  precision: maybe(number),
  expiry_required: maybe(flag),
  attributes: maybe(mapOf(json)),
  packs: maybe(listOf(SkuPack)),
  storage_geometry: maybe(SkuGeometry),
  temperature: maybe(text),
  // Lots
  reference: maybe(text),
  state: maybe(text),
  expiry_date: maybe(text),
});
export type WarehouseReference = Of<typeof WarehouseReference>;

/**
 * One row shape serves every kind of reference, so nearly all row fields are optional, and the
 * page's kind is what tells a reader which of them to expect.
 */
export const WarehouseReferencePage = record({
  actor_user_id: maybe(text),
  business_id: text,
  kind: text,
  /** The change version of the business when this was read. */
  version: number,
  facility_id: maybe(text),
  items: eachOf(WarehouseReference),
  has_more: maybe(flag),
  next_after: maybe(text),
});
export type WarehouseReferencePage = Of<typeof WarehouseReferencePage>;

/** What each list of the warehouse says besides its rows. */
const page = { business_id: text, actor_user_id: maybe(text), has_more: maybe(flag), next_after: maybe(text), next_cursor: maybe(text) };

/**
 * The quantity is required, but reserved and available_quantity may be missing, so a reader has to
 * handle their absence apart from a "0".
 */
export const InventoryPosition = record({
  id: text,
  sku_id: text,
  name: text,
  address: text,
  quantity: text,
  unit: text,
  reserved: maybe(text),
  available_quantity: maybe(text),
  state: text,
  storage_units: maybe(
    record({
      status: maybe(text),
      registered_upper_load_kg: maybe(either(number, text)),
      units: maybe(listOf(record({ unit: text, envelope_count: either(number, text), base_quantity: either(number, text) }))),
      has_more_units: maybe(flag),
    }),
  ),
});
export type InventoryPosition = Of<typeof InventoryPosition>;
/**
 * The spread brings both next_after and next_cursor, each optional, so the shape alone doesn't
 * tell by which of them a list goes on.
 */
export const InventoryPositions = record({ ...page, items: eachOf(InventoryPosition) });

/** What left the stock once, and may come back. */
export const ReturnSource = record({ id: text, created_at: text, remaining_quantity: text, unit: text });
export type ReturnSource = Of<typeof ReturnSource>;
/**
 * The goods are named once, on the page: a row taken out of it no longer says which sku_id it
 * belongs to.
 */
export const ReturnSources = record({ ...page, sku_id: text, lot_id: maybe(text), facility_id: maybe(text), items: eachOf(ReturnSource) });

/** Where goods have room, as far as anybody has said. */
export const PlacementAdvice = record({
  items: listOf(
    record({
      location_id: text,
      address: text,
      decision: record({ hard_upper_bound_quantity: maybe(text), status: maybe(text), blockers: maybe(listOf(text)), unknown: maybe(listOf(text)) }),
    }),
  ),
});
export type PlacementAdvice = Of<typeof PlacementAdvice>;

/**
 * Here family is free text, while WarehouseTask accepts three values only, so a row can be listed
 * whose family the full task would refuse.
 */
export const WarehouseTaskRow = record({ id: text, family: text, state: text, sku_name: maybe(text), source_name: maybe(text) });
export type WarehouseTaskRow = Of<typeof WarehouseTaskRow>;
export const WarehouseTasks = record({ ...page, items: eachOf(WarehouseTaskRow) });

/**
 * Shared by the candidates for a count and by a task's position_descriptors, so a field made
 * required here binds both.
 */
const CountedPosition = record({ id: text, name: text, lot_reference: maybe(text), state: text, unit: maybe(text) });
export type CountedPosition = Of<typeof CountedPosition>;
export const CountCandidates = record({ ...page, items: listOf(CountedPosition) });

/**
 * Serves both ends of a task. Everything on the way to an address is optional, so each step needs
 * its own check.
 */
const Descriptor = record({ address: maybe(text), facility_name: maybe(text), status: maybe(text), revision: maybe(number) });

/** Work that takes several steps, perhaps of several people. */
export const WarehouseTask = record({
  id: text,
  business_id: text,
  family: oneOf('REPLENISH', 'TRANSFER', 'COUNT'),
  state: text,
  current_revision: number,
  allowed_actions: maybe(listOf(text)),
  data: record({
    base_quantity: maybe(text),
    unit: maybe(text),
    received: maybe(text),
    picked: maybe(text),
    cancelled_unpicked: maybe(text),
    location_descriptors: maybe(record({ source: maybe(Descriptor), destination: maybe(Descriptor) })),
    position_descriptors: maybe(listOf(CountedPosition)),
  }),
});
export type WarehouseTask = Of<typeof WarehouseTask>;

/**
 * The three levels are texts, and nothing in this shape ties their order. Compare them as
 * decimals: as strings, "9" comes after "10".
 */
export const ReplenishmentRule = record({
  id: text,
  current_revision: number,
  sku_id: text,
  sku_name: maybe(text),
  source_location_id: text,
  source_address: maybe(text),
  destination_location_id: text,
  destination_address: maybe(text),
  data: record({ minimum: text, target: text, maximum: text, unit: text, active: flag, auto_create: flag }),
});
export type ReplenishmentRule = Of<typeof ReplenishmentRule>;
export const ReplenishmentRules = record({ ...page, items: eachOf(ReplenishmentRule) });
export const ReplenishmentAdvice = record({ status: text, quantity: maybe(text), unit: maybe(text) });
/**
 * The hash may be missing here, unlike in SalePreview, so check for it before using it.
 */
export const ReplenishmentPreview = record({ preview_hash: maybe(text), source_address: maybe(text), destination_address: maybe(text) });

/** What the server keeps of an operation. */
export const WarehouseReceipt = record({ operation_id: maybe(text), operation: maybe(text), task_id: maybe(text), rule_id: maybe(text), state: maybe(text) });
export type WarehouseReceipt = Of<typeof WarehouseReceipt>;

/** An article or a lot, as it was saved: that brings no stock. */
export const InventoryRecord = record({ id: text, stock_created: flag, revision: maybe(number) });
