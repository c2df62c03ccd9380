/*
 * Serves the storage plan of a business: it lists facilities and places, drafts them, publishes
 * them and archives them. An edit is checked against the revision its sender has seen, then
 * written as a draft with the next revision, while the published values stay in in_force.
 * Publishing a facility also publishes the drafts of its places, once goods lying there or on
 * their way are found to fit. Archiving demands that no goods and no open tasks are left. Handlers
 * make all their checks before the first write, so a refusal leaves the plan as it was.
 */
import { randomUUID } from 'node:crypto';
import { isObject } from '../../src/base/json';
import { as } from '../../src/base/schema';
import { says } from '../../src/base/spelling';
import { facilityPurposes, locationKinds, StorageRestrictions } from '../../src/runtime/records/storage';
import { changes } from '../changes';
import { categories } from '../market/catalogue';
import { allowDraft, refuseHelper } from '../market/members';
import { current, type Operation, pageAfter, post, put, read, reasonOf } from '../operation';
import { keep, own, ownOne, pointIn } from '../own';
import { type Body, refuse } from '../router';
import type { Reach } from '../world';
import { isMore } from './amounts';
import { books } from './books';
import { restrictionsOf, roomsIn } from './capacity';
import { articleAt, told } from './goods';
import { placeIn } from './here';
import { kindOf, storageList } from './objects';
import { type Facility, facilities, type StoragePlace, storagePlaces, undeclared } from './places';
import { arriving, isDone, tasks } from './tasks';

type Asked = Operation<'{business}'>;

/** Refuses who may not change the plan. */
export function planner(request: Asked): void {
  allowDraft(request, 'STORAGE_DRAFT');
}

export const facilityOf = (request: Asked, id: string): Facility => ownOne(request, facilities, id, 'storage_facility_unknown');

/**
 * Gives archived places too, and each row with its draft values rather than those in force, so
 * callers filter by status where it matters. It looks at the facility alone; whether the request
 * may see that facility has to be settled first, as facilityOf does.
 */
export const placesOf = ({ the }: Reach, { id }: Facility): readonly StoragePlace[] => the(storagePlaces).filter(({ facility_id }) => facility_id === id);

const placeOf = (request: Operation<'{business}/{location}'>): StoragePlace => placeIn(request, request.at.location);

/** What somebody changes for a reason, if they have seen it as it is now. */
function changing<Row extends Facility | StoragePlace>({ body }: Asked, row: Row): Row {
  // Drafting and archiving raise current_revision by one, so an edit based on an older reading no
  // longer matches. Publishing leaves it alone, and a revision read just before still matches
  // afterwards. The row is returned so that a handler can wrap its lookup in this check.
  reasonOf(body);
  current(body['expected_revision'], row.current_revision);
  return row;
}

/** So many in one facility. */
export const mostPlaces = 2000;
/**
 * Pushes into the very list that placesOf reads, so it must come after every check.
 */
const append = ({ the }: Reach, made: readonly StoragePlace[]): void => void the(storagePlaces).push(...made);

/** What keeps new places out of a facility. */
export function conflictsIn(here: Reach, house: Facility, made: readonly Pick<StoragePlace, 'address'>[]): readonly string[] {
  // An archived place gives its address free but still counts towards the limit. With 1990 places
  // there, archived or not, 10 more are let in and 11 are not. Addresses are compared across old
  // and new places together, so two equal ones within the same request collide too.
  const there = placesOf(here, house);
  const addresses = [...there.filter(({ status }) => status !== 'ARCHIVED'), ...made].map(({ address }) => address);
  return [
    ...(new Set(addresses).size < addresses.length ? ['STORAGE_ADDRESS_TAKEN'] : []),
    ...(there.length + made.length > mostPlaces ? ['STORAGE_LOCATION_LIMIT'] : []),
    ...(house.status === 'ARCHIVED' ? ['storage_facility_archived'] : []),
  ];
}

/** Brings new places into a facility, as drafts. */
export function addPlaces(request: Asked, house: Facility, made: readonly Pick<StoragePlace, 'id' | 'address' | 'kind' | 'parent_id' | 'data'>[]): void {
  // Only the first conflict is reported, and nothing is added if there is one. The facts are
  // spread last, so no caller can bring in a place that is already published; it stays closed to
  // goods until its facility is published.
  const [conflict] = conflictsIn(request, house, made);
  if (conflict) refuse(409, conflict);
  const facts = { business_id: house.business_id, facility_id: house.id, status: 'DRAFT', current_revision: 1, published_revision: 0 } as const;
  append(request, made.map(place => ({ ...place, ...facts })));
}

/**
 * The length is measured before trimming, so spaces around the address count towards the 120.
 */
const addressOf = ({ address }: Body): string =>
  typeof address === 'string' && address.trim() && address.length <= 120 ? address.trim() : refuse(422, 'storage_address_invalid');

/** The place in which others stand, or none for the facility itself. */
export function parentIn(request: Asked, house: Facility, id: unknown): StoragePlace | null {
  // No id means the place stands directly in the facility. The search covers this facility only,
  // so a parent from another one counts as unknown.
  if (id === null || id === undefined) return null;
  const parent = placesOf(request, house).find(place => place.id === id) ?? refuse(404, 'storage_parent_unknown');
  return parent.status === 'ARCHIVED' ? refuse(409, 'storage_parent_archived') : parent;
}

/**
 * Gives the full set of facts, not just those sent: a missing address or geometry becomes null and
 * replaces what the facility had. The purpose is taken from the known list, which also narrows its
 * type.
 */
function factsOf({ facts }: Body): Pick<Facility, 'name' | 'purpose' | 'address' | 'geometry'> {
  const { name, purpose, address, geometry } = isObject(facts) ? facts : refuse(422, 'storage_facility_invalid');
  const known = facilityPurposes.find(each => each === purpose);
  if (typeof name !== 'string' || !name.trim() || !known) return refuse(422, 'storage_facility_invalid');
  return {
    name: name.trim(),
    purpose: known,
    address: typeof address === 'string' && address.trim() ? address : null,
    geometry: geometry ? restrictionsOf(as(StorageRestrictions, geometry)) : null,
  };
}

/** The next draft of what may be in force already: that holds until this one is published. */
const revised = <Row extends Facility | StoragePlace>(row: Row, edit: Partial<Row>, kept: object): Row => ({
  ...row,
  ...edit,
  current_revision: row.current_revision + 1,
  status: 'DRAFT',
  ...(row.published_revision > 0 && { in_force: row.in_force ?? kept }),
});

/**
 * The row itself is now what holds, so in_force has to go; left in place, inForce would lay the
 * older values over the new ones. A facility published at 1 and edited twice stands at revision 3
 * with in_force still from revision 1, and publishing sets published_revision to 3.
 */
const published = <Row extends Facility | StoragePlace>({ in_force: _old, ...row }: Row) => ({
  ...row,
  status: 'PUBLISHED' as const,
  published_revision: row.current_revision,
});

/**
 * The raised revision makes edits based on the earlier state fail. published_revision stays, so
 * isOpen relies on the status to keep goods out.
 */
const closed = <Row extends Facility | StoragePlace>(row: Row): Row => ({ ...row, status: 'ARCHIVED', current_revision: row.current_revision + 1 });

const view = (facility: Facility) => {
  const { id, business_id, status, current_revision, name, purpose, address, geometry } = facility;
  return { id, business_id, status, current_revision, data: { name, purpose, address, geometry } };
};

/** Refuses to close what still holds goods, or waits for some. */
function demandEmpty(request: Asked, closed: ReadonlySet<string>): void {
  // Quantities are compared by isMore as text, and a position of zero doesn't hold a place open.
  const { the, at } = request;
  const isFull = the(books).positions(at.business).some(({ location_id, quantity }) => closed.has(location_id) && isMore(quantity, '0'));
  if (isFull) refuse(409, 'STORAGE_NOT_EMPTY');
  const awaited = own(request, tasks).filter(task => !isDone(task));
  // Task families name their places in different fields: a count has one, a transfer has its
  // destination and the place it passes through, and the rest have a plain to and from.
  const isAwaited = awaited.some(task => {
    if (task.family === 'COUNT') return closed.has(task.place);
    return task.family === 'TRANSFER' ? closed.has(task.to.id) || closed.has(task.transit.location_id) : closed.has(task.to) || closed.has(task.from);
  });
  if (isAwaited) refuse(409, 'STORAGE_HAS_OPEN_TASKS');
}

const saved = ({ id, current_revision, status }: Facility | StoragePlace) => ({ id, current_revision, status, stock_created: false });

/** Where goods can be kept, as the business plans it. No stock comes or moves by it. */
export const storagePlan = [
  read('/businesses/{business}/storage/facilities/{facility}/schema', 'storage_manage', request => {
    const facility = facilityOf(request, request.at.facility);
    // These are the stored rows, so a planner sees the draft address and data here, even while
    // older ones are in force.
    const items = placesOf(request, facility).map(({ id, address, kind, status, parent_id, current_revision, data }) => ({
      id,
      address,
      kind,
      status,
      parent_id,
      current_revision,
      data,
    }));
    return { version: request.the(changes).version(request.at.business), facility: view(told(request, facility)), items };
  }),

  read('/businesses/{business}/storage/categories', 'storage_manage', request => {
    const found = categories.filter(({ names = {} }) => says(request.query['q'], Object.values(names ?? {})));
    return pageAfter(found.map(({ id, name, names }) => ({ id, name, names })), request.query, 'cursor');
  }),

  read('/businesses/{business}/storage/{source}', ({ at }) => kindOf(at.source).right, request => storageList(request)),

  post('/businesses/{business}/storage/facilities', 'storage_manage', request => {
    planner(request);
    const { at, body } = request;
    const { trading_point_id: bound, grant_scope } = request.member;
    // Somebody limited to certain facilities can't make a new one, since it would lie outside that
    // list.
    if (grant_scope?.facility_ids) return refuse(403, 'MEMBERSHIP_FACILITY_SCOPE_DENIED');
    reasonOf(body);
    // A member bound to a point goes through pointIn even when the body names none, so such a
    // member can't make a facility for the whole business by leaving the point out. For others, no
    // point means exactly that.
    const point = bound || body['trading_point_id'] ? pointIn(request, body['trading_point_id']) : null;
    const made: Facility = {
      ...factsOf(body),
      id: randomUUID(),
      business_id: at.business,
      trading_point_id: point,
      status: 'DRAFT',
      current_revision: 1,
      published_revision: 0,
    };
    return saved(keep(request, facilities, made));
  }),

  put('/businesses/{business}/storage/facilities/{facility}', 'storage_manage', request => {
    planner(request);
    const { at, body } = request;
    const facility = changing(request, facilityOf(request, at.facility));
    // Needed before revised, which sets the status to DRAFT and would bring an archived facility
    // back.
    if (facility.status === 'ARCHIVED') return refuse(409, 'storage_facility_archived');
    // Name and geometry are what in_force can hold for a facility. They are handed over as they
    // were before the edit, and used only if the facility is published and has no in_force yet.
    const { name, geometry } = facility;
    return saved(keep(request, facilities, revised(facility, factsOf(body), { name, geometry })));
  }),

  post('/businesses/{business}/storage/facilities/{facility}/locations', 'storage_manage', request => {
    planner(request);
    const { at, body } = request;
    const facility = facilityOf(request, at.facility);
    reasonOf(body);
    // Anything but a list counts as empty and is refused below.
    const typed: readonly unknown[] = Array.isArray(body['locations']) ? body['locations'] : [];
    // Ids are made here, so a parent has to exist already; places of one request can't stand in
    // each other. A place sent without facts starts as undeclared.
    const made = typed.filter(isObject).map(each => ({
      id: randomUUID(),
      address: addressOf(each),
      kind: locationKinds.find(kind => kind === each['kind']) ?? refuse(422, 'storage_kind_invalid'),
      parent_id: parentIn(request, facility, each['parent_id'])?.id ?? null,
      data: restrictionsOf(as(StorageRestrictions, each['facts'] ?? undeclared)),
    }));
    // Entries that aren't objects were dropped above, and the lengths show it: three typed with
    // one of them a string leaves two, and the whole request is refused rather than partly carried
    // out.
    if (!made.length || made.length !== typed.length) return refuse(422, 'storage_locations_required');
    addPlaces(request, facility, made);
    return { id: made[0]!.id, facility_id: facility.id, location_count: made.length, stock_created: false };
  }),

  put('/businesses/{business}/storage/locations/{location}', 'storage_manage', request => {
    planner(request);
    const { body } = request;
    const place = changing(request, placeOf(request));
    if (place.status === 'ARCHIVED') return refuse(409, 'storage_place_archived');
    const next = { address: addressOf(body), data: restrictionsOf(as(StorageRestrictions, body['facts'])) };
    // The place itself is left out, so an edit that keeps its address passes. Addresses need to
    // differ only within one facility, and archived places don't count.
    const others = own(request, storagePlaces).filter(({ id, facility_id, status }) => id !== place.id && facility_id === place.facility_id && status !== 'ARCHIVED');
    if (others.some(({ address }) => address === next.address)) return refuse(409, 'STORAGE_ADDRESS_TAKEN');
    const { address, data } = place;
    return saved(keep(request, storagePlaces, revised(place, next, { address, data })));
  }),

  post('/businesses/{business}/storage/facilities/{facility}/publish', 'storage_publish', request => {
    refuseHelper(request);
    const { the, at, body } = request;
    const facility = changing(request, facilityOf(request, at.facility));
    if (facility.status === 'ARCHIVED') return refuse(409, 'storage_facility_archived');
    // Keyed by id, with the draft values, since it is the draft that has to fit the goods.
    const places = new Map(placesOf(request, facility).map(place => [place.id, place]));
    // A reason of blanks only doesn't count as an explanation.
    const explained = Boolean(String(body['manual_review_reason'] ?? '').trim());
    const roomFor = roomsIn(request, facility.id, { draft: true });
    // What lies there already needs no further room, so it asks for 0 more; arriving tasks bring
    // their own amounts.
    const lying = the(books).positions(at.business).filter(({ quantity }) => isMore(quantity, '0')).map(position => ({ ...position, more: '0' }));
    // What lies there or is on its way already has to fit what is declared now.
    for (const { location_id, sku_id, more } of [...lying, ...own(request, tasks).flatMap(arriving)]) {
      const place = places.get(location_id);
      // Positions and tasks cover the whole business, and those at other facilities don't concern
      // this one.
      if (!place) continue;
      // Where no limit is given, most falls back to more, and the comparison below can't fail.
      // With most at 5, an arrival of 8 is refused and one of 5 passes.
      const { blockers, unknown, most = more } = roomFor(place, articleAt(request, sku_id)!);
      if (blockers[0] || isMore(more, most)) return refuse(409, blockers[0] ?? 'FACILITY_LOAD_EXCEEDED');
      // Missing facts don't block for good: somebody may publish regardless by giving a
      // manual_review_reason.
      if (unknown.length && !explained) return refuse(409, 'PHYSICAL_LAYOUT_RECONCILIATION_REQUIRED');
    }
    // Runs only after all goods have passed, so places and facility are published together or not
    // at all. Archived places stay archived.
    for (const place of places.values()) if (place.status === 'DRAFT') keep(request, storagePlaces, published(place));
    return saved(keep(request, facilities, published(facility)));
  }),

  post('/businesses/{business}/storage/locations/{location}/archive', 'storage_publish', request => {
    refuseHelper(request);
    const place = changing(request, placeOf(request));
    // Places inside have to be archived first, from the innermost outwards; otherwise they would
    // be left standing in a closed one.
    const inside = own(request, storagePlaces).some(({ parent_id, status }) => parent_id === place.id && status !== 'ARCHIVED');
    if (inside) return refuse(409, 'STORAGE_NOT_EMPTY');
    demandEmpty(request, new Set([place.id]));
    return saved(keep(request, storagePlaces, closed(place)));
  }),

  post('/businesses/{business}/storage/facilities/{facility}/archive', 'storage_publish', request => {
    refuseHelper(request);
    const facility = changing(request, facilityOf(request, request.at.facility));
    const places = placesOf(request, facility);
    // All places go into one check, so goods or an open task in a single one keep the whole
    // facility open. The order of parents and children doesn't matter here, as they close
    // together.
    demandEmpty(request, new Set(places.map(({ id }) => id)));
    // Places archived earlier are passed over, which keeps their revision from rising again.
    for (const place of places) if (place.status !== 'ARCHIVED') keep(request, storagePlaces, closed(place));
    return saved(keep(request, facilities, closed(facility)));
  }),
];
