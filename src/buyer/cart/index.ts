export { BuyerCartTotals } from './BuyerCart';
export { Cart, cartHeader } from './Cart';
