/*
 * Turns the catalogue around a trading point into pages of Match, one shape for products and
 * categories alike. A hook first works out the territory, then gives usePages a loader that reads
 * one page there and maps it; without a territory there is no loader. Title and unit are there to
 * be shown, while `facts` holds the ids, unit and currency that import rows can take over.
 */
import { identity } from '../../base/ids';
import { goesOn, nameIn, rows } from '../../runtime/answers';
import type { TolvarAPI } from '../../runtime/api';
import { readCategories, readProducts } from '../../runtime/catalogue';
import type { TradingPoint } from '../../runtime/records';
import type { ImportFacts } from '../../runtime/records/imports';
import type { Query } from '../../runtime/runtime';
import { usePages } from '../../ui/page/usePages';
import type { Work } from '../../ui/page/Workplace';
import { shoppingUnit } from '../../ui/words/units';

/** Something of the catalogue that rows can be taken for when they aren't found in it themselves. */
export type Match = {
  readonly kind: 'product' | 'category';
  readonly id: string;
  readonly title: string;
  readonly unit: string;
  readonly facts: ImportFacts;
};

type Territory = { readonly country_code: string; readonly city_id: string };

/** Where a point's goods are looked up. */
function territoryOf({ territory }: Work, point: TradingPoint | undefined): Territory | undefined {
  // Country and city fall back separately: a point with a country but no city of its own takes the
  // city from the work's territory.
  const country_code = point?.country_code ?? territory?.country;
  const city_id = point?.city_id ?? point?.selected_city_id ?? territory?.city;
  // Without a point there is no territory, even if the work has a complete one. An empty code
  // isn't replaced by the `??` above, but it ends up here as missing.
  return point && country_code && city_id ? { country_code, city_id } : undefined;
}

async function matchProducts(api: TolvarAPI, here: Territory, page: Query, language: string) {
  const found = await readProducts(api, { ...here, ...page });
  const items = rows(found).map((product): Match => {
    const { id: product_id, unit, currency_code } = product;
    // A product without a currency yields facts without that key, and matchWith in usePriceList
    // then leaves the currency already set alone.
    const facts = { product_id, unit, ...(currency_code && { currency: currency_code }) };
    return { kind: 'product', id: product_id, title: nameIn(product, language), unit, facts };
  });
  return { items, has_more: goesOn(found, page['limit']) };
}

async function matchCategories(api: TolvarAPI, here: Territory, page: Query, language: string) {
  const found = await readCategories(api, { ...here, ...page });
  // A category gives one match per listing template, so its own id would repeat. Category "herbs"
  // with templates "kg" and "bunch" becomes "herbs kg" and "herbs bunch"; the separate parts stay
  // in `facts`. A category without templates gives no match.
  const items = rows(found).flatMap(category =>
    Object.entries(category.listing_templates ?? {}).map(([template_key, { unit }]): Match => {
      const { id: category_id, currency_code } = category;
      const facts = { category_id, template_key, unit, ...(currency_code && { currency: currency_code }) };
      return { kind: 'category', id: `${category_id} ${template_key}`, title: nameIn(category, language), unit, facts };
    }),
  );
  // Judged by the categories read, not by `items`: flattening can make more or fewer matches than
  // the page's limit.
  return { items, has_more: goesOn(found, page['limit']) };
}

/** The products that are known around a point. */
export function useProducts(work: Work, point: TradingPoint | undefined) {
  const here = territoryOf(work, point);
  return usePages(identity(work.key, point?.id), work, here && ((api, page) => matchProducts(api, here, page, work.language)), { q: '' });
}

/** The categories around a point, with each unit in which their goods are sold. */
export function useCategories(work: Work, point: TradingPoint | undefined) {
  const here = territoryOf(work, point);
  return usePages(identity(work.key, point?.id), work, here && ((api, page) => matchCategories(api, here, page, work.language)));
}

export const matchOption = ({ title, unit }: Match, language: string) => ({ title, detail: shoppingUnit(unit, language) });
