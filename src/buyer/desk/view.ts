import { useKeyed } from '../../ui/hooks/useKeyed';
import type { CityNames } from '../../ui/words/territories';
import type { BoundBrowseSource, OrderBucket } from '../facts';

/** Whose goods a catalogue shows: a city's, those of one place in it, or those of one seller there. */
export type CatalogueScope = {
  readonly kind: 'CITY' | 'VENUE' | 'STOREFRONT';
  readonly country: string;
  readonly city: string;
  readonly cityName?: string | undefined;
  readonly venue?: string | undefined;
  readonly venueName?: string | undefined;
  readonly business?: string | undefined;
  readonly point?: string | undefined;
  readonly sellerName?: string | undefined;
  readonly pointName?: string | undefined;
};

/** A place where somebody shops. */
export type ShoppingVenue = {
  readonly id: string;
  readonly revision: number;
  readonly name?: string | null;
  readonly country_code?: string | null;
  readonly city_id?: string | null;
};

export type City = CityNames & { readonly id: string };

/** What a buyer has chosen on their way. It stays from one tab to the next. */
export type BuyerView = {
  readonly country: string;
  readonly city: City | null;
  /** Country and city are being chosen. */
  readonly choosing: boolean;
  readonly market: ShoppingVenue | null;
  readonly shopping: CatalogueScope | null;
  /** What is on the product page. */
  readonly selected: BoundBrowseSource | null;
  readonly historyFilter: OrderBucket;
  /** The order on view shows everything. */
  readonly details: boolean;
  /** How the catalogues that were left last were being read, the newest at the end. */
  readonly catalogueViews: readonly (readonly [key: string, view: unknown])[];
};

/** The same for whoever shows something else meanwhile: it counts for this person alone, and leads back to this tab. */
export type BuyerViewState = BuyerView & {
  readonly actor: string;
  readonly tab: string;
  readonly orderID: string | null;
};

const first: BuyerView = {
  country: 'TJ',
  city: null,
  choosing: true,
  market: null,
  shopping: null,
  selected: null,
  historyFilter: 'active',
  details: false,
  catalogueViews: [],
};

/** Another person begins anew. */
export function useBuyerView(actor: string, kept: BuyerViewState | undefined, country: string | undefined) {
  const own = kept?.actor === actor ? kept : undefined;
  const [view, set] = useKeyed<BuyerView>(actor, own ?? { ...first, ...(country && { country }) });
  return { view, look: (change: Partial<BuyerView>) => set(latest => ({ ...latest, ...change })) };
}
