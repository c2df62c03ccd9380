import { either, flag, listOf, maybe, number, type Of, record, text } from '../../base/schema';
import { Blocker } from '.';
import { RecipientRoles } from './orders';
import { PaymentInstruction } from './portions';
import { replacementTerms } from './refusals';
import { TransferWorkspace } from './transfers';

/** A question that reaches somebody without an account. */
const asked = { challenge_id: text, purpose: text, state: text, deadline: maybe(text), can_open: maybe(flag) };
const RecipientChallenge = record(asked);
export type RecipientChallenge = Of<typeof RecipientChallenge>;

/** Who receives an order, and what they have said to it. */
export const RecipientProjection = record({
  order_id: text,
  order_revision: number,
  roles: maybe(RecipientRoles),
  preparation_blockers: maybe(listOf(Blocker)),
  /** What a recipient who pays has agreed to. */
  payer_consent_keys: maybe(listOf(text)),
  challenges: maybe(listOf(RecipientChallenge)),
});
export type RecipientProjection = Of<typeof RecipientProjection>;

const amount = maybe(either(text, number));

/** What services cost. */
const components = {
  currency: maybe(text),
  goods_maximum_exposure: amount,
  delivery_service_amount: amount,
  stair_fee: amount,
  total_buyer_exposure: amount,
  ground_level_stair_fee: amount,
  paid_stair_fee: amount,
  delivery_service_unchanged: amount,
};
const ServiceComponents = record(components);
export type ServiceComponents = Of<typeof ServiceComponents>;

/** What somebody would agree to pay. An older answer has the services among it. */
const Obligation = record({
  ...components,
  ...replacementTerms,
  maximum_goods_exposure: amount,
  maximum_fee: amount,
  extra_work_amount: amount,
  service_components: maybe(ServiceComponents),
  karvo_handoff_settlements: maybe(listOf(record({ components: maybe(record({ total: amount, currency: maybe(text) })) }))),
});
export type Obligation = Of<typeof Obligation>;

/** What a recipient reads before they answer. */
const RecipientDisclosure = record({
  order_id: text,
  order_revision: number,
  recipient: maybe(text),
  destination: maybe(record({ address: maybe(text), instructions: maybe(text) })),
  timing_context: maybe(text),
  recipient_is_payer: maybe(flag),
  financial_obligation: maybe(Obligation),
  components: maybe(ServiceComponents),
  access_choice: maybe(text),
  instruction: maybe(record({ amount, currency: maybe(text), method: maybe(text), instruction: maybe(PaymentInstruction) })),
});
export type RecipientDisclosure = Of<typeof RecipientDisclosure>;

/** A question as the recipient gets it. */
export const RecipientInbox = record({
  ...asked,
  /** It goes along with every answer; the recipient tells it at the door when it is the code for that. */
  proof: text,
  disclosure: RecipientDisclosure,
  transfer_workspace: maybe(TransferWorkspace),
});
export type RecipientInbox = Of<typeof RecipientInbox>;
