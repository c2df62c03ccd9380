/*
 * Presents an order at hand with its arrival, its costs and the ways on to expenses and problems.
 * The payment plan is searched for one stale-route code, and the result goes to BuyerCurrentOrder
 * as isPaused. Opening details changes the desk's view, while the other actions ask the desk to
 * show another tab.
 */
import { identity } from '../../base/ids';
import { isPickup } from '../../runtime/records/orders';
import { Button } from '../../ui/controls/Button';
import { type OrderAtHand, type OrderCardProps, there } from '../desk';
import { Arrival } from '../tracking';
import { completionText } from '../words';
import { BuyerCurrentOrder, BuyerOrderSummaryFold } from './CurrentOrder';
import { orderSurfaceText } from './texts';

/** The terms of its payment have changed, wherever the server says so: nothing goes on before that is settled. */
export function isPaused(at: OrderAtHand): boolean {
  // The same code may sit at the top level, under readiness or under plan, and one hit is enough:
  // a plan with it only in readiness.blockers is paused. A missing plan or missing lists count as
  // not paused.
  const { blockers, readiness, plan } = there(at.plan) ?? {};
  return [blockers, readiness?.blockers, plan?.blockers].some(codes => codes?.includes('PAYMENT_ROUTE_REVISION_STALE'));
}

/** The order itself. Whoever comes for the goods sees first what leads to them. */
export function OrderSummary({ desk, at, isFirst }: OrderCardProps) {
  const { present, view } = desk;
  const { language, active, key } = present;
  const { order } = at;
  // Each tab name is at once the test for desk.has, the React key and the target of desk.show. A
  // tab the desk lacks yields false, which React does not draw.
  const ways = [
    { tab: 'orderExpenses', title: completionText(language, 'expenses') },
    { tab: 'resolution', title: completionText(language, 'problems') },
  ];
  // A new revision changes the key and so remounts the fold with fresh state. A pickup order is
  // compact unless it is the first card, leaving room for what stands above it.
  return (
    <BuyerOrderSummaryFold key={identity(order.id, order.current_revision)} compact={isPickup(order) && !isFirst}>
      <BuyerCurrentOrder
        order={order}
        expense={there(at.expenses)}
        scope={identity(key, order.id)}
        enabled={active}
        details={view.details}
        onDetails={() => desk.look({ details: !view.details })}
        onGoods={() => desk.show('basket', order.basket_id ?? undefined)}
        arrival={<Arrival desk={desk} order={order} otherwise={orderSurfaceText(language, 'arrivalUnknown')} />}
        isPaused={isPaused(at)}
        actions={ways.map(({ tab, title }) => desk.has(tab) && <Button compact secondary key={tab} title={title} onPress={() => desk.show(tab, order.id)} />)}
      />
    </BuyerOrderSummaryFold>
  );
}
