/*
 * Checks the warehouse pages by acting as a person would: pressing, typing, leaving and coming
 * back, then reading the screen or the bodies sent to a fake server. Each test awaits `stock`,
 * which builds the fake, lays the test's own answers over it and opens the page; the `visit` it
 * returns opens the page afresh with the same owner. Many texts appear as their keys, such as
 * `wh.reason`, and the tests find them by these.
 */
import { act, fireEvent, render, screen, within } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { JsonObject } from '../../../base/json';
import { BusinessSync } from '../../../runtime/businessSync';
import type { ScanMode, ScanRow } from '../../../runtime/records/scans';
import type { WarehouseReceipt, WarehouseReference } from '../../../runtime/records/warehouse';
import type { Query } from '../../../runtime/runtime';
import { anOwner, AtWork } from '../../../testing/AtWork';
import { InBusiness } from '../../../testing/business';
import { deferred } from '../../../testing/deferred';
import { aContext } from '../../../testing/records';
import { home } from '../../../ui/page/place';
import { recoveryMessage } from '../../../ui/words/recovery';
import { InventoryCenter } from './InventoryCenter';

const shop = '00000000-0000-4000-8000-000000000001';
/**
 * A crate is 12 bunches, so mixing up the unit changes an amount twelvefold. Revision 3 is what an
 * edit of this article is expected to send.
 */
const dill = { id: 'dill', name: 'Dill', unit: 'bunch', revision: 3, packs: [{ unit: 'crate', base_quantity: '12' }] };
/**
 * The fake answers by kind from here. `shelf` is published at revision 5, which a movement must
 * carry as `destination_revision`, while `plan` is only a draft. The lots get their ids from their
 * names in lower case, `monday` and `tuesday`.
 */
const references: Readonly<Record<string, readonly WarehouseReference[]>> = {
  facilities: [{ id: 'store', name: 'Store', purpose: 'STORE', published_revision: 1 }],
  locations: [
    { id: 'shelf', address: 'A-1', kind: 'BIN', published_revision: 5, status: 'PUBLISHED' },
    { id: 'plan', address: 'B-1', kind: 'BIN', published_revision: 0, status: 'DRAFT' },
  ],
  skus: [{ id: 'mint', name: 'Mint', unit: 'bunch' }, dill, { id: 'tomatoes', name: 'Tomatoes', unit: 'kg', revision: 2 }],
  lots: ['Monday', 'Tuesday'].map(reference => ({ id: reference.toLowerCase(), reference, state: 'USABLE' })),
};
/**
 * Names no article and no lot by its id: tests that need a known one add `sku_id` or `object_id`.
 */
const scanned = { key: '1', name: 'Dill', raw_code: 'LO-1', symbology: 'CODE128', status: 'RESOLVED', quantity: '3', unit: 'crate' };

/**
 * The count is already under review, so it can be committed at once, and its single position gives
 * the sheet one field. The transfer is open with picking as its only step.
 */
const tasks = {
  move: { id: 'move', family: 'TRANSFER', state: 'OPEN', sku_name: 'Almonds', current_revision: 1, allowed_actions: ['PICK'], data: {} },
  count: { id: 'count', family: 'COUNT', state: 'NEEDS_REVIEW', sku_name: 'Nuts', current_revision: 1, data: { position_descriptors: [{ id: 'p2', name: 'Nuts', state: 'AVAILABLE', unit: 'kg' }] } },
};

/**
 * What lies there, 5 kg, differs from what can be sold, 3.5 kg, so the two can't be mistaken for
 * each other on the screen.
 */
const tomatoes = { id: 'p1', sku_id: 'tomatoes', name: 'Tomatoes', address: 'A-1', quantity: '5', unit: 'kg', available_quantity: '3.5', state: 'AVAILABLE' };

/** Ann keeps the stock of her shop. */
async function stock(scans?: { readonly mode: ScanMode; readonly rows: readonly ScanRow[] }, positions: object = {}, more: object = {}) {
  // `more` is spread last, so a test can replace any answer here or add a call that the fake
  // lacks.
  const api = {
    inventoryPositions: async () => ({ business_id: shop, actor_user_id: 'ann', items: [tomatoes], ...positions }),
    businesses: async () => [{ id: shop, name: 'Shop' }],
    operationsContext: async () =>
      aContext({ business_id: shop, permissions: ['inventory_view', 'inventory_receive', 'inventory_move', 'inventory_count', 'inventory_adjust', 'offers_manage'] }),
    warehouseReferences: vi.fn(async (_business: string, kind: string, { sku_id, facility_id }: Query) => ({
      actor_user_id: 'ann',
      business_id: shop,
      kind,
      version: 7,
      facility_id,
      items: references[kind]!.filter(({ id }) => kind !== 'skus' || !sku_id || id === sku_id),
      has_more: false,
    })),
    inventoryMovement: vi.fn(async (_business: string, _kind: string, _body: JsonObject): Promise<WarehouseReceipt> => ({ operation_id: 'op', state: 'COMPLETED' })),
    updateInventorySKU: vi.fn(async () => undefined),
    createInventoryLot: vi.fn(async () => ({ id: 'tuesday', stock_created: false })),
    replenishmentRules: async () => ({ actor_user_id: 'ann', business_id: shop, items: [] }),
    warehouseTasks: async () => ({ actor_user_id: 'ann', business_id: shop, items: Object.values(tasks) }),
    // Gives the state held in `tasks` whatever was recorded before, so a step doesn't move a task
    // on unless the test replaces this.
    inventoryTask: async (_business: string, id: keyof typeof tasks) => ({ ...tasks[id], business_id: shop }),
    countMeasure: vi.fn(async (_business: string, _task: string, _body: JsonObject): Promise<WarehouseReceipt> => ({ task_id: 'count', state: 'NEEDS_REVIEW' })),
    transferAction: vi.fn(async (): Promise<WarehouseReceipt> => ({ task_id: 'move', state: 'OPEN' })),
    ...more,
  };
  // One mock for going, opening, going back and signing out, so its last call alone doesn't say
  // which of them was used.
  const nowhere = vi.fn();
  // Made once for all visits: what it keeps outlasts the page, which the tests about unfinished
  // work rely on.
  const owner = anOwner(api);
  // The rows come with who scanned them, in which business and for what purpose; without `scans`
  // nothing counts as scanned. Within this function the name hides the shared row above.
  const scanned = scans && { rows: scans.rows, binding: { app: 'BUSINESS', session: 's1', actor: 'ann', business: shop, membershipRevision: undefined, mode: scans.mode } as const };
  // Begins empty so that every visit, the first included, goes through the same rerender. The
  // random key there makes React mount the page anew, dropping its own state while the owner
  // stays.
  const { rerender } = render(null);
  /** Ann leaves the page, if she was there, and opens it again. */
  const visit = () =>
    act(async () =>
      rerender(
        <InBusiness>
          <AtWork owner={owner} business={shop}>
            <InventoryCenter key={crypto.randomUUID()} place={{ ...home, screen: 'inventory', scanned }} go={nowhere} open={nowhere} back={nowhere} signOut={nowhere} />
          </AtWork>
        </InBusiness>,
      ),
    );
  await visit();
  return { ...api, visit, nowhere };
}

/**
 * Takes the first element whose whole text matches and fails if there is none, so a press also
 * asserts that the text is there. The asynchronous `act` lets answers that are ready settle before
 * the next step.
 */
const press = (text: string) => act(async () => void fireEvent.click(screen.getAllByText(text)[0]!));
const type = (name: string, value: string) => act(async () => void fireEvent.change(screen.getAllByLabelText(name)[0]!, { target: { value } }));
/** Whether something is told as recorded, and the reason that stands there. */
const said = () => [screen.queryAllByText('wh.receipt').length, screen.getAllByLabelText<HTMLInputElement>('wh.reason')[0]!.value];

const turnMenu = () => act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Additional actions' })));
const stateChoice = () => screen.queryByRole('radiogroup', { name: 'wh.destinationState' });

/**
 * Looks for the commit button itself, which the sheet draws only for a reviewed count with nothing
 * unsaved.
 */
const mayCorrect = () => screen.queryByText('wh.commitCount') !== null;

test('a scanned lot is received as it was scanned: its goods, its unit and how many', async () => {
  const api = await stock({ mode: 'RECEIVE', rows: [{ ...scanned, object_type: 'LOT', object_id: 'monday', sku_id: 'dill' }] });
  await press('Store');
  await press('A-1');
  await type('wh.reason', 'Morning');
  await press('wh.confirmActual');
  const [[, kind, body]] = api.inventoryMovement.mock.calls as [[string, string, JsonObject]];
  // 7 is the version that the fake gives with each page of references.
  expect([kind, body['expected_version'], body['reason']]).toEqual(['RECEIVE', 7, 'Morning']);
  expect(body['items']).toEqual([
    expect.objectContaining({ sku_id: 'dill', lot_id: 'monday', unit: 'crate', quantity: '3', destination_location_id: 'shelf', destination_revision: 5 }),
  ]);
});

test('goods that a code doesn’t name are chosen for what was scanned by it, and for nothing else', async () => {
  // Neither row names an article, and both have the same label; only the key and the quantity tell
  // them apart.
  const rows = ['3', '5'].map(quantity => ({ ...scanned, key: quantity, name: 'Label', quantity, unit: 'bunch' }));
  const { inventoryMovement } = await stock({ mode: 'RECEIVE', rows });
  for (const step of ['Store', 'A-1', 'Dill']) await press(step);
  await type('wh.reason', 'Morning');
  await press('wh.confirmActual');
  // The second row is taken up without choosing goods, so the next press must record nothing: Dill
  // was chosen for the first row only.
  await press('Label · 5 bunches');
  await press('wh.confirmActual');
  // `toMatchObject` needs arrays of equal length, so this also says that one movement was sent,
  // with one item.
  expect(inventoryMovement.mock.calls.map(([, , { items }]) => items)).toMatchObject([[{ sku_id: 'dill', quantity: '3' }]]);
});

test('twelve crates that were scanned are still twelve crates once their lot is made, and go into that one', async () => {
  const { inventoryMovement } = await stock({ mode: 'RECEIVE', rows: [{ ...scanned, sku_id: 'dill', quantity: '12' }] });
  // Monday is chosen before the new lot is begun, so the check can tell that the lot just made
  // takes its place.
  for (const step of ['Store', 'A-1', 'wh.lot', 'Monday', 'wh.newLot']) await press(step);
  await type('wh.lotReference', 'Tuesday');
  for (const step of ['wh.receivedNow', 'wh.USABLE']) await press(step);
  await type('wh.reason', 'Morning');
  await press('wh.confirmLot');
  screen.getByText('wh.setupReceipt');
  await press('wh.confirmActual');
  expect(screen.queryByText('wh.setupReceipt')).toBeNull();
  expect(inventoryMovement.mock.calls.map(([, , { items }]) => items)).toMatchObject([[{ lot_id: 'tuesday', unit: 'crate', quantity: '12' }]]);
});

test('a scanned lot can be left out', async () => {
  const { inventoryMovement } = await stock({ mode: 'RECEIVE', rows: [{ ...scanned, object_type: 'LOT', object_id: 'monday', sku_id: 'dill' }] });
  for (const step of ['Store', 'A-1', 'wh.noLot']) await press(step);
  await type('wh.reason', 'Morning');
  await press('wh.confirmActual');
  expect(inventoryMovement.mock.calls.map(([, , { items }]) => items)).toMatchObject([[{ lot_id: null, unit: 'crate', quantity: '3' }]]);
});

test('goods still go into the lot that was chosen once their facts were edited', async () => {
  const { inventoryMovement } = await stock({ mode: 'RECEIVE', rows: [] }, {}, {
    // The edit raises the article from 3 to 4. That fresh revision must not cost the goods the lot
    // already chosen for them.
    updateInventorySKU: async () => ({ id: 'dill', revision: 4, stock_created: false }),
  });
  for (const step of ['Store', 'A-1', 'Dill', 'wh.lot', 'Monday', 'wh.editSku']) await press(step);
  await type('wh.productName', 'Dill, washed');
  await type('wh.reason', 'Morning');
  await press('wh.confirmSkuEdit');
  await press('wh.confirmActual');
  expect(inventoryMovement.mock.calls.map(([, , { items }]) => items)).toMatchObject([[{ lot_id: 'monday' }]]);
});

test('whoever has no store, no place or no goods yet is led to where they are made', async () => {
  const permissions = ['inventory_view', 'inventory_receive', 'offers_manage', 'storage_manage'];
  // The fake looks in here at each request, so filling in a kind later changes the next answer.
  const found: Record<string, readonly WarehouseReference[]> = { facilities: [], locations: [], skus: [] };
  const { visit, nowhere } = await stock({ mode: 'RECEIVE', rows: [] }, {}, {
    operationsContext: async () => aContext({ business_id: shop, permissions }),
    warehouseReferences: async (_business: string, kind: string, { facility_id }: Query) => ({
      actor_user_id: 'ann', business_id: shop, kind, version: 7, facility_id, items: found[kind], has_more: false,
    }),
  });
  screen.getByText('wh.newSku');
  await press('wh.stock');
  await press('storage.newFacility');
  expect(nowhere.mock.lastCall).toEqual([{ name: 'storage' }]);
  found['facilities'] = references['facilities']!;
  await visit();
  await press('Store');
  screen.getByText('storage.locations');
});

test('goods are put nowhere that is only planned', async () => {
  await stock({ mode: 'RECEIVE', rows: [{ ...scanned, sku_id: 'dill' }] });
  await press('Store');
  // Shows that places can be chosen at all here, so the next check is about the draft and not
  // about a disabled list.
  expect(screen.getByRole('radio', { name: /A-1/ }).getAttribute('aria-disabled')).toBe(null);
  expect(screen.getByRole('radio', { name: /B-1.*storage.status.DRAFT/ }).getAttribute('aria-disabled')).toBe('true');
});

test('a place that was chosen another day takes goods as it is published now', async () => {
  const far = { id: 'far', address: 'C-9', kind: 'BIN', published_revision: 1, status: 'PUBLISHED' };
  const { visit, inventoryMovement } = await stock({ mode: 'RECEIVE', rows: [] }, {}, {
    warehouseReferences: async (_business: string, kind: string, { facility_id, after }: Query) => {
      const isFirst = kind === 'locations' && !after;
      // A copy, so that raising the revision further down changes only later answers and not the
      // page already handed out.
      const items = kind === 'locations' && after ? [{ ...far }] : references[kind];
      return { actor_user_id: 'ann', business_id: shop, kind, version: 7, facility_id, items, has_more: isFirst, next_after: isFirst ? 'plan' : undefined };
    },
  });
  await press('Store');
  await press('tolvar.more');
  await press('C-9');
  far.published_revision = 2;
  await visit();
  // C-9 isn't pressed again. It comes only on the second page of places, so its revision 2 can't
  // be taken from the first.
  await press('Store');
  await press('Dill');
  await type('wh.reason', 'Morning');
  await press('wh.confirmActual');
  expect(inventoryMovement.mock.calls.map(([, , { items }]) => items)).toMatchObject([[{ destination_location_id: 'far', destination_revision: 2 }]]);
});

test('whoever has scanned what they count sees it while they count', async () => {
  await stock({ mode: 'COUNT', rows: [{ ...scanned, sku_id: 'dill' }] });
  screen.getByRole('button', { name: /^Dill · 3/ });
});

test('a thumb that taps on picks goods for a transfer once', async () => {
  const api = await stock({ mode: 'PICK', rows: [] });
  await press('Store');
  await press('Almonds');
  await type('wh.reason', 'Morning');
  // The fake goes on saying that the task is open at revision 1 with picking allowed, so its
  // answers don't hold back the second and third tap.
  for (let tap = 0; tap < 3; tap += 1) await press('wh.PICK');
  expect(api.transferAction).toHaveBeenCalledTimes(1);
});

test('how many goods come next can be typed while the last ones are still being recorded', async () => {
  const api = await stock({ mode: 'RECEIVE', rows: [{ ...scanned, sku_id: 'dill' }] });
  const answer = deferred<WarehouseReceipt>();
  // Only the first movement waits for the test; the second gets the ordinary answer at once.
  api.inventoryMovement.mockReturnValueOnce(answer.promise);
  await press('Store');
  await press('A-1');
  await type('wh.reason', 'Morning');
  await press('wh.confirmActual');
  await type('wh.quantity', '7');
  await act(async () => answer.resolve({ operation_id: 'op', state: 'COMPLETED' }));
  // Read before the second confirmation: the late answer to the first must not wipe the 7. The
  // second movement's own answer then empties the field.
  const shown = [screen.getAllByLabelText<HTMLInputElement>('wh.quantity')[0]!.value];
  await press('wh.confirmActual');
  expect([...shown, screen.getAllByLabelText<HTMLInputElement>('wh.quantity')[0]!.value]).toEqual(['7', '']);
});

/** Opens the transfer, and gives the field for how many goods its next step is about. */
async function nextStep() {
  await press('Store');
  await press('Almonds');
  return screen.queryByRole<HTMLInputElement>('textbox', { name: 'wh.quantity' });
}

test('how many goods a task was about is forgotten once it is done', async () => {
  let state = 'OPEN';
  // Reads `state` at each request, so the loop below steers the server.
  const { visit } = await stock({ mode: 'PICK', rows: [] }, {}, { inventoryTask: async () => ({ ...tasks.move, state, business_id: shop }) });
  const typed = await nextStep();
  await act(async () => void fireEvent.change(typed!, { target: { value: '7' } }));
  const shown = [];
  // Loops by assigning the outer variable. The 7 is kept while the task is open, there is no field
  // when it is completed, and a task open again starts from 1.
  for (state of ['OPEN', 'COMPLETED', 'OPEN']) {
    await visit();
    shown.push((await nextStep())?.value);
  }
  expect(shown).toEqual(['7', undefined, '1']);
});

test('a count that was typed over is saved again before it corrects the stock, with the server’s time', async () => {
  const { countMeasure } = await stock({ mode: 'PICK', rows: [] });
  await press('Store');
  await press('Nuts');
  await press('wh.openCount');
  const seen = [mayCorrect()];
  await act(async () => void fireEvent.change(screen.getByLabelText(/^Nuts/), { target: { value: '7' } }));
  seen.push(mayCorrect());
  await press('wh.markCutoff');
  await type('wh.reason', 'Evening');
  await press('wh.saveCount');
  // Nothing typed yet, then typed over, then saved: the commit goes away with the first change and
  // comes back once the save leaves the draft no longer ahead.
  expect([...seen, mayCorrect()]).toEqual([true, false, true]);
  expect(countMeasure.mock.calls[0]![2]['measured_cutoff']).toMatch(/^2026-01-01T10:00/);
});

test('twelve crates are still twelve crates once their page is opened again', async () => {
  const { visit } = await stock({ mode: 'RECEIVE', rows: [] });
  await press('Dill');
  await press('crate');
  await type('wh.quantity', '12');
  await visit();
  // With 12 bunches to a crate, losing the unit on the way would turn 144 bunches into 12.
  const unit = screen.getByRole('radio', { name: 'crate' }).getAttribute('aria-checked');
  expect([unit, screen.getAllByLabelText<HTMLInputElement>('wh.quantity')[0]!.value]).toEqual(['true', '12']);
});

test('a count goes on where it was left for another page', async () => {
  const { visit } = await stock({ mode: 'PICK', rows: [] });
  for (const step of ['Store', 'Nuts', 'wh.openCount']) await press(step);
  fireEvent.change(screen.getByLabelText(/^Nuts/), { target: { value: '6' } });
  await visit();
  // No store and no task is chosen this time; the count is offered from its draft.
  for (const step of ['wh.count', 'wh.openCount']) await press(step);
  expect(screen.getByLabelText<HTMLInputElement>(/^Nuts/).value).toBe('6');
});

test('a count that somebody else has ended makes way for the one before it', async () => {
  const states: Record<string, string> = { count: 'OPEN', later: 'OPEN' };
  await stock({ mode: 'PICK', rows: [] }, {}, {
    // Both tasks have the same position, hence the same field label; only the typed 6 and 7 tell
    // which count is open.
    warehouseTasks: async () => ({ actor_user_id: 'ann', business_id: shop, items: [tasks.count, { ...tasks.count, id: 'later', sku_name: 'Figs' }] }),
    inventoryTask: async (_business: string, id: string) => ({ ...tasks.count, id, state: states[id], business_id: shop }),
  });
  await press('Store');
  for (const [name, counted] of [['Nuts', '6'], ['Figs', '7']] as const) {
    for (const step of ['wh.tasks', name, 'wh.openCount']) await press(step);
    await act(async () => void fireEvent.change(screen.getByLabelText(/^Nuts/), { target: { value: counted } }));
  }
  // The draft of `later` was begun last, so it would be the one offered. Now that its count is
  // over, the draft is dropped and `count` with its 6 comes up.
  states['later'] = 'COMPLETED';
  for (const step of ['wh.count', 'wh.openCount']) await press(step);
  expect(screen.getByLabelText<HTMLInputElement>(/^Nuts/).value).toBe('6');
});

test('what was said of goods that came in is neither said nor shown of a count', async () => {
  await stock({ mode: 'RECEIVE', rows: [{ ...scanned, sku_id: 'dill' }] });
  await press('Store');
  await press('A-1');
  await type('wh.reason', 'Morning');
  await press('wh.confirmActual');
  expect(said()).toEqual([1, 'Morning']);
  await press('wh.count');
  expect(said()).toEqual([0, '']);
});

// An answer without an actor is accepted, but a different actor or business is refused, and so is
// a page of 31 rows.
test.each([
  ['this person', {}, true],
  ['nobody in particular', { actor_user_id: undefined }, true],
  ['somebody else', { actor_user_id: 'bob' }, false],
  ['another business', { business_id: 'another' }, false],
  ['who asks for more than a page', { items: Array.from({ length: 31 }, (_row, index) => ({ ...tomatoes, id: `${index}` })) }, false],
])('a page of the stock for %s', async (_whose, answer, isShown) => {
  await stock(undefined, answer);
  await press('Store');
  const isRefused = screen.queryByText(recoveryMessage('connection', 'en')) !== null;
  // The two go together: a refused page has to say so and not pass for an empty stock.
  expect([screen.queryByRole('button', { name: /^Tomatoes/ }) !== null, isRefused]).toEqual([isShown, !isShown]);
});

test('the stock says of each of its goods how many lie there, and how many of them can be sold', async () => {
  await stock();
  await press('Store');
  const texts = document.body.textContent!;
  const columns = ['Product', 'Physical', 'Available', 'Tomatoes', 'A-1', '5 kg', '3.5 kg'].map(text => texts.indexOf(text));
  // A missing text has index -1, which could still stand in ascending order if it came first.
  expect(columns).not.toContain(-1);
  // Ascending positions prove the order. `5 kg` also occurs inside `3.5 kg`, so with the two
  // swapped it would be found two characters into that text and the order would break.
  expect(columns).toEqual(columns.toSorted((one, other) => one - other));
});

test('whoever goes on to another business hears of everything there, and no more of the house that was on view', async () => {
  const bind = vi.spyOn(BusinessSync.prototype, 'bind');
  const businesses = [{ id: shop, name: 'Shop' }, { id: 'bakery', name: 'Bakery' }];
  await stock(undefined, {}, {
    businesses: async () => businesses,
    operationsContext: async (business_id: string) => aContext({ business_id, permissions: ['inventory_view'] }),
  });
  await press('Store');
  const followed = [bind.mock.lastCall![0]];
  await turnMenu();
  await press('Bakery');
  followed.push(bind.mock.lastCall![0]);
  expect(followed).toMatchObject([{ business: shop, facility: 'store' }, { business: 'bakery', facility: null }]);
  bind.mockRestore();
});

test('goods are looked through in one tab while others are half entered in the next', async () => {
  await stock({ mode: 'RECEIVE', rows: [{ ...scanned, sku_id: 'dill' }] });
  await press('wh.stock');
  await press('Store');
  await press('Tomatoes');
  await press('wh.reviewUnits');
  // Tomatoes are kept in kg, Dill and Mint in bunches, so this field tells whose units are under
  // review.
  expect(screen.queryAllByLabelText(/^kg · 1 kg/)).toHaveLength(1);
  await press('wh.movement');
  // The scanned goods are still chosen.
  await press('wh.allProducts');
  await press('Mint');
  await press('wh.stock');
  expect(screen.queryAllByLabelText(/^kg · 1 kg/)).toHaveLength(1);
});

test('goods that aren’t to be sold from their new place say so, also while the menu is closed', async () => {
  await stock({ mode: 'RECEIVE', rows: [{ ...scanned, sku_id: 'dill' }] });
  expect(stateChoice()).toBeNull();
  await turnMenu();
  await act(async () => void fireEvent.click(within(stateChoice()!).getByRole('radio', { name: 'wh.QUARANTINE' })));
  await turnMenu();
  expect(stateChoice()).not.toBeNull();
});

test.each([
  ['this business', true, shop],
  ['another one', false, 'another'],
])('an article can be made of an offer of %s: %s', async (_whose, isShown, business_id) => {
  const offer = { id: 'cherries', business_id, status: 'ACTIVE', current_revision: 1, data: { listing: { title: 'Cherries' } } };
  // The fake hands over the offer either way, so leaving out the foreign one is up to the page.
  await stock({ mode: 'RECEIVE', rows: [] }, {}, { sellerOffers: async () => [offer] });
  await press('wh.newSku');
  expect(screen.queryByText('Cherries') !== null).toBe(isShown);
});

test('where goods came from is no name for what is inspected', async () => {
  await stock(undefined, {}, { inventoryReturnSources: async () => ({ actor_user_id: 'ann', business_id: shop, sku_id: 'dill', items: [] }) });
  await press('wh.movement');
  await press('Dill');
  await press('wh.PUTAWAY');
  await press('wh.RETURN');
  await type('wh.returnOperation', 'The sale of Monday');
  await press('wh.RETURN');
  await press('wh.RETURN_INSPECT');
  // Both movements refer to an operation, but the one typed for the return must not carry over.
  expect(screen.getByLabelText<HTMLInputElement>('wh.inspectionReturnOperation').value).toBe('');
});

test('another replenishment rule begins with the amounts of the one before it', async () => {
  const data = { minimum: '5', target: '10', maximum: '20', unit: 'kg', active: true, auto_create: false };
  const rule = { id: 'rule', current_revision: 2, sku_id: 'tomatoes', source_location_id: 'back', source_address: 'Back', destination_location_id: 'shelf', destination_address: 'Shelf', data };
  await stock(undefined, {}, { replenishmentRules: async () => ({ actor_user_id: 'ann', business_id: shop, items: [rule] }) });
  await press('wh.rules');
  await press('Back → Shelf · 5 / 10 / 20 kg');
  await type('wh.target', '12');
  await press('wh.newRule');
  const typed = ['minimum', 'target', 'maximum'].map(name => screen.getByLabelText<HTMLInputElement>(`wh.${name}`).value);
  // The 12 was typed and never saved, yet the new rule takes it over along with the untouched 5
  // and 20.
  expect(typed).toEqual(['5', '12', '20']);
});

test('a lot belongs to the goods for which it was begun, whatever is chosen elsewhere meanwhile', async () => {
  const api = await stock({ mode: 'RECEIVE', rows: [{ ...scanned, sku_id: 'dill' }] });
  await press('wh.newLot');
  await type('wh.lotReference', 'Tuesday');
  await press('wh.receivedNow');
  await press('wh.USABLE');
  await press('wh.rules');
  await press('wh.allProducts');
  await press('Mint');
  await press('wh.movement');
  await type('wh.reason', 'Morning');
  await press('wh.confirmLot');
  // Mint was chosen in the meantime; the lot must still name Dill. Comparing the whole list of
  // calls also rules out a second lot.
  expect(api.createInventoryLot.mock.calls).toEqual([[shop, expect.objectContaining({ sku_id: 'dill', reference: 'Tuesday' })]]);
});

test('an article whose answer can’t be used is saved all the same: its form closes', async () => {
  const api = await stock({ mode: 'MOVE', rows: [{ ...scanned, sku_id: 'dill' }] });
  await press('wh.editSku');
  await type('wh.productName', 'Dill, washed');
  await type('wh.reason', 'Washed now');
  // The fake answers this edit with `undefined`, which is the answer that can't be used.
  await press('wh.confirmSkuEdit');
  expect(api.updateInventorySKU.mock.calls).toEqual([[shop, 'dill', expect.objectContaining({ expected_revision: 3 })]]);
  expect(screen.queryByText('wh.confirmSkuEdit')).toBeNull();
});

test('an article that somebody else has saved meanwhile is saved over theirs, with what was typed before the page was left', async () => {
  const api = await stock({ mode: 'MOVE', rows: [{ ...scanned, sku_id: 'dill' }] });
  await press('wh.editSku');
  await type('wh.productName', 'Dill, washed');
  await api.visit();
  await press('wh.rules');
  await press('wh.allProducts');
  await press('Mint');
  await press('wh.movement');
  await type('wh.reason', 'Washed now');
  const read = api.warehouseReferences.getMockImplementation()!;
  api.warehouseReferences.mockImplementation(async (...asked) => {
    const page = await read(...asked);
    // Plays somebody else's save: Dill goes from 3 to 4 and gains a fact that was never typed
    // here.
    return { ...page, items: page.items.map(each => (each.id === 'dill' ? { ...each, revision: 4, temperature: 'CHILLED' } : each)) };
  });
  // Refused once with a conflict; the second attempt gets the ordinary answer.
  api.updateInventorySKU.mockRejectedValueOnce(Object.assign(new Error('refused'), { response: { status: 409 } }));
  await press('wh.confirmSkuEdit');
  await press('Keep my edits over the latest data');
  await press('wh.confirmSkuEdit');
  // The typed name over the newest facts: `CHILLED` has to survive, or the save would undo the
  // other person's change.
  const facts = expect.objectContaining({ name: 'Dill, washed', temperature: 'CHILLED' });
  expect(api.updateInventorySKU).toHaveBeenLastCalledWith(shop, 'dill', expect.objectContaining({ expected_revision: 4, facts }));
});

test('what is still on its way has no unknown result yet', async () => {
  // `isUnderWay` marks a write that is still being sent; without it, as in the next test, the
  // outcome is told as unknown.
  const write = { key: 'sale', method: 'POST', path: '/sales', body: {}, isUnderWay: true };
  await stock(undefined, {}, { pending: async () => write });
  screen.getByText('Your last action is still being sent.');
  expect(screen.queryByText('wh.unknown')).toBeNull();
});

test('who asks for an operation that the server doesn’t know is told so', async () => {
  const write = { key: 'move', method: 'POST', path: `/businesses/${shop}/inventory/movements/MOVE`, body: {} };
  const reconcile = vi.fn().mockRejectedValue(new Error('WAREHOUSE_ORIGINAL_RESULT_UNRESOLVED'));
  await stock(undefined, {}, { pending: async () => write, reconcile });
  screen.getByText('wh.unknownText');
  await press('wh.readback');
  screen.getByText(/^The server has no record of this operation yet/);
});
