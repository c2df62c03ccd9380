// @vitest-environment node
import { expect, test } from 'vitest';
import { ledger } from './ledger';

test('whoever has the service keep without end is stopped, and leaves room to everybody else', () => {
  const kept = ledger();
  const write = (person: string, times: number, size: number) => {
    const asked = { method: 'POST', path: '/notes', body: { text: 'a'.repeat(size) } };
    for (let time = 0; time < times; time += 1) kept.once(person, `${time}`, asked, () => ({}));
  };
  for (const greedy of 'abcdefgh') expect(() => write(greedy, 100, 10_000_000)).toThrow('room_full');
  write('somebody else', 10, 100_000);
});
