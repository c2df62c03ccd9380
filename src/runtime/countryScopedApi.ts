import { ensure, fail } from '../base/failure';
import type { TolvarAPI } from './api';
import { rows } from './answers';
import type { BusinessCountryScope } from './businessCountry';
import type { Query } from './runtime';

type TerritorialReads = Pick<TolvarAPI, 'businesses' | 'business' | 'points' | 'markets' | 'ownCommerceCities'>;

const elsewhere = 'TOLVAR_DISCOVERY_CONTEXT_CHANGED';
const inside = (holds: boolean) => ensure(holds, elsewhere);

/**
 * The same API with its territorial reads kept to the chosen country and city: they ask for nothing else, and refuse
 * an answer that holds something else or that arrives after another choice.
 */
export function withBusinessCountryScope<API extends TerritorialReads>(
  api: API,
  current: () => BusinessCountryScope | null,
): API {
  /** The territory in which a call starts, or none while no country is chosen. */
  function territory(query: Query = {}) {
    const scope = current();
    if (!scope?.country) return null;
    const { country, city } = scope;
    inside((query['country_code'] ?? country) === country);
    inside(!city || (query['city_id'] ?? city) === city);
    return {
      country,
      city,
      ofCity: city ? { city_id: city } : {},
      holds: (countryCode: string, cityId?: string | null) => countryCode === country && (!city || cityId === city),
      async answer<Answer>(asked: Promise<Answer>): Promise<Answer> {
        const answer = await asked;
        inside(current() === scope);
        return answer;
      },
    };
  }

  const reads: TerritorialReads = {
    async businesses(query) {
      const here = territory(query);
      if (!here) return [];
      const answer = await here.answer(api.businesses({ ...query, country_code: here.country, ...here.ofCity }));
      inside(rows(answer).every(business => here.holds(business.country_code, business.selected_city_id)));
      return answer;
    },

    async business(id) {
      const here = territory();
      if (!here) return fail(elsewhere);
      const business = await here.answer(api.business(id));
      inside(business.country_code === here.country);
      if (here.city) {
        const query = { country_code: here.country, city_id: here.city, business_id: id, limit: 1, offset: 0 };
        const listed = rows(await here.answer(api.businesses(query)));
        inside(listed.some(row => row.id === id && here.holds(row.country_code, row.selected_city_id)));
      }
      return business;
    },

    async points(business, query) {
      const here = territory(query);
      if (!here) return [];
      const asked = [api.business(business), api.points(business, { ...query, ...here.ofCity })] as const;
      const [{ country_code }, answer] = await here.answer(Promise.all(asked));
      inside(country_code === here.country);
      inside(rows(answer).every(point => here.holds(country_code, point.selected_city_id)));
      return answer;
    },

    async markets(query) {
      const here = territory(query);
      if (!here) return [];
      const answer = await here.answer(api.markets({ ...query, country_code: here.country, ...here.ofCity }));
      inside(rows(answer).every(market => here.holds(market.country_code, market.city_id)));
      return answer;
    },

    async ownCommerceCities(query) {
      const here = territory({ country_code: query?.['country_code'] });
      if (!here) return { items: [], has_more: false };
      const answer = await here.answer(api.ownCommerceCities({ ...query, country_code: here.country }));
      inside(rows(answer).every(city => city.country_code === here.country));
      return answer;
    },
  };
  return { ...api, ...reads };
}
