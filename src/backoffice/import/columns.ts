import type { ImportColumn, ImportFacts } from '../../runtime/records/imports';
import type { Right } from '../../runtime/rights';

type Facts = {
  /** The header under which it is looked for unless the person names another. */
  readonly header?: string;
  /** Shown among the details of a row. */
  readonly detail?: true;
  /** The right that it needs. */
  readonly right?: Right;
  /** Chosen from a list, never typed into a row. */
  readonly chosen?: true;
};

const columns: Readonly<Record<ImportColumn, Facts>> = {
  name: { header: 'name' },
  barcode: { detail: true },
  symbology: {},
  internal_sku: { detail: true },
  unit: { detail: true },
  pack_unit: { detail: true },
  pack_quantity: { detail: true },
  attributes: {},
  price: { header: 'price', detail: true },
  currency: { detail: true },
  availability: {},
  product_id: {},
  category_id: {},
  template_key: {},
  offer_id: {},
  offer_revision: {},
  quantity: { detail: true },
  cost: { right: 'accounting_manage' },
  lot: {},
  expiry: {},
  location_id: { chosen: true },
  source_as_of: { detail: true },
  evidence_reference: {},
};

/** What nearly every list has, where columns are named; and what is corrected most, where a row is. */
export const usualColumns: readonly ImportColumn[] = ['name', 'price', 'unit', 'quantity'];
export const correctedColumns: readonly ImportColumn[] = ['name', 'price', 'currency', 'unit'];

const facts = Object.entries(columns) as readonly (readonly [ImportColumn, Facts])[];

/** The columns of which something holds, for a person with these rights. */
export const columnsWith = (
  holds: (facts: Facts) => unknown,
  can: (right: Right) => boolean = () => true,
): readonly ImportColumn[] => facts.filter(([, each]) => holds(each) && (!each.right || can(each.right))).map(([column]) => column);

/** How a mapping begins. */
export const usualHeaders: ImportFacts = Object.fromEntries(facts.flatMap(([column, { header }]) => (header ? [[column, header]] : [])));
