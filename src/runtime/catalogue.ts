import { usable } from './answers';
import type { TolvarAPI } from './api';
import { listed } from './records';
import { CatalogueCategory, CatalogueProduct } from './records/offers';
import type { Query } from './runtime';

type Api = Pick<TolvarAPI, 'catalog'>;
const [Products, Categories] = [listed(CatalogueProduct), listed(CatalogueCategory)];

/** The goods that the marketplace knows in a city. */
export const readProducts = async (api: Api, query: Query) => usable(Products, await api.catalog('products', query));

/** The categories there, with what is needed to describe goods that it doesn't know. */
export const readCategories = async (api: Api, query: Query) => usable(Categories, await api.catalog('categories', query));
