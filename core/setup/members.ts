/*
 * Lets a business invite people, change what they may do and revoke it, and lets those invited
 * accept. A request to grant something passes `grantIn`, which holds it against the rights of
 * whoever asks, and a change to an existing member passes `memberIn` first. What comes of it goes
 * through `changeMember`. A membership is INVITED until it is accepted, and a changed grant makes
 * it INVITED again.
 */
import { randomUUID } from 'node:crypto';
import { staffGrant } from '../../src/runtime/grant';
import { GrantScope, type Membership } from '../../src/runtime/records';
import { people } from '../accounts';
import { changeMember, members, memberSteps } from '../market/members';
import { current, type Operation, page, pageAfter, post, put, read, readable } from '../operation';
import { own, ownOne, pointIn } from '../own';
import { refuse } from '../router';
import { told } from '../stock/goods';
import { facilities } from '../stock/places';

type Request = Operation<'{business}'>;

/** Whether one limit leaves no more than another does. */
const isWithin = (asked: string | null | undefined, own: string | null | undefined): boolean => !own || asked === own;

/** Whether a grant goes no further than the scope of whoever gives it, and lasts no longer. */
function isCovered(scope: GrantScope | null, own: GrantScope | null | undefined): boolean {
  // Someone without a scope of their own has no limit to pass on.
  if (!own) return true;
  const { valid_until, market_id, facility_ids } = own;
  // No end at all parses as NaN, and a comparison with NaN is false: whoever has a limited time
  // can't grant an unlimited one.
  const lasts = !valid_until || Date.parse(scope?.valid_until ?? '') <= Date.parse(valid_until);
  // With a and b of one's own, asking for a passes, while a with c fails. So does no list at all,
  // which gives undefined: hence the comparison with true.
  const isNear = !facility_ids || scope?.facility_ids?.every(id => facility_ids.includes(id)) === true;
  return lasts && isNear && isWithin(scope?.market_id, market_id);
}

/** What is granted in a request. Nobody gives more than they have, neither wider nor longer. */
function grantIn(request: Request) {
  const { body, member } = request;
  const asked = Array.isArray(body['permissions']) ? body['permissions'].map(String) : [];
  // Null stands for no limit to one point, so `isWithin` turns it down when the giver is bound to
  // a point.
  const point = body['trading_point_id'] ? pointIn(request, body['trading_point_id']) : null;
  const scope = body['grant_scope'] ? readable(GrantScope, body['grant_scope']) : null;
  const isTheirs = asked.every(right => member.permissions.includes(right)) && isWithin(point, member.trading_point_id);
  if (!isTheirs || !isCovered(scope, member.grant_scope)) return refuse(403, 'business_permission_denied');
  try {
    // The null comes first, so a scope in the grant replaces it. Without one, the result still
    // says null, which clears the scope of a member who had one.
    return { grant_scope: null, ...staffGrant(asked, point, scope) };
  } catch (failure) {
    // What `staffGrant` throws becomes the code of the refusal, so its messages reach the caller.
    return refuse(422, (failure as Error).message);
  }
}

/** The member of a path, as the person who asks has seen them. Nobody changes themselves, or takes a business from its owner. */
function memberIn(request: Operation<'{business}/{member}'>): Membership {
  const { at, body, actor } = request;
  const member = ownOne(request, members, at.member, 'membership_unknown');
  if (member.role === 'OWNER' || member.user_id === actor.id) return refuse(403, 'business_permission_denied');
  current(body['expected_revision'], member.current_revision);
  return member;
}

/** Whom a business lets work for it, and where, when and at what. */
export const staffAccess = [
  post('/memberships/{membership}/accept', request => {
    const { the, at, body } = request;
    const invited = ownOne(request, members, at.membership, 'membership_unknown');
    current(body['expected_revision'], invited.current_revision);
    // Accepting twice ends here, since the first time made it ACTIVE.
    if (invited.status !== 'INVITED') return refuse(409, 'membership_not_invited');
    return changeMember(the, invited, { status: 'ACTIVE' }, body['reason']);
  }),

  read('/businesses/{business}/members', 'members_manage', request => page(own(request, members), request.query)),

  post('/businesses/{business}/members', 'members_manage', request => {
    const { the, at, body } = request;
    // Checked before the person is looked up: whoever asks for too much isn't told whether that
    // person exists.
    const grant = grantIn(request);
    const person = the(people).byId(body['user_id']) ?? refuse(404, 'person_unknown');
    // A revoked membership doesn't count, so the person can be invited again, under a new id.
    const isMember = own(request, members).some(({ user_id, status }) => user_id === person.id && status !== 'REVOKED');
    if (isMember) return refuse(409, 'membership_already_exists');
    const invited: Membership = {
      id: randomUUID(),
      user_id: person.id,
      business_id: at.business,
      display_name: person.full_name,
      role: 'MEMBER',
      status: 'INVITED',
      current_revision: 0,
      ...grant,
    };
    // There is nothing to change yet, but a new membership takes the same way as later changes,
    // along with its reason.
    return changeMember(the, invited, {}, body['reason']);
  }),

  put('/businesses/{business}/members/{member}', 'members_manage', request => {
    const member = memberIn(request);
    // `memberIn` runs first, so nobody reaches the grant for themselves or an owner. The member
    // has to accept the new grant, as they did the first.
    return changeMember(request.the, member, { ...grantIn(request), status: 'INVITED' }, request.body['reason']);
  }),

  post('/businesses/{business}/members/{member}/revoke', 'members_manage', request =>
    changeMember(request.the, memberIn(request), { status: 'REVOKED' }, request.body['reason']),
  ),

  read('/businesses/{business}/members/facility-options', 'members_manage', request => {
    // Cut into a page first, so only the houses on it are put into words.
    const { items, ...page } = pageAfter(own(request, facilities), request.query);
    return { ...page, items: items.map(house => ({ id: house.id, name: told(request, house).name })) };
  }),

  read('/businesses/{business}/members/{member}/revisions', 'members_manage', request => {
    const { the, at, query } = request;
    // For a member of another business the answer is an empty page, not a refusal.
    const isTheirs = own(request, members).some(({ id }) => id === at.member);
    return page(isTheirs ? the(memberSteps).filter(({ member }) => member === at.member).toReversed() : [], query);
  }),
];
