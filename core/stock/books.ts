import { signal } from '../../src/base/signal';
import { demoBusinesses } from '../demo';
import { demoId } from '../market/goods';
import { type Listing, listingAt } from '../market/offers';
import { refuse } from '../router';
import type { World } from '../world';
import { isMore, least, less, minus, sum } from './amounts';
import { articleAt, articlesOf, lotAt, stockItems } from './goods';
import { facilities, storagePlaces } from './places';

export const stockStates = ['AVAILABLE', 'QUARANTINE', 'RETURNS', 'STAGING'] as const;
export type StockState = (typeof stockStates)[number];

/** Some goods in one place. */
export type Slot = {
  readonly facility_id: string;
  readonly location_id: string;
  readonly sku_id: string;
  readonly lot_id: string | null;
  readonly state: StockState;
};

/** What an entry adds there, or takes away with "-" before it. What is reserved stays, and is nobody else's. */
export type Line = Slot & { readonly quantity: string; readonly reserved?: string };

export type Entry = {
  /** The operation that it records. */
  readonly id: string;
  readonly business_id: string;
  readonly kind: string;
  readonly actor_user_id: string;
  readonly lines: readonly Line[];
  readonly at: string;
  readonly reason?: unknown;
  /** The earlier operation, the order or the task that this one belongs to. */
  readonly about?: string | undefined;
  /** When the goods were counted. */
  readonly counted_at?: string;
  /** How the goods of one position were packed when somebody looked. */
  readonly packed?: Packed;
};

/** So many of each unit. */
export type Packed = {
  readonly position_id: string;
  readonly quantity: string;
  readonly units: readonly { readonly unit: string; readonly base_quantity: string; readonly envelope_count: string; readonly mass_kg: string | null }[];
};

/** So much of it lies there. */
export type Position = Slot & {
  readonly id: string;
  readonly business_id: string;
  readonly quantity: string;
  readonly reserved: string;
  /** What can still be sold, moved or promised. */
  readonly available: string;
};

const idOf = ({ location_id, sku_id, lot_id, state }: Slot): string => demoId(`position ${location_id} ${sku_id} ${lot_id} ${state}`);

/** Takes so much out of a position. */
export const takenFrom = ({ facility_id, location_id, sku_id, lot_id, state }: Slot, quantity: string): Line => ({
  facility_id,
  location_id,
  sku_id,
  lot_id,
  state,
  quantity: minus(quantity),
});

/** So much out of these positions, from each what it has. Where they hold less, it is less. */
export function drawn(from: readonly Position[], quantity: string): readonly { readonly position: Position; readonly part: string }[] {
  let left = quantity;
  return from.flatMap(position => {
    const part = least(left, position.available);
    left = less(left, part);
    return isMore(part, '0') ? [{ position, part }] : [];
  });
}

/**
 * The stock of every business: one journal whose entries never change. Positions and the offers' stock follow from it,
 * and an entry that would take what isn't there is refused whole.
 */
class Books {
  private readonly journal = new Map<string, Entry>();
  private readonly held = new Map<string, Position>();
  /** What lies in each place. */
  private readonly placed = new Map<string, Map<string, Position>>();
  /** The positions of each article that was ever counted in, and how much of it can be sold. */
  private readonly lying = new Map<string, Map<string, Position>>();
  private readonly left = new Map<string, string>();
  /** Hears of each entry once it stands. */
  readonly recorded = signal<Entry>();

  constructor(private readonly world: World) {}

  entries = (business: string): readonly Entry[] => [...this.journal.values()].filter(({ business_id }) => business_id === business);
  find = (id: string): Entry | undefined => this.journal.get(id);
  positions = (business: string): readonly Position[] => [...this.held.values()].filter(({ business_id }) => business_id === business);
  lyingIn = (place: string): readonly Position[] => [...(this.placed.get(place)?.values() ?? [])].filter(({ quantity }) => quantity !== '0');
  position = (id: string): Position | undefined => this.held.get(id);
  at = (slot: Slot): Position | undefined => this.held.get(idOf(slot));

  /** Where goods lie that can be sold, the lot that ends first before the others. */
  sources(sku: string): readonly Position[] {
    const today = new Date().toISOString().slice(0, 10);
    const endOf = ({ lot_id }: Position) => lotAt(this.world, lot_id)?.expiry_date ?? '9999';
    const isGood = (position: Position) => {
      const lot = lotAt(this.world, position.lot_id);
      return !lot || (lot.state === 'USABLE' && endOf(position) >= today);
    };
    return [...(this.lying.get(sku)?.values() ?? [])]
      .filter(position => position.state === 'AVAILABLE' && isMore(position.available, '0') && isGood(position))
      .toSorted((a, b) => endOf(a).localeCompare(endOf(b)));
  }

  /** Whether goods were ever counted in. */
  isCounted = (sku: string): boolean => this.lying.has(sku);

  /** Records what has happened, all of it or nothing. */
  record(operation: Omit<Entry, 'at'>): Entry {
    if (this.find(operation.id)) return refuse(409, 'stock_operation_already_recorded');
    const changed = new Map<string, Position>();
    for (const { quantity, reserved = '0', ...slot } of operation.lines) {
      const id = idOf(slot);
      const held = changed.get(id) ?? this.held.get(id);
      const next = { quantity: sum(held?.quantity ?? '0', quantity), reserved: sum(held?.reserved ?? '0', reserved) };
      const available = less(next.quantity, next.reserved);
      if (isMore('0', next.reserved) || isMore('0', available)) return refuse(409, 'STOCK_NOT_AVAILABLE');
      changed.set(id, { ...slot, ...next, id, business_id: operation.business_id, available });
    }
    const entry: Entry = { ...operation, at: new Date().toISOString() };
    this.journal.set(entry.id, entry);
    for (const [id, position] of changed) {
      this.held.set(id, position);
      this.lying.set(position.sku_id, (this.lying.get(position.sku_id) ?? new Map<string, Position>()).set(id, position));
      this.placed.set(position.location_id, (this.placed.get(position.location_id) ?? new Map<string, Position>()).set(id, position));
    }
    this.show(new Set(entry.lines.map(({ sku_id }) => sku_id)));
    this.recorded.notify(entry);
    return entry;
  }

  /** Has offers say what can be sold of them. Whoever has one open may still save it: it is no other revision. */
  private show(skus: ReadonlySet<string>): void {
    for (const sku of skus) this.left.set(sku, sum(...this.sources(sku).map(({ available }) => available)));
    const touched = new Set([...skus].map(sku => articleAt(this.world, sku)?.offer_id));
    for (const offer of touched) {
      const listing = listingAt(this.world, offer);
      if (listing) this.showOffer(listing);
    }
  }

  /** Once goods were counted, the books know better than what somebody types into their offer. */
  showOffer = (listing: Listing): void => {
    const items = articlesOf(this.world, listing.offer.id).filter(({ id }) => this.isCounted(id));
    if (items.length > 0) say(listing, sum(...items.map(({ id }) => this.left.get(id) ?? '0')));
  };
}

function say(listing: Listing, stock_quantity: string): void {
  const { offer, published } = listing;
  const content = { ...offer.data.listing, stock_quantity, stock_confidence: 'HIGH' as const };
  listing.offer = { ...offer, data: { ...offer.data, listing: content } };
  if (published) say(published, stock_quantity);
}

/** What lies where when the market opens: something of every offer, in its point's own store. */
function open(the: World['the'], books: Books): void {
  const { greens, bakery, spices } = demoBusinesses;
  for (const { id: business_id } of [greens, bakery, spices]) {
    const places = the(storagePlaces).filter(place => place.business_id === business_id);
    const stores = the(facilities).filter(facility => facility.business_id === business_id);
    const lines = the(stockItems)
      .filter(item => item.business_id === business_id)
      .flatMap((item, index): Line[] => {
        const store = stores.find(({ trading_point_id }) => trading_point_id === item.trading_point_id);
        const shelves = places.filter(({ facility_id, kind }) => facility_id === store?.id && kind === 'BIN');
        const shelf = shelves[index % shelves.length];
        if (!shelf) return [];
        const slot = { facility_id: shelf.facility_id, location_id: shelf.id, sku_id: item.id, lot_id: null, state: 'AVAILABLE' } as const;
        return [{ ...slot, quantity: String(item.unit === 'g' ? 5000 : 40 + 15 * index) }];
      });
    books.record({ id: demoId(`opening ${business_id}`), business_id, kind: 'OPENING', actor_user_id: '', lines });
  }
}

export const books = (world: World): Books => {
  const opened = new Books(world);
  open(world.the, opened);
  return opened;
};
