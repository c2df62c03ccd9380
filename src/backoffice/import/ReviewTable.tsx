/*
 * Draws a page of import rows as a table of name, price and state, in which a whole row is one
 * press target that passes itself to onOpen. The cells come from proposalOf, so they show what the
 * server made of the row, or else what stood in the file. The header is a flex row of its own and
 * lines up with the others because `columns` takes its widths from the same styles.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ImportJobRow } from '../../runtime/records/imports';
import { Press } from '../../ui/controls/Press';
import { b } from '../../ui/look/business';
import { Appearing } from '../../ui/page/Viewport';
import { colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { proposalOf } from './rowDraft';

type Props = {
  rows: readonly ImportJobRow[];
  /** The one from which its person comes back. */
  last: string | undefined;
  disabled: boolean;
  onOpen: (row: ImportJobRow) => void;
};

/** A page of rows at a glance. Each one opens by itself. */
export function ReviewTable({ rows, last, disabled, onOpen }: Props) {
  const { t, language } = useLanguage();
  return (
    <View>
      <View style={styles.row}>
        {[t('import.column.name'), t('import.column.price'), t('import.row')].map((title, index) => (
          <ZunaText key={title} style={[b.label, columns[index]]}>
            {title}
          </ZunaText>
        ))}
      </View>
      {rows.map(row => {
        // The proposal replaces the original as a whole: a name or price missing from it shows as
        // a dash even when the file has one. Both are texts, so a price of "0" still counts as
        // given.
        const { name, price, currency } = proposalOf(row);
        const faulty = Boolean(row.data?.errors?.length);
        // The key sits on the wrapper, the outermost element of the list. Appearing and Fragment
        // are different element types, so React mounts a row anew when `last` moves to it or away
        // from it.
        const Place = row.id === last ? Appearing : Fragment;
        return (
          <Place key={row.id}>
            <Press
              accessibilityHint={t('import.correct')}
              disabled={disabled}
              onPress={() => onOpen(row)}
              style={[styles.row, styles.line]}
            >
              <ZunaText style={[b.strong, styles.name]}>{name || '—'}</ZunaText>
              <ZunaText style={styles.price}>{price ? buyerAmount(price, currency, language) : '—'}</ZunaText>
              <View style={styles.state}>
                {faulty && <ZunaIcon name="circle-alert" size={16} color={colors.warning} />}
                <ZunaText style={[styles.stateText, faulty && styles.faulty]}>{t(`import.state.${row.state}`)}</ZunaText>
              </View>
            </Press>
          </Place>
        );
      })}
    </View>
  );
}

/**
 * `line` comes after `row` in a pressable row's style list, so its minHeight of 56 wins over 40,
 * which the header keeps.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 40 },
  line: { minHeight: 56, paddingVertical: 8, borderTopWidth: 1, borderColor: colors.border },
  name: { flex: 4 },
  price: { flex: 3, fontSize: 14, lineHeight: 20 },
  state: { flex: 4, flexDirection: 'row', alignItems: 'center', gap: 4 },
  stateText: { flex: 1, fontSize: 13, lineHeight: 18, color: colors.muted },
  faulty: { color: colors.warning },
});
/**
 * Same order as the header titles, sharing the width 4 : 3 : 4. Taking just the flex of price and
 * state keeps their text size and row layout out of the labels.
 */
const columns = [styles.name, { flex: styles.price.flex }, { flex: styles.state.flex }];
