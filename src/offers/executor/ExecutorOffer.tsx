import { useWorkVisual } from '../../ui/look/work';
import { languageFromT } from '../../ui/words/language';
import { Fact, OfferAnswers, type OfferProps, OfferSheet } from '../offerParts';
import { useOfferAnswer } from '../useOfferAnswer';
import { ExecutorOfferDetails } from './ExecutorOfferDetails';
import { OfferAtWork } from './OfferAtWork';

/** An offer to a courier or a market runner: what it pays and involves stands first. */
export function ExecutorOffer(card: OfferProps & { title: string }) {
  const { offer, t, onDetails } = card;
  const { state, family, venue_name, executor_detail: detail } = offer;
  const work = useWorkVisual();
  const answer = useOfferAnswer(card);
  const acceptOnly = family !== 'KARVO';
  if (work) return <OfferAtWork {...card} answer={answer} acceptOnly={acceptOnly} language={work.language} />;

  const language = languageFromT(t);
  return (
    <OfferSheet {...card} language={language} onDetails={state === 'OFFERED' ? undefined : onDetails}>
      <ExecutorOfferDetails detail={detail} language={language} t={t} />
      <Fact title={t('tolvar.map.venue')} value={venue_name === detail?.venue_name ? null : venue_name} />
      <OfferAnswers {...answer} state={state} t={t} acceptOnly={acceptOnly} />
    </OfferSheet>
  );
}
