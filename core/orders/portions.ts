import { type Decimal, decimal, decimalText, plus, rounded, times } from '../../src/base/decimal';
import { type FulfillmentHistoryEntry, labelsOf, type PortionLine, type PreparationDraft } from '../../src/runtime/records/portions';
import { changes } from '../changes';
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { demoId, goods, type GoodsName } from '../market/goods';
import { owned, type World } from '../world';

export type Order = readonly (readonly [name: GoodsName, quantity: string])[];

/** Who comes for the goods, and how the buyer pays for them. */
export type Terms = {
  readonly collector: 'COURIER' | 'KARVO' | 'BUYER';
  readonly payment: 'CASH' | 'TRANSFER';
};

/** One parcel of what was prepared, and in whose hands it is. */
export type Package = { readonly id: string; readonly label: string; revision: number; handed_over: boolean; collected: boolean };

/** The part of an order that one business prepares. */
export type Portion = {
  readonly id: string;
  readonly order_id: string;
  readonly business_id: string;
  readonly trading_point_id: string;
  /** Set when somebody has to take on its preparation first. */
  readonly venue_group_id?: string;
  readonly created_at: string;
  readonly currency_code: string;
  readonly terms: Terms;
  readonly buyer_id: string;
  status: string;
  current_revision: number;
  order_revision: number;
  order: Order;
  lines: readonly PortionLine[];
  prepared: { revision: number; lines: PreparationDraft };
  packages: readonly Package[];
  history: readonly FulfillmentHistoryEntry[];
};

/** Goods that are weighed never weigh exactly what was ordered. */
const isWeighed = (unit: string): boolean => unit === 'kg' || unit === 'g';
const tolerance: Decimal = { units: 1n, scale: 1 };

/** How much of a line there may be, from and to. */
export function agreed([name, quantity]: Order[number]): readonly [least: Decimal, most: Decimal] {
  const ordered = decimal(quantity)!;
  const more = isWeighed(goods[name].unit) ? times(ordered, tolerance) : { units: 0n, scale: 0 };
  return [plus(ordered, { ...more, units: -more.units }), plus(ordered, more)];
}

export function lineOf(portion: string, currency_code: string, ordered: Order[number]): PortionLine {
  const [name, requested_quantity] = ordered;
  const { price, ...terms } = goods[name];
  const cost = times(decimal(price)!, decimal(requested_quantity)!);
  return {
    id: demoId(`${portion} ${name}`),
    snapshot: {
      snapshot: { ...terms, currency_code },
      quantity: {
        requested_quantity,
        maximum_quantity: decimalText(agreed(ordered)[1]),
        goods_subtotal: decimalText(rounded(cost, 2, 'nearest')),
      },
    },
  };
}

const minute = 60 * 1000;

type Ordered = {
  business: { id: string };
  point: { id: string };
  order: Order;
  /** How long ago the order came in. */
  minutes?: number;
  status?: string;
  currency?: string;
  terms?: Terms;
  group?: string;
  buyer?: { id: string };
};

/** What a buyer ordered from one business, as it lies before its seller. */
export function portionOf(name: string, ordered: Ordered): Portion {
  const { business, point, order, minutes = 0, status = 'AGREED_PENDING_FULFILLMENT', currency = 'TJS', group } = ordered;
  const created_at = new Date(Date.now() - minutes * minute).toISOString();
  return {
    id: demoId(`portion ${name}`),
    order_id: demoId(`order ${name}`),
    business_id: business.id,
    trading_point_id: point.id,
    ...(group && { venue_group_id: group }),
    created_at,
    currency_code: currency,
    terms: ordered.terms ?? { collector: 'COURIER', payment: 'TRANSFER' },
    buyer_id: (ordered.buyer ?? demoPeople.buyer).id,
    status,
    current_revision: 1,
    order_revision: 1,
    order,
    lines: order.map(line => lineOf(name, currency, line)),
    prepared: { revision: 1, lines: {} },
    packages: [],
    history: [{ revision: 1, state: status, created_at }],
  };
}

/** Packs what was prepared: one parcel for each label. */
export function pack(portion: Portion): void {
  const labels = Object.values(portion.prepared.lines).flatMap(labelsOf);
  portion.packages = labels.map(label => ({
    id: demoId(`${portion.id} ${label}`),
    label,
    revision: 1,
    handed_over: false,
    collected: false,
  }));
}

/** Everything as it was ordered, in a parcel for each kind of goods. */
function preparedAsOrdered(portion: Portion): Portion {
  const entries = portion.lines.map(({ id, snapshot }, index) => {
    const actual_quantity = snapshot.quantity.requested_quantity!;
    return [id, { actual_quantity, package_count: 1, package_labels: [`${portion.order_id.slice(-4).toUpperCase()}-${index + 1}`] }];
  });
  portion.prepared.lines = Object.fromEntries(entries);
  pack(portion);
  return portion;
}

/** What was ordered day after day before. */
const earlier = (days: number): Ordered[] =>
  Array.from({ length: days }, (_, day) => ({
    business: demoBusinesses.greens,
    point: day % 3 ? demoPoints.greensFront : demoPoints.greensBack,
    minutes: (day + 1) * 1440 - 200,
    status: day % 4 ? 'COMPLETED' : 'HANDED_OVER',
    order: day % 2 ? [['tomatoes', '1.5'], ['dill', '2']] : [['cucumbers', '3']],
  }));

function portionsAtFirst(): Portion[] {
  const { greens, bakery, spices, tea } = demoBusinesses;
  const front = { business: greens, point: demoPoints.greensFront };
  const ordered: readonly (Ordered & { /** The courier has the goods, and has yet to say so. */ given?: boolean })[] = [
    { ...front, minutes: 6, order: [['tomatoes', '2.5'], ['dill', '3']] },
    { ...front, point: demoPoints.greensBack, minutes: 14, order: [['melon', '2']], terms: { collector: 'KARVO', payment: 'CASH' } },
    { ...front, minutes: 38, status: 'ACCEPTED', order: [['cucumbers', '1.2'], ['tomatoes', '1'], ['dill', '5']] },
    { ...front, minutes: 55, status: 'PREPARING', order: [['melon', '1'], ['dill', '1']] },
    { ...front, minutes: 80, status: 'READY', order: [['tomatoes', '4']], given: true },
    ...earlier(18),
    { business: bakery, point: demoPoints.bakery, minutes: 9, status: 'PREPARING', order: [['flatbread', '10'], ['sambusa', '6']] },
    { business: bakery, point: demoPoints.bakery, minutes: 190, status: 'HANDED_OVER', order: [['flatbread', '4']] },
    {
      business: spices,
      point: demoPoints.spices,
      minutes: 21,
      status: 'READY',
      order: [['cumin', '250'], ['almonds', '0.5']],
      terms: { collector: 'BUYER', payment: 'CASH' },
    },
    { business: tea, point: demoPoints.tea, minutes: 300, status: 'COMPLETED', order: [['tea', '2']], currency: 'UZS' },
  ];
  return ordered.map(({ given = false, ...each }) => {
    const portion = portionOf(`${each.point.id} ${each.minutes}`, each);
    if (!['READY', 'HANDED_OVER', 'COMPLETED'].includes(portion.status)) return portion;
    const prepared = preparedAsOrdered(portion);
    for (const parcel of prepared.packages) parcel.handed_over = given;
    return prepared;
  });
}

export const portions = owned(portionsAtFirst, ({ id, business_id, trading_point_id, buyer_id }) => ({ id, business_id, trading_point_id, people: [buyer_id] }));

/** All parts of an order. */
export const portionsOf = ({ the }: Pick<World, 'the'>, order: string): readonly Portion[] => the(portions).filter(({ order_id }) => order_id === order);

/** Brings a portion into its next state. */
export function move(portion: Portion, status: string): void {
  portion.current_revision += 1;
  if (portion.status === status) return;
  portion.status = status;
  portion.history = [...portion.history, { revision: portion.current_revision, state: status, created_at: new Date().toISOString() }];
}

/** Tells everybody at work in the business that a portion isn't what it was. */
export const told = ({ the }: Pick<World, 'the'>, { id, business_id }: Portion, actor: string): void =>
  the(changes).add({ object_id: id, business_id, actor });
