/*
 * Lets a person choose a country and then a city, and shows the two as a summary on a part that
 * folds. The countries are read per person, the cities per country, query and cursor, and the
 * options of both fields come from these reads. A choice is not kept here: it runs as a command on
 * the territory, whose scope then gives the new values and with them the keys of the next reads.
 * While such a command is busy or the session is inactive, fields, search and retry all stand
 * still.
 */
import { useState } from 'react';
import { identity } from '../../base/ids';
import { isEntering, type TolvarSessionState } from '../../runtime/tolvarSession';
import type { City, Country } from '../../runtime/records/territories';
import { BusinessDetails } from '../../ui/business/BusinessDetails';
import { InlineSearch } from '../../ui/business/BusinessSearch';
import { BusinessSelectField } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { type BusinessCountry, useBusinessCountry } from '../../ui/hooks/businessCountry';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { AutomaticRead } from '../../ui/page/AutomaticRead';
import { useCommand } from '../../ui/page/useCommand';
import { useRead } from '../../ui/page/useRead';
import { useLanguage } from '../../ui/words/language';
import { territoryCityName, territoryCountryName, territoryText } from '../../ui/words/territories';
import { readCities, readCountries } from './territories';
import { homeText } from './texts';

type Props = { session: TolvarSessionState };

/** The country and city in which the person works. */
export function BusinessCountryPicker({ session }: Props) {
  const territory = useBusinessCountry();
  // The fields are a component of their own because their hooks need a territory: without one they
  // are not mounted and nothing is drawn.
  return territory && <CountryCityFields territory={territory} session={session} />;
}

type Cities = { items: readonly City[]; next?: string };
type Page = { q: string; after?: string };
type CitySearchProps = { cities?: Cities; page: Page; onPage: (page: Page) => void; disabled: boolean };

/** The ways to the cities that the present page doesn't hold. */
function CitySearch({ cities, page: { q, after }, onPage, disabled }: CitySearchProps) {
  const { language, t } = useLanguage();
  // What is typed stays apart from page.q and becomes a query only on a search. A search passes no
  // `after`, so it begins at the first page of its results.
  const [typed, type] = useState('');
  // The search must not hang on `next` alone: a last page or a failed read has none, and the
  // person still has to be able to change the query. So q or after keeps it on view too.
  const next = cities?.next;
  // Going back drops `after`, so it leads to the first page of the query and not to the page just
  // before: earlier cursors aren't kept.
  return (
    <>
      {cities?.items.length === 0 && <Notice text={territoryText(language, 'noCities')} />}
      {(next || q || after) && (
        <InlineSearch
          label={territoryText(language, 'city')}
          value={typed}
          onChange={type}
          onSearch={() => onPage({ q: typed.trim() })}
          disabled={disabled}
        />
      )}
      {next && (
        <Button compact secondary title={t('tolvar.more')} disabled={disabled} onPress={() => onPage({ q, after: next })} />
      )}
      {after && <Button compact secondary title={t('tolvar.previous')} disabled={disabled} onPress={() => onPage({ q })} />}
    </>
  );
}

function CountryCityFields({ territory, session }: Props & { territory: BusinessCountry }) {
  const { language, t } = useLanguage();
  const { country, city } = territory.scope;
  const { actor, active } = session;
  const person = identity(actor);
  // Person and country together: the query and cursor of one country mean nothing in another, so
  // the page and the search field are keyed by this.
  const there = identity(person, country);
  const [page, turn] = useKeyed<Page>(there, { q: '' });
  // Holds all that tells one page of cities from another, so a new query or cursor counts as a new
  // read.
  const pageKey = identity(there, page.q, page.after);

  // Without an actor there is nothing to read for, and the cities wait for a country as well: the
  // reader passed is then a falsy value in place of a function.
  const countries = useRead(person, session, actor && readCountries);
  const cities = useRead(pageKey, session, actor && country && (api => readCities(api, country, page.q, page.after)));
  const choice = useCommand(person, session);
  const still = !active || choice.busy;
  // A pending write has a notice of its own above the fields, so the general problem and its retry
  // stay away while there is one.
  const failed = [countries, cities, choice].some(({ failure }) => failure !== undefined) && !choice.pending;

  // The chosen country keeps its name while the others are read.
  const listed: readonly Country[] = countries.value ?? (country ? [{ country_code: country }] : []);
  const countryOptions = listed.map(({ country_code, name }) => ({
    value: country_code,
    label: territoryCountryName(country_code, language, name),
  }));
  const cityOptions = (cities.value?.items ?? []).map(each => ({
    value: each.id,
    label: territoryCityName(each, country ?? '', language),
  }));
  // Undefined when the value is not among the options, as for a chosen city that stands on another
  // page than the one read.
  const labelOf = (options: typeof cityOptions, value: string) => options.find(option => option.value === value)?.label;
  const invite = (read: { loading: boolean }, key: 'choose' | 'chooseCity') =>
    isEntering(session) || read.loading ? t('tolvar.loading') : territoryText(language, key);
  // Names that can't be found are filtered out of the summary: with TJ chosen and its city not on
  // the page read, the country stands alone, without a dangling dot.
  const chosen = country && city ? [labelOf(countryOptions, country), labelOf(cityOptions, city)] : [];
  return (
    <BusinessDetails
      title={homeText(language, 'territory')}
      summary={chosen.filter(Boolean).join(' · ')}
      identity={identity(there, city)}
      defaultExpanded={!city}
    >
      {choice.pending && <Notice text={territoryText(language, 'pending')} />}
      <BusinessSelectField
        title={territoryText(language, 'country')}
        placeholder={invite(countries, 'choose')}
        identity={person}
        enabled={!still && Boolean(countries.value?.length)}
        value={country}
        options={countryOptions}
        onChange={code => void choice.run(() => territory.select(code))}
      />
      <BusinessSelectField
        title={territoryText(language, 'city')}
        placeholder={invite(cities, 'chooseCity')}
        identity={pageKey}
        enabled={!still && cityOptions.length > 0}
        value={city}
        options={cityOptions}
        onChange={id => void choice.run(() => territory.selectCity(id))}
      />
      {country && <CitySearch key={there} cities={cities.value} page={page} onPage={turn} disabled={still} />}
      {failed && (
        <>
          <Notice tone="problem" text={t('tolvar.recovery')} />
          <AutomaticRead onRead={() => [countries, cities].forEach(read => read.reload())} blocked={still} />
        </>
      )}
    </BusinessDetails>
  );
}
