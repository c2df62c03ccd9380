import { grouped } from '../../src/base/grouped';
import type { StorageRestrictions } from '../../src/runtime/records/storage';
import { categoryOf } from '../market/catalogue';
import { listingAt } from '../market/offers';
import { type Body, refuse } from '../router';
import type { Reach } from '../world';
import { amountOf, isMore, least, less, share, sum, times } from './amounts';
import { books } from './books';
import { articleAt, type StockItem } from './goods';
import { facilityAt, inForce, type StoragePlace, storagePlaces } from './places';

/** What speaks against more of some goods in a place, and what nobody has said. */
type Room = {
  /** So much more has room, as far as anything was declared. */
  readonly most: string | undefined;
  readonly blockers: readonly string[];
  readonly unknown: readonly string[];
};

const sides = ['length_mm', 'width_mm', 'height_mm'] as const;
type Sized = Partial<Record<(typeof sides)[number], string | number | null | undefined>>;
/** The sides by their length; none when one isn't known. */
const sizeOf = (sized: Sized): readonly number[] | undefined => {
  const known = sides.map(side => sized[side] ?? undefined);
  return known.includes(undefined) ? undefined : known.map(Number).toSorted((a, b) => a - b);
};

const isDeclared = ({ allowed_categories, mixed_storage: _mixed, sku_capacities, ...facts }: StorageRestrictions): boolean =>
  Boolean(allowed_categories?.length) || Object.keys(sku_capacities ?? {}).length > 0 || Object.values(facts).some(fact => fact != null);

function massOf(item: StockItem | undefined): string | undefined {
  const mass = item?.storage_geometry.mass_kg;
  return mass && isMore(String(mass), '0') ? String(mass) : undefined;
}

/** What lies under a limit: all of it, each article, and the weight as far as it is known. */
type Load = { readonly all: string; readonly each: ReadonlyMap<string, string>; readonly mass: string | undefined };
type Limit = { readonly declared: StorageRestrictions; readonly load: () => Load };

/** What one limit says about more of some goods. */
function roomUnder({ declared, load }: Limit, item: StockItem, category: () => string | undefined): Room {
  const blockers: string[] = [];
  const unknown: string[] = [];
  const bounds: string[] = [];
  const bound = (limit: unknown, used: string, each = '1') => {
    const left = less(String(limit), used);
    if (isMore('0', left)) blockers.push('FACILITY_LOAD_EXCEEDED');
    bounds.push(isMore(left, '0') ? share(left, each) : '0');
  };
  const { max_load_kg, configured_capacity, sku_capacities, temperature, allowed_categories } = declared;
  if (max_load_kg != null) {
    const [load_kg, mass] = [load().mass, massOf(item)];
    if (load_kg === undefined || mass === undefined) unknown.push('STORAGE_UNIT_LOCATION_LOAD_REVIEW_REQUIRED');
    else bound(max_load_kg, load_kg, mass);
  }
  if (configured_capacity != null) bound(configured_capacity, load().all);
  const own = sku_capacities?.[item.id];
  if (own !== undefined) bound(own, load().each.get(item.id) ?? '0');
  const [room, size] = [sizeOf(declared), sizeOf(item.storage_geometry)];
  if (room && !size) unknown.push('STORAGE_UNIT_REVIEW_REQUIRED');
  if (room && size?.some((side, index) => side > room[index]!)) blockers.push('STORAGE_UNIT_DIMENSIONS_EXCEED_LOCATION');
  if (temperature && item.temperature && temperature !== item.temperature) blockers.push('STORAGE_TEMPERATURE_MISMATCH');
  if (allowed_categories?.length && !allowed_categories.includes(category() ?? '')) unknown.push('STORAGE_CATEGORY_REVIEW_REQUIRED');
  return { most: bounds.length ? least(...bounds) : undefined, blockers, unknown };
}

/** Looks at each thing once. */
function once<Key, Value>(look: (key: Key) => Value): (key: Key) => Value {
  const known = new Map<Key, Value>();
  return key => {
    if (!known.has(key)) known.set(key, look(key));
    return known.get(key)!;
  };
}

/**
 * Tells what room there is for goods in the places of a facility, however many are asked about: what was declared there
 * and what lies there is read once. With `draft`, it goes by the limits that nobody has published yet.
 */
export function roomsIn({ the }: Reach, facility: string, { draft = false } = {}): (place: StoragePlace, item: StockItem) => Room {
  const house = facilityAt({ the }, facility)!;
  const places = the(storagePlaces).filter(({ facility_id }) => facility_id === facility);
  const byId = new Map(places.map(place => [place.id, place]));
  const inside = grouped(places, ({ parent_id }) => parent_id);
  const masses = once((sku: string) => massOf(articleAt({ the }, sku)));

  const loadOf = (within: readonly string[]): Load => {
    const lying = within.flatMap(the(books).lyingIn);
    const each = new Map([...grouped(lying, ({ sku_id }) => sku_id)].map(([sku, rows]) => [sku, sum(...rows.map(({ quantity }) => quantity))]));
    const weights = [...each].map(([sku, quantity]) => masses(sku) && times(quantity, masses(sku)!));
    const mass = weights.every(weight => weight !== undefined) ? sum(...weights) : undefined;
    return { all: sum(...each.values()), each, mass };
  };
  const loadIn = once((outer: string) => {
    const within = [outer];
    for (const id of within) within.push(...(inside.get(id) ?? []).map(place => place.id));
    return loadOf(within);
  });
  const loadOfHouse = once((_house: string) => loadOf([...byId.keys()]));

  const { geometry } = draft ? house : inForce(house);
  const ofHouse: readonly Limit[] = geometry ? [{ declared: geometry, load: () => loadOfHouse(facility) }] : [];
  /** What was declared of a place, of those around it and of the house. */
  const limitsOn: (id: string) => readonly Limit[] = once(id => {
    const place = byId.get(id)!;
    const limit = { declared: (draft ? place : inForce(place)).data, load: () => loadIn(id) };
    return [limit, ...(place.parent_id ? limitsOn(place.parent_id) : ofHouse)].filter(({ declared }) => isDeclared(declared));
  });
  const categoryOfOffer = once((offer: string) => categoryOf(listingAt({ the }, offer)?.offer.current_policy?.id));

  return (place, item) => {
    const rooms = limitsOn(place.id).map(limit => roomUnder(limit, item, () => categoryOfOffer(item.offer_id)));
    const bounds = rooms.flatMap(({ most }) => (most === undefined ? [] : [most]));
    return {
      most: bounds.length ? least(...bounds) : undefined,
      blockers: [...new Set(rooms.flatMap(({ blockers }) => blockers))],
      unknown: [...new Set(rooms.flatMap(({ unknown }) => unknown))],
    };
  };
}

/** Refuses goods that have no room there. What nobody has declared can be decided by a person, who says why; a load can't. */
export function demandRoom(here: Reach, place: StoragePlace, item: StockItem, quantity: string, why: unknown): void {
  const { most, blockers, unknown } = roomsIn(here, place.facility_id)(place, item);
  if (blockers[0]) refuse(409, blockers[0]);
  if (most !== undefined && isMore(quantity, most)) refuse(409, 'FACILITY_LOAD_EXCEEDED');
  const explained = typeof why === 'string' && why.trim() !== '';
  const open = unknown.find(code => !explained || code.includes('LOAD'));
  if (open) refuse(409, open);
}

const scalars = [...sides, 'max_load_kg', 'configured_capacity'] as const;
/** How goods are to be kept, and how it is in a place; none where it doesn't matter. */
export const temperatures: readonly unknown[] = ['AMBIENT', 'CHILLED', 'FROZEN', null];
/** Amounts of which some may not be known. */
export const amountsIn = (said: Body, names: readonly string[]) => Object.fromEntries(names.map(name => [name, said[name] == null ? null : amountOf(said[name])]));

/** What somebody declares of a place, if it can be so. */
export function restrictionsOf(declared: StorageRestrictions | undefined): StorageRestrictions {
  if (!declared) return refuse(422, 'storage_restrictions_invalid');
  const { temperature = null, allowed_categories = [], mixed_storage, sku_capacities = {} } = declared;
  const lists = (allowed_categories ?? []).length <= 50 && Object.keys(sku_capacities ?? {}).length <= 100;
  if (!temperatures.includes(temperature) || !lists) refuse(422, 'storage_restrictions_invalid');
  const capacities = Object.fromEntries(Object.entries(sku_capacities ?? {}).map(([sku, most]) => [sku, amountOf(most)]));
  return { ...amountsIn(declared, scalars), temperature, allowed_categories: allowed_categories ?? [], mixed_storage: mixed_storage === true, sku_capacities: capacities };
}
