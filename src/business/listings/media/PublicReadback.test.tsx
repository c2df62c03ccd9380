/*
 * Renders PublicReadback over a stubbed `offer` call and checks which text the seller gets.
 * `shown` agrees with `own` and `scope` on each point that is compared, so a test lays just its
 * own change over it through `preview`. Time is faked, which lets the eight-second limit pass at
 * once.
 */
import { act, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { TolvarAPI } from '../../../runtime/api';
import type { Owner } from '../../../runtime/owner';
import { OwnerContext } from '../../../ui/hooks/useOwner';
import type { PublicOffer } from '../../../runtime/records/offers';
import type { SellerOffer } from '../../../runtime/records/offers';
import { PublicReadback } from './PublicReadback';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const scope = { country: 'TJ', city: 'city', venue: 'market', business: 'business', point: 'point' };
/**
 * Revision 5 is written and 4 is published, so the public card has to carry 4 to be accepted.
 */
const own: SellerOffer = {
  id: 'offer',
  business_id: 'business',
  trading_point_id: 'point',
  status: 'PUBLISHED',
  current_revision: 5,
  published_revision: 4,
  data: { listing: {}, unit_price: '3.50', currency_code: 'TJS', availability: 'AVAILABLE' },
};
const shown: PublicOffer = {
  id: 'offer',
  source_type: 'REGISTERED_SELLER',
  business_id: 'business',
  trading_point_id: 'point',
  market_id: 'market',
  country_code: 'TJ',
  city_id: 'city',
  revision: 4,
  status: 'PUBLISHED',
  orderable: true,
  availability: 'AVAILABLE',
  unit_price: '3.50',
  currency_code: 'TJS',
  unit: 'bunch',
  name: 'Dill',
  seller_name: 'Bahor Greens',
  point_label: 'Row 4',
  server_time: '2026-05-01T08:00:00Z',
};

async function preview(answer: Partial<PublicOffer> | Promise<PublicOffer>, offer = own, place = scope) {
  // A promise given as the answer is awaited inside the stub, so one that never settles holds back
  // the whole reply.
  const read = vi.fn(async () => ({ ...shown, ...(await answer) }));
  const api: Partial<TolvarAPI> = { offer: read };
  render(
    <OwnerContext value={{ api } as Owner}>
      <PublicReadback offer={offer} scope={place} identity="me" enabled />
    </OwnerContext>,
  );
  // Moving the clock by nothing lets settled promises reach the screen without using up any of the
  // waiting time.
  await act(() => vi.advanceTimersByTimeAsync(0));
  return read;
}

const unverified = 'Cannot verify the public card. Your saved work is retained.';

test('the seller sees what buyers see', async () => {
  await preview({ listing: { title: 'Dill, washed' } });
  screen.getByText('Dill, washed');
  screen.getByText('3.50 TJS/bunch');
});

// Each row breaks one condition of `exactPublicOffer`: 3 is not the published revision 4, and
// `3,50` has a comma where the price pattern takes a point.
test.each<Partial<PublicOffer>>([
  { revision: 3 },
  { trading_point_id: 'another' },
  { market_id: 'another' },
  { status: 'ARCHIVED' },
  { unit_price: '3,50' },
  { currency_code: 'tjs' },
  { unit: '' },
  { seller_name: undefined },
  { server_time: 'today' },
])('an answer with %o is not this offer', async change => {
  await preview(change);
  screen.getByText(unverified);
});

test('no answer within eight seconds is none', async () => {
  await preview(new Promise(() => {}));
  screen.getByText('Loading public card…');
  await act(() => vi.advanceTimersByTimeAsync(8000));
  screen.getByText(unverified);
});

// Revision 0 fails `isPublished` and an empty venue leaves the scope incomplete; either one keeps
// the request from being sent.
test('a draft is not read, and neither is an offer whose place has no market', async () => {
  expect(await preview({}, { ...own, published_revision: 0 })).not.toHaveBeenCalled();
  screen.getByText('Not published. Buyers cannot see this draft.');
  expect(await preview({}, own, { ...scope, venue: '' })).not.toHaveBeenCalled();
  screen.getByText(unverified);
});
