import { ensure } from '../base/failure';
import type { Json } from '../base/json';
import { rows } from '../runtime/answers';
import type { TolvarAPI } from '../runtime/api';
import { required } from '../runtime/bindings';
import type { SellerPortion } from '../runtime/records/portions';
import type { Decision, WorkOffer } from '../runtime/records/workOffers';
import { decisionOn, offerKey } from './workOffer';

/** How people of one kind learn of the work offered to them, and answer. */
export type Executor = {
  read(api: TolvarAPI): Promise<readonly WorkOffer[]>;
  /** A courier decides within the context in which they work. */
  decide(api: TolvarAPI, offer: WorkOffer, kind: Decision, courierContext?: Json): Promise<Json>;
  /** By what kind the server knows the offers, where it asks whether they were seen. */
  readonly receipts?: string;
  /** What an offer is about, where that has to be read back before anybody agrees to it. */
  readTerms?(api: TolvarAPI, offer: WorkOffer): Promise<SellerPortion>;
};

const seller: Executor = {
  read: async api => rows(await api.workOffers()).filter(({ family }) => family === 'SELLER'),
  decide: (api, offer, kind) => api.workDecision(offer.id, kind, decisionOn(offer, kind)),
  receipts: 'WORK',
  readTerms: async (api, { binding }) => api.fulfillment(required(binding?.business_id), required(binding?.portion_id)),
};

const courier: Executor = {
  async read(api) {
    const offers = rows(await api.courierOffers()).filter(({ executor_family }) => executor_family === 'COURIER');
    return offers.map(offer => ({ ...offer, family: 'COURIER' }));
  },
  async decide({ acceptOffer, declineOffer }, offer, kind, context_generation) {
    ensure(context_generation, 'TOLVAR_CURRENT_BINDING_REQUIRED');
    const send = kind === 'accept' ? acceptOffer : declineOffer;
    return send(offer.id, { ...decisionOn(offer, kind), context_generation });
  },
  receipts: 'COURIER',
};

const runner: Executor = {
  async read(api) {
    const [own, competing] = await Promise.all([api.workOffers().then(rows), api.competingKarvoOffers().then(rows)]);
    const apart = own.every(({ competition }) => competition !== true) && competing.every(({ competition }) => competition === true);
    ensure(apart, 'WORK_OFFER_OWNER_MISMATCH');
    const offers = [...own, ...competing];
    ensure(new Set(offers.map(offerKey)).size === offers.length, 'WORK_OFFER_OWNER_COLLISION');
    return offers.filter(({ family }) => family === 'KARVO');
  },
  decide: ({ competingKarvoDecision, workDecision }, offer, kind) =>
    (offer.competition ? competingKarvoDecision : workDecision)(offer.id, kind, decisionOn(offer, kind)),
};

export type ExecutorRole = 'SELLER' | 'COURIER' | 'KARVO';
export const executors: Readonly<Record<ExecutorRole, Executor>> = { SELLER: seller, COURIER: courier, KARVO: runner };
