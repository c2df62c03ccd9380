/*
 * Lets a person pick a country and then one of its cities, which are read page by page. Both
 * values belong to the caller: a choice is only reported, and comes back through the props.
 */
import { identity } from '../base/ids';
import { useCursorPages } from '../ui/page/usePages';
import { useLanguage } from '../ui/words/language';
import { serviceCountryAvailable, territoryCityName, territoryCountryName } from '../ui/words/territories';
import { CountryField } from './CountryField';
import { IdsChoice } from './IdsChoice';
import { businessPersonText } from './texts';
import type { Person } from './usePerson';
import { wholePage } from './useProfile';

type Props = {
  of: Person;
  country: string;
  city: string;
  /**
   * A new country is reported alone. The city stays as it was given until the caller changes it.
   */
  onCountry: (code: string) => void;
  onCity: (id: string) => void;
  /** What the list of cities is called that closes with the choice. Without it, it stays open. */
  list?: string;
};

/** A city of a country in which the marketplace works. */
export function CityChoice({ of: { key, session, countries }, country, city, onCountry, onCity, list }: Props) {
  const { t, language } = useLanguage();
  const isServed = serviceCountryAvailable(country);
  // The country is part of the key, so cities of two countries don't mix. For a country that isn't
  // served, false is passed in place of a reader.
  const cities = useCursorPages(identity(key, country), session, isServed && ((api, page) => api.onboardingCities({ country_code: country, ...page }).then(wholePage)), { q: '' });
  // The key mounts the choice anew for another country, so nothing held in its local state carries
  // over. An empty city means that none is chosen.
  return (
    <IdsChoice
      key={country}
      title={businessPersonText(language, 'place')}
      once={list !== undefined}
      list={list ?? t('qel.city')}
      search={t('qel.searchCity')}
      place={territoryCountryName(country, language)}
      pages={cities}
      nameOf={each => territoryCityName(each, country, language)}
      chosen={city ? [city] : []}
      onPress={onCity}
    >
      <CountryField
        title={t('qel.country')}
        value={country}
        countries={countries.filter(each => serviceCountryAvailable(each.country_code))}
        onChange={onCountry}
      />
    </IdsChoice>
  );
}
