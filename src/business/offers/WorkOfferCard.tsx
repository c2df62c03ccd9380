/*
 * Draws one offer of work and, while its state is "OFFERED", the time left and the answers. An
 * offer made out to another actor gets a notice instead, and none of the hooks for answering or
 * receipts run for it.
 */
import { View } from 'react-native';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Status } from '../../ui/controls/Status';
import { Value } from '../../ui/controls/Value';
import { BuyerShoppingContext } from '../../ui/look/preview';
import { languageFromT, type Translate } from '../../ui/words/language';
import { OfferAnswers, OfferNotes, OfferTime } from './offerParts';
import { type OfferAnswering, useOfferAnswer } from './useOfferAnswer';
import { type SendReceipt, useReceipts } from './useReceipts';
import { offerKey } from './workOffer';

type Props = OfferAnswering & {
  t: Translate;
  /** Opens what the offer is about. */
  onDetails?: () => void;
  /**
   * Left out where the role has no `receipts` name, as the inbox does; the hook is then called
   * with undefined.
   */
  onVisibility?: SendReceipt;
};

/**
 * Title keys by offer family. One that isn't listed, say "X", falls back to 'tolvar.work.courier'.
 */
const titles: Readonly<Record<string, string>> = {
  MERCHANT_FULFILLMENT_STAFF: 'tolvar.work.employee',
  SELLER: 'tolvar.work.business',
  KARVO: 'tolvar.work.karvo',
};

/** One offer of work, with the time left to answer it. */
export function WorkOfferCard(card: Props) {
  const { offer, actor, t } = card;
  const title = t(titles[offer.family] ?? 'tolvar.work.courier');
  // The key remounts the card when another offer takes its place, so a countdown or a receipt
  // state never carries over from the last one.
  if (offer.actor_user_id === actor) return <OwnOffer key={offerKey(offer)} {...card} title={title} />;
  return (
    <Card title={title}>
      <Notice text={t('tolvar.work.oldGeneration')} />
    </Card>
  );
}

function OwnOffer({ title, t, onDetails, onVisibility, ...answering }: Props & { title: string }) {
  const { offer } = answering;
  const { view, onLayout } = useReceipts(onVisibility);
  // Called whatever the state is, since hooks must run in the same order on each render; only the
  // drawing below depends on "OFFERED".
  const { seconds, answer } = useOfferAnswer(answering);
  return (
    <BuyerShoppingContext value={languageFromT(t)}>
      <View ref={view} onLayout={onLayout}>
        <Card title={title}>
          <Status value={offer.state} t={t} />
          {offer.order_number && <Value title={t('tolvar.order')} value={offer.order_number} />}
          {offer.venue_name && <Value title={t('tolvar.map.venue')} value={offer.venue_name} />}
          {offer.state === 'OFFERED' && (
            <>
              <OfferTime seconds={seconds} t={t} />
              <OfferAnswers answer={answer} t={t} />
            </>
          )}
          <OfferNotes offer={offer} t={t} />
          {onDetails && <Button secondary title={t('tolvar.details')} onPress={onDetails} />}
        </Card>
      </View>
    </BuyerShoppingContext>
  );
}
