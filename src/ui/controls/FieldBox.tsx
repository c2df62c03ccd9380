import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLook } from '../look/useLook';
import { colors } from '../tokens/colors';
import { ZunaText, ZunaTextInput } from '../tokens/ZunaText';

export type FieldProps = {
  title: string;
  value: string | number | null | undefined;
  onChange: (text: string) => void;
  number?: boolean;
  multiline?: boolean;
  secret?: boolean;
  /** "date" takes a day, any other true value an instant. */
  date?: boolean | string;
  /** The zone in which an instant is typed as local time. */
  timeZone?: string;
  /** The field holds the name of a time zone. */
  zone?: boolean;
  compact?: boolean;
  compactLabel?: string;
  /** Shown in place of the value until the field is entered. */
  displayValue?: string;
  placeholder?: string;
  /** Without it the form can't be sent, and an empty field says so. */
  needed?: boolean | undefined;
  /** What the number counts. */
  unit?: string | null | undefined;
  /** What the Enter key does. The field stays open for the next text. */
  onEnter?: () => void;
  /** Why the text can't be used as it is. */
  issue?: string | undefined;
};

type Props = ComponentProps<typeof ZunaTextInput> &
  Pick<FieldProps, 'compact' | 'unit' | 'issue'> & {
    label: string;
    /** How to write what is asked. */
    format?: string | false;
  };

/** A text input under its label. */
export function FieldBox({ label, compact, format, unit, issue, multiline, ...input }: Props) {
  const { name, styles: look } = useLook();
  return (
    <View style={[look.field, compact && styles.compactField]}>
      <ZunaText style={look.label}>{label}</ZunaText>
      {format && <ZunaText style={look.label}>{format}</ZunaText>}
      <View style={styles.line}>
        <ZunaTextInput
          aria-label={label}
          {...input}
          multiline={multiline}
          placeholderTextColor={colors.muted}
          style={[look.input, styles.input, compact && styles.compact, multiline && name === 'business' && styles.tall]}
        />
        {Boolean(unit) && <ZunaText>{unit}</ZunaText>}
      </View>
      {issue && (
        <ZunaText accessibilityLiveRegion="polite" style={[look.label, styles.issue]}>
          {issue}
        </ZunaText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  input: { flex: 1, minWidth: 0 },
  compactField: { marginVertical: 0, gap: 10 },
  compact: { minHeight: 48, borderRadius: 12 },
  tall: { minHeight: 88, textAlignVertical: 'top' },
  issue: { color: colors.danger },
});
