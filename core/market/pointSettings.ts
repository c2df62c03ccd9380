import type { PickingPermission, PointSubscription } from '../../src/runtime/records/offers';
import { refuse, type Request } from '../router';
import { points } from './businesses';
import { allowDraft } from './members';
import { isPublic, offers } from './offers';
import { current, type Operation, put, read } from './operation';

/** What a month costs, by the number of cards that buyers can see. */
const tiers = [
  { minimum: 1, maximum: 10, amount: '30' },
  { minimum: 11, maximum: 50, amount: '90' },
  { minimum: 51, maximum: null, amount: '200' },
] as const;

const day = 24 * 60 * 60 * 1000;
const dayOf = (time: number) => new Date(time).toISOString().slice(0, 10);

/** Whether couriers collect at a point, as its seller last said. */
const permissions = () => new Map<string, Pick<PickingPermission, 'allowed' | 'revision'>>();

function permissionOf({ the, at }: Pick<Request<'{business}/{point}'>, 'the' | 'at'>): PickingPermission {
  const said = the(permissions).get(at.point) ?? { allowed: false, revision: 1 };
  return { business_id: at.business, point_id: at.point, ...said, schema_ready: true };
}

/** Refuses who may not set up the point of a path. */
function atOwnPoint(request: Operation<'{business}/{point}'>): void {
  const { the, at } = request;
  const { trading_point_id: bound } = request.member;
  allowDraft(request, 'POINT_SETTINGS');
  const own = the(points).some(({ id, business_id }) => id === at.point && business_id === at.business);
  if (!own || (bound && bound !== at.point)) refuse(404, 'point_unknown');
}

export const pointSettings = [
  read('/businesses/{business}/points/{point}/subscription', 'offers_manage', (request): PointSubscription => {
    atOwnPoint(request);
    const { the, at } = request;
    const cards = the(offers).filter(({ offer }) => isPublic(offer) && offer.trading_point_id === at.point);
    const { amount, ...tier } = tiers.findLast(({ minimum }) => cards.length >= minimum) ?? tiers[0];
    const start = Date.now() - 9 * day;
    const end = dayOf(start + 30 * day);
    const currency = cards[0]?.offer.data.currency_code ?? 'TJS';
    return {
      state: 'ACTIVE',
      current_published_card_count: cards.length,
      blockers: [],
      period: {
        period_start: dayOf(start),
        period_end: end,
        data: { amount, currency, tier, paid_through: end, grace_end: dayOf(start + 37 * day) },
      },
    };
  }),

  read('/courier/businesses/{business}/points/{point}/picking-permission', 'offers_manage', request => {
    atOwnPoint(request);
    return permissionOf(request);
  }),

  put('/courier/businesses/{business}/points/{point}/picking-permission', 'offers_manage', request => {
    atOwnPoint(request);
    const { the, at, body } = request;
    const { revision } = permissionOf(request);
    current(body['expected_revision'], revision);
    the(permissions).set(at.point, { allowed: body['allowed'] === true, revision: revision + 1 });
    return permissionOf(request);
  }),
];
