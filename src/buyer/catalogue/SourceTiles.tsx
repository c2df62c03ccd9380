/*
 * Lays out goods of mixed origin as tiles: offers go to `OfferTile`, seen goods to an observed
 * card with its blockers, and the rest to a full-width card from which a search can be asked for.
 * The caller owns the state of the page, and a press hands the whole item back through `onOpen`.
 */
import { isOffer, isSeen, isWanted, type MarketSource } from '../../runtime/records/catalogue';
import type { FindForMe } from '../../runtime/records/finds';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import type { Translate } from '../../ui/words/language';
import { goodsName } from '../facts';
import { BuyerCatalogueBlockers } from './Blockers';
import { ObservedCard } from './ObservedCard';
import { OfferTile, Tile, Tiles } from './tiles';

type WantedProps = { item: FindForMe; language: string; t: Translate; /** Says what that means. */ explained: boolean; disabled: boolean; onOpen: () => void };

/** Goods that nobody offers: somebody can look for them. */
export function WantedCard({ item, language, t, explained, disabled, onOpen }: WantedProps) {
  const name = goodsName(item, language, t);
  // The button needs both an enabled page and `request_available`; a missing flag counts as not
  // available.
  return (
    <Card userText title={name}>
      {explained && <Notice text={t('tolvar.map.findHonesty')} />}
      <Blockers values={item.blockers ?? []} t={t} audience="BUYER" language={language} />
      <Button secondary userText title={`${t('tolvar.source.FIND_FOR_ME')} · ${name}`} disabled={disabled || !item.request_available} onPress={onOpen} />
    </Card>
  );
}

type Props = {
  items: readonly MarketSource[];
  scope: string;
  language: string;
  t: Translate;
  stale: boolean;
  enabled: boolean;
  onOpen: (source: MarketSource) => void;
};

/** What can be had at a market, side by side. */
export const SourceTiles = ({ items, scope, language, t, stale, enabled, onOpen }: Props) => (
  <Tiles>
    {items.map(item => {
      // The type is part of the key, so two sources of different types that share an id, say 7,
      // stay apart.
      const key = `${item.source_type}:${item.id}`;
      const open = () => onOpen(item);
      if (isOffer(item)) return <OfferTile key={key} showSeller offer={item} scopeKey={scope} stale={stale} enabled={enabled} onOpen={open} />;
      // Whatever is neither an offer nor seen lands in the last branch and is cast to a find, so a
      // new kind of source would too. `find` returns the first wanted item and is compared by
      // reference: with wanted goods third and fifth, only the third explains itself.
      return isSeen(item) ? (
        <Tile key={key}>
          <ObservedCard item={item} scope={scope} enabled={enabled} stale={stale} language={language} t={t} onOpen={open} />
          <BuyerCatalogueBlockers values={item.blockers ?? []} language={language} t={t} />
        </Tile>
      ) : (
        <Tile key={key} wide>
          <WantedCard item={item as FindForMe} language={language} t={t} explained={item === items.find(isWanted)} disabled={!enabled} onOpen={open} />
        </Tile>
      );
    })}
  </Tiles>
);
