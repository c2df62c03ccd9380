/*
 * Turns the typed body of a request into the amount and data of a journal entry, with one function
 * in `kinds` for each kind. A function gets a `Draft`, looks up what the body refers to within the
 * same business, point and currency, checks the amount against what the journal says is still
 * open, and returns a `Said`. Nothing is added to the journal here, so a limit holds only for the
 * moment at which it was read. The names of the data fields matter: `Journal` later finds
 * payments, credits and corrections by `parent_id`, `sale_id` and `supersedes_entry_id`.
 */
import { fieldsOf } from '../../src/base/json';
import type { AllocationSource } from '../../src/runtime/records/management';
import { type Body, refuse } from '../router';
import { amountOf, isMore, least, less, quantityOf, sum as quantity, times } from '../stock/amounts';
import { lots, type StockItem, stockItems } from '../stock/goods';
import type { Reach } from '../world';
import type { Journal } from './journal';
import { divided, type Known, moneyIn, paidIn, sum } from './money';
import type { Entry, Sale } from './records';
import { knownIn, textIn, wordIn } from './typed';

/** An entry that is being recorded. */
type Draft = Reach & {
  readonly books: Journal;
  readonly business: string;
  /** The only point of whoever records it, if they have one. */
  readonly bound: string | null | undefined;
  readonly currency: string;
  readonly body: Body;
};
/**
 * A null amount means that some part of it isn't known, which only a cost basis may say; the other
 * kinds read their amount with `paidIn`, which wants more than zero.
 */
type Said = { readonly amount: Known; readonly data: Body };

/**
 * A missing field and an explicit null both become null, so the entry holds one form of "none".
 * Anything else has to pass `textIn`.
 */
const mayBe = (body: Body, name: string): string | null => (body[name] === null || body[name] === undefined ? null : textIn(body, name));

const methodIn = (body: Body) => ({ method: wordIn(body, 'method', 'CASH', 'EXTERNAL_TRANSFER_REPORTED') });

/** No more than what is open. */
const within = (amount: string, open: string): string => (isMore(amount, open) ? refuse(409, 'AMOUNT_EXCEEDS_REMAINING') : amount);

/**
 * Without a bound every point passes. With one, an entry for the whole business, whose point is
 * null, doesn't match and stays out of reach.
 */
const isNear = ({ bound }: Draft, { trading_point_id }: Entry | Sale): boolean => !bound || bound === trading_point_id;

/**
 * A wrong kind, another business and another point all get the same 404 as an id that doesn't
 * exist, so the answer doesn't tell which of them it was.
 */
const written = (draft: Draft, id: unknown, kind: string): Entry => {
  const entry = draft.books.find(id);
  return entry?.kind === kind && entry.business_id === draft.business && isNear(draft, entry) ? entry : refuse(404, 'management_entry_unknown');
};

/** What belongs to something is told in its currency. */
const inCurrency = <About extends Entry | Sale>({ currency }: Draft, about: About): About =>
  about.currency_code === currency ? about : refuse(422, 'currency_code_mismatch');

const entryOf = (draft: Draft, id: unknown, kind: string): Entry => inCurrency(draft, written(draft, id, kind));

const saleOf = (draft: Draft): Sale => {
  const sale = draft.books.sale(draft.business, draft.body['sale_id']);
  return sale && isNear(draft, sale) ? inCurrency(draft, sale) : refuse(404, 'sale_unknown');
};

/** Which goods, and which batch of them. */
function goodsIn({ the, business }: Draft, typed: Body) {
  const item = the(stockItems).find(({ id, business_id }) => id === typed['sku_id'] && business_id === business) ?? refuse(404, 'sku_unknown');
  const lot_id = mayBe(typed, 'lot_id');
  // The batch must belong to the article just found; a batch of other goods counts as unknown.
  // Without a `lot_id` nothing is found here, and that is allowed.
  const lot = the(lots).find(({ id, sku_id }) => id === lot_id && sku_id === item.id);
  if (lot_id && !lot) return refuse(404, 'lot_unknown');
  return { item, lot_id, lot };
}

/** The entry that a correction takes the place of: only the latest one can be corrected, its currency too. */
function corrected(draft: Draft, kind: string) {
  const id = mayBe(draft.body, 'supersedes_entry_id');
  if (id && draft.books.isReplaced(written(draft, id, kind))) return refuse(409, 'EXPENSE_CURRENT_LINEAGE_REVIEW_REQUIRED');
  return { supersedes_entry_id: id };
}

/**
 * Adding a name here adds a part to every cost basis, and also makes `allocated` guard the expense
 * category whose lowercase name matches it.
 */
const components = ['goods_amount', 'freight_amount', 'unloading_amount', 'packaging_amount'] as const;

/** The part of a recorded expense that belongs to the cost of exactly these goods. */
function allocated(draft: Draft, id: unknown, goods: { sku_id: string; lot_id: string | null; base_quantity: string }): string {
  const expense = entryOf(draft, id, 'EXPENSE');
  if (draft.books.isReplaced(expense)) return refuse(409, 'COST_ALLOCATION_SUPERSEDED_REVIEW_REQUIRED');
  const sources = expense.data['allocation_sources'] as readonly AllocationSource[] | undefined;
  // Article, batch and quantity must all agree. An expense divided over 10 kg can't be used for a
  // cost basis of 8 kg, because the amount of the source is taken whole and never scaled.
  const source = sources?.find(
    each => each.sku_id === goods.sku_id && each.lot_id === goods.lot_id && less(each.quantity, goods.base_quantity) === '0',
  );
  if (!source || expense.data['expense_treatment'] !== 'ACQUISITION_ALLOCATION') return refuse(409, 'COST_ALLOCATION_EXACT_SKU_LOT_QUANTITY_REQUIRED');
  // A FREIGHT expense gives `freight_amount`. That direct amount must then be typed as zero, or
  // the same freight would be in the cost twice; null is refused as well, since an unknown part
  // may not be zero. RENT gives `rent_amount`, which is no component, so nothing is checked.
  const component = `${String(expense.data['category']).toLowerCase()}_amount`;
  const direct = draft.body[component];
  if (components.some(name => name === component) && (typeof direct !== 'string' || isMore(direct, '0')))
    return refuse(409, 'COST_ALLOCATED_COMPONENT_REQUIRES_EXPLICIT_ZERO_DIRECT_AMOUNT');
  return source.amount;
}

function costBasis(draft: Draft): Said {
  const { body } = draft;
  const { item, lot_id } = goodsIn(draft, body);
  const base_quantity = quantityOf(body['base_quantity']);
  const parts = components.map(name => knownIn(body, name));
  const ids: readonly unknown[] = Array.isArray(body['allocation_entry_ids']) ? body['allocation_entry_ids'] : [];
  const goods = { sku_id: item.id, lot_id, base_quantity };
  // One unknown part makes the whole amount null, and `completeness` follows from that. With goods
  // at 100.00, the other parts at 0.00 and an allocated freight of 12.50, the amount is 112.50.
  const amount = sum(...parts, ...ids.map(id => allocated(draft, id, goods)));
  return {
    amount,
    data: {
      ...goods,
      ...Object.fromEntries(components.map((name, index) => [name, parts[index]])),
      method: lot_id ? 'LOT_ACTUAL' : 'UNIT_ACTUAL',
      completeness: amount === null ? 'UNKNOWN' : 'KNOWN',
      ...(ids.length > 0 && { allocation_entry_ids: ids }),
      ...corrected(draft, 'COST_BASIS'),
    },
  };
}

/**
 * `share` and `mass` serve only to work out the weights; `allocation` drops them before the
 * sources are recorded.
 */
type Target = Omit<AllocationSource, 'amount' | 'lot_id'> & {
  readonly lot_id: string | null;
  readonly share: string | null;
  readonly mass: string | undefined;
};

/** What one unit of some goods weighs, in kilograms. */
const massOf = ({ unit, storage_geometry }: StockItem): string | undefined =>
  unit === 'kg' ? '1' : unit === 'g' ? '0.001' : storage_geometry.mass_kg?.toString();

/** By what an expense is divided among goods. */
const weights: Readonly<Record<string, (draft: Draft, target: Target) => string>> = {
  MANUAL_SHARES: (_draft, { share }) => share ?? refuse(409, 'EXPENSE_MANUAL_SHARES_MUST_TOTAL_100'),
  MASS: (_draft, { mass, quantity: count }) => times(mass ?? refuse(409, 'EXPENSE_SKU_MASS_UNKNOWN'), count),
  ACQUISITION_VALUE: ({ books, business, currency }, target) =>
    books.costOf({ ...target, currency_code: currency }, business) ?? refuse(409, 'EXPENSE_ACQUISITION_VALUE_UNKNOWN_OR_CURRENCY_MISMATCH'),
};

/**
 * Weighs every target by the chosen basis and divides the amount by those weights. The checks on
 * the weights have to come before `divided`, which would divide by zero if all of them were zero.
 */
function allocation(draft: Draft, amount: string): Body {
  const { body } = draft;
  const basis = wordIn(body, 'allocation_basis', 'MANUAL_SHARES', 'ACQUISITION_VALUE', 'MASS');
  const typed: readonly unknown[] = Array.isArray(body['allocation_targets']) ? body['allocation_targets'] : [];
  if (!typed.length || typed.length > 100) return refuse(422, 'allocation_targets_required');
  const targets = typed.map((each): Target => {
    const target = fieldsOf(each);
    const { item, lot_id, lot } = goodsIn(draft, target);
    const share = mayBe(target, 'manual_share_percent');
    return {
      sku_id: item.id,
      lot_id,
      name: item.name,
      lot_reference: lot?.reference ?? null,
      quantity: quantityOf(target['quantity']),
      unit: item.unit,
      share: share && amountOf(share),
      mass: massOf(item),
    };
  });
  const shares = targets.map(target => weights[basis]!(draft, target));
  const whole = quantity(...shares);
  // Neither more nor less than 100: shares of 60 and 40 pass, 60 and 39.9 don't.
  if (basis === 'MANUAL_SHARES' && (isMore(whole, '100') || isMore('100', whole))) return refuse(409, 'EXPENSE_MANUAL_SHARES_MUST_TOTAL_100');
  if (shares.some(share => !isMore(share, '0'))) return refuse(409, 'EXPENSE_POSITIVE_KNOWN_ALLOCATION_BASIS_REQUIRED');
  // The parts add up to the amount to the cent. 100.00 over three equal weights gives 33.33, 33.34
  // and 33.33, as each part is the difference between two rounded running totals.
  const parts = divided(amount, shares);
  // The treatment decides where the money counts: `allocated` accepts only ACQUISITION_ALLOCATION,
  // and the statement leaves exactly those entries out of its expenses.
  return {
    expense_treatment: wordIn(body, 'expense_treatment', 'OPERATING', 'ACQUISITION_ALLOCATION'),
    allocation_basis: basis,
    allocation_sources: targets.map(({ share: _share, mass: _mass, ...source }, index): AllocationSource => ({ ...source, amount: parts[index]! })),
    allocation_targets: typed,
  };
}

const categories = ['RENT', 'COLD_STORAGE', 'UTILITIES', 'STAFF', 'FREIGHT', 'UNLOADING', 'PACKAGING', 'OTHER'] as const;

function periodIn(body: Body): Body {
  const [from, until] = [textIn(body, 'period_start'), textIn(body, 'period_end')];
  // A text that is no date parses to NaN, which is never less than anything, so it's refused here
  // together with empty and reversed periods.
  return Date.parse(from) < Date.parse(until) ? { period_start: from, period_end: until } : refuse(422, 'period_invalid');
}

/** What an expense was for. */
const scopes: Readonly<Record<string, (draft: Draft, amount: string) => Body>> = {
  PERIOD: ({ body }) => periodIn(body),
  LOT: ({ body }) => ({ lot_id: textIn(body, 'lot_id') }),
  ORDER: ({ body }) => ({ order_id: textIn(body, 'order_id') }),
  PRODUCTS: allocation,
};

function expense(draft: Draft): Said {
  const { body } = draft;
  const amount = paidIn(body['amount']);
  const scope = wordIn(body, 'scope', 'PERIOD', 'LOT', 'ORDER', 'PRODUCTS');
  const category = wordIn(body, 'category', ...categories);
  // The amount is read before the scope because PRODUCTS divides it among its targets.
  return { amount, data: { category, scope, ...scopes[scope]!(draft, amount), ...corrected(draft, 'EXPENSE') } };
}

/** Less of what is owed to a supplier. */
const settling =
  (more: (body: Body) => Body) =>
  (draft: Draft): Said => {
    const debt = entryOf(draft, draft.body['parent_id'], 'PAYABLE');
    // Of a debt of 100.00 with 60.00 paid and 30.00 credited, 10.00 is still owed, so 10.01 is
    // refused. The `parent_id` recorded below is what makes the next call of `owed` count this
    // entry.
    const amount = within(paidIn(draft.body['amount']), draft.books.owed(debt));
    return { amount, data: { parent_id: debt.id, ...more(draft.body) } };
  };

/**
 * Money put in and money taken out are both recorded above zero; only the kind tells the
 * direction, and the statement subtracts CAPITAL_OUT.
 */
const capital = ({ body }: Draft): Said => ({
  amount: paidIn(body['amount']),
  data: { account_reference: textIn(body, 'account_reference'), ...methodIn(body) },
});

/** Every kind of entry, with what it has to say. */
export const kinds: Readonly<Record<string, (draft: Draft) => Said>> = {
  COST_BASIS: costBasis,
  EXPENSE: expense,
  PAYABLE: ({ body }) => ({
    amount: paidIn(body['amount']),
    data: { counterparty_reference: textIn(body, 'counterparty_reference'), cost_entry_id: mayBe(body, 'cost_entry_id') },
  }),
  PAYABLE_PAYMENT: settling(methodIn),
  PAYABLE_CREDIT: settling(body => ({
    method: wordIn(body, 'method', 'SUPPLIER_CREDIT_REPORTED'),
    inventory_operation_id: mayBe(body, 'inventory_operation_id'),
  })),
  RECEIVABLE_COLLECTION(draft) {
    const sale = saleOf(draft);
    // Once nothing is open, every collection is refused, since `paidIn` already demands more than
    // zero.
    const amount = within(paidIn(draft.body['amount']), draft.books.openOf(sale).receivable_remaining);
    return { amount, data: { sale_id: sale.id, ...methodIn(draft.body) } };
  },
  CAPITAL_IN: capital,
  CAPITAL_OUT: capital,
  ACCOUNT_TRANSFER: ({ body }) => ({
    amount: paidIn(body['amount']),
    data: { from_account: textIn(body, 'from_account'), to_account: textIn(body, 'to_account') },
  }),
  SALE_CREDIT(draft) {
    const sale = saleOf(draft);
    const { credit_remaining, receivable_remaining } = draft.books.openOf(sale);
    const amount = within(paidIn(draft.body['amount']), credit_remaining);
    // Zero is allowed here, unlike for the credit itself, because the buyer may owe nothing. It
    // can exceed neither the open debt nor the credit.
    const receivable_credit_amount = within(within(moneyIn(draft.body['receivable_credit_amount']), receivable_remaining), amount);
    // Nobody gets back what they haven't paid.
    const owed = least(amount, receivable_remaining);
    // With the limits above, this leaves one possible value. If 30.00 of a sale is still owed and
    // 50.00 is credited, exactly 30.00 must come off the debt, and the other 20.00 becomes a
    // refund that is due.
    if (isMore(owed, receivable_credit_amount)) return refuse(409, `SALE_DEBT_FIRST.${owed}-${draft.currency}`);
    const return_operation_id = mayBe(draft.body, 'return_operation_id');
    return { amount, data: { sale_id: sale.id, receivable_credit_amount, return_operation_id } };
  },
  SALE_REFUND_REPORTED(draft) {
    const credit = entryOf(draft, draft.body['parent_id'], 'SALE_CREDIT');
    // The limit is that of this one credit, not of the whole sale. `sale_id` is copied from the
    // credit so that `openOf` finds the refund by its sale too.
    const amount = within(paidIn(draft.body['amount']), draft.books.refundDue(credit));
    return { amount, data: { parent_id: credit.id, sale_id: credit.data['sale_id'], ...methodIn(draft.body) } };
  },
};
