import { fieldsOf, isObject } from '../../src/base/json';
import type { Language } from '../../src/base/texts';
import { shoppingUnit } from '../../src/catalogue/units';
import { placesOf } from '../maps/directory';
import { businessAt } from '../market/businesses';
import { type Listing, listingAt, nameOf, offers, termsOf } from '../market/offers';
import { marketAt } from '../market/places';
import { type Operation, pageAfter } from '../operation';
import { own, ownOne } from '../own';
import { type Body, refuse } from '../router';
import { codes, type ObjectCode, objectOf } from '../stock/codes';
import { articleAt, nameIn } from '../stock/goods';
import { withHouse } from '../stock/objects';
import { oneOf, type Reach } from '../world';
import type { Content } from './layout';

/** What was chosen to be printed: a code, perhaps with the price of an offer, or a public place of a market. */
export type Target = { readonly code: string; readonly offer?: string | undefined } | { readonly place: Body };

const spoken: Readonly<Record<string, Language>> = { TJ: 'tg', UZ: 'uz' };
/** What people read at the shelves of a business. */
const shoppersLanguage = ({ the }: Reach, business: string): Language =>
  spoken[businessAt({ the }, business)?.country_code ?? ''] ?? 'ru';

function priceOf(listing: Listing) {
  const { id, unit_price: amount, currency_code: currency, unit, revision } = termsOf(listing);
  return { id, amount, currency, unit, revision };
}

/** The offers whose price may stand beside the code of some goods. */
function pricesFor(here: Reach, { object_type, object_id }: ObjectCode, point: string | null) {
  const sold = object_type === 'SKU' ? listingAt(here, articleAt(here, object_id)?.offer_id) : undefined;
  if (!sold) return [];
  const name = nameOf(sold);
  const same = here.the(offers).filter(listing => {
    const { business_id, trading_point_id, status } = listing.offer;
    const isHere = business_id === sold.offer.business_id && (!point || trading_point_id === point);
    return isHere && status !== 'ARCHIVED' && status !== 'DELETED' && nameOf(listing) === name;
  });
  return same.slice(0, 10).map(priceOf);
}

/** At which point a member prints: their own, or the one that they have chosen. */
const pointOf = ({ member }: Operation<'{business}'>, chosen: unknown): string | null =>
  member.trading_point_id ?? (typeof chosen === 'string' ? chosen : null);

/** Whether a code can be printed at a point: nobody has to approve it yet, and what it names is there. */
function isPrintable(here: Reach, code: ObjectCode, point: string | null): boolean {
  const object = (code.status ?? 'ACTIVE') === 'ACTIVE' ? objectOf(here, code) : undefined;
  return object !== undefined && (!point || !object.trading_point_id || object.trading_point_id === point);
}

/** A page of the codes that can be printed at a point, or anywhere. */
export function codesFor(request: Operation<'{business}'>) {
  const point = pointOf(request, request.query['trading_point_id']);
  const { items, ...page } = pageAfter(own(request, codes).filter(code => isPrintable(request, code, point)), request.query);
  return {
    ...page,
    items: items.map(code => ({ ...code, name: withHouse(request, objectOf(request, code)!).name, price_choices: pricesFor(request, code, point) })),
  };
}

const placeTypes: readonly unknown[] = ['LOCATION', 'ZONE'];

/** A public place, in the words of the language that its label is printed for. */
function placeContent({ market_id, object_type, object_id, locale }: Body): Content | undefined {
  const market = marketAt(market_id);
  const isMarket = object_type === 'MARKET' && object_id === market_id;
  const place = market && placeTypes.includes(object_type) ? placesOf(market).find(({ id }) => id === object_id) : undefined;
  const names: Readonly<Record<string, string>> | undefined = isMarket ? (market?.names ?? {}) : place?.display_names;
  if (!market || !names) return undefined;
  const name = names[String(locale)] ?? place?.label ?? market.name;
  return { name, symbology: 'QR', raw_code: `ZUNA:MAP:1:${String(object_type)}:${market.id}:${String(object_id)}` };
}

/** What would stand on a label today, or nothing when its target isn't there any more. */
export function contentOf(here: Reach, target: Target): Content | undefined {
  if ('place' in target) return placeContent(target.place);
  const code = oneOf(here, codes, target.code);
  const object = code && objectOf(here, code);
  if (!object) return undefined;
  const language = shoppersLanguage(here, code.business_id);
  const offer = target.offer === undefined ? undefined : listingAt(here, target.offer);
  const price = offer && priceOf(offer);
  const shown = price && { ...price, unit: shoppingUnit(price.unit, language) };
  return { name: nameIn(object, language), symbology: code.symbology, raw_code: code.raw_code, price: shown };
}

const mostTargets = 100;
const mostPlaces = 30;

/** The targets that a request names, each of which its person may print. */
export function targetsIn(request: Operation<'{business}'>): readonly Target[] {
  const { code_ids, public_locations = [], price_offers, trading_point_id } = request.body;
  if (!Array.isArray(code_ids) || !Array.isArray(public_locations)) return refuse(422, 'label_selection_invalid');
  const count = code_ids.length + public_locations.length;
  if (!count || count > mostTargets || public_locations.length > mostPlaces) return refuse(422, 'label_selection_invalid');
  const point = pointOf(request, trading_point_id);
  const prices = fieldsOf(price_offers);
  const chosen = code_ids.map((id: unknown): Target => {
    const code = ownOne(request, codes, id, 'label_target_gone');
    if (!isPrintable(request, code, point)) return refuse(409, 'label_target_gone');
    const price = prices[code.id];
    if (price === undefined) return { code: code.id };
    const offer = pricesFor(request, code, point).find(each => each.id === price) ?? refuse(409, 'label_price_gone');
    return { code: code.id, offer: offer.id };
  });
  return [...chosen, ...public_locations.filter(isObject).map(place => ({ place }))];
}
