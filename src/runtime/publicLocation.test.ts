/*
 * Checks both halves of reading a public place: the text of a label, and the directory's answer
 * about it. Each table row holds an input and either the expected result or the error code. The
 * answers are made from one valid location with a single change laid over it, so that a refusal
 * can be traced to that change.
 */
import { expect, test } from 'vitest';
import { publicLocationCode, publicLocationResponse } from './publicLocation';

/**
 * Both ids hold letters, so that upper case makes a different text and the lowering of ids is
 * really tested.
 */
const market = 'a0000000-0000-4000-8000-00000000000a';
const other = 'b0000000-0000-4000-8000-00000000000b';

// The columns are the text, the expected market and the outcome. The prefix and the ids may come
// in either case, but the kind may not: 'zone' is refused although the pattern matches it.
test.each([
  [`zuna:map:1:ZONE:${market.toUpperCase()}:${other.toUpperCase()}`, undefined, { kind: 'ZONE', market, id: other }],
  [`ZUNA:MAP:1:MARKET:${market}:${market.toUpperCase()}`, market, { kind: 'MARKET', market, id: market }],
  [`ZUNA:MAP:1:zone:${market}:${other}`, undefined, 'PUBLIC_LOCATION_CODE_REQUIRED'],
  [` ZUNA:MAP:1:ZONE:${market}:${other}`, undefined, 'PUBLIC_LOCATION_CODE_REQUIRED'],
  [`ZUNA:MAP:1:ZONE:${market}`, undefined, 'PUBLIC_LOCATION_CODE_REQUIRED'],
  [`ZUNA:MAP:1:MARKET:${market}:${other}`, undefined, 'PUBLIC_LOCATION_EXACT_MARKET_REQUIRED'],
  [`ZUNA:MAP:1:LOCATION:${market}:${other}`, other, 'PUBLIC_LOCATION_EXACT_MARKET_REQUIRED'],
])('the label %s, read in market %s', (text, expected, outcome) => {
  if (typeof outcome === 'string') expect(() => publicLocationCode(text, expected)).toThrow(outcome);
  else expect(publicLocationCode(text, expected)).toEqual(outcome);
});

const code = { kind: 'LOCATION', market, id: other } as const;
const location = {
  market_id: market,
  object_id: other,
  object_type: 'LOCATION',
  directory_revision: 1,
  server_as_of: '2026-01-02T03:04:05Z',
  name: 'Gate 2',
  authorizes_membership: false,
  authorizes_arrival: false,
  authorizes_handoff: false,
  authorizes_payment: false,
  stock_changed: false,
  feature: { id: other },
};
const answer = (change: object) => ({
  status: 'PUBLIC_LOCATION_GUIDANCE_ONLY',
  mutation_performed: false,
  location: { ...location, ...change },
});
/**
 * Pads address_text until the whole location as JSON has the given length: the JSON with an empty
 * address is measured first, and the letters make up the difference. This puts the two rows below
 * exactly on the limit and one past it.
 */
const fill = (length: number) => 'x'.repeat(length - JSON.stringify({ ...location, address_text: '' }).length);

// A claim must be denied outright, so leaving authorizes_payment undefined is refused just like
// true. Private keys are found at any depth and in any case, as Business_Id two levels down shows.
test.each([
  ['the place itself', {}, undefined],
  ['the longest', { address_text: fill(32768) }, undefined],
  ['one letter more', { address_text: fill(32769) }, 'PUBLIC_LOCATION_RESPONSE_PRIVATE_DATA'],
  ['a private key within', { feature: { id: other, owner: { Business_Id: 1 } } }, 'PUBLIC_LOCATION_RESPONSE_PRIVATE_DATA'],
  ['a change of stock within', { feature: { id: other, stock_changed: true } }, 'PUBLIC_LOCATION_RESPONSE_PRIVATE_DATA'],
  ['a claim', { authorizes_payment: undefined }, 'PUBLIC_LOCATION_RESPONSE_SCOPE_CHANGED'],
  ['another place', { feature: { id: market } }, 'PUBLIC_LOCATION_RESPONSE_SCOPE_CHANGED'],
  ['no directory', { directory_revision: 0 }, 'PUBLIC_LOCATION_RESPONSE_SCOPE_CHANGED'],
])('an answer with %s', (_what, change, code_) => {
  if (code_) expect(() => publicLocationResponse(answer(change), code)).toThrow(code_);
  else expect(publicLocationResponse(answer(change), code).name).toBe('Gate 2');
});

test('a market has no place of its own on its map', () => {
  const whole = { object_id: market, object_type: 'MARKET' };
  const asked = { kind: 'MARKET', market, id: market } as const;
  expect(publicLocationResponse(answer({ ...whole, geometry: null }), asked).name).toBe('Gate 2');
  // Here geometry is missing rather than null, and that is not enough: a market's answer has to
  // say null itself.
  expect(() => publicLocationResponse(answer(whole), asked)).toThrow('PUBLIC_LOCATION_RESPONSE_SCOPE_CHANGED');
});
