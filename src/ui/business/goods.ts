import { ownTitle, type SellerOffer } from '../../runtime/records/offers';
import type { ProductTerms } from '../../runtime/records/portions';
import type { Translate } from '../words/language';
import { buyerAmount, sumExactAmounts } from '../words/money';

type Text = string | null | undefined;

/** Whatever names a product: a record of its own, or one that keeps the terms on which it was ordered. */
type NamedProduct = Pick<ProductTerms, 'names' | 'source_terms' | 'product_name' | 'name'> & {
  readonly snapshot?: { readonly snapshot?: Pick<ProductTerms, 'names' | 'name'> | null } | null;
};

/** A product's name in the language, else the name that it was given; never that of another language. */
export function publicProductName(product: NamedProduct | null | undefined, language: string): string {
  const { names, source_terms, snapshot, product_name, name } = product ?? {};
  const terms = source_terms ?? snapshot?.snapshot;
  return names?.[language] || terms?.names?.[language] || product_name || name || terms?.name || '';
}

/** A product's name among the goods of an order, which always have a name. */
export const productName = (terms: ProductTerms, language: string, t: Translate): string =>
  publicProductName(terms, language) || terms.title || t('tolvar.product');

type Named = { readonly name?: Text; readonly names?: Readonly<Record<string, string>> | null | undefined; readonly label?: Text };

/** The name in a language, or without one the catalogue's own: any, where only languages have one. */
export const catalogueName = ({ name, names, label }: Named, language?: string): string =>
  (language && names?.[language]) || name || label || (!language && Object.values(names ?? {})[0]) || '';

/** What an offer's goods are called in the marketplace. */
const goodsName = ({ current_policy, checklist }: SellerOffer, language?: string): string =>
  catalogueName(current_policy ?? {}, language) || (checklist?.name ?? '');

/** What an offer is called: by the name that its seller gave it, or else like its goods. */
export const offerName = (offer: SellerOffer, language?: string): string =>
  ownTitle(offer.data.listing.title, { name: goodsName(offer), names: offer.current_policy?.names }) || goodsName(offer, language);

const plainAmount = /^\d+(\.\d{1,6})?$/;

/** What goods cost together: exact, and only where every line has its price in the same currency. */
export function goodsTotal(
  lines: readonly { readonly amount: Text; readonly currency: Text }[],
  language: string,
): string | undefined {
  const currencies = new Set(lines.map(({ currency }) => currency || undefined));
  const amounts = lines.map(({ amount }) => amount);
  if (currencies.size !== 1 || !amounts.every(amount => amount && plainAmount.test(amount))) return undefined;
  return buyerAmount(sumExactAmounts(amounts), [...currencies][0], language);
}
