import { identity } from '../base/ids';
import type { SellerPortion } from '../runtime/records/portions';
import type { Decision, WorkOffer } from '../runtime/records/workOffers';

/** What a person agreed to, or refused. */
export type WorkOfferDecision = {
  readonly generation: number;
  readonly reason: 'EXECUTOR_EXPLICIT_ACCEPT' | 'EXECUTOR_EXPLICIT_DECLINE';
};

export const decisionOn = ({ generation }: WorkOffer, kind: Decision): WorkOfferDecision => ({
  generation,
  reason: kind === 'accept' ? 'EXECUTOR_EXPLICIT_ACCEPT' : 'EXECUTOR_EXPLICIT_DECLINE',
});

export const offerKey = ({ id, generation }: WorkOffer): string => identity(id, generation);

/** Everything that a person consents to. Another text is another agreement, under the same key or not. */
export const consentSignature = (offer: WorkOffer): string =>
  identity(
    offer.id,
    offer.generation,
    offer.binding,
    offer.executor_detail,
    offer.policy_revision,
    offer.order_id,
    offer.group_id,
    offer.competition === true,
  );

const longestRoundTrip = 2000;

/**
 * The whole seconds left to answer, or none when they can't be known. The phone's date has no part in it: the server's
 * own time and deadline are compared, and what passed since is measured here, the way of the answer included.
 */
export function offerCountdown({ state, client_clock: clock, server_now, deadline }: WorkOffer, now: number): number | null {
  if (state !== 'OFFERED' || !clock) return null;
  const { received_monotonic_ms: received, round_trip_ms: way } = clock;
  const passed = now - received;
  const left = Date.parse(deadline) - Date.parse(server_now) - way - passed;
  const known = passed >= 0 && way >= 0 && way <= longestRoundTrip && Number.isFinite(left);
  return known ? Math.max(0, Math.ceil(left / 1000)) : null;
}

const isOpen = (offer: WorkOffer, actor: string): boolean =>
  offer.actor_user_id === actor &&
  offer.state === 'OFFERED' &&
  offer.is_current_generation === true &&
  Number.isInteger(offer.generation);

const hasAnswer = ({ can_accept, can_decline }: WorkOffer): boolean => can_accept === true || can_decline === true;

/** Whether an offer may be put before this person. */
export const currentPromptOffer = (offer: WorkOffer, actor: string, now: number): boolean =>
  isOpen(offer, actor) && hasAnswer(offer) && Boolean(offerCountdown(offer, now));

/** Whether an offer that is on show may stay: a slow answer leaves its time unknown, which doesn't end it. */
export const staysOpen = (offer: WorkOffer, actor: string, now: number): boolean =>
  isOpen(offer, actor) && hasAnswer(offer) && offerCountdown(offer, now) !== 0;

/** Whether this person may answer the offer in this way now. Terms without confirmed pay can't be agreed to or refused. */
export const mayDecide = (offer: WorkOffer, kind: Decision, actor: string, now: number): boolean =>
  isOpen(offer, actor) &&
  Boolean(offerCountdown(offer, now)) &&
  offer.executor_detail?.financial_consent_ready !== false &&
  offer[`can_${kind}`] === true;

/** Whether a portion is the very one that a seller is asked to prepare, and says what is in it. */
export function sellerTermsMatch(portion: SellerPortion | null | undefined, offer: WorkOffer): boolean {
  const { binding } = offer;
  const offered = portion?.work_offer;
  return (
    portion?.id === binding?.portion_id &&
    portion?.business_id === binding?.business_id &&
    portion?.order_revision === binding?.order_revision &&
    offered?.id === offer.id &&
    offered.generation === offer.generation &&
    offered.state === 'OFFERED' &&
    Boolean(portion?.lines?.length) &&
    !portion?.cashier_only
  );
}
