/*
 * Exercises the notes of prints on a store in memory, whose raw values the tests read and damage
 * directly. A phone() joins such a store with a spy for the native forget, and a second phone over
 * the same values plays the app after a restart. The tests follow a note from its creation to its
 * removal, and check the limit, the turn-taking and what happens when somebody leaves or a purge
 * comes in between.
 */
import { randomUUID } from 'node:crypto';
import { expect, test, vi } from 'vitest';
import { memoryStore } from '../../testing/memoryStore';
import { createPrintPointers, type PrintScope } from './pointers';

const always = () => true;
const sha256 = 'a'.repeat(64);
/**
 * Must equal the prefix in pointers.ts, which is not exported: the tests look up stored keys with
 * it.
 */
const prefix = 'tolvar_dev_business_print_';
/**
 * It reads ann, which is declared below, so it can be called only once the whole module has run,
 * as the tests do.
 */
const scope = (facts: Partial<PrintScope> = {}): PrintScope => ({ actor: ann, business: randomUUID(), point: null, job: randomUUID(), ...facts });
const ann = randomUUID();

function phone(values: Record<string, string> = {}) {
  const store = memoryStore(values);
  const forgotten = vi.fn(async () => undefined);
  return { store, forgotten, pointers: createPrintPointers(store, forgotten, randomUUID) };
}

test('a print is noted before it begins, marked once its window was seen, and found after a restart', async () => {
  const { store, pointers } = phone();
  const job = scope({ point: randomUUID() });
  const { reference } = await pointers.create(job, sha256, always);
  await pointers.create(scope(), sha256, always);
  await pointers.observe(job, reference);
  const after = phone(store.values).pointers;
  expect(await after.list(job, always)).toMatchObject([{ ...job, sha256, reference, state: 'DIALOG_OBSERVED' }]);
  // A note with a point does not show up among those of the whole business, though all else is
  // equal.
  expect(await after.list({ ...job, point: null }, always)).toEqual([]);
  await expect(after.forget(scope(), reference)).rejects.toThrow('PRINT_RECOVERY_SCOPE_MISMATCH');
  await after.forget(job, reference);
  expect(await after.list(job, always)).toEqual([]);
});

test('sixteen notes fill the phone, and the next print waits until one is let go', async () => {
  const { pointers } = phone();
  const job = scope();
  // All sixteen are asked for at once. They succeed only because they run in turn: side by side,
  // each would read the same index and overwrite what the others had added.
  const [first] = await Promise.all(Array.from({ length: 16 }, () => pointers.create(job, sha256, always)));
  await expect(pointers.create(job, sha256, always)).rejects.toThrow('PRINT_RECOVERY_FULL_FORGET_OLD_POINTER');
  await pointers.forget(job, first!.reference);
  await expect(pointers.create(job, sha256, always)).resolves.toMatchObject({ state: 'PLANNED' });
});

test('whoever leaves while a note is written leaves none', async () => {
  const { store, forgotten, pointers } = phone();
  let asked = 0;
  // The first question comes before the work and the second after the note is written, so this one
  // is undone: the index goes back to the empty list, and the native side is told once.
  await expect(pointers.create(scope(), sha256, () => (asked += 1) < 2)).rejects.toThrow('TOLVAR_RESPONSE_STALE');
  expect(store.values).toEqual({ [`${prefix}index`]: '[]' });
  expect(forgotten).toHaveBeenCalledTimes(1);
});

test('notes of others and damaged ones go, and a damaged list reads as empty', async () => {
  const { store, pointers } = phone();
  const [mine, other] = [scope(), scope({ actor: randomUUID() })];
  const kept = await pointers.create(mine, sha256, always);
  await pointers.create(other, sha256, always);
  const damaged = await pointers.create(mine, sha256, always);
  store.values[prefix + damaged.reference] = '{"actor":';
  expect(await pointers.list(mine, always)).toEqual([kept]);
  await pointers.retainActor(ann, always);
  expect(JSON.parse(store.values[`${prefix}index`]!)).toEqual([kept.reference]);
  // What remains is the index and the one note kept; the other person's note and the damaged one
  // are gone from the store too.
  expect(Object.keys(store.values)).toHaveLength(2);
  store.values[`${prefix}index`] = '{}';
  expect(await pointers.list(mine, always)).toEqual([]);
  await expect(pointers.create(mine, sha256, always)).resolves.toBeDefined();
});

test('the next person on the phone finds nothing, not even what was asked for just before', async () => {
  const { store, pointers } = phone();
  const job = scope();
  await pointers.create(job, sha256, always);
  // Not awaited, so that the purge starts while the list is still under way. Purge raises its
  // counter at once, and the list finds it changed before it can answer.
  const asked = pointers.list(job, always);
  const purged = pointers.purge();
  await expect(asked).rejects.toThrow('TOLVAR_RESPONSE_STALE');
  await purged;
  expect(store.values).toEqual({});
});
