/*
 * Checks how seller tabs are titled and what line stands below. The titles depend on the look, so
 * the hook is rendered inside InBusiness for a page's own name and without it for the catalogue
 * text.
 */
import { renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { InBusiness } from '../../testing/business';
import { sellerTabs, summaryOf } from './tabs';
import { useTitles } from './titles';

const point = { id: 'p', label: 'Row 4', market_name: 'Keldora' };
const business = { id: 'b', name: 'Greens' };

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
  expect(renderHook(useTitles, { wrapper: InBusiness }).result.current(tab.title)).toBe(title);
  // staff has no summary function, so market and label are joined; marketPlace gives an empty
  // line, and partnerOnboarding the market alone.
  expect(summaryOf(tab, point as never, business as never)).toBe(summary);
});

test('in the plain look a page is called as the way to it', () => {
  expect(renderHook(useTitles).result.current(sellerTabs['staff']!.title)).toBe('tolvar.business.staff');
});

test('without a point the business is named', () => {
  expect(summaryOf(sellerTabs['portions']!, undefined, business as never)).toBe('Greens');
});
