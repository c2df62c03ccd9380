import { identity } from '../../base/ids';
import type { WarehouseReference } from '../../runtime/records/warehouse';
import { RecordChoice } from '../../ui/page/RecordChoice';
import { useCursorPages } from '../../ui/page/usePages';
import type { Work } from '../../ui/page/Workplace';
import { useLanguage } from '../../ui/words/language';

type Props = {
  work: Work;
  /** Hears of the goods, and of a batch of them when one is chosen. */
  onChoose: (sku?: WarehouseReference, lot?: WarehouseReference) => void;
  disabled: boolean;
};

/** Goods of the warehouse, and perhaps one batch of them. */
export function GoodsPicker({ work, onChoose, disabled }: Props) {
  const { t } = useLanguage();
  const { key, business } = work;
  const allowed = work.can('inventory_view');
  const skus = useCursorPages(identity(key, 'skus'), work, allowed && ((api, page) => api.warehouseReferences(business, 'skus', page)), { q: '' });
  const [sku] = skus.chosen;
  const lots = useCursorPages(
    identity(key, sku?.id),
    work,
    allowed && sku && ((api, page) => api.warehouseReferences(business, 'lots', { ...page, sku_id: sku.id })),
  );
  const chooseSku = (row?: WarehouseReference) => {
    skus.choose(row);
    onChoose(row);
  };
  const chooseLot = (row?: WarehouseReference) => {
    lots.choose(row);
    onChoose(sku, row);
  };
  return (
    <>
      <RecordChoice
        title={t('mg.sku_id')}
        pages={{ ...skus, choose: chooseSku }}
        show={({ name }) => ({ title: name ?? '—' })}
        disabled={disabled}
      />
      {sku && (
        <RecordChoice
          title={t('mg.lot_id')}
          pages={{ ...lots, choose: chooseLot }}
          show={({ reference, name }) => ({ title: reference ?? name ?? '—' })}
          disabled={disabled}
        />
      )}
    </>
  );
}
