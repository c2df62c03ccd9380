/*
 * Draws one offer as a tile or a row: picture, title, labels, facts, price and a button to open
 * it. Title, price and availability are worked out first, and the layout then only places them.
 * The card sets `BuyerShoppingContext` to the current language, so what stands inside takes the
 * buyers' look unless a business or work look surrounds it. `stale` and `enabled` run through
 * everything: together they decide whether the picture loads and the button can be pressed.
 */
import { StyleSheet, View } from 'react-native';
import { identity } from '../../base/ids';
import type { PublicOffer } from '../../runtime/records/offers';
import { DiscoveryLabels } from '../controls/DiscoveryLabels';
import { Press } from '../controls/Press';
import { usePress } from '../hooks/usePress';
import { BuyerShoppingContext } from '../look/preview';
import { buyerColors as colors } from '../tokens/colors';
import { ZunaText } from '../tokens/ZunaText';
import { businessName } from '../words/labels';
import { useLanguage } from '../words/language';
import { buyerAmount, unitPrice } from '../words/money';
import { observationDetailValue } from '../words/observation';
import { shoppingCopy } from '../words/shoppingCopy';
import { shoppingUnit } from '../words/units';
import { offerCopy, publicOfferAvailable, publicOfferTitle } from './publicOffer';
import { SellerOfferImage } from './SourceThumbnail';

type Props = {
  source: PublicOffer;
  /** Who looks at it, and where. */
  scopeKey: string;
  /**
   * When false, the button is disabled and the picture isn't read, but the texts stay.
   */
  enabled: boolean;
  /** The caller's copy of the offer is out of date. */
  stale?: boolean;
  /** Without it the card can't be opened. */
  onOpen?: () => void;
  showSeller?: boolean;
  /** The picture stands beside the texts instead of above them. */
  row?: boolean;
  /**
   * Both width and height of the picture in a row; a tile doesn't use it.
   */
  rowImageSize?: number;
  /**
   * Height of the picture in a tile; a row uses `rowImageSize` instead.
   */
  tileImageHeight?: number;
  /**
   * Has an effect in a tile alone.
   */
  tileImageFrame?: boolean;
  /** Draws what is new about the offer over its picture. */
  overlayLabels?: boolean;
  /** "seller-row" is the short form in the seller's own list. */
  presentation?: 'default' | 'seller-row';
};

/**
 * The first reason that holds is the one told, so the order is a ranking. An old copy comes first,
 * as its other fields may no longer be true: a paused offer that is also stale reads as stale.
 * Paused comes before sold out, and "unavailable" is left for what none of these explains.
 */
function availabilityText({ status, availability }: PublicOffer, available: boolean, stale: boolean, language: string) {
  if (stale) return shoppingCopy(language, 'stale');
  if (status === 'PAUSED') return offerCopy(language, 'paused');
  if (availability === 'SOLD_OUT') return offerCopy(language, 'soldOut');
  return available ? shoppingCopy(language, 'available') : offerCopy(language, 'unavailable');
}

/** What is on offer and, where there is room beside it, for how much. */
export const PricedTitle = ({ title, price }: { title: string; price: string }) => (
  <View style={styles.heading}>
    <ZunaText numberOfLines={2} style={[styles.title, styles.titleBeside]}>
      {title}
    </ZunaText>
    <ZunaText style={styles.price}>{price}</ZunaText>
  </View>
);

/** An offer as buyers see it. */
export function PublicOfferCard({
  source,
  scopeKey,
  enabled,
  stale = false,
  onOpen,
  showSeller,
  row = false,
  rowImageSize = 80,
  tileImageHeight = 132,
  tileImageFrame,
  overlayLabels,
  presentation,
}: Props) {
  const { t, language } = useLanguage();
  // The identity gathers what decides whether and what a press opens: the viewer, the offer and
  // its revision, and both switches. Whatever else comes to decide that belongs in it too.
  const press = usePress(identity(scopeKey, source.id, source.revision, enabled, stale));
  // The short form needs both: `seller-row` on a tile changes nothing.
  const short = row && presentation === 'seller-row';
  // Labels lie over the picture in a tile only; a row keeps them among the texts, whatever
  // `overlayLabels` says.
  const over = overlayLabels && !row;
  // Goes to the picture as well as the button, so a stale card loads no photo.
  const openable = enabled && !stale;

  // Also passed to the picture as its `name`, which makes it the alternative text there.
  const title = publicOfferTitle(source, language, t);
  const available = publicOfferAvailable(source, stale);
  // A tile has no room for a price beside a word.
  const isNarrow = !row && !available;
  // Shown as text when the offer is unavailable or synthetic. For an ordinary available offer it
  // is just the hint of the button.
  const availability = availabilityText(source, available, stale, language);
  // The short form joins amount and unit with a slash to fit beside the title; the long form
  // leaves the wording to `unitPrice`.
  const price = short
    ? `${buyerAmount(source.unit_price, source.currency_code, language)}/${shoppingUnit(source.unit, language)}`
    : unitPrice(source.unit_price, source, language);
  // Empty parts are dropped before joining, so a missing point label leaves no loose dot. The line
  // appears only with `showSeller`.
  const seller = [businessName(source.seller_name, language), source.point_label].filter(Boolean).join(' · ');
  // An offer without a listing counts as one with an empty description.
  const pack = observationDetailValue(language, 'packaging_observation', source.listing?.pack_description ?? '');
  // Made once and placed either over the picture or among the texts, never in both.
  const labels = <DiscoveryLabels source={source} language={language} stale={stale} />;

  // In the short form the price stands in `PricedTitle`, so the last line holds the button alone
  // and falls away without `onOpen`. Otherwise the price shares that line with the button, or
  // stands above it in an unavailable tile, where the button carries a word instead of "+". That
  // sign is hidden from screen readers, which get the label with the title.
  return (
    <BuyerShoppingContext value={language}>
      <View style={[styles.card, row && styles.row]}>
        <View style={row && { width: rowImageSize }}>
          <SellerOfferImage
            source={{ ...source, name: title }}
            scopeKey={scopeKey}
            enabled={openable}
            thumbnailHeight={row ? rowImageSize : tileImageHeight}
            tileFrame={tileImageFrame && !row}
          />
          {over && <View style={styles.over}>{labels}</View>}
        </View>
        <View style={[styles.texts, row && styles.beside]}>
          {short ? (
            <PricedTitle title={title} price={price} />
          ) : (
            <ZunaText numberOfLines={2} style={styles.title}>
              {title}
            </ZunaText>
          )}
          {!over && labels}
          {[source.listing?.variant, pack, showSeller && seller].filter(Boolean).map((text, index) => (
            <ZunaText key={index} numberOfLines={1} style={styles.fact}>
              {text}
            </ZunaText>
          ))}
          {(!short || onOpen) && (
            <View style={isNarrow ? styles.stacked : styles.line}>
              {!short && <ZunaText style={[styles.price, !isNarrow && styles.beside]}>{price}</ZunaText>}
              {onOpen && (
                <Press
                  label={`${available ? shoppingCopy(language, 'choose') : offerCopy(language, 'details')} · ${title}`}
                  accessibilityHint={availability}
                  disabled={!openable}
                  onPress={press(onOpen)}
                  style={[styles.open, available && styles.filled]}
                >
                  <ZunaText aria-hidden style={available ? styles.plus : styles.details}>
                    {available ? '+' : offerCopy(language, 'details')}
                  </ZunaText>
                </Press>
              )}
            </View>
          )}
          {(!available || source.synthetic) && (
            <ZunaText accessibilityLiveRegion="polite" style={styles.fact}>
              {[availability, source.synthetic && offerCopy(language, 'demo')].filter(Boolean).join(' · ')}
            </ZunaText>
          )}
        </View>
      </View>
    </BuyerShoppingContext>
  );
}

/**
 * `over` lets touches through to the picture below it. `beside` sets `minWidth` to 0 so that long
 * texts shrink and are cut instead of pushing the row wider. `filled` comes after `open` in the
 * style list and so replaces its border colour.
 */
const styles = StyleSheet.create({
  card: { gap: 8 },
  row: { flexDirection: 'row', gap: 12 },
  over: { position: 'absolute', top: 6, left: 6, right: 6, pointerEvents: 'none' },
  texts: { gap: 3 },
  beside: { flex: 1, minWidth: 0 },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  stacked: { gap: 4 },
  // A price that has no room beside the title stands below it, whole.
  heading: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8 },
  titleBeside: { flexGrow: 1, flexShrink: 1 },
  title: { fontSize: 15, lineHeight: 21, fontWeight: '600' },
  price: { fontSize: 15, lineHeight: 21, fontWeight: '700' },
  fact: { fontSize: 13, lineHeight: 18, color: colors.muted },
  open: {
    minWidth: 44,
    minHeight: 44,
    paddingHorizontal: 10,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.border,
  },
  filled: { borderColor: colors.accent, backgroundColor: colors.accent },
  plus: { fontSize: 22, lineHeight: 26, fontWeight: '600' },
  details: { fontSize: 13, lineHeight: 18, fontWeight: '600' },
});
