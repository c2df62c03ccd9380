import { useState } from 'react';
import { identity } from '../../base/ids';
import { access } from '../../runtime/access';
import { errorCode } from '../../runtime/errorCode';
import { readContext } from '../../runtime/readContext';
import { useBusinessCountry } from '../../ui/hooks/businessCountry';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useOwner } from '../../ui/hooks/useOwner';
import { useBusinessVisual } from '../../ui/look/visual';
import { useFollowedContext } from '../../ui/page/useBusinessSync';
import { useRead } from '../../ui/page/useRead';
import { useTolvarSession } from '../../ui/page/useTolvarSession';
import { readBusinesses, readPointFacts, readPoints, readPortions, readRevoked } from './reads';
import type { Workplace } from './workplace';

/** Which of the orders on a page are shown. */
export type OrderFilter = 'all' | 'new' | 'working';

/** What the home knows of the person's businesses, of the one at hand, and of the point in it. */
export function useHome(initialBusiness: string | undefined) {
  const owner = useOwner();
  const session = useTolvarSession(owner, 'SELLER');
  const territory = useBusinessCountry()?.scope;
  const { actor } = session;
  const placed = !territory || Boolean(territory.city);

  const [listOffset, turnList] = useState(0);
  const businesses = useRead(identity(actor, listOffset), session, actor && placed && (api => readBusinesses(api, listOffset)));

  const [business, setBusiness] = useState(initialBusiness);
  const at = identity(actor, business);
  const context = useRead(at, session, actor && business && (api => readContext(api, business, actor)));
  const inactiveMember = context.failure !== undefined && errorCode(context.failure) === 'business_membership_inactive';
  const revoked = useRead(at, session, inactiveMember && actor && business && (api => readRevoked(api, business, actor)));

  const here = context.value;
  const member = access(here ?? {});
  const bound = here?.trading_point_id;
  const [orderOffset, turnOrders] = useKeyed(at, 0);
  const [orderFilter, filterOrders] = useKeyed<OrderFilter>(at, 'all');
  const orders = useRead(
    identity(at, bound, orderOffset),
    session,
    here && member.can('fulfillment_manage') && (api => readPortions(api, here, orderOffset)),
  );

  const detailed = useBusinessVisual() !== undefined;
  const points = useRead(identity(at, bound), session, detailed && here && (api => readPoints(api, here)));
  const [chosen, choosePoint] = useKeyed<string | undefined>(at, undefined);
  const pointId = bound || chosen;
  const point = points.value?.find(({ id }) => id === pointId);
  const facts = useRead(
    identity(at, pointId, point?.market_id),
    session,
    detailed && here && (!pointId || points.value) && (api => readPointFacts(api, here, pointId, point)),
  );

  const reads = [businesses, context, orders, points, facts];
  const reload = () => reads.forEach(read => read.reload());
  const { sync } = useFollowedContext(here, session, business, reload);

  const current: Workplace | undefined = here && {
    ...here,
    description: businesses.value?.find(({ id }) => id === here.business_id)?.description,
    operating_timezone: facts.value?.market?.venue_facts?.operating_timezone,
    ...(point && { trading_point_id: point.id, trading_point_label: point.label }),
  };
  const pointLabel = current && (current.trading_point_label || current.point_label || current.name);
  return {
    owner,
    session,
    territory,
    /** Whether the city is chosen in which businesses are looked for. */
    placed,
    businesses: {
      ...businesses,
      // Who isn't let in can't read them: nobody is to wait for that.
      failure: businesses.failure ?? session.error ?? undefined,
      offset: listOffset,
      turn: turnList,
    },
    business,
    /** Chosen again, a business is read again. */
    choose: (id: string) => (id === business ? reload() : setBusiness(id)),
    current,
    /** Where that is, in a line: the market and the point. */
    place: [facts.value?.market?.name, pointLabel].filter(Boolean).join(' · '),
    member,
    revoked: revoked.value === true,
    orders: { ...orders, offset: orderOffset, turn: turnOrders, filter: orderFilter, choose: filterOrders },
    points,
    point,
    choosePoint,
    facts,
    /** Nothing is known yet of the chosen business. */
    loading: context.loading,
    error: context.failure ?? orders.failure ?? businesses.failure ?? session.error,
    sync,
    reload,
  };
}

export type Home = ReturnType<typeof useHome>;
