/*
 * Draws the main part of a product's page in one layout for two kinds of source: a seller's offer,
 * and something seen at the market. The source is told apart once, and the price, the name under
 * it, the control for the quantity and the closing note follow from that. The quantity belongs to
 * the caller: typing goes back through onQuantity, and the estimate is worked out anew from the
 * text that returns. Whatever the caller nests inside ends up in a disclosure at the bottom.
 */
import type { PropsWithChildren } from 'react';
import { View } from 'react-native';
import { copy, type Texts, textIn } from '../../base/texts';
import { isOffer, isSeen, type MarketSource } from '../../runtime/records/catalogue';
import type { MarketObservation } from '../../runtime/records/finds';
import { ownTitle, type PublicOffer } from '../../runtime/records/offers';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { Blockers } from '../../ui/controls/Blockers';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { SourceThumbnail } from '../../ui/media/SourceThumbnail';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { businessName } from '../../ui/words/labels';
import type { Translate } from '../../ui/words/language';
import { buyerAmount, unitPrice } from '../../ui/words/money';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { estimateCartMoney, goodsName } from '../facts';
import { bs, QuantityField } from '../kit';

const say = copy({
  quantity: ['Quantity', 'Количество', 'Миқдор', 'Cantidad', 'Miqdor'],
  weight: ['Weight is confirmed during collection', 'Точный вес станет известен при сборке', 'Вазни дақиқ ҳангоми ҷамъоварӣ маълум мешавад', 'El peso se confirma al reunir el pedido', 'Aniq og‘irlik yig‘ish paytida tasdiqlanadi'],
  estimate: ['For the selected quantity', 'За выбранное количество', 'Барои миқдори интихобшуда', 'Por la cantidad elegida', 'Tanlangan miqdor uchun'],
  limits: [
    'Quantity and cost changes stay within the agreed limits.',
    'Количество и стоимость меняются только в согласованных пределах.',
    'Миқдор ва арзиш танҳо дар ҳудуди мувофиқашуда тағйир меёбанд.',
    'La cantidad y el precio solo cambian dentro de los límites acordados.',
    'Miqdor va narx faqat kelishilgan chegarada o‘zgaradi.',
  ],
});
/**
 * Follows the price of a sighting after a dot, so that it isn't read as a price that a seller
 * offers.
 */
const observation: Texts = ['Observation', 'видели на рынке', 'дар бозор диданд', 'visto en el mercado', 'bozorda ko‘rilgan'];

/** What goods are called on their page: by the name that their seller gave them, if it is another one. */
export const productTitle = (source: MarketSource, language: string, t: Translate): string =>
  (isOffer(source) && ownTitle(source.listing?.title, source)) || goodsName(source, language, t);

type Props = PropsWithChildren<{
  /**
   * Goods that are still to be found don't come here; the page shows them with FindForm instead.
   */
  source: PublicOffer | MarketObservation;
  quantity: string;
  /**
   * An offer's field calls this both while somebody types and when they finish, so it has to
   * accept unfinished text.
   */
  onQuantity: (text: string) => void;
  language: string;
  t: Translate;
  /**
   * Ties both the picture and the disclosure to these goods, so it has to differ from one product
   * to the next.
   */
  scope: string;
  /**
   * Reaches the picture alone; the quantity can still be typed when this is false.
   */
  enabled: boolean;
}>;

/** Goods of a seller, or what a market runner saw: what they cost, and how much of them is wanted. */
export function ProductPresentation({ source, quantity, onQuantity, language, t, scope, enabled, children }: Props) {
  const offer = isOffer(source) ? source : undefined;
  const seen = isSeen(source) ? source : undefined;
  // Written out below for a sighting only, since an offer's name is already the title of its page.
  // The picture gets it in both cases.
  const name = productTitle(source, language, t);
  // Asks whether there is an offer, not whether it has a price, so an offer without one never
  // borrows an observed price.
  const price = offer ? offer.unit_price : seen?.observed_price;
  const who = offer ? businessName(offer.seller_name, language) : seen?.observer_name;
  // Stays undefined for a sighting, which leaves out the row with the estimate. That row tests for
  // undefined and not for truth, so an estimate of 0 would still be shown.
  const estimate = offer && estimateCartMoney(offer, quantity);
  return (
    <>
      <Blockers values={source.blockers ?? []} t={t} audience="BUYER" language={language} />
      <SourceThumbnail
        hero
        source={{ ...source, name }}
        kind={seen ? 'KARVO_OBSERVED' : 'REGISTERED_SELLER'}
        scopeKey={scope}
        enabled={enabled}
        thumbnailHeight={224}
      />
      <View style={{ gap: 2 }}>
        {seen && (
          <ZunaText role="heading" style={bs.heading}>
            {name}
          </ZunaText>
        )}
        <ZunaText style={bs.productTitle}>
          {[unitPrice(price, source, language), seen && textIn(observation, language)].filter(Boolean).join(' · ')}
        </ZunaText>
        <ZunaText style={bs.muted}>{[who, source.market_name || source.venue_name].filter(Boolean).join(' · ')}</ZunaText>
      </View>
      {!offer ? (
        <Field number title={t('tolvar.quantity')} value={quantity} onChange={onQuantity} />
      ) : (
        <View style={[bs.row, { justifyContent: 'space-between' }]}>
          <ZunaText style={bs.body}>{say(language, 'quantity')}</ZunaText>
          <QuantityField item={offer} unit={offer.unit} text={quantity} language={language} onType={onQuantity} onCommit={onQuantity} />
        </View>
      )}
      {offer?.unit === 'kg' && <ZunaText style={bs.muted}>{say(language, 'weight')}</ZunaText>}
      {estimate !== undefined && (
        <View style={[bs.row, { justifyContent: 'space-between' }]}>
          <ZunaText style={[bs.body, { flexShrink: 1 }]}>{say(language, 'estimate')}</ZunaText>
          <ZunaText numberOfLines={1} style={[bs.price, { flexShrink: 0 }]}>{buyerAmount(estimate, source.currency_code, language)}</ZunaText>
        </View>
      )}
      {seen ? <Notice text={t('tolvar.map.observationHonesty')} /> : <ZunaText style={bs.muted}>{say(language, 'limits')}</ZunaText>}
      <DetailDisclosure title={shoppingCopy(language, 'aboutProduct')} identity={scope}>
        {children}
      </DetailDisclosure>
    </>
  );
}
