import { StyleSheet, View } from 'react-native';
import { BusinessHint, BusinessTotal } from '../../ui/business/presentation';
import { b } from '../../ui/look/business';
import { colors } from '../../ui/tokens/colors';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { salePresentationText } from './texts';

/** Whether a sale is recorded, as far as it is known. */
export function SaleStatus({ pending = false }: { pending?: boolean }) {
  const { language } = useLanguage();
  return (
    <ZunaText style={[b.status, !pending && styles.neutral]}>{salePresentationText(language, pending ? 'unknown' : 'notRecorded')}</ZunaText>
  );
}

/** A sale of which nobody knows whether it was recorded. */
export function SaleUnknown({ goods }: { goods: readonly string[] }) {
  const { language } = useLanguage();
  return (
    <View style={styles.unknown}>
      <SaleStatus pending />
      <ZunaText style={b.label}>{salePresentationText(language, 'products')}</ZunaText>
      {goods.map((text, index) => (
        <ZunaText key={index} style={b.strong}>
          {text}
        </ZunaText>
      ))}
      <BusinessTotal title={salePresentationText(language, 'cost')} amount="—" />
      <BusinessHint title={salePresentationText(language, 'checkTitle')} text={salePresentationText(language, 'checkHelp')} />
    </View>
  );
}

const styles = StyleSheet.create({
  neutral: { backgroundColor: colors.pale },
  unknown: { gap: 10 },
});
