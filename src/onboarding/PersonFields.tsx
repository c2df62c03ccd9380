import { Field } from '../ui/controls/Field';
import { useLanguage } from '../ui/words/language';
import { territoryCountryName } from '../ui/words/territories';
import { CountryField } from './CountryField';
import type { Person } from './usePerson';

/** What people tell about themselves, and what that is called. */
const titles = {
  full_name: 'qel.fullName',
  person_country_code: 'qel.country',
  phone: 'qel.phone',
  phone_country_code: 'qel.phoneCountry',
  birth_date: 'qel.birth',
} as const;

const isCountry = (name: keyof typeof titles) => name === 'person_country_code' || name === 'phone_country_code';

/** Fields of a person's profile, in this order. */
export function PersonFields({ of, names }: { of: Person; names: readonly (keyof typeof titles)[] }) {
  const { t, language } = useLanguage();
  const { countries, fields, edit } = of;
  // Where it isn't chosen beside it, a phone says itself from where it is.
  const from = !names.includes('phone_country_code') && fields.phone_country_code;
  return names.map(name => {
    const place = name === 'phone' && from && territoryCountryName(from, language);
    const field = { title: [t(titles[name]), place].filter(Boolean).join(' · '), value: fields[name] };
    if (!isCountry(name))
      return <Field key={name} needed={name !== 'birth_date'} {...field} onChange={text => edit({ [name]: text })} />;
    // A phone is at first from where its person is.
    const change = (code: string) =>
      edit({ [name]: code, ...(name === 'person_country_code' && !fields.phone_country_code && { phone_country_code: code }) });
    // Somebody may be from where the marketplace isn't.
    const isElsewhere = field.value && countries.every(({ country_code }) => country_code !== field.value);
    return <CountryField key={name} {...field} countries={isElsewhere ? [...countries, { country_code: field.value }] : countries} onChange={change} />;
  });
}
