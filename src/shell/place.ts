import type { Wish } from '../business/home';

/** A one-time wish to open one portion of an order; it counts only for the person and session that made it. */
export type SellerPortionEntry = {
  readonly portionId: string;
  readonly businessId: string;
  readonly pointId: string | undefined;
  readonly actor: string;
  readonly generation: number;
};

/** Scanned rows on their way to another screen. They are passed on as they came. */
type ScanRows = readonly unknown[];
export type ReviewMode = 'CATALOG' | 'PICK' | 'SALE' | 'RECEIVE' | 'COUNT' | 'MOVE';

/** Where a person is in the app: one screen, and what it was opened with. */
export type Place = {
  readonly screen: string;
  /** The business last chosen: every screen starts on it. */
  readonly business?: string | undefined;
  readonly tab: 'seller' | 'portions' | 'offerForm';
  readonly entry?: SellerPortionEntry | undefined;
  readonly target?: { readonly business: string; readonly point: string } | undefined;
  readonly sale?: { readonly business: string; readonly rows: ScanRows } | undefined;
  readonly inventory?: { readonly business: string; readonly mode: ReviewMode; readonly rows: ScanRows } | undefined;
  readonly review?: { readonly rows: ScanRows; readonly binding: unknown } | undefined;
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

export function opened({ name, business, point, portion, actor }: Wish, generation: number): Place {
  const tab = Object.hasOwn(sellerTabs, name) ? sellerTabs[name] : undefined;
  const entry = name === 'orders' && portion && business && actor;
  const target = (name === 'orders' || name === 'addProduct') && business && point;
  return {
    screen: tab ? 'seller' : name,
    business,
    tab: tab ?? 'seller',
    entry: entry ? { portionId: portion, businessId: business, pointId: point, actor, generation } : undefined,
    target: target ? { business, point } : undefined,
  };
}

/** Scanned rows go on to the screen of their mode. */
export function reviewed(place: Place, business: string, mode: ReviewMode, rows: ScanRows, binding: unknown): Place {
  if (mode === 'CATALOG') return { ...place, screen: 'scanCatalogue', review: { rows, binding } };
  if (mode === 'PICK') return { ...place, screen: 'scanPick', review: { rows, binding } };
  if (mode === 'SALE') return { ...place, screen: 'sale', sale: { business, rows } };
  return { ...place, screen: 'inventory', inventory: { business, mode, rows } };
}
