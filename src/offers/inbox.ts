import { ensure } from '../base/failure';
import { identity } from '../base/ids';
import type { Json } from '../base/json';
import { rounds } from '../base/rounds';
import { signal } from '../base/signal';
import { monotonicNow } from '../platform/clock';
import type { Owner } from '../runtime/owner';
import type { SellerPortion } from '../runtime/records/portions';
import type { Decision, WorkOffer } from '../runtime/records/workOffers';
import { type ExecutorRole, executors } from './executors';
import { inTurn, seenOffers } from './hosts';
import { consentSignature, currentPromptOffer, mayDecide, offerKey, sellerTermsMatch, staysOpen } from './workOffer';

type InboxView = {
  /** The offer put before the person. */
  readonly offer?: WorkOffer;
  /** What the offer is about, if that was read back and is the very thing that the offer names; null if it isn't. */
  readonly portion?: SellerPortion | null;
  /** Whether all this is what the server said last, is older because it can't be read, or has yet to be read. */
  readonly standing: 'current' | 'stale' | 'unread';
};

type Desk = Pick<Owner, 'api' | 'runtime' | 'authGeneration' | 'mobileSessionScope'>;

const readEvery = 5000;

/** Puts the work offered to one person before them, one offer at a time. It goes on in a session that was renewed. */
export function createOfferInbox(owner: Desk, role: ExecutorRole, actor: string) {
  const { api, runtime, authGeneration, mobileSessionScope } = owner;
  const executor = executors[role];
  const seen = seenOffers(runtime, identity(mobileSessionScope(), actor, role));
  const changed = signal();
  let view: InboxView = { standing: 'unread' };
  let held = false;
  let watch: ReturnType<typeof rounds> | undefined;

  function show(change: Partial<InboxView>) {
    view = { ...view, ...change };
    changed.notify();
  }

  /** An offer stays on show while it can be answered, and while it is held. */
  function choose(offers: readonly WorkOffer[]): Partial<InboxView> {
    const now = monotonicNow();
    const { offer: shown, portion } = view;
    const listed = shown && offers.find(offer => offerKey(offer) === offerKey(shown));
    if (listed && staysOpen(listed, actor, now)) {
      const same = consentSignature(listed) === consentSignature(shown);
      return { offer: listed, portion: same ? portion : undefined };
    }
    if (shown && held) return { offer: { ...shown, ...listed, can_accept: false, can_decline: false } };
    const offer = offers.find(each => currentPromptOffer(each, actor, now) && !seen.has(offerKey(each)));
    if (offer) seen.add(offerKey(offer));
    return { offer, portion: undefined };
  }

  async function readOffers(isOver: () => boolean) {
    const scope = runtime.current();
    if (scope?.actor !== actor || scope.context !== role || scope.authGeneration !== authGeneration()) return;
    try {
      const offers = await executor.read(api);
      if (isOver()) return;
      show({ ...choose(offers.filter(offer => offer.actor_user_id === actor)), standing: 'current' });
      void readTerms();
    } catch {
      if (!isOver()) show({ standing: 'stale' });
    }
  }

  /** Asked after each good read, until the answer is the very thing that the offer names. */
  async function readTerms() {
    const { offer, portion } = view;
    if (!offer || portion || !executor.readTerms) return;
    const terms = await executor.readTerms(api, offer).catch(() => undefined);
    const due = view.offer && !view.portion && consentSignature(view.offer) === consentSignature(offer);
    if (due) show({ portion: terms && sellerTermsMatch(terms, offer) ? terms : null });
  }

  function begin() {
    let over = false;
    const own = rounds(readEvery, () => readOffers(() => over));
    watch = own;
    return () => {
      over = true;
      own.end();
      // A phone's clock may stand still while it sleeps: what is left of an offer has to be heard anew.
      show({ standing: 'unread', offer: view.offer && { ...view.offer, client_clock: undefined } });
    };
  }

  function close() {
    held = false;
    show({ offer: undefined, portion: undefined });
    watch?.now();
  }

  return {
    subscribe: changed.subscribe,
    current: () => view,
    /** Watches for offers until the result is called. Of all who do so for one runtime, one is at work. */
    open: () => inTurn(runtime, begin),
    /** Reads the offers without waiting for the next time. */
    refresh: () => watch?.now(),
    /** Keeps the offer on show, whatever becomes of it: something is being done with it, or has to be said of it. */
    hold: (keep: boolean) => void (held = keep),
    close,

    /** The time of the offer on show has run out. */
    expire: () => (held ? watch?.now() : close()),

    /** Sends an answer to the offer as it was drawn, and nothing if that has changed. */
    async decide(kind: Decision, drawn: WorkOffer, courierContext?: Json): Promise<void> {
      const { offer, portion, standing } = view;
      const same = offer && standing === 'current' && consentSignature(offer) === consentSignature(drawn);
      const wasRead = kind === 'decline' || !executor.readTerms || portion;
      ensure(same && wasRead && mayDecide(offer, kind, actor, monotonicNow()), 'TOLVAR_WORK_OFFER_REVISION_CHANGED');
      await executor.decide(api, offer, kind, courierContext);
    },
  };
}
