/*
 * Checks progress over a bundle with 100 bytes already there: a negative count adds nothing, and a
 * total of 0 sets no upper limit.
 */
import { expect, test } from 'vitest';
import { mapBundleProgress } from './progress';

test.each([
  { arrived: 30, of: 200, told: 130 },
  { arrived: 150, of: 200, told: 200 },
  { arrived: -1, of: 200, told: 100 },
  { arrived: 30, of: 0, told: 130 },
])('behind 100 bytes, $arrived more of $of make $told', ({ arrived, of, told }) => {
  const progress = mapBundleProgress({ totalBytesWritten: arrived, totalBytesExpectedToWrite: 0 }, 100, of);
  expect(progress).toEqual({ totalBytesWritten: told, totalBytesExpectedToWrite: of });
});
