import { createContext, type PropsWithChildren, use, useEffect, useLayoutEffect, useState } from 'react';
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { monotonicNow } from '../../platform/clock';
import { access } from '../../runtime/access';
import { readContext } from '../../runtime/readContext';
import type { RuntimeContext } from '../../runtime/scope';
import { isEntering } from '../../runtime/tolvarSession';
import { withClock } from '../../runtime/withClock';
import { readBusinesses, readPoints } from '../../runtime/workplace';
import { useBusinessCountry } from '../hooks/businessCountry';
import { useForeground } from '../hooks/useForeground';
import { useKeyed } from '../hooks/useKeyed';
import { useOwner } from '../hooks/useOwner';
import { useLanguage } from '../words/language';
import { accessLost } from '../words/recovery';
import type { FrameProps } from './Frame';
import { ReadWakeContext } from './AutomaticRead';
import { keepAwake, ReadWake } from './readWake';
import { useFollowedContext } from './useBusinessSync';
import { type Command, waysOut } from './useCommand';
import { usePages } from './usePages';
import { useRead } from './useRead';
import { useTolvarSession } from './useTolvarSession';

/** What one screen wants otherwise than the others. */
type Wants = {
  /** Lets the person choose. The other screens take the first business while none is chosen. */
  readonly asks?: boolean;
  /** Follows what changes in this warehouse, in place of the whole business. */
  readonly facility?: string | null;
};

type Reading = { readonly loading: boolean; readonly failure: unknown };

function useWork(part: RuntimeContext) {
  const owner = useOwner();
  const { t, language } = useLanguage();
  const inFront = useForeground();
  const session = useTolvarSession(owner, part);
  const { actor, generation, active, hurry } = session;
  const [{ asks, facility }, want] = useState<Wants>({ asks: true });

  // A new round wakes every read of the screen, as a new entry does.
  const [round, setRound] = useState(0);
  const refresh = () => setRound(latest => latest + 1);
  const wake = { active, revision: session.revision + round, hurry };

  const { watchProtocol } = owner;
  const known = actor !== null;
  const [news] = useState(() => new ReadWake());
  // The return to the app is an entry, and reads by itself.
  useEffect(() => (known ? keepAwake(news, watchProtocol, false) : undefined), [news, known, watchProtocol]);
  useEffect(() => news.bind(() => setRound(latest => latest + 1), () => false), [news]);

  const [unfinished] = useState(() => new Map<string, unknown>());

  const territory = useBusinessCountry()?.scope;
  const placed = !territory || Boolean(territory.city);
  const there = identity(actor, generation, territory?.epoch);
  const businesses = usePages(there, session, actor && placed && readBusinesses);
  const [chosen, choose] = useKeyed<string | undefined>(there, undefined);
  const business = chosen ?? (asks ? undefined : businesses.value?.[0]?.id);

  const key = identity(actor, generation, business);
  const read = useRead(key, wake, actor && business && (api => withClock(() => readContext(api, business, actor), monotonicNow)));
  const { answer: context, clock = Date.now } = read.value ?? {};
  const sync = useFollowedContext(context, session, business, () => news.wake(), facility);

  const bound = context?.trading_point_id;
  const points = usePages(identity(key, bound), wake, context && ((api, page) => readPoints(api, context, page)));
  const pointId = bound || points.chosen[0]?.id;
  const point = points.value?.find(({ id }) => id === pointId) ?? points.chosen[0];
  const member = access(context ?? {}, point);

  /** What the page frame has to know, in one spread. A page whose parts have commands of their own has none here. */
  const frame = (command: Command | undefined, ...reads: readonly Reading[]) => {
    const reading = business ? [read, ...(context ? reads : [])] : [businesses];
    const nowhere = !asks && !business && businesses.value ? 'scan.noBusiness' : undefined;
    return {
      t,
      readIdentity: key,
      inactive: !inFront,
      busy: command?.busy || isEntering(session) || reading.some(({ loading }) => loading),
      error: command?.failure ?? session.error ?? reading.find(({ failure }) => failure !== undefined)?.failure ?? nowhere,
      refused: command?.failure !== undefined,
      ...(command && waysOut(command)),
    } satisfies FrameProps;
  };

  return {
    ...wake,
    /** For what a person reads and does for themselves: it needs no right in a business. */
    personal: wake,
    /** Nothing can be read yet, or no longer: nobody knows the rights, or the server refused them. */
    rights: context ? undefined : accessLost(read.failure) ? ('refused' as const) : ('unread' as const),
    /** Whose data the screen shows, and of which business. */
    key,
    session,
    actor: actor ?? '',
    /** In which country and city that is. */
    territory,
    t,
    language,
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
    /** What was begun on screens that are closed now. */
    unfinished,
    /** Reads everything on the screen again. */
    refresh,
    news,
    frame,
    want,
  };
}

export type Work = ReturnType<typeof useWork>;

const WorkplaceContext = createContext<Work | undefined>(undefined);

/**
 * Where a person works: who it is, in which business and at which point, with which rights, and whether that is still
 * so. It stands once above all screens, and what is chosen in it stays chosen from one to the next.
 */
export function Workplace({ part = 'SELLER', children }: PropsWithChildren<{ part?: RuntimeContext }>) {
  const work = useWork(part);
  return (
    <WorkplaceContext value={work}>
      <ReadWakeContext value={work.news}>{children}</ReadWakeContext>
    </WorkplaceContext>
  );
}

/**
 * What a screen stands on. It adds its own reads and commands, and hands all of them to the page's frame:
 *
 *     const work = useWorkplace();
 *     const staff = useRead(work.key, work, api => api.staffPeople(work.business));
 *     const command = useCommand(work.key, work, work.refresh);
 *     return <BusinessFrame {...work.frame(command, staff)} title={work.t('st.title')} back={back}>…</BusinessFrame>;
 */
export function useWorkplace({ asks = false, facility = null }: Wants = {}): Work {
  const work = use(WorkplaceContext);
  ensure(work, 'WORKPLACE_REQUIRED');
  const { want } = work;
  useLayoutEffect(() => {
    want({ asks, facility });
    return () => want({ asks: true });
  }, [want, asks, facility]);
  return work;
}
