/*
 * Seeds five links between demo businesses and their points, and lists those of the business in
 * the path, narrowed by point if the query names one.
 */
import type { MarketParticipation } from '../../src/runtime/records';
import { demoBusinesses, demoPoints } from '../demo';
import { allowed } from './members';
import { fits, page, read } from './operation';

/**
 * The number is the last digit of the id, so it has to be unique and a single digit for the id to
 * keep its length.
 */
const placement = (number: number, business: { id: string }, point: { id: string }, state: string): MarketParticipation => ({
  id: `a1000000-0000-4000-8000-00000000000${number}`,
  business_id: business.id,
  commercial_subject_point_id: point.id,
  state,
});

/** The places in markets that businesses have, or have asked for. */
export const placements = (): MarketParticipation[] => [
  placement(1, demoBusinesses.greens, demoPoints.greensFront, 'APPROVED'),
  placement(2, demoBusinesses.greens, demoPoints.greensBack, 'SUBMITTED'),
  placement(3, demoBusinesses.bakery, demoPoints.bakery, 'APPROVED'),
  placement(4, demoBusinesses.spices, demoPoints.spices, 'APPROVED'),
  placement(5, demoBusinesses.tea, demoPoints.tea, 'APPROVED'),
];

export const participations = [
  read('/businesses/{business}/market-participations', request => {
    // The result is dropped here, so this can only stop a request by throwing.
    allowed(request, 'points_view');
    const { the, at, query } = request;
    const own = the(placements).filter(({ business_id }) => business_id === at.business);
    return page(
      own.filter(row => fits(row, query, 'commercial_subject_point_id')),
      query,
    );
  }),
];
