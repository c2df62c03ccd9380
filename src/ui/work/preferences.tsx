import { StyleSheet, View } from 'react-native';
import { Toggle, type ToggleProps } from '../controls/Toggle';
import { colors } from '../tokens/colors';
import { ZunaText, ZunaTextInput } from '../tokens/ZunaText';
import { wp } from './styles';

type FieldProps = {
  /** What the field is called by a screen reader. */
  title: string;
  label: string;
  value: string;
  onChange: (text: string) => void;
  currency?: string;
  placeholder?: string;
  number?: boolean;
};

export const WorkPreferenceField = ({ title, label, value, onChange, currency, placeholder, number }: FieldProps) => (
  <View style={styles.field}>
    <ZunaText style={wp.detail}>{label}</ZunaText>
    <View style={styles.box}>
      <ZunaTextInput
        aria-label={title}
        value={value}
        onChangeText={onChange}
        inputMode={number ? 'decimal' : 'text'}
        placeholder={placeholder}
        placeholderTextColor={colors.muted}
        style={styles.input}
      />
      {currency && <ZunaText style={wp.detail}>{currency}</ZunaText>}
    </View>
  </View>
);

export const WorkPreferenceToggle = (toggle: ToggleProps & { label: string }) => <Toggle {...toggle} />;

const styles = StyleSheet.create({
  field: { gap: 6, marginVertical: 6 },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 50,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.border,
    backgroundColor: colors.surface,
  },
  input: { flex: 1, minWidth: 0, minHeight: 48, fontSize: 16, lineHeight: 23, color: colors.text },
});
