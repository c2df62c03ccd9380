import type { ScanBinding, ScanMode, ScanRow } from '../../runtime/records/scans';

/** Where somebody wants to go from a screen, and what is to be shown there first. */
export type Wish = { readonly name: string; readonly point?: string; readonly portion?: string };

/** A one-time wish to open one portion of an order. */
export type SellerPortionEntry = { readonly portionId: string; readonly pointId: string | undefined };

/** Scanned rows on their way to another screen, and for what they were scanned. */
export type Scanned = { readonly rows: readonly ScanRow[]; readonly binding: ScanBinding };

/** Where a person is in the app: one screen, and what it was opened with. The business is that of the workplace. */
export type Place = {
  readonly screen: string;
  readonly tab: 'seller' | 'portions' | 'offerForm';
  readonly entry?: SellerPortionEntry | undefined;
  readonly scanned?: Scanned | undefined;
};

export const home: Place = { screen: 'home', tab: 'seller' };

/** What a screen gets from the shell. */
export type ScreenProps = {
  place: Place;
  go(place: Place): void;
  open(wish: Wish): void;
  /** Home, with the business last chosen. */
  back(): void;
  signOut(): void;
};

const sellerTabs: Record<string, Place['tab']> = { orders: 'portions', addProduct: 'offerForm', products: 'seller' };

export function opened({ name, point, portion }: Wish): Place {
  const tab = Object.hasOwn(sellerTabs, name) ? sellerTabs[name] : undefined;
  const entry = name === 'orders' && portion ? { portionId: portion, pointId: point } : undefined;
  return { screen: tab ? 'seller' : name, tab: tab ?? 'seller', entry };
}

/** Where scanned rows go on, by their mode. All others are about the stock. */
const reviews: Readonly<Partial<Record<ScanMode, string>>> = { CATALOG: 'scanCatalogue', PICK: 'scanPick', SALE: 'sale' };

export const reviewed = (place: Place, scanned: Scanned): Place => ({ ...place, screen: reviews[scanned.binding.mode] ?? 'inventory', scanned });
