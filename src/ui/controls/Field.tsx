import { useState } from 'react';
import { useLook } from '../look/useLook';
import { isTimeZone } from '../words/dates';
import { businessCopy } from '../words/labels';
import { useLanguage } from '../words/language';
import { unitAfter } from '../words/units';
import { DateField } from './DateField';
import { FieldBox, type FieldProps } from './FieldBox';

const withComma = ['ru', 'tg', 'uz'];

/**
 * The server reads a point before the decimals. A comma says the same where people write it so, and anywhere with one or
 * two digits after it: "1,250" may be a thousand, "0,250" is none.
 */
const pointed = (typed: string, language: string): string =>
  withComma.includes(language) ? typed.replace(',', '.') : typed.replace(/^(0|\d+(?=,\d{1,2}$)),(?=\d)/, '$1.');

const inThousands = /^\d{1,3}(\s\d{3})+([.,]\d*)?$/;

/** The spaces around a number, and those between its thousands, say nothing. */
const closed = (typed: string): string => (inThousands.test(typed.trim()) ? typed.replace(/\s/g, '') : typed.trim());

export function Field({ needed, ...input }: FieldProps) {
  const look = useLook();
  const { t, language } = useLanguage();
  const field = needed ? { ...input, placeholder: input.placeholder ?? t('tolvar.partner.required') } : input;
  const [typed, setTyped] = useState<string>();
  if (field.date && look.name === 'business') return <DateField {...field} />;
  const { title, value, onChange, number, multiline, secret, zone, compact, compactLabel, placeholder, onEnter } = field;
  const text = String(value ?? '');
  const written = number && withComma.includes(language) ? text.replace('.', ',') : text;
  const read = (entry: string) => (number ? pointed(closed(entry), language) : entry);
  const isUnknown = zone && text !== '' && !isTimeZone(text);
  const atRest = zone && text && !isUnknown && look.name === 'business' ? look.words.zone(text) : (field.displayValue ?? written);
  return (
    <FieldBox
      label={compactLabel ?? look.words.title(title)}
      value={typed === undefined ? atRest : read(typed) === text ? typed : written}
      onChangeText={entry => {
        setTyped(entry);
        onChange(read(entry));
      }}
      {...(onEnter && { onSubmitEditing: onEnter, blurOnSubmit: false })}
      onFocus={() => setTyped(written)}
      onBlur={() => setTyped(undefined)}
      inputMode={number ? 'decimal' : 'text'}
      // A 2 typed over a 1 is a 2, not a 12.
      selectTextOnFocus={number}
      multiline={multiline}
      secureTextEntry={secret}
      compact={compact}
      placeholder={placeholder}
      unit={field.unit && unitAfter(text, field.unit, language)}
      issue={isUnknown && typed === undefined ? businessCopy(language, 'zoneUnknown') : field.issue}
    />
  );
}
