import { identity } from '../../base/ids';
import { nameIn, pageSize } from '../../runtime/answers';
import { errorCode } from '../../runtime/errorCode';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useIsPlain } from '../../ui/look/useLook';
import { useCommand } from '../../ui/page/useCommand';
import { usePages } from '../../ui/page/usePages';
import { useRead } from '../../ui/page/useRead';
import { useWorkplace } from '../../ui/page/Workplace';
import { readPortions } from '../portions';
import type { Here } from './here';
import { readPointFacts, readRevoked } from './reads';

/** Which of the orders on a page are shown. */
export type OrderFilter = 'all' | 'new' | 'working';

/** What the home knows beyond the workplace: the business's orders, and what matters at the point. */
export function useHome() {
  const work = useWorkplace({ asks: true });
  const { key, context, session, business, businesses, point, pointId, points } = work;
  const { actor } = session;

  const inactiveMember = work.failure !== undefined && errorCode(work.failure) === 'business_membership_inactive';
  const revoked = useRead(key, session, inactiveMember && actor && (api => readRevoked(api, business, actor)));

  const bound = context?.trading_point_id;
  const [filter, filterOrders] = useKeyed<OrderFilter>(key, 'all');
  const orders = usePages(
    identity(key, bound),
    work,
    context && work.can('fulfillment_manage') && ((api, page) => readPortions(api, context, page)),
  );

  // The next order stands on the first page, whichever is turned to.
  const first = useRead(key, work, context && orders.previous && (api => readPortions(api, context, { limit: pageSize, offset: 0 })));

  const isPlain = useIsPlain();
  const facts = useRead(
    identity(key, pointId, point?.market_id),
    work,
    !isPlain && context && (!pointId || points.value) && (api => readPointFacts(api, context, pointId, point)),
  );

  const { market } = facts.value ?? {};
  const current: Here | undefined = context && {
    ...context,
    description: businesses.value?.find(({ id }) => id === business)?.description,
    operating_timezone: market?.venue_facts?.operating_timezone,
    ...(point && { trading_point_id: point.id, trading_point_label: point.label }),
  };
  const pointLabel = current && (current.trading_point_label || current.point_label || current.name);
  const command = useCommand(key, work, work.refresh);
  const failures = [work.failure, orders.failure, businesses.failure];
  return {
    work,
    current,
    /** Where that is, in a line: the market and the point. */
    place: [market && nameIn(market, work.language), pointLabel].filter(Boolean).join(' · '),
    revoked: revoked.value === true,
    orders,
    next: orders.previous ? first : orders,
    filter,
    filterOrders,
    facts,
    reload() {
      work.refresh();
      businesses.reload();
    },
    frame: {
      ...work.frame(command, orders),
      // Only a business that nothing is known of yet keeps a person waiting.
      busy: command.busy || work.loading,
      error: command.failure ?? failures.find(failure => failure !== undefined),
    },
  };
}

export type Home = ReturnType<typeof useHome>;
