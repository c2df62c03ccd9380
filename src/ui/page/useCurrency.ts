import { identity } from '../../base/ids';
import { usable } from '../../runtime/answers';
import { rows } from '../../runtime/bindings';
import { listed } from '../../runtime/records';
import { CatalogueProduct } from '../../runtime/records/offers';
import { useRead } from './useRead';
import type { Work } from './Workplace';

const Products = listed(CatalogueProduct);

/** The currency in which a business keeps its books: that of its latest records or, before there are any, of its country. */
export function useCurrency({ territory, personal }: Work, records: readonly { readonly currency_code?: string | null | undefined }[] | undefined): string {
  const written = records?.find(({ currency_code }) => currency_code)?.currency_code;
  const { country, city } = territory ?? {};
  const read = useRead(
    identity('currency', country, city),
    personal,
    records && !written && city && (async api => rows(usable(Products, await api.catalog('products', { country_code: country, city_id: city, limit: 1 })))),
  );
  return written ?? read.value?.[0]?.currency_code ?? '';
}
