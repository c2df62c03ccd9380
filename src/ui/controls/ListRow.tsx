import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { colors } from '../tokens/colors';
import { ZunaText } from '../tokens/ZunaText';
import { Press } from './Press';

type RowLook = { row: StyleProp<ViewStyle>; title: StyleProp<TextStyle>; detail: StyleProp<TextStyle> };

type Props = {
  title: string;
  detail?: string | null;
  /** What it is called, where its texts don't say that. */
  label?: string;
  /** Before the texts, and after them. */
  lead: ReactNode;
  end?: ReactNode;
  /** Without it the row only tells. */
  onPress?: () => void;
  disabled?: boolean;
  selected?: boolean;
  look: RowLook;
  children?: ReactNode;
};

/** A line of a list: a picture, what it is, and more about it. */
export function ListRow({ title, detail, label, lead, end, onPress, disabled, selected, look, children }: Props) {
  const content = (
    <>
      {lead}
      <View style={styles.texts}>
        <ZunaText style={look.title}>{title}</ZunaText>
        {Boolean(detail) && <ZunaText style={look.detail}>{detail}</ZunaText>}
        {children}
      </View>
      {end}
    </>
  );
  const style = [styles.row, look.row];
  if (!onPress) return <View style={style}>{content}</View>;
  return (
    <Press
      label={label}
      aria-selected={selected}
      disabled={disabled}
      onPress={onPress}
      style={style}
      whenDisabled={styles.disabled}
    >
      {content}
    </Press>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: 10,
    borderBottomWidth: 1,
    borderColor: colors.border,
  },
  disabled: { opacity: 0.5 },
  texts: { flex: 1, gap: 2 },
});
