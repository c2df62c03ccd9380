import { randomUUID } from 'node:crypto';
import { staffGrant } from '../../src/runtime/grant';
import { GrantScope, type Membership } from '../../src/runtime/records';
import { people } from '../accounts';
import { changeMember, members, memberSteps } from '../market/members';
import { current, type Operation, page, pageAfter, post, put, read, readable } from '../market/operation';
import { pointIn } from '../market/own';
import { refuse } from '../router';
import { facilities } from '../stock/places';

type Request = Operation<'{business}'>;

/** What is granted in a request. Nobody can give rights that they don't have. */
function grantIn(request: Request) {
  const { permissions, trading_point_id: bound } = request.member;
  const { body } = request;
  const asked = Array.isArray(body['permissions']) ? body['permissions'].map(String) : [];
  if (bound || !asked.every(right => permissions.includes(right))) return refuse(403, 'business_permission_denied');
  const point = body['trading_point_id'] ? pointIn(request, body['trading_point_id']) : null;
  const scope = body['grant_scope'] ? readable(GrantScope, body['grant_scope']) : null;
  try {
    return { grant_scope: null, ...staffGrant(asked, point, scope) };
  } catch (failure) {
    return refuse(422, (failure as Error).message);
  }
}

/** The member of a path, as the person who asks has seen them. Nobody takes a business from its owner. */
function memberIn(request: Operation<'{business}/{member}'>): Membership {
  const { the, at, body } = request;
  const member = the(members).find(({ id, business_id }) => id === at.member && business_id === at.business) ?? refuse(404, 'membership_unknown');
  if (member.role === 'OWNER') return refuse(403, 'business_permission_denied');
  current(body['expected_revision'], member.current_revision);
  return member;
}

/** Whom a business lets work for it, and where, when and at what. */
export const staffAccess = [
  post('/memberships/{membership}/accept', ({ the, at, actor, body }) => {
    const invited = the(members).find(({ id, user_id }) => id === at.membership && user_id === actor.id) ?? refuse(404, 'membership_unknown');
    current(body['expected_revision'], invited.current_revision);
    if (invited.status !== 'INVITED') return refuse(409, 'membership_not_invited');
    return changeMember(the, invited, { status: 'ACTIVE' }, body['reason']);
  }),

  read('/businesses/{business}/members', 'members_manage', ({ the, at, query }) =>
    page(the(members).filter(({ business_id }) => business_id === at.business), query),
  ),

  post('/businesses/{business}/members', 'members_manage', request => {
    const { the, at, body } = request;
    const grant = grantIn(request);
    const person = the(people).byId(body['user_id']) ?? refuse(404, 'person_unknown');
    const isMember = the(members).some(({ user_id, business_id, status }) => user_id === person.id && business_id === at.business && status !== 'REVOKED');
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
    return changeMember(the, invited, {}, body['reason']);
  }),

  put('/businesses/{business}/members/{member}', 'members_manage', request => {
    const member = memberIn(request);
    return changeMember(request.the, member, { ...grantIn(request), status: 'INVITED' }, request.body['reason']);
  }),

  post('/businesses/{business}/members/{member}/revoke', 'members_manage', request =>
    changeMember(request.the, memberIn(request), { status: 'REVOKED' }, request.body['reason']),
  ),

  read('/businesses/{business}/members/facility-options', 'members_manage', request => {
    const own = request.the(facilities).filter(({ business_id }) => business_id === request.at.business);
    return pageAfter(own.map(({ id, name }) => ({ id, name })), request.query);
  }),

  read('/businesses/{business}/members/{member}/revisions', 'members_manage', request => {
    const { the, at, query } = request;
    const isTheirs = the(members).some(({ id, business_id }) => id === at.member && business_id === at.business);
    return page(isTheirs ? the(memberSteps).filter(({ member }) => member === at.member).toReversed() : [], query);
  }),
];
