import { StyleSheet, View } from 'react-native';
import { IconTile } from '../../ui/controls/IconTile';
import { b } from '../../ui/look/business';
import { colors } from '../../ui/tokens/colors';
import { ZunaText } from '../../ui/tokens/ZunaText';

type Props = { name: string; quantity: string; amount?: string };

/** One kind of goods in an order: what, how much, and for how much. */
export const GoodsRow = ({ name, quantity, amount }: Props) => (
  <View style={styles.row}>
    <IconTile name="package" />
    <View style={styles.line}>
      <View style={styles.texts}>
        <ZunaText style={b.strong}>{name}</ZunaText>
        <ZunaText style={styles.quantity}>{quantity}</ZunaText>
      </View>
      {amount && <ZunaText style={styles.amount}>{amount}</ZunaText>}
    </View>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 56, paddingVertical: 6 },
  // An amount that would break the name beside it stands below.
  line: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12 },
  texts: { flexGrow: 1, flexShrink: 1, gap: 1 },
  quantity: { fontSize: 13, lineHeight: 19, color: colors.muted },
  amount: { fontSize: 15, lineHeight: 21, fontWeight: '600', marginLeft: 'auto' },
});
