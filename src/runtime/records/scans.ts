import { eachOf, either, flag, json, listOf, mapOf, maybe, number, type Of, record, text, whole } from '../../base/schema';

/** What printed codes stand for, and the goods of orders that are picked by them. */

/** What the server knows of the object that a code names. */
const match = {
  object_type: maybe(text),
  object_id: maybe(text),
  sku_id: maybe(text),
  product_id: maybe(text),
  seller_defined_offer_id: maybe(text),
  attributes: maybe(mapOf(either(text, either(number, flag)))),
  name: maybe(text),
  unit: maybe(text),
  base_quantity: maybe(either(text, number)),
  precision: maybe(whole),
  code_revision: maybe(number),
  revision: maybe(number),
  label_changed: maybe(flag),
  state: maybe(text),
  expiry_date: maybe(text),
  saleability: maybe(text),
};
export const matchFields = Object.keys(match) as readonly (keyof typeof match)[];

const ScanMatch = record(match);
export type ScanMatch = Of<typeof ScanMatch>;

const Hints = record({ items: eachOf(record({ product_id: text, name: text })) });

export const ScanResolution = record({
  status: text,
  matches: listOf(ScanMatch),
  mutation_performed: flag,
  manual_draft_allowed: maybe(flag),
  canonical_hints: maybe(Hints),
  scan_confirms_payment_or_custody: maybe(flag),
  location: json,
});
export type ScanResolution = Of<typeof ScanResolution>;

export type ScanMode = 'CATALOG' | 'RECEIVE' | 'SALE' | 'COUNT' | 'PICK' | 'MOVE';

/** One of the codes that somebody has read, and what it stands for. */
export type ScanRow = ScanMatch & {
  readonly key: string;
  readonly raw_code: string;
  readonly symbology: string;
  readonly status: string;
  readonly quantity: string;
  readonly canonical_hints?: ScanResolution['canonical_hints'];
  readonly manual_draft_allowed?: boolean;
  /** What has been written of the goods so far, to offer them. */
  readonly catalogue_draft?: Readonly<Record<string, unknown>> | undefined;
};

/** Whose scans these are, and what for. The order of the fields names the stored draft: it never changes. */
export type ScanBinding = {
  readonly app: 'BUSINESS';
  readonly session: string;
  readonly actor: string;
  readonly business: string;
  readonly membershipRevision: number | undefined;
  readonly mode: ScanMode;
};

export const PickLines = record({
  business_id: text,
  actor_user_id: text,
  sku_id: text,
  items: eachOf(record({ id: text, name: maybe(text) })),
  next_cursor: maybe(text),
});
export type PickLine = Of<typeof PickLines>['items'][number];

export const OrderPickPlan = record({
  business_id: text,
  actor_user_id: text,
  line_id: text,
  sku_id: text,
  unit: text,
  version: whole,
  fulfillment_revision: whole,
  staging: eachOf(record({ id: text, address: text })),
  next_cursor: maybe(text),
});
export type OrderPickPlan = Of<typeof OrderPickPlan>;

export const CodeProposal = record({
  id: text,
  name: maybe(text),
  raw_code: text,
  object_type: text,
  unit: maybe(text),
  base_quantity: maybe(either(text, number)),
  business_id: text,
  status: text,
  current_revision: whole,
  declared_by: text,
  declared_target_revision: maybe(number),
  current_target_revision: maybe(number),
});
export type CodeProposal = Of<typeof CodeProposal>;

export const CodeProposals = record({
  items: eachOf(CodeProposal),
  membership_revision: maybe(number),
  version: whole,
  next_after: maybe(text),
});
