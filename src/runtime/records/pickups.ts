import { either, json, listOf, maybe, number, flag, type Of, oneOf, record, text } from '../../base/schema';
import { PrivateCode, PurposeChallenge } from './handoff';

/** A buyer takes goods from the market runner who has collected them. Both read the same record; money is in decimal texts. */

const Payment = record({
  attempt_id: text,
  revision: number,
  state: text,
  data: maybe(record({ instruction: maybe(record({ method: maybe(text), data: maybe(record({ public_instructions: maybe(text) })) })) })),
});

const Route = record({ id: text, revision: number, payer_country: maybe(text), public_instructions: maybe(text) });

const PickupPackage = record({
  package_id: text,
  line_id: text,
  product: maybe(text),
  quantity: maybe(text),
  unit: maybe(text),
  label: maybe(text),
});

/** What the two have agreed on: everything that either does is bound to its key. */
const PickupScope = record({
  scope_key: text,
  point: record({ label: maybe(text), instructions: maybe(text) }),
  packages: listOf(PickupPackage),
  settlement: record({
    components: record({
      actual_karvo_goods_reimbursement: text,
      karvo_service_fee: text,
      total: text,
      currency: text,
    }),
  }),
  karvo_card: maybe(record({ display_name: maybe(text) })),
  buyer_name: maybe(text),
});
export type PickupScope = Of<typeof PickupScope>;

export const BuyerPickupTask = record({
  actor_user_id: text,
  order_id: text,
  task_id: text,
  /** Which of the two reads it. */
  role: oneOf('BUYER', 'KARVO'),
  state: text,
  /** None before everything is collected. */
  scope: maybe(PickupScope),
  /** The two have met. */
  pair_verified: maybe(flag),
  terms_accepted: maybe(flag),
  evidence_id: maybe(text),
  payment: maybe(Payment),
  available_routes: maybe(listOf(Route)),
  challenges: maybe(record({ pair: maybe(PurposeChallenge), money: maybe(PurposeChallenge), goods: maybe(PurposeChallenge) })),
  blockers: maybe(listOf(either(text, json))),
});
export type BuyerPickupTask = Of<typeof BuyerPickupTask>;

/** A code of the reader, and what it was made for. */
export const BuyerPickupCode = record({ actor_user_id: text, scope: record({ scope_key: text }), showing_party_secret: PrivateCode });
