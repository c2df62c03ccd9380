/*
 * Renders the runners tab with a command that is pending and has failed with the retry-available
 * code, then counts the buttons that close the wait. One button shows when the open path is a
 * preference of this very point, and none when the path belongs to an order.
 */
import { act, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { anOwner } from '../../testing/AtWork';
import { InBusiness } from '../../testing/business';
import { OwnerContext } from '../../ui/hooks/useOwner';
import type { Desk, TabPageProps } from '../desk/index';
import { Runners } from './Runners';

test.each([
  ['/businesses/shop/points/stall/preferred-karvo/ann', 1],
  ['/businesses/shop/portions/order/fulfillment/accept', 0],
])('whoever waits for %s may stop waiting here: %i', async (path, ways) => {
  // Both cases carry the same failure, so the path alone decides between one button and none.
  const command = { pending: true, open: { path }, failure: new Error('LIFECYCLE_ORIGINAL_RESULT_NOT_FOUND_RETRY_AVAILABLE') };
  const work = { key: 'ann', business: 'shop', language: 'en', t: (key: string) => key, active: true, revision: 1 };
  const desk = { work, command, point: { id: 'stall' }, Page: ({ children }: TabPageProps) => children } as object as Desk;
  const page = { business_id: 'shop', point_id: 'stall', dispatch_effect: 'NONE', candidates: [], preferences: [] };
  await act(async () =>
    void render(
      <OwnerContext value={anOwner({ sellerPreferredKarvo: async () => page })}>
        <InBusiness>
          <Runners desk={desk} />
        </InBusiness>
      </OwnerContext>,
    ),
  );
  expect(screen.queryAllByRole('button', { name: 'Close local wait' })).toHaveLength(ways);
});
