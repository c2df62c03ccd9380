/*
 * Fits the shared field and toggle controls to the props that the preference screens pass.
 */
import { Field } from '../controls/Field';
import { Toggle, type ToggleProps } from '../controls/Toggle';

type FieldProps = {
  title: string;
  label: string;
  value: string;
  onChange: (text: string) => void;
  currency?: string | undefined;
  placeholder?: string;
  number?: boolean;
};

/**
 * `label` becomes the field's compact label and `currency` its unit.
 */
export const WorkPreferenceField = ({ label, currency, ...field }: FieldProps) => <Field {...field} compactLabel={label} unit={currency} />;

export const WorkPreferenceToggle = (toggle: ToggleProps & { label: string }) => <Toggle {...toggle} />;
