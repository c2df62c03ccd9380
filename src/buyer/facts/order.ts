import { venueName } from '../../runtime/commerceMap';
import type { BasketLine, GoodsTotals } from '../../runtime/records/baskets';
import { isPickup, type Order } from '../../runtime/records/orders';
import { localMoment } from '../../ui/words/dates';
import { businessCopy } from '../../ui/words/labels';
import { buyerCityName } from '../../ui/words/territories';

type Text = string | null;

/** Any part of an order, as far as the readings below look at it. A basket is read the same way. */
export type BuyerOrder = Partial<Omit<Order, 'data' | 'context_generation' | 'current_revision'>> & { readonly data?: Partial<Order['data']> | null; readonly totals?: GoodsTotals | null };

const deliveryState = (order: BuyerOrder): string => order.delivery_summary?.physical_delivery_state ?? '';

export const orderTotals = (order: BuyerOrder): GoodsTotals => order.data?.totals ?? order.totals ?? {};

export const orderLines = (order: BuyerOrder): readonly BasketLine[] => order.data?.lines ?? [];

/** The goods that still come, or have come: only what somebody prepares is packed. */
export function comingLines(order: BuyerOrder): readonly BasketLine[] {
  const packed = order.packing_manifest?.lines?.map(({ line_id }) => line_id);
  return orderLines(order).filter(({ id }) => !packed || packed.includes(id));
}

/** The end of an order's id, by which people name it. */
export const orderReference = (id: unknown): string => (typeof id === 'string' ? id.slice(-8) : '—');

export type OrderBucket = 'completed' | 'cancelled' | 'active';

export function orderBucket(order: BuyerOrder): OrderBucket {
  if (isPickup(order) && order.buyer_pickup?.all_groups_received) return 'completed';
  if (deliveryState(order) === 'DELIVERED') return 'completed';
  return ['CANCELLED', 'CANCELED', 'CLOSED_CANCELLED'].includes(order.status ?? '') ? 'cancelled' : 'active';
}

const collecting = ['ACCEPTED', 'CONSOLIDATED_READY'];
/** From then on. What has left one market doesn't bring an order back to its beginning. */
const preparing = ['PREPARING', 'READY', 'HANDED_OVER', 'COMPLETED'];
const onTheWay = ['DEPARTED_MARKET', 'EN_ROUTE_TO_RECIPIENT', 'AT_DELIVERY_LOCATION', 'HANDOFF_PENDING'];

/** How far an order has come, from 0 to 4. */
export function orderStage(order: BuyerOrder): number {
  const { buyer_pickup: pickup, karvo_groups: groups, fulfillment, pickup_closure: closure } = order;
  const isCollected = groups?.some(({ state }) => collecting.includes(state ?? ''));
  const passed = isPickup(order)
    ? [
        pickup?.all_groups_received,
        pickup?.state === 'PARTIALLY_RECEIVED',
        pickup?.state === 'READY_FOR_PICKUP',
        isCollected,
      ]
    : [
        deliveryState(order) === 'DELIVERED',
        onTheWay.includes(deliveryState(order)),
        closure?.market_departure_executed,
        fulfillment?.portions?.some(({ status }) => preparing.includes(status ?? '')) || isCollected,
      ];
  const furthest = passed.indexOf(true);
  return furthest < 0 ? 0 : 4 - furthest;
}

const unsigned = (amount?: Text): string | undefined => (amount && /^\d+(\.\d+)?$/.test(amount) ? amount : undefined);

/** The service prices to which the buyer agreed; none unless the agreement is whole and in the order's currency. */
export function orderServices(order: BuyerOrder) {
  const agreement = order.data?.service_agreement;
  const components = agreement?.quote?.components;
  const agreed =
    order.buyer_id &&
    agreement?.buyer_id === order.buyer_id &&
    agreement.consent === true &&
    agreement.quote_id &&
    Number.isInteger(agreement.quote_revision) &&
    Number(agreement.quote_revision) >= 1 &&
    typeof agreement.accepted_at === 'string';
  if (!agreed || !components?.currency || components.currency !== orderTotals(order).currency_code) return undefined;
  return {
    currency: components.currency,
    delivery: unsigned(components.delivery_service_amount),
    stairs: unsigned(components.stair_fee),
    maximum: unsigned(components.total_buyer_exposure),
  };
}

/** The order that a buyer's confirmed basket became. */
export function confirmedOrderTarget(basket?: BuyerOrder | null, order?: BuyerOrder | null, buyer?: Text): string | undefined {
  const confirmed = buyer && basket?.status === 'CONFIRMED' && basket.buyer_id === buyer && order?.buyer_id === buyer;
  return confirmed && basket.id && order.basket_id === basket.id && order.id ? order.id : undefined;
}

/** The basket that somebody is filling: one that was ordered is no basket any more. */
export const openBasket = <Basket extends { readonly status?: Text }>(basket: Basket | undefined): Basket | undefined =>
  basket?.status === 'CONFIRMED' ? undefined : basket;

/** How many lines a basket holds, if the answer says so. */
export const shoppingBasketCount = (
  basket?: { readonly data?: { readonly lines?: readonly unknown[] | null } | null } | null,
): number | undefined => basket?.data?.lines?.length;

const venuesOf = (order: BuyerOrder) => order.data?.venue_groups?.map(({ venue }) => venue) ?? [];

/** The time zone in which all places of an order work. */
export function orderTimezone(order: BuyerOrder): string | undefined {
  const [zone, ...others] = new Set(venuesOf(order).map(venue => venue?.venue_facts?.operating_timezone));
  return others.length ? undefined : (zone ?? undefined);
}

/** When an order was made, by the clocks of its places. */
export function orderDate(instant: unknown, language: string, timeZone?: string): string {
  const time = typeof instant === 'string' && /(Z|[+-]\d\d:\d\d)$/.test(instant) ? Date.parse(instant) : Number.NaN;
  if (Number.isNaN(time)) return '—';
  const { day, minute, zoneKnown } = localMoment(time, language, timeZone);
  return [day, minute, ...(zoneKnown ? [] : [businessCopy(language, 'timezoneUnknown')])].join(' · ');
}

const distinct = (names: readonly (Text | undefined)[]): string[] => [...new Set(names.flatMap(name => name || []))];

/** The line over an order: its places, and their cities for a pickup or the time of any other order. */
export function buyerOrderHeaderLocation(order: BuyerOrder, language: string): string {
  const venues = venuesOf(order);
  const places = distinct(venues.map(venue => venueName(venue, language)));
  const rest = isPickup(order)
    ? distinct(venues.map(venue => venue && buyerCityName(venue, venue.country_code ?? '', language)))
    : [orderDate(order.created_at, language, orderTimezone(order))];
  return [...places, ...rest].join(' · ');
}
