/*
 * Shapes countries and pages of cities. A city's names may stand at its top level or under data,
 * and all are optional, so only its id and country_code are sure to be there.
 */
import { eachOf, maybe, type Of, record, text } from '../../base/schema';
import { Names } from '.';

/** Where the marketplace works. */
export const Country = record({ country_code: text, name: maybe(text) });
export type Country = Of<typeof Country>;

export const City = record({
  id: text,
  country_code: text,
  city_names: maybe(Names),
  data: maybe(record({ city_names: maybe(Names) })),
  city_code: maybe(text),
  /** The name in the country's own language. */
  local_name: maybe(text),
  city_name: maybe(text),
  name: maybe(text),
});
export type City = Of<typeof City>;

export const CityPage = record({ country_code: text, items: eachOf(City), next_after: maybe(text) });
