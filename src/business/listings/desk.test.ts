import { expect, test, vi } from 'vitest';
import type { TolvarAPI } from '../../runtime/api';
import type { PendingIntent } from '../../runtime/runtime';
import { offerDesk } from './desk';
import { choose, type Editor, formOf, isOwnWrite, isUnsaved, newOffer, write } from './editor';
import type { SellerOffer } from './offer';
import type { OfferPlace } from './place';
import { type CatalogueScan, recordOf, resume } from './scan';

const business = {
  id: 'business',
  name: 'Bahor Greens',
  owner_user_id: 'owner',
  verification_status: 'APPROVED',
  country_code: 'TJ',
  city_id: 'city',
  current_revision: 1,
};
const place: OfferPlace = {
  business,
  point: 'point',
  draftMarket: null,
  market: 'market',
  country: 'TJ',
  city: 'city',
  label: 'Row 4',
};
const dill = { id: 'dill', name: 'Dill', unit: 'bunch' };

/** A core service that knows one offer. */
function service(refuse: readonly (keyof TolvarAPI)[] = []) {
  let offer: SellerOffer | undefined;
  const failing = new Set(refuse);
  const answer = <Value>(name: keyof TolvarAPI, value: () => Value) => {
    if (failing.delete(name)) throw new Error('lost');
    return Promise.resolve(value());
  };
  const keep = (body: object) => {
    const { trading_point_id = 'point', expected_revision = 0, ...data } = body as SellerOffer['data'] & Record<string, unknown>;
    const current_revision = Number(expected_revision) + 1;
    offer = { id: 'offer', business_id: 'business', trading_point_id: String(trading_point_id), status: 'UNPUBLISHED', current_revision, data };
    return offer;
  };
  const api = {
    createOffer: vi.fn(async (_business: string, body: object) => answer('createOffer', () => keep(body))),
    updateOffer: vi.fn(async (_business: string, _offer: string, body: object) => answer('updateOffer', () => keep(body))),
    sellerOffer: async () => answer('sellerOffer', () => offer!),
    sellerPreview: async () => answer('sellerPreview', () => ({ ...offer!, revision: offer!.current_revision })),
  };
  return { ...api, api: api as Partial<TolvarAPI> as TolvarAPI };
}

function atWork(first: Editor) {
  let shown: Editor | undefined = first;
  const desk = offerDesk(place, first, editor => void (shown = editor));
  return { ...desk, shown: () => shown!, form: () => formOf(shown!, 'en') };
}

const priced = write(choose(newOffer, { product: dill }, 'TJS'), { unit_price: '3' });

test('an offer that was created, but not read since, is never created again', async () => {
  const { api, createOffer, updateOffer } = service(['sellerOffer']);
  const desk = atWork(priced);
  expect(await desk.save(api, desk.form())).toBe(false);
  desk.change(editor => write(editor, { unit_price: '4' }));
  expect(await desk.save(api, desk.form())).toBe(true);
  expect([createOffer.mock.calls.length, updateOffer.mock.calls.length]).toEqual([1, 0]);
  expect([desk.form().unit_price, isUnsaved(desk.shown())]).toEqual(['4', true]);
  await desk.save(api, desk.form());
  expect(updateOffer.mock.calls[0]![2]).toMatchObject({ expected_revision: 1, unit_price: '4' });
  expect(isUnsaved(desk.shown())).toBe(false);
});

test('nothing leaves before the scan has kept what is sent', async () => {
  const { api, createOffer } = service();
  const desk = atWork(priced);
  desk.keepWith(async () => {
    throw new Error('SCAN_DRAFT_SCOPE_CHANGED');
  });
  await expect(desk.save(api, desk.form())).rejects.toThrow('SCAN_DRAFT_SCOPE_CHANGED');
  expect(createOffer).not.toHaveBeenCalled();
});

const offers = '/businesses/business/offers';

test.each<[Partial<PendingIntent> | null, boolean]>([
  [{ path: offers, body: { unit_price: '3' } }, true],
  [{ path: offers, body: { unit_price: '4' } }, false],
  [{ path: `${offers}/offer/state` }, true],
  [{ path: `${offers}/offer`, method: 'PUT' }, true],
  [{ path: `${offers}/offer/duplicate` }, false],
  [{ path: `${offers}/another/state` }, false],
  [null, false],
])('the stored write %j belongs to the scanned offer: %s', (intent, own) => {
  const editor: Editor = { id: 'offer', typed: {}, create_body: { unit_price: '3' } };
  const scope = { actor: 'me', context: 'SELLER' } as const;
  const stored = intent && { key: 'key', method: 'POST', body: {}, state: 'UNKNOWN', scope, path: '', ...intent } as const;
  expect(isOwnWrite(editor, place, stored)).toBe(own);
});

const scan = (facts: Partial<CatalogueScan>): CatalogueScan => ({ key: 'row', onDraft: async () => undefined, ...facts });
const catalogue = (...products: object[]) => ({ catalog: async () => products }) as Partial<TolvarAPI> as TolvarAPI;

test('a scanned product starts a clean offer, and is taken up where it was left', async () => {
  const scanned = scan({ productId: 'dill', attributes: { Sort: 'Fresh' } });
  const first = await resume(catalogue(dill), place, scanned);
  expect(formOf(first, 'en')).toMatchObject({ title: 'Dill', attributes: { Sort: 'Fresh' } });
  expect(isUnsaved(first)).toBe(false);

  const initial = recordOf(write(first, { unit_price: '5' }), place, scanned);
  const again = await resume(catalogue(dill), place, { ...scanned, initial });
  expect(formOf(again, 'en')).toMatchObject({ unit_price: '5', attributes: { Sort: 'Fresh' } });
  expect(isUnsaved(again)).toBe(true);
});

test.each([[[]], [[dill, dill]], [[{ ...dill, id: 'another' }]]])('a code that stands for %j can’t be offered', async found => {
  const scanned = resume(catalogue(...found), place, scan({ productId: 'dill' }));
  await expect(scanned).rejects.toThrow('SCANNED_CANONICAL_PRODUCT_POINT_SCOPE_REQUIRED');
});
