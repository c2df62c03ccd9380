import { isLooseId } from '../../src/base/ids';
import type { AllocationSource } from '../../src/runtime/records/management';
import { changes } from '../changes';
import { type Operation, pageAfter, post, read } from '../operation';
import { own, pointIn } from '../own';
import { type Body, named, refuse } from '../router';
import { isMore } from '../stock/amounts';
import { articleFor } from '../stock/goods';
import { journal } from './journal';
import { kinds } from './kinds';
import type { Entry, Sale } from './records';
import { sales } from './sales';
import { currencyIn, instantIn, textIn } from './typed';

type Request = Operation<'{business}'>;

/** Recording tells the books something: it has moved neither money nor goods. */
export const onlyRecorded = { bank_verified: false, real_money_movement: false, stock_movement: false };

/** The point of which a request wants to know, or none for the whole business. */
export function scopeOf(request: Request, wanted: unknown): string | null {
  const { trading_point_id: bound, grant_scope } = request.member;
  if (grant_scope?.mode === 'ASSISTED_ONBOARDING' || (bound && wanted && wanted !== bound)) return refuse(403, 'business_permission_denied');
  return bound ?? (wanted ? pointIn(request, wanted) : null);
}

/** Lists what the actor may see of a business's money, the latest first. */
function listed<Row extends { readonly id: string; readonly trading_point_id: string | null }>(
  request: Request,
  rows: readonly Row[],
  show: (row: Row) => Body,
) {
  const { the, at, actor, query } = request;
  const point = scopeOf(request, query['trading_point_id']);
  const seen = rows.filter(({ trading_point_id }) => !point || trading_point_id === point).toReversed();
  const { items, ...page } = pageAfter(seen, query);
  return { business_id: at.business, actor_user_id: actor.id, version: the(changes).version(at.business), ...page, items: items.map(show) };
}

const isOpen = (amount: string): boolean => isMore(amount, '0');

const saleRow = ({ id, trading_point_id, currency_code, net_amount, lines, recorded_at }: Sale) => ({
  id,
  trading_point_id,
  currency_code,
  effective_at: recorded_at,
  amount: net_amount,
  reference: lines.map(({ name }) => name).join(', '),
  goods: lines.map(({ name, names }) => names ?? { en: name }),
});

/** Records what somebody says about the money of a business. */
export function enter({ the, at, actor, member }: Request, kind: unknown, trading_point_id: string | null, body: Body): Entry {
  const { entry_id } = body;
  const books = the(journal);
  if (typeof entry_id !== 'string' || !isLooseId(entry_id) || books.find(entry_id)) return refuse(409, 'management_entry_already_recorded');
  const common = { trading_point_id, currency_code: currencyIn(body), effective_at: instantIn(body, 'effective_at') };
  const why = { source_reference: textIn(body, 'source_reference'), reason: textIn(body, 'reason') };
  const says = named(kinds, kind) ?? refuse(422, 'management_kind_unknown');
  const { amount, data } = says({ the, books, business: at.business, bound: member.trading_point_id, currency: common.currency_code, body });
  const entry: Entry = {
    id: entry_id,
    business_id: at.business,
    kind: String(kind),
    actor_user_id: actor.id,
    recorded_at: new Date().toISOString(),
    ...common,
    amount,
    data: { ...common, ...why, ...(amount !== null && { amount }), ...data },
  };
  books.add(entry);
  return entry;
}

/** The goods that a cost is about. */
function boughtIn(request: Request, { data }: Entry): Body | undefined {
  const article = articleFor(request, data['sku_id']);
  return article && { goods: [article.names ?? { en: article.name }], unit: article.unit };
}

/** The goods among which an expense was divided, as whoever asks calls them. */
const sourcesFor = (request: Request, { data }: Entry) =>
  (data['allocation_sources'] as readonly AllocationSource[] | undefined)?.map(source => ({
    ...source,
    name: articleFor(request, source.sku_id)?.name ?? source.name,
  }));

export const entryRoutes = [
  read('/businesses/{business}/management/entries', 'accounting_view', request => {
    const books = request.the(journal);
    return listed(request, books.current(request.at.business), entry => ({
      id: entry.id,
      entry_id: entry.id,
      kind: entry.kind,
      amount: entry.amount,
      currency_code: entry.currency_code,
      effective_at: entry.effective_at,
      trading_point_id: entry.trading_point_id,
      reference: entry.data['source_reference'],
      ...(entry.kind === 'COST_BASIS' && boughtIn(request, entry)),
      ...(entry.kind === 'PAYABLE' && { remaining_amount: books.owed(entry) }),
      data: {
        ...entry.data,
        ...(entry.kind === 'SALE_CREDIT' && { refund_due_amount: books.refundDue(entry) }),
        ...(entry.kind === 'EXPENSE' && { allocation_sources: sourcesFor(request, entry) }),
      },
    }));
  }),

  read('/businesses/{business}/management/debts', 'accounting_view', request => {
    const { the, at, query } = request;
    const books = the(journal);
    if (query['kind'] === 'PAYABLE') {
      const owed = books.current(at.business).filter(entry => entry.kind === 'PAYABLE' && isOpen(books.owed(entry)));
      return listed(request, owed, entry => ({
        id: entry.id,
        reference: entry.data['counterparty_reference'],
        amount: entry.amount,
        remaining_amount: books.owed(entry),
        currency_code: entry.currency_code,
        effective_at: entry.effective_at,
        trading_point_id: entry.trading_point_id,
      }));
    }
    const owing = own(request, sales).filter(sale => isOpen(sale.receivable_amount) && isOpen(books.openOf(sale).receivable_remaining));
    return listed(request, owing, sale => ({
      ...saleRow(sale),
      amount: sale.receivable_amount,
      remaining_amount: books.openOf(sale).receivable_remaining,
    }));
  }),

  read('/businesses/{business}/management/sale-adjustment-sources', 'accounting_view', request => {
    const { the } = request;
    const sold = own(request, sales);
    return listed(request, sold, sale => ({ ...saleRow(sale), ...the(journal).openOf(sale) }));
  }),

  post('/businesses/{business}/management/entries', 'accounting_manage', request => {
    const { at, body } = request;
    const trading_point_id = scopeOf(request, body['trading_point_id']);
    const { id, kind, amount, currency_code } = enter(request, body['kind'], trading_point_id, body);
    return { business_id: at.business, entry_id: id, kind, amount, currency_code, ...onlyRecorded };
  }),
];
