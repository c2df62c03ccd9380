/*
 * Drives the scanner screens the way a person would, pressing and typing by role and label,
 * against an owner whose server calls are fakes. atWork puts one screen into a business with a
 * binding and some rows, then hands back the owner and a visit function that opens the screen
 * afresh on the same owner. The tests then look at three things: what the screen shows, what the
 * fakes were asked, and whether go was called to move on. The go mock is shared, and some tests
 * spy on the ScannerStorage prototype, so both have to be reset between tests.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import type { JsonObject } from '../../base/json';
import { wait } from '../../base/wait';
import type { TolvarAPI } from '../../runtime/api';
import type { ScanBinding, ScanMode, ScanRow } from '../../runtime/records/scans';
import { ScannerStorage } from '../../runtime/scannerStorage';
import { anOwner, AtWork } from '../../testing/AtWork';
import { InBusiness } from '../../testing/business';
import { deferred } from '../../testing/deferred';
import { aContext } from '../../testing/records';
import { Button } from '../../ui/controls/Button';
import { home, type ScreenProps } from '../../ui/page/place';
import { settleDrafts } from '../../ui/page/useDraft';
import { useWorkplace } from '../../ui/page/Workplace';
import { ScannedCatalogue } from './ScannedCatalogue';
import { ScannedOrderPick } from './ScannedOrderPick';
import { ScannerCenter } from './ScannerCenter';

/** However fast the tests run, a second press is one of its own. */
vi.mock('../../platform/clock', async original => {
  // Each reading is 1000 later than the one before: two presses that read the clock once each get
  // 1000 and 2000, however little real time lies between them.
  let time = 0;
  return { ...(await original<object>()), monotonicNow: () => (time += 1000) };
});

/**
 * Serves as the refusal of a scan, of the rights themselves and of a pick, depending on which fake
 * rejects with it.
 */
const refused = Object.assign(new Error('refused'), { response: { status: 403, data: { detail: 'business_permission_denied' } } });
/**
 * One word is the id, the SKU and the name at once, so a test can find "dill" on the screen and in
 * a request alike.
 */
const goods = (object_id: string) => ({ object_type: 'SKU', object_id, sku_id: object_id, name: object_id, unit: 'piece', revision: 1 });
const answer = (id: string) => ({ status: 'MATCH', mutation_performed: false, matches: [goods(id)], location: null });
/**
 * The same goods as a row that was read before. Its quantity is text, since counts are typed and
 * compared as text.
 */
const scanned = (id: string): ScanRow => ({ ...goods(id), key: id, raw_code: id, symbology: 'EAN13', status: 'MATCH', quantity: '1' });

const go = vi.fn();
// Without this, calls from an earlier test would count in those that expect go not to be called,
// or only once.
beforeEach(() => void go.mockClear());
const nowhere = () => undefined;

/** Ann works in her shop with one of the screens. */
async function atWork(Screen: ComponentType<ScreenProps>, mode: ScanMode, own: { [Name in keyof TolvarAPI]?: unknown }, rows: readonly ScanRow[] = []) {
  // What a test brings in own is spread last, so its fakes replace these defaults; otherwise any
  // code is answered with goods named like it.
  const owner = anOwner({
    businesses: async () => [{ id: 'shop', name: 'Shop' }],
    operationsContext: vi.fn(async () => aContext({ permissions: ['sales_record', 'inventory_pick'], membership_revision: 1 })),
    resolveScan: async (_business: string, { raw_code }: JsonObject) => answer(String(raw_code)),
    ...own,
  });
  // Revision 1 has to equal membership_revision in the context. usePick compares the two and
  // allows nothing when they differ, so a test with its own context repeats the 1.
  const binding: ScanBinding = { app: 'BUSINESS', session: owner.mobileSessionScope()!, actor: 'ann', business: 'shop', membershipRevision: 1, mode };
  /** Ann leaves the screen, if she was there, and opens it again. */
  const visit = () =>
    act(async () => {
      // The old screen goes with all its component state, while the owner stays the same. What is
      // still there after a visit was therefore kept by the owner.
      cleanup();
      render(
        <InBusiness>
          <AtWork owner={owner} business="shop">
            <Screen place={{ ...home, scanned: { rows, binding } }} go={go} open={nowhere} back={nowhere} signOut={nowhere} />
          </AtWork>
        </InBusiness>,
      );
    });
  await visit();
  return { ...owner, visit };
}

/**
 * The async act also lets the promises behind a press settle where they can, so the next line sees
 * their outcome.
 */
const press = (name: string | RegExp, role = 'button') => act(async () => void fireEvent.click(screen.getByRole(role, { name })));
/**
 * Replaces the whole value in one change; it doesn't add to what stood there.
 */
const type = (name: string | RegExp, value: string) => act(async () => void fireEvent.change(screen.getByLabelText(name), { target: { value } }));

test('who is refused once scans on as soon as the rights were read anew', async () => {
  // Only the first call is refused; later ones fall through to the normal answer.
  const resolveScan = vi.fn(async (_business: string, { raw_code }: JsonObject) => answer(String(raw_code))).mockRejectedValueOnce(refused);
  const owner = await atWork(ScannerCenter, 'SALE', { resolveScan });
  const purge = vi.spyOn(owner.scans, 'purgeBusiness');
  // The blanks are part of the test: the request expected at the end carries "dill" without them.
  await type('scan.code', ' dill ');
  await press('scan.resolve');
  expect(purge.mock.calls).toEqual([['shop']]);
  expect(screen.queryAllByText('dill')).toEqual([]);
  // Nothing is typed anew: the code still stands in its field, which a search by text doesn't
  // count as "dill" on the screen.
  await press('scan.resolve');
  expect(screen.queryAllByText('dill')).not.toEqual([]);
  expect(resolveScan).toHaveBeenLastCalledWith('shop', expect.objectContaining({ raw_code: 'dill' }));
});

test('whoever types a code that can’t be one is told so, not of a lost connection', async () => {
  const misread = Object.assign(new Error('refused'), { response: { status: 422, data: { detail: 'check_digit_invalid' } } });
  await atWork(ScannerCenter, 'SALE', { resolveScan: async () => Promise.reject(misread) });
  await type('scan.code', '4600000000016');
  await press('scan.resolve');
  screen.getByText(/typed or chosen doesn’t fit/);
});

test.each([
  ['scanner', ScannerCenter],
  ['review', ScannedCatalogue],
  ['pick', ScannedOrderPick],
])('whom a business no longer lets in keeps none of its scans: %s', async (_where, Screen) => {
  // The purge happens during the first visit, inside atWork, before a test could reach the owner's
  // own scans. Hence the spy sits on the prototype, and is taken off at the end for the tests that
  // follow.
  const purgeBusiness = vi.spyOn(ScannerStorage.prototype, 'purgeBusiness');
  await atWork(Screen, 'CATALOG', { operationsContext: async () => Promise.reject(refused) }, [scanned('dill')]);
  // Exactly one call is expected, so rendering again while the rights stay refused must not purge
  // again.
  expect(purgeBusiness.mock.calls).toEqual([['shop']]);
  purgeBusiness.mockRestore();
});

/**
 * A missing attribute gives null, which counts as free to go on.
 */
const mayGoOn = () => screen.getByRole('button', { name: 'scan.review' }).getAttribute('aria-disabled') !== 'true';

test('a code that nobody knows holds back a sale until it is taken out', async () => {
  const unknown = { status: 'UNKNOWN', mutation_performed: false, matches: [], location: null };
  await atWork(ScannerCenter, 'SALE', {
    resolveScan: async (_business: string, { raw_code }: JsonObject) => (raw_code === 'torn' ? unknown : answer(String(raw_code))),
  });
  const read = async (code: string) => {
    await type('scan.code', code);
    await press('scan.resolve');
  };
  await read('torn');
  screen.getByText('Code not recognized · torn');
  await press('scan.manual');
  await read('melon');
  // Melon alone would do, but canReview wants every row usable, and for a sale the unknown "torn"
  // is not.
  expect(mayGoOn()).toBe(false);
  await press('tolvar.remove');
  expect([mayGoOn(), screen.queryByText('Unknown product'), screen.queryAllByText('melon').length > 0]).toEqual([true, null, true]);
});

test('how many were typed counts, though nobody pressed the button beside it', async () => {
  // Receiving needs another right than the default context gives.
  const { visit } = await atWork(ScannerCenter, 'RECEIVE', { operationsContext: async () => aContext({ permissions: ['inventory_receive'], membership_revision: 1 }) });
  await type('scan.code', 'dill');
  await press('scan.resolve');
  await press(/^dill/);
  // Typed but not confirmed; the visit that follows must not lose it.
  await type('scan.quantity', '12');
  await visit();
  await press(/^dill/);
  await press('scan.manual');
  await type('scan.code', 'dill');
  // Sooner, it would be the same press.
  await act(() => wait(900));
  await press('scan.another');
  // 12 typed and one more read make 13. Had the typed number been dropped, the scanned 1 would
  // have become 2.
  expect(screen.getByLabelText<HTMLInputElement>('scan.quantity').value).toBe('13');
  // No number can be made of this, so takeOver throws and the screen must stay where it is.
  await type('scan.quantity', '1x');
  await press('scan.review');
  expect(go).not.toHaveBeenCalled();
  await type('scan.quantity', '20');
  await press('scan.review');
  // The list has a single call, so the failed attempt before it left none behind.
  expect(go.mock.calls).toMatchObject([[{ scanned: { rows: [{ name: 'dill', quantity: '20' }] } }]]);
});

test('goods are picked one after the other, and a second press means the same ones', async () => {
  const mine = { business_id: 'shop', actor_user_id: 'ann' };
  // The first pick is refused and the later ones succeed, which makes the second press a repeat of
  // the first.
  const inventoryOrderPick = vi.fn(async (_business: string, _line: string, _pick: JsonObject) => ({})).mockRejectedValueOnce(refused);
  const { unfinished, visit } = await atWork(
    ScannedOrderPick,
    'PICK',
    {
      pickLines: async (_business: string, { sku_id }: JsonObject) => ({ ...mine, sku_id, items: [{ id: `line-${sku_id}`, name: '#1' }] }),
      // The plan has to name the same SKU and unit as the row, or readPlan refuses it: "line-dill"
      // without its first five characters is "dill" again.
      orderPickPlan: async (_business: string, line_id: string) => ({
        ...mine,
        line_id,
        sku_id: line_id.slice(5),
        unit: 'piece',
        version: 7,
        fulfillment_revision: 2,
        staging: [{ id: 'table', address: 'T-1' }],
      }),
      inventoryOrderPick,
    },
    [scanned('dill'), scanned('melon'), { ...scanned('crate'), sku_id: null }],
  );
  // Goods without a SKU have no order lines to be looked up by, so they aren't offered.
  expect(screen.queryByText('crate')).toBeNull();
  const choose = async (name: string) => {
    await press(name, 'radio');
    await press(/choosePickLine/, 'radio');
  };
  const pick = async (name: string) => {
    await choose(name);
    await press(/staging/, 'radio');
    await type('scan.packageLabel', 'A');
    await type('tolvar.reason', 'Order');
    await press('scan.pickConfirm');
  };
  await pick('dill');
  await press('scan.pickConfirm');
  expect(screen.getByText('scan.pickReceipt')).toBeTruthy();
  await pick('melon');
  const sent = inventoryOrderPick.mock.calls.map(([, line, { operation_id }]) => [line, operation_id]);
  expect(sent.map(([line]) => line)).toEqual(['line-dill', 'line-dill', 'line-melon']);
  // Both presses for dill carry one operation id, and melon gets another.
  expect([sent[0]![1] === sent[1]![1], sent[1]![1] === sent[2]![1]]).toEqual([true, false]);

  // This pick never gets an answer, so the screen's own success can't clear what was typed.
  // settleDrafts has to do it, or the label "A" would be back when the same line is chosen again.
  inventoryOrderPick.mockReturnValueOnce(deferred<never>().promise);
  await pick('dill');
  settleDrafts(unfinished, { key: 'k', method: 'POST', path: '/pick', body: {}, state: 'UNKNOWN' }, true);
  await visit();
  await choose('dill');
  expect(screen.getByLabelText<HTMLInputElement>('scan.packageLabel').value).toBe('');
});

test('scanned goods can be offered at no point yet, though one was chosen on an earlier page', async () => {
  const stall = { id: 'stall', business_id: 'shop', label: 'Stall', market_id: 'market' };
  // Sits in the same workplace as the catalogue, so the point chosen here is one the catalogue
  // could have taken over.
  function AfterAnotherPage(screen: ScreenProps) {
    const { points } = useWorkplace();
    return (
      <>
        <Button title="Work at the stall" onPress={() => points.choose(stall)} />
        <ScannedCatalogue {...screen} />
      </>
    );
  }
  const api = {
    operationsContext: async () => aContext({ permissions: ['offers_manage', 'points_view'], membership_revision: 1 }),
    business: async () => ({ id: 'shop', name: 'Shop' }),
    points: async () => [stall],
  };
  await atWork(AfterAnotherPage, 'CATALOG', api, [scanned('dill')]);
  await press('Work at the stall');
  await press(/^dill/);
  // The stall is on offer but not chosen: the person has to pick it for these goods.
  expect(screen.getByRole('radio', { name: /^Stall/ }).ariaChecked).toBe('false');
});

test('who leaves is told each time that something could not be stored', async () => {
  // Storing works unless a round of the loop makes the next write fail.
  const write = vi.spyOn(ScannerStorage.prototype, 'write').mockResolvedValue(undefined);
  const rows = ['dill', 'melon', 'mint'].map(id => ({ ...scanned(id), seller_defined_offer_id: id }));
  await atWork(
    ScannedCatalogue,
    'CATALOG',
    {
      operationsContext: async () => aContext({ permissions: ['offers_manage'], membership_revision: 1 }),
      business: async () => Promise.reject(new Error('SLOW')),
      sellerOffer: async (_business: string, id: string) => ({ id }),
    },
    rows,
  );
  for (const name of ['dill', 'melon']) {
    write.mockRejectedValueOnce(new Error('SCANNER_DRAFT_SIZE_LIMIT'));
    await press(new RegExp(`^${name}`));
    await press('Back');
    // In the second round this also covers the Back pressed after mint, as go has been cleared by
    // nothing in between.
    expect(go).not.toHaveBeenCalled();
    if (name === 'dill') {
      await press(/^mint/);
      await press('Back');
    }
  }
  // Nothing new has failed since the last telling, so this press leaves.
  await press('Back');
  expect(go).toHaveBeenCalledOnce();
  write.mockRestore();
});
