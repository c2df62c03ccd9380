import { isObject } from '../../src/base/json';
import { shoppingUnit } from '../../src/catalogue/units';
import { placesOf } from '../maps/directory';
import { businesses } from '../market/businesses';
import { nameOf, offers } from '../market/offers';
import type { Operation } from '../market/operation';
import { own } from '../market/own';
import { markets } from '../market/places';
import { type Body, refuse } from '../router';
import { codes, type ObjectCode, objectOf } from '../stock/codes';
import { stockItems } from '../stock/goods';
import type { World } from '../world';
import type { Content } from './layout';

type Here = Pick<World, 'the'>;

/** What was chosen to be printed: a code, perhaps with the price of an offer, or a public place of a market. */
export type Target = { readonly code: string; readonly offer?: string | undefined } | { readonly place: Body };

const spoken: Readonly<Record<string, string>> = { TJ: 'tg', UZ: 'uz' };
/** What people read at the shelves of a business. */
const shoppersLanguage = ({ the }: Here, business: string): string =>
  spoken[the(businesses).find(({ id }) => id === business)?.country_code ?? ''] ?? 'ru';

const priceOf = (listing: ReturnType<typeof offers>[number]) => {
  const { id, data, current_policy, current_revision: revision } = listing.offer;
  return { id, amount: data.unit_price, currency: data.currency_code, unit: current_policy?.unit ?? '', revision };
};

/** The offers whose price may stand beside the code of some goods. */
function pricesFor({ the }: Here, { object_type, object_id }: ObjectCode, point: string | null) {
  if (object_type !== 'SKU') return [];
  const item = the(stockItems).find(({ id }) => id === object_id);
  const own = the(offers).find(({ offer }) => offer.id === item?.offer_id);
  if (!own) return [];
  const same = the(offers).filter(listing => {
    const { business_id, trading_point_id, status } = listing.offer;
    const isHere = business_id === own.offer.business_id && (!point || trading_point_id === point);
    return isHere && status !== 'ARCHIVED' && status !== 'DELETED' && nameOf(listing) === nameOf(own);
  });
  return same.slice(0, 10).map(priceOf);
}

/** The codes of a business that can be printed at a point, or anywhere. */
export function codesFor(request: Operation<'{business}'>, point: string | null) {
  const { trading_point_id: bound } = request.member;
  const at = bound ?? point;
  return own(request, codes).flatMap(code => {
    const object = objectOf(request, code);
    const isHere = object && (!at || !object.trading_point_id || object.trading_point_id === at);
    return isHere ? [{ ...code, name: object.name, price_choices: pricesFor(request, code, at) }] : [];
  });
}

const placeTypes: readonly unknown[] = ['LOCATION', 'ZONE'];

/** A public place, in the words of the language that its label is printed for. */
function placeContent({ market_id, object_type, object_id, locale }: Body): Content | undefined {
  const market = markets.find(({ id }) => id === market_id);
  const isMarket = object_type === 'MARKET' && object_id === market_id;
  const place = market && placeTypes.includes(object_type) ? placesOf(market).find(({ id }) => id === object_id) : undefined;
  const names: Readonly<Record<string, string>> | undefined = isMarket ? (market?.names ?? {}) : place?.display_names;
  if (!market || !names) return undefined;
  const name = names[String(locale)] ?? place?.label ?? market.name;
  return { name, symbology: 'QR', raw_code: `ZUNA:MAP:1:${String(object_type)}:${market.id}:${String(object_id)}` };
}

/** What would stand on a label today, or nothing when its target isn't there any more. */
export function contentOf(here: Here, target: Target): Content | undefined {
  if ('place' in target) return placeContent(target.place);
  const code = here.the(codes).find(({ id }) => id === target.code);
  const object = code && objectOf(here, code);
  if (!object) return undefined;
  const offer = here.the(offers).find(({ offer }) => offer.id === target.offer);
  const price = offer && priceOf(offer);
  const unit = price && shoppingUnit(price.unit, shoppersLanguage(here, code.business_id));
  return { name: object.name, symbology: code.symbology, raw_code: code.raw_code, price: price && { ...price, unit: unit ?? '' } };
}

const mostTargets = 100;
const mostPlaces = 30;

/** The targets that a request names, each of which its person may print. */
export function targetsIn(request: Operation<'{business}'>): readonly Target[] {
  const { code_ids, public_locations = [], price_offers, trading_point_id } = request.body;
  if (!Array.isArray(code_ids) || !Array.isArray(public_locations)) return refuse(422, 'label_selection_invalid');
  const count = code_ids.length + public_locations.length;
  if (!count || count > mostTargets || public_locations.length > mostPlaces) return refuse(422, 'label_selection_invalid');
  const point = typeof trading_point_id === 'string' ? trading_point_id : null;
  const known = new Map(codesFor(request, point).map(code => [code.id, code]));
  const prices = isObject(price_offers) ? price_offers : {};
  const chosen = code_ids.map((id: unknown): Target => {
    const code = known.get(String(id)) ?? refuse(409, 'label_target_gone');
    const price = prices[code.id];
    const offer = price === undefined ? undefined : (code.price_choices.find(each => each.id === price) ?? refuse(409, 'label_price_gone'));
    return { code: code.id, offer: offer?.id };
  });
  return [...chosen, ...public_locations.filter(isObject).map(place => ({ place }))];
}
