import { expect, test } from 'vitest';
import { memoryStore } from '../testing/memoryStore';
import { createUnfinished } from './unfinished';

const key = 'begun';
const settle = async () => {
  for (let turn = 0; turn < 20; turn += 1) await Promise.resolve();
};

/** The app on one phone, ended and opened again by whoever signs in. */
function phone() {
  const store = memoryStore();
  return {
    store,
    async open(person: string) {
      const unfinished = createUnfinished(store, key);
      unfinished.open(person);
      await settle();
      return unfinished;
    },
  };
}

test('what somebody has begun is there again after a restart, until they end it', async () => {
  const { open } = phone();
  const first = await open('ann');
  first.set('ann', 'expense', { amount: '12.50' });
  first.set('ann', 'count', { melon: '3' });
  await first.keep();
  const second = await open('ann');
  expect([second.get('expense'), second.get('count')]).toEqual([{ amount: '12.50' }, { melon: '3' }]);
  second.set('ann', 'expense', undefined);
  await second.keep();
  const third = await open('ann');
  expect([third.get('expense'), third.get('count')]).toEqual([undefined, { melon: '3' }]);
});

test('typing that goes on while the phone still reads is added to what was kept', async () => {
  const { store, open } = phone();
  const first = await open('ann');
  first.set('ann', 'expense', '1');
  await first.keep();
  const second = createUnfinished(store, key);
  second.open('ann');
  second.set('ann', 'count', '2');
  await second.keep();
  expect([second.get('expense'), second.get('count')]).toEqual(['1', '2']);
});

test('two tabs keep what was begun in either, and what was ended in one stays ended', async () => {
  const { store, open } = phone();
  const tell: (() => void)[] = [];
  const tabs = [1, 2].map(() => createUnfinished(store, key, (_key, changed) => tell.push(changed)));
  const type = async (tab: number, name: string, value: unknown) => {
    tabs[tab]!.set('ann', name, value);
    await tabs[tab]!.keep();
    tell[1 - tab]!();
  };
  tabs.forEach(tab => tab.open('ann'));
  await settle();
  await type(0, 'expense', '1');
  await type(1, 'count', '2');
  await type(0, 'sale', '3');
  await type(0, 'expense', undefined);
  await type(1, 'count', '4');
  const next = await open('ann');
  expect(['expense', 'count', 'sale'].map(next.get)).toEqual([undefined, '4', '3']);
});

test('a store that can’t be read for once loses nothing', async () => {
  const { store, open } = phone();
  const first = await open('ann');
  first.set('ann', 'expense', '1');
  await first.keep();
  store.fail('get');
  const second = await open('ann');
  second.set('ann', 'count', '2');
  await second.keep();
  const third = await open('ann');
  expect([third.get('expense'), third.get('count')]).toEqual(['1', '2']);
});

test.each([
  ['who signs out leaves nothing', 'ann', true, false],
  ['who signs out leaves nothing after a restart', 'ann', true, true],
  ['another person neither sees nor keeps it', 'bob', false, false],
  ['another person neither sees nor keeps it after a restart', 'bob', false, true],
])('%s', async (_name, next, signsOut, restarts) => {
  const { store, open } = phone();
  const first = await open('ann');
  first.set('ann', 'expense', '1');
  await first.keep();
  if (signsOut) await first.purge();
  const second = restarts ? await open(next) : first;
  second.open(next);
  await settle();
  expect([second.get('expense'), store.values[key]]).toEqual([undefined, undefined]);
  second.set('ann', 'late', '2');
  expect(second.get('late')).toBe(next === 'ann' ? '2' : undefined);
});

test('where it is too much for the phone, what was touched last stays', async () => {
  const { open } = phone();
  const first = await open('ann');
  for (const name of ['old', 'new']) first.set('ann', name, 'x'.repeat(100_000));
  await first.keep();
  const second = await open('ann');
  expect([second.get('old'), second.get('new')?.toString().length]).toEqual([undefined, 100_000]);
});
