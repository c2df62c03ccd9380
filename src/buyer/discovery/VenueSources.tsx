/*
 * Lists what can be had at one venue: registered offers gathered by stall, then observed sources
 * and those to be found for the buyer. Each becomes a SourceCard, and a press hands that same
 * object to the parent. The notice that there is nothing appears only when all three lists are
 * empty and no more places follow.
 */
import { grouped } from '../../base/grouped';
import { identity } from '../../base/ids';
import type { MarketSource } from '../../runtime/records/catalogue';
import type { PublicOffer } from '../../runtime/records/offers';
import type { CommerceVenue } from '../../runtime/records/places';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { SourceCard, type SourceProps } from '../catalogue';

/**
 * Taken from SourceProps so that the remaining props can be spread onto the source cards
 * unchanged.
 */
type Props = Pick<SourceProps, 'language' | 't' | 'scope' | 'enabled'> & {
  venue: CommerceVenue;
  /** More places follow. */
  partial: boolean;
  /**
   * Gets the first offer of a stall, which stands for the stall as a whole.
   */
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
  // Observed sources come before those to be found. Their React key joins type and id, or
  // product_id where there is no id, so that equal ids of different types don't clash.
  const others = [...seen, ...wanted];
  // A stall is a business at one trading point, so a business with two points at this venue gets
  // two cards.
  return (
    <>
      {[...grouped(registered ?? [], ({ business_id, trading_point_id }) => identity(business_id, trading_point_id))].map(([stall, offers]) => {
        // Name, point and storefront are read from the first offer, which relies on a group never
        // being empty.
        const [first] = offers;
        return (
          <Card key={stall} userText title={first.seller_name || t('tolvar.seller')}>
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
