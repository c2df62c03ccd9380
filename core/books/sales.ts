/*
 * Serves sales at a business's counter: what is on offer at a point, where the goods lie, what a
 * sale comes to, and recording and reading sales. Preview and recording run the same calculation,
 * which prices each line from the offer as it stands, draws its quantity from stock positions and
 * hashes the outcome. Recording has to be given the hash of a preview, so a sale that would now
 * come out differently is refused. The stock books are written before the sale joins the shared
 * list, which starts out with the demo's earlier sales.
 */
import { grouped } from '../../src/base/grouped';
import { fieldsOf } from '../../src/base/json';
import { says } from '../../src/base/spelling';
import type { SalePreview, SaleProduct, SaleReceipt } from '../../src/runtime/records/sales';
import { digest } from '../digest';
import { type Listing, offers, termsOf } from '../market/offers';
import { current, fits, type Operation, pageAfter, page, post, ask, read } from '../operation';
import { own, ownOne, pointIn } from '../own';
import { type Body, refuse } from '../router';
import { isMore, least, less, quantityOf, sum as inAll } from '../stock/amounts';
import { books as stockBooks, drawn, type Position, takenFrom } from '../stock/books';
import { articleAt, articlesOf, inBase, lotsOf, type StockItem } from '../stock/goods';
import { facilities, placeAt } from '../stock/places';
import { owned, type Reach } from '../world';
import { earlierSales } from './demo';
import { minus, type Money, moneyIn, priceOf, sum } from './money';
import type { Sale, SaleLine } from './records';

/** What the buyer has given for it at once. */
const paidFor = ({ net_amount, receivable_amount }: Sale): Money => sum(net_amount, minus(receivable_amount));

/** How much of it was cash: a buyer who takes the rest on credit pays that part in notes, too. */
export const cashFor = (sale: Sale): Money => (['CASH', 'CREDIT'].includes(sale.payment_method) ? paidFor(sale) : '0.00');

/** Every sale at a counter, the first one first. */
export const sales = owned(earlierSales, sale => sale);
/**
 * Looks through the whole list, not just the sales of the business that asks, so an id taken by
 * one business is taken for all.
 */
const isRecorded = ({ the }: Reach, sale: string): boolean => the(sales).some(({ id }) => id === sale);
const add = ({ the }: Reach, sale: Sale): void => void the(sales).push(sale);

/**
 * `cashFor` treats CASH and CREDIT as notes and the rest as '0.00', so a method added here has to
 * be considered there, too.
 */
const methods = ['CASH', 'PHONE_TRANSFER_REPORTED', 'EXTERNAL_POS_REPORTED', 'CREDIT'];

type Request = Operation<'{business}'>;

/**
 * Blocked offers stay in: the product list shows them with their flag, and `lineOf` refuses to
 * sell them.
 */
const onSaleAt = (request: Request, point: string): readonly Listing[] =>
  own(request, offers).filter(({ offer }) => offer.trading_point_id === point && !['DELETED', 'ARCHIVED'].includes(offer.status));

const productOf = (listing: Listing): SaleProduct => {
  const { id, revision, name, names, unit, unit_price, currency_code, blocked } = termsOf(listing);
  return { id, revision, name, names, unit, unit_price, currency_code, blocked };
};

/** Where goods lie that can be handed over at a point. */
function sourcesAt({ the }: Reach, articles: readonly StockItem[], point: string): readonly Position[] {
  // A facility tied to no trading point counts as near every point; one tied to a different point
  // is left out.
  const near = new Set(the(facilities).flatMap(({ id, trading_point_id }) => (!trading_point_id || trading_point_id === point ? [id] : [])));
  return articles.flatMap(({ id }) => the(stockBooks).sources(id)).filter(({ facility_id }) => near.has(facility_id));
}

/**
 * One counted article is enough for the whole offer to be tracked.
 */
const isTracked = ({ the }: Reach, articles: readonly StockItem[]): boolean => articles.some(({ id }) => the(stockBooks).isCounted(id));

/**
 * `from` holds the positions that a line may draw on. It is empty for goods that aren't tracked,
 * and then nothing leaves the stock.
 */
type Priced = { readonly line: SaleLine; readonly from: readonly Position[] };

/** A line as it is sold now, if it still can be: whoever sells looks at today's price before it counts. */
function lineOf(request: Request, point: string, typed: unknown, mayDiscount: boolean): Priced {
  const { offer_id, offer_revision, quantity: asked, discount_amount, stock_basis, source_location_id, lot_id = null } = fieldsOf(typed);
  const listing = onSaleAt(request, point).find(({ offer }) => offer.id === offer_id) ?? refuse(409, 'SALE_PRODUCT_UNAVAILABLE');
  const { revision, name, names, unit, unit_price, currency_code, blocked } = productOf(listing);
  if (blocked) refuse(409, 'SALE_PRODUCT_UNAVAILABLE');
  // A line sends the revision of the offer that was seen, not a price: the revision is held
  // against today's, and the price comes from the listing.
  current(offer_revision, revision);
  const articles = articlesOf(request, listing.offer.id);
  const [article] = articles;
  // An offer without an article, or whose first article is kept in another unit, has its quantity
  // read as a plain amount.
  const quantity = article?.unit === unit ? inBase(article, unit, asked) : quantityOf(asked);
  const full = priceOf(unit_price, quantity);
  const discount = moneyIn(discount_amount);
  // A discount of zero passes without the permission, so the field may be sent by anybody.
  if (isMore(discount, '0') && !mayDiscount) refuse(403, 'business_permission_denied');
  // The discount may reach the full price but not pass it: on 20.00, a discount of 20.00 leaves
  // 0.00 to pay, and 20.01 is refused.
  if (isMore(discount, full)) refuse(422, 'SALE_DISCOUNT_TOO_LARGE');

  const tracked = isTracked(request, articles);
  // The client says whether it took the goods for tracked. If that has changed since, the line is
  // refused, because it would otherwise name no source for counted goods, or one that no longer
  // matters.
  if (stock_basis !== (tracked ? 'TRACKED' : 'NOT_TRACKED')) refuse(409, 'tolvar_revision_conflict');
  const sources = tracked ? sourcesAt(request, articles, point) : [];
  // A `lot_id` that isn't sent reads as null and matches just the positions without a lot. Several
  // positions can match when the offer has more than one article.
  const from = sources.filter(source => source.location_id === source_location_id && source.lot_id === lot_id);
  if (tracked && !from.length) refuse(409, 'STOCK_NOT_AVAILABLE');
  const net_amount = sum(full, minus(discount));
  const terms = { name, names, unit, unit_price, currency_code, quantity, discount_amount: discount, net_amount };
  // The line names the article of its first position; goods that aren't tracked fall back to the
  // offer's first article, or to null without one.
  const sku_id = from[0]?.sku_id ?? article?.id ?? null;
  return { line: { offer_id: listing.offer.id, sku_id, lot_id: from[0]?.lot_id ?? null, ...terms }, from };
}

type Taken = ReturnType<typeof drawn>;

/** What leaves which position for the lines of a sale, one after the other. */
function takenFor(priced: readonly Priced[]): Taken {
  const taken: Taken[number][] = [];
  for (const { line, from } of priced) {
    // Lines of one sale may share a position, so each sees what the earlier ones left. With 10
    // there and 7 gone to the first line, the second finds 3, and asking for 4 is refused.
    const gone = (id: string) => inAll(...taken.flatMap(({ position, part }) => (position.id === id ? [part] : [])));
    const parts = drawn(from.map(position => ({ ...position, available: less(position.available, gone(position.id)) })), line.quantity);
    // Without positions nothing is drawn, which is right for goods that aren't tracked, so a
    // shortfall counts just where there were some.
    if (from.length && isMore(line.quantity, inAll(...parts.map(({ part }) => part)))) refuse(409, 'STOCK_NOT_AVAILABLE');
    taken.push(...parts);
  }
  return taken;
}

/**
 * The time of recording stays out of the sale here: it would go into the hash, and a preview could
 * then not match the recording that follows it.
 */
type Checked = { readonly sale: Omit<Sale, 'recorded_at'>; readonly from: Taken; readonly hash: string };

/** What a sale comes to at this moment. The hash stands for all of it. */
function checked(request: Request): Checked {
  const { at, actor, body } = request;
  const { sale_id, trading_point_id, payment_method, received_amount, lines: typed } = body;
  const point = pointIn(request, trading_point_id);
  const mayDiscount = request.member.permissions.includes('sales_discount');
  if (typeof sale_id !== 'string' || !Array.isArray(typed) || !typed.length || typed.length > 100) return refuse(422, 'SALE_LINES_REQUIRED');
  if (typeof payment_method !== 'string' || !methods.includes(payment_method)) return refuse(422, 'SALE_PAYMENT_METHOD_REQUIRED');
  const priced = typed.map(each => lineOf(request, point, each, mayDiscount));
  const lines = priced.map(({ line }) => line);
  // The set folds equal currencies into one, so anything in `others` means a mix, whose amounts
  // can't be added up. The default is there for the types: at least one line is certain by now.
  const [currency_code = '', ...others] = new Set(lines.map(line => line.currency_code));
  if (others.length > 0) return refuse(422, 'SALE_ONE_CURRENCY_REQUIRED');
  const from = takenFor(priced);
  const net_amount = sum(...lines.map(line => line.net_amount));
  // With 50.00 to pay, 30.00 received leaves 20.00 receivable, while 60.00 leaves 0.00.
  const received = moneyIn(received_amount);
  // Whoever gives more gets change.
  const receivable_amount = sum(net_amount, minus(least(received, net_amount)));
  const sale = {
    id: sale_id,
    business_id: at.business,
    trading_point_id: point,
    actor_user_id: actor.id,
    payment_method,
    currency_code,
    net_amount,
    receivable_amount,
    lines,
  };
  // The money received is hashed separately because the sale doesn't show change: 50.00 and 60.00
  // given for 50.00 look the same in it. The position ids make the hash differ when the goods
  // would come from elsewhere.
  return { sale, from, hash: digest(sale, received, from.map(({ position }) => position.id)) };
}

const receiptOf = (sale: Sale): SaleReceipt & Body => ({ sale_id: sale.id, business_id: sale.business_id, sale });

/**
 * The list grows at its end, so this puts the newest first; `toReversed` copies, which leaves the
 * order of the shared list alone.
 */
const salesSeen = (request: Request): readonly Sale[] => own(request, sales).toReversed();

export const selling = [
  read('/businesses/{business}/sales/products', 'sales_record', request => {
    const { at, actor, query } = request;
    const point = pointIn(request, query['trading_point_id']);
    const sku = query['sku_id'] && articleAt(request, query['sku_id']);
    // When the query names an article, just the offer it belongs to passes, and nothing does if no
    // article was found.
    const found = onSaleAt(request, point)
      .map(productOf)
      .filter(product => says(query['q'], [product.name, ...Object.values(product.names ?? {})]) && (!query['sku_id'] || (sku && sku.offer_id === product.id)));
    return { actor_user_id: actor.id, business_id: at.business, trading_point_id: point, ...pageAfter(found, query) };
  }),

  read('/businesses/{business}/sales/sources', 'sales_record', request => {
    const { at, actor, query } = request;
    const offer = ownOne(request, offers, query['offer_id'], 'offer_unknown').offer;
    const point = pointIn(request, offer.trading_point_id);
    const articles = articlesOf(request, offer.id);
    const known = new Map(articles.flatMap(article => lotsOf(request, article)).map(lot => [lot.id, lot]));
    // Two articles of an offer that lie together without a lot are one source.
    const lying = grouped(sourcesAt(request, articles, point), ({ location_id, lot_id }) => `${location_id} ${lot_id}`);
    // A sale line names a location and a lot, and `lineOf` draws on all positions that match both.
    // So their quantities are added here: 4 of one article and 6 of another show as 10.
    const sources = [...lying.values()].map(together => {
      const { location_id, lot_id } = together[0];
      const lot = known.get(lot_id ?? '');
      return {
        source_location_id: location_id,
        lot_id,
        address: [placeAt(request, location_id)?.address, lot?.reference].filter(Boolean).join(' · '),
        available_quantity: inAll(...together.map(({ available }) => available)),
        unit: articles[0]?.unit,
        expiry_date: lot?.expiry_date ?? null,
      };
    });
    const { items, has_more } = page(sources, query);
    return {
      actor_user_id: actor.id,
      business_id: at.business,
      trading_point_id: point,
      offer_id: offer.id,
      stock_basis: isTracked(request, articles) ? 'TRACKED' : 'NOT_TRACKED',
      items,
      has_more,
      next_offset: Number(query['offset'] ?? 0) + items.length,
    };
  }),

  ask('/businesses/{business}/sales/preview', 'sales_record', (request): SalePreview => {
    // Records nothing: the hash is what the client hands back to have this very sale recorded.
    const { sale, hash } = checked(request);
    const { net_amount, receivable_amount, currency_code, payment_method, lines } = sale;
    return { preview_hash: hash, net_amount, receivable_amount, currency_code, payment_method, lines };
  }),

  /** Records a sale exactly as it was looked at, and takes the goods out of the stock. */
  post('/businesses/{business}/sales', 'sales_record', request => {
    const { the, body, actor } = request;
    const { sale, from, hash } = checked(request);
    if (body['preview_hash'] !== hash) refuse(409, 'tolvar_revision_conflict');
    // The client chooses the id, so a sale sent again under it doesn't take the goods out twice.
    if (isRecorded(request, sale.id)) refuse(409, 'SALE_ALREADY_RECORDED');
    const lines = from.map(({ position, part }) => takenFrom(position, part));
    const { id, business_id } = sale;
    // Goods that aren't tracked give no lines, and then the stock books get no entry. Stock comes
    // before `add`, so if the books throw, no sale is left without its goods taken out.
    if (lines.length > 0) the(stockBooks).record({ id, business_id, kind: 'SALE', actor_user_id: actor.id, lines });
    const recorded = { ...sale, recorded_at: new Date().toISOString() };
    add(request, recorded);
    return receiptOf(recorded);
  }),

  read('/businesses/{business}/sales', 'sales_record', request => {
    const found = salesSeen(request).filter(sale => fits(sale, request.query, 'trading_point_id'));
    return pageAfter(found, request.query);
  }),
  read('/businesses/{business}/sales/{sale}', 'sales_record', request =>
    receiptOf(salesSeen(request).find(({ id }) => id === request.at.sale) ?? refuse(404, 'sale_unknown')),
  ),
];
