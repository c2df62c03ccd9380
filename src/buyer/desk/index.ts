export type { OrderCard, OrderCardProps } from './card';
export {
  type BuyerAction,
  type BuyerDesk,
  type BuyerHost,
  BuyerPage,
  type BuyerPageProps,
  type BuyerTabProps,
  handoffDesk,
  type ProfilePlace,
  type ProfileSection,
} from './desk';
export { elsewhere, ofMarket, useMarket, useMarketPages } from './market';
export { isOf, isUnread, type OrderAtHand, there, useBasketOrder, useOrder } from './order';
export { consentTo, useConsent } from './useConsent';
export { aboutScope, type BuyerView, type BuyerViewState, type CatalogueScope, type City, keptView, scopeOf, useBuyerView, useLeft } from './view';
