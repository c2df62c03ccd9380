/*
 * Works out what a point's subscription costs from its public cards, and keeps whether couriers
 * may collect there. The subscription is computed anew at each read and stored nowhere, while the
 * permission lives in a map by point id, with a revision that grows by one at each change.
 */
import type { PickingPermission, PointSubscription } from '../../src/runtime/records/offers';
import { current, put, read } from '../operation';
import { own } from '../own';
import type { Request } from '../router';
import { day } from '../time';
import { allowDraft } from './members';
import { isPublic, offers } from './offers';

/** What a month costs, by the number of cards that buyers can see. */
const tiers = [
  { minimum: 1, maximum: 10, amount: '30' },
  { minimum: 11, maximum: 50, amount: '90' },
  { minimum: 51, maximum: null, amount: '200' },
] as const;

/**
 * The day is that of UTC, whatever the time zone of the server.
 */
const dayOf = (time: number) => new Date(time).toISOString().slice(0, 10);

/** Whether couriers collect at a point, as its seller last said. */
const permissions = () => new Map<string, Pick<PickingPermission, 'allowed' | 'revision'>>();

function permissionOf({ the, at }: Pick<Request<'{business}/{point}'>, 'the' | 'at'>): PickingPermission {
  // A point of which nothing was said reads as not allowed, at revision 1, so its first change is
  // stored as revision 2.
  const said = the(permissions).get(at.point) ?? { allowed: false, revision: 1 };
  return { business_id: at.business, point_id: at.point, ...said, schema_ready: true };
}

export const pointSettings = [
  read('/businesses/{business}/points/{point}/subscription', 'offers_manage', (request): PointSubscription => {
    allowDraft(request, 'POINT_SETTINGS');
    const { at } = request;
    const cards = own(request, offers).filter(({ offer }) => isPublic(offer) && offer.trading_point_id === at.point);
    // The last tier whose minimum is reached wins: 12 cards reach 1 and 11 but not 51, so the
    // amount is 90. Without cards none is reached, and the first tier stands in.
    const { amount, ...tier } = tiers.findLast(({ minimum }) => cards.length >= minimum) ?? tiers[0];
    // The period began nine days before the request, so it ends 21 days after it and the grace 28
    // days after it.
    const start = Date.now() - 9 * day;
    const end = dayOf(start + 30 * day);
    // The first card decides the currency for all of them.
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
    allowDraft(request, 'POINT_SETTINGS');
    return permissionOf(request);
  }),

  put('/courier/businesses/{business}/points/{point}/picking-permission', 'offers_manage', request => {
    allowDraft(request, 'POINT_SETTINGS');
    const { the, at, body } = request;
    const { revision } = permissionOf(request);
    current(body['expected_revision'], revision);
    the(permissions).set(at.point, { allowed: body['allowed'] === true, revision: revision + 1 });
    return permissionOf(request);
  }),
];
