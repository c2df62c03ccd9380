import { randomUUID } from 'node:crypto';
import type { RuleAttributes } from '../../src/runtime/records/offers';
import { enter } from '../books/entries';
import { moneyIn, priceOf } from '../books/money';
import { sameNamed } from '../market/catalogue';
import { allowDraft, isHelper } from '../market/members';
import { type Listing, nameOf, newListing, offers } from '../market/offers';
import { change, contentOf } from '../market/offerWrites';
import type { Operation } from '../operation';
import { keep, own } from '../own';
import { type Body, refuse } from '../router';
import { isMore } from '../stock/amounts';
import { books } from '../stock/books';
import { codes, keepCode } from '../stock/codes';
import { articleAt, articlesOf, lots, lotsOf, newLot, packOf, type StockItem, stockItem, stockItems } from '../stock/goods';
import { countedAt } from '../stock/here';
import { openingOf } from '../stock/movements';
import { storagePlaces } from '../stock/places';
import { named } from './examine';
import type { Decision, Job, Line } from './jobs';
import type { Proposed } from './proposals';

type Asked = Operation<'{business}'>;

/** What speaks against a decision by itself. */
function demandSound({ decision, offer_revision, confirm_duplicate }: Decision, { offer, errors }: Proposed): void {
  const isUpdate = decision === 'UPDATE';
  const faults = {
    import_offer_unknown: isUpdate && !offer,
    tolvar_revision_conflict: isUpdate && offer && offer_revision !== offer.offer.current_revision,
  };
  const [fault] = [...errors.filter(code => code !== 'import_duplicate' || !(confirm_duplicate || isUpdate)), ...named(faults)];
  if (fault) refuse(409, fault);
}

/** What a list says of how goods differ, as "Variety: Pink; large": what the rule of the goods knows, and the rest as it stands. */
function variantsIn(text: string, known: RuleAttributes) {
  const parts = text.split(/[;\n]/).map(part => part.trim()).filter(Boolean).map(part => {
    const said = part.toLowerCase().split(/\s*[:=]\s*/);
    const found = Object.entries(known).flatMap(([name, { values }]) =>
      said.length === 1 || said[0] === name.toLowerCase() ? values.flatMap(value => (value.toLowerCase() === said.at(-1) ? [[name, value] as const] : [])) : [],
    );
    return { part, found: found[0] };
  });
  return {
    attributes: Object.fromEntries(parts.flatMap(({ found }) => (found ? [found] : []))),
    variant: parts.flatMap(({ part, found }) => (found ? [] : [part])).join('; '),
  };
}

/** The offer as its seller would type it now: a line changes only what it names. */
function typedBy({ proposal, rule }: Proposed, old: Listing | undefined): Body {
  const { name = '', price, currency, availability, lot, expiry } = proposal;
  const said = old?.offer.data;
  const { attributes, variant } = variantsIn(proposal.attributes ?? '', rule?.attributes ?? {});
  const title = old && sameNamed(name) === sameNamed(nameOf(old)) ? nameOf(old) : name;
  return {
    listing: { ...said?.listing, title, ...(variant && { variant }) },
    unit_price: price,
    currency_code: currency,
    availability: availability ?? said?.availability ?? 'AVAILABLE',
    attributes: { ...said?.attributes, ...attributes },
    batch_reference: lot ?? said?.batch_reference,
    expiry_date: expiry ?? said?.expiry_date,
  };
}

/** The article that a line is about, with the numbers that it gives it. */
function articleOf(request: Asked, listing: Listing, { proposal }: Proposed): StockItem {
  const { barcode, pack_unit, pack_quantity, internal_sku, evidence_reference } = proposal;
  const articles = articlesOf(request, listing.offer.id);
  const code = barcode && own(request, codes).find(each => each.raw_code === barcode);
  const known = articles.find(({ id }) => code && id === code.object_id) ?? articles[0];
  if (known && isHelper(request) && (pack_unit || internal_sku)) return refuse(403, 'HELPER_DRAFT_SCOPE_REQUIRED');
  const item = known ?? stockItem(listing);
  const isPacked = pack_unit && pack_quantity && pack_unit !== item.unit;
  const others = item.packs.filter(({ unit }) => unit !== pack_unit);
  return {
    ...item,
    packs: isPacked ? [...others, packOf(pack_unit, pack_quantity)] : item.packs,
    own_number: internal_sku ?? item.own_number,
    packaging_evidence: evidence_reference ?? item.packaging_evidence,
  };
}

function keepArticle(request: Asked, article: StockItem): void {
  const old = articleAt(request, article.id);
  const isChanged = old && JSON.stringify(old) !== JSON.stringify(article);
  if (!old || isChanged) keep(request, stockItems, { ...article, revision: article.revision + (isChanged ? 1 : 0) });
}

/** Goods that were counted, on their way into the books by the rules of the warehouse. */
function countedIn(request: Asked, article: StockItem, decision: Decision, { proposal }: Proposed) {
  const { the, at, actor } = request;
  const { quantity, source_as_of, location_id, lot: reference, expiry, cost, currency } = proposal;
  const { placement_review_reason: why, destination_revision } = decision;
  if (!quantity || !source_as_of) return refuse(409, 'import_count_date_required');
  const counted_at = countedAt(source_as_of);
  const place = own(request, storagePlaces).find(({ id }) => id === location_id);
  if (place?.published_revision !== destination_revision) return refuse(409, 'import_destination_changed');
  if (place?.kind !== 'BIN' && !why) return refuse(409, 'import_placement_reason_required');

  const known = lotsOf(request, article).find(lot => lot.reference === reference);
  const lot = reference ? (known ?? newLot(article, reference, expiry ?? null)) : null;
  if (lot && expiry && lot.expiry_date !== expiry) return refuse(409, 'import_expiry_invalid:expiry');
  const lines = openingOf(request, article, lot, {
    unit: article.unit,
    quantity,
    destination_location_id: location_id,
    destination_revision,
    destination_state: 'AVAILABLE',
    manual_review_reason: why,
  });
  if (lines.some(line => isMore(the(books).at(line)?.quantity ?? '0', '0'))) return refuse(409, 'import_already_counted');
  const goods_amount = cost && moneyIn(priceOf(cost, quantity));

  return () => {
    if (lot && !known) keep(request, lots, lot);
    const entry = { id: randomUUID(), business_id: at.business, actor_user_id: actor.id, reason: why };
    the(books).record({ ...entry, kind: 'OPENING', counted_at, lines });
    if (!goods_amount) return;
    const bought = { sku_id: article.id, lot_id: lot && lot.id, base_quantity: quantity, goods_amount };
    const none = { freight_amount: '0', unloading_amount: '0', packaging_amount: '0' };
    const said = { currency_code: currency, effective_at: counted_at, source_reference: article.name, reason: 'OPENING' };
    enter(request, 'COST_BASIS', article.trading_point_id, { entry_id: randomUUID(), ...said, ...bought, ...none });
  };
}

/**
 * Makes of a decided line what it changes, by the same rules as if somebody typed it. What stands in its way refuses it
 * here, before anything has changed.
 */
export function effectOf(request: Asked, { trading_point_id }: Job, { decision }: Pick<Line, 'decision'>, proposed: Proposed): () => void {
  const { at } = request;
  if (!decision || decision.decision === 'SKIP') return () => {};
  allowDraft(request, 'IMPORT_DRAFT');
  demandSound(decision, proposed);
  const { proposal, rule, offer } = proposed;
  const old = decision.decision === 'UPDATE' ? offer : undefined;
  const data = contentOf(request, typedBy(proposed, old), old ? old.offer.current_policy : rule);
  const place = { business_id: at.business, trading_point_id, draft_market_id: null };
  const listing = old ?? newListing(randomUUID(), { ...place, product_id: proposal.product_id ?? null, data, current_policy: rule });
  const article = articleOf(request, listing, proposed);
  const count = decision.confirm_opening_basis ? countedIn(request, article, decision, proposed) : undefined;
  return () => {
    if (old) change(request, old, data, 'PRICE', ...(proposal.availability ? ['AVAILABILITY'] : []));
    else keep(request, offers, listing);
    keepArticle(request, article);
    if (proposal.barcode) keepCode(request, article, proposal.symbology ?? '', proposal.barcode);
    count?.();
  };
}
