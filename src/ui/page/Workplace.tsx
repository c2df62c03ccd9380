import { createContext, type PropsWithChildren, use, useLayoutEffect, useState } from 'react';
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { monotonicNow } from '../../platform/clock';
import { access } from '../../runtime/access';
import { readContext } from '../../runtime/readContext';
import { withClock } from '../../runtime/withClock';
import { readBusinesses, readPoints } from '../../runtime/workplace';
import { useBusinessCountry } from '../hooks/businessCountry';
import { useKeyed } from '../hooks/useKeyed';
import { accessLost } from '../words/recovery';
import { Presence, type Reading, usePresence } from './Presence';
import { useFollowedContext } from './useBusinessSync';
import { type Command, useRecorded } from './useCommand';
import { usePages } from './usePages';
import { useRead } from './useRead';

function useWork() {
  const present = usePresence();
  const { session, news, refresh } = present;
  const { actor } = session;
  const [asks, ask] = useState(true);
  const [warehouse, follow] = useState<string>();

  const territory = useBusinessCountry()?.scope;
  const placed = !territory || Boolean(territory.city);
  const there = identity(actor, territory?.epoch);
  const businesses = usePages(there, present, actor && placed && readBusinesses);
  // It may have brought another one, or given one another name.
  useRecorded(businesses.reload);
  const [chosen, choose] = useKeyed<string | undefined>(there, undefined);
  const business = chosen ?? (asks ? undefined : businesses.value?.[0]?.id);

  const key = identity(actor, business);
  const read = useRead(key, present, actor && business && (api => withClock(() => readContext(api, business, actor), monotonicNow)));
  const { answer: context, clock = Date.now } = read.value ?? {};
  const followed = useFollowedContext(context, session, business, () => news.wake(), warehouse);
  // Changes come all day: while one is taken in, nothing may move under the person's finger.
  const [sync, tell] = useState(followed);
  if (followed !== sync && followed?.state !== 'UPDATING') tell(followed);

  const bound = context?.trading_point_id;
  const points = usePages(identity(key, bound), present, context && ((api, page) => readPoints(api, context, page)));
  const pointId = bound || points.chosen[0]?.id;
  const point = points.value?.find(({ id }) => id === pointId) ?? points.chosen[0];
  const member = access(context ?? {}, point);

  /** What the page frame has to know of this place too. */
  const frame = (command: Command | undefined, ...reads: readonly Reading[]) => {
    const page = present.frame(command, ...(business ? [read, ...(context ? reads : [])] : [businesses]));
    const nowhere = !asks && !business && businesses.value ? 'scan.noBusiness' : undefined;
    return { ...page, readIdentity: key, error: page.error ?? nowhere };
  };

  return {
    ...present,
    /** For what a person reads and does for themselves: it needs no right in a business. */
    personal: present,
    /** Nothing can be read yet, or no longer: nobody knows the rights, or the server refused them. */
    rights: context ? undefined : accessLost(read.failure) ? ('refused' as const) : ('unread' as const),
    /** Whose data the screen shows, and of which business. */
    key,
    /** In which country and city that is. */
    territory,
    /** Whether the city is chosen in which businesses are looked for. */
    placed,
    /** A page of the businesses in which the person takes part. */
    businesses: {
      ...businesses,
      // Who isn't let in can't read them: nobody is to wait for that.
      failure: businesses.failure ?? session.error ?? undefined,
    },
    business: business ?? '',
    /** Chosen again, a business is read again. */
    choose: (id: string) => (id === business ? refresh() : choose(id)),
    /** The member's rights in the business, and its version; none before they are read, nor once they are refused. */
    context,
    ...member,
    loading: read.loading,
    failure: read.failure,
    sync,
    /** The points where the member may work. */
    points,
    /** The point where the person works: the one to which the member is limited, or the one chosen among the points. */
    point,
    pointId,
    /** The time that is written into the books: the server's, whatever the phone shows. */
    now: () => new Date(clock()).toISOString(),
    frame,
    ask,
    follow,
  };
}

export type Work = ReturnType<typeof useWork>;

const WorkplaceContext = createContext<Work | undefined>(undefined);

function Place({ children }: PropsWithChildren) {
  const work = useWork();
  return <WorkplaceContext value={work}>{children}</WorkplaceContext>;
}

/**
 * Where a seller works: who it is, in which business and at which point, with which rights, and whether that is still
 * so. It stands once above all screens, and what is chosen in it stays chosen from one to the next.
 */
export const Workplace = ({ children }: PropsWithChildren) => (
  <Presence part="SELLER">
    <Place>{children}</Place>
  </Presence>
);

/**
 * What a screen stands on. It adds its own reads and commands, and hands all of them to the page's frame:
 *
 *     const work = useWorkplace();
 *     const staff = useRead(work.key, work, api => api.staffPeople(work.business));
 *     const command = useCommand(work.key, work, work.refresh);
 *     return <BusinessFrame {...work.frame(command, staff)} title={work.t('st.title')} back={back}>…</BusinessFrame>;
 *
 * A screen that `asks` lets the person choose. The others take the first business while none is chosen.
 */
export function useWorkplace({ asks = false } = {}): Work {
  const work = use(WorkplaceContext);
  ensure(work, 'WORKPLACE_REQUIRED');
  const { ask } = work;
  useLayoutEffect(() => {
    ask(asks);
    return () => ask(true);
  }, [ask, asks]);
  return work;
}

/** Follows what changes in the warehouse on view, in place of the whole business. */
export function useFollowedWarehouse({ follow }: Work, id: string | undefined): void {
  useLayoutEffect(() => {
    follow(id);
    return () => follow(undefined);
  }, [follow, id]);
}
