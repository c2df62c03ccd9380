/*
 * Plans many storage places at once, either as a grid of racks, levels and bins or as a copy of an
 * existing place with its contents. A preview answers with the addresses, the conflicts and a hash
 * of the plan, and writes nothing. Creating works the plan out again from the same input, demands
 * the same hash, and only then gives out ids and hands the places to addPlaces as drafts. Until
 * that point places refer to each other by address, which serves as their key.
 */
import { randomUUID } from 'node:crypto';
import { fieldsOf, isObject } from '../../src/base/json';
import { as } from '../../src/base/schema';
import { StorageRestrictions } from '../../src/runtime/records/storage';
import { digest } from '../digest';
import { changes } from '../changes';
import { ask, current, type Operation, post, reasonOf } from '../operation';
import { type Body, refuse } from '../router';
import { restrictionsOf } from './capacity';
import { type Facility, type StoragePlace } from './places';
import { addPlaces, conflictsIn, facilityOf, mostPlaces, parentIn, placesOf, planner } from './plan';

type Asked = Operation<'{business}/{facility}'>;
/** A place of a plan. Its key is its address, and that of the place around it. */
type Node = Pick<StoragePlace, 'address' | 'kind' | 'data'> & { readonly key: string; readonly within: string | null };

/**
 * Typed as unknown so that includes can test a raw value from the request.
 */
const separators: readonly unknown[] = ['-', '.', '/', '_'];

/** 1 is A, 26 is Z, 27 is AA. */
function letters(number: number): string {
  // There is no digit for zero, hence the minus one at each step. For 28, 27 % 26 = 1 gives B and
  // the rest is 1, which gives A in front: "AB". Zero would give an empty text, so namesOn refuses
  // an ALPHA axis that starts below 1.
  let text = '';
  for (let rest = number; rest > 0; rest = Math.floor((rest - 1) / 26)) text = String.fromCharCode(65 + ((rest - 1) % 26)) + text;
  return text;
}

/** How the places along one axis are called; none when it isn't one. */
function namesOn(axis: unknown): readonly string[] | undefined {
  const { count, start, step, padding, prefix, format } = fieldsOf(axis);
  // All four have to be whole numbers from 0 up; a number sent as text is refused.
  const numbers = [count, start, step, padding];
  if (!numbers.every((each): each is number => Number.isInteger(each) && Number(each) >= 0)) return undefined;
  const [many, first, by, width] = numbers as [number, number, number, number];
  const isAlpha = format === 'ALPHA';
  // The count is bounded before the list is built, and a step of at least 1 keeps the names on an
  // axis apart. Counting in digits may start at 0, in letters it may not.
  if (many < 1 || many > mostPlaces || by < 1 || width > 12 || (isAlpha && first < 1) || String(prefix).length > 20) return undefined;
  // Prefix "R", start 1, step 2, count 3 and padding 2 give R01, R03, R05. With ALPHA the same
  // axis gives RA, RC, RE, and the padding has no effect.
  return Array.from({ length: many }, (_name, index) => {
    const number = first + index * by;
    return `${prefix}${isAlpha ? letters(number) : String(number).padStart(width, '0')}`;
  });
}

/**
 * The conflicts here come from the input alone and go with an empty list of nodes; those with the
 * facility are added by checked. The parent is an existing place that takes in the outermost
 * nodes.
 */
type Plan = { readonly nodes: readonly Node[]; readonly conflicts: readonly string[]; readonly parent: StoragePlace | null };

const parsed = (facts: unknown) => restrictionsOf(as(StorageRestrictions, facts));

/** Racks, their levels, and the bins on each. */
function rangeOf(request: Asked, house: Facility, range: Body): Plan {
  const parent = parentIn(request, house, range['parent_id']);
  const axes = [range['racks'], range['levels'], range['bins']].map(namesOn);
  const [racks, levels, bins] = axes;
  // Counts bins only, before a single node is made, and a bad axis makes it 0. 10 racks, 5 levels
  // and 40 bins come to 2000 and pass here, but with 10 racks and 50 levels added there are 2060
  // nodes, which conflictsIn then refuses.
  const size = axes.reduce((total, names) => total * (names?.length ?? 0), 1);
  if (!racks || !levels || !bins || !separators.includes(range['separator'])) return { nodes: [], conflicts: ['STORAGE_RANGE_INVALID'], parent };
  if (size > mostPlaces) return { nodes: [], conflicts: ['STORAGE_LOCATION_LIMIT'], parent };
  const facts = [parsed(range['rack_facts']), parsed(range['level_facts']), parsed(range['bin_facts'])] as const;
  const node = (kind: string, data: StorageRestrictions, within: string | null, ...names: readonly string[]): Node => {
    // The prefix goes in front without a separator: "N" with rack A, level 01, bin 2 and "-" gives
    // "NA-01-2".
    const address = `${range['prefix'] ?? ''}${names.join(String(range['separator']))}`;
    return { key: address, address, kind, data, within };
  };
  // Racks and levels become places of their own, so 2 racks of 3 levels with 4 bins each make 2 +
  // 6 + 24 = 32 nodes.
  const nodes = racks.flatMap(rack => {
    const outer = node('RACK', facts[0], null, rack);
    const inner = levels.flatMap(level => {
      const shelf = node('LEVEL', facts[1], outer.key, rack, level);
      return [shelf, ...bins.map(bin => node('BIN', facts[2], shelf.key, rack, level, bin))];
    });
    return [outer, ...inner];
  });
  return { nodes, conflicts: [], parent };
}

/** A place with all that stands in it, once more under another address. */
function copyOf(request: Asked, house: Facility, section: Body): Plan {
  const parent = parentIn(request, house, section['parent_id']);
  const there = placesOf(request, house).filter(({ status }) => status !== 'ARCHIVED');
  const source = there.find(({ id }) => id === section['source_location_id']) ?? refuse(404, 'storage_place_unknown');
  // The copy has to start from the source as its sender saw it, so an edit made since then stops
  // it.
  current(section['source_revision'], source.current_revision);
  const address = String(section['new_prefix'] ?? '').trim();
  if (!address || !separators.includes(section['separator'])) return { nodes: [], conflicts: ['STORAGE_RANGE_INVALID'], parent };
  // Copying "A-01" to "B-07" turns "A-01-3" into "B-07-3". A place inside whose address doesn't
  // start that way, such as "SHELF", becomes "B-07-SHELF".
  const rename = (old: string) => (old.startsWith(source.address) ? address + old.slice(source.address.length) : `${address}${section['separator']}${old}`);
  const nodes: Node[] = [{ key: address, address, kind: source.kind, data: source.data, within: null }];
  // Leads from the id of an old place to the key of its copy, by which the places inside find
  // their new parent.
  const made = new Map([[source.id, address]]);
  // A Map also visits keys that are added during the loop, so this goes down through all levels
  // without recursion. A copy of the keys taken beforehand would stop at the first level.
  for (const outer of made.keys()) {
    for (const place of there.filter(({ parent_id }) => parent_id === outer)) {
      const key = rename(place.address);
      made.set(place.id, key);
      nodes.push({ key, address: key, kind: place.kind, data: place.data, within: made.get(outer)! });
    }
  }
  return { nodes, conflicts: [], parent };
}

/** What a plan would come to in this facility, as it is now. */
function checked(request: Asked, house: Facility, { nodes, conflicts, parent }: Plan) {
  // Looked up afresh for previews and creation alike, so an address taken in between shows up even
  // though the hash stays the same.
  const found = new Set([...conflicts, ...conflictsIn(request, house, nodes)]);
  return {
    expected_version: request.the(changes).version(house.business_id),
    preview_hash: digest(house.id, parent?.id, nodes),
    location_count: nodes.length,
    leaf_count: nodes.filter(({ kind }) => kind === 'BIN').length,
    conflicts: [...found],
    nodes: nodes.map(({ key, kind, address }) => ({ key, kind, address })),
    can_create: nodes.length > 0 && !found.size,
  };
}

/**
 * Both kinds share the two handlers below. A preview reads the plan from the body itself, whereas
 * creation expects it under the name in field, beside the reason and the hash.
 */
const plans = [
  { preview: 'range-preview', create: 'ranges', field: 'range', plan: rangeOf },
  { preview: 'section-preview', create: 'sections', field: 'section', plan: copyOf },
] as const;

/** Many places at once: looked at first, then made exactly so. */
export const storageRanges = plans.flatMap(({ preview, create, field, plan }) => [
  ask(`/businesses/{business}/storage/facilities/{facility}/${preview}`, 'storage_manage', request => {
    planner(request);
    const house = facilityOf(request, request.at.facility);
    return checked(request, house, plan(request, house, request.body));
  }),

  post(`/businesses/{business}/storage/facilities/{facility}/${create}`, 'storage_manage', request => {
    planner(request);
    const { at, body } = request;
    const house = facilityOf(request, at.facility);
    reasonOf(body);
    const typed = body[field];
    const planned = plan(request, house, isObject(typed) ? typed : refuse(422, 'storage_plan_invalid'));
    const { preview_hash, can_create, conflicts } = checked(request, house, planned);
    // Differs as soon as the input no longer leads to the plan that was previewed, so nobody
    // creates places they haven't looked at.
    if (preview_hash !== body['preview_hash']) return refuse(409, 'STORAGE_PREVIEW_STALE');
    if (!can_create) return refuse(409, conflicts[0] ?? 'STORAGE_RANGE_INVALID');
    // One id for each key works because can_create rules out equal addresses; two nodes with the
    // same key would end up with the same id.
    const ids = new Map(planned.nodes.map(({ key }) => [key, randomUUID() as string]));
    // A node without within goes into the chosen parent, or directly into the facility. For the
    // others the lookup finds an id, as within is the key of a node in the same plan.
    const made = planned.nodes.map(({ key, within, address, kind, data }) => ({
      id: ids.get(key)!,
      address,
      kind,
      data,
      parent_id: within === null ? (planned.parent?.id ?? null) : ids.get(within)!,
    }));
    addPlaces(request, house, made);
    return { id: house.id, location_count: made.length, stock_created: false };
  }),
]);
