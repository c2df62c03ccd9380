import { View } from 'react-native';
import { amount } from '../../runtime/answers';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { s } from '../../ui/tokens/styles';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { quantityNumber } from '../../ui/words/units';
import { workLabel } from '../../ui/words/workLabel';
import { goodsPayment } from './goodsPayment';
import { Earnings, isKnown, isRunner, Lines, placeLine, type Terms } from './terms';
import { executorOfferText as say } from '../../ui/words/executorOffer';

/** Everything that is known of some work; what isn't is said to be unknown. */
export function FullTerms(terms: Terms) {
  const { detail, language, t } = terms;
  const runner = isRunner(detail);
  const money = (value: string | null | undefined) => amount(value && quantityNumber(value, language), detail.currency);
  return (
    <View>
      <Earnings detail={detail} language={language} money={money(detail.earnings)} />
      <Notice text={say(language, detail.financial_consent_ready === false ? 'earningsBlocked' : 'gross')} />
      {detail.earnings_kind === 'GUARANTEED_MINIMUM' && <Notice text={say(language, 'minimum')} />}
      <ZunaText role="heading" style={s.heading}>
        {say(language, runner ? 'collect' : 'pickup')}
      </ZunaText>
      <Value title={say(language, 'collection')} value={money(detail.collection)} />
      {!runner && <Value title={say(language, 'delivery')} value={money(detail.delivery)} />}
      {isKnown(detail.conditional_extra) && <Value title={say(language, 'extra')} value={money(detail.conditional_extra)} />}
      {runner && <Notice text={say(language, 'conditions')} />}
      {Boolean(detail.variable_part) && <Notice text={say(language, 'variable')} />}
      <Work {...terms} />
      <GoodsPayment {...terms} />
      <Value title={t('tolvar.cashRequired')} value={money(detail.purchase_cash_required)} />
      <Value title={t('tolvar.maximumExposure')} value={money(detail.security_reserve)} />
      <Notice text={say(language, 'exclusions')} />
    </View>
  );
}

/** Where it leads, and how much there is to do. */
function Work({ detail, language, t }: Terms) {
  const fact = (value: unknown) => (isKnown(value) ? String(value) : say(language, 'unknown'));
  const { pickup_locations, requirements, delivery_address } = detail;
  const address = detail.detail_scope === 'ASSIGNED' ? delivery_address : null;
  const size = [
    [say(language, 'lineCount'), detail.line_count],
    [t('tolvar.packages'), detail.package_count],
    [t('tolvar.weight'), detail.weight_kg && quantityNumber(detail.weight_kg, language)],
    [t('tolvar.volume'), detail.volume && quantityNumber(detail.volume, language)],
    [t('tolvar.distance'), detail.distance_km && quantityNumber(detail.distance_km, language)],
    [t('tolvar.duration'), detail.duration_min],
    [t('tolvar.equipment'), requirements?.map(code => workLabel(code, language)).join(', ')],
  ] as const;
  return (
    <>
      <Lines texts={[detail.venue_name, ...(detail.point_labels ?? [])]} />
      <Lines texts={pickup_locations?.map(place => fact(placeLine(place))) ?? []} />
      <Lines texts={[`${say(language, 'pickupPoint')}: ${fact(detail.pickup_label || detail.handoff_address)}`]} />
      {isRunner(detail) ? (
        <Value title={t('tolvar.stops')} value={fact(detail.seller_count)} />
      ) : (
        <>
          <Value title={say(language, 'deliveryArea')} value={fact(detail.delivery_area)} />
          <Notice text={say(language, 'privateAfterAccept')} />
          <Lines texts={[address && `${t('tolvar.address')}: ${address}`]} />
          <Value title={t('tolvar.stops')} value={fact(detail.stops)} />
          <Value title={t('tolvar.courierUI.venueCount')} value={fact(detail.venue_count)} />
        </>
      )}
      <Lines texts={detail.item_names ?? []} />
      {isRunner(detail) && <Value title={say(language, 'plannedTime')} value={detail.estimated_operation_seconds} />}
      {size.map(([title, value]) => (
        <Value key={title} title={title} value={fact(value)} />
      ))}
    </>
  );
}

function GoodsPayment({ detail, language }: Terms) {
  const { note, portions } = goodsPayment(detail);
  return (
    <>
      <Notice text={say(language, note)} />
      {portions.map(({ place, goods }, index) => (
        <View key={index}>
          <Lines texts={[placeLine(place) || say(language, 'goods')]} />
          {goods.map(({ name, note }, line) => (
            <View key={line}>
              <Lines texts={[name]} />
              <Notice text={say(language, note)} />
            </View>
          ))}
        </View>
      ))}
    </>
  );
}
