import type { Right } from '../../src/runtime/rights';
import { type Operation, pageAfter } from '../operation';
import { own } from '../own';
import { refuse } from '../router';
import { oneOf, type Owned, type Reach } from '../world';
import { isCalled, lots, type Reader, type StockItem, stockItems, told } from './goods';
import { facilities, facilityAt, inForce, storagePlaces } from './places';

/** Something that can bear a code: goods, a batch of them, or a place where they lie. */
export type StoredObject = {
  readonly id: string;
  readonly business_id: string;
  readonly name: string;
  readonly names?: StockItem['names'];
  /** None for what serves the whole business. */
  readonly trading_point_id: string | null;
  readonly facility_id?: string;
};

/** A kind of them: what it is called in paths, who may name them, and how each is shown. */
const kind = <Row, Shown extends StoredObject>(source: string, right: Right, things: Owned<Row>, show: (row: Row, here: Reach) => Shown) => ({
  source,
  right,
  at: (here: Reach, id: string): StoredObject | undefined => {
    const row = oneOf(here, things, id);
    return row && show(row, here);
  },
  /** Those that somebody may see: who works at one point sees that point's, and the shared ones. */
  seen: (request: Operation<'{business}'>): readonly Shown[] => own(request, things).map(row => show(row, request)),
});
export const kinds = {
  SKU: kind('skus', 'offers_manage', stockItems, item => item),
  LOCATION: kind('locations', 'storage_manage', storagePlaces, (place, { the }) => {
    const house = facilityAt({ the }, place.facility_id);
    return { ...inForce(place), name: inForce(place).address, trading_point_id: house?.trading_point_id ?? null };
  }),
  FACILITY: kind('facilities', 'storage_manage', facilities, house => house),
  LOT: kind('lots', 'inventory_view', lots, lot => ({ ...lot, name: lot.reference })),
};

export type ObjectType = keyof typeof kinds;
export const isObjectType = (value: unknown): value is ObjectType => Object.hasOwn(kinds, String(value));

export const kindOf = (source: string) => Object.values(kinds).find(each => each.source === source) ?? refuse(404, 'object_kind_unknown');

/** How a list calls an object: every house has a place "A-01-1". */
export function withHouse<Row extends StoredObject>(reader: Reader, object: Row): Row {
  const named = told(reader, object);
  const house = facilityAt(reader, object.facility_id);
  return house ? { ...named, name: `${named.name} · ${told(reader, house).name}` } : named;
}

/** The same objects as lists of the storage plan show them, and those of labels: each has its own name for the next page. */
export const storageList = (request: Operation<'{business}/{source}'>) => {
  const found = kindOf(request.at.source).seen(request).filter(each => isCalled(each, request.query['q']));
  const { items, ...page } = pageAfter<StoredObject>(found, request.query, request.query['after'] ? 'after' : 'cursor');
  return { ...page, items: items.map(each => withHouse(request, each)).map(item => ({ ...item, data: item })) };
};
