import { isPickup } from '../../src/runtime/records/orders';
import type { PaymentPlan, PaymentRoute } from '../../src/runtime/records/plans';
import { demoId } from '../market/goods';
import type { Order } from '../orders/order';
import type { Reach } from '../world';

const route = (family: string, method: string, a_route: string | null = null): PaymentRoute => ({
  id: demoId(`route ${family} ${a_route}`),
  revision: 1,
  family,
  method,
  a_route,
  enabled: true,
  payer_country: 'TJ',
});

/** The ways to pay for goods that a courier brings: the courier beforehand, the courier at the door, or each seller. */
const routes: readonly PaymentRoute[] = [
  route('A', 'PHONE_TRANSFER', 'A1'),
  route('A', 'PHONE_TRANSFER', 'A2'),
  route('B', 'CASH'),
  route('C', 'PHONE_TRANSFER'),
];

const isOf = ({ data }: Order) => (each: PaymentRoute): boolean => each.family === data.settlement?.family;

/** How often the terms of payment have changed. */
export const terms = () => ({ revision: 1 });

const routesOf = ({ the }: Reach, order: Order): readonly PaymentRoute[] =>
  routes.filter(isOf(order)).map(route => ({ ...route, revision: the(terms).revision }));

type Plan = NonNullable<Order['payment_plan']>;

export const planFor = ({ id }: Order, { id: route_id, method }: PaymentRoute): Plan => ({
  id: demoId(`plan ${id}`),
  state: 'PENDING_PAYER_CONSENT',
  current_revision: 1,
  data: { route_id, route: { method } },
});

export const agreedTo = (plan: Plan): Plan => ({ ...plan, state: 'PAYER_CONSENTED', current_revision: plan.current_revision + 1 });

export const outdated = (plan: Plan): Plan => ({ ...plan, blockers: ['PAYMENT_ROUTE_REVISION_STALE'] });

/** The terms of its payment have changed since they were chosen. */
export const isOutdated = ({ payment_plan: plan }: Order): boolean => Boolean(plan?.blockers?.length);

/** Whether it is settled how the goods are paid: whoever picks them up has said so with the order. */
export const isAgreed = (order: Order): boolean => isPickup(order) || (order.payment_plan !== undefined && order.payment_plan.state !== 'PENDING_PAYER_CONSENT');

/** Whether a courier may be asked for. */
export const isArranged = (order: Order): boolean => Boolean(order.data.service_agreement) && isAgreed(order) && !isOutdated(order);

/** How an order can be paid, and how far that is agreed. */
export const shownPlan = (reach: Reach, order: Order): PaymentPlan => ({
  plan: order.payment_plan ?? null,
  available_routes: routesOf(reach, order),
  readiness: { state: isArranged(order) ? 'PREASSIGNMENT_MODE_READY' : 'PREASSIGNMENT_PENDING', blockers: order.payment_plan?.blockers },
  blockers: [],
});

/** The way to pay that every order of its family can take. */
export const usualRoute = (reach: Reach, order: Order): PaymentRoute => routesOf(reach, order)[0]!;
