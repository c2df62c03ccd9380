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
    <View style={styles.texts}>
      <ZunaText style={b.strong}>{name}</ZunaText>
      <ZunaText style={styles.quantity}>{quantity}</ZunaText>
    </View>
    {amount && <ZunaText style={styles.amount}>{amount}</ZunaText>}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 56, paddingVertical: 6 },
  texts: { flex: 1, gap: 1 },
  quantity: { fontSize: 13, lineHeight: 19, color: colors.muted },
  amount: { fontSize: 15, lineHeight: 21, fontWeight: '600', textAlign: 'right', maxWidth: '45%' },
});
