import { identity } from '../../base/ids';
import { isPickup } from '../../runtime/records/orders';
import type { PaymentPlan } from '../../runtime/records/plans';
import { Button } from '../../ui/controls/Button';
import { type OrderAtHand, type OrderCardProps, there } from '../desk';
import { Arrival } from '../tracking';
import { completionText } from '../words';
import { BuyerCurrentOrder, BuyerOrderSummaryFold } from './CurrentOrder';
import { orderSurfaceText } from './texts';

/** All codes that stand against a payment plan, wherever the server says so. */
const planBlockers = ({ blockers, readiness, plan }: PaymentPlan): readonly string[] =>
  [blockers, readiness?.blockers, plan?.blockers].flatMap(codes => codes ?? []).filter(code => typeof code === 'string');

/** The terms of its payment have changed: nothing goes on before that is settled. */
export const isPaused = ({ plan }: OrderAtHand): boolean => {
  const known = there(plan);
  return known !== undefined && planBlockers(known).includes('PAYMENT_ROUTE_REVISION_STALE');
};

/** The order itself. Whoever comes for the goods sees first what leads to them. */
export function OrderSummary({ desk, at, isFirst }: OrderCardProps) {
  const { present, view } = desk;
  const { language, active, key } = present;
  const { order } = at;
  const plan = there(at.plan);
  const ways = [
    { tab: 'orderExpenses', title: completionText(language, 'expenses') },
    { tab: 'resolution', title: completionText(language, 'problems') },
  ];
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
        blockers={plan ? planBlockers(plan) : []}
        actions={ways.map(({ tab, title }) => desk.has(tab) && <Button compact secondary key={tab} title={title} onPress={() => desk.show(tab, order.id)} />)}
      />
    </BuyerOrderSummaryFold>
  );
}
