import { useState } from 'react';
import { identity } from '../../base/ids';
import { access } from '../../runtime/access';
import { rows } from '../../runtime/bindings';
import { readContext } from '../../runtime/readContext';
import { isEntering } from '../../runtime/tolvarSession';
import { useForeground } from '../hooks/useForeground';
import { useOwner } from '../hooks/useOwner';
import { useLanguage } from '../words/language';
import type { FrameProps } from './Frame';
import { useFollowedContext } from './useBusinessSync';
import type { Command } from './useCommand';
import { useRead } from './useRead';
import { useTolvarSession } from './useTolvarSession';

type Reading = { readonly loading: boolean; readonly failure: unknown };

/**
 * What a screen of the back office stands on: who is at work in which business, with which rights, and whether what is
 * shown is current.
 *
 *     const desk = useBusinessDesk(initialBusiness);
 *     const { context, t } = desk;
 *     const staff = useRead(desk.key, desk, context && (api => api.staffPeople(context.business_id)));
 *     const command = useCommand(desk.key, desk, desk.refresh);
 *     return <BusinessFrame {...desk.frame(command, staff)} title={t('st.title')} back={onBack}>…</BusinessFrame>;
 */
export function useBusinessDesk(initialBusiness?: string, facility: string | null = null) {
  const owner = useOwner();
  const { t, language } = useLanguage();
  const inFront = useForeground();
  const session = useTolvarSession(owner, 'SELLER');
  const { actor, generation, active, hurry } = session;

  // A new round wakes every read of the screen, as a new entry does.
  const [round, setRound] = useState(0);
  const refresh = () => setRound(latest => latest + 1);
  const wake = { active, revision: session.revision + round, hurry };

  const person = identity(actor, generation);
  const businesses = useRead(person, wake, actor && (async api => rows(await api.businesses())));
  const [chosen, choose] = useState(initialBusiness);
  const isKept = initialBusiness !== undefined || businesses.value?.some(({ id }) => id === chosen);
  const business = isKept ? chosen : businesses.value?.[0]?.id;

  const key = identity(actor, generation, business);
  const read = useRead(key, wake, actor && business && (api => readContext(api, business, actor)));

  const { current: context, sync } = useFollowedContext(read.value, session, business, refresh, facility);

  /** What the page frame has to know, in one spread. */
  const frame = (command: Command, ...reads: readonly Reading[]) => {
    const all = [read, businesses, ...reads];
    return {
      t,
      readIdentity: key,
      watchProtocol: actor ? owner.watchProtocol : undefined,
      inactive: !inFront,
      busy: command.busy || isEntering(session) || all.some(({ loading }) => loading),
      error: command.failure ?? session.error ?? all.find(({ failure }) => failure !== undefined)?.failure,
      pending: command.pending,
      onReconcile: () => void command.settle(),
      onRetryOriginal: () => void command.retry(),
      onRefresh: refresh,
    } satisfies FrameProps;
  };

  return {
    ...wake,
    /** Whose data the screen shows, and of which business. */
    key,
    actor,
    t,
    language,
    businesses: businesses.value ?? [],
    business,
    choose,
    context,
    ...access(context ?? {}),
    sync,
    refresh,
    frame,
  };
}
