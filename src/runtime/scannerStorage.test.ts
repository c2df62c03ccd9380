/*
 * Drives ScannerStorage against an in-memory store with real SHA-256 keys, checking both what read
 * gives back and what lies in the store. A fresh store per test, or per round of the interruption
 * loop, keeps drafts apart. The cases go from the stored form, through changes after an offer or a
 * sale, to interrupted writes, the size limit, eviction and purging.
 */
import { createHash } from 'node:crypto';
import { expect, test } from 'vitest';
import { memoryStore } from '../testing/memoryStore';
import type { ScanBinding, ScanRow } from './records/scans';
import { ScannerStorage } from './scannerStorage';

/**
 * The storage key is a hash of this object's JSON, so the order of the fields counts as much as
 * their values.
 */
const binding = (business = 'shop', mode: ScanBinding['mode'] = 'COUNT'): ScanBinding => ({
  app: 'BUSINESS',
  session: 's',
  actor: 'ann',
  business,
  membershipRevision: 2,
  mode,
});
const row = (key: string, more: Partial<ScanRow> = {}): ScanRow => ({ key, raw_code: key, symbology: 'EAN13', status: 'MATCH', quantity: '1', ...more });
const rows = (count: number, more?: Partial<ScanRow>) => Array.from({ length: count }, (_, index) => row(`k${index}`, more));

function phone() {
  const store = memoryStore();
  // Storage accepts only keys that end in 64 lowercase hex digits, which a shortened or made-up
  // hash would fail.
  const storage = new ScannerStorage(store, async text => createHash('sha256').update(text).digest('hex'));
  return { store, storage };
}

test('a draft is found again under the key and in the form in which phones hold it', async () => {
  const { store, storage } = phone();
  await storage.write(binding(), [row('a', { name: 'Себ' })]);
  const key = `tolvar_dev_business_scans_${createHash('sha256').update(JSON.stringify(binding())).digest('hex')}`;
  expect(JSON.parse(store.values[key]!)).toEqual({ chunks: 1, complete: true, business: 'shop' });
  // The backslash is doubled because the stored text holds the six ASCII characters of the escape,
  // not the letter itself.
  expect(store.values[`${key}_0`]).toContain('\\u0421');
  expect(await storage.read(binding())).toEqual([row('a', { name: 'Себ' })]);
  expect(await storage.read(binding('shop', 'SALE'))).toBeUndefined();
});

/** Of this row a product was made, as far as the phone knows. */
const begun = (title: string) => ({ catalogue_draft: { create_body: { title } } });

test('a product that is made belongs to the row of which it was made', async () => {
  const { storage } = phone();
  await storage.write(binding('cellar'), [row('a', begun('Dill'))]);
  await storage.write(binding(), [row('a', begun('Melon')), row('b', begun('Dill'))]);
  const offer_id = '0000000f-0000-4000-8000-000000000001';
  // Only the row whose create_body equals this body takes the id; the Dill rows differ in title
  // and stay as they were.
  await storage.offered({ path: '/businesses/shop/offers', body: { title: 'Melon' } }, { id: offer_id });
  expect(await storage.read(binding())).toEqual([row('a', { catalogue_draft: { create_body: { title: 'Melon' }, offer_id } }), row('b', begun('Dill'))]);
  expect(await storage.read(binding('cellar'))).toEqual([row('a', begun('Dill'))]);
});

test('what was scanned for a sale whose answer was lost isn’t there for the next buyer', async () => {
  const { storage } = phone();
  const kept = [binding(), binding('cellar', 'SALE')];
  for (const each of [...kept, binding('shop', 'SALE')]) await storage.write(each, rows(1));
  await storage.sold({ path: '/businesses/shop/sales' });
  // The emptied draft is still stored, hence an empty list and not undefined.
  expect(await storage.read(binding('shop', 'SALE'))).toEqual([]);
  for (const each of kept) expect(await storage.read(each)).toEqual(rows(1));
});

test('a phone that dies while it writes keeps a whole draft, the old one or the new, and nothing after a sign-out', async () => {
  for (let steps = 0; steps < 40; steps += 1) {
    const { store, storage } = phone();
    await storage.write(binding(), rows(30));
    // The 30 rows fill chunks 0 and 1, and the 40 go to 94 to 96. Until the head is rewritten it
    // names the old chunks, so a stop at any step leaves one whole copy.
    store.stop(steps);
    await storage.write(binding(), rows(40)).catch(() => undefined);
    store.start();
    const found = (await storage.read(binding())) as ScanRow[];
    expect([30, 40]).toContain(found.length);
    await storage.purge();
    expect(store.values).toEqual({});
  }
});

test('hints make room for rows, and what is too long all the same leaves the last draft', async () => {
  const { storage } = phone();
  const canonical_hints = { items: [{ product_id: 'p', name: 'x'.repeat(2000) }] };
  // 80 hints of 2000 characters exceed the limit of 131,000, so the rows are stored without them.
  await storage.write(binding(), rows(80, { canonical_hints }));
  expect(await storage.read(binding())).toEqual(rows(80));
  // Names aren't dropped like hints, and the size is checked before the store is touched.
  await expect(storage.write(binding(), rows(80, { name: 'x'.repeat(2000) }))).rejects.toThrow('SCANNER_DRAFT_SIZE_LIMIT');
  expect(await storage.read(binding())).toHaveLength(80);
});

test('sixteen drafts are kept; a refusal removes those of its business, a sign-out all', async () => {
  const { store, storage } = phone();
  for (let number = 0; number < 17; number += 1) await storage.write(binding(`b${number}`), rows(1));
  const left = async () => (await Promise.all(Array.from({ length: 17 }, (_, number) => storage.read(binding(`b${number}`))))).filter(Boolean).length;
  // With 16 keys listed, the seventeenth write evicts the oldest, b0.
  expect([await storage.read(binding('b0')), await left()]).toEqual([undefined, 16]);
  await storage.purgeBusiness('b5');
  expect([await storage.read(binding('b5')), await left()]).toEqual([undefined, 15]);
  // Deliberately not awaited: the write notes its epoch before purge raises it, so at its turn it
  // stores nothing and still resolves.
  const late = storage.write(binding('b1'), rows(50));
  await storage.purge();
  await late;
  expect(store.values).toEqual({});
});
