import { useEffect, useEffectEvent, useRef } from 'react';
import { identity } from '../base/ids';
import { monotonicNow } from '../platform/clock';
import type { Decision, WorkOffer } from '../runtime/records/workOffers';
import { useForeground } from '../ui/hooks/useForeground';
import { usePress } from '../ui/hooks/usePress';
import { useOfferMoment } from './useOfferMoment';
import { consentSignature, decisionOn, mayDecide, offerCountdown, type WorkOfferDecision } from './workOffer';

export type OfferAnswering = {
  offer: WorkOffer;
  actor: string;
  /** The host can take no answer now. */
  busy?: boolean;
  onDecision: (kind: Decision, decision: WorkOfferDecision) => void;
  /** The time on show has run out: the offer has to be read again. */
  onRefresh: () => void;
};

/** The seconds left to answer an offer, and what each answer's button does. For one offer only. */
export function useOfferAnswer({ offer, actor, busy = false, onDecision, onRefresh }: OfferAnswering) {
  const foreground = useForeground();
  const now = useOfferMoment(offer);
  const seconds = offerCountdown(offer, now);
  const press = usePress(identity(consentSignature(offer), offer.state, busy));
  const free = foreground && !busy;

  const ranOut = free && seconds === 0 && offer.is_current_generation && offer.actor_user_id === actor;
  const asked = useRef(false);
  const refresh = useEffectEvent(onRefresh);
  useEffect(() => {
    if (!ranOut || asked.current) return;
    asked.current = true;
    refresh();
  }, [ranOut]);

  return {
    seconds,
    answer: (kind: Decision) => ({
      disabled: !free || !mayDecide(offer, kind, actor, now),
      onPress: press(() => {
        if (free && mayDecide(offer, kind, actor, monotonicNow())) onDecision(kind, decisionOn(offer, kind));
      }),
    }),
  };
}

export type OfferAnswer = ReturnType<typeof useOfferAnswer>;
