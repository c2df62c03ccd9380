import { useState } from 'react';
import { useLook } from '../look/useLook';
import { useLanguage } from '../words/language';
import { DateField } from './DateField';
import { FieldBox, type FieldProps } from './FieldBox';

/** Where a comma stands before the decimals, the server still reads a point. */
const withComma = ['ru', 'tg', 'uz'];

export function Field(field: FieldProps) {
  const look = useLook();
  const { language } = useLanguage();
  const [entered, setEntered] = useState(false);
  if (field.date && look.name === 'business') return <DateField {...field} />;
  const { title, value, onChange, number, multiline, secret, zone, compact, compactLabel, placeholder } = field;
  const text = String(value ?? '');
  const isPointed = number && withComma.includes(language);
  const atRest = zone && text && look.name === 'business' ? look.words.zone(text) : (field.displayValue ?? text);
  return (
    <FieldBox
      label={compactLabel ?? look.words.title(title)}
      value={entered ? text : atRest}
      onChangeText={typed => onChange(isPointed ? typed.replace(',', '.') : typed)}
      onFocus={() => setEntered(true)}
      onBlur={() => setEntered(false)}
      inputMode={number ? 'decimal' : 'text'}
      multiline={multiline}
      secureTextEntry={secret}
      compact={compact}
      placeholder={placeholder}
    />
  );
}
