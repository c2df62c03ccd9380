import { deviceTimeZone } from '../../platform/clock';
import type { Tier } from '../../runtime/records/offers';
import { BusinessDetails } from '../../ui/business/BusinessDetails';
import { Blockers } from '../../ui/controls/Blockers';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Status } from '../../ui/controls/Status';
import { Value } from '../../ui/controls/Value';
import { AutomaticRead } from '../../ui/page/AutomaticRead';
import { BusinessAdvanced } from '../../ui/page/BusinessFrame';
import { useRead } from '../../ui/page/useRead';
import { executorOfferText } from '../../ui/words/executorOffer';
import { stateText } from '../../ui/words/labels';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { CourierPickingPermission } from './CourierPickingPermission';
import { Trouble } from './Trouble';
import type { OfferDesk } from './useOfferDesk';

const tierText = (tier: Tier | null | undefined) => tier && `${tier.minimum ?? 0}–${tier.maximum ?? '+'}`;

type PointProps = { desk: OfferDesk; point: string };

/** What the point pays for its cards, and until when. */
function Subscription({ desk: { key, session, place }, point }: PointProps) {
  const { t, language } = useLanguage();
  const { value, loading, failure, reload } = useRead(key, session, api => api.sellerSubscription(place.business.id, point));
  const { period } = value ?? {};
  const count = value && `${stateText(value.state, language, t)} · ${value.current_published_card_count}`;
  return (
    <BusinessDetails title={t('tolvar.store.subscription')} summary={count} identity={key}>
      <Card title={t('tolvar.store.subscription')}>
        <Notice text={t('tolvar.store.subscriptionRule')} />
        {loading && <Notice text={t('tolvar.loading')} />}
        <Trouble failure={failure} />
        <AutomaticRead onRead={reload} />
        {value && (
          <>
            <Status t={t} value={value.state} />
            <Value title={t('tolvar.store.cardCount')} value={value.current_published_card_count} />
            <Blockers t={t} values={value.blockers ?? []} />
          </>
        )}
        {period && (
          <>
            <Value date timeZone={deviceTimeZone()} title={t('tolvar.store.periodStart')} value={period.period_start} />
            <Value date timeZone={deviceTimeZone()} title={t('tolvar.store.periodEnd')} value={period.period_end} />
            <Value title={t('tolvar.store.priceFrozen')} value={buyerAmount(period.data.amount, period.data.currency, language)} />
            <Value title={t('tolvar.store.tier')} value={tierText(period.data.tier)} />
            <Value date timeZone={deviceTimeZone()} title={t('tolvar.store.paidThrough')} value={period.data.paid_through} />
            <Value date timeZone={deviceTimeZone()} title={t('tolvar.store.grace')} value={period.data.grace_end} />
          </>
        )}
        <Notice text={t('tolvar.store.syntheticSubscription')} />
      </Card>
    </BusinessDetails>
  );
}

/** Where the offers belong, and how the point is set up for them. */
export function StoreCard({ desk, assisted }: { desk: OfferDesk; assisted: boolean }) {
  const { t, language } = useLanguage();
  const { key, place } = desk;
  const { point } = place;
  return (
    <BusinessAdvanced>
      <BusinessDetails title={t('tolvar.store.title')} summary={place.label} identity={key}>
        {point && !assisted && (
          <BusinessDetails title={executorOfferText(language, 'courierCollect')} identity={key}>
            <CourierPickingPermission desk={desk} point={point} />
          </BusinessDetails>
        )}
        <Card title={t('tolvar.store.title')}>
          <Value userText title={t('tolvar.seller')} value={place.business.name} />
          <Value userText title={t(point ? 'tolvar.point' : 'tolvar.map.venue')} value={place.label} />
          <Notice text={t('tolvar.store.ownership')} />
          {assisted && <Notice text={t('tolvar.partner.staffFinancing')} />}
        </Card>
        {point && !assisted && <Subscription desk={desk} point={point} />}
      </BusinessDetails>
    </BusinessAdvanced>
  );
}
