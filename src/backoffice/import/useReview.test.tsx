/*
 * Runs useReview against a fake api and checks what becomes of the text typed over a row, both
 * while a decision is under way and after a commit. `review` lays the common ground: it renders
 * the hook under an owner, opens one row and returns helpers that read the latest result. A test
 * supplies just the api calls it needs, and its importJob answers with the page of rows.
 */
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, test } from 'vitest';
import { identity } from '../../base/ids';
import type { ImportJob } from '../../runtime/records/imports';
import { anOwner } from '../../testing/AtWork';
import { deferred } from '../../testing/deferred';
import { aContext } from '../../testing/records';
import { OwnerContext } from '../../ui/hooks/useOwner';
import type { Command } from '../../ui/page/useCommand';
import type { Work } from '../../ui/page/Workplace';
import { useReview } from './useReview';

const job = { id: 'list', trading_point_id: 'front' };
const dill = { id: 'dill', row_number: 2, current_revision: 1, state: 'REVIEW', original: {} } as const;

async function review(api: object) {
  const owner = anOwner(api);
  // The cast silences the type checker, so a field that useReview newly reads from its work has to
  // be added here by hand.
  const work = { key: 'ann', actor: 'ann', business: 'shop', context: aContext(), can: () => true, active: true, revision: 1 } as unknown as Work;
  // `done` runs once the call has resolved; a rejected one skips it.
  const run = async <Value,>(send: (api: typeof owner.api) => Promise<Value>, done: (value: Value) => void) => done(await send(owner.api));
  const wrapper = ({ children }: PropsWithChildren) => <OwnerContext value={owner}>{children}</OwnerContext>;
  const { result } = renderHook(() => useReview(work, { run } as unknown as Command, job), { wrapper });
  // A function, because the result is replaced on each render. It needs an open row, which is why
  // `review` opens one before it returns.
  const opened = () => result.current.at(result.current.row!);
  // Merges with the edits so far: typing the price again keeps the name typed before.
  const type = (edits: object) => act(async () => opened().change({ edits: { ...opened().draft.edits, ...edits } }));
  await act(async () => result.current.open(dill));
  return { owner, result, opened, type };
}

test('what is typed over a row while its decision is on its way stays typed', async () => {
  // Holds the decision open, so that the second price is typed before the server has answered.
  const answer = deferred<undefined>();
  // importJob reads this variable at each call, so assigning it later makes the reload bring
  // revision 2.
  let row: object = dill;
  const { result, opened, type } = await review({
    importJob: async () => ({ ...job, items: [row], state: 'IN_PROGRESS' }),
    importDecision: () => answer.promise,
  });
  await type({ name: 'Dill', price: '4.10' });
  await act(async () => opened().decide('UPDATE'));
  await type({ price: '4.20' });
  row = { ...dill, current_revision: 2, state: 'DECIDED' };
  await act(async () => answer.resolve(undefined));
  await act(async () => result.current.pages.reload());
  // The name was sent and not touched again, so it leaves the draft. The price went out as 4.10
  // and was 4.20 by the time of the answer, so it stays.
  expect([result.current.row?.state, opened().draft.edits]).toEqual(['DECIDED', { price: '4.20' }]);
});

test('rows take no room among what was begun unless something is typed, and none once they are recorded', async () => {
  const page = { ...job, items: [dill], state: 'IN_PROGRESS', current_revision: 1 } as unknown as ImportJob;
  const { owner, result, opened, type } = await review({ importJob: async () => page, importDecision: async () => undefined, importCommit: async () => undefined });
  // Person, business and import make up the key. A missing entry reads as "{}" too, so it is the
  // check for "4.10" below that proves the key is the one in use.
  const begun = () => JSON.stringify(owner.unfinished.get(identity('ann', 'shop', identity('import', 'list'))) ?? {});
  await act(async () => opened().decide('CREATE'));
  expect(begun()).toBe('{}');
  await type({ price: '4.10' });
  expect(begun()).toContain('4.10');
  await act(async () => result.current.commit(page, [dill]));
  expect(begun()).toBe('{}');
});
