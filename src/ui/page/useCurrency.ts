import { identity } from '../../base/ids';
import { rows } from '../../runtime/answers';
import { readProducts } from '../../runtime/catalogue';
import { useRead } from './useRead';
import type { Work } from './Workplace';

/** The currency in which a business keeps its books: that of its latest records or, before there are any, of its country. */
export function useCurrency({ territory, personal }: Work, records: readonly { readonly currency_code?: string | null | undefined }[] | undefined): string {
  const written = records?.find(({ currency_code }) => currency_code)?.currency_code;
  const { country, city } = territory ?? {};
  const read = useRead(
    identity('currency', country, city),
    personal,
    records && !written && city && (async api => rows(await readProducts(api, { country_code: country, city_id: city, limit: 1 }))),
  );
  return written ?? read.value?.[0]?.currency_code ?? '';
}
