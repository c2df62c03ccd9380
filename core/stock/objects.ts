import type { Right } from '../../src/runtime/rights';
import { demand } from '../market/members';
import { type Operation, pageAfter } from '../market/operation';
import { refuse } from '../router';
import type { World } from '../world';
import { lots, stockItems } from './goods';
import { facilities, inForce, storagePlaces } from './places';

/** Something that can bear a code: goods, a batch of them, or a place where they lie. */
export type StoredObject = {
  readonly id: string;
  readonly business_id: string;
  readonly name: string;
  /** None for what serves the whole business. */
  readonly trading_point_id: string | null;
  readonly facility_id?: string;
};

type Kind = {
  readonly source: string;
  readonly right: Right;
  list(world: Pick<World, 'the'>): readonly (StoredObject & object)[];
};

export const kinds = {
  SKU: { source: 'skus', right: 'offers_manage', list: ({ the }) => the(stockItems) },
  LOCATION: {
    source: 'locations',
    right: 'storage_manage',
    list: ({ the }) => {
      const points = new Map(the(facilities).map(({ id, trading_point_id }) => [id, trading_point_id]));
      return the(storagePlaces).map(inForce).map(place => ({
        ...place,
        name: place.address,
        trading_point_id: points.get(place.facility_id) ?? null,
      }));
    },
  },
  FACILITY: { source: 'facilities', right: 'storage_manage', list: ({ the }) => the(facilities) },
  LOT: { source: 'lots', right: 'inventory_view', list: ({ the }) => the(lots).map(lot => ({ ...lot, name: lot.reference })) },
} satisfies Readonly<Record<string, Kind>>;

export type ObjectType = keyof typeof kinds;
export const isObjectType = (value: unknown): value is ObjectType => Object.hasOwn(kinds, String(value));

const bySource: Readonly<Record<string, Kind>> = Object.fromEntries(Object.values(kinds).map(kind => [kind.source, kind]));
export const kindOf = (source: string): Kind => (Object.hasOwn(bySource, source) ? bySource[source]! : refuse(404, 'object_kind_unknown'));

/** The objects of a business that its member may see: who works at one point sees that point's, and the shared ones. */
export function objectsSeen(request: Operation<'{business}'>, source: string, right: Right = kindOf(source).right) {
  demand(request, right);
  const { trading_point_id: bound, grant_scope } = request.member;
  const granted = grant_scope?.facility_ids;
  return kindOf(source)
    .list(request)
    .filter(({ business_id }) => business_id === request.at.business)
    .filter(({ trading_point_id }) => !bound || !trading_point_id || trading_point_id === bound)
    .filter(({ id, facility_id = source === 'facilities' ? id : undefined }) => !granted || !facility_id || granted.includes(facility_id));
}

/** The same objects as lists of the storage plan show them. */
export const storageList = (request: Operation<'{business}/{source}'>) => {
  const words = request.query['q']?.toLowerCase() ?? '';
  const found = objectsSeen(request, request.at.source).filter(({ name }) => name.toLowerCase().includes(words));
  const { items, ...page } = pageAfter(found, request.query);
  return { ...page, items: items.map(item => ({ ...item, data: item })) };
};
