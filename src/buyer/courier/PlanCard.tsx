/*
 * Renders the payment step of an order: enabled routes are offered while there is no plan, consent
 * is asked for while a plan waits for its payer, and a courier can be requested once readiness
 * allows it. Plan, routes and readiness are all taken out of `at.plan` through `there`. The
 * predicates on who has the order decide both which buttons the card shows and which text planDue
 * gives, so the two stay in step. Each press goes through `desk.command` and sends the order's id
 * with a body bound to what is on screen.
 */
import { planBinding, reason, required } from '../../runtime/bindings';
import type { PaymentRoute } from '../../runtime/records/plans';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import type { TextKey } from '../../ui/words/language';
import { type OrderAtHand, type OrderCardProps, there } from '../desk';
import { isPaused, nextStepText } from '../orders';

/** Whether a courier has been there and gone. */
const isOver = ({ order }: OrderAtHand): boolean =>
  order.courier_search?.state === 'COMPLETED' || order.delivery_summary?.assignment_state === 'COMPLETED';

/** Whether nobody has taken the order on yet. */
export const isUnassigned = (at: OrderAtHand): boolean => !at.assignment && !isOver(at);

/** Whether everything is agreed that a courier has to know. */
export const mayRequest = (at: OrderAtHand): boolean => isUnassigned(at) && there(at.plan)?.readiness?.state === 'PREASSIGNMENT_MODE_READY';

/** The request for a courier, as it is bound to what its buyer sees. */
export const courierRequest = ({ order }: OrderAtHand) => ({
  reason,
  context_generation: order.context_generation,
  order_revision: order.current_revision,
  expected_search_id: order.courier_search?.request_token ?? null,
});

/** A courier is being asked. */
const isSearched = ({ order }: OrderAtHand): boolean => ['SEARCHING', 'PERSONAL_WAITING'].includes(order.courier_search?.state ?? '');

/**
 * The checks follow the order of the steps: first a route, then consent, then a courier. Undefined
 * means that nothing is due here, for example while a search is SEARCHING or PERSONAL_WAITING.
 */
export function planDue(at: OrderAtHand, language: string): string | undefined {
  const { plan } = there(at.plan) ?? {};
  if (!plan) return nextStepText(language, 'route');
  // Where the recipient pays, a plan that waits for consent isn't this buyer's to agree to, so it
  // falls through to the courier check.
  if (at.order.data.payer_kind !== 'RECIPIENT' && plan.state === 'PENDING_PAYER_CONSENT') return nextStepText(language, 'plan');
  return mayRequest(at) && !isSearched(at) ? nextStepText(language, 'courier') : undefined;
}

/**
 * `satisfies` checks the text keys but keeps A, B and C as literal keys, which the cast in the
 * card needs. A family outside these three shows no notice.
 */
const bodies = { A: 'tolvar.modeABody', B: 'tolvar.modeBBody', C: 'tolvar.modeCBody' } satisfies Readonly<Record<string, TextKey>>;

/** How the goods are paid: chosen, then agreed to. After that a courier can be asked for. */
export function PlanCard({ desk, at }: OrderCardProps) {
  const { command, disabled, present } = desk;
  const { t } = present;
  const { order } = at;
  const { plan, available_routes, readiness } = there(at.plan) ?? {};
  const family = order.data.settlement?.family;
  // A route has to be enabled and of the order's own settlement family: for an order of family A,
  // an enabled route of family B is left out. Without any routes the list is empty and no choice
  // is drawn.
  const routes = available_routes?.filter(route => route.enabled && route.family === family) ?? [];
  const isStill = disabled || command.outdates(desk.order);

  const choose = (route: PaymentRoute) => command.run(async api => api.planAction(order.id, 'create', planBinding(order, route)));
  const agree = () =>
    command.run(async api => {
      // Searched among all available routes, not the filtered `routes`, so the plan's route is
      // still found after it has been disabled.
      const route = required(available_routes?.find(({ id }) => id === plan?.data.route_id));
      // Takes the fields of the route out of the binding, because consent names the plan by id and
      // revision instead. Whatever else planBinding returns stays in `bound`; the underscored
      // names exist only to be dropped.
      const { family: _family, a_route: _a, route_id: _id, route_revision: _revision, payer_country: _country, ...bound } = planBinding(order, route);
      const consent = { plan_id: required(plan?.id), expected_plan_revision: required(plan?.current_revision), consent: true };
      return api.planAction(order.id, 'consent', { ...bound, ...consent, terms_version: 'TOLVAR_PREASSIGNMENT_PLAN_V1' });
    });
  return (
    <Card title={t('tolvar.paymentPlan')}>
      {family && Object.hasOwn(bodies, family) && <Notice text={t(bodies[family as keyof typeof bodies])} />}
      <Blockers values={readiness?.blockers ?? []} t={t} />
      {!plan &&
        routes.map(route => (
          <Card key={route.id} title={t(route.method === 'CASH' ? 'tolvar.cash.route' : 'tolvar.transfer.workspace')}>
            {route.public_instructions && <Notice text={route.public_instructions} />}
            {route.a_route === 'A2' ? (
              <Notice text={t('tolvar.a2Unavailable')} />
            ) : (
              <Button title={t('tolvar.chooseRoute')} disabled={isStill} onPress={() => void choose(route)} />
            )}
          </Card>
        ))}
      {plan?.state === 'PENDING_PAYER_CONSENT' && order.data.payer_kind !== 'RECIPIENT' && !isPaused(at) && (
        <Button title={t('tolvar.consentPlan')} disabled={isStill} onPress={() => void agree()} />
      )}
      {mayRequest(at) && !isSearched(at) && (
        <Button
          title={t('tolvar.requestCourier')}
          disabled={isStill}
          onPress={() => void command.run(async api => api.generate(order.id, courierRequest(at)))}
        />
      )}
      <Notice text={t('tolvar.noRealMoney')} />
    </Card>
  );
}
