export { ProductTab } from './ProductTab';
