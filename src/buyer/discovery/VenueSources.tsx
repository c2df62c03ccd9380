import type { MarketSource } from '../../runtime/records/catalogue';
import type { PublicOffer } from '../../runtime/records/offers';
import type { CommerceVenue } from '../../runtime/records/places';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { SourceCard, type SourceProps } from '../catalogue';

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
  // Which kind they are of is told by the list in which they stand.
  const seen = observations?.map(each => ({ ...each, source_type: 'KARVO_OBSERVED' as const })) ?? [];
  const wanted = find_for_me?.map(each => ({ ...each, source_type: 'FIND_FOR_ME' as const })) ?? [];
  const others = [...seen, ...wanted];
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
        <SourceCard key={`${source.source_type} ${source.id ?? source.product_id}`} {...card} source={source} onPress={() => onSource(source)} />
      ))}
      {venue.catalogue_preview_partial && <Notice text={t('tolvar.scope.partial')} />}
      {!partial && !registered?.length && !others.length && <Notice text={t('tolvar.empty')} />}
    </>
  );
}
