/*
 * Draws one observed item as a compact tile with its labels, picture, name, observer, place and
 * price. The parent says whether the list is enabled or stale; the tile combines that with the
 * item's own usable_source to decide whether it can be opened.
 */
import { View } from 'react-native';
import type { MarketObservation } from '../../runtime/records/finds';
import { productName } from '../../ui/business/goods';
import { DiscoveryLabels } from '../../ui/controls/DiscoveryLabels';
import { Press } from '../../ui/controls/Press';
import { SourceThumbnail } from '../../ui/media/SourceThumbnail';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import type { Translate } from '../../ui/words/language';
import { unitPrice } from '../../ui/words/money';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { bs } from '../kit';

type Props = {
  item: MarketObservation;
  /**
   * Handed to the thumbnail as its scopeKey; nothing else in the tile uses it.
   */
  scope: string;
  enabled: boolean;
  stale: boolean;
  language: string;
  t: Translate;
  onOpen: () => void;
};

/** Goods that a market runner saw, in a list. */
export function ObservedCard({ item, scope, enabled, stale, language, t, onOpen }: Props) {
  const { observer_name, source_place_label, observed_price, currency_code, unit, usable_source } = item;
  // All three must hold, and usable_source must be exactly true, so a missing value keeps the tile
  // closed. An enabled tile in a stale list is closed as well.
  const canOpen = enabled && !stale && usable_source === true;
  // The same title is shown, given to the picture as its name and spoken with the button, so the
  // three agree.
  const title = productName(item, language, t);
  // The picture depends on the list being enabled and fresh but not on usable_source, so an
  // unusable item can still show it. The button has only a plus icon, hence the product name in
  // its label. Whenever it is disabled, the line below says that access is limited.
  return (
    <View style={{ gap: 4 }}>
      <DiscoveryLabels source={item} language={language} stale={stale} />
      <SourceThumbnail compact tileFrame source={{ ...item, name: title }} kind="KARVO_OBSERVED" scopeKey={scope} enabled={enabled && !stale} thumbnailHeight={112} />
      <ZunaText numberOfLines={2} style={[bs.productName, { minHeight: 0 }]}>
        {title}
      </ZunaText>
      {[observer_name, source_place_label].map(text => text && <ZunaText key={text} numberOfLines={1} style={bs.muted}>{text}</ZunaText>)}
      <View style={bs.row}>
        <ZunaText style={[bs.tilePrice, { flex: 1 }]}>
          {unitPrice(observed_price, { currency_code, unit }, language)}
        </ZunaText>
        <Press label={`${t('tolvar.details')} · ${title}`} disabled={!canOpen} onPress={onOpen} style={[bs.iconButton, { borderRadius: 22, backgroundColor: colors.accent }]}>
          <ZunaIcon name="plus" size={22} />
        </Press>
      </View>
      {!canOpen && <ZunaText style={bs.muted}>{shoppingCopy(language, 'limited')}</ZunaText>}
    </View>
  );
}
