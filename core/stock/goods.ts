import { says } from '../../src/base/spelling';
import { randomUUID } from 'node:crypto';
import type { Language } from '../../src/base/texts';
import { ownTitle } from '../../src/runtime/records/offers';
import type { SkuGeometry, SkuPack } from '../../src/runtime/records/warehouse';
import { demoId } from '../market/goods';
import { type Listing, nameOf, offers, termsOf } from '../market/offers';
import { languageOf } from '../language';
import { refuse, type Request } from '../router';
import { oneOf, owned, type Reach, type World } from '../world';
import { quantityOf, times } from './amounts';

/** Goods as a business counts them. */
export type StockItem = {
  readonly id: string;
  readonly business_id: string;
  readonly trading_point_id: string | null;
  /** What it is sold as. */
  readonly offer_id: string;
  readonly name: string;
  /** What the catalogue calls them in each language. */
  readonly names?: Names | null | undefined;
  readonly unit: string;
  readonly revision: number;
  readonly expiry_required: boolean;
  /** How many decimals its quantities have. */
  readonly precision: number;
  readonly attributes: Readonly<Record<string, unknown>>;
  readonly packs: readonly SkuPack[];
  readonly storage_geometry: SkuGeometry;
  readonly temperature: string | null;
  /** The number that the business itself has given it. */
  readonly own_number?: string | undefined;
  /** The paper by which it is known how the maker packs them. */
  readonly packaging_evidence?: string | undefined;
};

export type Lot = {
  readonly id: string;
  readonly business_id: string;
  readonly sku_id: string;
  readonly trading_point_id: string | null;
  readonly reference: string;
  readonly state: string;
  readonly expiry_date: string | null;
};

type Names = Readonly<Record<string, string>>;

type Named = Pick<StockItem, 'name' | 'names'>;

/** What goods are called in a language: by the name that their business gave them, or else by the catalogue's. */
export const nameIn = ({ name, names }: Named, language: Language): string => ownTitle(name, { names }) || names?.[language] || name;

/** The same for whoever asks. */
export const told = <Row extends Named>(request: Pick<Request, 'headers'>, row: Row): Row => ({ ...row, name: nameIn(row, languageOf(request)) });

/** Whether goods are called so in some language. */
export const isCalled = ({ name, names }: Named, words?: string): boolean => says(words, [name, ...Object.values(names ?? {})]);

/** A batch of some goods that is on sale from now on. */
export const newLot = ({ id, business_id, trading_point_id }: StockItem, reference: string, expiry_date: string | null, state = 'USABLE'): Lot => ({
  id: randomUUID(),
  business_id,
  sku_id: id,
  trading_point_id,
  reference,
  state,
  expiry_date,
});

const unmeasured: SkuGeometry = { length_mm: null, width_mm: null, height_mm: null, mass_kg: null, orientations: [], stacking: false };

/** A unit in which goods are packed, with nothing else known of it. */
export const packOf = (unit: string, base_quantity: string): SkuPack => ({ ...unmeasured, unit, base_quantity, precision: 0 });

export const isWeighed = (unit?: string): boolean => unit === 'kg' || unit === 'g';

/** So many of some unit of these goods, counted in their own. */
export function inBase({ unit: own, precision, packs }: StockItem, unit: unknown, typed: unknown, read = quantityOf): string {
  if (unit === own) return read(typed, precision);
  const pack = packs.find(each => each.unit === unit) ?? refuse(422, 'stock_unit_unknown');
  return times(read(typed, pack.precision ?? 0), String(pack.base_quantity));
}

/** The goods of an offer, as they are counted from now on. */
export const stockItem = (listing: Listing, facts: Partial<StockItem> = {}): StockItem => ({
  id: randomUUID(),
  business_id: listing.offer.business_id,
  trading_point_id: listing.offer.trading_point_id ?? null,
  offer_id: listing.offer.id,
  name: nameOf(listing),
  names: termsOf(listing).names,
  unit: listing.offer.current_policy?.unit ?? 'piece',
  revision: 1,
  expiry_required: false,
  precision: isWeighed(listing.offer.current_policy?.unit) ? 6 : 0,
  attributes: listing.offer.data.attributes ?? {},
  packs: [],
  storage_geometry: unmeasured,
  temperature: null,
  ...facts,
});

export const stockItems = owned(
  ({ the }): StockItem[] => the(offers).map(listing => stockItem(listing, { id: demoId(`sku ${listing.offer.id}`) })),
  item => item,
);

/** An article that a record names. */
export const articleAt = ({ the }: Reach, id: unknown): StockItem | undefined => oneOf({ the }, stockItems, id);

/** The same, as whoever asks reads it. */
export const articleFor = (reader: Reader, id: unknown): StockItem | undefined => {
  const item = articleAt(reader, id);
  return item && told(reader, item);
};
export type Reader = Reach & Pick<Request, 'headers'>;

/** A batch that a record names. */
export const lotAt = (here: Reach, id: unknown): Lot | undefined => (id ? oneOf(here, lots, id) : undefined);

/** All articles as which the goods of an offer are counted: whoever sells by it takes from any of them. */
export const articlesOf = ({ the }: Reach, offer: string | undefined): readonly StockItem[] =>
  the(stockItems).filter(({ offer_id }) => offer_id === offer);

const lotsAtFirst = ({ the }: World): Lot[] =>
  the(stockItems).map(({ id, business_id, trading_point_id }, index) => ({
    id: demoId(`lot ${id}`),
    business_id,
    sku_id: id,
    trading_point_id,
    reference: `L-${String(index + 1).padStart(4, '0')}`,
    state: 'USABLE',
    expiry_date: null,
  }));
export const lots = owned(lotsAtFirst, lot => lot);

/** The batches in which some goods came. */
export const lotsOf = ({ the }: Reach, { id }: Pick<StockItem, 'id'>): readonly Lot[] => the(lots).filter(({ sku_id }) => sku_id === id);
