import { createHash } from 'node:crypto';
import { changes } from '../changes';
import { refuse } from '../router';
import { membershipOf } from './members';
import { read } from './operation';

/** What has changed since somebody looked last. */
export const feeds = [
  read('/businesses/{business}/inventory/changes', 'business_view', request => {
    const { the, at, query } = request;
    const { current_revision, trading_point_id } = request.member;
    const history = the(changes).of(at.business);
    const after = Number(query['after'] ?? 0);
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

  read('/commerce-map/changes', ({ the, actor, query }) => {
    const { projection, country_code = null, city_id = null, business_id = null } = query;
    if (business_id && !membershipOf({ the }, actor.id, business_id)) return refuse(403, 'business_membership_inactive');
    const count = business_id ? the(changes).version(business_id) : the(changes).count;
    return {
      actor_user_id: actor.id,
      projection,
      scope: { country_code, city_id, business_id },
      generation: createHash('sha256').update(`${business_id} ${count}`).digest('hex'),
    };
  }),
];
