/*
 * Turns a table of form fields into controls, in the order of the given names. A field whose input
 * is a list of words becomes a group of radio pills, and the others become a Field whose flags
 * follow from the input kind. The typed text stays with the caller: each control reads it by name
 * and reports a change with that same name.
 */
import { StyleSheet, View } from 'react-native';
import { deviceTimeZone } from '../../platform/clock';
import { Field } from '../controls/Field';
import type { FieldProps } from '../controls/FieldBox';
import { b } from '../look/business';
import { ZunaText } from '../tokens/ZunaText';
import { Pill } from './buttons';
import type { FormField, Typed } from './form';

type ChoiceProps = {
  title: string;
  options: readonly string[];
  value: string | undefined;
  say: (option: string) => string;
  disabled: boolean;
  onChange: (option: string) => void;
};

/** One of a few words. */
export const ChoiceField = ({ title, options, value, say, disabled, onChange }: ChoiceProps) => (
  <View role="radiogroup" aria-label={title} style={b.field}>
    <ZunaText style={b.label}>{title}</ZunaText>
    <View style={styles.options}>
      {options.map(option => (
        <Pill
          key={option}
          role="radio"
          title={say(option)}
          selected={option === value}
          aria-checked={option === value}
          disabled={disabled}
          onPress={() => onChange(option)}
        />
      ))}
    </View>
  </View>
);

type Props<Name extends string> = {
  form: Readonly<Record<Name, FormField>>;
  /** Which of its fields, from the top. */
  names: readonly Name[];
  typed: Typed;
  onChange: (name: Name, text: string) => void;
  /** What a field is called, and each word that can be chosen in one. */
  say: (name: string) => string;
  /** What a field shows besides. */
  look?: (name: Name) => Partial<FieldProps>;
  disabled?: boolean;
};

/** Fields of a form, each with the input that its table names. */
export function FormFields<Name extends string>({ form, names, typed, onChange, say, look, disabled = false }: Props<Name>) {
  return names.map(name => {
    // The zone here is the name of another field, not a time zone. What is typed in that field
    // sets the zone of this one, and while it is missing or empty the device's zone is used.
    const { input, zone, needed } = form[name];
    const field = { title: say(name), value: typed[name], onChange: (text: string) => onChange(name, text) };
    // An array is the only object an input can be, so this picks out the lists of words. Such a
    // field returns before look is asked, and its needed mark isn't shown.
    if (typeof input === 'object') return <ChoiceField key={name} {...field} options={input} say={say} disabled={disabled} />;
    return (
      <Field
        key={name}
        {...field}
        number={input === 'number'}
        multiline={input === 'lines'}
        zone={input === 'zone'}
        needed={needed}
        date={input === 'day' ? 'date' : input === 'instant'}
        timeZone={(zone && typed[zone]) || deviceTimeZone()}
        {...look?.(name)}
      />
    );
  });
}

const styles = StyleSheet.create({ options: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8 } });
