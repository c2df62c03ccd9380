import { metresAlong } from '../../src/base/earth';
import type { BasketLine } from '../../src/runtime/records/baskets';
import type { QuotedDestination, ServiceQuote } from '../../src/runtime/records/quotes';
import { sum } from '../books/money';
import { marketAt } from '../market/places';
import { totalsOf } from '../orders/lines';
import type { Order } from '../orders/order';
import { refuse } from '../router';
import { isMore, times } from '../stock/amounts';

/** In whole kilometres, the last one begun. */
const kilometres = (places: readonly unknown[], { lat, lon }: QuotedDestination): number => {
  const ways = places.map(place => {
    const { latitude, longitude } = marketAt(place)!.venue_facts!.physical_location!;
    return metresAlong([[Number(longitude), Number(latitude)], [Number(lon), Number(lat)]]);
  });
  return Math.ceil(Math.max(...ways) / 1000);
};

/** In the money of each country: for every place where goods are fetched, every kilometre, and every floor that is climbed. */
const tariffs: Readonly<Record<string, { readonly place: string; readonly kilometre: string; readonly floor: string }>> = {
  TJS: { place: '8', kilometre: '1.50', floor: '1' },
  UZS: { place: '9000', kilometre: '1500', floor: '1000' },
};

const tariffOf = ({ data }: Order) => tariffs[data.totals!.currency_code!] ?? refuse(409, 'DELIVERY_NOT_OFFERED');

/** What it costs to carry an order up there so many times. */
export const stairsFor = (order: Order, floor: number, trips: number): string =>
  sum(times(tariffOf(order).floor, String(Math.max(0, floor - 1) * trips)));

/** What it costs to bring an order there, or what is left of it, besides the runners who already go for it. */
export function componentsOf(order: Order, destination: QuotedDestination, lines: readonly BasketLine[] = order.data.lines!, runners = '0.00'): ServiceQuote['data']['components'] {
  const { currency_code, goods_subtotal, maximum_goods_exposure } = totalsOf(lines);
  const places = [...new Set(lines.map(({ snapshot }) => snapshot.market_id))];
  const tariff = tariffOf(order);
  const { floor, required_stair_trips: trips, suitable_working_elevator: hasLift } = destination;
  const delivery = sum(times(tariff.place, String(places.length)), times(tariff.kilometre, String(kilometres(places, destination))));
  const stair_fee = stairsFor(order, floor, hasLift ? 0 : trips);
  return {
    currency: currency_code!,
    goods_subtotal_reference: goods_subtotal,
    goods_maximum_exposure: maximum_goods_exposure,
    delivery_service_amount: delivery,
    stair_fee,
    ...(isMore(runners, '0') && { maximum_fee: runners }),
    total_buyer_exposure: sum(maximum_goods_exposure!, delivery, stair_fee, runners),
  };
}

/** The buyer's word that a delivery may cost what this quote says, and goes where it says. */
export function acceptQuote(order: Order, { id, data }: Pick<ServiceQuote, 'id' | 'data'>, accepted_at = new Date().toISOString()): void {
  const { components, truth } = data;
  const { address, instructions, saved_address_id, destination } = truth!.destination!;
  order.data = {
    ...order.data,
    delivery: { ...order.data.delivery, address, instructions, saved_address_id, destination },
    service_agreement: {
      buyer_id: order.buyer_id,
      consent: true,
      quote_id: id,
      quote_revision: 1,
      accepted_at,
      quote: { components, truth },
    },
    totals: { ...order.data.totals, delivery_fee: components.delivery_service_amount },
  };
}
