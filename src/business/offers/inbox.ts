import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { rounds } from '../../base/rounds';
import { signal } from '../../base/signal';
import { monotonicNow } from '../../platform/clock';
import type { Owner } from '../../runtime/owner';
import type { SellerPortion } from '../portions';
import { type ExecutorRole, executors } from './executors';
import { inTurn, seenOffers } from './hosts';
import {
  consentSignature,
  currentPromptOffer,
  type Decision,
  mayDecide,
  offerKey,
  sellerTermsMatch,
  staysOpen,
  type WorkOffer,
} from './workOffer';

/** Why an answer to an offer has not done what it should. */
export type Trouble = {
  readonly failure: unknown;
  /** A write may have reached the server all the same. Until that is known, no other can be sent. */
  readonly open: boolean;
};

export type InboxView = {
  /** The offer put before the person. */
  readonly offer?: WorkOffer;
  /** What the offer is about, once it was read back and is the very thing that the offer names. */
  readonly portion?: SellerPortion;
  /** Whether all this is what the server said last, is older because it can't be read, or has yet to be read. */
  readonly standing: 'current' | 'stale' | 'unread';
  /** An answer is on its way. */
  readonly busy: boolean;
  readonly trouble?: Trouble;
};

type Desk = Pick<Owner, 'api' | 'runtime' | 'authGeneration'>;

const readEvery = 5000;

/** Puts the work offered to one person before them, one offer at a time, and sends their answers. */
export function createOfferInbox(owner: Desk, role: ExecutorRole, actor: string, generation: number) {
  const { api, runtime, authGeneration } = owner;
  const executor = executors[role];
  const seen = seenOffers(runtime, identity(actor, generation, role));
  const changed = signal();
  let view: InboxView = { standing: 'unread', busy: false };
  let watch: ReturnType<typeof rounds> | undefined;

  function show(change: Partial<InboxView>) {
    view = { ...view, ...change };
    changed.notify();
  }

  /** An offer stays on show while it can be answered, or while there is something to say of it. */
  function choose(offers: readonly WorkOffer[]): Partial<InboxView> {
    const now = monotonicNow();
    const { offer: shown, portion, busy, trouble } = view;
    const listed = shown && offers.find(offer => offerKey(offer) === offerKey(shown));
    if (listed && staysOpen(listed, actor, now)) {
      const same = consentSignature(listed) === consentSignature(shown);
      return { offer: listed, portion: same ? portion : undefined };
    }
    if (shown && (busy || trouble)) return { offer: { ...shown, ...listed, can_accept: false, can_decline: false } };
    const offer = offers.find(each => currentPromptOffer(each, actor, now) && !seen.has(offerKey(each)));
    if (offer) seen.add(offerKey(offer));
    return { offer, portion: undefined };
  }

  async function readOffers(isOver: () => boolean) {
    const scope = runtime.current();
    const acts = scope?.actor === actor && scope.authGeneration === generation && scope.context === role;
    if (!acts || authGeneration() !== generation) return;
    try {
      const offers = await executor.read(api);
      const settled = view.trouble?.open && !(await api.pending());
      if (isOver()) return;
      if (settled) show({ trouble: undefined });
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
    const same = view.offer && consentSignature(view.offer) === consentSignature(offer);
    if (same && sellerTermsMatch(terms, offer)) show({ portion: terms });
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
    show({ offer: undefined, portion: undefined, trouble: undefined });
    watch?.now();
  }

  /** Takes one step at a time for the person. When it fails, the offer stays and says why. */
  async function attempt(step: () => Promise<unknown>) {
    if (view.busy) return;
    show({ busy: true, trouble: undefined });
    try {
      await step();
    } catch (failure) {
      const open = await api.pending().then(Boolean, () => true);
      show({ trouble: { failure, open } });
    }
    show({ busy: false });
    watch?.now();
  }

  return {
    subscribe: changed.subscribe,
    current: () => view,
    /** Watches for offers until the result is called. Of all who do so for one runtime, one is at work. */
    open: () => inTurn(runtime, begin),
    close,

    /** The time of the offer on show has run out. */
    expire: () => (view.trouble ? watch?.now() : close()),

    /** Sends an answer to the offer as it was drawn, and nothing if that has changed. */
    decide: (kind: Decision, drawn: WorkOffer) =>
      attempt(async () => {
        ensure(!(await api.pending()), 'TOLVAR_UNKNOWN_RESULT_RECONCILE_REQUIRED');
        const { offer, portion, standing } = view;
        const same = offer && standing === 'current' && consentSignature(offer) === consentSignature(drawn);
        const read = kind === 'decline' || !executor.readTerms || portion;
        ensure(same && read && mayDecide(offer, kind, actor, monotonicNow()), 'TOLVAR_WORK_OFFER_REVISION_CHANGED');
        await executor.decide(api, offer, kind);
        close();
      }),

    /** Asks what became of the write that is open. */
    check: () => attempt(api.reconcile),
    /** Sends that write once more. */
    repeat: () => attempt(api.retryLifecycleOriginal),
  };
}
