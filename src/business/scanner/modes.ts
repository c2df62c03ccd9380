import type { CodeFormat } from '../../platform/seenCode';
import type { ScanMode, ScanRow } from '../../runtime/records/scans';

/** How the server calls what the camera reads. */
export const barcodeTypes: Readonly<Record<CodeFormat, string>> = {
  ean8: 'EAN8',
  ean13: 'EAN13',
  upc_a: 'UPCA',
  upc_e: 'UPCE',
  itf14: 'GTIN14',
  qr: 'QR',
  code128: 'CODE128',
};

export const typedSymbologies = ['EAN13', 'EAN8', 'UPCA', 'UPCE', 'GTIN14', 'CODE128', 'QR', 'SKU', 'PLU'] as const;

const goods: readonly unknown[] = ['SKU', 'PACK', 'LOT'];
export const isGoods = ({ status, object_type }: ScanRow): boolean => status === 'MATCH' && goods.includes(object_type);

/** Whether a row can go on to what it was scanned for. New goods are described there, known or not. */
export const isUsable = (mode: ScanMode, row: ScanRow): boolean =>
  mode === 'CATALOG' || (mode === 'PICK' ? isGoods(row) : row.status === 'MATCH');

export const canReview = (mode: ScanMode, rows: readonly ScanRow[]): boolean => rows.length > 0 && rows.every(row => isUsable(mode, row));
