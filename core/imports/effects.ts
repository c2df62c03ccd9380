import { randomUUID } from 'node:crypto';
import type { OfferData } from '../../src/runtime/records/offers';
import { businesses } from '../market/businesses';
import { currencyOf, sameNamed } from '../market/catalogue';
import { type Listing, nameOf, newListing, offers, revise } from '../market/offers';
import { confirm } from '../market/offerWrites';
import { books } from '../stock/books';
import { codes, keepCode } from '../stock/codes';
import { packOf, type StockItem, stockItem, stockItems } from '../stock/goods';
import { storagePlaces } from '../stock/places';
import type { World } from '../world';
import { type Country, examine, type Examined, named } from './examine';
import type { Decision, Job, Line } from './jobs';

type Here = Pick<World, 'the'>;

/** What a line would become, and the offer at the same point that it seems to be about. */
export type Proposed = Examined & { readonly offer: Listing | undefined };

const countryOf = ({ the }: Here, { business_id }: Job): Country => ({
  currency: currencyOf(the(businesses).find(({ id }) => id === business_id)!) ?? '',
  decimals: 2,
});

/** Finds the offers at a job's point by what a line may call them. */
function offerFinder({ the }: Here, { business_id, trading_point_id }: Job) {
  const here = the(offers).filter(({ offer }) => offer.trading_point_id === trading_point_id && offer.status !== 'DELETED');
  const byId = new Map(here.map(listing => [listing.offer.id, listing]));
  const byName = new Map(here.map(listing => [sameNamed(nameOf(listing)), listing]));
  const goods = new Map(the(stockItems).map(({ id, offer_id }) => [id, offer_id]));
  const byCode = new Map(
    the(codes).flatMap(code => (code.business_id === business_id ? [[code.raw_code, byId.get(goods.get(code.object_id) ?? '')]] : [])),
  );
  return ({ offer_id, barcode, name = '' }: Line['original']) =>
    offer_id ? byId.get(offer_id) : ((barcode && byCode.get(barcode)) || byName.get(sameNamed(name)));
}

/** By what a line can be told to be there twice. */
function namesOf({ original, corrections }: Line): readonly string[] {
  const { name = '', barcode = '' } = { ...original, ...corrections };
  return [sameNamed(name), barcode].filter(Boolean);
}

/** Tells what lines would become. What it looks up in, it makes once: a page or a whole file asks for many. */
export function proposer(here: Here, job: Job): (line: Line) => Proposed {
  const country = countryOf(here, job);
  const find = offerFinder(here, job);
  const times = new Map<string, number>();
  for (const name of job.lines.flatMap(namesOf)) times.set(name, (times.get(name) ?? 0) + 1);

  return line => {
    const facts = { ...line.original, ...line.corrections };
    const offer = find(facts);
    const { proposal, rule, errors } = examine(facts, job.defaults, country, offer?.offer.current_policy);
    const twice = offer || namesOf(line).some(name => times.get(name)! > 1);
    const revision = String(offer?.offer.current_revision);
    const known = offer && { offer_id: offer.offer.id, offer_revision: revision };
    const others = {
      import_duplicate: twice,
      // A new decision is about the offer as it is now.
      tolvar_revision_conflict: offer && !line.decision && (facts.offer_revision ?? revision) !== revision,
    };
    return { proposal: { ...proposal, ...known }, rule, offer, errors: [...errors, ...named(others)] };
  };
}

/** Why a decision can't take effect. */
export function faultsOf({ the }: Here, job: Job, line: Line, { proposal, offer, errors }: Proposed): readonly string[] {
  const { decision, offer_revision, confirm_duplicate, confirm_opening_basis, placement_review_reason, destination_revision } = line.decision!;
  if (decision === 'SKIP') return [];
  const isUpdate = decision === 'UPDATE';
  const left = errors.filter(code => code !== 'import_duplicate' || !(confirm_duplicate || isUpdate));
  const place = the(storagePlaces).find(({ id, business_id }) => id === proposal.location_id && business_id === job.business_id);
  const faults = {
    import_offer_unknown: isUpdate && !offer,
    tolvar_revision_conflict: isUpdate && offer && offer_revision !== offer.offer.current_revision,
    ...(confirm_opening_basis && {
      import_count_date_required: Number.isNaN(Date.parse(proposal.source_as_of ?? '')) || !proposal.quantity,
      import_destination_changed: !place || place.published_revision !== destination_revision,
      import_placement_reason_required: place && place.kind !== 'BIN' && !placement_review_reason,
    }),
  };
  return [...left, ...named(faults)];
}

/** The goods of an offer under the numbers that the line gives them. */
function countedAs({ the }: Here, listing: Listing, { proposal }: Proposed): StockItem {
  const { pack_unit, pack_quantity, internal_sku, unit } = proposal;
  const all = the(stockItems);
  const at = all.findIndex(({ offer_id }) => offer_id === listing.offer.id);
  const packs = pack_unit && pack_quantity ? [packOf(pack_unit, pack_quantity)] : [];
  const item = all[at] ?? stockItem(listing, { unit, revision: 0 });
  const next = { ...item, revision: item.revision + 1, packs: [...item.packs, ...packs], own_number: internal_sku ?? item.own_number };
  if (at < 0) all.unshift(next);
  else all[at] = next;
  return next;
}

function countIn({ the }: Here, item: StockItem, { proposal }: Proposed, actor: string): void {
  const { quantity = '0', cost = null, location_id, source_as_of = '' } = proposal;
  const place = the(storagePlaces).find(({ id }) => id === location_id)!;
  const slot = { facility_id: place.facility_id, location_id: place.id, sku_id: item.id, lot_id: null, state: 'AVAILABLE' } as const;
  the(books).record({
    id: randomUUID(),
    business_id: place.business_id,
    kind: 'OPENING',
    actor_user_id: actor,
    counted_at: source_as_of,
    unit_cost: cost,
    lines: [{ ...slot, quantity }],
  });
}

/** Records a decided line: as a draft that buyers don't see yet, or as a new revision of what is on sale. */
export function takeEffect(here: Here, { business_id, trading_point_id }: Job, { confirm_opening_basis, decision }: Decision, proposed: Proposed, actor: string): void {
  const { proposal, rule, offer } = proposed;
  const { name, price = '', currency = '', availability, lot, expiry, product_id = null } = proposal;
  const content: Partial<OfferData> = {
    unit_price: price,
    currency_code: currency,
    availability: (availability ?? 'AVAILABLE') as OfferData['availability'],
    batch_reference: lot,
    expiry_date: expiry,
  };
  let listing = offer;
  if (decision === 'UPDATE' && listing) {
    revise(listing, { data: { ...content, listing: { ...listing.offer.data.listing, title: name } } });
    confirm(listing, 'PRICE', 'AVAILABILITY');
  } else {
    const data = { ...content, listing: { title: name } } as OfferData;
    listing = newListing(randomUUID(), { business_id, trading_point_id, draft_market_id: null, product_id, data, current_policy: rule });
    here.the(offers).unshift(listing);
  }
  const item = countedAs(here, listing, proposed);
  if (proposal.barcode) keepCode(here, item, proposal.symbology ?? '', proposal.barcode);
  if (confirm_opening_basis) countIn(here, item, proposed, actor);
}
