export { BuyerWorkspace } from './BuyerWorkspace';
