import { expect, test } from 'vitest';
import { sellerTabs, summaryOf } from './tabs';

const point = { id: 'p', label: 'Row 4', market_name: 'Keldora' };
const business = { id: 'b', name: 'Greens' };
const t = (key: string) => key;

test.each([
  ['businessForm', 'New business', ''],
  ['marketPlace', 'Place at a market', ''],
  ['profileDrafts', 'Profile draft', 'Greens'],
  ['unplacedOffers', 'Products without a point', 'Greens'],
  ['partnerOnboarding', 'Point setup', 'Keldora'],
  ['marketLocation', 'Point location', 'Keldora · Row 4'],
  ['staff', 'Employee access', 'Keldora · Row 4'],
])('the page %s says what it is and where', (name, title, summary) => {
  const tab = sellerTabs[name]!;
  expect(tab.title('en', t as never)).toBe(title);
  expect(summaryOf(tab, point as never, business as never)).toBe(summary);
});

test('without a point the business is named', () => {
  expect(summaryOf(sellerTabs['portions']!, undefined, business as never)).toBe('Greens');
});
