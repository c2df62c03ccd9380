/*
 * Tells what a scanned code stands for and moves the goods of accepted orders from the shelf to a
 * staging place. The same lookup serves the scanner and, within a pick, the check that the label
 * in hand belongs to the line's article. Which lines are open is worked out each time from the
 * orders and the PICK entries in the books, so recording a pick is what closes a line. A picker
 * finds a line by its article, reads its plan for the revision and staging places, and sends both
 * back with the pick.
 */
import { isObject } from '../../src/base/json';
import type { BasketLine } from '../../src/runtime/records/baskets';
import type { PickLine, ScanMode, ScanResolution } from '../../src/runtime/records/scans';
import { scanModePermissions } from '../../src/runtime/rights';
import { changes } from '../changes';
import { languageOf } from '../language';
import { publicPlace } from '../maps/directory';
import { products } from '../market/catalogue';
import { listingAt } from '../market/offers';
import { ask, current, type Operation, pageAfter, post, read, reasonOf } from '../operation';
import type { Portion } from '../orders/order';
import { portions } from '../orders/portions';
import { own } from '../own';
import { type Body, refuse } from '../router';
import type { Reach } from '../world';
import { isMore, sum } from './amounts';
import { books, drawn, takenFrom } from './books';
import { codes, objectOf } from './codes';
import { articlesOf, inBase, lots, type Reader, type StockItem, stockItems, told } from './goods';
import { itemOf, newId, openPlace, placeIn } from './here';
import { facilities, inForce, isOpen, storagePlaces } from './places';

type Asked = Operation<'{business}'>;

/**
 * Looks at own keys only, so inherited names such as toString don't pass as modes. A missing mode
 * becomes the text undefined and fails as well.
 */
const isMode = (mode: unknown): mode is ScanMode => Object.hasOwn(scanModePermissions, String(mode));
/**
 * The right depends on the mode in the body, so the route works it out per request, and a mode
 * without an entry is refused with 422.
 */
const rightOf = ({ body: { mode } }: Pick<Asked, 'body'>) => (isMode(mode) ? scanModePermissions[mode] : refuse(422, 'scan_mode_unknown'));

const unknown = { status: 'UNKNOWN', matches: [], mutation_performed: false as const, location: null };

function goodsOf(reader: Reader, item: StockItem) {
  const { id, offer_id, name, unit, precision, revision, attributes } = told(reader, item);
  // Goods without a listed product are identified by their offer instead, so a reply carries one
  // of the two ids and not both.
  const product = listingAt(reader, offer_id)?.offer.product_id;
  return {
    sku_id: id,
    ...(product ? { product_id: product } : { seller_defined_offer_id: offer_id }),
    attributes,
    name,
    unit,
    base_quantity: '1',
    precision,
    revision,
    saleability: 'USABLE',
  };
}

/** What a code stands for in a business. Looking changes nothing. */
function resolve(request: Asked): ScanResolution | Body {
  const { mode, raw_code, symbology } = request.body;
  if (typeof raw_code !== 'string' || !raw_code || raw_code.length > 256) return refuse(422, 'scan_code_invalid');
  // These codes stand for public places, so they are answered before anything of the business is
  // looked up. Upper and lower case are alike here.
  if (/^ZUNA:MAP:/i.test(raw_code))
    return { ...publicPlace(raw_code, languageOf(request)), matches: [], manual_draft_allowed: false, scan_confirms_payment_or_custody: false };

  // An article's own number goes before the registered codes: if both have the same text, the
  // article is what is found.
  const numbered = own(request, stockItems).find(item => item.own_number === raw_code);
  // Drafts are passed over, so a proposed code stays unknown until it is approved. Retired ones
  // are kept to get their own answer below.
  const code = own(request, codes).find(each => each.raw_code === raw_code && each.status !== 'DRAFT');
  const known = numbered ? { object_type: 'SKU' as const, object_id: numbered.id } : code;
  if (!known) {
    // Codes of makers that nobody has used here yet: the catalogue may know the goods.
    const isRetail = symbology !== 'QR' && /^\d{8,14}$/.test(raw_code);
    // The two digits before the last one choose the product, wrapped round the length of the
    // catalogue: 4600000000015 gives 01, and so the entry at index 1 when there are at least two.
    const product = isRetail ? products[Number(raw_code.slice(-3, -1)) % products.length] : undefined;
    const hints = product && { canonical_hints: { items: [{ product_id: product.id, name: told(request, { ...product, name: product.name ?? '' }).name }] } };
    // Hints and the offer of a draft belong to CATALOG mode. In other modes the code is simply
    // unknown.
    return { ...unknown, manual_draft_allowed: mode === 'CATALOG', ...(mode === 'CATALOG' && hints) };
  }
  if (code?.status === 'RETIRED') return { ...unknown, status: 'RETIRED' };
  // A code can outlast what it points to, and is then refused instead of being matched to nothing.
  const object = objectOf(request, known) ?? refuse(404, 'code_object_unknown');
  const lot = known.object_type === 'LOT' ? own(request, lots).find(({ id }) => id === object.id) : undefined;
  // A lot leads on to its article. For other kinds of object there is no item, and the match keeps
  // just the general fields.
  const item = known.object_type === 'SKU' ? itemOf(request, object.id) : lot && itemOf(request, lot.sku_id);
  // For a lot, its own state replaces the USABLE that goodsOf sets, so a blocked lot shows as
  // blocked.
  const goods = item && { ...goodsOf(request, item), ...(lot && { expiry_date: lot.expiry_date, saleability: lot.state }) };
  // The goods are spread last on purpose: their name and revision replace the general ones before
  // them.
  const match = { object_type: known.object_type, object_id: object.id, name: told(request, object).name, code_revision: 1, revision: 1, state: 'ACTIVE', ...goods };
  return { status: 'MATCH', matches: [match], mutation_performed: false, manual_draft_allowed: false, location: null };
}

const isOpenOrder = ({ status }: Portion): boolean => status === 'ACCEPTED' || status === 'PREPARING';

/** The article that a line of an order is picked from: of all that its offer has, the first that lies there. */
function itemIn({ the }: Reach, line: BasketLine): StockItem | undefined {
  const articles = articlesOf({ the }, line.snapshot.offer_id!);
  // When nothing lies in stock, the first article still stands for the line, so the line stays
  // listed. Without any article the result is undefined, and picking refuses it.
  return articles.find(({ id }) => the(books).sources(id).length) ?? articles[0];
}

/** Lines of accepted orders whose goods still lie in the stock. */
function openLines(request: Asked) {
  const { the, at } = request;
  // A PICK entry has the id of the order line in about. One entry is enough to close the line,
  // whatever quantity was picked.
  const picked = new Set(the(books).entries(at.business).flatMap(({ kind, about }) => (kind === 'PICK' ? [about] : [])));
  return own(request, portions)
    .filter(isOpenOrder)
    .flatMap(portion => portion.lines.map(line => ({ id: line.id, portion, item: itemIn(request, line) })))
    .filter(({ id }) => !picked.has(id));
}

/**
 * A line that is already picked, or whose order isn't open, gets the same 404 as one that doesn't
 * exist.
 */
const lineOf = (request: Operation<'{business}{line}'>) =>
  openLines(request).find(({ id }) => id === request.at.line) ?? refuse(404, 'order_line_unknown');

export const scanning = [
  ask('/businesses/{business}/scanner/resolve', rightOf, resolve),

  read('/businesses/{business}/inventory/pick-lines', 'inventory_pick', request => {
    const { at, actor, query } = request;
    const lines = openLines(request)
      .filter(({ item }) => item?.id === query['sku_id'])
      .map(({ id, portion }): PickLine => ({ id, name: `#${portion.order.id.slice(-8).toUpperCase()}` }));
    return { business_id: at.business, actor_user_id: actor.id, sku_id: query['sku_id'], ...pageAfter(lines, query, 'cursor') };
  }),

  read('/businesses/{business}/inventory/order-lines/{line}/pick', 'inventory_pick', request => {
    const { the, at, actor, query } = request;
    const { portion, item } = lineOf(request);
    // Names are collected by id once, so each staging place below can be labelled without another
    // search.
    const houses = new Map(own(request, facilities).map(house => [house.id, told(request, house).name]));
    const staging = own(request, storagePlaces)
      .map(inForce)
      .filter(place => place.kind === 'STAGING' && isOpen(place))
      .map(({ id, address, facility_id }) => ({ id, address: `${houses.get(facility_id)} · ${address}` }));
    const { items, next_cursor } = pageAfter(staging, query, 'cursor');
    return {
      business_id: at.business,
      actor_user_id: actor.id,
      line_id: at.line,
      sku_id: item?.id,
      unit: item?.unit,
      version: the(changes).version(at.business),
      fulfillment_revision: portion.current_revision,
      staging: items,
      next_cursor,
    };
  }),

  post('/businesses/{business}/inventory/order-lines/{line}/pick', 'inventory_pick', request => {
    const { the, at, actor, body } = request;
    // The default is evaluated only when the line has no article, so it refuses just then.
    const { portion, item = refuse(404, 'stock_item_unknown') } = lineOf(request);
    // Compared with the revision that the plan gave, so that an order changed in the meantime
    // isn't picked on old facts.
    current(body['expected_fulfillment_revision'], portion.current_revision);
    // Without a confirmation this is an empty object, which resolve then refuses for its missing
    // code.
    const confirmed = isObject(body['scan_confirmation']) ? body['scan_confirmation'] : {};
    // The mode comes after the spread, so one sent by the client is overridden.
    const [scanned] = resolve({ ...request, body: { ...confirmed, mode: 'PICK' } }).matches as ScanResolution['matches'];
    // Also refuses a code without a match and one that stands for something other than goods,
    // since neither gives this sku_id.
    if (scanned?.sku_id !== item.id) return refuse(409, 'scan_confirmation_mismatch');
    // Whoever reads the label of a lot has goods of that lot in hand.
    const inHand = the(books).sources(item.id).filter(({ lot_id }) => scanned.object_type !== 'LOT' || lot_id === scanned.object_id);
    const place = placeIn(request, body['staging_location_id']);
    const staging = openPlace(request, place.id, place.published_revision);
    // The amount is typed in the scanned unit, and the movement and the reply use the base unit.
    const quantity = inBase(item, confirmed['unit'], body['actual_quantity']);
    const taken = drawn(inHand, quantity);
    const lines = taken.flatMap(({ position, part }) => [
      takenFrom(position, part),
      { facility_id: staging.facility_id, location_id: staging.id, sku_id: item.id, lot_id: position.lot_id, state: 'STAGING' as const, quantity: part },
    ]);
    // The parts may add up to less than was asked: with 5 wanted and parts of 2 and 1, 3 is too
    // little and nothing is recorded. The leading zero gives the sum a value when no part was
    // found.
    if (isMore(quantity, sum('0', ...taken.map(({ part }) => part)))) return refuse(409, 'STOCK_NOT_AVAILABLE');
    const operation_id = newId(body['operation_id']);
    // The line's id in about is what openLines searches for, so it has to be the id of the line
    // and not that of the order.
    the(books).record({ id: operation_id, business_id: at.business, kind: 'PICK', actor_user_id: actor.id, about: at.line, reason: reasonOf(body), lines });
    return { operation_id, business_id: at.business, line_id: at.line, state: 'STAGED', quantity, packages: body['packages'] };
  }),
];
