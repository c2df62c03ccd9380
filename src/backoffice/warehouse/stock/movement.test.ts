/*
 * Checks when a movement can be confirmed and what is then sent for it. The cases start from one
 * complete move and lay a few changed fields over it, so each result can be traced to those
 * fields.
 */
import { expect, it, test } from 'vitest';
import { isWhole, itemOf, type Movement, originOf } from './movement';

/**
 * The capital letter matters: isWhole lowercases the id before checking it, while originOf sends
 * it as written.
 */
const id = 'A0000000-0000-4000-8000-000000000001';
const shelf = { id: 'shelf', kind: 'BIN', published_revision: 3, status: 'PUBLISHED' };
const move: Movement = {
  kind: 'MOVE',
  sku: { id: 'dill' },
  lot: undefined,
  unit: 'bunch',
  quantity: '2',
  from: { id: 'cellar' },
  to: shelf,
  sourceState: 'AVAILABLE',
  destinationState: 'AVAILABLE',
  returnOperation: '',
  inspectionReason: '',
  sourceReference: '',
  manualReview: '',
};
/**
 * The spaces around the id show that it is trimmed both when checked and when sent.
 */
const back = { kind: 'RETURN', returnOperation: ` ${id} `, destinationState: 'RETURNS' } as const;
/**
 * The reason has 11 characters, one more than an inspection needs.
 */
const inspect = { ...back, kind: 'RETURN_INSPECT', sourceState: 'RETURNS', destinationState: 'AVAILABLE', inspectionReason: 'Looks fine.' } as const;
const everything = () => true;

// The sliced reason is " Fine, ok.", ten characters with its leading space but nine once trimmed,
// so it fails only because the length is taken after trimming.
it.each<[string, Partial<Movement>, boolean]>([
  ['a move', {}, true],
  ['a move from nowhere', { from: undefined }, false],
  ['a move into a draft', { to: { ...shelf, published_revision: 0 } }, false],
  ['a move into the archive', { to: { ...shelf, status: 'ARCHIVED' } }, false],
  ['a loss to nowhere', { kind: 'WASTE', to: undefined }, true],
  ['a receipt from nowhere', { kind: 'RECEIVE', from: undefined }, true],
  ['a return', { ...back, from: undefined }, true],
  ['a return of nothing known', { ...back, returnOperation: 'yesterday' }, false],
  ['a return into the shop', { ...back, destinationState: 'AVAILABLE' }, false],
  ['an inspection', inspect, true],
  ['an inspection of nine letters', { ...inspect, inspectionReason: ' Fine, ok. '.slice(0, 10) }, false],
  ['an inspection that moves nothing', { ...inspect, from: shelf }, false],
  ['an inspection into the returns', { ...inspect, to: { ...shelf, kind: 'RETURNS' } }, false],
])('%s can be confirmed: %s', (_name, change, whole) => {
  // All rights are granted here, so only the changed fields can decide.
  expect(isWhole({ ...move, ...change }, everything)).toBe(whole);
});

it('needs the right of its kind', () => {
  // The move is complete, but its kind asks for inventory_move, and a right to receive doesn't
  // stand in for it.
  expect(isWhole(move, right => right === 'inventory_receive')).toBe(false);
});

test('what a kind doesn’t need isn’t sent, but for the revision of a chosen place', () => {
  // The shelf is still chosen although a loss has no destination: its id is withheld, its revision
  // 3 is not.
  expect(itemOf({ ...move, kind: 'WASTE' })).toMatchObject({ destination_location_id: null, destination_revision: 3, lot_id: null });
  expect(itemOf({ ...move, ...back })).toMatchObject({ source_location_id: null, source_state: 'AVAILABLE' });
  // An empty source reference adds no key, and only a return names an operation, so nothing is
  // left.
  expect(originOf(move)).toEqual({});
  expect(originOf({ ...move, ...back })).toEqual({ return_operation_id: id });
});
