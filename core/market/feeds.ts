/*
 * Cuts one page out of the whole list of a business's inventory changes, where the place of a
 * change in that list, counted from 1, is its version.
 */
import { changes } from '../changes';
import { read } from '../operation';

/** What has changed since somebody looked last. */
export const feeds = [
  read('/businesses/{business}/inventory/changes', 'business_view', request => {
    const { the, at, query } = request;
    const { current_revision, trading_point_id } = request.member;
    const history = the(changes).of(at.business);
    const after = Number(query['after'] ?? 0);
    // With `after` 2, `limit` 3 and ten changes, slice(2, 5) gives versions 3, 4 and 5, and
    // next_after 5 makes the next page begin at version 6.
    const seen = history.slice(after, after + Number(query['limit'] ?? 100));
    return {
      business_id: at.business,
      membership_revision: current_revision,
      scope: { facility_id: query['facility_id'] ?? null, trading_point_id },
      items: seen.map((change, index) => ({ ...change, version: after + index + 1 })),
      version: history.length,
      next_after: after + seen.length,
      has_more: after + seen.length < history.length,
      gap: false,
      resync_required: false,
      as_of: new Date().toISOString(),
    };
  }),
];
