import { expect, test } from 'vitest';
import { onNewestVersion } from './newestVersion';

const refused = Object.assign(new Error('refused'), { response: { status: 409, data: { detail: 'tolvar_revision_conflict' } } });

/** A business that others sell in while somebody writes; a record of it is at a revision that the write may not know. */
function shop(sales: number, changed = false) {
  let version = 7 + sales;
  const api = { operationsContext: async () => ({ version }) as never };
  const write = async (expected: number) => {
    if (expected !== version || changed) throw refused;
    return (version += 1);
  };
  return () => onNewestVersion(api, { business_id: 'greens', version: 7 }, write);
}

test('a write goes through while others sell', async () => {
  expect(await shop(3)()).toBe(11);
});

test('a record that somebody else has changed stays refused', async () => {
  await expect(shop(0, true)()).rejects.toBe(refused);
  await expect(shop(2, true)()).rejects.toBe(refused);
});
