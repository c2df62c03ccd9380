import { randomUUID } from 'node:crypto';
import type { AccessChange } from '../../src/runtime/records/delivery';
import { minus, sum } from '../books/money';
import { stairsFor } from '../quotes/tariff';
import { refuse } from '../router';
import type { Trip } from './trip';

/** Minutes that a courier waits for it. */
const timeToDecide = 10;

const isCount = (value: unknown): value is number => Number.isInteger(value) && Number(value) >= 0 && Number(value) <= 200;

const componentsOf = ({ order }: Trip) => order.data.service_agreement!.quote!.components!;

/** What is due for the way itself: it changes with the stairs, unless it is paid. */
const serviceOf = ({ dues }: Trip) => dues.find(({ kind, state }) => kind === 'SERVICE' && state === 'AWAITING_TRANSFER') ?? refuse(409, 'delivery_state_changed');

export function observeAccess(trip: Trip, floor: unknown, trips: unknown): void {
  if (!isCount(floor) || !isCount(trips)) return refuse(422, 'body_invalid');
  serviceOf(trip);
  const { currency, delivery_service_amount } = componentsOf(trip);
  trip.access = {
    id: randomUUID(),
    observed: { floor, required_stair_trips: trips },
    amounts: { paid_stair_fee: stairsFor(trip.order, floor, trips), ground_level_stair_fee: '0.00', delivery_service_unchanged: delivery_service_amount, currency },
    deadline: Date.now() + timeToDecide * 60_000,
  };
}

/** Whether the courier waits for a decision. Without one in time, they give the goods away below. */
export const isAsking = ({ access }: Trip): boolean => access !== undefined && !access.choice && Date.now() < access.deadline;

export function decideAccess(trip: Trip, id: unknown, choice: unknown): void {
  const { access } = trip;
  if (access?.id !== id || !isAsking(trip)) return refuse(409, 'delivery_state_changed');
  if (choice !== 'GROUND_LEVEL' && choice !== 'PAID_STAIRS') return refuse(422, 'body_invalid');
  const { order } = trip;
  const due = serviceOf(trip);
  const components = componentsOf(trip);
  const stair_fee = choice === 'PAID_STAIRS' ? access!.amounts.paid_stair_fee! : access!.amounts.ground_level_stair_fee!;
  const more = sum(stair_fee, minus(components.stair_fee ?? '0'));
  access!.choice = choice;
  trip.dues = trip.dues.map(each => (each === due ? { ...due, amount: sum(due.amount, more), revision: due.revision + 1 } : each));
  const quote = { ...order.data.service_agreement!.quote, components: { ...components, stair_fee, total_buyer_exposure: sum(components.total_buyer_exposure!, more) } };
  order.data = { ...order.data, service_agreement: { ...order.data.service_agreement, quote } };
}

export const shownAccess = ({ access }: Trip): AccessChange | null =>
  access
    ? {
        id: access.id,
        observed_access: access.observed,
        amounts: access.amounts,
        payer_decision_deadline: new Date(access.deadline).toISOString(),
        work_state: access.choice ? 'ACCEPTED' : 'AWAITING',
        payer_choice: access.choice,
      }
    : null;
