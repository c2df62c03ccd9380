import { compare, decimal } from '../../base/decimal';
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import type { OfferData } from '../../runtime/records/offers';

/** What a seller says of an offer, as the form holds it: an empty text where nothing is said. */
export type OfferDraft = {
  readonly title: string;
  readonly description: string;
  readonly variant: string;
  readonly pack_description: string;
  readonly stock_quantity: string;
  readonly stock_confidence: string;
  readonly unit_price: string;
  readonly currency_code: string;
  readonly availability: string;
  readonly batch_reference: string;
  readonly expiry_date: string;
  readonly attributes: Readonly<Record<string, string>>;
};

export const emptyDraft: OfferDraft = {
  title: '',
  description: '',
  variant: '',
  pack_description: '',
  stock_quantity: '',
  stock_confidence: '',
  unit_price: '',
  currency_code: '',
  availability: 'AVAILABLE',
  batch_reference: '',
  expiry_date: '',
  attributes: {},
};

/** The form of what was said before, by the server or in a write to it. */
export function draftOf({ listing, unit_price, currency_code, availability, ...data }: OfferData, title = listing.title): OfferDraft {
  return {
    title: title ?? '',
    description: listing.description ?? '',
    variant: listing.variant ?? '',
    pack_description: listing.pack_description ?? '',
    stock_quantity: listing.stock_quantity ?? '',
    stock_confidence: listing.stock_confidence ?? '',
    unit_price,
    currency_code,
    availability,
    batch_reference: data.batch_reference ?? '',
    expiry_date: data.expiry_date ?? '',
    attributes: data.attributes ?? {},
  };
}

/** "7.0" is 7. */
export function isSameAmount(one: string, other: string): boolean {
  const [a, b] = [decimal(one), decimal(other)];
  return a && b ? compare(a, b) === 0 : one === other;
}

const amount = /^\d+(\.\d{1,6})?$/;
const isPrice = (text: string) => amount.test(text) && decimal(text)!.units > 0n;

/** What can't be sent as it stands in the form. */
export function faultsOf({ title, unit_price, currency_code, stock_quantity }: OfferDraft) {
  const stock = stock_quantity.trim();
  return {
    title: !title.trim(),
    unit_price: !isPrice(unit_price.trim()),
    currency_code: !/^[A-Z]{3}$/.test(currency_code),
    stock_quantity: stock !== '' && !amount.test(stock),
  };
}

export const incomplete = 'SELLER_LISTING_FIELDS_REQUIRED';

/** What every write of an offer's content carries. */
export function listingFacts(draft: OfferDraft) {
  ensure(!Object.values(faultsOf(draft)).includes(true), incomplete);
  return {
    reason: 'SELLER_EXPLICIT_LISTING_CONTENT',
    unit_price: draft.unit_price.trim(),
    currency_code: draft.currency_code,
    availability: draft.availability,
    attributes: draft.attributes,
    batch_reference: draft.batch_reference || null,
    expiry_date: draft.expiry_date || null,
    listing: {
      title: draft.title.trim(),
      description: draft.description,
      variant: draft.variant || null,
      pack_description: draft.pack_description || null,
      stock_quantity: draft.stock_quantity.trim() || null,
      stock_confidence: draft.stock_confidence || null,
    },
  };
}

const worded = (value: unknown) => identity(typeof value === 'string' ? value.trim() : value);

/** What was typed and isn't among what was saved. */
export const unsavedSince = (typed: Partial<OfferDraft>, saved: OfferDraft): Partial<OfferDraft> =>
  Object.fromEntries(
    Object.entries(typed).filter(([field, value]) => worded(value) !== worded(saved[field as keyof OfferDraft])),
  );
