import type { ComponentProps } from 'react';
import { FormFields } from '../../ui/business/FormFields';
import type { Typed } from '../../ui/business/form';
import { useIsPlain } from '../../ui/look/useLook';
import { type TextKey, useLanguage } from '../../ui/words/language';
import { type StaffField, staffFields } from './commands';
import { staffFieldLabel, staffPresentationText, type StaffWord } from './texts';

const hints: Readonly<Partial<Record<StaffField, StaffWord>>> = {
  till_reference: 'tillHint',
  opening_cash: 'cashHint',
  currency_code: 'currencyHint',
  reason: 'reasonHint',
  valid_from: 'dateHint',
  valid_until: 'dateHint',
  operating_timezone: 'zoneHint',
};

type FieldsProps = { names: readonly StaffField[]; typed: Typed; disabled: boolean; onChange: (typed: Typed) => void };

/** Fields about work and pay, under their short names. */
export function StaffFields({ names, typed, disabled, onChange }: FieldsProps) {
  const { language, t } = useLanguage();
  const isPlain = useIsPlain();
  const say: ComponentProps<typeof FormFields>['say'] = word => {
    const name = t(`st.${word}` as TextKey);
    return isPlain ? name : staffFieldLabel(language, word, name);
  };
  return (
    <FormFields
      form={staffFields}
      names={names}
      typed={typed}
      say={say}
      look={name => (hints[name] && !isPlain ? { placeholder: staffPresentationText(language, hints[name]) } : {})}
      disabled={disabled}
      onChange={(name, text) => onChange({ [name]: text })}
    />
  );
}
