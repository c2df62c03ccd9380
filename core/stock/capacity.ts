import type { StorageRestrictions } from '../../src/runtime/records/storage';
import { offers } from '../market/offers';
import { refuse } from '../router';
import type { World } from '../world';
import { amountOf, isMore, least, less, share, sum, times } from './amounts';
import { books } from './books';
import { type StockItem, stockItems } from './goods';
import { facilities, inForce, type StoragePlace, storagePlaces } from './places';

type Here = Pick<World, 'the'>;

/** What speaks against more of some goods in a place, and what nobody has said. */
export type Room = {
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

/** What was declared of the place, of those around it and of the house, each with the places that it holds. */
function limitsOn({ the }: Here, place: StoragePlace, draft: boolean) {
  const all = the(storagePlaces).filter(({ facility_id }) => facility_id === place.facility_id);
  const chain = [place];
  for (let at = place.parent_id; at; at = chain.at(-1)!.parent_id) chain.push(all.find(({ id }) => id === at)!);
  const within = (outer: StoragePlace) => {
    const found = new Set([outer.id]);
    for (const { id, parent_id } of all) if (parent_id && found.has(parent_id)) found.add(id);
    return found;
  };
  const { geometry } = house(the, place, draft);
  const declared = [
    ...chain.map(each => ({ limits: (draft ? each : inForce(each)).data, holds: () => within(each) })),
    ...(geometry ? [{ limits: geometry, holds: () => new Set(all.map(({ id }) => id)) }] : []),
  ];
  return declared.filter(({ limits }) => isDeclared(limits));
}

function house(the: Here['the'], { facility_id }: StoragePlace, draft: boolean) {
  const found = the(facilities).find(({ id }) => id === facility_id)!;
  return draft ? found : inForce(found);
}

const isDeclared = ({ allowed_categories, mixed_storage: _mixed, sku_capacities, ...facts }: StorageRestrictions): boolean =>
  Boolean(allowed_categories?.length) || Object.keys(sku_capacities ?? {}).length > 0 || Object.values(facts).some(fact => fact != null);

/** How much of what already lies there counts against a limit. */
const filled = (amounts: readonly (string | undefined)[]): string | undefined =>
  amounts.includes(undefined) ? undefined : sum(...(amounts as string[]));

function massOf(item: StockItem | undefined): string | undefined {
  const mass = item?.storage_geometry.mass_kg;
  return mass && isMore(String(mass), '0') ? String(mass) : undefined;
}

/** What room there is for these goods in a place. With `draft`, under the limits that nobody has published yet. */
export function roomFor(here: Here, place: StoragePlace, item: StockItem, { draft = false } = {}): Room {
  const items = new Map(here.the(stockItems).map(each => [each.id, each]));
  const held = here.the(books).positions(place.business_id);
  const blockers = new Set<string>();
  const unknown = new Set<string>();
  const bounds: string[] = [];
  const category = here.the(offers).find(({ offer }) => offer.id === item.offer_id)?.offer.current_policy?.id;

  for (const { limits, holds } of limitsOn(here, place, draft)) {
    const within = holds();
    const inside = held.filter(({ location_id, quantity }) => within.has(location_id) && isMore(quantity, '0'));
    const same = inside.filter(({ sku_id }) => sku_id === item.id).map(({ quantity }) => quantity);
    const bound = (limit: unknown, used: string, each = '1') => {
      const left = less(String(limit), used);
      if (isMore('0', left)) blockers.add('FACILITY_LOAD_EXCEEDED');
      bounds.push(isMore(left, '0') ? share(left, each) : '0');
    };
    if (limits.max_load_kg != null) {
      const each = massOf(item);
      const load = filled(
        inside.map(({ sku_id, quantity }) => {
          const mass = massOf(items.get(sku_id));
          return mass && times(quantity, mass);
        }),
      );
      if (load === undefined || each === undefined) unknown.add('STORAGE_UNIT_LOCATION_LOAD_REVIEW_REQUIRED');
      else bound(limits.max_load_kg, load, each);
    }
    if (limits.configured_capacity != null) bound(limits.configured_capacity, sum(...inside.map(({ quantity }) => quantity)));
    const own = limits.sku_capacities?.[item.id];
    if (own !== undefined) bound(own, sum(...same));
    const [room, size] = [sizeOf(limits), sizeOf(item.storage_geometry)];
    if (room && !size) unknown.add('STORAGE_UNIT_REVIEW_REQUIRED');
    if (room && size?.some((side, index) => side > room[index]!)) blockers.add('STORAGE_UNIT_DIMENSIONS_EXCEED_LOCATION');
    if (limits.temperature && item.temperature && limits.temperature !== item.temperature) blockers.add('STORAGE_TEMPERATURE_MISMATCH');
    if (limits.allowed_categories?.length && !limits.allowed_categories.includes(category ?? '')) unknown.add('STORAGE_CATEGORY_REVIEW_REQUIRED');
  }
  return { most: bounds.length ? least(...bounds) : undefined, blockers: [...blockers], unknown: [...unknown] };
}

/** Refuses goods that have no room there. What nobody has declared can be decided by a person, who says why; a load can't. */
export function demandRoom(here: Here, place: StoragePlace, item: StockItem, quantity: string, why: unknown): void {
  const { most, blockers, unknown } = roomFor(here, place, item);
  if (blockers[0]) refuse(409, blockers[0]);
  if (most !== undefined && isMore(quantity, most)) refuse(409, 'FACILITY_LOAD_EXCEEDED');
  const explained = typeof why === 'string' && why.trim() !== '';
  const open = unknown.find(code => !explained || code.includes('LOAD'));
  if (open) refuse(409, open);
}

const scalars = [...sides, 'max_load_kg', 'configured_capacity'] as const;
const temperatures: readonly unknown[] = ['AMBIENT', 'CHILLED', 'FROZEN', null];

/** What somebody declares of a place, if it can be so. */
export function restrictionsOf(declared: StorageRestrictions | undefined): StorageRestrictions {
  if (!declared) return refuse(422, 'storage_restrictions_invalid');
  const { temperature = null, allowed_categories = [], mixed_storage, sku_capacities = {} } = declared;
  const lists = (allowed_categories ?? []).length <= 50 && Object.keys(sku_capacities ?? {}).length <= 100;
  if (!temperatures.includes(temperature) || !lists) refuse(422, 'storage_restrictions_invalid');
  const sizes = Object.fromEntries(scalars.map(name => [name, declared[name] == null ? null : amountOf(declared[name])]));
  const capacities = Object.fromEntries(Object.entries(sku_capacities ?? {}).map(([sku, most]) => [sku, amountOf(most)]));
  return { ...sizes, temperature, allowed_categories: allowed_categories ?? [], mixed_storage: mixed_storage === true, sku_capacities: capacities };
}
