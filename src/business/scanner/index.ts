export { ScannedCatalogue } from './ScannedCatalogue';
export { ScannedOrderPick } from './ScannedOrderPick';
export { ScannerCenter } from './ScannerCenter';
