import { identity } from '../../../base/ids';
import type { ScanRow } from '../../../runtime/records/scans';
import type { SkuPack, WarehouseReference } from '../../../runtime/records/warehouse';
import { findReference, readReferences } from '../../../runtime/references';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { useCursorPages } from '../../../ui/page/usePages';
import { useRead } from '../../../ui/page/useRead';
import { useRepeated } from '../../../ui/page/useUnfinished';
import type { Work } from '../../../ui/page/Workplace';

/** Goods that are known by their ids only: scanned, or saved a moment ago. */
type Meant = { readonly sku?: string | null | undefined; readonly lot?: string | null | undefined };

const nothing: Meant = {};
const noRows: readonly ScanRow[] = [];

const unitsOf = ({ unit, packs }: WarehouseReference): readonly string[] => [unit ?? '', ...(packs ?? []).map((pack: SkuPack) => pack.unit)];

/** Which goods are meant, of which lot, in which unit and how many: scanned, or chosen from the business's own. */
export function useGoods(work: Work, allowed: boolean, rows: readonly ScanRow[] = noRows) {
  const { key } = work;
  const [rowKey, pick] = useKeyed<string | null | undefined>(key, rows[0]?.key);
  const row = rows.find(each => each.key === rowKey);
  const [saved, keep, end] = useRepeated<Meant>(work, key, 'goods in stock', nothing);
  /** What was chosen for scanned goods, over what their code says. */
  const [named, name] = useKeyed(identity(key, row?.key), nothing);
  const meant: Meant = row ? { sku: row.sku_id, lot: row.object_type === 'LOT' ? row.object_id : undefined, ...named } : saved;
  /** As many as were scanned are still meant, unless these are other goods. */
  const goOnWith = (next: Meant) => {
    if (row && next.sku && next.sku === (row.sku_id ?? next.sku)) return name(next);
    pick(null);
    keep(next);
  };

  const skus = useCursorPages(key, work, allowed && ((api, page) => readReferences(api, work, 'skus', page)), { q: '' });
  const known = useRead(
    identity(key, meant.sku),
    work,
    allowed && meant.sku && meant.sku !== skus.chosen[0]?.id && (api => findReference(api, work, 'skus', { sku_id: meant.sku }, ({ id }) => id === meant.sku)),
  );
  const sku = meant.sku === skus.chosen[0]?.id ? skus.chosen[0] : known.value;

  const here = identity(key, sku?.id, row?.key);
  const lots = useCursorPages(here, work, sku && ((api, page) => readReferences(api, work, 'lots', { ...page, sku_id: sku.id })));
  const meantLot = useRead(
    identity(here, meant.lot),
    work,
    sku && meant.lot && meant.lot !== lots.chosen[0]?.id && (api => findReference(api, work, 'lots', { sku_id: sku.id }, ({ id }) => id === meant.lot)),
  );
  const lot = meant.lot === lots.chosen[0]?.id ? lots.chosen[0] : meantLot.value;

  const [typedUnit, setUnit, endUnit] = useRepeated<string | undefined>(work, here, identity('unit', meant.sku, row?.key), undefined);
  const units = sku ? unitsOf(sku) : [];
  const unit = units.find(each => each === (typedUnit ?? row?.unit)) ?? sku?.unit ?? '';
  const [typedQuantity, setQuantity, endQuantity] = useRepeated<string | undefined>(work, identity(key, row?.key), identity('quantity', row?.key), undefined);

  return {
    reads: [known, lots, meantLot] as const,
    rows,
    row,
    skus,
    sku,
    lots,
    lot,
    units,
    unit,
    setUnit,
    quantity: typedQuantity ?? row?.quantity ?? '1',
    setQuantity,
    /** What a write ends that moves them. */
    ends: [end, endUnit, endQuantity] as const,
    /** They are moved: how many come next is to be typed. */
    end() {
      end();
      endUnit();
      endQuantity('');
    },
    pick,
    choose(next?: WarehouseReference) {
      goOnWith({ sku: next?.id });
      skus.choose(next);
    },
    chooseLot(next?: WarehouseReference) {
      goOnWith({ sku: sku?.id, lot: next?.id });
      lots.choose(next);
    },
    /** Goes on with what was saved a moment ago. */
    continueWith: goOnWith,
  };
}

export type Goods = ReturnType<typeof useGoods>;
