import type { PickingPermission, Tier } from '../../runtime/records/offers';

export const tierText = (tier: Tier | null | undefined): string | undefined =>
  tier ? `${tier.minimum}–${tier.maximum ?? '+'}` : undefined;

/** The permission, if it is that of the point. */
export const ofPoint = (business: string, point: string, permission: PickingPermission): PickingPermission | undefined =>
  permission.business_id === business && permission.point_id === point ? permission : undefined;
