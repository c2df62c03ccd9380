import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import type { RuntimeContext } from '../../runtime/scope';
import { isEntering } from '../../runtime/tolvarSession';
import { useForeground } from '../hooks/useForeground';
import { useOwner } from '../hooks/useOwner';
import { useLanguage } from '../words/language';
import { ReadWakeContext } from './AutomaticRead';
import type { FrameProps } from './Frame';
import { Outcomes } from './OutcomeNotice';
import { keepAwake, ReadWake } from './readWake';
import { type Command, onOutcome, waysOut } from './useCommand';
import { settleDrafts } from './useDraft';
import { useTolvarSession } from './useTolvarSession';

/** What a page waits for, as `useRead` gives it. */
export type Reading = { readonly loading: boolean; readonly failure: unknown; readonly readAt?: number | undefined };

function usePresent(part: RuntimeContext) {
  const owner = useOwner();
  const { t, language } = useLanguage();
  const inFront = useForeground();
  const session = useTolvarSession(owner, part);
  const { actor, generation, active, hurry } = session;

  // A new round wakes every read of the screen, as a new entry does.
  const [round, setRound] = useState(0);
  const refresh = () => setRound(latest => latest + 1);

  const { watchProtocol, unfinished } = owner;
  useEffect(() => onOutcome(({ write, failure }) => settleDrafts(unfinished, write, failure === undefined)), [unfinished]);
  const [news] = useState(() => new ReadWake());
  // A renewed session has a line of its own. The return to the app is an entry, and reads by itself.
  useEffect(() => (generation === null ? undefined : keepAwake(news, watchProtocol, false)), [news, generation, watchProtocol]);
  useEffect(() => news.bind(() => setRound(latest => latest + 1), () => false), [news]);

  const key = identity(actor);

  /** What the page frame has to know, in one spread. A page whose parts have commands of their own has none here. */
  const frame = (command: Command | undefined, ...reads: readonly Reading[]) => {
    const unread = reads.find(({ failure }) => failure !== undefined);
    // Who isn't let in reads nothing anew.
    const old = unread ?? (session.error === null ? undefined : reads[0]);
    return {
      t,
      readIdentity: key,
      inactive: !inFront,
      busy: command?.busy || isEntering(session) || reads.some(({ loading }) => loading),
      error: command?.failure ?? session.error ?? unread?.failure,
      lastReadAt: old?.readAt,
      ...(command && waysOut(command)),
    } satisfies FrameProps;
  };

  return {
    /** Which part they take. */
    part,
    active,
    revision: session.revision + round,
    hurry,
    /** Whose data the screen shows. */
    key,
    session,
    actor: actor ?? '',
    t,
    language,
    /** Reads everything on the screen again. */
    refresh,
    news,
    frame,
  };
}

export type Present = ReturnType<typeof usePresent>;

const PresenceContext = createContext<Present | undefined>(undefined);

/**
 * Whoever takes part in the marketplace, on any of its sides: who it is, whether they may act at this moment, and what
 * the server has to tell them. It stands once above all their screens.
 */
export function Presence({ part, children }: PropsWithChildren<{ part: RuntimeContext }>) {
  const present = usePresent(part);
  return (
    <PresenceContext value={present}>
      <Outcomes actor={present.actor}>
        <ReadWakeContext value={present.news}>{children}</ReadWakeContext>
      </Outcomes>
    </PresenceContext>
  );
}

/** What a screen stands on that needs to know who is there, and nothing of a business. */
export function usePresence(): Present {
  const present = use(PresenceContext);
  ensure(present, 'PRESENCE_REQUIRED');
  return present;
}
