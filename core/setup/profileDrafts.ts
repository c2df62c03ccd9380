import { ProfileDraft } from '../../src/runtime/records/setup';
import { businessAt, businesses } from '../market/businesses';
import { allowDraft, isHelper } from '../market/members';
import type { Operation } from '../operation';
import { refuse } from '../router';
import type { Kind } from './paper';

type Request = Operation<'{business}/{paper}'>;

/** The business of a draft, as the person who writes has seen it. */
function businessIn({ the, at, body }: Request) {
  const business = businessAt({ the }, at.business) ?? refuse(404, 'business_unknown');
  return business.current_revision === body['expected_business_revision'] ? business : refuse(409, 'PROFILE_BUSINESS_REVISION_STALE');
}

/** What a business is to be called, and how it is described. Its owner applies it. */
export const profileDrafts: Kind = {
  subject: 'draft_id',
  record: ProfileDraft,
  closed: ['APPLIED', 'WITHDRAWN'],
  permit(request, act) {
    if (request.member.role === 'OWNER') return;
    if (!isHelper(request) || act === 'act') refuse(403, 'PROFILE_OWNER_REVIEW_REQUIRED');
    allowDraft(request, 'PROFILE_DRAFT');
  },
  dataOf(request) {
    const { name, description, current_revision } = businessIn(request);
    const { body, actor } = request;
    const proposed = String(body['name'] ?? '').trim() || refuse(422, 'business_name_required');
    return {
      name: proposed,
      description: body['description'] ?? null,
      base_business_revision: current_revision,
      base_profile: { name, description },
      assisted_by: isHelper(request) ? { actor_id: actor.id } : null,
    };
  },
  acts: {
    apply: {
      from: ['DRAFT'],
      to: 'APPLIED',
      effect(request, { data }) {
        const business = businessIn(request);
        if (data['base_business_revision'] !== business.current_revision) refuse(409, 'PROFILE_BUSINESS_REVISION_STALE');
        const all = request.the(businesses);
        const next = { ...business, name: String(data['name']), description: data['description'] as string | null };
        all[all.indexOf(business)] = { ...next, current_revision: business.current_revision + 1 };
      },
    },
    withdraw: { from: ['DRAFT'], to: 'WITHDRAWN' },
  },
};
