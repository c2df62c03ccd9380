/*
 * Checks both steps of adding a source: binding it to basket and venue, then building the line
 * from it. The first table goes through the three source types, the second through the refusals by
 * their codes. Most refusals alter one thing in the shared fixtures, so the code can be traced to
 * that change.
 */
import { expect, test } from 'vitest';
import { browseSource, sourceAdd } from './browseSource';

/**
 * The empty country makes the bound source fall back on the venue's 'TJ'. The browse generation of
 * 0 shows that zero counts as present.
 */
const basket = {
  context_generation: 3,
  current_revision: 7,
  country_code: '',
  data: { composition: 'MULTI_VENUE_V2', browse_venue_id: 'v', browse_generation: 0 },
};
const venue = { venue_id: 'v', venue_revision: 2, country_code: 'TJ', city_id: 'c' };
const source = { id: 's', revision: 5, product_id: 'p' };
/**
 * What the lines of all three types have in common. Revision 7 is the basket's at the time of
 * binding.
 */
const line = {
  reason: 'DEVICE_APP_DIRECT_READY',
  context_generation: 3,
  expected_revision: 7,
  browse_generation: 0,
  requested_quantity: '2',
  source_venue_id: 'v',
  source_venue_revision: 2,
};
const find = { description: ' red rice ', maximum: ' 12.50', currency: 'TJS' };

// The seller's line is expected without a source_type, while the other two name theirs.
test.each([
  ['REGISTERED_SELLER', { offer_id: 's', offer_revision: 5 }],
  [
    'KARVO_OBSERVED',
    { source_type: 'KARVO_OBSERVED', product_id: 'p', observation_id: 's', source_revision: 5 },
  ],
  [
    'FIND_FOR_ME',
    {
      source_type: 'FIND_FOR_ME',
      product_id: 'p',
      maximum_unit_price: ' 12.50',
      currency_code: 'TJS',
      requirements: {
        description: 'red rice',
        attributes: {},
        substitution: 'NO_SUBSTITUTION_WITHOUT_EXPLICIT_BUYER_SUCCESSOR_APPROVAL',
      },
    },
  ],
] as const)('a source of type %s is added as it was chosen', (type, fields) => {
  const bound = browseSource(basket, venue, source, type);
  expect(bound).toMatchObject({ country_code: 'TJ', city_id: 'c', product_id: 'p' });
  // The basket's revision may move on: the server judges it.
  expect(sourceAdd({ ...basket, current_revision: 9 }, bound, '2', find)).toEqual({ ...line, ...fields });
});

const moved = 'TOLVAR_DISCOVERY_CONTEXT_CHANGED';

// Each case is a function, so that the error arises inside the expectation. In the case of
// browsing that went on, the source is bound at generation 0 and added at 1.
test.each<[string, () => unknown, string]>([
  [
    'a basket of one venue',
    () => browseSource({ ...basket, data: { ...basket.data, composition: 'ONE' } }, venue, source, 'KARVO_OBSERVED'),
    moved,
  ],
  ['another venue', () => browseSource(basket, { ...venue, venue_id: 'w' }, source, 'KARVO_OBSERVED'), moved],
  [
    'a venue without a revision',
    () => browseSource(basket, { venue_id: 'v' }, source, 'KARVO_OBSERVED'),
    'TOLVAR_CURRENT_BINDING_REQUIRED',
  ],
  [
    'browsing that went on',
    () =>
      sourceAdd(
        { ...basket, data: { ...basket.data, browse_generation: 1 } },
        browseSource(basket, venue, source, 'KARVO_OBSERVED'),
        '2',
      ),
    moved,
  ],
  [
    'a blank description',
    () => sourceAdd(basket, browseSource(basket, venue, source, 'FIND_FOR_ME'), '2', { ...find, description: '  ' }),
    'TOLVAR_FIND_REQUIREMENTS_REQUIRED',
  ],
])('%s is refused', (_case, choose, code) => {
  // A string given to toThrow has to occur in the error's message.
  expect(choose).toThrow(code);
});
