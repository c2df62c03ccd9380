import type { Membership, TradingPoint } from './records';
import type { SellerPortion } from './records/portions';
import type { ScanMode } from './records/scans';

/** Everything that a business may allow its people, in the order in which it is chosen. */
export const domains = [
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
export type Right = (typeof domains)[number];

/** What somebody needs in order to scan for a purpose. */
export const scanModePermissions: Readonly<Record<ScanMode, Right>> = {
  CATALOG: 'offers_manage',
  RECEIVE: 'inventory_receive',
  SALE: 'sales_record',
  COUNT: 'inventory_count',
  PICK: 'inventory_pick',
  MOVE: 'inventory_move',
};

/** The drafts that a temporary helper may prepare, each with the rights that it brings. */
export const helperRights = {
  PROFILE_DRAFT: [],
  PLACE_DRAFT: [],
  CATALOG_DRAFT: ['offers_manage'],
  PHOTO_DRAFT: ['offers_manage'],
  IMPORT_DRAFT: ['imports_manage', 'offers_manage'],
  STORAGE_DRAFT: ['storage_manage'],
  COUNT_PROPOSAL: ['inventory_view', 'inventory_count'],
  CODE_DRAFT: ['codes_manage'],
} as const satisfies Readonly<Record<string, readonly Right[]>>;
export type HelperAction = keyof typeof helperRights;
export const helperActions = Object.keys(helperRights) as readonly HelperAction[];

/** Where a right is asked for. While its market isn't known, that doesn't count. */
export type At = Pick<TradingPoint, 'id'> & Partial<Pick<TradingPoint, 'market_id' | 'source_point_id'>>;

/** The point to which the goods and orders of a point belong. */
export const subjectPoint = ({ id, source_point_id }: At): string => source_point_id || id;

/** Whether an id stands for a point: its own, or that of the point to which its goods belong. */
export const isPoint = (point: At, id: string | undefined): boolean => id !== undefined && [point.id, subjectPoint(point)].includes(id);

/** With these a member follows the goods of a point to wherever they are sold now. */
const follow: readonly Right[] = ['offers_manage', 'fulfillment_manage'];

/** Whether a membership counts at all now: accepted, begun and not over. */
export function inForce({ status, grant_scope }: Pick<Membership, 'status' | 'grant_scope'>, now = Date.now()): boolean {
  const { valid_from, valid_until } = grant_scope ?? {};
  return status === 'ACTIVE' && (!valid_from || Date.parse(valid_from) <= now) && (!valid_until || Date.parse(valid_until) > now);
}

type Grant = Pick<Membership, 'status' | 'role' | 'permissions' | 'trading_point_id' | 'grant_scope'>;

/** Whether a membership gives a right, at a point when one is chosen, and now. */
export function grants(member: Grant, right: Right, point?: At, now = Date.now()): boolean {
  const { role, permissions, trading_point_id: bound, grant_scope } = member;
  const market = grant_scope?.market_id;
  return (
    inForce(member, now) &&
    (!market || !point?.market_id || market === point.market_id) &&
    (!bound || bound === point?.id || (follow.includes(right) && bound === point?.source_point_id)) &&
    (role === 'OWNER' || permissions.includes(right))
  );
}

/** Whether this person may prepare a portion: what belongs to a group order has to be accepted first. */
export function preparationOfferAccepted(portion: SellerPortion, actor: string): boolean {
  const { venue_group_id, work_offer: work, merchant_staff_offer: own } = portion;
  if (!venue_group_id) return true;
  if (work?.state !== 'ACCEPTED') return false;
  if (work.binding?.venue_kind === 'MARKET') return work.actor_user_id === actor;
  return own?.state === 'ACCEPTED' && own.actor_user_id === actor && own.binding?.portion_id === portion.id;
}
