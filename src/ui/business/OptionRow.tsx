/*
 * Draws a list of records to choose from, as a labelled group with one pressable row per record.
 * Neither part keeps the choice: the caller passes chosen to each row and changes it in onPress.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { Press } from '../controls/Press';
import { b } from '../look/business';
import { s } from '../tokens/styles';
import { ZunaIcon } from '../tokens/ZunaIcon';
import type { IconName } from '../tokens/zunaIcons';
import { ZunaText } from '../tokens/ZunaText';

/** How a record shows where it can be chosen. */
export type Option = {
  readonly title: string;
  /**
   * Null, undefined and an empty text alike leave out the second line.
   */
  readonly detail?: string | null | undefined;
  readonly icon?: IconName;
  readonly disabled?: boolean;
};

type Props = Option & {
  chosen: boolean;
  /** Others may be chosen beside it. */
  many?: boolean;
  onPress: () => void;
};

/**
 * The group doesn't hand many down to its rows, so the caller must give both the same value.
 * Otherwise a radiogroup would hold checkboxes, or a plain group would hold radios.
 */
type OptionsProps = PropsWithChildren<{ title: string; many?: boolean }>;

/** The records from which a person chooses one, or several. */
export const Options = ({ title, many = false, children }: OptionsProps) => (
  <View role={many ? 'group' : 'radiogroup'} aria-label={title} style={styles.options}>
    {children}
  </View>
);

/** One of them. */
export const OptionRow = ({ title, detail, icon, disabled, chosen, many = false, onPress }: Props) => (
  <Press
    role={many ? 'checkbox' : 'radio'}
    aria-checked={chosen}
    disabled={disabled}
    onPress={onPress}
    style={[b.choice, styles.row, chosen && s.chosen]}
  >
    {icon && <ZunaIcon name={icon} size={23} />}
    <View style={styles.texts}>
      <ZunaText style={b.strong}>{title}</ZunaText>
      {Boolean(detail) && <ZunaText style={b.label}>{detail}</ZunaText>}
    </View>
    {chosen && <ZunaIcon name="check" size={22} />}
  </Press>
);

const styles = StyleSheet.create({
  options: { gap: 8, marginVertical: 4 },
  row: { minHeight: 56, gap: 12 },
  texts: { flex: 1 },
});
