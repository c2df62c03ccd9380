export { executorOfferText } from './executor/text';
export { SellerOfferInbox } from './SellerOfferInbox';
export { WorkOfferCard } from './WorkOfferCard';
export { preparationOfferAccepted, type WorkOfferDecision } from './workOffer';
