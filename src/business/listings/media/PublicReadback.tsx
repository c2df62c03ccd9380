/*
 * Shows a seller the public card of an offer, but only after the answer has been matched against
 * the seller's own record and the expected place. Publication, a complete scope and `enabled`
 * decide whether there is a key to read by; visibility only pauses the reading. A late or
 * differing answer fails the read, and without a value a notice gives the reason.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ensure } from '../../../base/failure';
import { identity as identityOf } from '../../../base/ids';
import { useOwner } from '../../../ui/hooks/useOwner';
import { useTimedRead } from '../../../ui/hooks/useTimedRead';
import { b } from '../../../ui/look/business';
import { PublicOfferCard } from '../../../ui/media/PublicOfferCard';
import { AutomaticRead } from '../../../ui/page/AutomaticRead';
import { VisibleMedia } from '../../../ui/page/mediaViewport';
import { ZunaText } from '../../../ui/tokens/ZunaText';
import { businessCopy } from '../../../ui/words/labels';
import { useLanguage } from '../../../ui/words/language';
import type { SellerOffer } from '../../../runtime/records/offers';
import { exactPublicOffer, isAhead, isPublished, type PublicOfferScope } from './exactPublicOffer';

/** A read without an answer by then counts as failed. */
const patience = 8000;

/**
 * It can only reject, so in a race it limits the wait. After an answer in time the timer still
 * fires, but the race has already handled that rejection.
 */
const late = () => new Promise<never>((_, reject) => setTimeout(reject, patience, new Error('SELLER_PUBLIC_OFFER_LATE')));

type Props = {
  offer: SellerOffer;
  /** Where buyers are expected to find it. */
  scope: PublicOfferScope;
  /** Whose preview it is. */
  identity: string;
  enabled: boolean;
  /** The seller's own words, shown where there is no public card, or where it says something older. */
  privateFallback?: ReactNode;
};

/** An offer as buyers see it: read back from the marketplace, never taken from the seller's own record. */
export const SellerPublicPreview = ({ enabled, ...preview }: Props) => (
  <VisibleMedia enabled={enabled}>
    {visible => <PublicReadback {...preview} enabled={enabled} visible={visible} />}
  </VisibleMedia>
);

export function PublicReadback({
  offer,
  scope,
  identity,
  enabled,
  visible = true,
  privateFallback,
}: Props & { visible?: boolean }) {
  const { language } = useLanguage();
  const { api } = useOwner();
  const published = isPublished(offer);
  // `publicScope` turns a missing point into an empty string, so an offer that is only prepared
  // for a market counts as not placed.
  const placed = Object.values(scope).every(Boolean);
  const { id, current_revision, published_revision, status } = offer;
  // Both revisions and the status are part of the key: publishing revision 5 over 4 gives a new
  // key although the offer's id stays the same.
  const key = identityOf(identity, scope, id, current_revision, published_revision, status);
  const reads = enabled && published && placed;
  const { state, value, reading, again } = useTimedRead(
    reads ? key : undefined,
    async () => {
      const shown = await Promise.race([api.offer(id), late()]);
      // Checked inside the read, so that a card of another place or revision becomes a failure and
      // never a value to show.
      ensure(exactPublicOffer(shown, offer, scope), 'SELLER_PUBLIC_SCOPE_CHANGED');
      return { value: shown, from: shown.server_time, until: shown.next_validity_boundary };
    },
    { paused: !visible },
  );

  // The order matters. A draft is named as such before anything else, and a hidden preview that is
  // still loading is deferred, while one that has failed says so even when hidden. An incomplete
  // scope is unavailable whatever the state, since nothing was asked.
  function whyNot() {
    if (!published) return 'unpublished';
    if (!enabled || (!visible && state === 'loading')) return 'deferred';
    return placed && state !== 'failed' ? state : 'unavailable';
  }
  const say = (text: string) => businessCopy(language, text);
  // With revision 5 written over a published 4, the card and the seller's own words stand
  // together, the latter labelled as a draft. With equal revisions those words only fill in for a
  // missing card.
  return (
    <View style={styles.block}>
      {value && (
        <PublicOfferCard
          row
          rowImageSize={60}
          presentation="seller-row"
          source={value}
          scopeKey={key}
          enabled={enabled}
        />
      )}
      {privateFallback && (!value || isAhead(offer)) && (
        <>
          <ZunaText style={b.label}>{say(published && !isAhead(offer) ? 'privateOnly' : 'privateDraft')}</ZunaText>
          {privateFallback}
        </>
      )}
      {!value && <ZunaText style={b.notice}>{say(`preview.${whyNot()}`)}</ZunaText>}
      <AutomaticRead onRead={again} blocked={!reads || !visible || reading} />
    </View>
  );
}

const styles = StyleSheet.create({ block: { gap: 4 } });
