/*
 * Shows a card with a few other offers of the same category at the same market. It reads them
 * through the desk's market session, sifts the answer against the goods on the page, and hands a
 * pressed offer to onOffer, leaving it to the caller to open it.
 */
import { View } from 'react-native';
import { identity } from '../../base/ids';
import { rows } from '../../runtime/answers';
import { isOffer, isWanted, type MarketSource } from '../../runtime/records/catalogue';
import type { PublicOffer } from '../../runtime/records/offers';
import { Card } from '../../ui/controls/Card';
import { Press } from '../../ui/controls/Press';
import { SellerOfferImage } from '../../ui/media/SourceThumbnail';
import { useRead } from '../../ui/page/useRead';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { unitPrice } from '../../ui/words/money';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { shoppingLabel } from '../../ui/words/shoppingLabel';
import type { BuyerDesk } from '../desk';
import { bs } from '../kit';

/**
 * Limits what is asked for, before the goods on the page are taken out. If they are among the 4
 * that come back, 3 are left to show.
 */
const most = 4;

type Props = { desk: BuyerDesk; source: MarketSource; onOffer: (offer: PublicOffer) => void };

/** Other goods of the same kind at the same place. */
export function RelatedProducts({ desk, source, onOffer }: Props) {
  const { present, market } = desk;
  const { language } = present;
  const { market_id, country_code, city_id } = source;
  // Goods to be found have no category here, so nothing is read for them and the card says that
  // there is nothing related.
  const category_id = isWanted(source) ? undefined : source.category_id;
  const key = identity(present.key, source.id, market_id, category_id);
  // The request is made only when there is an actor, a market and a category; if one is missing,
  // the chain yields that empty value in place of a function.
  const { value } = useRead(
    key,
    market,
    present.actor &&
      market_id &&
      category_id &&
      (api => api.offers({ scope: 'VENUE', country_code, city_id, market_id, category_id, limit: most, include_facets: false })),
  );
  // Market and city are compared again on each row, so an offer from elsewhere is dropped even if
  // the answer holds it. The comparison is strict: a city of null doesn't match one that is
  // undefined.
  const found = rows(value).filter(
    (item): item is PublicOffer => isOffer(item) && item.id !== source.id && item.market_id === market_id && item.city_id === city_id,
  );
  return (
    <Card title={shoppingCopy(language, 'related')}>
      {!found.length && <ZunaText style={bs.muted}>{shoppingCopy(language, 'relatedMissing')}</ZunaText>}
      <View style={bs.grid}>
        {found.map(offer => {
          const name = shoppingLabel(offer.names?.[language] || offer.name, language);
          return (
            <Press key={offer.id} label={name} onPress={() => onOffer(offer)} style={[bs.productTile, { padding: 4 }]}>
              <SellerOfferImage source={{ ...offer, name }} scopeKey={key} enabled={market.active} tileFrame />
              <ZunaText numberOfLines={2} style={bs.productName}>
                {name}
              </ZunaText>
              <ZunaText style={bs.tilePrice}>
                {unitPrice(offer.unit_price, offer, language)}
              </ZunaText>
            </Press>
          );
        })}
      </View>
    </Card>
  );
}
