/*
 * Draws a search field whose text belongs to the caller: typing goes out through `onChange` and
 * comes back as `value`. The loupe and the keyboard's key both call `onSearch` without the text,
 * so the caller searches for the value it holds. `disabled` rests the field and its buttons
 * together.
 */
import { StyleSheet, View } from 'react-native';
import { colors } from '../tokens/colors';
import { ZunaIcon } from '../tokens/ZunaIcon';
import { ZunaTextInput } from '../tokens/ZunaText';
import { Press } from './Press';

export type SearchProps = {
  label: string;
  value: string;
  onChange: (text: string) => void;
  /**
   * Called for an empty box as well; nothing here checks the text first.
   */
  onSearch: () => void;
  disabled?: boolean;
  placeholder?: string;
  /** What the loupe is called, where the box has a longer name. */
  loupeLabel?: string;
  /** With its label, what empties the box. */
  onClear?: () => void;
  /**
   * The clearing button needs this, `onClear` and a text in the box; if one is lacking, it isn't
   * drawn.
   */
  clearLabel?: string;
};

/** A text to search for. The loupe, and the keyboard's own key, start the search. */
export function SearchBox({
  label,
  value,
  onChange,
  onSearch,
  disabled = false,
  placeholder,
  loupeLabel = label,
  onClear,
  clearLabel,
  loupeLast = false,
}: SearchProps & { loupeLast?: boolean }) {
  // Built once and placed either before the text or, with `loupeLast`, after it and after the
  // clearing button.
  const loupe = (
    <Press label={loupeLabel} disabled={disabled} onPress={onSearch} style={styles.icon}>
      <ZunaIcon name="search" size={20} color={colors.muted} />
    </Press>
  );
  // The submit key doesn't pass through a Press, so its handler has to check `disabled` itself.
  return (
    <View style={[styles.box, loupeLast && styles.textFirst]}>
      {!loupeLast && loupe}
      <ZunaTextInput
        aria-label={label}
        placeholder={placeholder ?? label}
        placeholderTextColor={colors.muted}
        value={value}
        editable={!disabled}
        enterKeyHint="search"
        onChangeText={onChange}
        onSubmitEditing={() => disabled || onSearch()}
        style={styles.input}
      />
      {value !== '' && onClear && clearLabel && (
        <Press label={clearLabel} disabled={disabled} onPress={onClear} style={styles.icon}>
          <ZunaIcon name="x" size={20} color={colors.muted} />
        </Press>
      )}
      {loupeLast && loupe}
    </View>
  );
}

/**
 * `textFirst` gives the text the room at the left edge that the loupe otherwise takes up.
 */
const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 50,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.border,
    backgroundColor: colors.surface,
  },
  textFirst: { paddingLeft: 8 },
  icon: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  input: { flex: 1, minWidth: 0, minHeight: 48, paddingHorizontal: 6, borderRadius: 11, fontSize: 15, color: colors.text },
});
