import { identity } from '../../base/ids';
import type { TolvarAPI } from '../../runtime/api';
import type { Order, VenueGroup } from '../../runtime/records/orders';
import type { Present } from '../../ui/page/Presence';
import { useRead } from '../../ui/page/useRead';

/** What is read about the goods of one place. It stays on the screen, and is asked for again, when the order changes. */
export const useOrderRead = <Value>(present: Present, order: Order, group: VenueGroup, thing: string, read: false | ((api: TolvarAPI) => Promise<Value>)) =>
  useRead(identity(present.key, order.id, group.id, thing), { ...present, revision: present.revision + order.current_revision }, present.actor ? read : false);
