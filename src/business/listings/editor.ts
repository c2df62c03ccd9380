import { identity } from '../../base/ids';
import { isObject, type JsonObject } from '../../base/json';
import type { CatalogueCategory, CatalogueProduct, ListingTemplate } from '../../runtime/records/offers';
import type { PendingIntent } from '../../runtime/runtime';
import { catalogueName, offerName } from '../../ui/business/goods';
import { draftOf, emptyDraft, isSameAmount, listingFacts, type OfferDraft, unsavedSince } from './draft';
import type { OfferData, OfferPolicy, SellerOffer, SellerOfferPreview } from '../../runtime/records/offers';
import type { OfferPlace } from './place';

/** What a new offer is made from: a product of the catalogue, or a template of a category. */
export type Choice = {
  readonly product?: CatalogueProduct | undefined;
  readonly category?: CatalogueCategory | undefined;
  readonly template?: string | undefined;
  /** What a scanned code says of the goods. */
  readonly attributes?: OfferDraft['attributes'] | undefined;
};

/** An offer as the core service has it now. What couldn't be read is missing, and says why. */
export type Found = {
  readonly offer?: SellerOffer | undefined;
  readonly preview?: SellerOfferPreview | undefined;
  readonly failure?: unknown;
};

/** An offer in the hands of its seller. */
export type Editor = Choice &
  Found & {
    /** Known from the moment it was created, even while it couldn't be read yet. */
    readonly id?: string | undefined;
    /** What the seller wrote over it. */
    readonly typed: Partial<OfferDraft>;
    /** What it said when they began to. */
    readonly seen?: OfferDraft | undefined;
    /** What was saved, until the offer is read again. */
    readonly saved?: OfferDraft | undefined;
    /** The stock is counted elsewhere: what the seller typed of it was not taken over. */
    readonly counted?: boolean | undefined;
    /** A new offer is still looked for in the catalogue. */
    readonly choosing?: boolean;
    /** The last create, as it was sent. */
    readonly create_body?: JsonObject | undefined;
  };

/** What the offer follows: its own rule, or what it is to be made from. */
export const ruleOf = ({ offer, product, category, template }: Editor): OfferPolicy | CatalogueProduct | ListingTemplate | undefined =>
  offer?.current_policy ?? product ?? category?.listing_templates?.[template ?? ''];

function untouched({ offer, product, category, attributes = {} }: Editor, language?: string): OfferDraft {
  if (offer) return draftOf(offer.data, offerName(offer, language));
  const currency_code = (product ?? category)?.currency_code ?? '';
  return { ...emptyDraft, title: catalogueName(product ?? {}, language), currency_code, attributes };
}

/** The form as it stands on screen; without a language as it is sent: a name that nobody typed is the catalogue's own. */
export const formOf = (editor: Editor, language?: string): OfferDraft => ({ ...untouched(editor, language), ...editor.typed });

/** What was written and isn't saved. What an offer says already is no edit; of a new one each choice is. */
function unsaved(editor: Editor): Partial<OfferDraft> {
  const { typed, saved = editor.offer && untouched(editor) } = editor;
  return saved ? unsavedSince(typed, saved) : typed;
}

/** Whether something would be lost if the editor were closed. */
export const isUnsaved = (editor: Editor): boolean => Object.keys(unsaved(editor)).length > 0;

/** What has to be done about the offer today: as the marketplace judged this revision, or else as the offer came with it. */
export const todayOf = ({ preview, offer }: Editor): Pick<SellerOfferPreview, 'freshness' | 'blockers'> =>
  preview ?? offer?.checklist ?? {};

export const write = (editor: Editor, typed: Partial<OfferDraft>): Editor => ({
  ...editor,
  seen: (isUnsaved(editor) && editor.seen) || (editor.offer && untouched(editor)),
  typed: { ...editor.typed, ...typed },
});

/** Another choice has attributes of its own. `currency` is that of the catalogue, where the choice names none. */
export function choose(editor: Editor, choice: Choice, currency = ''): Editor {
  const priced = <Goods extends { currency_code?: string | null }>(goods?: Goods) =>
    goods && { ...goods, currency_code: goods.currency_code || currency };
  const { product, category, template } = choice;
  const { attributes: _others, ...rest } = editor.typed;
  const typed = product || category ? { ...rest, attributes: {} } : rest;
  return { ...editor, typed, product: priced(product), category: priced(category), template, choosing: false };
}

const isCounted = ({ typed, saved, counted }: Editor, { data }: SellerOffer): boolean | undefined =>
  saved ? typed.stock_quantity !== undefined && !isSameAmount(saved.stock_quantity, data.listing.stock_quantity ?? '') : counted;

/** The offer as it is now, under what was written since it was saved. What it says by now is no edit. */
export function show(editor: Editor, { offer, preview, failure }: Found): Editor {
  if (!offer) return { ...editor, failure };
  const typed = unsavedSince(unsaved(editor), draftOf(offer.data));
  const { create_body, saved } = editor;
  const seen = saved ? untouched({ offer, typed }) : editor.seen;
  return { id: offer.id, offer, preview, failure, typed, seen, create_body, counted: isCounted(editor, offer) };
}

const differs = (one: OfferDraft, other: Partial<OfferDraft>, name: keyof OfferDraft) => identity(one[name]) !== identity(other[name]);

/** How what is written stands to the offer as it is now: a colleague may have saved something else of the same. */
export function standing(editor: Editor) {
  const record = untouched(editor);
  const { typed, seen = record } = editor;
  const names = Object.keys(typed) as (keyof OfferDraft)[];
  const overtaken = names.some(name => differs(record, seen, name) && differs(record, typed, name));
  return { seen, values: { ...seen, ...typed }, record, overtaken };
}

export const keepSaved = (editor: Editor, id: string, body: JsonObject): Editor => ({
  ...editor,
  id,
  saved: draftOf(body as OfferData),
});

export function createBody({ product, category, template }: Choice, { point, draftMarket }: OfferPlace, form: OfferDraft): JsonObject {
  return {
    ...listingFacts(form),
    ...(point ? { trading_point_id: point } : { draft_market_id: draftMarket }),
    ...(product ? { product_id: product.id } : { category_id: category?.id, template_key: template ?? null }),
  };
}

/** What a stored write said of the offer, if it came from this editor: it created the offer, or gave it a new revision. */
export function contentIn(
  { method, path, body }: PendingIntent,
  { id, create_body }: Editor,
  { business }: OfferPlace,
): JsonObject | undefined {
  const offers = `/businesses/${business.id}/offers`;
  const created = method === 'POST' && path === offers && identity(body) === identity(create_body);
  const revised = method === 'PUT' && id !== undefined && path === `${offers}/${id}`;
  return (created || revised) && isObject(body) ? body : undefined;
}
