import { useEffect, useEffectEvent, useState } from 'react';
import { deadline } from '../../base/deadline';
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { monotonicNow } from '../../platform/clock';
import type { TolvarAPI } from '../../runtime/api';
import { failureMessage, refusalStatus } from '../../runtime/failure';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useOwner } from '../../ui/hooks/useOwner';
import type { Present } from '../../ui/page/Presence';
import { useCommerceChanges } from '../../ui/page/useCommerceChanges';
import { useCursorPages } from '../../ui/page/usePages';
import type { Session } from '../../ui/page/useRead';

/** What the market says was asked for something else than it answers. */
export const elsewhere = 'TOLVAR_DISCOVERY_CONTEXT_CHANGED';

/** How the market is read, and the way to ask once more what was refused. */
export type Market = Session & {
  askAgain?(): void;
  /** What was asked for before this moment is old: nothing was heard of the market then. */
  readonly silentAt?: number | undefined;
};

/**
 * How what buyers see in a city is read: again whenever something in it has changed, and not at all once its people
 * may no longer see it. The one watcher of the market stands here.
 */
export function useMarket({ active, hurry, session, actor, revision: asked }: Present, country: string, city: string | undefined, isWatched: boolean): Market {
  const { api } = useOwner();
  const { generation, revision, error } = session;
  const [round, setRound] = useState(0);
  const [silentAt, fallSilent] = useState<number>();
  // Whatever was refused may be allowed again: it is asked for as often as all else.
  const [denied, deny] = useKeyed(identity(actor, city, asked), false);
  const watched = actor && city && generation !== null ? { projection: 'BUYER_PUBLIC' as const, actor, generation, country, city } : undefined;
  useCommerceChanges(
    api,
    watched,
    active && isWatched && !denied,
    () => setRound(latest => latest + 1),
    () => deny(true),
    () => fallSilent(monotonicNow()),
  );
  return {
    active,
    hurry,
    revision: revision + round,
    rights: denied ? 'refused' : undefined,
    askAgain: () => deny(false),
    // Whoever comes back to the app without a line watches nothing yet.
    silentAt: error ? Infinity : silentAt,
  };
}

type List = { readonly asked: number | undefined; readonly failure: unknown; reload(): void };

/** A list that says when the whole market was refused, and asks for it again with the rest. */
export function ofMarket<Found extends List>({ rights, askAgain, silentAt = -1 }: Market, list: Found) {
  const { asked } = list;
  const failure = list.failure ?? (rights && 'TOLVAR_AUTH_CHANGED');
  return {
    ...list,
    failure,
    /** Saved information: nothing can be bought by it. */
    stale: asked !== undefined && (failure !== undefined || asked <= silentAt),
    reload() {
      askAgain?.();
      list.reload();
    },
  };
}

/** A page of a list, and until when it counts. */
type Page = {
  readonly items: readonly object[];
  readonly generation?: string | null;
  readonly next_cursor?: string | null;
  readonly server_time?: string | null;
  readonly valid_until?: string | null;
  readonly state?: string | null;
  /** A stored copy that stands in for an answer. */
  readonly last_known?: boolean | null;
};

const moved = 'MARKET_LIST_MOVED';

/** Which page comes next, and of which list: one that has changed since has no such page. */
const markOf = ({ generation, next_cursor }: Page) => (next_cursor ? JSON.stringify([generation, next_cursor]) : undefined);

async function bound<Found extends Page>(mark: string, read: (cursor: string) => Promise<Found>): Promise<Found> {
  const [generation, cursor] = JSON.parse(mark) as [string, string];
  try {
    const page = await read(cursor);
    // A stored copy is no next page: that one comes once there is a line again.
    if (page.last_known) throw Object.assign(new Error('TOLVAR_CONNECTION_RECONCILE_REQUIRED'), { code: 'ERR_NETWORK' });
    ensure(page.generation === generation, moved);
    return page;
  } catch (failure) {
    if (refusalStatus(failure) === 409 || failureMessage(failure) === elsewhere) throw new Error(moved, { cause: failure });
    throw failure;
  }
}

/**
 * A list of the market, read a page at a time. All its pages belong to the generation of the first one: a re-read keeps
 * the page, and only when something else belongs to the list by now, it begins again. What is shown counts as long as
 * the server said, by the phone's steady clock.
 */
export function useMarketPages<Found extends Page>(
  key: string,
  session: Market,
  read: ((api: TolvarAPI, cursor?: string) => Promise<Found>) | false | '' | undefined,
  keeper?: Parameters<typeof useCursorPages>[4],
) {
  const pages = ofMarket(
    session,
    useCursorPages(
      key,
      session,
      read &&
        (async (api, { after }) => {
          const answer = after ? await bound(String(after), cursor => read(api, cursor)) : await read(api);
          return { ...answer, next_cursor: markOf(answer), page: after };
        }),
      undefined,
      keeper,
    ),
  );
  const { answer, asked = 0, failure } = pages;

  const begin = useEffectEvent(() => pages.look());
  const isLeft = failureMessage(failure) === moved;
  useEffect(() => {
    if (isLeft) begin();
  }, [isLeft]);

  const span = Date.parse(answer?.valid_until ?? '') - Date.parse(answer?.server_time ?? '');
  const [isOver, setOver] = useKeyed(identity(key, asked), false);
  const end = useEffectEvent((again: boolean) => {
    setOver(true);
    if (again) pages.reload();
  });
  useEffect(() => {
    if (Number.isNaN(span)) return undefined;
    const left = asked + span - monotonicNow();
    // What was over when it came is only asked for again by its reader.
    return deadline(monotonicNow, left, () => end(left > 0));
  }, [asked, span]);

  const isSaved = answer?.last_known === true || answer?.state === 'STALE_REFRESH_REQUIRED';
  return {
    ...pages,
    failure: isLeft ? undefined : failure,
    stale: answer !== undefined && (isOver || isSaved || (pages.stale && !isLeft)),
  };
}
