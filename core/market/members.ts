/*
 * Keeps the memberships that tie people to businesses, and answers what a member may do. The demo
 * rows are built by a function, and `the(members)` gives the list that lookups search and that
 * changes alter in place. A request first needs a membership in force, which `membershipOf` finds
 * by person and business; the checks then work on that member alone. Permissions and being a
 * helper are separate questions: `demand` looks at the first, the helper checks at `grant_scope`.
 * A change raises the revision and leaves a step with its reason in a second list.
 */
import { randomUUID } from 'node:crypto';
import type { Membership } from '../../src/runtime/records';
import { domains, inForce, type Right } from '../../src/runtime/rights';
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { refuse } from '../router';
import { daysAgo } from '../time';
import { owned, type Reach, type World } from '../world';
import { neighbours } from './neighbours';

/**
 * The number is padded to twelve digits, so 12 gives an id that ends in 000000000012. Permissions
 * aren't among the defaults: each row adds its own, and what it writes after the spread wins, as
 * `role` does for owners.
 */
const member = (number: number, person: { id: string; full_name: string }, business: { id: string }) => ({
  id: `f0000000-0000-4000-8000-${String(number).padStart(12, '0')}`,
  user_id: person.id,
  business_id: business.id,
  display_name: person.full_name,
  role: 'MEMBER' as const,
  status: 'ACTIVE' as const,
  trading_point_id: null,
  current_revision: 1,
  grant_scope: null,
});

/**
 * Numbers must differ, since they become the ids by which `changeMember` finds a row. The 24
 * neighbours take 100 to 123 for their owner and 200 to 223 for the assistant; with more than a
 * hundred of them the two ranges would meet.
 */
function membersAtFirst(): Membership[] {
  const { owner, seller, helper, packer, cashier, neighbour, assistant } = demoPeople;
  const { greens, bakery, spices, tea } = demoBusinesses;
  return [
    { ...member(1, owner, greens), role: 'OWNER', permissions: domains },
    { ...member(2, owner, bakery), role: 'OWNER', permissions: domains },
    {
      ...member(3, seller, greens),
      permissions: ['business_view', 'points_view', 'offers_manage', 'fulfillment_manage', 'sales_record'],
      trading_point_id: demoPoints.greensFront.id,
    },
    {
      ...member(4, helper, greens),
      permissions: ['business_view', 'points_view', 'offers_manage'],
      grant_scope: {
        mode: 'ASSISTED_ONBOARDING',
        valid_from: daysAgo(1),
        valid_until: daysAgo(-30),
        market_id: null,
        facility_ids: null,
        actions: ['PROFILE_DRAFT', 'CATALOG_DRAFT', 'PHOTO_DRAFT'],
      },
    },
    { ...member(5, seller, spices), role: 'OWNER', permissions: domains },
    { ...member(6, owner, spices), permissions: ['business_view', 'points_view', 'fulfillment_manage', 'inventory_view', 'inventory_receive'] },
    { ...member(7, owner, tea), role: 'OWNER', permissions: domains },
    {
      ...member(8, packer, greens),
      permissions: ['business_view', 'points_view', 'fulfillment_manage'],
      trading_point_id: demoPoints.greensFront.id,
    },
    {
      ...member(12, cashier, greens),
      permissions: ['business_view', 'points_view', 'sales_record', 'shifts_manage'],
      trading_point_id: demoPoints.greensFront.id,
    },
    { ...member(9, packer, bakery), permissions: ['business_view', 'points_view', 'fulfillment_manage'] },
    { ...member(0, seller, bakery), status: 'INVITED', permissions: ['business_view', 'points_view', 'offers_manage'] },
    ...neighbours.map(({ business }, at): Membership => ({ ...member(100 + at, neighbour, business), role: 'OWNER', permissions: domains })),
    ...neighbours.map(({ business }, at): Membership => ({ ...member(200 + at, assistant, business), permissions: ['business_view', 'points_view', 'fulfillment_manage'] })),
  ];
}

export const members = owned(membersAtFirst, ({ id, business_id, user_id }) => ({ id, business_id, people: [user_id] }));

type Step = { readonly member: string; readonly revision: number; readonly status: Membership['status']; readonly reason: string };

/** How memberships came to what they are. */
export const memberSteps = (): Step[] =>
  membersAtFirst().map(({ id, current_revision: revision, status }) => ({ member: id, revision, status, reason: 'Demo' }));

/** Changes a membership, or makes a new one known, and keeps why. */
export function changeMember(the: World['the'], member: Membership, change: Partial<Membership>, reason: unknown): Membership {
  const all = the(members);
  // The revision comes last, so `change` can't set it: a member at revision 1 comes out at 2. The
  // object passed in stays as it was, and callers have to go on with the returned one.
  const changed = { ...member, ...change, current_revision: member.current_revision + 1 };
  const index = all.findIndex(({ id }) => id === member.id);
  // A known member is replaced in its place. For an unknown one the index is -1, so splice starts
  // at the end, removes nothing and appends.
  all.splice(index < 0 ? all.length : index, 1, changed);
  the(memberSteps).push({ member: member.id, revision: changed.current_revision, status: changed.status, reason: String(reason ?? '') });
  return changed;
}

/** Whoever founds a business may do everything in it. */
export const makeOwner = ({ the }: Reach, person: { id: string; full_name: string }, business: { id: string }): void =>
  void the(members).push({ ...member(0, person, business), id: randomUUID(), role: 'OWNER', permissions: domains });

/** What a person may do in a business, or none. */
export const membershipOf = ({ the }: Reach, user: string, business: string): Membership | undefined =>
  the(members).find(member => member.user_id === user && member.business_id === business && inForce(member));

/**
 * Asks for no more than a member, so a whole request fits as it is.
 */
type Asked = { readonly member: Membership };

/** Whether a member has one of these rights. */
export const mayDo = ({ permissions }: Membership, ...rights: readonly Right[]): boolean => rights.some(right => permissions.includes(right));

/** Refuses a member who has none of them. */
export function demand({ member }: Asked, ...rights: readonly Right[]): void {
  // One of the rights is enough. Called with none it refuses everybody, because `some` over an
  // empty list is false.
  if (!mayDo(member, ...rights)) refuse(403, 'business_permission_denied');
}

/** Whether a member only helps: what they write stays a draft. */
export const isHelper = ({ member }: Asked): boolean => member.grant_scope?.mode === 'ASSISTED_ONBOARDING';

/** Refuses every helper: this is left to those who answer for it. */
export function refuseHelper({ member }: Asked): void {
  // `demand` doesn't replace this: the demo helper holds `offers_manage` and would pass it.
  if (isHelper({ member })) refuse(403, 'HELPER_DRAFT_SCOPE_REQUIRED');
}

/** Refuses a helper to whom this kind of draft wasn't granted. */
export function allowDraft({ member }: Asked, action: string): void {
  // Members who aren't helpers pass whatever the action is. The demo helper passes with
  // PHOTO_DRAFT, which is among the three granted actions, and is refused for an action outside
  // them.
  if (isHelper({ member }) && !member.grant_scope?.actions.includes(action)) refuse(403, 'HELPER_DRAFT_SCOPE_REQUIRED');
}
