import { ensure } from '../../base/failure';
import { goesOn, pageSize, rows } from '../../runtime/answers';
import type { TolvarAPI } from '../../runtime/api';
import { readCategories, readProducts } from '../../runtime/catalogue';
import type { CatalogueCategory, CatalogueProduct } from '../../runtime/records/offers';
import type { Query } from '../../runtime/runtime';
import type { OfferPlace } from './place';

export type CataloguePage = {
  /** Its products. */
  readonly items: readonly CatalogueProduct[];
  readonly categories: readonly CatalogueCategory[];
  /** In which the place trades, as far as the catalogue tells. */
  readonly currency: string;
  readonly has_more: boolean;
};

/** A place without its city, or in another country than its business, has no catalogue. */
function territory({ business, country, city }: OfferPlace) {
  ensure(country && city && country === business.country_code, 'SELLER_POINT_GEOGRAPHY_REQUIRED');
  return { country_code: country, city_id: city };
}

/** A page of the goods at a place: those that a search `q` finds, or the one product that a scanned code stands for. */
export async function readCatalogue(
  api: Pick<TolvarAPI, 'catalog'>,
  place: OfferPlace,
  { q, id, ...page }: Query,
): Promise<CataloguePage> {
  const here = { ...territory(place), ...page };
  const [products, categories] = await Promise.all([
    readProducts(api, { ...here, ...(id ? { id } : { q }) }),
    readCategories(api, here),
  ]);
  const items = rows(products);
  const others = rows(categories);
  const priced = [...others, ...items].find(({ currency_code }) => currency_code);
  return {
    items,
    categories: others,
    currency: priced?.currency_code ?? '',
    has_more: [products, categories].some(answer => goesOn(answer, page.limit)),
  };
}

/** The product that a code was found to stand for, if it can be offered at the place. */
export async function readScannedProduct(
  api: Pick<TolvarAPI, 'catalog'>,
  place: OfferPlace,
  id: string,
): Promise<CatalogueProduct> {
  const found = rows(await readProducts(api, { ...territory(place), id, limit: 1 }));
  const [product] = found;
  ensure(found.length === 1 && product?.id === id, 'SCANNED_CANONICAL_PRODUCT_POINT_SCOPE_REQUIRED');
  if (product.currency_code) return product;
  const { currency } = await readCatalogue(api, place, { limit: pageSize, offset: 0 });
  return { ...product, currency_code: currency };
}
