/*
 * Draws one market source as a card, whether it is a registered offer, an observed find or goods
 * that can be looked for. The source is first narrowed to its kind, and the price, picture,
 * notices and usability follow from that. With full set, an observed find shows all its facts in
 * place of the short price and date rows.
 */
import { isOffer, isSeen, isWanted, type MarketSource } from '../../runtime/records/catalogue';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { SourceThumbnail } from '../../ui/media/SourceThumbnail';
import { businessDate } from '../../ui/words/dates';
import type { Translate } from '../../ui/words/language';
import { unitPrice } from '../../ui/words/money';
import { uxText } from '../../ui/words/uxText';
import { goodsName } from '../facts';
import { ObservationFacts } from './ObservationFacts';

export type SourceProps = {
  source: MarketSource;
  language: string;
  t: Translate;
  scope: string;
  /**
   * Says whether the surrounding list is settled. It governs the picture and the button, and in
   * the full form its opposite marks the facts as stale.
   */
  enabled: boolean;
  /** With all that a market runner has said. */
  full?: boolean;
  onPress: () => void;
};

/** Goods that can be had at a place, from one source. */
export function SourceCard({ source, language, t, scope, enabled, full = false, onPress }: SourceProps) {
  // Exactly one of the checks need hold; the other constant is then undefined, and its parts of
  // the card drop out. Wanted goods leave both undefined.
  const offer = isOffer(source) ? source : undefined;
  const seen = isSeen(source) ? source : undefined;
  // Wanted goods count as usable without further test, an offer goes by orderable, and a find
  // needs usable_source to be exactly true, so a find that lacks the field is shown as stale.
  const isUsable = isWanted(source) || (offer ? offer.orderable : seen?.usable_source === true);
  const name = goodsName(source, language, t);
  // An offer's price comes first, then the observed one. Wanted goods have neither, and their card
  // has no price row or picture.
  const price = offer?.unit_price ?? seen?.observed_price;
  // Spreading an undefined source adds nothing, and name comes last so that the displayed name
  // replaces the source's own. The notice on currency goes by isUsable alone, while the button
  // also needs enabled: a usable source in an unsettled list still reads as current but can't be
  // opened.
  return (
    <Card userText title={name}>
      <Notice text={full && seen ? uxText(language, 'found') : t(`tolvar.source.${offer ? 'REGISTERED_SELLER' : seen ? 'KARVO_OBSERVED' : 'FIND_FOR_ME'}`)} />
      {(offer || seen) && (
        <>
          <SourceThumbnail source={{ ...offer, ...seen, name }} kind={seen ? 'KARVO_OBSERVED' : 'REGISTERED_SELLER'} scopeKey={scope} enabled={enabled} />
          {seen && full ? (
            <ObservationFacts value={seen} language={language} t={t} stale={!enabled} />
          ) : (
            <Value title={t('tolvar.price')} value={unitPrice(price, source, language)} />
          )}
        </>
      )}
      {offer && <Value userText title={t('tolvar.seller')} value={offer.seller_name} />}
      {seen?.observer_name && <Value userText title={t('tolvar.map.observer')} value={seen.observer_name} />}
      <Notice text={t(isUsable ? 'tolvar.map.sourceCurrent' : 'tolvar.map.sourceStale')} />
      {seen?.observed_at && !full && (
        <Value title={t('tolvar.map.observedAt')} value={businessDate(seen.observed_at, language, seen.operating_timezone ?? undefined)} />
      )}
      {!offer && <Notice text={t(seen ? 'tolvar.map.observationHonesty' : 'tolvar.map.findHonesty')} />}
      <Blockers values={source.blockers ?? []} t={t} audience="BUYER" language={language} />
      <Button secondary userText title={`${t('tolvar.details')} · ${name}`} disabled={!enabled || !isUsable} onPress={onPress} />
    </Card>
  );
}
