/*
 * Drives ScannerDraft with scripted answers and explicit times in milliseconds, and checks the
 * rows, errors and stored lists that come of it. A code goes through resolve, which says what it
 * stands for; a counted one changes the rows, and these go to persist. The scanner helper binds a
 * draft and hands back its spies, so a test can change an answer between two scans. Times are
 * passed to scan as plain numbers, so pauses and double presses need no real waiting.
 */
import { expect, test, vi } from 'vitest';
import { deferred } from '../testing/deferred';
import type { ScanBinding, ScanMode, ScanResolution, ScanRow } from './records/scans';
import { ScannerDraft } from './scannerDraft';

/**
 * Gives a new object on each call, so binding the same purpose twice shows that bindings are
 * compared by content, not by identity.
 */
const binding = (mode: ScanMode, business = 'shop'): ScanBinding => ({ app: 'BUSINESS', session: 's', actor: 'ann', business, membershipRevision: 1, mode });
/**
 * `more` is spread last and so can replace the type or revision of the match.
 */
const goods = (object_id: string, more: object = {}): ScanResolution => ({
  status: 'MATCH',
  mutation_performed: false,
  matches: [{ object_type: 'SKU', object_id, unit: 'piece', precision: 0, revision: 1, ...more }],
  location: null,
});
const refused = (status: number) => Object.assign(new Error('refused'), { response: { status, data: { detail: 'NO' } } });

async function scanner(mode: ScanMode = 'RECEIVE', stored: readonly ScanRow[] | Promise<readonly ScanRow[]> = []) {
  // Answers by raw code. An Error is thrown, a promise keeps the scan waiting until the test
  // settles it, and a code without an entry matches an object whose id is the code itself.
  const answers = new Map<string, ScanResolution | Error | Promise<ScanResolution>>();
  const resolve = vi.fn(async (_business: string, { raw_code }: { raw_code: string }) => {
    const answer = answers.get(raw_code) ?? goods(raw_code);
    if (answer instanceof Error) throw answer;
    return answer;
  });
  const persist = vi.fn(async (_binding: ScanBinding, _rows: readonly ScanRow[]) => undefined);
  const denied = vi.fn(async () => undefined);
  const draft = new ScannerDraft({ resolve, persist, denied, changed() {}, restore: async () => stored });
  draft.bind(binding(mode));
  // Waits until the stored rows are read. With a promise it returns at once, because the caller
  // settles that promise later and waiting here would time out.
  if (Array.isArray(stored)) await vi.waitFor(() => expect(draft.state.busy).toBe(false));
  const counted = () => draft.state.rows.map(({ raw_code, quantity }) => `${raw_code} ${quantity}`);
  return { draft, answers, resolve, persist, denied, counted };
}

test('a code held before the camera counts once, and once more only on purpose, not for a double press', async () => {
  const { draft, resolve, counted } = await scanner();
  // Ten frames, 200 ms apart, are one code held still: it is counted once and asked of the server
  // once.
  for (let frame = 0; frame < 10; frame += 1) await draft.scan('a', 'EAN13', frame * 200);
  expect([counted(), resolve.mock.calls.length]).toEqual([['a 1'], 1]);
  await draft.scan('a', 'EAN13', 5000, 'another');
  // This comes 899 ms after the last counted press and is dropped; the next, at 900 ms, counts. A
  // dropped press doesn't start the interval anew, or 5900 would be only 1 ms after it.
  await draft.scan('a', 'EAN13', 5899, 'another');
  await draft.scan('a', 'EAN13', 5900, 'another');
  expect(counted()).toEqual(['a 3']);
});

test('two codes of one object make one row, and a definition that has changed is not added up', async () => {
  const { draft, answers, counted } = await scanner();
  // Both codes stand for object 'a', but 'c' brings revision 2 of it, which may not be added to a
  // quantity counted under revision 1.
  answers.set('b', goods('a')).set('c', goods('a', { revision: 2 }));
  await draft.scan('a', 'EAN13', 0);
  await draft.scan('b', 'CODE128', 1000);
  await draft.scan('b', 'CODE128', 2000, 'another');
  // Three scans come to 2: a plain scan of another code of a listed object adds nothing, while
  // 'another' adds one. The row now shows 'b', the code read later.
  expect(counted()).toEqual(['b 2']);
  await draft.scan('c', 'QR', 3000, 'another');
  expect([counted(), draft.state.error]).toEqual([['b 2'], new Error('SCANNER_DEFINITION_CHANGED_REVIEW_REQUIRED')]);
});

test('what was stored is there before the first code counts, however long that takes', async () => {
  const before = deferred<readonly ScanRow[]>();
  const { draft, persist, counted } = await scanner('RECEIVE', before.promise);
  // Not awaited, since the scan can't end before the stored rows arrive. The first list persisted
  // already holds both rows; storing 'b' alone would lose 'a'.
  const scanned = draft.scan('b', 'EAN13', 0);
  before.resolve([{ key: 'k', raw_code: 'a', symbology: 'EAN13', status: 'MATCH', quantity: '2.50' }]);
  await scanned;
  expect([counted(), persist.mock.calls[0]?.[1].length]).toEqual([['a 2.50', 'b 1'], 2]);
});

test('what the phone can’t read now is read before the next code, never written over', async () => {
  const persist = vi.fn(async (_binding: ScanBinding, _rows: readonly ScanRow[]) => undefined);
  const stored = [{ key: 'k', raw_code: 'a', symbology: 'EAN13', status: 'MATCH', quantity: '2' }];
  // Only the first read fails, the one that bind starts. The scan below then has to read again
  // before it stores anything, or the list with 'b' would replace the stored 'a'.
  const restore = vi.fn(async () => stored).mockRejectedValueOnce(new Error('Keystore busy'));
  const draft = new ScannerDraft({ resolve: async () => goods('b'), persist, restore, denied: async () => undefined, changed() {} });
  draft.bind(binding('COUNT'));
  await vi.waitFor(() => expect(draft.state).toMatchObject({ busy: false, error: new Error('Keystore busy') }));
  await draft.scan('b', 'EAN13', 0);
  expect(persist.mock.calls[0]?.[1].map(({ raw_code }) => raw_code)).toEqual(['a', 'b']);
});

// A negative quantity makes the stored list unusable. Unlike a failed read it doesn't hold up the
// next scan, which starts from an empty list and clears the error.
test('a damaged list is told once, and scanning goes on', async () => {
  const { draft, counted } = await scanner('RECEIVE', [{ key: 'k', raw_code: 'a', symbology: 'EAN13', status: 'MATCH', quantity: '-1' }]);
  await vi.waitFor(() => expect(draft.state.error).toEqual(new Error('SCAN_QUANTITY_INVALID')));
  await draft.scan('b', 'EAN13', 0);
  expect([counted(), draft.state.error]).toEqual([['b 1'], undefined]);
});

test('a code read while the phone was put away counts when the camera sees it again', async () => {
  const { draft, answers, counted } = await scanner();
  // This failure is not shown and sets no pause: the same code counts 200 ms later, whereas after
  // a network error the camera has to wait.
  answers.set('a', new Error('TOLVAR_CONTEXT_INACTIVE'));
  await draft.scan('a', 'EAN13', 0);
  expect(draft.state.error).toBeUndefined();
  answers.delete('a');
  await draft.scan('a', 'EAN13', 200);
  expect(counted()).toEqual(['a 1']);
});

test('the same purpose given again changes nothing; another one drops what was under way', async () => {
  const { draft, answers, persist, counted } = await scanner();
  await draft.scan('a', 'EAN13', 0);
  draft.bind(binding('RECEIVE'));
  expect(counted()).toEqual(['a 1']);
  const late = deferred<ScanResolution>();
  answers.set('b', late.promise);
  const scanned = draft.scan('b', 'EAN13', 1000);
  // Binding to COUNT while 'b' is still being resolved makes its answer worthless: it gives no row
  // and is not persisted, so the one call to persist is that of 'a'.
  draft.bind(binding('COUNT'));
  late.resolve(goods('b'));
  await scanned;
  expect([counted(), persist.mock.calls.length]).toEqual([[], 1]);
});

test('quantities stay exact, fit their goods, and can be taken back', async () => {
  const { draft, counted } = await scanner('COUNT');
  await draft.scan('a', 'EAN13', 0);
  const [{ key }] = draft.state.rows as [ScanRow];
  // Beyond what a JavaScript number holds exactly: as a number this would round to
  // 1000000000000000000, and adding one would not give the expected digits.
  await draft.quantity(key, '999999999999999998');
  await draft.scan('a', 'EAN13', 1000, 'another');
  expect(counted()).toEqual(['a 999999999999999999']);
  await expect(draft.quantity(key, '1.5')).rejects.toThrow('SCAN_QUANTITY_INVALID');
  await draft.quantity(key, '0');
  // Three undos take back the 0, the added piece and the typed quantity, which leads to 1; the
  // refused '1.5' left no step. The fourth takes back the first scan itself.
  for (let step = 0; step < 3; step += 1) await draft.undo();
  expect(counted()).toEqual(['a 1']);
  await draft.undo();
  expect(counted()).toEqual([]);
});

test('a code that was taken out can be taken back, or read again', async () => {
  const { draft, persist, counted } = await scanner();
  await draft.scan('a', 'EAN13', 0);
  await draft.remove(draft.state.rows[0]!.key);
  await draft.undo();
  expect(counted()).toEqual(['a 1']);
  await draft.remove(draft.state.rows[0]!.key);
  expect([counted(), persist.mock.lastCall?.[1]]).toEqual([[], []]);
  // Only 10 ms after the first scan, yet it counts: taking a row out also ends the hold on its
  // code, which would otherwise pass for one still before the camera.
  await draft.scan('a', 'EAN13', 10);
  expect(counted()).toEqual(['a 1']);
});

test('a code without an answer is asked again when it is typed, and after a pause before the camera', async () => {
  const { draft, answers, resolve, counted } = await scanner();
  answers.set('a', Object.assign(new Error('Network Error'), { code: 'ERR_NETWORK' }));
  await draft.scan('a', 'EAN13', 0);
  expect(draft.state.error).toMatchObject({ message: 'Network Error' });
  answers.delete('a');
  // The camera is still in its pause 500 ms after the failure, so the server isn't asked. Typing
  // the code at 600 asks at once.
  await draft.scan('a', 'EAN13', 500);
  expect(resolve).toHaveBeenCalledTimes(1);
  await draft.scan('a', 'EAN13', 600, 'typed');
  expect(counted()).toEqual(['a 1']);

  answers.set('b', Object.assign(new Error('Network Error'), { code: 'ERR_NETWORK' }));
  await draft.scan('b', 'EAN13', 1000);
  answers.delete('b');
  // 3000 ms after the failure the pause is over, and the camera's own scan asks again.
  await draft.scan('b', 'EAN13', 4000);
  expect(counted()).toEqual(['a 1', 'b 1']);
});

test('a refusal empties the page and stops the scanner until it is bound anew', async () => {
  const { draft, answers, denied, counted } = await scanner();
  await draft.scan('a', 'EAN13', 0);
  const refusal = refused(403);
  // A 403 withdraws what was already counted as well: the rows go, denied is told the business,
  // and later scans reject instead of leaving an error in the state.
  answers.set('b', refusal);
  await draft.scan('b', 'EAN13', 1000);
  expect([counted(), draft.state.error, denied.mock.calls]).toEqual([[], refusal, [['shop']]]);
  await expect(draft.scan('a', 'EAN13', 2000)).rejects.toThrow('SCANNER_INACTIVE');
});

test('places are not counted, and a public place only shows the way in the assortment', async () => {
  const { draft, answers } = await scanner();
  // The shelf resolves as a MATCH like any goods, so its object type has to be looked at too; the
  // gate is told by its status, having no matches.
  answers.set('shelf', goods('shelf', { object_type: 'LOCATION' }));
  answers.set('gate', { status: 'PUBLIC_LOCATION_GUIDANCE_ONLY', matches: [], mutation_performed: false, location: {} });
  await draft.scan('shelf', 'QR', 0, 'another');
  expect(draft.state.error).toEqual(new Error('SCAN_TARGET_NOT_COUNTABLE'));
  await draft.scan('gate', 'QR', 1000);
  expect([draft.state.error, draft.state.rows.length]).toEqual([new Error('PUBLIC_LOCATION_NOT_INVENTORY_TARGET'), 0]);
});
