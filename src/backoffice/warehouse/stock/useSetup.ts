import { ensure } from '../../../base/failure';
import type { Of } from '../../../base/schema';
import type { SellerOffer } from '../../../runtime/records/offers';
import type { InventoryRecord, WarehouseReference } from '../../../runtime/records/warehouse';
import { type Form, sent, type Typed } from '../../../ui/business/form';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { useUnfinished } from '../../../ui/page/useUnfinished';
import { factsOf, type SkuDraft } from './sku';
import type { Desk } from './useDesk';

export const lotForm = {
  reference: { input: 'text', needed: true },
  received_at: { input: 'instant', needed: true },
  expiry_date: { input: 'day', send: 'null when blank' },
  state: { input: ['USABLE', 'QUARANTINE', 'BLOCKED'], needed: true },
} satisfies Form;
export const lotFields = Object.keys(lotForm) as readonly (keyof typeof lotForm)[];

/** What is being written: a new article, another one's newest facts, or a lot. */
export type Task =
  | { readonly kind: 'SKU'; readonly offer?: SellerOffer; readonly draft?: SkuDraft }
  | { readonly kind: 'EDIT'; readonly opened: WarehouseReference; readonly draft: SkuDraft }
  | { readonly kind: 'LOT'; readonly sku: WarehouseReference; readonly typed: Typed };

type Saved = Of<typeof InventoryRecord>;

/** Makes articles and lots, which have to be there before goods can be received. No stock comes by them. */
export function useSetup({ work, write, goods }: Desk) {
  const { key, business } = work;
  const [task, begin, theTask] = useUnfinished<Task | undefined>(work, 'setup', undefined);
  const [isSaved, note] = useKeyed(key, false);

  /** It is there, whatever the answer says of it: the form closes, and nothing is made twice. */
  const closed = (answer: Saved | undefined, revision?: number | null): Saved => {
    begin(undefined);
    work.refresh();
    const isNext = revision == null || answer?.revision === revision + 1;
    ensure(answer?.id && answer.stock_created === false && isNext, 'TOLVAR_CURRENT_BINDING_REQUIRED');
    return answer;
  };
  return {
    task,
    isSaved,
    begin(next?: Task) {
      begin(next);
      note(false);
    },
    save: (current: Task) =>
      void write(
        async (api, decided) => {
          if (current.kind === 'LOT')
            return closed(await api.createInventoryLot(business, { ...decided, sku_id: current.sku.id, ...sent(lotForm, lotFields, current.typed) }));
          const facts = current.draft ? factsOf(current.draft) : {};
          if (current.kind === 'EDIT') {
            const { id, revision = 0 } = current.opened;
            return closed(await api.updateInventorySKU(business, id, { ...decided, expected_revision: revision, facts }), revision);
          }
          const { product_id, id } = current.offer!;
          return closed(await api.createInventorySKU(business, { ...decided, ...(product_id ? { product_id } : { seller_defined_offer_id: id }), facts }));
        },
        ({ id }) => {
          begin(undefined);
          note(true);
          // Edited facts change nothing about which goods are chosen, and of which lot.
          if (current.kind !== 'EDIT') goods.continueWith(current.kind === 'LOT' ? { sku: current.sku.id, lot: id } : { sku: id });
        },
        [theTask],
      ),
  };
}
export type Setup = ReturnType<typeof useSetup>;
