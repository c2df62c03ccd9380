import { rightsOfHelper, staffGrant, wholeBusiness } from '../../../runtime/grant';
import type { GrantScope, Membership } from '../../../runtime/records';
import { domains, type HelperAction, helperActions, type Right } from '../../../runtime/rights';
import { isBackwards } from '../period';

/** What a member may do, as it is filled in. */
export type Access = {
  readonly permissions: readonly string[];
  readonly point: string;
  readonly mode: GrantScope['mode'];
  readonly from: string;
  readonly until: string;
  readonly market: string;
  /** The only stores that count, or none for all. */
  readonly facilities: readonly string[] | null;
  readonly actions: readonly HelperAction[];
};
type Job = Pick<Access, 'mode' | 'actions' | 'permissions'>;

const employee = (...permissions: readonly Right[]): Job => ({
  mode: 'STAFF',
  actions: [],
  permissions: ['business_view', 'points_view', ...permissions],
});
const helper = (...actions: readonly HelperAction[]): Job => ({ mode: 'ASSISTED_ONBOARDING', actions, permissions: rightsOfHelper(actions) });

const inStore = ['inventory_view', 'inventory_receive', 'inventory_move', 'inventory_count'] as const;

/** What people are usually taken on for. */
export const jobs = {
  PREPARATION: employee('fulfillment_manage'),
  CATALOG: employee('offers_manage'),
  MANAGER: { ...employee(), permissions: domains.slice(0, 7) },
  CASHIER: employee('sales_record'),
  CATALOG_HELPER: helper('CATALOG_DRAFT', 'PHOTO_DRAFT'),
  INVENTORY_WORKER: employee(...inStore, 'labels_print'),
  WAREHOUSE_MANAGER: employee(...inStore, 'inventory_adjust', 'storage_manage', 'storage_publish', 'codes_manage', 'labels_print'),
  PICKER: employee('inventory_view', 'inventory_pick', 'fulfillment_manage'),
  VIEW_ONLY: employee(),
} satisfies Readonly<Record<string, Job>>;
export type JobName = keyof typeof jobs;
export const jobNames = Object.keys(jobs) as readonly JobName[];

const holds = (all: readonly string[], some: readonly string[]) => some.every(each => all.includes(each));
const isSame = (one: readonly string[], other: readonly string[]) => holds(one, other) && holds(other, one);

/** The usual job that comes with exactly this access. */
export const jobOf = ({ mode, actions, permissions }: Job): JobName | undefined =>
  jobNames.find(name => jobs[name].mode === mode && isSame(jobs[name].actions, actions) && isSame(jobs[name].permissions, permissions));

/** A new member begins with these. */
export const firstAccess: Access = { ...jobs.PREPARATION, point: '', from: '', until: '', market: '', facilities: null };

/** The access that a member has now. */
export function accessOf({ permissions, trading_point_id, grant_scope: scope }: Membership): Access {
  return {
    permissions,
    point: trading_point_id ?? '',
    mode: scope?.mode ?? 'STAFF',
    from: scope?.valid_from ?? '',
    until: scope?.valid_until ?? '',
    market: scope?.market_id ?? '',
    facilities: scope?.facility_ids ?? null,
    actions: helperActions.filter(action => scope?.actions.includes(action)),
  };
}

/** The whole form about a member, or about somebody who is invited. */
export type Filled = Access & { readonly reference: string; readonly reason: string; readonly revision: number };
export const filledFor = (member: Membership | undefined): Filled => ({
  ...(member ? accessOf(member) : firstAccess),
  reference: '',
  reason: '',
  revision: member?.current_revision ?? 0,
});

export const atPoint = (point: string, { permissions }: Access): Partial<Access> => ({
  point,
  permissions: point ? permissions.filter(right => !wholeBusiness.includes(right)) : permissions,
});
export const inMode = (mode: Access['mode']): Partial<Access> => (mode === 'STAFF' ? { mode, actions: [] } : jobs.CATALOG_HELPER);
export const helping = (actions: readonly HelperAction[]): Partial<Access> => ({ actions, permissions: rightsOfHelper(actions) });

/** What still keeps this access from being granted, or nothing. */
export function flawOf({ from, until, market, facilities, actions }: Access) {
  if (isBackwards(from, until)) return 'backwards';
  if (!from !== !until) return 'halfPeriod';
  if (facilities?.length === 0) return 'noStore';
  return actions.includes('PLACE_DRAFT') && !market ? 'noMarket' : undefined;
}

/** The access as it is sent. A member who had a scope gets one again, or the old one would stay. */
export function grantOf({ permissions, point, mode, from, until, market, facilities, actions }: Access, hadScope: boolean) {
  const isLimited = mode === 'ASSISTED_ONBOARDING' || from || until || market || facilities || hadScope;
  const scope = {
    mode,
    valid_from: from || null,
    valid_until: until || null,
    market_id: market || null,
    facility_ids: facilities,
    actions: mode === 'STAFF' ? [] : actions,
  };
  return staffGrant(permissions, point, isLimited ? scope : null);
}
