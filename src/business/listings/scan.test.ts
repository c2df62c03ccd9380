import { expect, test } from 'vitest';
import type { TolvarAPI } from '../../runtime/api';
import type { PendingIntent } from '../../runtime/runtime';
import { contentIn, type Editor, formOf, isUnsaved, write } from './editor';
import { type CatalogueScan, recordOf, resume } from './scan';
import { aPlace } from './testing';

const dill = { id: 'dill', name: 'Dill', unit: 'bunch' };

const offers = '/businesses/business/offers';

test.each<[Partial<PendingIntent>, boolean]>([
  [{ path: offers, body: { unit_price: '3' } }, true],
  [{ path: offers, body: { unit_price: '4' } }, false],
  [{ path: `${offers}/offer`, method: 'PUT' }, true],
  [{ path: `${offers}/another`, method: 'PUT' }, false],
  [{ path: `${offers}/offer/state` }, false],
])('the stored write %j says what the offer in hand is: %s', (facts, own) => {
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
  expect(isUnsaved(first)).toBe(false);

  const initial = recordOf(write(first, { unit_price: '5' }), aPlace, scanned);
  const again = await resume(catalogue(dill), aPlace, { ...scanned, initial });
  expect(formOf(again, 'en')).toMatchObject({ unit_price: '5', attributes: { Sort: 'Fresh' } });
  expect(isUnsaved(again)).toBe(true);
});

test.each([[[]], [[dill, dill]], [[{ ...dill, id: 'another' }]]])('a code that stands for %j can’t be offered', async found => {
  const scanned = resume(catalogue(...found), aPlace, scan({ productId: 'dill' }));
  await expect(scanned).rejects.toThrow('SCANNED_CANONICAL_PRODUCT_POINT_SCOPE_REQUIRED');
});
