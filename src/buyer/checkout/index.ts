export { Checkout } from './Checkout';
export { useChosenDestination } from './useCheckout';
