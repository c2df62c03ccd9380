import type { Order } from '../../src/runtime/records/orders';
import type { RunnerDispatchPreview } from '../../src/runtime/records/runners';
import { demoPoints } from '../demo';
import { demoId } from '../market/goods';
import { demoMarkets } from '../market/places';
import { type Added, orderAll, soldAt } from '../orders/prepare';
import type { Person } from '../talk';
import { toWhoeverIsFirst } from './choice';

const { id: source_venue_id, revision: source_venue_revision } = demoMarkets.keldora;
const sought = (goods: string, facts: object): Added => [
  'sourced-lines',
  { source_venue_id, source_venue_revision, product_id: demoId(`product ${goods}`), requested_quantity: '1', ...facts },
];
const walnuts = sought('Walnuts', { source_type: 'FIND_FOR_ME', maximum_unit_price: '60', requirements: { description: 'Shelled' } });
const found = (goods: string) => sought(goods, { source_type: 'KARVO_OBSERVED', observation_id: demoId(`find ${source_venue_id} ${goods}`), source_revision: 1 });

const pickup = { settlement_family: 'B', receipt_method: 'BUYER_PICKUP' };
const ready = [[demoPoints.greensFront, 'dill'], [demoPoints.bakery, 'flatbread']] as const;

/** Somebody orders dill of one stall, flatbread of another, walnuts that have to be found, and perhaps something that a runner saw, to pick all of it up if nothing else is agreed. */
export const orderToCollect = (person: Person, agreement: object = pickup, wanted: readonly (typeof ready)[number][] = ready, seen?: string) =>
  orderAll(person, [...wanted.map(([point, goods]) => soldAt(point, goods)), walnuts, ...(seen ? [found(seen)] : [])], agreement);

/** A buyer has whoever is first collect all of an order. */
export async function sendRunners(person: Person, id: string): Promise<void> {
  const { data } = (await person.read(`/orders/${id}`)).data as unknown as Order;
  for (const group of data.venue_groups!) {
    const path = `/orders/${id}/venue-groups/${group.id}/karvo-dispatch`;
    const preview = (await person.read(`${path}/preview`)).data as unknown as RunnerDispatchPreview;
    await person.write('POST', path, toWhoeverIsFirst(preview));
  }
}
