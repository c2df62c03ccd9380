/*
 * Shows the venue limit of a basket, its blockers and a card for each venue with whoever holds the
 * goods there. The groups come ready from the basket's validation; the lines are matched to them
 * by id and then grouped again by holder.
 */
import { grouped } from '../../base/grouped';
import { identity } from '../../base/ids';
import { basketLines } from '../../runtime/answers';
import { venueName } from '../../runtime/commerceMap';
import type { Basket, BasketLine } from '../../runtime/records/baskets';
import { Blockers } from '../../ui/controls/Blockers';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import type { TextKey, Translate } from '../../ui/words/language';

/**
 * A line without a source type counts as one of a registered seller.
 */
const sourceOf = ({ snapshot }: BasketLine) => snapshot.source_type || 'REGISTERED_SELLER';

/** Whoever has the goods: a point of a seller, a market runner, or nobody yet. */
function holderOf(line: BasketLine): string {
  const { business_id, trading_point_id, observer_id, observation_id } = line.snapshot;
  const source = sourceOf(line);
  // Two lines from the same point of a business share a key and so one card. A line with neither
  // observer nor observation falls back to its own id and stands alone, so unknown holders are not
  // merged.
  return source === 'REGISTERED_SELLER'
    ? identity(source, business_id, trading_point_id)
    : identity(source, observer_id || observation_id || line.id);
}

/**
 * The first line of each group speaks for the others, so names that differ within a group don't
 * show. Without a seller name the source becomes the title and isn't repeated below.
 */
const Sellers = ({ lines, t }: { lines: readonly BasketLine[]; t: Translate }) =>
  [...grouped(lines, holderOf)].map(([holder, [line]]) => {
    const { seller_name, trading_point_id, point_label } = line.snapshot;
    const source = t(`tolvar.source.${sourceOf(line)}` as TextKey);
    return (
      <Card key={holder} userText title={seller_name || source}>
        {trading_point_id && <Value userText title={t('tolvar.point')} value={point_label || trading_point_id} />}
        {seller_name && <Notice text={source} />}
      </Card>
    );
  });

/** The places where a basket is bought, who sells there, and how many places there may be. */
export function BasketVenueGroups({ basket, language, t }: { basket: Basket; language: string; t: Translate }) {
  // Without a validation there is no limit, no blocker and no venue. A line that no group lists
  // isn't shown either.
  const { venue_limit: limit, venue_groups: groups, blockers } = basket.validation ?? {};
  return (
    <>
      {limit && (
        <Card title={t('tolvar.map.venueLimit')}>
          <Notice text={t('tolvar.map.locations').replace('{used}', String(limit.used_venues)).replace('{limit}', String(limit.effective_limit))} />
          <Notice text={t('tolvar.map.recipientSeparate')} />
          <Notice text={t('tolvar.map.limitNotFeasibility')} />
          {limit.review_required && <Notice text={t('tolvar.map.limitReview')} />}
          {limit.support_review_available && <Notice text={t('tolvar.map.limitSupport')} />}
        </Card>
      )}
      <Blockers values={blockers ?? []} t={t} />
      {groups?.map(({ venue_id, venue, line_ids }) => (
        <Card key={venue_id} userText title={venueName(venue, language) || t('tolvar.map.shoppingLocation')}>
          <Value userText title={t('tolvar.address')} value={venue?.address} />
          <Sellers lines={basketLines(basket).filter(({ id }) => line_ids.includes(id))} t={t} />
        </Card>
      ))}
    </>
  );
}
