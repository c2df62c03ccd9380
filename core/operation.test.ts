// @vitest-environment node
import { expect, test } from 'vitest';
import { pageAfter } from './operation';

const rows = ['a', 'b', 'c', 'd'].map(id => ({ id }));
const after = (next: string | undefined) => ({ limit: '2', after: next });

test('the next page of a list goes on where the last one ended, also when that row is gone', () => {
  const { next_after } = pageAfter(rows, after(undefined));
  // The place is 'b@1'. With a row put in front, b is found at index 2, so the page starts at 3;
  // with b gone, the number 1 after the @ is the start, where c now stands.
  const found = [rows, [{ id: 'new' }, ...rows], rows.toSpliced(1, 1)].map(list => pageAfter(list, after(next_after)).items);
  expect(found).toEqual([rows.slice(2), rows.slice(2), rows.slice(2)]);
});

test('a list asked for its next page by the name of another shows its first', () => {
  // Asked by 'after', the query has no place at all, so the start falls back to 0.
  const asked = { limit: '2', cursor: 'b@1' };
  expect([pageAfter(rows, asked).items, pageAfter(rows, asked, 'cursor').items]).toEqual([rows.slice(0, 2), rows.slice(2)]);
});
