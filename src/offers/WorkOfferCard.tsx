/*
 * Draws one offer under a title that follows from its family, and leaves the body to a content
 * component, the seller's unless another is given. The card first makes sure that the offer
 * belongs to the actor; the content then takes its answer state from useOfferAnswer and lays out
 * facts and buttons.
 */
import type { ComponentType } from 'react';
import { Card } from '../ui/controls/Card';
import { Notice } from '../ui/controls/Notice';
import { languageFromT, type TextKey } from '../ui/words/language';
import { Fact, OfferAnswers, type OfferProps, OfferSheet } from './offerParts';
import { useOfferAnswer } from './useOfferAnswer';
import { offerKey } from './workOffer';

/**
 * A family that isn't listed, or is absent, gets the courier's title.
 */
const titles: Readonly<Record<string, TextKey>> = {
  MERCHANT_FULFILLMENT_STAFF: 'tolvar.work.employee',
  SELLER: 'tolvar.work.business',
  KARVO: 'tolvar.work.karvo',
};

export type OfferContent = ComponentType<OfferProps & { title: string }>;

/** One offer of work, with the time left to answer it. What couriers and market runners read in theirs is given by their side. */
export function WorkOfferCard({ Content = SellerOffer, ...card }: OfferProps & { Content?: OfferContent | undefined }) {
  const { offer, actor, t } = card;
  const title = t(titles[offer.family ?? ''] ?? 'tolvar.work.courier');
  // Decided before any content is mounted, so the seller's answer hook doesn't run for a foreign
  // offer.
  if (offer.actor_user_id !== actor) {
    return (
      <Card title={title}>
        <Notice text={t('tolvar.work.oldGeneration')} />
      </Card>
    );
  }
  // The key mounts the content anew for another offer, so no state of the previous answer is
  // carried over.
  return <Content key={offerKey(offer)} {...card} title={title} />;
}

function SellerOffer(card: OfferProps & { title: string }) {
  const { offer, t } = card;
  const answer = useOfferAnswer(card);
  return (
    <OfferSheet {...card} language={languageFromT(t)}>
      <Fact title={t('tolvar.order')} value={offer.order_number} />
      <Fact title={t('tolvar.map.venue')} value={offer.venue_name} />
      <OfferAnswers {...answer} state={offer.state} t={t} />
    </OfferSheet>
  );
}
