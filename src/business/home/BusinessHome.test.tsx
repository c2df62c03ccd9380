/*
 * Opens the home of a business against a fake api and checks what a person sees, presses and
 * causes to be read. Before each test fresh answers and a territory with a chosen city are laid
 * out; a test changes what it needs and then calls openHome, which renders the providers and waits
 * for the first reads. News of the connection is sent in through `report`, which exists only after
 * the home has bound its sync. Most labels are looked up by their bare keys.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Fragment } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import type { TolvarAPI } from '../../runtime/api';
import { BusinessCountrySelection } from '../../runtime/businessCountry';
import type { BusinessSync, BusinessSyncState } from '../../runtime/businessSync';
import type { Owner } from '../../runtime/owner';
import { anOwner, AtWork } from '../../testing/AtWork';
import { InBusiness } from '../../testing/business';
import { deferred } from '../../testing/deferred';
import { aContext } from '../../testing/records';
import { BusinessCountryProvider } from '../../ui/hooks/businessCountry';
import { BusinessHome } from './BusinessHome';

/**
 * Version 3 is what the sync test counts from: news of the same version asks for nothing new,
 * version 4 does.
 */
const context = aContext({ name: 'Ann’s shop', version: 3, permissions: ['inventory_view'] });
/**
 * An error in the form of a failed response, with a status and a detail, so that it is told from a
 * network error that has no response.
 */
const refused = Object.assign(new Error('refused'), {
  response: { status: 403, data: { detail: 'business_membership_inactive' } },
});

const watch = vi.fn(() => () => undefined);
const onOpen = vi.fn();
let api: { [Name in keyof TolvarAPI]?: ReturnType<typeof vi.fn> };
let currentUser: Owner['currentUser'];
let territory: BusinessCountrySelection;
/**
 * Set by the fake sync when the home binds to it, so it can be called only after openHome with a
 * business.
 */
let report: (state: BusinessSyncState['state'], version?: number) => void;

/**
 * Waits on a real timer inside act, so that answers that have already resolved are drawn before
 * the test looks. Zero is enough for those; news needs the longer time below.
 */
const settle = (time = 0) => act(async () => void (await new Promise(resolve => setTimeout(resolve, time))));
/** News gathers for a moment before it is read. */
const gathered = 250;

/**
 * InBusiness gives the business look; Fragment adds nothing and so leaves the plain one.
 */
async function openHome(business?: string, Look: typeof InBusiness | typeof Fragment = InBusiness) {
  const sync: Partial<BusinessSync> = {
    // Keeps the listener in place of opening a connection. A report without a version repeats the
    // one the home already knows, so it changes the state alone.
    bind: (_scope, known, tell) => {
      report = (state, version = known) => act(() => tell({ state, version, asOf: null }));
      return () => undefined;
    },
    resume() {},
  };
  // currentUser and territory are handed over here, so a test sets them before it opens the home.
  // The mocks of the api can still be given other answers later.
  const owner = anOwner(api, { businessSync: sync as BusinessSync, currentUser, watchProtocol: watch });
  render(
    <Look>
      <BusinessCountryProvider owner={owner} selection={territory}>
        <AtWork owner={owner} business={business}>
          <BusinessHome onOpen={onOpen} />
        </AtWork>
      </BusinessCountryProvider>
    </Look>,
  );
  await settle();
}

/**
 * Counts matches and gives 0 for none, so that presence and absence can be compared in one
 * expectation.
 */
const texts = (pattern: RegExp) => screen.queryAllByText(pattern).length;

beforeEach(() => {
  // This mock outlives the single test, and one test counts its calls.
  watch.mockClear();
  currentUser = async () => ({ id: 'ann', role: 'passenger' });
  // Country first, then city: the tests begin with a complete territory, without which the
  // businesses would not be read.
  territory = new BusinessCountrySelection(() => 1);
  territory.select('TJ');
  territory.selectCity('dushanbe');
  // The answers of a person who has no business. The revoked membership matters only where the
  // context of the shop is refused.
  const answers = {
    pending: null,
    reconcile: null,
    workOffers: [],
    businesses: [],
    memberships: [{ user_id: 'ann', business_id: 'shop', status: 'REVOKED' }],
    onboardingCountries: [{ country_code: 'TJ' }, { country_code: 'UZ' }],
    onboardingCities: { country_code: 'TJ', items: [{ id: 'dushanbe', country_code: 'TJ' }] },
    operationsContext: context,
    portions: [],
    points: [],
  };
  // New mocks for each test: an answer replaced in one can't reach the next.
  api = Object.fromEntries(Object.entries(answers).map(([name, answer]) => [name, vi.fn(async () => answer)]));
});

test('nobody is told that they have no business before their businesses were read', async () => {
  // Fails the first read only. The failure has to be told, and the missing list must not pass for
  // an empty one.
  api.businesses?.mockRejectedValueOnce(new Error('Network Error'));
  await openHome();
  expect([texts(/^scan\.noBusiness$/), texts(/^Could not update details/)]).toEqual([0, 1]);
});

test('the menu is there once it is known whose it is, and stays open', async () => {
  // Holds the answer about the person back, so that the home can be seen before and after it is
  // known who is at work.
  const user = deferred<{ id: string; role: string }>();
  currentUser = () => user.promise;
  await openHome();
  expect(screen.queryByRole('button', { name: 'Additional actions' })).toBeNull();
  await act(async () => user.resolve({ id: 'ann', role: 'passenger' }));
  fireEvent.click(screen.getByRole('button', { name: 'Additional actions' }));
  // Opened too early the menu would close again once the person is known; after one more wait it
  // must still be expanded.
  await settle();
  screen.getByRole('button', { name: 'Additional actions', expanded: true });
});

test('nobody waits for their businesses whose session the server has ended', async () => {
  // A 401 from the first question about the person: the home must end in a problem and not in
  // loading without end.
  currentUser = async () => Promise.reject(Object.assign(new Error('refused'), { response: { status: 401 } }));
  await openHome();
  expect([texts(/^tolvar\.loading$/), texts(/^Could not update details/)]).toEqual([0, 1]);
});

test('orders that could not be read are not said to be on their way', async () => {
  // Orders are shown only to those with fulfillment_manage; without it the failed read would not
  // come into play.
  api.operationsContext?.mockResolvedValue({ ...context, permissions: ['fulfillment_manage'] });
  api.portions?.mockRejectedValue(new Error('Network Error'));
  await openHome('shop');
  expect([texts(/^tolvar\.loading$/), texts(/^Could not update details/)]).toEqual([0, 1]);
});

test('the order on view is opened by a press on it, however far it is', async () => {
  api.operationsContext?.mockResolvedValue({ ...context, permissions: ['fulfillment_manage'] });
  api.portions?.mockResolvedValue([{ id: 'part', order_id: 'A-7', business_id: 'shop', trading_point_id: 'front', fulfillment_state: 'PREPARING' }]);
  await openHome('shop');
  fireEvent.click(screen.getByRole('button', { name: /A-7/ }));
  // The row's id becomes the portion and its trading_point_id the point, as openOrder maps them.
  expect(onOpen).toHaveBeenCalledWith({ name: 'orders', portion: 'part', point: 'front' });
});

test('whoever chooses a point finds all of them, a page at a time', async () => {
  api.operationsContext?.mockResolvedValue({ ...context, permissions: ['points_view'] });
  // Twenty points fill a page of 20, so a further page is offered; its read has to begin at offset
  // 20.
  api.points?.mockResolvedValue(Array.from({ length: 20 }, (_, at) => ({ id: `p${at}`, label: `Stall ${at}`, market_id: 'm' })));
  await openHome('shop');
  // hidden: true also finds buttons that are outside the accessibility tree, such as those in a
  // folded part.
  fireEvent.click(screen.getByRole('button', { name: 'biz.chooseBusiness', hidden: true }));
  fireEvent.click(screen.getByRole('button', { name: 'tolvar.more' }));
  await settle();
  expect(api.points).toHaveBeenLastCalledWith('shop', { limit: 20, offset: 20 });
});

test('a person without a business is told where one is made, and can go there', async () => {
  await openHome();
  expect(texts(/^scan\.noBusiness$/)).toBe(1);
  expect(screen.getByRole('button', { name: 'ops.business' }).getAttribute('aria-disabled')).not.toBe('true');
});

test('businesses wait until the city is chosen where they are looked for', async () => {
  // A newly selected country has no city yet, which is enough to hold back both the businesses and
  // the offers of work.
  territory.select('UZ');
  await openHome();
  expect([api.businesses?.mock.calls.length, api.workOffers?.mock.calls.length]).toEqual([0, 0]);
});

test('a person whose membership was revoked learns why the business is gone', async () => {
  // The refused context meets the REVOKED membership from the setup: the reason is told, and the
  // name of the shop is nowhere on view.
  api.operationsContext?.mockRejectedValue(refused);
  await openHome('shop');
  expect([texts(/Access revoked/), texts(/not accessible/), texts(/Ann’s shop/)]).toEqual([1, 1, 0]);
});

test('rights that ended are asked for again, once at a time, and taken away by a refusal only', async () => {
  // Every read gives a new object with the same content, so the counts below don't rest on getting
  // the identical object back.
  api.operationsContext?.mockImplementation(async () => ({ ...context }));
  await openHome('shop');
  const reads = () => api.operationsContext?.mock.calls.length;
  // The known version, 3, is reported again: the context read at the start is still good and the
  // count stays at 1.
  report('CURRENT');
  await settle(gathered);
  expect(reads()).toBe(1);
  report('CURRENT', 4);
  await settle(gathered);
  expect(reads()).toBe(2);
  // DENIED leads to a question, not to a loss: the context is read a third time, and as that read
  // succeeds the shop stays.
  report('DENIED');
  await settle(gathered);
  expect([reads(), texts(/Ann’s shop/) > 0]).toEqual([3, true]);
  // The same refusal repeated asks nothing more, or a lasting DENIED would read without end.
  report('DENIED');
  await settle(gathered);
  expect(reads()).toBe(3);
});

test('the line to the server is opened once, for a person who is known', async () => {
  await openHome('shop');
  expect(watch).toHaveBeenCalledTimes(1);
});

test('changes are taken in without a word, and a lost connection is told until they are', async () => {
  await openHome('shop');
  // The order matters: UPDATING is silent at first, but after OFFLINE the lost connection stays on
  // view until CURRENT, which gives [0, 1] twice.
  const said = (['UPDATING', 'OFFLINE', 'UPDATING', 'CURRENT'] as const).map(state => {
    report(state);
    return [texts(/^Updating$/), texts(/^No connection/)];
  });
  expect(said).toEqual([[0, 0], [0, 1], [0, 1], [0, 0]]);
});

test('a chosen country keeps its name while the countries are read, and its cities are said to be on their way', async () => {
  // Promises that never settle keep both reads loading. The name Uzbekistan then has to come from
  // the chosen code alone.
  api.onboardingCountries?.mockReturnValue(new Promise(() => undefined));
  api.onboardingCities?.mockReturnValue(new Promise(() => undefined));
  territory.select('UZ');
  await openHome();
  screen.getByRole('combobox', { name: 'Country: Uzbekistan' });
  screen.getByRole('combobox', { name: 'City: tolvar.loading' });
});

test('the country stays while a write is open, and the write can be settled there', async () => {
  await openHome();
  // Set after the opening, so the write turns up only when the country is pressed; TJ must then
  // stay.
  api.pending?.mockResolvedValue({ key: 'write' });
  fireEvent.click(screen.getByRole('combobox', { name: /^Country: /, hidden: true }));
  fireEvent.click(screen.getByRole('button', { name: 'Uzbekistan', hidden: true }));
  await settle();
  expect([territory.snapshot().country, texts(/Reconcile the pending action/)]).toEqual(['TJ', 1]);
  // The first attempt leaves the write unresolved, which brings up the retry. The two calls differ
  // in their argument: false first, true for the retry.
  api.reconcile?.mockRejectedValueOnce(new Error('SALE_ORIGINAL_RESULT_UNRESOLVED'));
  fireEvent.click(screen.getByRole('button', { name: 'tolvar.reconcile', hidden: true }));
  await settle();
  // The write has to be gone before the retry is pressed, for the notice to disappear after it.
  api.pending?.mockResolvedValue(null);
  fireEvent.click(screen.getByRole('button', { name: 'Retry original command', hidden: true }));
  await settle();
  expect([api.reconcile?.mock.calls, texts(/Reconcile the pending action/)]).toEqual([[[false], [true]], 0]);
});

test('a search for a city can be changed while its answer is missing', async () => {
  const page = { country_code: 'TJ', items: [{ id: 'dushanbe', country_code: 'TJ' }], next_after: 'dushanbe' };
  // The first page has a cursor, and every read after it fails. With no answer there is no next
  // page, so only the `after` in use keeps the search there.
  api.onboardingCities?.mockResolvedValueOnce(page).mockRejectedValue(new Error('Network Error'));
  await openHome();
  fireEvent.change(screen.getByRole('textbox', { name: 'City', hidden: true }), { target: { value: 'Khu' } });
  fireEvent.click(screen.getByRole('button', { name: 'tolvar.more', hidden: true }));
  await settle();
  // What was typed but not yet searched for survives the turning of the page.
  expect(screen.getByRole<HTMLInputElement>('textbox', { name: 'City', hidden: true }).value).toBe('Khu');
});

test('in the plain look the home has the same ways', async () => {
  api.operationsContext?.mockResolvedValue({ ...context, permissions: ['points_view', 'fulfillment_manage'] });
  await openHome('shop', Fragment);
  // The plain look uses its own sections, so the way goes through its buttons: to the orders, back
  // home, then to the tools.
  fireEvent.click(screen.getByRole('button', { name: 'ops.currentOrders' }));
  expect(texts(/^ops\.emptyPage$/)).toBe(1);
  fireEvent.click(screen.getByRole('button', { name: 'tolvar.back' }));
  fireEvent.click(screen.getByRole('button', { name: 'ops.tools' }));
  screen.getByRole('button', { name: 'tolvar.scope.ownPoints' });
});
