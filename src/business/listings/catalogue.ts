import { ensure } from '../../base/failure';
import type { TolvarAPI } from '../../runtime/api';
import { pageSize, rows } from '../../runtime/bindings';
import type { Listed } from '../../runtime/records';
import type { RuleAttributes, SellerOffer } from './offer';
import type { OfferPlace } from './place';

type Names = Readonly<Record<string, string>>;
type Named = { readonly name?: string | null; readonly names?: Names | null; readonly label?: string | null };

/** What the marketplace knows of goods that can be offered. */
export type CatalogueProduct = Named & {
  readonly id: string;
  readonly unit: string;
  readonly currency_code?: string | null;
  readonly attributes?: RuleAttributes | null;
};

export type ListingTemplate = Named & { readonly unit: string; readonly attributes?: RuleAttributes | null };

/** Goods that aren't in the catalogue are described by one of the templates of their category. */
export type CatalogueCategory = Named & {
  readonly id: string;
  readonly currency_code?: string | null;
  readonly listing_templates?: Readonly<Record<string, ListingTemplate>> | null;
};

declare module '../../runtime/answers' {
  interface Answers {
    catalog: Listed<CatalogueProduct | CatalogueCategory>;
  }
}

export const catalogueName = ({ name, names, label }: Named, language: string): string =>
  names?.[language] || name || label || '';

/** What an offer's goods are called in the marketplace. */
export const goodsName = ({ current_policy, checklist }: SellerOffer, language: string): string =>
  catalogueName(current_policy ?? {}, language) || (checklist?.name ?? '');

type Search = { readonly text: string; readonly offset: number; /** The one product that a scanned code stands for. */ readonly product?: string };

export type CataloguePage = {
  readonly products: readonly CatalogueProduct[];
  readonly categories: readonly CatalogueCategory[];
  /** In which the place trades, as far as the catalogue tells. */
  readonly currency: string;
};

/** A place without its city, or in another country than its business, has no catalogue. */
function territory({ business, country, city }: OfferPlace) {
  ensure(country && city && country === business.country_code, 'SELLER_POINT_GEOGRAPHY_REQUIRED');
  return { country_code: country, city_id: city };
}

export async function readCatalogue(
  api: Pick<TolvarAPI, 'catalog'>,
  place: OfferPlace,
  { text, offset, product }: Search,
): Promise<CataloguePage> {
  const page = { ...territory(place), limit: pageSize, offset };
  const [products, categories] = await Promise.all([
    api.catalog('products', product ? { ...page, id: product } : { ...page, q: text || undefined }),
    api.catalog('categories', page),
  ]);
  const found = {
    products: rows(products) as readonly CatalogueProduct[],
    categories: rows(categories) as readonly CatalogueCategory[],
  };
  const priced = [...found.categories, ...found.products].find(({ currency_code }) => currency_code);
  return { ...found, currency: priced?.currency_code ?? '' };
}

/** The product that a code was found to stand for, if it can be offered at the place. */
export async function readScannedProduct(
  api: Pick<TolvarAPI, 'catalog'>,
  place: OfferPlace,
  id: string,
): Promise<CatalogueProduct> {
  const found = rows(await api.catalog('products', { ...territory(place), id, limit: 1 })) as readonly CatalogueProduct[];
  const [product] = found;
  ensure(found.length === 1 && product?.id === id, 'SCANNED_CANONICAL_PRODUCT_POINT_SCOPE_REQUIRED');
  return product;
}
