/*
 * Tells in one text when the courier of an order arrives. The delivery state in the order's own
 * summary decides the case: at the door it says so, on the way it gives minutes from live
 * tracking, and everywhere else it returns the text handed in. Tracking is asked for only in the
 * two moving states, so other orders shown with this text start no reads.
 */
import type { Order } from '../../runtime/records/orders';
import type { BuyerDesk } from '../desk';
import { trackingText } from './texts';
import { useTracking } from './useTracking';

type Props = { desk: BuyerDesk; order: Order; /** While nobody knows. */ otherwise: string };

/** When the courier of an order comes to the door. */
export function Arrival({ desk, order, otherwise }: Props) {
  const { language } = desk.present;
  // An order without a summary becomes the empty string, which stands in neither list, so it is
  // not tracked and `otherwise` is shown.
  const place = order.delivery_summary?.physical_delivery_state ?? '';
  const isOnItsWay = ['DEPARTED_MARKET', 'EN_ROUTE_TO_RECIPIENT'].includes(place);
  // The hook gives undefined until a first state is heard, hence the empty object. It has to run
  // before the first return, because hooks must be called in the same order on each render.
  const { minutes } = useTracking(desk, order, isOnItsWay) ?? {};
  if (['AT_DELIVERY_LOCATION', 'HANDOFF_PENDING'].includes(place)) return trackingText(language, 'arrived');
  // Minutes are missing while loading, when the position has run out or when there is no current
  // estimate; the caller's text stands in for them then.
  return isOnItsWay && minutes !== undefined ? trackingText(language, 'eta').replace('{n}', String(minutes)) : otherwise;
}
