import { randomUUID } from 'node:crypto';
import { metresAlong } from '../../src/base/earth';
import { QuotedDestination, type ServiceQuote } from '../../src/runtime/records/quotes';
import { sum } from '../books/money';
import { current, type Operation, post, read, readable } from '../market/operation';
import { ownOne } from '../market/own';
import { markets } from '../market/places';
import type { Order } from '../orders/order';
import { shownOrder } from '../orders/buyers';
import { orders } from '../orders/portions';
import { hasSaved, isProved } from '../person/facts';
import { refuse } from '../router';
import { times } from '../stock/amounts';

type Quote = ServiceQuote & { readonly order: string; readonly order_revision: number };

/** The latest first. */
const quotes = (): Quote[] => [];

const open = 'CURRENT_UNACCEPTED_REVALIDATION_REQUIRED';

/** In whole kilometres, the last one begun. */
const kilometres = (order: Order, { lat, lon }: QuotedDestination): number => {
  const ways = (order.data.venue_groups ?? []).map(({ venue_id }) => {
    const { latitude, longitude } = markets.find(({ id }) => id === venue_id)!.venue_facts!.physical_location!;
    return metresAlong([[Number(longitude), Number(latitude)], [Number(lon), Number(lat)]]);
  });
  return Math.ceil(Math.max(...ways) / 1000);
};

/** In the money of each country: for every place where goods are fetched, every kilometre, and every floor that is climbed. */
const tariffs: Readonly<Record<string, { readonly place: string; readonly kilometre: string; readonly floor: string }>> = {
  TJS: { place: '8', kilometre: '1.50', floor: '1' },
  UZS: { place: '9000', kilometre: '1500', floor: '1000' },
};

function componentsOf(order: Order, destination: QuotedDestination): ServiceQuote['data']['components'] {
  const { currency_code, goods_subtotal, maximum_goods_exposure } = order.data.totals!;
  const tariff = tariffs[currency_code!] ?? refuse(409, 'DELIVERY_NOT_OFFERED');
  const { floor, required_stair_trips: trips, suitable_working_elevator: hasLift } = destination;
  const climbed = hasLift ? 0 : Math.max(0, floor - 1) * trips;
  const delivery = sum(times(tariff.place, String(order.data.venue_groups!.length)), times(tariff.kilometre, String(kilometres(order, destination))));
  const stair_fee = sum(times(tariff.floor, String(climbed)));
  return {
    currency: currency_code!,
    goods_subtotal_reference: goods_subtotal,
    goods_maximum_exposure: maximum_goods_exposure,
    delivery_service_amount: delivery,
    stair_fee,
    total_buyer_exposure: sum(maximum_goods_exposure!, delivery, stair_fee),
  };
}

type AboutOrder = Operation<'{order}'>;

/** The order that its buyer has on screen, as long as nobody has agreed on its delivery. */
function undelivered(request: AboutOrder): Order {
  const { body } = request;
  const order = ownOne(request, orders, request.at.order, 'order_unknown');
  current(body['context_generation'], order.context_generation);
  current(body['expected_order_revision'], order.current_revision);
  if (order.data.receipt_method === 'BUYER_PICKUP' || order.data.service_agreement) refuse(409, 'DELIVERY_QUOTE_NOT_DUE');
  return order;
}

const quotesOf = ({ the }: Pick<Operation, 'the'>, { id, current_revision }: Order): readonly ServiceQuote[] =>
  the(quotes)
    .filter(({ order }) => order === id)
    .map(({ order: _order, order_revision, ...quote }) => (order_revision === current_revision ? quote : { ...quote, validity_status: 'SUPERSEDED' }));

const path = '/orders/{order}/service-quotes' as const;

const isCount = (value: number): boolean => Number.isInteger(value) && value >= 0 && value <= 200;

/** What a delivery costs, and the buyer's word that it may. */
export const quoting = [
  read(path, request => quotesOf(request, ownOne(request, orders, request.at.order, 'order_unknown'))),

  post(path, request => {
    const { the, body } = request;
    const order = undelivered(request);
    const [last] = quotesOf(request, order);
    current(body['expected_service_generation'], last?.generation ?? 0);
    const destination = readable(QuotedDestination, body['destination']);
    const { floor, required_stair_trips: trips, lat, lon, city_id } = destination;
    const isPlace = [lat, lon].every(degrees => String(degrees).trim() !== '' && Math.abs(Number(degrees)) <= 180);
    if (!isPlace || !isCount(Math.abs(floor)) || !isCount(trips)) refuse(422, 'delivery_destination_invalid');
    if (!isProved(request)) refuse(409, 'BUYER_PHONE_VERIFICATION_REQUIRED');
    if (!hasSaved(request, destination)) refuse(409, 'DELIVERY_ADDRESS_CHANGED');
    if (city_id !== order.data.delivery?.city_id) refuse(409, 'DELIVERY_TO_ANOTHER_CITY');
    const quote = {
      id: randomUUID(),
      generation: (last?.generation ?? 0) + 1,
      validity_status: open,
      data: { truth: { destination }, components: componentsOf(order, destination) },
    };
    the(quotes).unshift({ ...quote, order: order.id, order_revision: order.current_revision });
    return quote;
  }),

  post(`${path}/accept`, request => {
    const { actor, body } = request;
    const order = undelivered(request);
    const quote = quotesOf(request, order).find(({ id }) => id === body['quote_id']) ?? refuse(404, 'quote_unknown');
    current(body['service_generation'], quote.generation);
    if (quote.validity_status !== open || body['consent'] !== true) refuse(409, 'QUOTE_NOT_CURRENT');
    const { components, truth } = quote.data;
    order.current_revision += 1;
    order.data = {
      ...order.data,
      service_agreement: {
        buyer_id: actor.id,
        consent: true,
        quote_id: quote.id,
        quote_revision: 1,
        accepted_at: new Date().toISOString(),
        quote: { components, truth },
      },
      totals: { ...order.data.totals, delivery_fee: components.delivery_service_amount },
    };
    return shownOrder(request, order);
  }),
];
