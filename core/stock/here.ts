import type { Right } from '../../src/runtime/rights';
import { current, type Operation } from '../market/operation';
import { type Body, refuse } from '../router';
import { type Lot, lots, type StockItem, stockItems } from './goods';
import { objectsSeen } from './objects';
import { isOpen, type StoragePlace, storagePlaces } from './places';

type Asked = Operation<'{business}'>;

/** The facilities in which a member may act. */
export const facilitiesSeen = (request: Asked, right: Right): ReadonlySet<string> =>
  new Set(objectsSeen(request, 'facilities', right).map(({ id }) => id));

/** A place in one of them. */
export function placeIn(request: Asked, id: unknown, right: Right): StoragePlace {
  const place = request.the(storagePlaces).find(each => each.id === id && each.business_id === request.at.business);
  return place && facilitiesSeen(request, right).has(place.facility_id) ? place : refuse(404, 'storage_place_unknown');
}

/** One that takes goods, in the revision that the member saw. */
export function openPlace(request: Asked, id: unknown, revision: unknown, right: Right): StoragePlace {
  const place = placeIn(request, id, right);
  if (!isOpen(place)) return refuse(409, 'storage_place_unpublished');
  current(revision, place.published_revision);
  return place;
}

export const itemOf = ({ the, at }: Asked, id: unknown): StockItem =>
  the(stockItems).find(each => each.id === id && each.business_id === at.business) ?? refuse(404, 'stock_item_unknown');

/** The lot that is named, or none. */
export function lotOf({ the }: Asked, { id: sku }: StockItem, id: unknown): Lot | null {
  if (id === null || id === undefined) return null;
  return the(lots).find(each => each.id === id && each.sku_id === sku) ?? refuse(404, 'stock_lot_unknown');
}

/** Why somebody says that they do it. */
export const reasonOf = ({ reason }: Body): string =>
  typeof reason === 'string' && reason.trim() ? reason.trim() : refuse(422, 'reason_required');

/** An id that the phone has made. */
export const newId = (id: unknown): string =>
  typeof id === 'string' && /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/.test(id) ? id : refuse(422, 'operation_id_invalid');

const hour = 60 * 60 * 1000;

/** When goods were counted: before now, though a phone's clock may be ahead of ours. */
export function countedAt(typed: unknown): string {
  const moment = Date.parse(String(typed));
  if (Number.isNaN(moment) || moment > Date.now() + hour) return refuse(422, 'count_moment_invalid');
  return new Date(Math.min(moment, Date.now())).toISOString();
}
