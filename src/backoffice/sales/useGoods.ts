/*
 * Narrows the choice of goods step by step: an open scan limits the product list, the product in
 * hand decides which stock sources are asked for, and the chosen source completes the basket line.
 * Each list is keyed by the choice before it. `add` passes product, line and scan to the sale and
 * then empties the hand. Once a basket line holds that scan, it is no longer open and the next one
 * takes its place.
 */
import { identity } from '../../base/ids';
import { aboutAsked } from '../../runtime/asked';
import type { SaleProduct } from '../../runtime/records/sales';
import type { ScanRow } from '../../runtime/records/scans';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useCursorPages } from '../../ui/page/usePages';
import { useUnfinished } from '../../ui/page/useUnfinished';
import type { Work } from '../../ui/page/Workplace';
import type { Sale } from './useSale';

const pageSize = 30;

/** Goods that aren't in the basket yet, with what was typed about them. */
type InHand = { readonly product: SaleProduct; readonly typed?: { readonly quantity?: string; readonly discount?: string } };

/** The goods that come into the basket next: found or scanned, how much of them, and from where they are taken. */
export function useGoods(work: Work, { scope, place, allowed, lines, isFull, add }: Sale, scanned: readonly ScanRow[]) {
  const { actor, business, can } = work;
  // Worked out anew from the basket lines, so removing a line opens its scan again.
  const scans = scanned.filter(row => !lines.some(({ scan: taken }) => identity(taken) === identity(row)));
  const [wanted, chooseScan] = useKeyed(identity(scope, scanned), scanned[0]);
  // With scans A, B and C and A wanted, adding A leaves B and C, so B is next. Once all are used
  // this is undefined, and the product list is no longer narrowed by `sku_id`.
  const scan = wanted && (scans.includes(wanted) ? wanted : scans[0]);
  const products = useCursorPages(
    identity(scope, scan),
    work,
    allowed &&
      (async (api, page) => {
        const asked = { ...page, limit: pageSize, trading_point_id: place, ...(scan?.sku_id && { sku_id: scan.sku_id }) };
        return aboutAsked(await api.saleProducts(business, asked), { actor_user_id: actor, business_id: business, trading_point_id: place });
      }),
    { q: '' },
  );

  const [inHand, take] = useUnfinished<InHand | undefined>(work, identity('in hand', place, scan), undefined);
  // The row in the loaded list wins, so a newer revision or unit is used. The row that was taken
  // stands in when the list has moved to another page or search.
  const product = inHand && (products.value?.find(({ id }) => id === inHand.product.id) ?? inHand.product);
  // A scanned '3' is only taken over if scan and product share a unit; otherwise the quantity
  // starts at '1'. Typed fields come last and win over both.
  const typed = { quantity: scan && scan.unit === product?.unit ? scan.quantity : '1', discount: '0', ...inHand?.typed };
  const sources = useCursorPages(
    identity(scope, product?.id),
    work,
    product &&
      (async (api, { after: offset = 0, limit }) => {
        const answer = await api.saleSources(business, { limit, offset, offer_id: product.id });
        const { items, ...rest } = aboutAsked(answer, { business_id: business, offer_id: product.id, trading_point_id: place });
        return { ...rest, items: items.map(each => ({ ...each, id: identity(each.source_location_id, each.lot_id) })) };
      }),
    { limit: pageSize },
  );
  const basis = sources.answer?.stock_basis;
  // One row on a page with a neighbour before or after it isn't the only source, so it isn't
  // chosen by itself.
  const isOnly = sources.value?.length === 1 && !sources.previous && !sources.next;
  const source = sources.chosen[0] ?? (isOnly ? sources.value[0] : undefined);

  return {
    /** What was scanned and isn't in the basket yet. */
    scans,
    scan,
    chooseScan,
    products,
    product,
    typed,
    sources,
    source,
    basis,
    /** Takes goods in hand, or puts them back. */
    take: (product?: SaleProduct) => take(product && { product }),
    type: (fields: InHand['typed']) => take(latest => latest && { ...latest, typed: { ...latest.typed, ...fields } }),
    mayAdd: basis !== undefined && typed.quantity.trim() !== '' && !isFull && (basis === 'NOT_TRACKED' || source !== undefined),
    add() {
      if (!product || !basis) return;
      const from = basis === 'TRACKED' && source ? { source_location_id: source.source_location_id, lot_id: source.lot_id ?? null } : {};
      // The discount goes in as '0' when the person lacks `sales_discount` or the field holds only
      // blanks.
      const line = {
        offer_id: product.id,
        offer_revision: product.revision,
        quantity: typed.quantity,
        discount_amount: (can('sales_discount') && typed.discount.trim()) || '0',
        stock_basis: basis,
        ...from,
      };
      add({ product, line, scan });
      take(undefined);
    },
  };
}

export type Goods = ReturnType<typeof useGoods>;
