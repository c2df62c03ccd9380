/*
 * Reckons what the delivery of an order costs and takes the buyer's word for it. Quotes lie in one
 * shared list, each with the order revision and the lines that it was reckoned for. Whenever they
 * are read, quotesOf compares both with the order as it stands and shows those that no longer fit
 * as SUPERSEDED, without touching what is stored. Asking again makes the next generation;
 * accepting needs a quote that still fits and raises the order's revision.
 */
import { randomUUID } from 'node:crypto';
import type { BasketLine } from '../../src/runtime/records/baskets';
import { isPickup } from '../../src/runtime/records/orders';
import { QuotedDestination, type ServiceQuote } from '../../src/runtime/records/quotes';
import { isCarried } from '../handoff/goods';
import { current, type Operation, post, read, readable } from '../operation';
import type { Order } from '../orders/order';
import { shownOrder } from '../orders/buyers';
import { orderIn } from '../orders/portions';
import { hasSaved, isProved } from '../person/facts';
import { doorOf } from '../person/homes';
import { askAgain, isConsented, isForOther } from '../recipients/roles';
import { linesLeft } from '../refusals/cases';
import { refuse } from '../router';
import { feesLimit } from '../runners/settlement';
import type { Reach } from '../world';
import { acceptQuote, componentsOf } from './tariff';

type Quote = ServiceQuote & { readonly order: string; readonly order_revision: number; /** The lines that it was reckoned for. */ readonly goods: string };

/** The latest first. */
const quotes = (): Quote[] => [];

/**
 * Every new quote starts with this status, and accepting asks for exactly this one.
 */
const open = 'CURRENT_UNACCEPTED_REVALIDATION_REQUIRED';

type AboutOrder = Operation<'{order}'>;

/** The order that its buyer has on screen, as long as nobody has agreed on its delivery. */
function undelivered(request: AboutOrder): Order {
  const { body } = request;
  const order = orderIn(request, request.at.order);
  current(body['context_generation'], order.context_generation);
  current(body['expected_order_revision'], order.current_revision);
  // A refusal ends the request, here and below, so what follows can rely on the check. Pickups
  // have nothing to deliver, and an agreement is made once.
  if (isPickup(order) || order.data.service_agreement) refuse(409, 'DELIVERY_QUOTE_NOT_DUE');
  return order;
}

/**
 * The ids are joined in the order of the lines, so a line that drops out gives another text.
 */
const namesOf = (lines: readonly BasketLine[]): string => String(lines.map(({ id }) => id));

/** What sellers turn down afterwards isn't fetched any more: the price is reckoned anew. */
export function quotesOf(reach: Reach, about: Order): readonly ServiceQuote[] {
  const left = namesOf(linesLeft(reach, about));
  return reach
    .the(quotes)
    .filter(({ order }) => order === about.id)
    .map(({ order: _order, order_revision, goods, ...quote }) =>
      order_revision === about.current_revision && goods === left ? quote : { ...quote, validity_status: 'SUPERSEDED' },
    );
}

const path = '/orders/{order}/service-quotes' as const;

const isCount = (value: number): boolean => Number.isInteger(value) && value >= 0 && value <= 200;

/** What a delivery costs, and the buyer's word that it may. */
export const quoting = [
  read(path, request => quotesOf(request, orderIn(request, request.at.order))),

  post(path, request => {
    const { the, body } = request;
    const order = undelivered(request);
    // The newest comes first. It counts even when superseded, so generations go on rising: with
    // none the buyer names 0 and gets 1.
    const [last] = quotesOf(request, order);
    current(body['expected_service_generation'], last?.generation ?? 0);
    const asked = readable(QuotedDestination, body['destination'], 'delivery_destination_invalid');
    const { floor, required_stair_trips: trips, city_id } = asked;
    // Floors may lie below the ground, so only their distance counts: -2 passes, while -201 and
    // 1.5 don't. Stair trips can't be negative.
    if (!isCount(Math.abs(floor)) || !isCount(trips)) refuse(422, 'delivery_destination_invalid');
    if (!isProved(request)) refuse(409, 'BUYER_PHONE_VERIFICATION_REQUIRED');
    if (!hasSaved(request, asked)) refuse(409, 'DELIVERY_ADDRESS_CHANGED');
    if (city_id !== order.data.delivery?.city_id) refuse(409, 'DELIVERY_TO_ANOTHER_CITY');
    // The address itself says where it is.
    const { lat, lon } = doorOf(asked);
    // Coordinates that were sent along are overwritten, so the price rests on the address.
    const destination = { ...asked, lat, lon };
    const left = linesLeft(request, order);
    // If sellers have turned down every line, there is nothing left to carry.
    if (!left.length) refuse(409, 'DELIVERY_QUOTE_NOT_DUE');
    const quote = {
      id: randomUUID(),
      generation: (last?.generation ?? 0) + 1,
      validity_status: open,
      data: { truth: { destination }, components: componentsOf(order, destination, left, feesLimit(request, order)) },
    };
    // Put in front, because the first quote of an order is taken for its latest. The added fields
    // are what quotesOf compares, and it leaves them out of its answers.
    the(quotes).unshift({ ...quote, order: order.id, order_revision: order.current_revision, goods: namesOf(left) });
    return quote;
  }),

  post(`${path}/accept`, request => {
    const { body } = request;
    const order = undelivered(request);
    // Looked up through quotesOf and not in the stored list, so the status is judged as of now and
    // quotes of other orders aren't found.
    const quote = quotesOf(request, order).find(({ id }) => id === body['quote_id']) ?? refuse(404, 'quote_unknown');
    current(body['service_generation'], quote.generation);
    // The consent is tied to the id of the quote: one given to an earlier quote doesn't cover a
    // new price.
    if (!isConsented(request, order, `QUOTE:${quote.id}`)) refuse(409, 'RECIPIENT_PAYER_SERVICE_QUOTE_CONSENT_REQUIRED');
    if (quote.validity_status !== open || body['consent'] !== true) refuse(409, 'QUOTE_NOT_CURRENT');
    // The quote may lead to another address than the order. If somebody else receives goods that
    // are already on their way, that is refused before anything changes; otherwise the recipient
    // is asked again.
    if (quote.data.truth!.destination!.address !== order.data.delivery?.address) {
      // Asked again, its recipient may decline.
      if (isForOther(order) && isCarried(request, order)) refuse(409, 'DELIVERY_ADDRESS_AGREED');
      askAgain(request, order);
    }
    // All refusals lie above, so a refused acceptance leaves the revision alone. Raising it also
    // makes the stored quotes of this order read as SUPERSEDED, since they hold the earlier one.
    order.current_revision += 1;
    acceptQuote(order, quote);
    return shownOrder(request, order);
  }),
];
