/*
 * Checks that PointPanel leads to the market place when the person has no point, and does not when
 * there is one.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { InBusiness } from '../../testing/business';
import type { Desk } from '../desk';
import { PointPanel } from './SellerTools';

test.each([
  ['who has no point yet is led to where they get one', [], true],
  ['who has one chooses it', [{ id: 'p', label: 'Row 4' }], false],
])('%s', (_name, value, isLed) => {
  const show = vi.fn();
  const tools = [{ tab: 'marketPlace', title: 'I sell at a market', open: true }];
  // Holds just the fields that this case of PointPanel reads, hence the cast by way of object.
  const desk = { work: { language: 'en', points: { value } }, tools, show } as object as Desk;
  render(
    <InBusiness>
      <PointPanel desk={desk} />
    </InBusiness>,
  );
  // The query gives null instead of throwing, so the case without the button goes on and finds
  // that show was not called.
  const way = screen.queryByRole('button', { name: /^I sell at a market/ });
  if (way) fireEvent.click(way);
  expect(show.mock.calls).toEqual(isLed ? [['marketPlace']] : []);
});
