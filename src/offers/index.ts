export { SellerOfferInbox } from './SellerOfferInbox';
export { WorkOfferCard } from './WorkOfferCard';
export type { WorkOfferDecision } from './workOffer';
export { WorkOfferInbox } from './WorkOfferInbox';
