import type { JsonObject } from '../../base/json';
import type { TolvarAPI } from '../../runtime/api';
import type { CatalogueCategory, CatalogueProduct } from '../../runtime/records/offers';
import { readScannedProduct } from './catalogue';
import type { OfferDraft } from './draft';
import { type Editor, ruleOf, show } from './editor';
import type { OfferPlace } from './place';
import { lookAt } from './reads';

/** What became of a scanned row so far: it lies with the scans, so that a later session goes on from there. */
export type ScanCatalogueDraft = {
  readonly offer_id?: string | null;
  readonly point_id?: string | null;
  readonly market_id?: string | null;
  readonly draft?: Partial<OfferDraft>;
  readonly product?: CatalogueProduct | null;
  readonly category?: CatalogueCategory | null;
  readonly template?: string | null;
  readonly create_body?: JsonObject;
  readonly seen?: OfferDraft;
};

/** A new offer, as it was left. */
export function begun({ draft = {}, product, category, template, create_body }: ScanCatalogueDraft = {}): Editor {
  const editor = { product: product ?? undefined, category: category ?? undefined, template: template ?? undefined, typed: draft, create_body };
  return { ...editor, choosing: !ruleOf(editor) };
}

/** A scanned row that is to be offered. */
export type CatalogueScan = {
  readonly key: string;
  readonly initial?: ScanCatalogueDraft;
  readonly hints?: { readonly items?: readonly { readonly product_id: string; readonly name: string }[] };
  /** The catalogue product for which the code stands. */
  readonly productId?: string;
  readonly attributes?: OfferDraft['attributes'];
  /** Keeps the draft with the row. `recorded` says that the core service has the offer. */
  onDraft(draft: ScanCatalogueDraft, recorded?: boolean): Promise<void>;
};

/** Takes a scanned row up where it was left. */
export async function resume(
  api: Pick<TolvarAPI, 'sellerOffer' | 'sellerPreview' | 'catalog'>,
  place: OfferPlace,
  { initial = {}, productId, attributes }: CatalogueScan,
): Promise<Editor> {
  const { offer_id, draft = {}, create_body } = initial;
  if (offer_id) {
    const found = await lookAt(api, place, offer_id);
    if (!found.offer) throw found.failure;
    return show({ typed: draft, seen: initial.seen, create_body }, found);
  }
  if (!productId) return begun(initial);
  const editor = { product: await readScannedProduct(api, place, productId), attributes, typed: draft, create_body };
  return { ...editor, choosing: !ruleOf(editor) };
}

/** What is kept of an editor with its row. */
export const recordOf = (editor: Editor, place: OfferPlace, { initial }: Pick<CatalogueScan, 'initial'> = {}): ScanCatalogueDraft => ({
  ...initial,
  offer_id: editor.id ?? initial?.offer_id ?? null,
  draft: editor.typed,
  product: editor.product ?? null,
  category: editor.category ?? null,
  template: editor.template ?? null,
  point_id: place.point,
  market_id: place.market,
  create_body: editor.create_body,
  seen: editor.seen,
});
