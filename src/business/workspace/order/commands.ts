import { businessDateReady } from '../../../base/dates';
import type { JsonObject } from '../../../base/json';
import type { TolvarAPI } from '../../../runtime/api';
import { fulfillmentBinding } from '../../../runtime/bindings';
import type { PreparationDraft, SellerPortion } from '../../../runtime/records/portions';
import { preparationOfferAccepted } from '../../../runtime/rights';
import { preparedLines } from '../../portions';

/** An order as its seller sees it when they press something. */
export type Seen = {
  readonly order: SellerPortion;
  /** What is typed and not saved. */
  readonly typed: PreparationDraft;
  readonly actor: string;
  /** Whether the person may prepare orders here, and whether the business is their own. */
  readonly mayPrepare: boolean;
  readonly isOwner: boolean;
};

type OrderCommand = {
  /** The key of its title. */
  readonly title: string;
  /** Whether it is the time for it. */
  shown(seen: Seen): boolean;
  /** Whether it can be done now. */
  open(seen: Seen): boolean;
  send(api: TolvarAPI, seen: Seen): Promise<unknown>;
};

const inPreparation = ['ACCEPTED', 'PREPARING'];
export const isInPreparation = ({ status, ready_blockers: blockers }: SellerPortion): boolean =>
  inPreparation.includes(status) && !blockers?.includes('ORDER_CANCELLED');

/** Still to be accepted or rejected, as a whole. Part of a group order is accepted as work. */
export const isNew = ({ status, venue_group_id }: SellerPortion): boolean =>
  status === 'AGREED_PENDING_FULFILLMENT' && !venue_group_id;

const always = () => true;
export const canPrepare = ({ order, actor }: Seen): boolean => preparationOfferAccepted(order, actor);

/** A day that can't be read yet would be refused. */
const isReadable = ({ typed }: Seen): boolean =>
  Object.values(typed).every(({ expiry_date }) => !expiry_date || businessDateReady(expiry_date, true));

const fulfill = (action: string, facts: (seen: Seen) => JsonObject) => (api: TolvarAPI, seen: Seen) => {
  const { business_id, id } = seen.order;
  return api.fulfill(business_id, id, action, { ...fulfillmentBinding(seen.order), ...facts(seen) });
};

/** How a seller brings an order from new to ready. */
export const orderCommands = {
  accept: {
    title: 'tolvar.acceptOrder',
    shown: ({ order, mayPrepare }) => mayPrepare && isNew(order),
    open: always,
    send: fulfill('accept', () => ({ can_fulfill: true })),
  },
  save: {
    title: 'tolvar.savePreparation',
    shown: ({ order, mayPrepare }) => mayPrepare && isInPreparation(order),
    open: seen => canPrepare(seen) && isReadable(seen),
    send: fulfill('preparation', ({ order, typed }) => ({ lines: preparedLines(order, typed) })),
  },
  ready: {
    title: 'tolvar.markReady',
    shown: ({ order, mayPrepare }) => mayPrepare && isInPreparation(order),
    // What was typed counts once it is saved.
    open: seen => canPrepare(seen) && !seen.order.ready_blockers?.length && !Object.keys(seen.typed).length,
    send: fulfill('ready', () => ({})),
  },
  reoffer: {
    title: 'tolvar.work.reofferBusiness',
    shown: ({ order, isOwner }) => isOwner && ['DECLINED', 'EXPIRED'].includes(order.work_offer?.state ?? ''),
    open: always,
    send: (api, { order }) =>
      api.sellerReoffer(order.business_id, order.id, {
        expected_generation: order.work_offer!.generation,
        reason: 'SELLER_EXPLICIT_NEW_GENERATION',
      }),
  },
} as const satisfies Readonly<Record<string, OrderCommand>>;

export type OrderCommandName = keyof typeof orderCommands;

/** Turns the whole order down. */
export const rejectOrder = (api: TolvarAPI, order: SellerPortion, why: string) =>
  api.fulfill(order.business_id, order.id, 'reject', { ...fulfillmentBinding(order), reason: why });

/** Offers the preparation to one employee. */
export const offerToEmployee = (api: TolvarAPI, order: SellerPortion, membership_id: string) =>
  api.employeeOffer(order.business_id, order.id, {
    membership_id,
    expected_generation: order.merchant_staff_offer?.generation || 0,
    reason: 'BUSINESS_OFFERS_EXACT_EMPLOYEE_NEW_GENERATION',
  });

