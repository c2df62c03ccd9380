import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { VisibilityReceipt } from '../runtime/records/workOffers';
import type { OfferStage } from '../runtime/runtime';
import { useForeground } from '../ui/hooks/useForeground';
import { useInView } from '../ui/page/mediaViewport';

export type SendReceipt = (stage: OfferStage) => Promise<VisibilityReceipt | undefined>;

/**
 * Tells the server that an offer reached the phone and, once it knows that, that it was on screen. What is given back
 * belongs to the view that shows the offer.
 */
export function useReceipts(send?: SendReceipt) {
  const foreground = useForeground();
  const { inView, ...place } = useInView(foreground && send !== undefined);
  const [delivered, setDelivered] = useState(false);
  const wasShown = useRef(false);
  const tell = useEffectEvent(async (stage: OfferStage) => send?.(stage));

  useEffect(() => {
    let here = true;
    tell('DELIVERED').then(
      answer => here && answer?.stage === 'DELIVERED' && setDelivered(true),
      () => undefined,
    );
    return () => void (here = false);
  }, []);

  useEffect(() => {
    if (!delivered || !inView || wasShown.current) return;
    wasShown.current = true;
    tell('SHOWN').catch(() => (wasShown.current = false));
  }, [delivered, inView]);

  return place;
}
