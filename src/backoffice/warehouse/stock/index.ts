export { InventoryCenter } from './InventoryCenter';
