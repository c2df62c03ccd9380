export { BuyerCartTotals } from './BuyerCart';
export { Cart } from './Cart';
export { cartHeader } from './header';
