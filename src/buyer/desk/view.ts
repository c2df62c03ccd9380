import { useSyncExternalStore } from 'react';
import type { MarketSource } from '../../runtime/records/catalogue';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useOwner } from '../../ui/hooks/useOwner';
import { type CityNames, serviceCountryChoices } from '../../ui/words/territories';
import type { OrderBucket } from '../facts';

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
  /** What was looked for on the way here. */
  readonly query?: string | undefined;
};

export type City = CityNames & { readonly id: string };

/** A scope as a tab is told about it. */
export const aboutScope = (scope: CatalogueScope): string => JSON.stringify(scope);
export const scopeOf = ({ about }: { readonly about?: string | undefined }): CatalogueScope | undefined =>
  about?.startsWith('{') ? (JSON.parse(about) as CatalogueScope) : undefined;

/** What a buyer has chosen on their way. It stays from one tab to the next. */
export type BuyerView = {
  readonly country: string;
  readonly city: City | null;
  /** Country and city are being chosen: for the first time, or others than before. */
  readonly choosing: 'first' | 'other' | null;
  /** Which places are looked for. */
  readonly places: { readonly query: string; readonly kind?: string | undefined };
  /** What is on the product page. */
  readonly selected: MarketSource | null;
  /** The basket into which something was put just now, and when. */
  readonly added: { readonly basket: string; readonly at: number } | null;
  /** The terms to which they have agreed in the checkout. */
  readonly agreed: Readonly<Record<string, string | undefined>>;
  readonly historyFilter: OrderBucket;
  /** The order on view shows everything. */
  readonly details: boolean;
  /** How the catalogues that were left last were being read, the newest at the end. */
  readonly catalogueViews: readonly (readonly [key: string, view: unknown])[];
};

/** The same for whoever shows something else meanwhile: it counts as long as this person stays signed in, and leads back to this tab. */
export type BuyerViewState = BuyerView & {
  readonly signIn: string | undefined;
  readonly tab: string;
  readonly orderID: string | null;
};

const first: BuyerView = {
  country: '',
  city: null,
  choosing: 'first',
  places: { query: '' },
  selected: null,
  added: null,
  agreed: {},
  historyFilter: 'active',
  details: false,
  catalogueViews: [],
};

const mostKept = 8;

/** How one catalogue is being read: its buyer finds it so again, from wherever they come back to it. */
export function keptView<Kept extends object>(view: BuyerView, look: (change: Partial<BuyerView>) => void, key: string, first: Kept) {
  const others = view.catalogueViews.filter(([name]) => name !== key);
  const kept = { ...first, ...(view.catalogueViews.find(([name]) => name === key)?.[1] as Partial<Kept> | undefined) };
  const keep = (change: Partial<Kept>) => look({ catalogueViews: [...others, [key, { ...kept, ...change }] as const].slice(-mostKept) });
  return [kept, keep] as const;
}

/** The sign-in in which somebody shops, and what they left in it: whoever has signed in since begins anew, the same person too. */
export function useLeft(view: BuyerViewState | undefined) {
  const { subscribeAuth, mobileSessionScope } = useOwner();
  const signIn = useSyncExternalStore(subscribeAuth, mobileSessionScope);
  return { signIn, left: view?.signIn === signIn ? view : undefined };
}

/** How a buyer shops: as they left it, or else in the country that the host names, if people shop there. */
export function useBuyerView(actor: string, left: BuyerViewState | undefined, named = 'TJ') {
  const offered = serviceCountryChoices.includes(named) ? named : '';
  const [view, set] = useKeyed<BuyerView>(actor, left ?? { ...first, country: offered });
  // The host may learn later where that is.
  const within = (latest: BuyerView): BuyerView => ({ ...latest, country: latest.country || offered });
  return { view: within(view), look: (change: Partial<BuyerView>) => set(latest => ({ ...within(latest), ...change })) };
}
