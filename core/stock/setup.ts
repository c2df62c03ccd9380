/*
 * Creates the articles under which a business counts its offers, changes them, and adds lots to
 * them. Creating and changing share one check of the typed facts, while the unit comes from the
 * article and not from the body. Each request has to pass refuseHelper and give a reason before
 * anything is looked up. No movement is recorded here, which the replies state as stock_created
 * false.
 */
import { fieldsOf, isObject } from '../../src/base/json';
import type { SkuGeometry, SkuPack } from '../../src/runtime/records/warehouse';
import { refuseHelper } from '../market/members';
import { offers } from '../market/offers';
import { current, isDay, post, put, reasonOf } from '../operation';
import { keep, own, ownOne } from '../own';
import { type Body, refuse } from '../router';
import { quantityOf } from './amounts';
import { amountsIn, temperatures } from './capacity';
import { articlesOf, lots, lotsOf, newLot, type StockItem, stockItem, stockItems } from './goods';

const sides = ['length_mm', 'width_mm', 'height_mm', 'mass_kg'] as const;
/**
 * An orientation is some order of the three axes: [2, 0, 1] sorts to 012 and passes, while [0, 0,
 * 1] names one axis twice and fails.
 */
const axes = (turn: unknown): turn is number[] => Array.isArray(turn) && turn.toSorted().join('') === '012';

function sizesOf(facts: Body): SkuGeometry {
  const { orientations = [], stacking } = facts;
  // A missing list counts as an empty one and passes, but one bad orientation refuses the whole
  // geometry.
  if (!Array.isArray(orientations) || !orientations.every(axes)) return refuse(422, 'stock_geometry_invalid');
  return { ...amountsIn(facts, sides), orientations, stacking: stacking === true };
}

/** What a business says of an article besides its unit, which stays. */
function factsOf({ facts }: Body, unit: string) {
  // Whatever is left after name, packs and temperature is read as the sizes of the article itself.
  const { name, packs = [], temperature = null, ...sizes } = isObject(facts) ? facts : refuse(422, 'stock_item_invalid');
  if (typeof name !== 'string' || !name.trim() || !temperatures.includes(temperature)) return refuse(422, 'stock_item_invalid');
  const listed: readonly unknown[] = Array.isArray(packs) && packs.length <= 20 ? packs : refuse(422, 'stock_packs_invalid');
  const read = listed.map((each): SkuPack => {
    const pack = fieldsOf(each);
    // A missing unit becomes an empty text here and is caught by the check of all units below.
    return { ...sizesOf(pack), unit: String(pack['unit'] ?? '').trim(), base_quantity: quantityOf(pack['base_quantity']), precision: 0 };
  });
  const units = [unit, ...read.map(pack => pack.unit)];
  // Amounts are later converted by the name of their unit, so each name may occur once, the
  // article's own included. An article in pcs with two packs called box has three names but two
  // different ones, and is refused.
  if (units.includes('') || new Set(units).size < units.length) return refuse(422, 'stock_packs_invalid');
  return { name: name.trim(), packs: read, storage_geometry: sizesOf(sizes), temperature: temperature as StockItem['temperature'] };
}

const saved = ({ id, revision = 1 }: { id: string; revision?: number }) => ({ id, revision, stock_created: false });

/** Articles and lots, which have to be there before any goods can be received. */
export const stockSetup = [
  post('/businesses/{business}/inventory/skus', 'offers_manage', request => {
    const { body } = request;
    refuseHelper(request);
    reasonOf(body);
    const { product_id, seller_defined_offer_id } = body;
    // If a product is given, it alone decides and the offer id is ignored. It may then match
    // several listings.
    const found = own(request, offers).filter(({ offer }) => (product_id ? offer.product_id === product_id : offer.id === seller_defined_offer_id));
    // Where several points sell the same, the one that can't count it yet comes first.
    const listing = found.find(({ offer }) => offer.status !== 'DELETED' && !articlesOf(request, offer.id).length) ?? found[0];
    const item = stockItem(listing ?? refuse(404, 'offer_unknown'));
    // The typed facts are spread over those taken from the listing, so they win where both have a
    // field.
    return saved(keep(request, stockItems, { ...item, ...factsOf(body, item.unit) }));
  }),

  put('/businesses/{business}/inventory/skus/{sku}', 'offers_manage', request => {
    const { at, body } = request;
    refuseHelper(request);
    reasonOf(body);
    const item = ownOne(request, stockItems, at.sku, 'stock_item_unknown');
    current(body['expected_revision'], item.revision);
    return saved(keep(request, stockItems, { ...item, ...factsOf(body, item.unit), revision: item.revision + 1 }));
  }),

  post('/businesses/{business}/inventory/lots', 'inventory_receive', request => {
    const { body } = request;
    refuseHelper(request);
    reasonOf(body);
    const item = ownOne(request, stockItems, body['sku_id'], 'stock_item_unknown');
    const reference = String(body['reference'] ?? '').trim();
    const { received_at, expiry_date = null, state } = body;
    const isDated = expiry_date === null || isDay(expiry_date);
    // Every part must hold: a reference that isn't blank, a readable date of receipt, an expiry
    // that is absent or a day, and one of the three states.
    const isSound = reference && !Number.isNaN(Date.parse(String(received_at))) && isDated && ['USABLE', 'QUARANTINE', 'BLOCKED'].includes(String(state));
    if (!isSound) return refuse(422, 'stock_lot_invalid');
    // References are unique within an article, not across the business. They were trimmed before,
    // so added blanks don't make a new lot.
    if (lotsOf(request, item).some(lot => lot.reference === reference)) return refuse(409, 'stock_lot_known');
    return saved(keep(request, lots, newLot(item, reference, expiry_date, String(state))));
  }),
];
