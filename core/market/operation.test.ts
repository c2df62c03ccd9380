// @vitest-environment node
import { expect, test } from 'vitest';
import { pageAfter } from './operation';

const rows = ['a', 'b', 'c', 'd'].map(id => ({ id }));
const after = (next: string | undefined) => ({ limit: '2', after: next });

test('the next page of a list goes on where the last one ended, also when that row is gone', () => {
  // The cursor is 'b@1'. With b present, the page starts after it, wherever it now stands; with b
  // removed, it starts at index 1, where c has moved up.
  const { next_after } = pageAfter(rows, after(undefined));
  const found = [rows, [{ id: 'new' }, ...rows], rows.toSpliced(1, 1)].map(list => pageAfter(list, after(next_after)).items);
  expect(found).toEqual([rows.slice(2), rows.slice(2), rows.slice(2)]);
});
