/*
 * Feeds lists of package states to the English summary and checks which sentence comes back, or
 * that none does.
 */
import { expect, test } from 'vitest';
import { pickupPackageSummary } from './summary';

test.each([
  [[], undefined],
  [['EXPECTED'], undefined],
  [['EXPECTED', 'INSPECTED'], /^Waiting/],
  [['ACCEPTED', 'ACCEPTED', 'HANDED_OVER'], /not complete/],
  [['ACCEPTED', 'ACCEPTED'], /^Transfer confirmed/],
])('packages that are %j', (states, text) => {
  const summary = pickupPackageSummary(
    'en',
    states.map(state => ({ state })),
  );
  if (text) expect(summary).toMatch(text);
  else expect(summary).toBeUndefined();
});
