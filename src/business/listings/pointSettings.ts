/** The numbers of cards for which a price holds. */
type Tier = { readonly minimum: number; readonly maximum?: number | null };

/** What a point pays for being listed, period by period. */
export type PointSubscription = {
  readonly state: string;
  readonly current_published_card_count: number;
  readonly blockers?: readonly string[] | null;
  readonly period?: {
    readonly period_start: string;
    readonly period_end: string;
    readonly data: {
      readonly amount: string;
      readonly currency: string;
      readonly tier?: Tier | null;
      readonly paid_through?: string | null;
      readonly grace_end?: string | null;
    };
  } | null;
};

/** Whether couriers may collect the goods of a point themselves. */
export type PickingPermission = {
  readonly business_id: string;
  readonly point_id: string;
  readonly allowed: boolean;
  readonly revision: number;
  /** Whether the core service can keep it. */
  readonly schema_ready: boolean;
};

declare module '../../runtime/answers' {
  interface Answers {
    sellerSubscription: PointSubscription;
    courierPickingPermission: PickingPermission;
    setCourierPickingPermission: PickingPermission;
  }
}

export const tierText = (tier: Tier | null | undefined): string | undefined =>
  tier ? `${tier.minimum}–${tier.maximum ?? '+'}` : undefined;

/** The permission, if it is that of the point. */
export const ofPoint = (business: string, point: string, permission: PickingPermission): PickingPermission | undefined =>
  permission.business_id === business && permission.point_id === point ? permission : undefined;
