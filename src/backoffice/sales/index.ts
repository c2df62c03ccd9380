export { QuickSaleCenter } from './QuickSaleCenter';
