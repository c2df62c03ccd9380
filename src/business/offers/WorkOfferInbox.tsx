/*
 * Connects an offer inbox to the screen: the store reads offers while the host is active, and its
 * view is drawn in a prompt window with the card, the seller's goods and any trouble. Answers go
 * back to the store, and `onChanged` runs after each attempt, failed ones included, because the
 * store keeps failures in its view.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import { identity } from '../../base/ids';
import type { Owner } from '../../runtime/owner';
import type { TolvarSessionState } from '../../runtime/tolvarSession';
import { Notice } from '../../ui/controls/Notice';
import { useForeground } from '../../ui/hooks/useForeground';
import type { Translate } from '../../ui/words/language';
import { workText } from '../../ui/words/workText';
import { BusinessPortionProducts } from '../portions';
import { type ExecutorRole, executors } from './executors';
import { createOfferInbox } from './inbox';
import { OfferTrouble } from './OfferTrouble';
import { PromptWindow } from './PromptWindow';
import { WorkOfferCard } from './WorkOfferCard';

type Props = {
  owner: Owner;
  session: Pick<TolvarSessionState, 'actor' | 'generation' | 'active' | 'error'>;
  role: ExecutorRole;
  /** Names the host's view: under another one the offers are read anew. */
  scope: string;
  /** The host lets the inbox work. */
  enabled: boolean;
  /** The host can take no answer now; reading goes on. */
  disabled?: boolean;
  language: string;
  t: Translate;
  /** An answer was tried, whatever came of it. */
  onChanged: () => void;
};

/** Puts each offer of work before the person in time, wherever in the host they are. */
export function WorkOfferInbox(host: Props) {
  const { actor, generation, error } = host.session;
  // Compared with null, so a generation of 0 still gets its inbox. Returning null on denial
  // unmounts the inbox, which ends its watch.
  if (!actor || generation === null || error === 'tolvar.denied') return null;
  return (
    <Inbox key={identity(actor, generation, host.role, host.scope)} {...host} actor={actor} generation={generation} />
  );
}

function Inbox(host: Props & { actor: string; generation: number }) {
  const { owner, session, role, actor, generation, enabled, disabled, language, t, onChanged } = host;
  // Made once per mount with a fixed role, actor and generation; the key above brings a new store
  // when one of them changes.
  const [inbox] = useState(() => createOfferInbox(owner, role, actor, generation));
  const { offer, portion, standing, busy, trouble } = useSyncExternalStore(inbox.subscribe, inbox.current);
  const active = useForeground() && enabled && session.active;
  // The cleanup from `open` marks the view 'unread', so after a pause the card stays locked until
  // a fresh read succeeds.
  useEffect(() => (active ? inbox.open() : undefined), [inbox, active]);
  if (!offer) return null;

  const { readTerms, receipts } = executors[role];
  // Accepting waits until the goods were read back and match the offer. Declining doesn't wait:
  // only `can_accept` is overridden below.
  const mayAccept = offer.can_accept === true && (!readTerms || portion !== undefined);
  // Locks the trouble buttons too. `disabled` and a stale view lock only the card, so an open
  // write can still be settled then.
  const still = busy || !active;
  return (
    <PromptWindow
      closeLabel={workText(language, 'close')}
      closing={!busy}
      onClose={inbox.close}
      foot={
        trouble && (
          <OfferTrouble
            trouble={trouble}
            busy={still}
            onCheck={() => void inbox.check().then(onChanged)}
            onRepeat={() => void inbox.repeat().then(onChanged)}
            language={language}
            t={t}
          />
        )
      }
    >
      {standing === 'stale' && <Notice text={workText(language, 'stale')} />}
      {portion && <BusinessPortionProducts portion={portion} language={language} t={t} />}
      {readTerms && !portion && <Notice text={t('tolvar.loading')} />}
      <WorkOfferCard
        offer={{ ...offer, can_accept: mayAccept }}
        actor={actor}
        t={t}
        busy={still || disabled || standing !== 'current'}
        onDecision={kind => void inbox.decide(kind, offer).then(onChanged)}
        onRefresh={inbox.expire}
        onVisibility={receipts ? stage => owner.api.offerVisibility(receipts, offer.id, offer.generation, stage) : undefined}
      />
    </PromptWindow>
  );
}
