import type { ImportColumn, ImportFacts } from '../../runtime/records/imports';
import type { Right } from '../../runtime/rights';
import type { FormField } from '../../ui/business/form';

type Facts = FormField & {
  /** The header under which it is looked for unless the person names another. */
  readonly header?: string;
  /** Shown among the details of a row. */
  readonly detail?: true;
  /** The right that it needs. */
  readonly right?: Right;
  /** Chosen from a list, never typed into a row. */
  readonly chosen?: true;
};

/** What a price list can say of its goods, and how that is typed over a row. */
export const columnForm: Readonly<Record<ImportColumn, Facts>> = {
  name: { input: 'text', header: 'name' },
  barcode: { input: 'text', detail: true },
  symbology: { input: 'text' },
  internal_sku: { input: 'text', detail: true },
  unit: { input: 'text', detail: true },
  pack_unit: { input: 'text', detail: true },
  pack_quantity: { input: 'number', detail: true },
  attributes: { input: 'text' },
  price: { input: 'number', header: 'price', detail: true },
  currency: { input: 'text', detail: true },
  availability: { input: ['AVAILABLE', 'UNAVAILABLE', 'SOLD_OUT'] },
  product_id: { input: 'text' },
  category_id: { input: 'text' },
  template_key: { input: 'text' },
  offer_id: { input: 'text' },
  offer_revision: { input: 'text' },
  quantity: { input: 'number', detail: true },
  cost: { input: 'number', right: 'accounting_manage' },
  lot: { input: 'text' },
  expiry: { input: 'day' },
  location_id: { input: 'text', chosen: true },
  source_as_of: { input: 'instant', detail: true },
  evidence_reference: { input: 'text' },
};

/** What nearly every list has, where columns are named; and what is corrected most, where a row is. */
export const usualColumns: readonly ImportColumn[] = ['name', 'price', 'unit', 'quantity'];
export const correctedColumns: readonly ImportColumn[] = ['name', 'price', 'currency', 'unit'];

const facts = Object.entries(columnForm) as readonly (readonly [ImportColumn, Facts])[];

/** The columns of which something holds, for a person with these rights. */
export const columnsWith = (
  holds: (facts: Facts) => unknown,
  can: (right: Right) => boolean = () => true,
): readonly ImportColumn[] => facts.filter(([, each]) => holds(each) && (!each.right || can(each.right))).map(([column]) => column);

/** How a mapping begins. */
export const usualHeaders: ImportFacts = Object.fromEntries(facts.flatMap(([column, { header }]) => (header ? [[column, header]] : [])));
