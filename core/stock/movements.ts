/*
 * Turns requests about goods into entries in the books, and reads positions and returnable
 * quantities back from them. A movement becomes a line out of one place, a line into another, or
 * both, and everything is checked before the entry is recorded. Returns and inspections name an
 * earlier entry in their about field, and what may still come back is worked out from those links
 * each time. Reviews of packing are entries without lines, which the positions route later
 * compares with the current quantity. Placement advice records nothing.
 */
import { fieldsOf, isObject } from '../../src/base/json';
import type { Right } from '../../src/runtime/rights';
import { changes } from '../changes';
import { demand } from '../market/members';
import { ask, type Operation, pageAfter, post, read, reasonOf } from '../operation';
import { own, ownOne } from '../own';
import { type Body, named, refuse } from '../router';
import { isMore, less, minus, sum, times } from './amounts';
import { books, type Entry, type Line, type Packed, type Position, type Slot, stockStates, type StockState, takenFrom } from './books';
import { demandRoom, roomsIn } from './capacity';
import { articleFor, inBase, type Lot, lotAt, type Reader, type StockItem } from './goods';
import { facilitiesSeen, itemOf, lotOf, newId, openPlace, placeIn } from './here';
import { facilities, inForce, isOpen, placeAt, type StoragePlace, storagePlaces } from './places';

type Asked = Operation<'{business}'>;
/**
 * Without from nothing leaves a place, and without to nothing arrives: RECEIVE has just to, WASTE
 * just from, MOVE both.
 */
type Ends = { readonly from?: boolean; readonly to?: readonly StockState[] };

const anywhere: readonly StockState[] = ['AVAILABLE', 'QUARANTINE', 'RETURNS'];
/**
 * Returned goods must arrive in one of these states, and an inspection accepts no other state as
 * its source.
 */
const aside: readonly StockState[] = ['QUARANTINE', 'RETURNS'];

/** What can happen to goods: who may record it, whether they leave a place, and in which states they arrive in one. */
const kinds: Readonly<Record<string, { readonly right: Right } & Ends>> = {
  OPENING: { right: 'inventory_receive', to: anywhere },
  RECEIVE: { right: 'inventory_receive', to: anywhere },
  RETURN: { right: 'inventory_receive', to: aside },
  MOVE: { right: 'inventory_move', from: true, to: anywhere },
  PUTAWAY: { right: 'inventory_move', from: true, to: anywhere },
  WASTE: { right: 'inventory_adjust', from: true },
  STOCK_ONLY: { right: 'inventory_adjust', from: true },
};

/**
 * The movement route looks a kind up here twice, first for the right it needs and then for its
 * ends, so an unknown kind is a 404.
 */
const kindOf = (kind: string) => named(kinds, kind) ?? refuse(404, 'stock_movement_unknown');

/**
 * A source may be in any of the stock states, while a destination passes the narrower list of its
 * kind.
 */
const stateOf = (state: unknown, among: readonly StockState[] = stockStates): StockState =>
  among.find(each => each === state) ?? refuse(422, 'stock_state_invalid');

/** The goods of a movement, as they leave one place and arrive in another. */
function moved(request: Asked, item: StockItem, lot: Lot | null, body: Body, { from, to }: Ends) {
  // Both lines use this quantity in the item's own unit: 2 boxes of 12 pieces are booked as 24.
  const quantity = inBase(item, body['unit'], body['quantity']);
  const slot = ({ facility_id, id }: StoragePlace, state: StockState): Slot => ({
    facility_id,
    location_id: id,
    sku_id: item.id,
    lot_id: lot && lot.id,
    state,
  });
  // The source line goes in before the destination line. The comparison of places below and the
  // inspection route both rely on this order.
  const lines: Line[] = [];
  if (from) lines.push(takenFrom(slot(placeIn(request, body['source_location_id']), stateOf(body['source_state'])), quantity));
  if (to) {
    const place = openPlace(request, body['destination_location_id'], body['destination_revision']);
    // A change of state within one place, say from QUARANTINE to AVAILABLE, needs no new room, so
    // the capacity check is skipped for it.
    const isSame = from && lines[0]?.location_id === place.id;
    if (!isSame) demandRoom(request, place, item, quantity, body['manual_review_reason']);
    lines.push({ ...slot(place, stateOf(body['destination_state'], to)), quantity });
  }
  return { lines, quantity, lot_id: lot && lot.id };
}

/** The same for goods that were there before anybody kept books about them. */
export const openingOf = (request: Asked, item: StockItem, lot: Lot | null, body: Body): readonly Line[] => {
  // The right is demanded here because this is called from outside the movement route, which would
  // otherwise have asked for it.
  const { right, ...ends } = kindOf('OPENING');
  demand(request, right);
  return moved(request, item, lot, body, ends).lines;
};

const oneItem = ({ items }: Body): Body => {
  // Exactly one object is accepted: no list, an empty one or a second item gives 422.
  const [only, ...others] = Array.isArray(items) ? items : [];
  return isObject(only) && !others.length ? only : refuse(422, 'stock_items_invalid');
};

const receipt = ({ id, kind }: Entry) => ({ id, operation_id: id, operation: kind, state: 'COMPLETED' });

/** What an operation has taken of these goods for good, so that they may come back. */
const debited = ['SALE', 'PICK', 'DISPATCH', 'STOCK_ONLY'];
/**
 * Lines that leave a place are negative, so the sum is turned round: a STOCK_ONLY line of -5 gives
 * 5. The lot must match exactly, and null matches goods without a lot. Kinds outside the list,
 * such as WASTE, give 0, so nothing can be returned against them.
 */
const takenOf = ({ kind, lines }: Entry, sku: string, lot: string | null): string =>
  debited.includes(kind)
    ? minus(sum(...lines.filter(({ sku_id, lot_id }) => sku_id === sku && lot_id === lot).map(({ quantity }) => quantity)))
    : '0';

/** What arrived of some goods under entries of a kind, by the earlier one that these are about. */
function broughtBack(entries: readonly Entry[], kind: string, sku: string, lot: string | null): (about: string) => string {
  // The totals are gathered once, and the function returned just looks them up, so a caller can
  // ask about many entries cheaply. Only positive lines count: an inspection that moves 3 has
  // lines of -3 and 3, which would otherwise cancel out.
  const back = new Map<string, string>();
  for (const { about = '', lines } of entries.filter(entry => entry.kind === kind))
    for (const { sku_id, lot_id, quantity } of lines)
      if (sku_id === sku && lot_id === lot && isMore(quantity, '0')) back.set(about, sum(back.get(about) ?? '0', quantity));
  return about => back.get(about) ?? '0';
}

/**
 * Entry ids are accepted by newId in lower case, so a typed reference is brought to that form
 * before comparing. A missing one becomes empty text.
 */
const lower = (id: unknown): string => String(id ?? '').trim().toLowerCase();

/** How the goods of a position are packed, as far as somebody has looked. */
function packing(position: Position, seen: Packed | undefined) {
  const isLess = seen && isMore(seen.quantity, position.quantity);
  // After a review at 10, a quantity of 12 is UNKNOWN because the added 2 were not looked at. At 8
  // the review is still an upper bound, and at 10 it is REGISTERED.
  const status = !seen || isMore(position.quantity, seen.quantity) ? 'UNKNOWN' : isLess ? 'CONSERVATIVE_UPPER_BOUND' : 'REGISTERED';
  if (!seen || status === 'UNKNOWN') return { status, registered_upper_load_kg: null, units: [], has_more_units: false };
  // One unit without a known mass makes the whole load null below, rather than a sum that is too
  // low.
  const loads = seen.units.map(({ envelope_count, mass_kg }) => mass_kg && times(envelope_count, mass_kg));
  return {
    status,
    registered_upper_load_kg: loads.every(Boolean) ? Number(sum(...(loads as string[]))) : null,
    units: seen.units.map(({ unit, envelope_count, base_quantity }) => ({ unit, envelope_count, base_quantity })),
    has_more_units: false,
  };
}

export const scope = ({ actor, at, the }: Asked) => ({ actor_user_id: actor.id, business_id: at.business, version: the(changes).version(at.business) });

/** What lies in a slot, as people read it. */
export function described(reader: Reader, { sku_id, location_id, lot_id }: Slot) {
  // A record may name goods or a place that cannot be found, and then a dash stands in for the
  // name or address.
  const { name = '—', unit = '' } = articleFor(reader, sku_id) ?? {};
  return { name, unit, address: placeAt(reader, location_id)?.address ?? '—', lot_reference: lotAt(reader, lot_id)?.reference ?? null };
}

export const movements = [
  read('/businesses/{business}/inventory/positions', 'inventory_view', request => {
    const { the, at, query } = request;
    const seen = facilitiesSeen(request);
    // A later review of the same position replaces an earlier one in the map, so the last in the
    // books' order counts.
    const packed = new Map(the(books).entries(at.business).flatMap(each => (each.packed ? [[each.packed.position_id, each.packed]] : [])));
    // Empty positions and those in facilities the member does not see are dropped before paging,
    // so that pages are filled with rows that are shown.
    const held = the(books)
      .positions(at.business)
      .filter(({ facility_id, quantity }) => seen.has(facility_id) && (query['facility_id'] ?? facility_id) === facility_id && isMore(quantity, '0'));
    const { items, ...page } = pageAfter(held, query, 'cursor');
    return {
      ...scope(request),
      ...page,
      items: items.map(position => ({
        id: position.id,
        sku_id: position.sku_id,
        ...described(request, position),
        quantity: position.quantity,
        reserved: position.reserved,
        available_quantity: position.available,
        state: position.state,
        storage_units: packing(position, packed.get(position.id)),
      })),
    };
  }),

  post('/businesses/{business}/inventory/movements/{kind}', ({ at }) => kindOf(at.kind).right, request => {
    const { the, at, actor, body } = request;
    const typed = oneItem(body);
    const item = itemOf(request, typed['sku_id']);
    const { lines, quantity, lot_id } = moved(request, item, lotOf(request, item, typed['lot_id']), typed, kindOf(at.kind));
    const origin = isObject(body['origin']) ? body['origin'] : {};
    // A return without an origin gets empty text here, not undefined, so it still goes through the
    // checks below and ends in a 404.
    const about = at.kind === 'RETURN' ? lower(origin['return_operation_id']) : undefined;
    if (about !== undefined) {
      const entries = the(books).entries(at.business);
      const original = entries.find(({ id }) => id === about) ?? refuse(404, 'stock_operation_unknown');
      // If an entry took 5 and 2 have come back, 3 are left, and a return of 4 is refused.
      const left = less(takenOf(original, item.id, lot_id), broughtBack(entries, 'RETURN', item.id, lot_id)(about));
      if (isMore(quantity, left)) return refuse(409, 'STOCK_RETURN_EXCEEDS_ORIGINAL');
    }
    return receipt(
      the(books).record({
        id: newId(body['operation_id']),
        business_id: at.business,
        kind: at.kind,
        actor_user_id: actor.id,
        reason: reasonOf(body),
        about,
        lines,
      }),
    );
  }),

  read('/businesses/{business}/inventory/return-sources', 'inventory_receive', request => {
    const { the, at, query } = request;
    const { id: sku_id, unit } = itemOf(request, query['sku_id']);
    // A missing lot_id means goods without a lot, not goods of whichever lot. A missing
    // facility_id means all facilities the member sees.
    const { lot_id = null, facility_id = null } = query;
    const seen = facilitiesSeen(request);
    const entries = the(books).entries(at.business);
    const returned = broughtBack(entries, 'RETURN', sku_id, lot_id);
    // The books' order is reversed, and entries with nothing left to return drop out.
    const sources = entries.toReversed().flatMap(entry => {
      // Just the lines in visible facilities count as taken, so an entry made elsewhere offers
      // nothing here.
      const own = entry.lines.filter(line => seen.has(line.facility_id) && (facility_id ?? line.facility_id) === line.facility_id);
      const remaining_quantity = less(takenOf({ ...entry, lines: own }, sku_id, lot_id), returned(entry.id));
      return isMore(remaining_quantity, '0') ? [{ id: entry.id, created_at: entry.at, remaining_quantity, unit }] : [];
    });
    return { ...scope(request), sku_id, lot_id, facility_id, ...pageAfter(sources, query, 'cursor') };
  }),

  post('/businesses/{business}/inventory/return-inspections', 'inventory_adjust', request => {
    const { the, at, actor, body } = request;
    const typed = oneItem(body);
    const item = itemOf(request, typed['sku_id']);
    const about = lower(body['return_operation_id']);
    if (String(body['inspection_reason'] ?? '').trim().length < 10) return refuse(422, 'inspection_reason_required');
    // Both ends are asked for, so there is a line for each, and a destination state other than
    // AVAILABLE is refused.
    const { lines, quantity, lot_id } = moved(request, item, lotOf(request, item, typed['lot_id']), typed, { from: true, to: ['AVAILABLE'] });
    const [from, to] = lines;
    const kept = ['RETURNS', 'QUARANTINE', 'STAGING', 'TRANSIT'];
    const shelf = placeIn(request, to?.location_id);
    // Goods must come out of QUARANTINE or RETURNS and go to a different place, one whose kind is
    // not itself for waiting or passing through.
    if (!aside.includes(from!.state) || from?.location_id === to?.location_id || kept.includes(shelf.kind)) return refuse(422, 'inspection_places_invalid');
    const entries = the(books).entries(at.business);
    const original = entries.find(({ id, kind }) => id === about && kind === 'RETURN') ?? refuse(404, 'stock_operation_unknown');
    // An inspection is limited by what its return brought in, not by the sale behind it. With 5
    // returned and 2 already inspected, at most 3 more can pass.
    const came = sum(...original.lines.filter(line => line.sku_id === item.id && line.lot_id === lot_id).map(line => line.quantity));
    if (isMore(quantity, less(came, broughtBack(entries, 'RETURN_INSPECT', item.id, lot_id)(about)))) return refuse(409, 'STOCK_RETURN_EXCEEDS_ORIGINAL');
    const id = newId(body['operation_id']);
    return receipt(
      the(books).record({ id, business_id: at.business, kind: 'RETURN_INSPECT', actor_user_id: actor.id, reason: reasonOf(body), about, lines }),
    );
  }),

  post('/businesses/{business}/inventory/storage-unit-reviews', 'inventory_adjust', request => {
    const { the, at, actor, body } = request;
    const seen = facilitiesSeen(request);
    const position = the(books).position(String(body['position_id']));
    // A position in a facility the member does not see answers like one that does not exist.
    if (!position || !seen.has(position.facility_id)) return refuse(404, 'stock_position_unknown');
    const item = itemOf(request, position.sku_id);
    // Pack sizes and masses are read from the item below, so the review must be based on the
    // revision that the member saw.
    if (body['expected_sku_revision'] !== item.revision) return refuse(409, 'STORAGE_UNIT_REVIEW_SKU_REVISION_CHANGED');
    const counted: readonly unknown[] = Array.isArray(body['units']) ? body['units'] : refuse(422, 'stock_items_invalid');
    const units = counted.map(each => {
      const { unit, quantity } = fieldsOf(each);
      const pack = item.packs.find(({ unit: name }) => name === unit);
      // The item's own unit usually has no pack, and then the mass comes from the item's storage
      // geometry.
      const { mass_kg = null } = pack ?? item.storage_geometry;
      const whole = inBase(item, unit, quantity);
      return { unit: String(unit), envelope_count: String(quantity), base_quantity: whole, mass_kg: mass_kg === null ? null : String(mass_kg) };
    });
    const total = sum(...units.map(({ base_quantity }) => base_quantity));
    // A review must account for everything in the position: 2 boxes of 12 and 3 loose pieces fit a
    // quantity of 27 and no other. The two are compared as text.
    if (total !== position.quantity) return refuse(409, 'PHYSICAL_REVIEW_MUST_MATCH_CURRENT_QUANTITY');
    // With no lines, the entry leaves quantities alone. It keeps the quantity at the time of the
    // review, against which packing later measures changes.
    return receipt(
      the(books).record({
        id: newId(body['operation_id']),
        business_id: at.business,
        kind: 'UNIT_REVIEW',
        actor_user_id: actor.id,
        reason: reasonOf(body),
        packed: { position_id: position.id, quantity: position.quantity, units },
        lines: [],
      }),
    );
  }),

  ask('/businesses/{business}/warehouse/placement-advice', 'inventory_move', request => {
    const { body, query } = request;
    const item = itemOf(request, body['sku_id']);
    const quantity = inBase(item, body['unit'], body['quantity']);
    const house = ownOne(request, facilities, body['facility_id'], 'storage_facility_unknown');
    // The place where the goods lie now is left out, as are places that are not open.
    const places = own(request, storagePlaces).filter(place => place.facility_id === house.id && isOpen(place) && place.id !== body['source_location_id']);
    const roomFor = roomsIn(request, house.id);
    const advised = places.map(place => ({ place, room: roomFor(place, item) }));
    // Lower is better: 0 fits, 1 has something unknown, 2 is blocked or too small, as when 10 are
    // to go where at most 8 fit. An undefined maximum does not count as too small.
    const fits = ({ room: { most, blockers, unknown } }: (typeof advised)[number]) =>
      blockers.length || (most !== undefined && isMore(quantity, most)) ? 2 : unknown.length ? 1 : 0;
    // Unsuitable places are sorted to the end, not removed, and carry their blockers. Equal ranks
    // keep their order, and without a limit the first 30 are given.
    return {
      items: advised
        .toSorted((a, b) => fits(a) - fits(b))
        .slice(0, Number(query['limit'] ?? 30))
        .map(({ place, room: { most, blockers, unknown } }) => ({
          location_id: place.id,
          address: inForce(place).address,
          decision: { hard_upper_bound_quantity: most ?? null, status: null, blockers, unknown },
        })),
    };
  }),
];
