export { browseSource, sourceAdd } from './browseSource';
export {
  estimateCartMoney,
  type PricedItem,
  quantityString,
  quantityValue,
  stepCartQuantity,
  sumCartMoney,
  validCartQuantity,
} from './cart';
export { basketMatchesBrowse, basketOriginLabel, buyerGoodsContext } from './goodsContext';
export {
  type BuyerOrder,
  buyerOrderHeaderLocation,
  comingLines,
  confirmedOrderTarget,
  openBasket,
  orderBucket,
  type OrderBucket,
  orderDate,
  orderLines,
  orderReference,
  orderServices,
  orderStage,
  orderTimezone,
  orderTotals,
  shoppingBasketCount,
} from './order';
export { goodsName, lineMediaSource, lineOrdered, lineSourceName, lineSourcePlace } from './orderLines';
