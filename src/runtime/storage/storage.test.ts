import { randomUUID } from 'node:crypto';
import { beforeEach, describe, expect, test } from 'vitest';
import type { TextStore } from '../../platform/secureStore';
import { memoryStore } from '../../testing/memoryStore';
import { actor, business, prefix, storageOver } from '../../testing/runtime';
import { chunkedStorage } from './chunkedStorage';

const key = `${prefix}_${actor}_pending`;

let memory: ReturnType<typeof memoryStore>;
let store: TextStore;

const open = () => storageOver(memory);
const files = () => Object.keys(memory.values).filter(name => name.startsWith('file/'));

const write = (body: unknown, more = {}) =>
  JSON.stringify({ key: 'k', method: 'POST', path: '/any', body, state: 'PENDING', scope: { actor, context: 'SELLER' }, ...more });
const photo = {
  expected_revision: 1,
  content_base64: 'A'.repeat(200000),
  sha256: 'a'.repeat(64),
  capture_provenance: 'DEVICE_APP_CAMERA',
  app_capture: { source: 'CURRENT_APP_CAMERA', captured_at: '2025-01-01T00:00:00Z' },
};
const primary = { path: `/businesses/${business}/offers/${business}/primary-photo` };

beforeEach(() => {
  memory = memoryStore();
  store = open();
});

test.each([
  ['an empty text', '', 1],
  ['one full chunk', 'x'.repeat(1398), 1],
  ['one character more', 'x'.repeat(1399), 2],
  ['other scripts, quotes and line ends', 'Ҷумъа "Бозор"\n🍎'.repeat(20), 2],
  ['the longest value', 'x'.repeat(130998), 94],
])('%s comes back as it was', async (_name, value, count) => {
  const chunks = chunkedStorage(memory, randomUUID, prefix);
  await chunks.set(key, value);
  expect(await chunks.get(key)).toBe(value);
  expect(Object.keys(memory.values).filter(name => /_\d+$/.test(name))).toHaveLength(count);
  expect(Object.values(memory.values).every(text => text.length <= 1400 && /^[ -~]*$/.test(text))).toBe(true);
  await chunks.remove(key);
  expect(memory.values).toEqual({});
});

test('a value that is too long leaves the old one', async () => {
  const chunks = chunkedStorage(memory, randomUUID, prefix);
  await chunks.set(key, 'old');
  await expect(chunks.set(key, 'x'.repeat(130999))).rejects.toThrow('BUSINESS_DRAFT_STORAGE_SIZE_LIMIT');
  expect(await chunks.get(key)).toBe('old');
});

test.each([
  ['small', write('old'), write('new'.repeat(1000))],
  ['large', write('o'.repeat(150000)), write('n'.repeat(150000))],
  ['small after large', write('o'.repeat(150000)), write('new')],
])('a phone that dies while it writes keeps the old value or the new one: %s', async (_name, old, next) => {
  for (let steps = 0, finished = false; !finished; steps += 1) {
    memory = memoryStore();
    await open().set(key, old);
    memory.stop(steps);
    finished = await open().set(key, next).then(() => true, () => false);
    memory.start();
    expect([old, next]).toContain(await open().get(key));
    await open().set(key, write('x'.repeat(150000)));
    await open().remove(key);
    expect(memory.values).toEqual({});
  }
});

test('writes and reads of one key take turns', async () => {
  const outcomes = [store.set(key, 'one'), store.get(key), store.set(key, 'two'), store.get(key)];
  expect(await Promise.all(outcomes)).toEqual([undefined, 'one', undefined, 'two']);
});

test.each(['other_key', `${prefix}_`, `${prefix}_a/b`, `${prefix}_${'a'.repeat(201)}`])(
  'a key outside the namespace is refused: %s',
  async outside => {
    await expect(store.set(outside, 'x')).rejects.toThrow('BUSINESS_STORAGE_NAMESPACE_REQUIRED');
    expect(memory.values).toEqual({});
  },
);

test('damaged chunks are reported, never read as a value', async () => {
  await store.set(key, 'value');
  const [chunk] = Object.keys(memory.values).filter(name => name.endsWith('_0'));
  delete memory.values[chunk!];
  await expect(store.get(key)).rejects.toThrow('BUSINESS_DRAFT_STORAGE_REVIEW_REQUIRED');
  memory.values[key] = 'plain';
  expect(await store.get(key)).toBe('plain');
});

test.each([
  ['a document of 14 million characters', write({ content_base64: 'A'.repeat(14000000) })],
  ['a long text in another script', write('я'.repeat(30000))],
  ['the primary photo of an offer', write(photo, primary)],
])('%s lies in a file of its own', async (_name, value) => {
  await store.set(key, value);
  expect(files()).toHaveLength(1);
  expect(await open().get(key)).toBe(value);
  await store.remove(key);
  expect(memory.values).toEqual({});
});

test('a draft with photos lies in a file, a last-known copy never does', async () => {
  const draft = JSON.stringify({ version: 1, actor, draft: { photos: 'A'.repeat(200000) } });
  await store.set(`${prefix}_${actor}_work_application_draft`, draft);
  expect(await store.get(`${prefix}_${actor}_work_application_draft`)).toBe(draft);
  const copy = store.set(`${prefix}_${actor}_last_known_BUYER_PUBLIC`, draft);
  await expect(copy).rejects.toThrow('BUSINESS_DRAFT_STORAGE_SIZE_LIMIT');
});

const review = 'BUSINESS_PHOTO_INTENT_REVIEW_REQUIRED';
const other = 'a0000000-0000-4000-8000-000000000002';

test.each([
  ['of somebody else', write('x'.repeat(150000), { scope: { actor: other, context: 'SELLER' } })],
  ['of a primary photo from elsewhere', write({ ...photo, capture_provenance: 'DEVICE_APP_CAMERA_DEV' }, primary)],
  ['of a primary photo with something besides', write({ ...photo, more: 1 }, primary)],
  ['of a primary photo in another context', write(photo, { ...primary, scope: { actor, context: 'BUYER' } })],
])('a long write %s is refused and changes nothing', async (_name, value) => {
  await store.set(key, 'old');
  const before = { ...memory.values };
  await expect(store.set(key, value)).rejects.toThrow(review);
  expect(memory.values).toEqual(before);
});

describe.each([
  ['a short value', write('short')],
  ['a value in a file', write('x'.repeat(150000))],
])('%s', (_name, value) => {
  test('that the phone can’t read for a moment is neither damaged nor lost', async () => {
    await store.set(key, value);
    for (let step = 0, outcome = ''; outcome !== value; step += 1) {
      memory.fail('get', step);
      outcome = (await store.get(key).catch(String)) ?? 'lost';
      expect(['Error: STORE_FAILED', value]).toContain(outcome);
    }
  });

  test('goes with all its pieces, though one of them could not be read at first', async () => {
    for (let step = 0, removed = false; !removed; step += 1) {
      await store.set(key, value);
      memory.fail('get', step);
      removed = await store.remove(key).then(() => true, () => false);
      if (!removed) await open().remove(key);
      expect(Object.keys(memory.values)).toEqual([]);
    }
  });

  test('goes with all its pieces, though one of them is damaged', async () => {
    await store.set(key, value);
    const pieces = Object.keys(memory.values).filter(name => !name.startsWith('file/')).length;
    for (let piece = 0; piece < pieces; piece += 1) {
      await store.set(key, value);
      memory.values[Object.keys(memory.values).filter(name => !name.startsWith('file/'))[piece]!] = '{';
      await store.remove(key);
      expect(Object.keys(memory.values)).toEqual([]);
    }
  });
});

test.each([
  ['changed', (file: string) => void (memory.values[file] = memory.values[file]!.replace('x', 'y'))],
  ['gone', (file: string) => void delete memory.values[file]],
])('a file that was %s outside the app is never read', async (_name, damage) => {
  await store.set(key, write('x'.repeat(150000)));
  damage(files()[0]!);
  await expect(store.get(key)).rejects.toThrow(review);
});
