import { View } from 'react-native';
import { identity } from '../../base/ids';
import type { Language } from '../../base/texts';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { BuyerShoppingContext } from '../../ui/look/preview';
import { WorkPrimaryAction } from '../../ui/page/WorkPrimaryAction';
import { workCorrectionText } from '../../ui/words/workCorrectionText';
import { Fact, type OfferProps, OfferSheet, OfferTime } from '../offerParts';
import type { OfferAnswer } from '../useOfferAnswer';
import { useReceipts } from '../useReceipts';
import { ExecutorOfferDetails } from './ExecutorOfferDetails';

type Props = OfferProps & { title: string; language: Language; answer: OfferAnswer; acceptOnly: boolean };

/** The same offer as the family's work app shows it: in brief, with the answer at the foot of its page. */
export function OfferAtWork(card: Props) {
  const { offer, actor, language, t } = card;
  const { state, venue_name, executor_detail: detail } = offer;
  const terms = { detail, language, t, compact: true, scope: identity(actor, offer.id, offer.generation) };
  if (state === 'OFFERED') return <OpenOffer {...card} terms={terms} />;
  return (
    <OfferSheet {...card}>
      {state === 'ACCEPTED' ? (
        <DetailDisclosure title={workCorrectionText(language, 'offerTerms')} identity={terms.scope} keepMounted={false}>
          <ExecutorOfferDetails {...terms} />
          <Notice text={t('tolvar.work.acceptedDuty')} />
        </DetailDisclosure>
      ) : (
        <ExecutorOfferDetails {...terms} />
      )}
      <Fact title={t('tolvar.map.venue')} value={venue_name === detail?.venue_name ? null : venue_name} />
    </OfferSheet>
  );
}

type Terms = Parameters<typeof ExecutorOfferDetails>[0];

function OpenOffer({ offer, actor, answer: { seconds, answer }, acceptOnly, language, t, onVisibility, terms }: Props & { terms: Terms }) {
  const { view, onLayout } = useReceipts(onVisibility);
  const { id, generation, state, executor_detail, blockers = [] } = offer;
  const answers = (
    <>
      <WorkPrimaryAction intent={identity('accept', actor, id, generation, state, executor_detail)}>
        <Button title={t('tolvar.work.accept')} {...answer('accept')} />
      </WorkPrimaryAction>
      {!acceptOnly && <Button secondary title={t('tolvar.work.decline')} {...answer('decline')} />}
    </>
  );
  return (
    <BuyerShoppingContext value={language}>
      <View ref={view} onLayout={onLayout}>
        <OfferTime seconds={seconds} t={t} />
        <ExecutorOfferDetails {...terms} actions={answers} />
        <Blockers values={blockers ?? []} t={t} />
      </View>
    </BuyerShoppingContext>
  );
}
