import type { GrantScope } from '../../src/runtime/records';
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { refuse } from '../router';
import { type Operation, page, read } from './operation';

const everyRight = [
  'business_view',
  'business_manage',
  'members_manage',
  'points_view',
  'offers_manage',
  'fulfillment_manage',
  'payments_manage',
  'inventory_view',
  'inventory_receive',
  'inventory_move',
  'inventory_count',
  'inventory_adjust',
  'inventory_pick',
  'storage_manage',
  'storage_publish',
  'codes_manage',
  'imports_manage',
  'labels_print',
  'sales_record',
  'sales_discount',
  'accounting_view',
  'accounting_manage',
  'shifts_manage',
  'payroll_view',
  'payroll_manage',
] as const;
export type Right = (typeof everyRight)[number];

export type Membership = {
  readonly id: string;
  readonly user_id: string;
  readonly business_id: string;
  readonly display_name: string;
  readonly role: 'OWNER' | 'MEMBER';
  readonly status: 'INVITED' | 'ACTIVE' | 'REVOKED';
  readonly permissions: readonly Right[];
  /** The one point at which the rights hold, or none for the whole business. */
  readonly trading_point_id: string | null;
  readonly current_revision: number;
  readonly grant_scope: GrantScope | null;
};

const day = 24 * 60 * 60 * 1000;
const from = (days: number) => new Date(Date.now() + days * day).toISOString();

const member = (number: number, person: { id: string; full_name: string }, business: { id: string }) => ({
  id: `f0000000-0000-4000-8000-00000000000${number}`,
  user_id: person.id,
  business_id: business.id,
  display_name: person.full_name,
  role: 'MEMBER' as const,
  status: 'ACTIVE' as const,
  trading_point_id: null,
  current_revision: 1,
  grant_scope: null,
});

export function members(): Membership[] {
  const { owner, seller, helper } = demoPeople;
  const { greens, bakery, spices, tea } = demoBusinesses;
  return [
    { ...member(1, owner, greens), role: 'OWNER', permissions: everyRight },
    { ...member(2, owner, bakery), role: 'OWNER', permissions: everyRight },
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
        valid_from: from(-1),
        valid_until: from(30),
        market_id: null,
        facility_ids: null,
        actions: ['CATALOG_DRAFT', 'PHOTO_DRAFT'],
      },
    },
    { ...member(5, seller, spices), role: 'OWNER', permissions: everyRight },
    { ...member(6, owner, spices), permissions: ['business_view', 'points_view', 'fulfillment_manage', 'inventory_view'] },
    { ...member(7, owner, tea), role: 'OWNER', permissions: everyRight },
  ];
}

const inForce = ({ status, grant_scope }: Membership): boolean =>
  status === 'ACTIVE' && (!grant_scope?.valid_until || Date.parse(grant_scope.valid_until) > Date.now());

/** What a person may do in a business, or none. */
export const membershipOf = (all: readonly Membership[], user: string, business: string): Membership | undefined =>
  all.find(member => member.user_id === user && member.business_id === business && inForce(member));

/** The actor's membership in the business of the path; refused without the right that the operation needs. */
export function allowed({ the, actor, at }: Operation<'{business}'>, right: Right = 'business_view'): Membership {
  const membership = membershipOf(the(members), actor.id, at.business);
  if (!membership) return refuse(403, 'business_membership_inactive');
  return membership.permissions.includes(right) ? membership : refuse(403, 'business_permission_denied');
}

/** Refuses a helper to whom this kind of draft wasn't granted. */
export function allowDraft(request: Operation<'{business}'>, action: string): void {
  const { grant_scope } = allowed(request);
  const helps = grant_scope?.mode === 'ASSISTED_ONBOARDING';
  if (helps && !grant_scope.actions.includes(action)) refuse(403, 'HELPER_DRAFT_SCOPE_REQUIRED');
}

export const memberships = [
  read('/memberships', ({ the, actor, query }) =>
    page(
      the(members).filter(({ user_id }) => user_id === actor.id),
      query,
    ),
  ),
  read('/businesses/{business}/members', request => {
    allowed(request, 'members_manage');
    const staff = request.the(members).filter(({ business_id }) => business_id === request.at.business);
    return page(staff, request.query);
  }),
];
