/*
 * Connects a store of offers with a window that asks the person to decide on the current one. The
 * store is open while the app is in front, the host enables it and the session is active.
 * Decisions go through useCommand, whose state disables the card, holds the store and fills the
 * foot of the window. After a decision, a settling or a retry, the store is read again and the
 * host is told.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import { identity } from '../base/ids';
import type { Json } from '../base/json';
import type { Owner } from '../runtime/owner';
import type { TolvarSessionState } from '../runtime/tolvarSession';
import { Notice } from '../ui/controls/Notice';
import { useForeground } from '../ui/hooks/useForeground';
import { useCommand } from '../ui/page/useCommand';
import type { Translate } from '../ui/words/language';
import { workText } from '../ui/words/workText';
import { BusinessPortionProducts } from '../ui/business/PortionProducts';
import { type ExecutorRole, executors } from './executors';
import { createOfferInbox } from './inbox';
import { OfferTrouble } from './OfferTrouble';
import { PromptWindow } from './PromptWindow';
import { type OfferContent, WorkOfferCard } from './WorkOfferCard';
import { offerKey } from './workOffer';

type Props = {
  owner: Owner;
  session: Pick<TolvarSessionState, 'actor' | 'active' | 'revision' | 'error' | 'hurry'>;
  role: ExecutorRole;
  Content?: OfferContent;
  /** Names the host's view: under another one the offers are read anew. */
  scope: string;
  /** The host lets the inbox work. */
  enabled: boolean;
  /** The host can take no answer now; reading goes on. */
  disabled?: boolean;
  /** The context in which a courier works, and decides. */
  courierContext?: Json;
  language: string;
  t: Translate;
  /** An answer was tried, whatever came of it. */
  onChanged: () => void;
};

/** Puts each offer of work before the person in time, wherever in the host they are. */
export function WorkOfferInbox(host: Props) {
  const { actor, error } = host.session;
  // Without an actor, or once access was denied, the inner component isn't mounted, so no store
  // exists.
  if (!actor || error === 'tolvar.denied') return null;
  // The store is made once per mount for its actor and role. The key therefore mounts a new one
  // when either changes, or the scope.
  return <Inbox key={identity(actor, host.role, host.scope)} {...host} actor={actor} />;
}

function Inbox(host: Props & { actor: string }) {
  const { owner, session, role, actor, enabled, disabled, courierContext, language, t, onChanged, Content } = host;
  const [inbox] = useState(() => createOfferInbox(owner, role, actor));
  const { offer, portion, standing } = useSyncExternalStore(inbox.subscribe, inbox.current);
  const active = useForeground() && enabled && session.active;
  // What open() returns serves as the cleanup, so it runs when the inbox becomes inactive or is
  // unmounted.
  useEffect(() => (active ? inbox.open() : undefined), [inbox, active]);

  // The command belongs to the offer on show. The hook has to run without an offer too, under an
  // empty key, because hooks can't follow an early return.
  const command = useCommand(offer ? offerKey(offer) : '', { ...session, active });
  const { busy, failure, pending, isLost } = command;
  // A failure goes on holding the inbox after the command has ended, so it doesn't depend on busy
  // alone.
  const held = busy || failure !== undefined;
  useEffect(() => inbox.hold(held), [inbox, held]);
  if (!offer) return null;

  // The store is refreshed first, then the host hears of it, whether the answer was run, retried
  // or settled.
  const ended = () => {
    inbox.refresh();
    onChanged();
  };
  const { readTerms, receipts } = executors[role];
  // A missing can_accept counts as no. Where the role reads terms, the portion must be there as
  // well: undefined shows the loading text, null the recovery text, and both keep accepting off.
  const mayAccept = offer.can_accept === true && (!readTerms || Boolean(portion));
  // Closing is blocked just while a command is busy. The card is stricter: a pending write, an
  // inactive inbox or a standing other than current disable its answers too. Retrying and settling
  // need an active inbox, but not a current standing.
  return (
    <PromptWindow
      title={t('tolvar.work.remaining')}
      closeLabel={busy ? t('tolvar.loading') : workText(language, 'close')}
      closing={!busy}
      onClose={inbox.close}
      foot={
        <OfferTrouble
          {...{ failure, pending, isLost }}
          busy={busy || !active}
          onSettle={() => void command.settle().then(ended)}
          onRetry={() => void command.retry().then(ended)}
        />
      }
    >
      {standing === 'stale' && <Notice text={workText(language, 'stale')} />}
      {portion && <BusinessPortionProducts portion={portion} language={language} t={t} />}
      {readTerms && !portion && <Notice tone={portion === null ? 'problem' : undefined} text={t(portion === null ? 'tolvar.recovery' : 'tolvar.loading')} />}
      <WorkOfferCard
        Content={Content}
        offer={{ ...offer, can_accept: mayAccept }}
        actor={actor}
        t={t}
        busy={busy || pending || disabled || !active || standing !== 'current'}
        onDecision={kind => void command.run(() => inbox.decide(kind, offer, courierContext), inbox.close).then(ended)}
        onRefresh={inbox.expire}
        onVisibility={receipts ? stage => owner.api.offerVisibility(receipts, offer.id, offer.generation, stage) : undefined}
      />
    </PromptWindow>
  );
}
