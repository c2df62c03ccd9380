/*
 * Describes the paper that places a point in its market for a span of time, for the shared routes
 * of paperwork to run. `dataOf` checks what is written, and `locationOf` works out from the
 * approved data, not from the draft, what buyers are told now. The demo papers are dated from the
 * day the service starts, so they don't run out with the calendar.
 */
import { businessDateReady } from '../../src/base/dates';
import { MarketParticipation } from '../../src/runtime/records/setup';
import { demoBusinesses, demoPoints } from '../demo';
import { pointAt, points, type Reader } from '../market/businesses';
import { demand } from '../market/members';
import { demoMarkets } from '../market/places';
import { own } from '../own';
import { type Body, refuse } from '../router';
import { day } from '../time';
import type { Kind, Paper } from './paper';
import { marketOf } from './stalls';

/**
 * The number completes the id, so it has to be a single digit, and a different one for each paper.
 */
const seed = (number: number, business: { id: string }, point: { id: string }, { id: market_id }: { id: string }, state: string): Paper => {
  // Counted from the start of the current day in UTC: at noon, the span began at midnight thirty
  // days back and ends 300 days ahead.
  const [valid_from, valid_until] = [-30, 300].map(days => new Date((Math.floor(Date.now() / day) + days) * day).toISOString());
  const data = { market_id, commercial_subject_point_id: point.id, placement_kind: 'FIXED', point_id: point.id, valid_from, valid_until, evidence: [] };
  return {
    id: `a1000000-0000-4000-8000-00000000000${number}`,
    business_id: business.id,
    state,
    reason: null,
    current_revision: 1,
    data,
    approved: state === 'PUBLISHED' ? data : undefined,
    history: [{ revision: 1, state, reason: null }],
  };
};

/** Where buyers are told to look for a point, and until when that holds. */
function locationOf(reader: Reader, { approved, current_revision }: Paper): Body | undefined {
  // A paper that was never approved has no place to tell of, such as the second of the seeds.
  if (!approved) return undefined;
  const [now, from, until] = [Date.now(), Date.parse(String(approved['valid_from'])), Date.parse(String(approved['valid_until']))];
  // The start belongs to the span and the end doesn't. For a span from 100 to 200, 99 is not yet
  // effective, 100 is current and 200 is expired.
  const state = now < from ? 'NOT_YET_EFFECTIVE' : now < until ? 'CURRENT' : 'EXPIRED';
  // The next moment at which the state changes: at 50 it is 100, at 100 it is 200, and from 200 on
  // there is none.
  const boundary = [from, until].find(moment => now < moment);
  return {
    placement_revision: current_revision,
    state,
    eligible: state === 'CURRENT',
    blockers: [],
    point_label: pointAt(reader, approved['point_id'])?.label,
    valid_until: approved['valid_until'],
    server_time: new Date(now).toISOString(),
    next_validity_boundary: boundary === undefined ? null : new Date(boundary).toISOString(),
  };
}

/** Where in its market a point trades, and for how long. */
export const participations = {
  subject: 'participation_id',
  record: MarketParticipation,
  seed: (): Paper[] => [
    seed(1, demoBusinesses.greens, demoPoints.greensFront, demoMarkets.keldora, 'PUBLISHED'),
    seed(2, demoBusinesses.greens, demoPoints.greensBack, demoMarkets.keldora, 'SUBMITTED'),
    seed(3, demoBusinesses.bakery, demoPoints.bakery, demoMarkets.keldora, 'PUBLISHED'),
    seed(4, demoBusinesses.spices, demoPoints.spices, demoMarkets.norvela, 'PUBLISHED'),
    seed(5, demoBusinesses.tea, demoPoints.tea, demoMarkets.samandor, 'PUBLISHED'),
  ],
  closed: ['SUBMITTED'],
  // Drafting and handing in need the same right, so the act isn't looked at.
  permit: request => void demand(request, 'business_manage'),
  dataOf(request) {
    const { body } = request;
    const { commercial_subject_point_id, placement_kind, point_id, valid_from, valid_until, evidence } = body;
    const market = marketOf(body['market_id']);
    // Both points have to belong to the business and lie in the market named, not in another one
    // where it also trades.
    const isOwn = (id: unknown) => own(request, points).some(point => point.id === id && point.market_id === market.id);
    if (!isOwn(commercial_subject_point_id) || !isOwn(point_id)) return refuse(422, 'place_unknown');
    const isTimed = [valid_from, valid_until].every(moment => typeof moment === 'string' && businessDateReady(moment));
    // Dates are compared only once both are known to be well formed. A span that ends as it starts
    // is refused too.
    if (!isTimed || Date.parse(String(valid_from)) >= Date.parse(String(valid_until))) return refuse(422, 'PLACEMENT_INTERVAL_INVALID');
    // Names each field, so anything else in the request is dropped.
    return { market_id: market.id, commercial_subject_point_id, placement_kind, point_id, valid_from, valid_until, evidence };
  },
  // The point and the kind of placement come from the latest data, the location from the approved
  // data. While a published paper is being rewritten, the two may differ.
  shown: (reader, paper) => ({
    commercial_subject_point_id: paper.data['commercial_subject_point_id'],
    placement_kind: paper.data['placement_kind'],
    current_location: locationOf(reader, paper),
  }),
  acts: { submit: { from: ['DRAFT'], to: 'SUBMITTED' } },
  approved: { state: 'PUBLISHED' },
} satisfies Kind;
