import { useState } from 'react';
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import type { JsonObject } from '../../base/json';
import { randomUuid } from '../../platform/crypto';
import { currentMapResponse } from '../../runtime/commerceMap';
import { isDenied, refusalStatus } from '../../runtime/failure';
import type { CommerceVenue } from '../../runtime/records/places';
import type { Present } from '../../ui/page/Presence';
import type { Session } from '../../ui/page/useRead';
import { elsewhere, useMarketPages } from '../desk';
import { unsure } from './placeFacts';

/** All pages of one search go under the same name, and so does each time that they are read again, until the server has moved on. */
function namedSearches() {
  let last = { search: '', epoch: '' };
  return {
    epochOf(search: string): string {
      if (last.search !== search) last = { search, epoch: randomUuid() };
      return last.epoch;
    },
    end: () => void (last = { search: '', epoch: '' }),
  };
}

/** Who looks, and where. */
type Where = { readonly present: Present; readonly market: Session; readonly country: string; readonly city: string | undefined };

/** The places of a city where one can buy, so many at a time. Of saved ones nobody knows whether they are open. */
export function usePlaces({ present, market, country: country_code, city: city_id }: Where, limit: number, search: JsonObject) {
  const [{ epochOf, end }] = useState(namedSearches);
  const key = identity(present.key, country_code, city_id, search);
  const pages = useMarketPages(key, market, present.actor && city_id && (async (api, cursor) => {
    const asked = { ...search, country_code, city_id, search_epoch: epochOf(key), limit, ...(cursor && { cursor }) };
    const { results, ...answer } = await api.commerceSearch(asked).catch(failure => {
      if (refusalStatus(failure) === 409) end();
      throw failure;
    });
    ensure(currentMapResponse(answer, asked), elsewhere);
    const isThere = (venue: CommerceVenue) => (venue.country_code ?? country_code) === country_code && (venue.city_id ?? city_id) === city_id;
    return { ...answer, items: results.filter(isThere).slice(0, limit) };
  }));
  const { value, stale, failure } = pages;
  return { ...pages, value: isDenied(failure) ? undefined : stale ? value?.map(unsure) : value };
}
