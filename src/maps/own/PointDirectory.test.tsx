/*
 * Checks that a point's directory is requested only while the page's menu is open, by counting
 * calls to the server mock as the menu is turned and the session changes.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { anOwner } from '../../testing/AtWork';
import { InBusiness } from '../../testing/business';
import { OwnerContext } from '../../ui/hooks/useOwner';
import { BusinessAdvanced, BusinessFrame } from '../../ui/page/BusinessFrame';
import type { Work } from '../../ui/page/Workplace';
import { PointDirectory } from './PointDirectory';
import type { OwnCommercePoint } from './points';

const t = (key: string) => key;
const turnMenu = () => fireEvent.click(screen.getByRole('button', { name: 'Additional actions' }));
const point = { trading_point_id: 'p', business_id: 'b', market_id: 'm' } as OwnCommercePoint;

test('a directory is read for who looks at it, and no longer', async () => {
  const marketMapBundle = vi.fn(async () => ({ market_id: 'm', state: 'MAP_NOT_CONFIGURED' }));
  const owner = anOwner({ marketMapBundle });
  // `owner` is made outside, so each rerender keeps the same mock and its count; only the revision
  // or the session's generation differs.
  const page = (revision: number, generation = 1) => {
    const session = { actor: 'ann', generation, active: true, revision };
    const work = { ...session, session } as unknown as Work;
    return (
      <OwnerContext value={owner}>
        <InBusiness identity="1">
          <BusinessFrame t={t} title="Points">
            <BusinessAdvanced>
              <PointDirectory work={work} point={point} country="TJ" offline={false} />
            </BusinessAdvanced>
          </BusinessFrame>
        </InBusiness>
      </OwnerContext>
    );
  };

  const { rerender } = render(page(1));
  expect(marketMapBundle).not.toHaveBeenCalled();
  turnMenu();
  await screen.findByText(/^A map is not configured/);
  turnMenu();
  rerender(page(2));
  // The new revision came while the menu was closed, which makes the session inactive for the
  // directory, so the count stays at 1 until the menu opens again.
  expect(marketMapBundle).toHaveBeenCalledTimes(1);
  turnMenu();
  expect(marketMapBundle).toHaveBeenCalledTimes(2);
  // A renewed session is the same reader's.
  rerender(page(2, 2));
  // The directory's scope takes its generation from `mobileSessionScope()`, not from `work`, so
  // going from 1 to 2 here leaves its key unchanged.
  expect(marketMapBundle).toHaveBeenCalledTimes(2);
});
