import { expect, test } from 'vitest';
import { deferred } from '../testing/deferred';
import { limited } from './limited';

test('two run, the others wait in order, and one too many is refused', async () => {
  const run = limited(2, 3, 'BUSY');
  const started: number[] = [];
  const ends = Array.from({ length: 5 }, () => deferred());
  const step = (number: number) => () => {
    started.push(number);
    return ends[number]!.promise;
  };
  const steps = ends.map((_, number) => run(step(number), () => true));
  await expect(run(step(0), () => true)).rejects.toThrow('BUSY');
  expect(started).toEqual([0, 1]);

  ends[1]!.reject(new Error('LOST'));
  await expect(steps[1]).rejects.toThrow('LOST');
  expect(started).toEqual([0, 1, 2]);
  ends.forEach(({ resolve }) => resolve());
  await Promise.allSettled(steps);
  expect(started).toEqual([0, 1, 2, 3, 4]);
  await run(step(0), () => true);
  expect(started).toHaveLength(6);
});

test('whoever has left gives up the turn, and makes room at once', async () => {
  const run = limited(1, 2, 'BUSY');
  const first = deferred();
  const started: string[] = [];
  let present = true;
  const step = (name: string) => async () => void started.push(name);
  void run(() => first.promise, () => true);
  void run(step('left'), () => present);
  void run(step('left too'), () => present);
  await expect(run(step('too many'), () => true)).rejects.toThrow('BUSY');
  present = false;
  const last = run(step('came later'), () => true);
  first.resolve();
  await last;
  expect(started).toEqual(['came later']);
});
