/*
 * Offers a list of countries as a select field, or as a card of buttons in the plain look, and
 * reports the code of the one picked.
 */
import type { Country } from '../runtime/records/territories';
import { BusinessSelectField } from '../ui/business/presentation';
import { Button } from '../ui/controls/Button';
import { Card } from '../ui/controls/Card';
import { Notice } from '../ui/controls/Notice';
import { useIsPlain } from '../ui/look/useLook';
import { useLanguage } from '../ui/words/language';
import { territoryCountryName } from '../ui/words/territories';

type Props = { title: string; value: string; countries: readonly Country[]; onChange: (code: string) => void };

/** One of these countries. In the plain look all of them stand there at once. */
export function CountryField({ title, value, countries, onChange }: Props) {
  const { t, language } = useLanguage();
  const isPlain = useIsPlain();
  // Both looks share these options. The record's own name is handed over along with the code and
  // the language.
  const options = countries.map(({ country_code, name }) => ({ value: country_code, label: territoryCountryName(country_code, language, name) }));
  // This return has to stay below the hooks, which must run in the same order at each render.
  if (!isPlain) return <BusinessSelectField title={title} placeholder={title} value={value} options={options} onChange={onChange} />;
  // A value that isn't among the options leaves all buttons unmarked, and an empty list gets a
  // notice.
  return (
    <Card title={title}>
      {options.map(option => (
        <Button key={option.value} userText chosen={option.value === value} title={option.label} onPress={() => onChange(option.value)} />
      ))}
      {!options.length && <Notice text={t('qel.nothing')} />}
    </Card>
  );
}
