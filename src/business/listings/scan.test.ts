/*
 * Follows a scanned row from its first resume through an edit and its stored record back into an
 * editor, and checks how stored writes are matched to that editor. The catalogue is a stub that
 * returns fixed rows, so the tests turn on what the editor makes of them: name, currency,
 * attributes and what counts as unsaved.
 */
import { expect, test } from 'vitest';
import type { TolvarAPI } from '../../runtime/api';
import type { PendingIntent } from '../../runtime/runtime';
import { contentIn, type Editor, formOf, isUnsaved, write } from './editor';
import type { SellerOffer } from '../../runtime/records/offers';
import { type CatalogueScan, recordOf, resume } from './scan';
import { aPlace } from './testing';

const dill = { id: 'dill', name: 'Dill', unit: 'bunch' };

const offers = '/businesses/business/offers';

// A create is recognised by an equal body, a revision by the offer's id in its path. The last row
// is a POST to a longer path and matches neither.
test.each<[Partial<PendingIntent>, boolean]>([
  [{ path: offers, body: { unit_price: '3' } }, true],
  [{ path: offers, body: { unit_price: '4' } }, false],
  [{ path: `${offers}/offer`, method: 'PUT' }, true],
  [{ path: `${offers}/another`, method: 'PUT' }, false],
  [{ path: `${offers}/offer/state` }, false],
])('the stored write %j says what the offer in hand is: %s', (facts, own) => {
  // It has both an id and a sent body, so either way of matching could apply to each row.
  const editor: Editor = { id: 'offer', typed: {}, create_body: { unit_price: '3' } };
  const scope = { actor: 'me', context: 'SELLER' } as const;
  const intent: PendingIntent = { key: 'key', method: 'POST', body: {}, state: 'UNKNOWN', scope, path: '', ...facts };
  expect(contentIn(intent, editor, aPlace)).toBe(own ? intent.body : undefined);
});

const scan = (facts: Partial<CatalogueScan>): CatalogueScan => ({ key: 'row', onDraft: async () => undefined, ...facts });
const catalogue = (...products: object[]) => ({ catalog: async () => products }) as Partial<TolvarAPI> as TolvarAPI;

test('a scanned product starts a clean offer, and is taken up where it was left', async () => {
  const scanned = scan({ productId: 'dill', attributes: { Sort: 'Fresh' } });
  const first = await resume(catalogue(dill), aPlace, scanned);
  expect(formOf(first, 'en')).toMatchObject({ title: 'Dill', attributes: { Sort: 'Fresh' } });
  // Attributes from the scan belong to the untouched form, not to what was typed, so a fresh scan
  // has nothing to lose.
  expect(isUnsaved(first)).toBe(false);

  // The record has no offer id yet, so resuming reads the product again and lays the typed price
  // over it. The attributes come from the scan once more, as the draft holds only the price.
  const initial = recordOf(write(first, { unit_price: '5' }), aPlace, scanned);
  const again = await resume(catalogue(dill), aPlace, { ...scanned, initial });
  expect(formOf(again, 'en')).toMatchObject({ unit_price: '5', attributes: { Sort: 'Fresh' } });
  expect(isUnsaved(again)).toBe(true);
});

/**
 * Only the category names a currency here, so TJS can't have come from the product.
 */
const priced = {
  catalog: async (kind: string) => (kind === 'categories' ? [{ id: 'greens', currency_code: 'TJS' }] : [dill]),
} as Partial<TolvarAPI> as TolvarAPI;

test('a scanned product without a currency takes the catalogue’s', async () => {
  const scanned = await resume(priced, aPlace, scan({ productId: 'dill' }));
  expect(formOf(scanned, 'en').currency_code).toBe('TJS');
});

test('a name that nobody typed is shown in the seller’s language, and sent as the catalogue’s own', () => {
  const rule = { ...dill, names: { ru: 'Укроп' } };
  const data = { listing: {}, unit_price: '3', currency_code: 'TJS', availability: 'AVAILABLE' } as const;
  const editor = (title: string): Editor => {
    const offer = { id: 'offer', current_policy: rule, data: { ...data, listing: { title } } } as Partial<SellerOffer> as SellerOffer;
    return { id: 'offer', offer, typed: { unit_price: '4' } };
  };
  // Each title is read twice, for the screen in Russian and as it is sent. An empty title and one
  // equal to the catalogue's own name both count as untyped; `Fresh dill` is the seller's and
  // stays in both.
  const titles = ['', 'Dill', 'Fresh dill'].map(title => [formOf(editor(title), 'ru').title, formOf(editor(title)).title]);
  expect(titles).toEqual([['Укроп', 'Dill'], ['Укроп', 'Dill'], ['Fresh dill', 'Fresh dill']]);
  // Without a main name, a translated one is used even where no language is given.
  expect(formOf({ product: { ...rule, name: null }, typed: {} }).title).toBe('Укроп');
});

// None, two of the same id, or one of another id: the code has to lead to exactly one product, the
// one asked for.
test.each([[[]], [[dill, dill]], [[{ ...dill, id: 'another' }]]])('a code that stands for %j can’t be offered', async found => {
  const scanned = resume(catalogue(...found), aPlace, scan({ productId: 'dill' }));
  await expect(scanned).rejects.toThrow('SCANNED_CANONICAL_PRODUCT_POINT_SCOPE_REQUIRED');
});
