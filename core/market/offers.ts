import { demoBusinesses, demoPoints } from '../demo';
import { allowed } from './members';
import { fits, page, read } from './operation';

type Offer = {
  readonly id: string;
  readonly business_id: string;
  readonly trading_point_id: string;
  readonly checklist: { readonly freshness: { readonly PHOTO: string } };
};

const offer = (number: number, business: { id: string }, point: { id: string }, photo: string): Offer => ({
  id: `0f000000-0000-4000-8000-00000000000${number}`,
  business_id: business.id,
  trading_point_id: point.id,
  checklist: { freshness: { PHOTO: photo } },
});

/** What businesses have on sale. */
export const offers = (): Offer[] => [
  offer(1, demoBusinesses.greens, demoPoints.greensFront, 'CURRENT'),
  offer(2, demoBusinesses.greens, demoPoints.greensFront, 'STALE'),
  offer(3, demoBusinesses.greens, demoPoints.greensBack, 'CURRENT'),
];

export const listings = [
  read('/businesses/{business}/offers', request => {
    allowed(request, 'offers_manage');
    const { the, at, query } = request;
    const own = the(offers).filter(({ business_id }) => business_id === at.business);
    return page(
      own.filter(row => fits(row, query, 'trading_point_id')),
      query,
    );
  }),
];
