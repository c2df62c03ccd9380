import type { Json } from '../../base/json';
import type { TolvarAPI } from '../../runtime/api';
import { required, rows } from '../../runtime/bindings';
import type { SellerPortion } from '../portions';
import { type Decision, decisionOn, type WorkOffer } from './workOffer';

/** How people of one kind learn of the work offered to them, and answer. */
export type Executor = {
  read(api: TolvarAPI): Promise<readonly WorkOffer[]>;
  decide(api: TolvarAPI, offer: WorkOffer, kind: Decision): Promise<Json>;
  /** By what kind the server knows the offers, where it asks whether they were seen. */
  readonly receipts?: string;
  /** What an offer is about, where that has to be read back before anybody agrees to it. */
  readTerms?(api: TolvarAPI, offer: WorkOffer): Promise<SellerPortion>;
};

const seller: Executor = {
  read: async api => rows(await api.workOffers()).filter(({ family }) => family === 'SELLER'),
  decide: (api, offer, kind) => api.workDecision(offer.id, kind, decisionOn(offer, kind)),
  receipts: 'WORK',
  readTerms: async (api, { binding }) =>
    api.fulfillment(required(binding?.business_id), required(binding?.portion_id)),
};

export type ExecutorRole = 'SELLER';
export const executors: Readonly<Record<ExecutorRole, Executor>> = { SELLER: seller };
