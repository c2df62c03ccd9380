import { expect, test } from 'vitest';
import { emptyDraft, listingFacts, type OfferDraft, unsavedSince } from './draft';

const dill: OfferDraft = { ...emptyDraft, title: 'Dill', unit_price: '3.50', currency_code: 'TJS' };

test.each<[Partial<OfferDraft>, boolean]>([
  [{}, true],
  [{ unit_price: ' 12 ' }, true],
  [{ unit_price: '0.000001' }, true],
  [{ unit_price: '0' }, false],
  [{ unit_price: '0.00' }, false],
  [{ unit_price: '1.0000001' }, false],
  [{ unit_price: '12.' }, false],
  [{ unit_price: '12,5' }, false],
  [{ unit_price: '-1' }, false],
  [{ stock_quantity: '0' }, true],
  [{ stock_quantity: '1,5' }, false],
  [{ currency_code: 'tjs' }, false],
  [{ currency_code: 'TJSO' }, false],
  [{ title: '  ' }, false],
])('an offer with %o can be saved: %s', (facts, complete) => {
  const save = () => listingFacts({ ...dill, ...facts });
  if (complete) expect(save().unit_price).toBe((facts.unit_price ?? dill.unit_price).trim());
  else expect(save).toThrow('SELLER_LISTING_FIELDS_REQUIRED');
});

test('what is empty is sent as nothing, but a description as an empty text', () => {
  expect(listingFacts({ ...dill, title: ' Dill ' })).toMatchObject({
    reason: 'SELLER_EXPLICIT_LISTING_CONTENT',
    batch_reference: null,
    attributes: {},
    listing: { title: 'Dill', description: '', variant: null, pack_description: null, stock_quantity: null },
  });
});

test('what was written while it was saved is still to be saved', () => {
  const typed = { title: 'Dill ', unit_price: '4', attributes: { Sort: 'Fresh' } };
  expect(unsavedSince(typed, { ...dill, attributes: { Sort: 'Fresh' } })).toEqual({ unit_price: '4' });
});
