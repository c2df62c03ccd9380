export { findText } from './FindForm';
export { ProductTab } from './ProductTab';
