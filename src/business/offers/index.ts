export { executorOfferText } from './executor/text';
export { WorkOfferCard } from './WorkOfferCard';
export { WorkOfferInbox } from './WorkOfferInbox';
export { preparationOfferAccepted, type WorkOffer, type WorkOfferDecision } from './workOffer';
