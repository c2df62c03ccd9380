/*
 * Checks how failures are sorted and worded: the code for a screen, the short record of a failed
 * read, whether a write was refused for good, and whether an answer came at all. The tables feed
 * plain objects to these functions, so nothing is sent.
 */
import { describe, expect, test } from 'vitest';
import { errorCode } from './errorCode';
import { isConnectionFailure, isDefiniteRefusal, safeReadFailure } from './failure';

/**
 * Has a `request` as well as a `response`, so a refusal can be told from a lost connection only by
 * its answer.
 */
const refused = (status: number, data?: unknown, headers = {}) =>
  Object.assign(new Error('Request failed'), { request: {}, response: { status, data, headers } });
/**
 * Written out, not imported, so that a changed `unclearFailure` fails here.
 */
const unclear = 'TOLVAR_CONNECTION_RECONCILE_REQUIRED';

describe('the code that a screen shows', () => {
  // The 121 letters are one more than a server code may have. A thrown text has no `message`, so
  // even one that looks like a code stays unclear.
  test.each([
    [refused(409, { detail: 'OFFER_NOT_ELIGIBLE' }), 'OFFER_NOT_ELIGIBLE'],
    [refused(409, { detail: { code: 'INVENTORY_SOLD_OUT' } }), 'INVENTORY_SOLD_OUT'],
    [refused(409, { detail: 'idempotency_in_progress' }), 'idempotency_in_progress'],
    [refused(422, { detail: 'Not a code.' }), unclear],
    [refused(422, { detail: 'A'.repeat(121) }), unclear],
    [Object.assign(refused(409, { detail: 'THEIRS' }), { message: 'TOLVAR_OURS' }), 'THEIRS'],
    [new Error('TOLVAR_RESPONSE_STALE'), 'TOLVAR_RESPONSE_STALE'],
    [new Error('TOLVAR_2'), unclear],
    [new Error('MANAGEMENT_ORIGINAL_RESULT_UNRESOLVED'), 'MANAGEMENT_ORIGINAL_RESULT_UNRESOLVED'],
    [new Error('SALE_ORIGINAL_RESULT_UNRESOLVED'), unclear],
    [undefined, unclear],
    ['TOLVAR_THROWN_TEXT', unclear],
  ])('%s', (failure, code) => expect(errorCode(failure)).toBe(code));
});

describe('a read failure in safe words', () => {
  const id = 'ABCDEF01-2345-4678-9abc-def012345678';
  // `NOCODE` has no underscore and is turned down, yet `TOLVAR_OURS` doesn't replace it: the
  // server's word was already chosen. Status 600 lies outside 100 to 599 and becomes null.
  test.each([
    [refused(404, { detail: 'not_found' }, { 'x-request-id': id }), ['not_found', 404, id]],
    [refused(500, { detail: 'broken' }, { 'x-correlation-id': 'no-id' }), [unclear, 500, null]],
    [Object.assign(refused(409, { detail: 'NOCODE' }), { message: 'TOLVAR_OURS' }), [unclear, 409, null]],
    [refused(600, { detail: { code: 'A_2' } }), [unclear, null, null]],
    [new Error('TOLVAR_RESPONSE_STALE'), ['TOLVAR_RESPONSE_STALE', null, null]],
    [new Error('BUSINESS_SESSION_INVALID'), [unclear, null, null]],
  ])('%s', (failure, [code, status, request_id]) =>
    expect(safeReadFailure(failure)).toEqual({ code, status, request_id }),
  );
});

// In the last row `detail` is no idempotency code, so the search must go on to `code`.
test.each([
  [400, {}, true],
  [409, { detail: 'STOCK_CHANGED' }, true],
  [408, {}, false],
  [429, {}, false],
  [500, {}, false],
  [409, { detail: 'idempotency_in_progress' }, false],
  [409, { detail: { code: 'idempotency_in_progress' } }, false],
  [409, { error: { code: 'idempotency_key_reuse_conflict' } }, false],
  [409, { code: 'cannot_replay_response' }, false],
  [409, { detail: 'Try again later.', code: 'idempotency_in_progress' }, false],
])('%i %j refuses a write for good: %s', (status, data, definite) =>
  expect(isDefiniteRefusal(refused(status, data))).toBe(definite),
);

test('a connection failure is one without an answer', () => {
  const failures = [{ code: 'ECONNABORTED' }, { request: {} }, refused(500), new Error('TOLVAR_RESPONSE_STALE')];
  expect(failures.map(isConnectionFailure)).toEqual([true, true, false, false]);
});
