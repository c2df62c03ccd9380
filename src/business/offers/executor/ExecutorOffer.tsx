/*
 * Lays out an offer with its details first, and its answers only while the state is "OFFERED".
 */
import { Value } from '../../../ui/controls/Value';
import { languageFromT } from '../../../ui/words/language';
import { OfferAnswers, type OfferProps, OfferSheet } from '../offerParts';
import { useOfferAnswer } from '../useOfferAnswer';
import { ExecutorOfferDetails } from './ExecutorOfferDetails';

/** An offer to a courier or a market runner: what it pays and involves stands first. */
export function ExecutorOffer(card: OfferProps & { title: string }) {
  const { offer, t, onDetails } = card;
  const { state, family, venue_name, executor_detail: detail } = offer;
  const language = languageFromT(t);
  const answer = useOfferAnswer(card);
  const isOpen = state === 'OFFERED';
  // `onDetails` has to follow the spread, or the card's own handler would win and show while
  // answers are open. The venue is drawn separately only if it differs from the one in the
  // details, or those are missing.
  return (
    <OfferSheet {...card} language={language} onDetails={isOpen ? undefined : onDetails}>
      <ExecutorOfferDetails detail={detail} language={language} t={t} />
      {venue_name && venue_name !== detail?.venue_name && <Value title={t('tolvar.map.venue')} value={venue_name} />}
      {isOpen && <OfferAnswers {...answer} t={t} courier={family !== 'KARVO'} />}
    </OfferSheet>
  );
}
