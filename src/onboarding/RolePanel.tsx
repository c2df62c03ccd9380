/*
 * Draws the part of an application that is about places: its standing, the country and city, the
 * markets and categories there, the word that the person may work, and the papers. The form lives
 * in the person's role, and each change goes back there as a whole new form, from which all of
 * this is drawn again. The markets and categories hang on the city, so nothing is read or offered
 * before a served country and a city are chosen.
 */
import { identity } from '../base/ids';
import { deviceTimeZone } from '../platform/clock';
import { nameIn } from '../runtime/answers';
import { readCategories } from '../runtime/catalogue';
import { DetailDisclosure } from '../ui/business/BusinessDetails';
import { BusinessFactRow, BusinessForm } from '../ui/business/presentation';
import { Blockers } from '../ui/controls/Blockers';
import { Card } from '../ui/controls/Card';
import { Notice } from '../ui/controls/Notice';
import { Toggle } from '../ui/controls/Toggle';
import { Value } from '../ui/controls/Value';
import { usePages } from '../ui/page/usePages';
import { ZunaIcon } from '../ui/tokens/ZunaIcon';
import { useLanguage } from '../ui/words/language';
import { presentationText } from '../ui/words/presentation';
import { serviceCountryAvailable } from '../ui/words/territories';
import { CityChoice } from './CityChoice';
import { Evidence, EvidenceHelp } from './Evidence';
import { IdsChoice } from './IdsChoice';
import { isOpen, toggleId } from './roleForm';
import { businessPersonText } from './texts';
import type { Person } from './usePerson';
import { wholePage } from './useProfile';

/**
 * Handed to toggleId as its limit: 10 for the markets, 50 for the categories.
 */
const [mostMarkets, mostCategories] = [10, 50];

/** Where the person wants to work and with what, and their word that they may. */
export function RolePlaces({ of, right }: { of: Person; /** What they say. */ right?: string }) {
  const { t, language } = useLanguage();
  const { key, session, role } = of;
  const { form, application, fill } = role;
  const { country_code, city_id } = form;
  // Besides the two reads, this decides whether the lists are drawn, so a country that isn't
  // served leaves just the choice of place and the toggle.
  const isServed = serviceCountryAvailable(country_code);
  const there = { country_code, city_id };
  // Without a served country and a city, usePages gets a falsy value in place of a function, so
  // there is nothing to call. The key holds the city and the name of the list, which keeps the
  // cities apart, and the markets from the categories.
  const markets = usePages(identity(key, city_id, 'markets'), session, isServed && city_id && ((api, page) => api.markets({ ...there, ...page }).then(wholePage)), { q: '' });
  const categories = usePages(identity(key, city_id, 'categories'), session, isServed && city_id && ((api, page) => readCategories(api, { ...there, ...page }).then(wholePage)), { q: '' });
  // A closed application can still be read: its lists open, but their options and the toggle are
  // disabled.
  const closed = !isOpen(application);
  // The city in the key of each IdsChoice makes React build it anew for another city. Otherwise an
  // open list and the names it remembers would go along to a city where they don't belong. Each
  // fill spreads the whole form first, so that a change of one field keeps the others. Country and
  // city go through functions of their own instead.
  return (
    <>
      <CityChoice of={of} country={country_code} city={city_id} onCountry={role.chooseCountry} onCity={role.chooseCity} />
      {isServed && city_id !== '' && (
        <>
          <IdsChoice
            many
            key={`markets ${city_id}`}
            icon="store"
            title={businessPersonText(language, 'markets')}
            list={t('qel.markets')}
            search={t('qel.searchMarket')}
            pages={markets}
            nameOf={market => nameIn(market, language)}
            chosen={form.market_ids}
            disabled={closed}
            onPress={id => fill({ ...form, market_ids: toggleId(form.market_ids, id, mostMarkets) })}
          />
          <IdsChoice
            many
            key={`categories ${city_id}`}
            icon="leaf"
            title={businessPersonText(language, 'categories')}
            list={t('qel.categories')}
            search={t('qel.searchCategory')}
            pages={categories}
            nameOf={category => nameIn(category, language)}
            chosen={form.category_ids}
            disabled={closed}
            onPress={id => fill({ ...form, category_ids: toggleId(form.category_ids, id, mostCategories) })}
          />
        </>
      )}
      <Toggle
        title={right ?? businessPersonText(language, 'right')}
        detail={businessPersonText(language, form.legal_capacity_declared ? 'confirmed' : 'unconfirmed')}
        value={form.legal_capacity_declared}
        disabled={closed}
        onChange={legal_capacity_declared => fill({ ...form, legal_capacity_declared })}
      />
    </>
  );
}

/** How far an application has come, and what the office said of it. */
export function RoleStanding({ of: { role } }: { of: Person }) {
  const { t, language } = useLanguage();
  // Without an application both are undefined and their rows are left out. The notice on the
  // country reads the form instead, so it can show before anything is saved.
  const { valid_until, review_reason } = role.application?.data ?? {};
  return (
    <>
      {valid_until && <Value date timeZone={deviceTimeZone()} title={t('qel.validUntil')} value={valid_until} />}
      {review_reason && <Value userText title={t('qel.reviewReason')} value={review_reason} />}
      {role.form.country_code === 'US' && <Notice text={presentationText(language, 'serviceCountryUnavailable')} />}
    </>
  );
}

/** The photos that an application needs, and those of the person themselves. */
export const papersOf = ({ person, role }: Person) =>
  (person?.evidence ?? []).filter(({ purpose, subject_id }) => purpose !== 'WORKING_PORTRAIT' && (!subject_id || subject_id === role.application?.id));

/** Where the person wants to work, with what, and what shows that they may. */
export function RolePanel({ of }: { of: Person }) {
  const { t, language } = useLanguage();
  const { key, role } = of;
  // The papers leave out portraits and photos of another application: with application a1, a photo
  // whose subject_id is a2 is dropped, while one without a subject_id stays. Before there is an
  // application, just those without a subject_id are left.
  return (
    <BusinessForm title={businessPersonText(language, 'where')}>
      <BusinessFactRow icon={role.role === 'STAFF_HELPER' ? 'hand-helping' : 'store'} title={businessPersonText(language, 'where')} />
      <RoleStanding of={of} />
      <RolePlaces of={of} />
      <DetailDisclosure
        title={businessPersonText(language, 'details')}
        lead={<ZunaIcon name="file-text" size={23} />}
        identity={identity(key, 'evidence')}
      >
        <Card title={t('qel.evidence')}>
          <EvidenceHelp of={of} />
          <Evidence of={of} purpose="PERSON_DOCUMENT" photos={papersOf(of)} />
        </Card>
      </DetailDisclosure>
      <Blockers values={role.application?.blockers ?? []} t={t} language={language} />
    </BusinessForm>
  );
}
