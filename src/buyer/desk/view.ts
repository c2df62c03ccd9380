import type { MarketSource } from '../../runtime/records/catalogue';
import { useKeyed } from '../../ui/hooks/useKeyed';
import type { CityNames } from '../../ui/words/territories';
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

/** The same for whoever shows something else meanwhile: it counts for this person alone, and leads back to this tab. */
export type BuyerViewState = BuyerView & {
  readonly actor: string;
  readonly tab: string;
  readonly orderID: string | null;
};

const first: BuyerView = {
  country: 'TJ',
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

/** Another person begins anew. */
export function useBuyerView(actor: string, kept: BuyerViewState | undefined, country: string | undefined) {
  const own = kept?.actor === actor ? kept : undefined;
  const [view, set] = useKeyed<BuyerView>(actor, own ?? { ...first, ...(country && { country }) });
  return { view, look: (change: Partial<BuyerView>) => set(latest => ({ ...latest, ...change })) };
}
