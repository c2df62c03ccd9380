/*
 * Reads countries and cities for a picker and checks each answer before handing it on. One row
 * that does not fit refuses the whole page, so callers never see part of it.
 */
import { ensure } from '../../base/failure';
import { rows } from '../../runtime/answers';
import type { TolvarAPI } from '../../runtime/api';
import type { City, Country } from '../../runtime/records/territories';

/**
 * Serves as the limit asked of the cities and as the cap on both answers: 30 rows pass, 31 are
 * refused.
 */
const most = 30;
const isPage = (items: unknown): boolean => Array.isArray(items) && items.length <= most;

/** The countries in which the marketplace works. */
export async function readCountries(api: Pick<TolvarAPI, 'onboardingCountries'>): Promise<readonly Country[]> {
  const countries = rows(await api.onboardingCountries());
  ensure(isPage(countries) && countries.every(({ country_code }) => /^[A-Z]{2}$/.test(country_code)), 'INVALID_COUNTRY_PAGE');
  return countries;
}

/** A page of a country's cities: those that a search finds, from a cursor on. */
export async function readCities(
  api: Pick<TolvarAPI, 'onboardingCities'>,
  country: string,
  q: string,
  after: string | undefined,
): Promise<{ items: readonly City[]; next: string | undefined }> {
  // An empty cursor is left out of the query, which then starts at the first page.
  const page = await api.onboardingCities({ country_code: country, q, limit: most, ...(after && { after }) });
  const { items, next_after } = page;
  const isOwn = (city: City) => Boolean(city.id) && city.country_code === country;
  ensure(page.country_code === country && isPage(items) && items.every(isOwn), 'INVALID_CITY_PAGE');
  return { items, next: next_after || undefined };
}
