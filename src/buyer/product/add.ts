import type { TolvarAPI } from '../../runtime/api';
import { reason, required } from '../../runtime/bindings';
import type { Basket } from '../../runtime/records/baskets';
import { isOffer, type MarketSource } from '../../runtime/records/catalogue';
import { fail } from '../../base/failure';
import { browseSource, sourceAdd } from '../facts';

/** What somebody wants to have found for them. */
export type Wanted = { readonly description: string; readonly maximum: string; readonly currency: string };

type API = Pick<TolvarAPI, 'context' | 'add' | 'addSource' | 'market'>;

/** Where it is. A list tells in which revision it knows that market; goods that are read by themselves may not. */
async function marketOf(api: API, source: MarketSource) {
  const { market_id, country_code, city_id, venue_revision } = source;
  const venue_id = required(market_id ?? ('venue_id' in source ? source.venue_id : undefined));
  const revision = venue_revision ?? (await api.market(venue_id)).revision;
  return { venue_id, venue_revision: revision, country_code: country_code ?? undefined, city_id: city_id ?? undefined };
}

/** What names it: an offer by itself, all else by its product, too. */
const sourceOf = (source: MarketSource) =>
  isOffer(source)
    ? { id: source.id, revision: source.revision }
    : { id: source.id ?? undefined, product_id: source.product_id ?? undefined, revision: 'revision' in source ? source.revision : undefined };

const isLegacy = ({ status, data }: Basket) => status === 'EDITABLE' && data.composition !== 'MULTI_VENUE_V2' && Boolean(data.lines?.length);

/** Puts goods into a basket, which has to look for them first where they are. */
export async function addToBasket(api: API, basket: Basket | undefined, source: MarketSource, quantity: string, wanted?: Wanted): Promise<Basket | undefined> {
  if (basket && isLegacy(basket)) return fail('TOLVAR_LEGACY_BASKET_PRESERVED');
  const venue = await marketOf(api, source);
  const isThere = basket?.status === 'EDITABLE' && basket.data.browse_venue_id === venue.venue_id;
  const place = {
    reason,
    market_id: venue.venue_id,
    expected_generation: basket?.context_generation ?? null,
    expected_revision: basket?.current_revision ?? null,
    composition: 'MULTI_VENUE_V2',
  };
  const there = (isThere ? basket : await api.context(place)) ?? fail('TOLVAR_DISCOVERY_CONTEXT_CHANGED');
  const bound = browseSource(there, venue, sourceOf(source), isOffer(source) ? 'REGISTERED_SELLER' : (source.source_type ?? 'FIND_FOR_ME'));
  const line = sourceAdd(there, bound, quantity, wanted);
  return isOffer(source) ? api.add(there.id, line) : api.addSource(there.id, line);
}
