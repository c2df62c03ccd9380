import { decimal } from '../../base/decimal';
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import type { OfferData } from './offer';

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
export function draftOf({ listing, unit_price, currency_code, availability, ...data }: OfferData, name = ''): OfferDraft {
  return {
    title: listing.title || name,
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

const amount = /^\d+(\.\d{1,6})?$/;
const isPrice = (text: string) => amount.test(text) && decimal(text)!.units > 0n;

/** What every write of an offer's content carries. */
export function listingFacts(draft: OfferDraft) {
  const title = draft.title.trim();
  const unit_price = draft.unit_price.trim();
  const stock = draft.stock_quantity.trim();
  const complete = title && isPrice(unit_price) && /^[A-Z]{3}$/.test(draft.currency_code) && (!stock || amount.test(stock));
  ensure(complete, 'SELLER_LISTING_FIELDS_REQUIRED');
  return {
    reason: 'SELLER_EXPLICIT_LISTING_CONTENT',
    unit_price,
    currency_code: draft.currency_code,
    availability: draft.availability,
    attributes: draft.attributes,
    batch_reference: draft.batch_reference || null,
    expiry_date: draft.expiry_date || null,
    listing: {
      title,
      description: draft.description,
      variant: draft.variant || null,
      pack_description: draft.pack_description || null,
      stock_quantity: stock || null,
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
