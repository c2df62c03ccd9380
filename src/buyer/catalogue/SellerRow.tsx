import { StyleSheet, View } from 'react-native';
import type { CatalogueSeller } from '../../runtime/records/catalogue';
import { IconTile } from '../../ui/controls/IconTile';
import { Press } from '../../ui/controls/Press';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import type { Translate } from '../../ui/words/language';
import { shoppingLabel } from '../../ui/words/shoppingLabel';
import { bs } from '../kit';
import { cataloguePresentationText, catalogueUnknownText } from '../words';

type Props = { seller: CatalogueSeller; language: string; t: Translate; disabled: boolean; onOpen: () => void };

/** One of those who sell at a place, and the way to what they have. */
export function SellerRow({ seller, language, t, disabled, onOpen }: Props) {
  const { seller_name, point_label, position } = seller;
  const name = shoppingLabel(seller_name, language, undefined, 'seller');
  return (
    <Press accessibilityHint={t('tolvar.scope.openStorefront')} disabled={disabled} onPress={onOpen} style={styles.row}>
      <IconTile name="store" />
      <View style={styles.texts}>
        <ZunaText style={styles.title}>{name}</ZunaText>
        <ZunaText style={bs.muted}>{[cataloguePresentationText(language, 'separateSeller'), point_label].filter(Boolean).join(' · ')}</ZunaText>
        {!position && <ZunaText style={bs.small}>{catalogueUnknownText(language, 'geometry')}</ZunaText>}
      </View>
      <ZunaIcon name="chevron-right" size={21} color={colors.muted} />
    </Press>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 76, paddingVertical: 8, borderBottomWidth: 1, borderColor: colors.border },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '600' },
});
