// @vitest-environment node
import { expect, test } from 'vitest';
import type { TrustedRunner } from '../../src/runtime/records/runners';
import { people } from '../accounts';
import { demoPeople } from '../demo';
import { endpoints } from '../endpoints';
import { orders } from '../orders/portions';
import { find } from '../router';
import { World } from '../world';
import { tasks } from './tasks';
import { limitsOf } from './terms';

// The endpoint's handler is called directly, without a server, and each answer lists the buyer's
// trusted runners in sorted order.
test('a buyer trusts three runners at a market, and a fourth only in the place of one of them', async () => {
  const { the } = new World({ approveAfter: 0, hosts: [] });
  const order = the(orders).find(({ buyer_id }) => buyer_id === demoPeople.buyer.id)!;
  const [group] = order.data.venue_groups!;
  const limits = limitsOf(order, group!);
  // CLOSED with a driver counts as handed over. Without such a task for the same order and market,
  // adding the runner would be refused before the limit is reached.
  const done = { order, group: group!, limits, way: 'CHOSEN', isOpen: false, generation: 1, revision: 1, state: 'CLOSED', asked: [], passed: [], deadline: 0, finds: {} } as const;
  for (const driver of ['a', 'b', 'c', 'd']) the(tasks).push({ ...done, id: driver, driver });

  const zarina = the(people).open(the(people).byId(demoPeople.buyer.id)!, { installation_id: 'phone' }).answer.access_token;
  let key = 0;
  const add = async (runner: string, facts: object = {}) => {
    const path = `/karvo/trusted/${group!.venue_id}/${runner}`;
    const { known, at } = find(endpoints, 'POST', path)!;
    const headers = { authorization: `Bearer ${zarina}`, 'idempotency-key': String((key += 1)) };
    // Revision 0 fits a runner with no record yet. It still fits d on the third try, as the two
    // refused ones stored nothing for d.
    const body = { operation: 'ADD', expected_revision: 0, order_id: order.id, ...facts };
    const answer = await known.answer({ the, method: 'POST', path, at, query: {}, body, headers });
    return (answer as { relations: TrustedRunner[] }).relations.map(({ driver_id }) => driver_id).toSorted();
  };
  for (const runner of ['a', 'b']) await add(runner);
  expect(await add('c')).toEqual(['a', 'b', 'c']);
  await expect(add('d')).rejects.toThrow('TRUSTED_KARVO_LIMIT_REACHED');
  // b was added once and stands at revision 1, so 2 is refused and b stays trusted.
  await expect(add('d', { replace_driver_id: 'b', replace_revision: 2 })).rejects.toThrow();
  // b is removed before the count is taken: a and c are left, and d becomes the third.
  expect(await add('d', { replace_driver_id: 'b', replace_revision: 1 })).toEqual(['a', 'c', 'd']);
});
