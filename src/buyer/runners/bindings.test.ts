/*
 * Checks what may be sent to runners and when a buyer needs one, by calling the binding and unit
 * functions directly. The fixtures describe one order and one group that agree with each other,
 * and each case overrides the few fields it is about. Refusals are checked by their error codes,
 * so renaming a code breaks these tests.
 */
import { expect, test } from 'vitest';
import type { Order, VenueGroup } from '../../runtime/records/orders';
import type { RunnerDispatchPreview, RunnerSelection } from '../../runtime/records/runners';
import { candidateBinding, dispatchBinding, selectionBinding } from './bindings';
import { isOpen, lacksRunner, mayHaveRunner, needsRunner, taskOf } from './units';

const group = { id: 'group', venue_id: 'venue', revision: 4 } as VenueGroup;
const order = { id: 'order', current_revision: 7, context_generation: 2, data: {} } as Order;
/**
 * These are the six fields that isFor compares, each equal to its counterpart in the order and
 * group above.
 */
const about = { order_id: 'order', order_revision: 7, context_generation: 2, group_id: 'group', group_revision: 4, venue_id: 'venue' };
const limits = { maximum_find_reward_exposure: '5.00', compensation_terms: { fee_policy_revision: 3, maximum_fee: '10.00', currency: 'TJS' } };
/**
 * The goods revision is 5 while the order stands at 7, so a mix-up of the two shows in the
 * request.
 */
const selection = { ...about, ...limits, goods_revision: 5, driver_id: 'runner', expected_generation: 1, can_select: true } as RunnerSelection;
const preview = { ...about, ...limits, goods_revision: 5, request_token: 'token' } as RunnerDispatchPreview;

test('what goes out is bound to the goods as sellers know them, and to the limits that were shown', () => {
  // The fee's policy revision and maximum must come back under their request names, with the
  // acknowledgement added by the binding.
  const agreed = { compensation_policy_revision: 3, maximum_karvo_fee: '10.00', acknowledge_karvo_fee: true, maximum_find_reward_exposure: '5.00' };
  expect(selectionBinding(order, group, selection, true)).toMatchObject({ ...agreed, order_revision: 5, driver_id: 'runner', expected_generation: 1 });
  const send = (wish: object) => dispatchBinding(order, group, preview, true, { orAnybody: true, ...wish });
  expect(send({})).toMatchObject({ ...agreed, order_revision: 5, mode: 'GENERAL', driver_id: null, request_token: 'token' });
  // With neither wish the mode is GENERAL, as checked above. Being first makes it COMPETITIVE, and
  // a named runner makes it TRUSTED.
  expect([send({ isFirst: true }).mode, send({ runner: 'one' }).mode]).toEqual(['COMPETITIVE', 'TRUSTED']);
});

// Each row changes a single field of otherwise matching terms, such as order revision 6 against 7.
test.each([
  ['another revision of the order', { order_revision: 6 }],
  ['another revision of its group', { group_revision: 3 }],
  ['another order', { order_id: 'other' }],
  ['another market', { venue_id: 'other' }],
  ['an earlier shopping context', { context_generation: 1 }],
])('terms for %s are never sent', (_what, other) => {
  // Consent is true and the runner can be selected, so only the changed field can cause the
  // refusal.
  expect(() => selectionBinding(order, group, { ...selection, ...other }, true)).toThrow('TOLVAR_KARVO_SELECTION_PREVIEW_STALE');
  expect(() => dispatchBinding(order, group, { ...preview, ...other }, true, { orAnybody: true })).toThrow('EXACT_DISPATCH_PREVIEW_REQUIRED');
});

test('nothing is bought without consent, or by whoever had the task before', () => {
  const task = { id: 'task', order_id: 'order', state: 'ACCEPTED', assignment_generation: 2 };
  const candidate = { id: 'found', revision: 3, data: { state: 'AWAITING_BUYER_DECISION', assignment_generation: 2 } };
  // Overrides go to the task alone, so the candidate keeps generation 2 and goes on waiting for a
  // decision.
  const decide = (isApproved: boolean, consent: boolean, other = {}) => candidateBinding(order, { ...task, ...other }, candidate, isApproved, consent);
  // A decline passes without consent and is sent with approval set to false.
  expect(decide(false, false)).toMatchObject({ candidate_revision: 3, assignment_generation: 2, approve_exact_successor_terms: false });
  const stale = 'TOLVAR_KARVO_CANDIDATE_DECISION_STALE';
  expect(() => decide(true, false)).toThrow(stale);
  // The task has moved on to generation 3 while the find belongs to generation 2, so even a
  // consenting buyer can't approve it.
  expect(() => decide(true, true, { assignment_generation: 3 })).toThrow(stale);
  expect(() => decide(true, true, { state: 'CONSOLIDATED_READY' })).toThrow(stale);
});

test('two branches of one market have a runner each, and sellers’ goods that are delivered need none', () => {
  const [one, two] = ['one', 'two'].map(id => ({ id: `task ${id}`, venue_group_id: 'group', work_scope_id: id }));
  const both = { ...order, karvo_groups: [one!, two!] };
  const unit = (id: string) => ({ group, branch: { id } });
  // Without a branch the search is for the group's own id as scope. Both tasks have a branch as
  // their scope, so neither matches.
  expect([taskOf(both, unit('two'))?.id, taskOf(both, { group })?.id]).toEqual(['task two', undefined]);
  // No source type is given, which counts as a registered seller's goods.
  const sold = { id: 'line', snapshot: { market_id: 'venue' }, quantity: { requested_quantity: '1' } };
  const found = { ...sold, snapshot: { market_id: 'venue', source_type: 'FIND_FOR_ME' } };
  const of = (data: object, facts?: object) => needsRunner({ ...order, ...facts, data }, group);
  expect([of({ lines: [sold] }), of({ lines: [sold, found] }), of({ lines: [sold], receipt_method: 'BUYER_PICKUP' })]).toEqual([false, true, true]);
  // An empty list of stalls is enough to mean that the buyer collects from the sellers, because
  // only its presence is tested.
  expect(of({ lines: [sold], receipt_method: 'BUYER_PICKUP' }, { buyer_pickup: { stalls: [] } })).toBe(false);
});

// The received goods still have a line, a market and no courier, so only orderBucket can turn that
// row to false. The courier's row fails on its assignment_reference.
test.each([
  ['waits at a stall', { receipt_method: 'BUYER_PICKUP' }, {}, true],
  ['was received there', { receipt_method: 'BUYER_PICKUP' }, { buyer_pickup: { all_groups_received: true } }, false],
  ['has no courier yet', {}, {}, true],
  ['is fetched by a courier', {}, { assignment_reference: { id: 'a', generation: 1 } }, false],
])('whether somebody can be sent for what %s', (_what, data, facts, isPossible) => {
  // The market id must equal the group's venue_id, or the group would have no lines and
  // mayHaveRunner would be false in every row.
  const sold = { id: 'line', snapshot: { market_id: 'venue' }, quantity: { requested_quantity: '1' } };
  const placed: Order = { ...order, ...facts, data: { lines: [sold], ...data } };
  // Somebody can be sent either because a runner is needed and the task is open, or because one
  // may go all the same.
  expect((needsRunner(placed, group) && isOpen(placed, undefined)) || mayHaveRunner(placed, group)).toBe(isPossible);
});

const pickup = { receipt_method: 'BUYER_PICKUP' };

// An OFFERED task isn't open, so a runner is already on the way to being found. An EXPIRED one is
// open again and counts as nobody sent. With no tasks at all, every() is true, so sought goods
// lack a runner.
test.each([
  ['goods that have to be found', { lines: [{ snapshot: { market_id: 'venue', source_type: 'FIND_FOR_ME' } }] }, {}, true],
  ['goods for which somebody is being looked for', pickup, { karvo_groups: [{ venue_group_id: 'group', state: 'OFFERED' }] }, false],
  ['goods for which nobody was found', pickup, { karvo_groups: [{ venue_group_id: 'group', state: 'EXPIRED' }] }, true],
  ['goods that their buyer takes at the stalls', pickup, { buyer_pickup: { stalls: [] } }, false],
  ['goods that their buyer pays to the sellers, of an order that names no stalls', { ...pickup, settlement: { family: 'C' } }, {}, true],
])('whether a buyer still has to send somebody for %s', (_what, data, facts, isMissing) => {
  expect(lacksRunner({ ...order, data, ...facts } as unknown as Order, group)).toBe(isMissing);
});
