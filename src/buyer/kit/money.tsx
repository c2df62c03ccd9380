/*
 * Lays out amounts as rows with a title at the left and a value at the right. Values arrive as
 * finished text, so nothing is added up or formatted here. MoneyRows skips false, null and
 * undefined, which lets a page write a condition in place of a row, and its keys join position and
 * title so that two rows with one title don't clash.
 */
import { StyleSheet, View } from 'react-native';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaText } from '../../ui/tokens/ZunaText';

type MoneyRowProps = { title: string; value: string; strong?: boolean };

/** What something costs, or what all of it comes to. */
export const MoneyRow = ({ title, value, strong = false }: MoneyRowProps) => (
  <View style={styles.row}>
    <ZunaText style={[styles.title, strong && styles.strongTitle]}>{title}</ZunaText>
    <ZunaText selectable style={[styles.value, strong && styles.strongValue]}>
      {value}
    </ZunaText>
  </View>
);

/** Money as a table of rows. One that isn't there is left out. */
export const MoneyRows = ({ rows }: { rows: readonly (MoneyRowProps | false | null | undefined)[] }) =>
  rows.map((row, index) => row && <MoneyRow key={`${index} ${row.title}`} {...row} />);

/**
 * The title takes the width that is left, while the value stops at half the row, or 58% when
 * strong because its letters are larger.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'baseline', gap: 12, paddingVertical: 4 },
  title: { flex: 1, fontSize: 14, lineHeight: 20, color: colors.muted },
  strongTitle: { fontWeight: '700', color: '#111' },
  value: { maxWidth: '50%', fontSize: 15, lineHeight: 21, textAlign: 'right' },
  strongValue: { maxWidth: '58%', fontSize: 18, lineHeight: 25, fontWeight: '700' },
});
