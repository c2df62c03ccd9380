/*
 * Puts a draft through what can happen to it: a newer record, a save on its way, a lost answer, a
 * refusal, a page that closes. The tests type through change, move the record with rerender and
 * look at edited, overtaken and values. A higher revision says that the record has moved; sent and
 * own say whether that may be the person's own save. Drafts are kept with the owner, so forms that
 * are opened again share one.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { anOwner } from '../../testing/AtWork';
import { deferred } from '../../testing/deferred';
import { OwnerContext } from '../hooks/useOwner';
import { settleDrafts, useDraft } from './useDraft';

const ann = { actor: 'ann', business: 'shop' };

/** A form over a record, on a page that can be left and opened again. */
function form<Values extends object>(record: Values) {
  const owner = anOwner({});
  const open = (first: Values) =>
    renderHook(({ record: latest }) => useDraft(ann, 'offer', latest), {
      initialProps: { record: first },
      wrapper: ({ children }) => <OwnerContext value={owner}>{children}</OwnerContext>,
    });
  return { ...open(record), open, owner };
}
const offer = (price: string, revision: number) => ({ price, unit: 'kg', revision });

test('a form follows its record until something is typed, and then stands on what was seen', () => {
  const { result, rerender } = form(offer('10', 1));
  rerender({ record: offer('11', 2) });
  expect(result.current).toMatchObject({ edited: false, values: { price: '11' } });
  // Both calls come from the same render, and the second still keeps the price, because a change
  // builds on the latest edit and not on the rendered values.
  act(() => {
    result.current.change({ price: '12' });
    result.current.change({ unit: 'piece' });
  });
  rerender({ record: offer('9', 3) });
  // The draft was typed over revision 2 and the record is at 3, so it keeps showing 2 until rebase
  // lays the typed fields over revision 3.
  expect(result.current).toMatchObject({ overtaken: true, values: { price: '12', unit: 'piece', revision: 2 } });
  act(() => result.current.rebase());
  expect(result.current).toMatchObject({ overtaken: false, values: { price: '12', unit: 'piece', revision: 3 } });
  act(() => result.current.reset());
  expect(result.current.values).toEqual(offer('9', 3));
});

test('what is typed while the form is being saved stays, over the record as it was saved', async () => {
  const { result, rerender } = form(offer('10', 1));
  act(() => result.current.change({ price: '11', unit: 'g' }));
  const saved = { price: '11', unit: 'g', revision: 2 };
  const { promise, resolve } = deferred<typeof saved>();
  const sending = act(async () => result.current.saved(await result.current.sending(() => promise)));
  act(() => result.current.change({ price: '12' }));
  resolve(saved);
  await sending;
  rerender({ record: saved });
  // When the answer comes, 11 was sent and 12 is typed: only that difference survives, and saved
  // lays it over revision 2.
  expect(result.current).toMatchObject({ edited: true, overtaken: false, values: { price: '12', unit: 'g', revision: 2 } });
});

test('what is taken back while its save has no answer stays so once that is recorded', async () => {
  const { result } = form(offer('10', 1));
  act(() => result.current.change({ price: '11' }));
  await act(async () => void result.current.sending(() => deferred<never>().promise));
  // The values equal the seen record again, but the edit stays because sent is set; otherwise the
  // 10 would be lost once 11 is recorded.
  act(() => result.current.change({ price: '10' }));
  act(() => result.current.saved(offer('11', 2)));
  expect(result.current).toMatchObject({ edited: true, overtaken: false, values: { price: '10', revision: 2 } });
});

test('who types on while their save has no answer, and leaves, has been overtaken by nobody but others', async () => {
  const { result, unmount, open, owner } = form(offer('10', 1));
  act(() => result.current.change({ price: '11' }));
  await act(async () => void result.current.sending(() => deferred<never>().promise));
  act(() => result.current.change({ unit: 'g' }));
  unmount();
  // The draft knows neither key nor body of its write, so this one matches it: price 11 counts as
  // saved, and unit g stays as typed since.
  settleDrafts(owner.unfinished, { key: 'k', method: 'PUT', path: '/offer', body: {}, state: 'UNKNOWN' }, true);
  const again = open(offer('11', 2));
  // Apart from its revision the record equals what was sent, so revision 2 counts as the person's
  // own; price 12 at revision 3 doesn't.
  expect(again.result.current).toMatchObject({ edited: true, overtaken: false, values: { price: '11', unit: 'g', revision: 2 } });
  again.rerender({ record: offer('12', 3) });
  expect(again.result.current.overtaken).toBe(true);
});

test('what is typed while a form is sent as it stood stays, and was overtaken by nobody', async () => {
  const { result, rerender } = form(offer('10', 1));
  const { promise, resolve } = deferred<void>();
  // Nothing is typed yet, so sending makes an edit equal to the record, just to remember what was
  // sent.
  const sending = act(() => result.current.sending(() => promise));
  act(() => result.current.change({ price: '12' }));
  resolve();
  await sending;
  rerender({ record: offer('10', 2) });
  expect(result.current).toMatchObject({ edited: true, overtaken: false, values: { price: '12' } });
});

test('who types on before their save is read again has been overtaken by nobody but others', async () => {
  const { result, rerender } = form(offer('10', 1));
  act(() => result.current.change({ price: '11' }));
  await act(async () => result.current.saved(await result.current.sending(async () => offer('11', 2))));
  // The hook is still given revision 1; the 11 comes from the record that saved has kept.
  expect(result.current).toMatchObject({ edited: false, values: { price: '11' } });
  act(() => result.current.change({ price: '12' }));
  rerender({ record: offer('11', 2) });
  expect(result.current).toMatchObject({ edited: true, overtaken: false, values: { price: '12', revision: 2 } });
  rerender({ record: offer('13', 3) });
  expect(result.current.overtaken).toBe(true);
});

test('a record that changes while its save has no answer is nobody else’s until that is known', async () => {
  const { result, rerender } = form(offer('10', 1));
  // The leading space keeps the typed price unequal to the 11 that is read later, so the edit
  // doesn't end as already saved.
  act(() => result.current.change({ price: ' 11' }));
  const { promise, reject } = deferred<never>();
  await act(async () => void result.current.sending(() => promise).catch(() => undefined));
  rerender({ record: offer('11', 2) });
  expect(result.current).toMatchObject({ edited: true, overtaken: false, values: { price: ' 11' } });
  await act(async () => reject(new Error('refused')));
  // The refusal clears sent, which had held the verdict back, so revision 2 over 1 now counts as
  // somebody else's.
  expect(result.current.overtaken).toBe(true);
});

test('what the server has by now is no edit, and isn’t one when others change it later', () => {
  const { result, rerender } = form(offer('10', 1));
  act(() => result.current.change({ price: '11' }));
  act(() => result.current.change({ price: '10' }));
  expect(result.current.edited).toBe(false);
  act(() => result.current.change({ price: '12' }));
  rerender({ record: offer('12', 2) });
  // The typed 12 meets a 12 at a newer revision, so the draft ends here; if it stayed, revision 3
  // would overtake it.
  expect(result.current).toMatchObject({ edited: false, overtaken: false });
  rerender({ record: offer('13', 3) });
  expect(result.current).toMatchObject({ edited: false, values: { price: '13' } });
});

test('who comes back finds what they typed, on the revision that they saw, and no word of it while the record is read', () => {
  const { result, unmount, open } = form(offer('10', 4));
  act(() => result.current.change({ price: '12' }));
  unmount();
  const again = open(offer('', 0));
  // Revision 0 is older than the seen 4, so the record counts as unread, and the draft is held
  // back but not discarded.
  expect(again.result.current.edited).toBe(false);
  again.rerender({ record: offer('10', 5) });
  expect(again.result.current).toMatchObject({ overtaken: true, values: { price: '12', revision: 4 } });
});

test('a time that the form of something new fills in by itself is filled in anew', () => {
  const { result, unmount, open } = form({ amount: '', at: '08:00' });
  act(() => result.current.change({ amount: '5' }));
  unmount();
  // The time is the same in what was seen and what was typed, so the new 09:30 wins; with no
  // revision on either side, nothing is overtaken.
  expect(open({ amount: '', at: '09:30' }).result.current.values).toEqual({ amount: '5', at: '09:30' });
});
