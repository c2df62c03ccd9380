import type { World } from '../world';
import { earlierEntries } from './demo';
import { type Known, minus, type Money, shareOf, sum } from './money';
import type { Entry, Sale } from './records';
import { sales } from './sales';

/** What is still open of a sale: money that the buyer owes, and money that goes back. */
type Open = { readonly credit_remaining: Money; readonly receivable_remaining: Money; readonly refund_pending: Money };

export const total = (entries: readonly Entry[]): Money => sum(...entries.map(({ amount }) => amount ?? '0'));
/** What credits have taken off the debts of buyers. */
const forgiven = (credits: readonly Entry[]): Money => sum(...credits.map(({ data }) => String(data['receivable_credit_amount'])));

/**
 * The money of every business: one journal whose entries never change. A correction stands beside what it corrects, and
 * debts follow from what was recorded about them. `until` looks at it as it was at a moment.
 */
export class Journal {
  private readonly entries: Entry[];

  constructor(private readonly world: World) {
    this.entries = [...earlierEntries(world)];
  }

  add = (entry: Entry): void => void this.entries.push(entry);
  find = (id: unknown): Entry | undefined => this.entries.find(entry => entry.id === id);

  /** The entries of a business that no later one has replaced. */
  current(business: string, until = '9'): readonly Entry[] {
    const known = this.entries.filter(entry => entry.business_id === business && entry.recorded_at <= until);
    const replaced = new Set(known.map(({ data }) => data['supersedes_entry_id']));
    return known.filter(({ id }) => !replaced.has(id));
  }

  isReplaced = ({ id, business_id }: Entry): boolean => !this.current(business_id).some(entry => entry.id === id);

  /** What was recorded about something since. */
  private about({ business_id, id }: Pick<Entry, 'business_id' | 'id'>, field: string, until?: string): (...kinds: string[]) => readonly Entry[] {
    const found = this.current(business_id, until).filter(({ data }) => data[field] === id);
    return (...kinds) => found.filter(({ kind }) => kinds.includes(kind));
  }

  /** What isn't paid of a debt to a supplier yet. */
  owed = (debt: Entry, until?: string): Money =>
    sum(total([debt]), minus(total(this.about(debt, 'parent_id', until)('PAYABLE_PAYMENT', 'PAYABLE_CREDIT'))));

  /** What isn't given back of a credit yet. */
  refundDue = (credit: Entry, until?: string): Money =>
    sum(total([credit]), minus(forgiven([credit])), minus(total(this.about(credit, 'parent_id', until)('SALE_REFUND_REPORTED'))));

  openOf(sale: Sale, until?: string): Open {
    const about = this.about(sale, 'sale_id', until);
    const credits = about('SALE_CREDIT');
    return {
      credit_remaining: sum(sale.net_amount, minus(total(credits))),
      receivable_remaining: sum(sale.receivable_amount, minus(forgiven(credits)), minus(total(about('RECEIVABLE_COLLECTION')))),
      refund_pending: sum(total(credits), minus(forgiven(credits)), minus(total(about('SALE_REFUND_REPORTED')))),
    };
  }

  sale = (business: string, id: unknown): Sale | undefined =>
    this.world.the(sales).find(sale => sale.id === id && sale.business_id === business);

  /** What so much of some goods has cost, as far as it was known at a moment: by its batch, or else by what was recorded last. */
  costOf({ sku_id, lot_id, quantity, currency_code }: Goods, business: string, until?: string): Known {
    const known = this.current(business, until).filter(
      ({ kind, data, currency_code: currency }) => kind === 'COST_BASIS' && data['sku_id'] === sku_id && currency === currency_code,
    );
    const cost = known.findLast(({ data }) => data['lot_id'] === lot_id) ?? known.findLast(({ data }) => data['lot_id'] === null);
    return cost?.amount ? shareOf(cost.amount, quantity, String(cost.data['base_quantity'])) : null;
  }
}

export type Goods = {
  readonly sku_id: string | null;
  readonly lot_id: string | null;
  readonly quantity: string;
  readonly currency_code: string;
};

export const journal = (world: World) => new Journal(world);
