import { isOffer, isSeen, isWanted, type MarketSource } from '../../runtime/records/catalogue';
import type { PublicOffer } from '../../runtime/records/offers';
import type { CommerceVenue } from '../../runtime/records/places';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { SourceThumbnail } from '../../ui/media/SourceThumbnail';
import { businessDate } from '../../ui/words/dates';
import type { Translate } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { shoppingUnit } from '../../ui/words/units';

type SourceProps = { source: MarketSource; language: string; t: Translate; scope: string; enabled: boolean; onPress: () => void };

/** Goods that can be had at a place, from one source. */
function SourceCard({ source, language, t, scope, enabled, onPress }: SourceProps) {
  const offer = isOffer(source) ? source : undefined;
  const seen = isSeen(source) ? source : undefined;
  const isUsable = isWanted(source) || (offer ? offer.orderable : seen?.usable_source === true);
  const name = source.names?.[language] || source.name || source.product_name || t('tolvar.product');
  const price = offer?.unit_price ?? seen?.observed_price;
  return (
    <Card userText title={name}>
      <Notice text={t(`tolvar.source.${offer ? 'REGISTERED_SELLER' : seen ? 'KARVO_OBSERVED' : 'FIND_FOR_ME'}`)} />
      {(offer || seen) && (
        <>
          <SourceThumbnail source={{ ...offer, ...seen, name }} kind={seen ? 'KARVO_OBSERVED' : 'REGISTERED_SELLER'} scopeKey={scope} enabled={enabled} />
          <Value title={t('tolvar.price')} value={`${buyerAmount(price, source.currency_code, language)} / ${shoppingUnit(source.unit, language)}`} />
        </>
      )}
      {offer && <Value userText title={t('tolvar.seller')} value={offer.seller_name} />}
      {seen?.observer_name && <Value userText title={t('tolvar.map.observer')} value={seen.observer_name} />}
      <Notice text={t(isUsable ? 'tolvar.map.sourceCurrent' : 'tolvar.map.sourceStale')} />
      {seen?.observed_at && (
        <Value title={t('tolvar.map.observedAt')} value={businessDate(seen.observed_at, language, seen.operating_timezone ?? undefined)} />
      )}
      {!offer && <Notice text={t(seen ? 'tolvar.map.observationHonesty' : 'tolvar.map.findHonesty')} />}
      <Blockers values={source.blockers ?? []} t={t} audience="BUYER" language={language} />
      <Button secondary userText title={`${t('tolvar.details')} · ${name}`} disabled={!enabled || !isUsable} onPress={onPress} />
    </Card>
  );
}

/** The goods of a place, those of each stall together. */
function stallsOf(offers: readonly PublicOffer[]): readonly (readonly PublicOffer[])[] {
  const stalls = new Map<string, PublicOffer[]>();
  for (const offer of offers) {
    const stall = `${offer.business_id} ${offer.trading_point_id}`;
    stalls.set(stall, [...(stalls.get(stall) ?? []), offer]);
  }
  return [...stalls.values()];
}

type Props = Pick<SourceProps, 'language' | 't' | 'scope' | 'enabled'> & {
  venue: CommerceVenue;
  /** More places follow. */
  partial: boolean;
  onStorefront: (offer: PublicOffer) => void;
  onSource: (source: MarketSource) => void;
};

/** What can be had at the place that was picked. */
export function VenueSources({ venue, partial, onStorefront, onSource, ...card }: Props) {
  const { t, enabled } = card;
  const { registered, observations, find_for_me } = venue;
  const others = [...(observations ?? []), ...(find_for_me ?? [])];
  return (
    <>
      {stallsOf(registered ?? []).map(offers => {
        const [first] = offers as [PublicOffer];
        return (
          <Card key={`${first.business_id} ${first.trading_point_id}`} userText title={first.seller_name || t('tolvar.seller')}>
            <Value title={t('tolvar.point')} value={first.point_label} />
            <Button secondary title={t('tolvar.scope.openStorefront')} disabled={!enabled} onPress={() => onStorefront(first)} />
            {offers.map(offer => (
              <SourceCard key={offer.id} {...card} source={offer} onPress={() => onSource(offer)} />
            ))}
          </Card>
        );
      })}
      {others.map(source => (
        <SourceCard key={`${source.source_type} ${source.id}`} {...card} source={source} onPress={() => onSource(source)} />
      ))}
      {venue.catalogue_preview_partial && <Notice text={t('tolvar.scope.partial')} />}
      {!partial && !registered?.length && !others.length && <Notice text={t('tolvar.empty')} />}
    </>
  );
}
