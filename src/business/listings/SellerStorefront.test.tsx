import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { anOwner } from '../../testing/AtWork';
import type { GrantScope } from '../../runtime/records';
import type { PendingIntent } from '../../runtime/runtime';
import { deferred } from '../../testing/deferred';
import { InBusiness } from '../../testing/business';
import { aHelpersGrant } from '../../testing/records';
import { OwnerContext } from '../../ui/hooks/useOwner';
import { FrameScrollContext } from '../../ui/page/Viewport';
import type { SellerOffer } from '../../runtime/records/offers';
import { type LeaveGuard, SellerStorefront } from './SellerStorefront';
import type { CatalogueScan } from './scan';
import { aPlace } from './testing';

const picked = deferred<{ base64: string; type: string }>();
vi.mock('../../platform/imageLibrary', () => ({
  imageLibrary: { permission: async () => 'granted' },
  pickImage: () => picked.promise,
}));

const dill: SellerOffer = {
  id: 'dill',
  business_id: 'business',
  trading_point_id: 'point',
  status: 'UNPUBLISHED',
  current_revision: 1,
  data: { listing: { title: 'Dill' }, unit_price: '3.50', currency_code: 'TJS', availability: 'AVAILABLE' },
  current_policy: { id: 'dill', name: 'Dill', unit: 'bunch' },
};
const helper = aHelpersGrant('PHOTO_DRAFT');
const sale: PendingIntent = {
  key: 'sale',
  method: 'POST',
  path: '/businesses/business/sales',
  body: {},
  state: 'UNKNOWN',
  scope: { actor: 'me', context: 'SELLER' },
};
const refused = (status: number) => Object.assign(new Error('refused'), { response: { status, data: {} } });

/** A storefront whose core service answers what a test says; `look` reads it again, perhaps under other rights. */
async function storefront(grantScope?: GrantScope) {
  const api = {
    sellerOffers: vi.fn(async () => [dill]),
    sellerOffer: vi.fn(async () => dill),
    sellerPreview: vi.fn(async () => ({ ...dill, revision: 1 })),
    sellerSubscription: vi.fn(async () => ({ state: 'ACTIVE', current_published_card_count: 1 })),
    courierPickingPermission: async () => ({ business_id: 'business', point_id: 'point', allowed: false, revision: 1, schema_ready: true }),
    catalog: async () => [dill.current_policy],
    supplementalPhoto: vi.fn(async () => null),
    updateOffer: vi.fn(async () => null),
    duplicateOffer: vi.fn(async () => ({ ...dill, id: 'copy' })),
    pending: vi.fn(async (): Promise<PendingIntent | null> => null),
    reconcile: vi.fn(async (_again: boolean) => null),
  };
  const owner = anOwner(api);
  const guard: { ask?: LeaveGuard | null } = {};
  const register = (ask: LeaveGuard | null) => void (guard.ask = ask);
  const toTop = vi.fn();
  const view = render(null);
  let revision = 0;
  const look = (grant = grantScope, active = true, scan?: CatalogueScan) =>
    act(async () => {
      revision += 1;
      view.rerender(
        <OwnerContext value={owner}>
          <InBusiness>
            <FrameScrollContext value={toTop}>
              <SellerStorefront
                place={aPlace}
                actor="ann"
                grantScope={grant}
                session={{ active, revision }}
                registerLeaveGuard={register}
                scan={scan}
              />
            </FrameScrollContext>
          </InBusiness>
        </OwnerContext>,
      );
    });
  await look();
  return { api, look, toTop, mayLeave: () => act(async () => guard.ask?.()) };
}

const press = (name: string | RegExp) => act(async () => void fireEvent.click(screen.getByRole('button', { name })));
const changed = 'Access changed. Check your account or select an allowed business.';

test('a list that holds an offer of another point is refused whole, and what was there stays', async () => {
  const { api, look } = await storefront();
  api.sellerOffers.mockResolvedValue([dill, { ...dill, id: 'mint', trading_point_id: 'another' }]);
  await look();
  screen.getByText('Details changed. Get current data before acting.');
  expect(screen.getAllByText('Dill')).toHaveLength(1);
});

test('who turns to another page is told that it is on its way, and why it doesn’t come', async () => {
  const { api, look } = await storefront();
  api.sellerOffers.mockResolvedValue(Array.from({ length: 20 }, (_, index) => ({ ...dill, id: `dill ${index}` })));
  await look();
  const page = deferred<SellerOffer[]>();
  api.sellerOffers.mockReturnValue(page.promise);
  await press('tolvar.more');
  screen.getByText('tolvar.loading');
  await act(async () => page.reject(refused(503)));
  screen.getByText('Could not update details.');
});

test('who has written something is asked to stay, and a lost right clears it until offers can be read again', async () => {
  const { api, look, mayLeave } = await storefront();
  expect(await mayLeave()).toBe(true);
  await press(/Dill/);
  fireEvent.change(screen.getByRole('textbox', { name: 'tolvar.price' }), { target: { value: '4' } });
  expect(await mayLeave()).toBe(false);
  fireEvent.change(screen.getByRole('textbox', { name: 'tolvar.price' }), { target: { value: '3.50' } });
  expect(await mayLeave()).toBe(true);

  api.sellerOffers.mockRejectedValue(refused(403));
  await look(helper);
  screen.getByText(changed);
  expect(screen.queryByRole('textbox')).toBeNull();
  api.sellerOffers.mockResolvedValue([dill]);
  await look(helper);
  screen.getByText('Dill');
  expect(await mayLeave()).toBe(true);
});

test('who is asked to stay, and then can’t save, is told why', async () => {
  const { mayLeave } = await storefront();
  await press(/Dill/);
  fireEvent.change(screen.getByRole('textbox', { name: 'tolvar.price' }), { target: { value: '0' } });
  await mayLeave();
  expect(screen.queryByText('tolvar.blockerReview')).toBeNull();
  await press('tolvar.saveOffer');
  screen.getByText('tolvar.blockerReview');
});

test('what was saved is told until something else is written', async () => {
  await storefront();
  await press(/Dill/);
  const price = screen.getByRole('textbox', { name: 'tolvar.price' });
  fireEvent.change(price, { target: { value: '4' } });
  await press('tolvar.saveOffer');
  screen.getByText('Dill: recorded.');
  fireEvent.change(price, { target: { value: '5' } });
  expect(screen.queryByText('Dill: recorded.')).toBeNull();
});

test('whoever copies an offer is told that it is the copy which is open now', async () => {
  const { api } = await storefront();
  await press(/Dill/);
  await press('Create copy');
  expect(api.duplicateOffer).toHaveBeenCalledTimes(1);
  screen.getByText('Copy: recorded.');
});

test('a right that ends while an offer is open closes it', async () => {
  const { api } = await storefront();
  api.sellerOffer.mockRejectedValue(refused(403));
  api.sellerOffers.mockRejectedValue(refused(403));
  await press(/Dill/);
  screen.getByText(changed);
});

test('while an offer is being opened the page says so', async () => {
  const { api } = await storefront();
  api.sellerOffer.mockReturnValue(new Promise(() => {}));
  await press(/Dill/);
  screen.getByText('tolvar.loading');
});

test('a helper does what was granted, and reads nothing of the point’s subscription', async () => {
  const { api } = await storefront(helper);
  expect(screen.getByRole('button', { name: 'Add product' }).ariaDisabled).toBe('true');
  expect(api.sellerSubscription).not.toHaveBeenCalled();
  await press(/Dill/);
  expect(screen.queryByRole('button', { name: 'Publish' })).toBeNull();
  expect(screen.getByRole('button', { name: 'Create copy' }).ariaDisabled).toBe('true');
});

test('why an offer couldn’t be opened is no longer said over what the seller looks at next', async () => {
  const { api } = await storefront();
  api.sellerOffer.mockRejectedValueOnce(refused(503));
  await press(/Dill/);
  screen.getByText('Could not update details.');
  await press('Drafts');
  expect(screen.queryByText('Could not update details.')).toBeNull();
  expect(api.sellerOffers.mock.lastCall).toMatchObject(['business', { status: 'UNPUBLISHED' }]);
});

test('a phone call before the marketplace’s view of an offer is read changes nothing about it', async () => {
  const { api } = await storefront();
  api.sellerOffer.mockResolvedValue({ ...dill, checklist: { freshness: { PHOTO: 'CURRENT' } } });
  api.sellerPreview.mockRejectedValue(new Error('TOLVAR_RESPONSE_STALE'));
  await press(/Dill/);
  screen.getByText('tolvar.state.CURRENT');
  expect(screen.queryByText('Details changed. Get current data before acting.')).toBeNull();
});

test('a write of another page that never arrived can be sent again here, where it bars everything else', async () => {
  const { api, look, mayLeave } = await storefront();
  api.pending.mockResolvedValue(sale);
  await look();
  expect(await mayLeave()).toBe(true);
  api.reconcile.mockImplementation(async again => {
    if (!again) throw new Error('LIFECYCLE_ORIGINAL_RESULT_NOT_FOUND_RETRY_AVAILABLE');
    api.pending.mockResolvedValue(null);
    return null;
  });
  await press('tolvar.reconcile');
  await press('Retry original command');
  expect(screen.getByRole('button', { name: 'Add product' }).ariaDisabled).not.toBe('true');
  screen.getByText('Sale: recorded.');
});

test('nobody is asked to check a write that is still on its way', async () => {
  const { api, look } = await storefront();
  api.pending.mockResolvedValue({ ...sale, isUnderWay: true });
  await look();
  screen.getByText('Your last action is still being sent.');
  expect(screen.queryByRole('button', { name: 'tolvar.reconcile' })).toBeNull();
  expect(screen.getByRole('button', { name: 'Add product' }).ariaDisabled).toBe('true');
});

test('who adds a product by name is shown the categories, at the top of the page, and may turn back', async () => {
  const { toTop, mayLeave } = await storefront();
  await press('Add product');
  expect(toTop).not.toHaveBeenCalled();
  await press('Add by name');
  expect(toTop).toHaveBeenCalled();
  expect(await mayLeave()).toBe(true);
});

test('a new product that was discarded doesn’t come back with the next one', async () => {
  await storefront();
  await press('Add product');
  fireEvent.click(screen.getByRole('radio', { name: /Dill/ }));
  fireEvent.change(screen.getByRole('textbox', { name: 'tolvar.price' }), { target: { value: '4' } });
  await press('tolvar.store.discard');
  await press('Add product');
  expect(screen.queryByDisplayValue('4')).toBeNull();
});

test('what is made of a scanned row doesn’t take up another new product', async () => {
  const { look } = await storefront();
  await press('Add product');
  fireEvent.click(screen.getByRole('radio', { name: /Dill/ }));
  fireEvent.change(screen.getByRole('textbox', { name: 'tolvar.price' }), { target: { value: '4' } });
  await look(undefined, true, { key: 'row', productId: 'dill', onDraft: async () => undefined });
  await press('tolvar.store.backListings');
  await press('Add product');
  expect(screen.queryByDisplayValue('4')).toBeNull();
});

test('each change that somebody else has saved is shown before it is replaced', async () => {
  const { api } = await storefront();
  await press(/Dill/);
  fireEvent.change(screen.getByRole('textbox', { name: 'tolvar.price' }), { target: { value: '4' } });
  fireEvent.click(screen.getByRole('combobox', { name: /^Availability/ }));
  await press('tolvar.state.UNAVAILABLE');
  fireEvent.click(screen.getByRole('combobox', { name: /^tolvar.store.pack/ }));
  await press('Bag');
  const listing = { ...dill.data.listing, pack_description: 'Коробка' };
  for (const [unit_price, current_revision] of [['5', 2], ['6', 3]] as const) {
    api.updateOffer.mockRejectedValueOnce(refused(409));
    api.sellerOffer.mockResolvedValue({ ...dill, current_revision, data: { ...dill.data, listing, unit_price, availability: 'SOLD_OUT' } });
    await press('tolvar.saveOffer');
    screen.getByText(`${unit_price} (saved now) · 4 (yours)`);
    screen.getByText('tolvar.state.SOLD_OUT (saved now) · tolvar.state.UNAVAILABLE (yours)');
    screen.getByText('Box (saved now) · Bag (yours)');
    await press('Keep my edits over the latest data');
  }
});

test('a photo that was chosen while the app was away is added on its return', async () => {
  const { api, look } = await storefront();
  api.sellerOffer.mockResolvedValue({ ...dill, current_policy: { ...dill.current_policy!, supplemental_photo_limit: 1 } });
  await press(/Dill/);
  await press('More photos');
  await look(undefined, false);
  picked.resolve({ base64: 'QUJD', type: 'image/png' });
  await act(async () => new Promise(resolve => setTimeout(resolve, 20)));
  expect(api.supplementalPhoto).not.toHaveBeenCalled();
  await look();
  await act(async () => new Promise(resolve => setTimeout(resolve, 20)));
  expect(api.supplementalPhoto).toHaveBeenCalledOnce();
});
