/*
 * Pins how failures are sorted into kinds of trouble, which sentence a kind gets, and when a
 * screen must drop its data. The cases mix bare codes, errors carrying a response and plain
 * errors, since callers may pass any of them. Several rows fit more than one rule, so they also
 * fix the order of the rules.
 */
import { expect, test } from 'vitest';
import { accessLost, recoveryKind, recoveryMessage } from './recovery';

/**
 * Builds an error with the status and detail placed under `response`, the shape of a request the
 * server answered. Without `detail` only the status can decide the kind.
 */
const refused = (status: number, detail?: string) =>
  Object.assign(new Error('Request failed'), { response: { status, data: { detail } } });

// The two 403 rows and the two 409 rows show that a specific code beats its status, while
// 'ANY_CODE' leaves the decision to the status. The connection row ends in REQUIRED and still must
// not count as business.
test.each([
  ['TOLVAR_RESPONSE_STALE', 'revision'],
  ['TOLVAR_CONTEXT_INACTIVE', 'privacy'],
  ['TOLVAR_CONNECTION_RECONCILE_REQUIRED', 'connection'],
  ['TOLVAR_UNKNOWN_RESULT_RECONCILE_REQUIRED', 'unknown'],
  ['OFFER_NOT_ELIGIBLE', 'business'],
  ['CURRENT_SELLER_PAYMENT_RECIPIENT_REQUIRED', 'business'],
  [refused(401), 'auth'],
  [refused(403, 'ANY_CODE'), 'privacy'],
  [refused(403, 'CURRENT_CAMERA_PHOTO_ALREADY_USED_TAKE_NEW_PHOTO'), 'business'],
  [refused(409, 'ANY_CODE'), 'revision'],
  [refused(409, 'DIRECT_TRANSFER_POLICY_NOT_CONFIGURED'), 'business'],
  [refused(500, 'INTERNAL'), 'read'],
  [new Error('Network Error'), 'connection'],
])('%s is trouble of the kind %s', (failure, kind) => {
  // Strings and error objects go through the same call, so both input forms are covered.
  expect(recoveryKind(failure)).toBe(kind);
});

// Uses 'de' because no table has a German phrase.
test('a kind has its sentence, in English for a language outside the five', () => {
  expect(recoveryMessage('auth', 'de')).toBe('Sign in again to see your data.');
});

// A refusal by status loses access, but a paused context does not, whether it arrives as a string
// or as an error's message. A network error also leaves the data on screen.
test.each<[unknown, boolean]>([
  [refused(401), true],
  [refused(403), true],
  ['TOLVAR_CONTEXT_INACTIVE', false],
  [new Error('TOLVAR_CONTEXT_INACTIVE'), false],
  [new Error('Network Error'), false],
])('after %j the screen has to drop what it shows: %s', (failure, lost) => {
  // The paused rows would be true if the kind alone decided, since a bare
  // 'TOLVAR_CONTEXT_INACTIVE' is of the privacy kind.
  expect(accessLost(failure)).toBe(lost);
});
