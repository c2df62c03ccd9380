/*
 * Answers what a business has sold, earned and spent in a period. `scopeIn` fixes the limits
 * first; `platformOf` then counts the marketplace orders, and `accountsOf` joins their lines with
 * counter sales, journal entries and stock movements to get costs, margins and cash. `statementOf`
 * puts the figures together, adds a digest of them and returns the sold lines page by page.
 * Unknown costs travel as null through `sum`, so a margin is never shown as if a missing cost were
 * zero. Every part must cut its data at the same `asOf`, or the figures wouldn't belong together.
 */
import { businessDateReady } from '../../src/base/dates';
import { grouped } from '../../src/base/grouped';
import { digest } from '../digest';
import { ask, type Operation, pageAfter } from '../operation';
import type { Portion } from '../orders/order';
import { portions } from '../orders/portions';
import { own } from '../own';
import { refuse } from '../router';
import { staffBook } from '../staff/book';
import { isMore, sum as quantity } from '../stock/amounts';
import { books as stockBooks, type Entry as StockEntry, type Line } from '../stock/books';
import { articlesOf } from '../stock/goods';
import { facilities } from '../stock/places';
import type { Reach } from '../world';
import { onlyRecorded, scopeOf } from './entries';
import { type Goods, journal, total } from './journal';
import { type Known, minus, priceOf, shareOf, sum } from './money';
import type { Entry, Sale } from './records';
import { cashFor, sales } from './sales';
import { currencyIn } from './typed';

type Request = Operation<'{business}'>;

/** What a statement covers: one business or point, one currency, from a moment until another, as it was known at a third. */
type Scope = {
  readonly business: string;
  readonly point: string | null;
  readonly currency: string;
  readonly zone: string;
  /**
   * The period includes `from` and excludes `until`, so periods that follow each other share no
   * moment.
   */
  readonly from: string;
  readonly until: string;
  /**
   * Never later than the moment of the request. What was recorded after it stays out, even if it
   * concerns the period.
   */
  readonly asOf: string;
};

/** Goods that have brought money, whoever bought them. */
type Sold = Goods & {
  readonly id: string;
  readonly name: string;
  readonly names: Readonly<Record<string, string>> | null;
  readonly unit: string;
  readonly goods_amount: string;
  /**
   * The moment whose knowledge of costs applies to these goods.
   */
  readonly recorded_at: string;
};

/**
 * `toISOString` brings every moment to UTC in one form, so 02:00 at +02:00 becomes 00:00Z. The
 * plain text comparisons below rely on that.
 */
const instant = (value: unknown): string =>
  typeof value === 'string' && businessDateReady(value) ? new Date(value).toISOString() : refuse(422, 'period_invalid');

function scopeIn(request: Request): Scope {
  const { at, body } = request;
  const { period_start, period_end, reporting_timezone: zone, trading_point_id, as_of } = body;
  const currency = currencyIn(body);
  const now = new Date().toISOString();
  const asked = as_of ? instant(as_of) : now;
  const [from, until] = [instant(period_start), instant(period_end)];
  if (from >= until) return refuse(422, 'period_invalid');
  if (typeof zone !== 'string' || !dayIn(zone)) return refuse(422, 'reporting_timezone_invalid');
  const point = scopeOf(request, trading_point_id);
  // A moment in the future is cut back to now, as the records can still change until then.
  return { business: at.business, point, currency, zone, from, until, asOf: asked < now ? asked : now };
}

/** Tells on which day a moment falls in a time zone. */
function dayIn(timeZone: string): ((moment: string) => string) | undefined {
  // `Intl.DateTimeFormat` throws for a time zone it doesn't know; `scopeIn` uses the undefined
  // that follows to refuse the request.
  try {
    // The en-CA form puts year, month and day in that order, so sorting `daily` as text also sorts
    // it by time.
    const day = new Intl.DateTimeFormat('en-CA', { timeZone, year: 'numeric', month: '2-digit', day: '2-digit' });
    return moment => day.format(Date.parse(moment));
  } catch {
    return undefined;
  }
}

/**
 * The moment of the latest step in the history, which decides the period of a portion. The history
 * must hold at least one step.
 */
const endOf = ({ history }: Portion): string => history.at(-1)!.created_at;

/** The goods of an order that one business has sold. */
function soldIn({ the }: Reach, portion: Portion): readonly Sold[] {
  // The quantity is what was really prepared, or else what was requested; the amount is taken as
  // the portion has it and not worked out again. As no batch is named, `costOf` can only use a
  // cost that was recorded without one.
  return portion.lines.map(({ id, snapshot: { offer_id, name, names = null, unit }, quantity }) => ({
    id,
    sku_id: articlesOf({ the }, offer_id!)[0]?.id ?? null,
    lot_id: null,
    name: name!,
    names,
    unit: unit!,
    quantity: portion.prepared.lines[id]?.actual_quantity ?? quantity.requested_quantity,
    currency_code: portion.currency_code,
    goods_amount: quantity.goods_subtotal!,
    recorded_at: endOf(portion),
  }));
}

/** Goods that had no article of the stock yet may have got one since, and with it a cost. */
const soldAt = (reach: Reach, { lines, recorded_at, id }: Sale): readonly Sold[] =>
  lines.map(({ names = null, net_amount, ...line }, index) => ({
    ...line,
    sku_id: line.sku_id ?? articlesOf(reach, line.offer_id)[0]?.id ?? null,
    names,
    id: `${id}:${index}`,
    goods_amount: net_amount,
    recorded_at,
  }));

const counted = (rows: readonly { readonly quantity: string }[]) => quantity(...rows.map(row => row.quantity));
const amounts = (rows: readonly { readonly goods_amount: string }[]) => sum(...rows.map(({ goods_amount }) => goods_amount));

/** What the marketplace has seen of a business's orders. */
function platformOf(request: Request, { point, currency, zone, from, until, asOf }: Scope) {
  const orders = own(request, portions).filter(each => (!point || each.trading_point_id === point) && each.currency_code === currency);
  const within = orders.filter(each => endOf(each) >= from && endOf(each) < until && endOf(each) <= asOf);
  const completed = within.filter(({ status }) => status === 'COMPLETED');
  // Buyers with a completed portion before the period, at the same point and in the same currency.
  // Someone who buys twice within the period but never before it is therefore a first buyer, not a
  // repeated one.
  const earlier = new Set(orders.flatMap(each => (each.status === 'COMPLETED' && endOf(each) < from ? [each.order.buyer_id] : [])));
  const buyers = [...new Set(completed.map(({ order }) => order.buyer_id))];
  // An order with several portions counts once. 90.00 from three portions of two orders makes an
  // average of 45.00, not 30.00.
  const count = new Set(completed.map(({ order }) => order.id)).size;
  const sold = completed.flatMap(portion => soldIn(request, portion));
  const subtotal = amounts(sold);
  // `scopeIn` has already refused zones for which this would be undefined.
  const day = dayIn(zone)!;
  return {
    sold,
    subtotal,
    figures: {
      zuna_goods_subtotal: subtotal,
      completed_order_count: count,
      completed_own_portion_count: completed.length,
      completed_line_count: sold.length,
      average_goods_subtotal_per_known_order: count ? shareOf(subtotal, '1', String(count)) : null,
      first_known_zuna_buyers: buyers.filter(buyer => !earlier.has(buyer)).length,
      repeat_known_zuna_buyers: buyers.filter(buyer => earlier.has(buyer)).length,
      seller_rejection_count: within.filter(({ status }) => status === 'REJECTED').length,
      refunds_amount: '0.00',
      subscription_recorded_charge: null,
      subscription_real_paid_amount: null,
      subscription_simulated_paid_amount: null,
      units: [...grouped(sold, ({ unit }) => unit)].map(([unit, rows]) => ({ unit, quantity: counted(rows) })),
      daily: [...grouped(sold, ({ recorded_at }) => day(recorded_at))]
        .map(([date, rows]) => ({ date, goods_amount: amounts(rows) }))
        .toSorted((one, other) => one.date.localeCompare(other.date)),
    },
  };
}

/** The journal of the stock as it was at a moment, seen from one point or from the whole business. */
function stockSeen({ the }: Reach, { business, point, asOf }: Scope) {
  const near = new Set(the(facilities).flatMap(each => (!point || each.trading_point_id === point ? [each.id] : [])));
  // Entries are kept for the whole business, and only their lines are narrowed to the point. That
  // lets a return be followed back to its sale, and it makes `inventory_version` independent of
  // the point.
  const entries = the(stockBooks).entries(business).filter(({ at }) => at <= asOf);
  return { entries, linesOf: ({ lines }: StockEntry): readonly Line[] => lines.filter(({ facility_id }) => near.has(facility_id)) };
}

/** What only the business itself knows of its money. A figure that rests on an unknown cost is unknown. */
function accountsOf(request: Request, scope: Scope, platform: ReturnType<typeof platformOf>) {
  const { business, point, currency, from, until, asOf } = scope;
  const books = request.the(journal);
  // When one point is asked for, entries for the whole business are left out, as their point is
  // null.
  const here = (each: { readonly trading_point_id: string | null; readonly currency_code: string | null }) =>
    (!point || each.trading_point_id === point) && each.currency_code === currency;
  const entries = books.current(business, asOf).filter(here);
  // Goes by when something was so, not by when it was recorded: an expense entered late still
  // falls in its own period, as long as it was recorded by `asOf`. Both sides are parsed, so
  // `effective_at` needn't have the same text form.
  const inPeriod = ({ effective_at }: Pick<Entry, 'effective_at'>) =>
    Date.parse(effective_at) >= Date.parse(from) && Date.parse(effective_at) < Date.parse(until);
  const of = (...wanted: readonly string[]) => entries.filter(entry => wanted.includes(entry.kind) && inPeriod(entry));

  // Not limited to the period, because debts and refunds still open may come from older sales.
  // Only `outside` is.
  const allSales = own(request, sales).filter(sale => sale.recorded_at <= asOf && here(sale));
  const outside = allSales.filter(({ recorded_at }) => recorded_at >= from && recorded_at < until);
  const lines = outside.flatMap(sale => sale.lines);
  const net = sum(...outside.map(({ net_amount }) => net_amount));
  const credits = total(of('SALE_CREDIT'));
  const open = allSales.map(sale => books.openOf(sale, asOf));

  const sold = [...platform.sold, ...outside.flatMap(sale => soldAt(request, sale))];
  // Each line is costed with what was known when it was sold, so a later correction doesn't change
  // the margin. If 5 kg were sold at a cost of 10.00 each and that is later corrected to 12.00,
  // the cost stays 50.00 while `revised` says 60.00.
  const costs = sold.map(each => books.costOf(each, business, each.recorded_at));
  const cost = sum(...costs);
  const revised = sum(...sold.map(each => books.costOf(each, business, asOf)));
  const earned = sum(platform.subtotal, net);
  const margin = sum(earned, minus(cost));

  const stock = stockSeen(request, scope);
  const costOf = ({ sku_id, lot_id, quantity: count }: Line, at = asOf): Known =>
    books.costOf({ sku_id, lot_id, quantity: count, currency_code: currency }, business, at);
  const movedAs = (kind: string) => stock.entries.filter(entry => entry.kind === kind && entry.at >= from && entry.at < until);
  // Quantities carry a sign, as `held` simply adds them up. Waste of 2 kg at 10.00 is a line of -2
  // with a cost of -20.00, and `minus` turns it into 20.00 of waste.
  const waste = sum(...movedAs('WASTE').flatMap(stock.linesOf).map(line => minus(costOf(line))));
  const moved = grouped(stock.entries.flatMap(stock.linesOf), ({ sku_id, lot_id }) => `${sku_id} ${lot_id}`);
  // Adding up all movements of an article and batch until `asOf`, not just those of the period,
  // gives what is in stock.
  const held = [...moved.values()].map(together => ({ ...together[0], quantity: counted(together) }));
  // Goods at or below zero are skipped. One article in stock without a known cost makes the whole
  // stock value null.
  const stockValue = held.filter(line => isMore(line.quantity, '0')).map(line => costOf(line));

  // Goods that were sold, came back and were found good have the cost again that they had when they were sold.
  const operations = new Map(stock.entries.map(entry => [entry.id, entry]));
  const inspected = movedAs('RETURN_INSPECT').flatMap(entry => {
    // Two steps back: the inspection is about a return, and the return is about a sale. The map
    // holds every entry until `asOf`, since the sale may be older than the period. If the chain
    // ends anywhere else, no cost is restored.
    const sold = operations.get(operations.get(entry.about ?? '')?.about ?? '');
    if (sold?.kind !== 'SALE') return [];
    // The cost is looked up at the moment of the sale: 2 kg that cost 10.00 each then restore
    // 20.00, even if the cost is 12.00 by now.
    return stock.linesOf(entry).flatMap(line => (isMore(line.quantity, '0') ? [costOf(line, sold.at)] : []));
  });
  const restored = sum(...inspected);
  const costAfterReturns = sum(cost, minus(restored));
  // With 100.00 earned, a cost of 60.00, 20.00 of it restored and credits of 30.00, the cost
  // becomes 40.00 and the margin 30.00.
  const marginAfter = sum(earned, minus(credits), minus(costAfterReturns));
  // Expenses that were allocated to goods reach the result through a cost basis; counting them
  // here too would subtract them twice.
  const expenses = total(of('EXPENSE').filter(({ data }) => data['expense_treatment'] !== 'ACQUISITION_ALLOCATION'));

  const cash = (...wanted: readonly string[]) => total(of(...wanted).filter(({ data }) => data['method'] === 'CASH'));
  // Wages come from the staff book and not from the journal. They lower only the cash figure, not
  // the recorded expenses.
  const wages = request.the(staffBook).paid(business, 'CASH', asOf).filter(paid => here(paid) && inPeriod(paid));
  return {
    inspected_return_cost_restored: restored,
    recorded_cost_after_inspected_returns: costAfterReturns,
    recorded_margin_after_external_credits_and_inspected_returns: marginAfter,
    operating_result_after_external_credits_returns_and_waste: sum(marginAfter, minus(expenses), minus(waste)),
    external_recorded_sale_credits: credits,
    external_refunds_reported: total(of('SALE_REFUND_REPORTED')),
    external_net_after_recorded_credits: sum(net, minus(credits)),
    external_refund_pending_as_of: sum(...open.map(({ refund_pending }) => refund_pending)),
    recorded_waste_cost: waste,
    external_gross_recorded_sales: sum(...lines.map(line => priceOf(line.unit_price, line.quantity))),
    external_recorded_discounts: sum(...lines.map(({ discount_amount }) => discount_amount)),
    external_net_before_return_reconciliation: net,
    recorded_goods_before_return_reconciliation: earned,
    cost_of_recorded_sales: cost,
    gross_margin_before_return_reconciliation: margin,
    recorded_expenses: expenses,
    operating_result_before_return_reconciliation: sum(margin, minus(expenses)),
    recorded_cash_delta: sum(
      ...outside.map(cashFor),
      cash('RECEIVABLE_COLLECTION', 'CAPITAL_IN'),
      minus(cash('PAYABLE_PAYMENT', 'CAPITAL_OUT', 'SALE_REFUND_REPORTED')),
      minus(sum('0', ...wages.map(({ amount }) => amount))),
    ),
    // Nobody has counted the till against the books.
    cash_balance: null,
    recorded_receivables_as_of: sum(...open.map(({ receivable_remaining }) => receivable_remaining)),
    recorded_payables_as_of: sum(...entries.filter(({ kind }) => kind === 'PAYABLE').map(debt => books.owed(debt, asOf))),
    owner_capital_in: total(of('CAPITAL_IN')),
    owner_capital_out: total(of('CAPITAL_OUT')),
    own_account_transfers: total(of('ACCOUNT_TRANSFER')),
    inventory_acquisition_value_as_of: sum(...stockValue),
    cost_coverage: { known_lines: costs.filter(Boolean).length, recorded_lines: costs.length },
    return_cost_coverage: { known_sequences: inspected.filter(Boolean).length, recorded_sequences: inspected.length },
    revised_estimate: { cost: revised, gross_margin_before_return_reconciliation: sum(earned, minus(revised)) },
    sold,
  };
}

/** What a business has sold, earned and spent in a period. The same question about the same moment gets the same answer. */
export function statementOf(request: Request) {
  const scope = scopeIn(request);
  const { body, query } = request;
  const platform = platformOf(request, scope);
  // The sold lines are taken out of the accounts here, so they are told only as pages of
  // `details`.
  const { sold, ...private_accounting } = accountsOf(request, scope, platform);
  const newestFirst = sold.toSorted((one, other) => other.recorded_at.localeCompare(one.recorded_at));
  // The cursor is read from the body and takes the place of one in the query.
  const after = typeof body['after'] === 'string' ? body['after'] : undefined;
  const { items, next_after } = pageAfter(newestFirst, { ...query, after });
  const told = {
    business_id: scope.business,
    data_origin: 'NON_PRODUCTION_TEST',
    ...onlyRecorded,
    as_of: scope.asOf,
    inventory_version: stockSeen(request, scope).entries.length,
    scope: {
      currency_code: scope.currency,
      reporting_timezone: scope.zone,
      period_start: scope.from,
      period_end: scope.until,
      trading_point_id: scope.point,
      venue_id: null,
    },
    platform: platform.figures,
    private_accounting,
  };
  // Made before the page is added, so pages of the same statement share one digest. `as_of` is
  // part of it: whoever turns pages has to send back the same moment, or each request is answered
  // as of its own now.
  const generation = digest(told);
  const details = items.map(({ id, name, names, goods_amount, recorded_at }) => ({ id, name, names, goods_amount, recorded_at }));
  return { ...told, generation, details, next_after: next_after ?? null };
}

export const reportRoutes = [ask('/businesses/{business}/management/reports/statement', 'accounting_view', statementOf)];
