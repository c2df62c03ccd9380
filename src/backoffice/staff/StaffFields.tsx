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

/** Fields about work and pay, under their short names where they have any. */
export function StaffFields({ names, typed, disabled, onChange }: FieldsProps) {
  const { language, t } = useLanguage();
  const fullName = (word: string) => t(`st.${word}` as TextKey);
  const fields = { form: staffFields, names, typed, disabled, onChange: (name: StaffField, text: string) => onChange({ [name]: text }) };
  if (useIsPlain()) return <FormFields {...fields} say={fullName} />;
  return (
    <FormFields
      {...fields}
      say={word => staffFieldLabel(language, word, fullName(word))}
      look={name => (hints[name] ? { placeholder: staffPresentationText(language, hints[name]) } : {})}
    />
  );
}
