import type { Json } from '../base/json';
import type {
  Business,
  Listed,
  Market,
  MarketParticipation,
  Membership,
  OperationsContext,
  OwnCity,
  Page,
  TradingPoint,
} from './records';

/**
 * What the operations answer, by name. Features add theirs beside their records:
 * `declare module '…/runtime/answers' { interface Answers { sellerOffer: Offer } }`.
 */
export interface Answers {
  businesses: Listed<Business>;
  business: Business;
  operationsContext: OperationsContext;
  points: Listed<TradingPoint>;
  markets: Listed<Market>;
  market: Market;
  marketParticipations: Listed<MarketParticipation>;
  memberships: Listed<Membership>;
  ownCommerceCities: Page<OwnCity>;
}

/** The answer of an operation: JSON as long as nobody has said more. */
export type Answer<Name> = Name extends keyof Answers ? Answers[Name] : Json;
