import { eachOf, listOf, maybe, number, type Of, record, text } from '../../base/schema';
import { GoodsTotals, LineSnapshot } from './baskets';

/** What buyers buy again and again. Nothing of an earlier price is kept for the next time. */

const ListRow = record({ id: text, name: text, line_count: maybe(number) });

export const ProcurementLists = record({ actor_user_id: text, results: eachOf(ListRow), next_after: maybe(text) });

/** Some goods of a list. Quantities are keyed by the id of the line. */
const Intent = record({
  line_id: text,
  requested_quantity: text,
  preferred_name: maybe(text),
  unit: maybe(text),
  source_type: maybe(text),
  snapshot: maybe(LineSnapshot),
});
export type ProcurementIntent = Of<typeof Intent>;

export const ProcurementList = record({
  id: text,
  actor_user_id: text,
  revision: number,
  data: record({ name: text, intents: listOf(Intent) }),
});
export type ProcurementList = Of<typeof ProcurementList>;

/** Some of its goods at the price of the day. */
const PricedLine = record({
  line_id: maybe(text),
  /** The line's, where that has no field of its own. */
  id: maybe(text),
  snapshot: LineSnapshot,
  quantity: record({ goods_subtotal: maybe(text) }),
});
export type PricedLine = Of<typeof PricedLine>;

/** What a list comes to now. The hash stands for exactly this. */
export const ProcurementPreview = record({
  actor_user_id: text,
  list_id: text,
  list_revision: number,
  preview_hash: text,
  data: record({ lines: listOf(PricedLine), totals: GoodsTotals }),
});
export type ProcurementPreview = Of<typeof ProcurementPreview>;
