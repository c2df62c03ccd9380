import { current, type Operation } from '../operation';
import { own, ownOne } from '../own';
import { refuse } from '../router';
import { hour } from '../time';
import type { Reach } from '../world';
import { articleAt, type Lot, lotsOf, type StockItem } from './goods';
import { facilities, isOpen, type StoragePlace, storagePlaces } from './places';

type Asked = Operation<'{business}'>;

/** The facilities in which a member may act. */
export const facilitiesSeen = (request: Asked): ReadonlySet<string> => new Set(own(request, facilities).map(({ id }) => id));

/** A place in a facility where the member may act. */
export const placeIn = (request: Asked, id: unknown): StoragePlace => ownOne(request, storagePlaces, id, 'storage_place_unknown');

/** One that takes goods, in the revision that the member saw. */
export function openPlace(request: Asked, id: unknown, revision: unknown): StoragePlace {
  const place = placeIn(request, id);
  if (!isOpen(place)) return refuse(409, 'storage_place_unpublished');
  current(revision, place.published_revision);
  return place;
}

/** Goods of the business: they may lie far from where they are sold. */
export function itemOf(request: Asked, id: unknown): StockItem {
  const item = articleAt(request, id);
  return item?.business_id === request.member.business_id ? item : refuse(404, 'stock_item_unknown');
}

/** The lot that is named, or none. */
export function lotOf(here: Reach, item: StockItem, id: unknown): Lot | null {
  if (id === null || id === undefined) return null;
  return lotsOf(here, item).find(lot => lot.id === id) ?? refuse(404, 'stock_lot_unknown');
}

/** An id that the phone has made. */
export const newId = (id: unknown): string =>
  typeof id === 'string' && /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/.test(id) ? id : refuse(422, 'operation_id_invalid');

/** When goods were counted: before now, though a phone's clock may be ahead of ours. */
export function countedAt(typed: unknown): string {
  const moment = Date.parse(String(typed));
  if (Number.isNaN(moment) || moment > Date.now() + hour) return refuse(422, 'count_moment_invalid');
  return new Date(Math.min(moment, Date.now())).toISOString();
}
