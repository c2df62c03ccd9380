export { SellerWorkspace } from './SellerWorkspace';
