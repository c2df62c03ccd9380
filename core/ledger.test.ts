// @vitest-environment node
import { expect, test } from 'vitest';
import { Ledger } from './ledger';

// By the sixteenth write the first one has taken about 161,000 characters and left 639,000; that
// is more than a fourth, so the seventeenth is refused. Eight people with one keeper are counted
// together.
test('whoever has the service keep without end is stopped, and leaves room to everybody else', () => {
  const kept = new Ledger(800_000);
  const write = (person: string, times: number, size: number, keeper = person) => {
    const asked = { method: 'POST', path: '/notes', body: { text: 'a'.repeat(size) } };
    for (let time = 0; time < times; time += 1) kept.once({ id: person, keeper }, `${time}`, asked, () => ({}));
  };
  for (const greedy of 'abcdefgh') expect(() => write(greedy, 100, 10_000)).toThrow('room_full');
  expect(() => 'ijklmnop'.split('').forEach(one => write(one, 1, 10_000, 'one address'))).toThrow('room_full');
  write('somebody else', 10, 100);
});
