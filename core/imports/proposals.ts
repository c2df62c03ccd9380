import { businessAt } from '../market/businesses';
import { currencyOf, sameNamed } from '../market/catalogue';
import { type Listing, nameOf, offers } from '../market/offers';
import { codes } from '../stock/codes';
import { stockItems } from '../stock/goods';
import type { Reach } from '../world';
import { type Country, examine, type Examined, named } from './examine';
import type { Job, Line } from './jobs';

/** What a line would become, and the offer at the same point that it seems to be about. */
export type Proposed = Examined & { readonly offer: Listing | undefined };

const countryOf = ({ the }: Reach, { business_id }: Job): Country => ({
  currency: currencyOf(businessAt({ the }, business_id)!) ?? '',
  decimals: 2,
});

/** Finds the offers at a job's point by what a line may call them. */
function offerFinder({ the }: Reach, { business_id, trading_point_id }: Job) {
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
export function proposer(here: Reach, job: Job): (line: Line) => Proposed {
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
