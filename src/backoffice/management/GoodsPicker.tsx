/*
 * Offers the goods of the warehouse and, once some are chosen, their batches. It holds no choice
 * itself: picked comes in and a new pair goes out through onPick. Both lists are read only for
 * users who may view the inventory.
 */
import { identity } from '../../base/ids';
import { Notice } from '../../ui/controls/Notice';
import { RecordChoice } from '../../ui/page/RecordChoice';
import { useGoodsOption } from '../../ui/page/useGoodsOption';
import { useCursorPages } from '../../ui/page/usePages';
import type { Work } from '../../ui/page/Workplace';
import { useLanguage } from '../../ui/words/language';
import type { Picked } from './entry';

type Props = {
  work: Work;
  picked: Picked | undefined;
  onPick: (picked: Picked) => void;
  disabled: boolean;
};

/** Goods of the warehouse, and perhaps one batch of them. */
export function GoodsPicker({ work, picked: { sku, lot } = {}, onPick, disabled }: Props) {
  const { t } = useLanguage();
  const { key, business } = work;
  const allowed = work.can('inventory_view');
  // The hooks run before the denied notice returns, since their order must be the same on each
  // render. The allowed flag keeps them from reading.
  const skus = useCursorPages(identity(key, 'skus'), work, allowed && ((api, page) => api.warehouseReferences(business, 'skus', page)), { q: '' });
  // Keyed by the goods, so other goods get their own list of batches.
  const lots = useCursorPages(
    identity(key, sku?.id),
    work,
    allowed && sku && ((api, page) => api.warehouseReferences(business, 'lots', { ...page, sku_id: sku.id })),
  );
  const show = useGoodsOption(work, skus);
  // Who may not see the stock can't say which goods.
  if (!allowed) return <Notice tone="problem" text={t('tolvar.denied')} />;
  // Choosing goods passes no batch on, which drops one that belonged to the former goods. Choosing
  // a batch passes the goods along with it.
  return (
    <>
      <RecordChoice
        title={t('mg.sku_id')}
        pages={{ ...skus, chosen: sku ? [sku] : [], choose: row => onPick({ sku: row }) }}
        show={show}
        disabled={disabled}
      />
      {sku && (
        <RecordChoice
          title={t('mg.lot_id')}
          pages={{ ...lots, chosen: lot ? [lot] : [], choose: row => onPick({ sku, lot: row }) }}
          show={({ reference, name }) => ({ title: reference ?? name ?? '—' })}
          disabled={disabled}
        />
      )}
    </>
  );
}
