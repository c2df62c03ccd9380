import { ensure } from '../../../base/failure';
import { identity } from '../../../base/ids';
import { merged } from '../../../base/merged';
import type { Of } from '../../../base/schema';
import type { TolvarAPI } from '../../../runtime/api';
import type { SellerOffer } from '../../../runtime/records/offers';
import type { InventoryRecord, WarehouseReference } from '../../../runtime/records/warehouse';
import { findReference } from '../../../runtime/references';
import type { Query } from '../../../runtime/runtime';
import { pageOf } from '../../../runtime/workplace';
import { type Form, isComplete, sent, type Typed } from '../../../ui/business/form';
import { FormFields } from '../../../ui/business/FormFields';
import { BusinessDetails } from '../../../ui/business/BusinessDetails';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Notice } from '../../../ui/controls/Notice';
import { Value } from '../../../ui/controls/Value';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { RecordChoice } from '../../../ui/page/RecordChoice';
import { isOvertaken, Overtaken } from '../../../ui/page/unsaved';
import { usePages } from '../../../ui/page/usePages';
import { type Translate, useLanguage } from '../../../ui/words/language';
import { shoppingUnit } from '../../../ui/words/units';
import { Reason } from './choices';
import { factsOf, isWhole, type SkuDraft, skuFrom, skuOf } from './sku';
import { SkuForm } from './SkuForm';
import type { Desk } from './useDesk';

const lotForm = {
  reference: { input: 'text', needed: true },
  received_at: { input: 'instant', needed: true },
  expiry_date: { input: 'day', send: 'null when blank' },
  state: { input: ['USABLE', 'QUARANTINE', 'BLOCKED'], needed: true },
} satisfies Form;
const lotFields = Object.keys(lotForm) as readonly (keyof typeof lotForm)[];
const lotTitles = { reference: 'wh.lotReference', received_at: 'wh.receivedAt', expiry_date: 'wh.expiryDate', state: 'wh.lotState' } as const;

/** What is being written: a new article, another one's newest facts, or a lot. */
type Task =
  | { readonly kind: 'SKU'; readonly offer?: SellerOffer; readonly draft?: SkuDraft }
  | { readonly kind: 'EDIT'; readonly opened: WarehouseReference; readonly draft: SkuDraft }
  | { readonly kind: 'LOT'; readonly sku: WarehouseReference; readonly typed: Typed };

const titles = { SKU: 'wh.newSku', EDIT: 'wh.editSku', LOT: 'wh.newLot' } as const;
const confirmations = { SKU: 'wh.confirmSku', EDIT: 'wh.confirmSkuEdit', LOT: 'wh.confirmLot' } as const;

type Saved = Of<typeof InventoryRecord>;

type OfferProps = { desk: Desk; chosen: SellerOffer | undefined; onChoose: (offer: SellerOffer) => void };

/** The offer to which a new article belongs. */
function OfferChoice({ desk, chosen, onChoose }: OfferProps) {
  const { t, language } = useLanguage();
  const { work, command, disabled } = desk;
  const { key, business } = work;
  const read = async (api: TolvarAPI, page: Query) => {
    const found = pageOf(await api.sellerOffers(business, page));
    ensure(found.every(({ business_id }) => business_id === business), 'TOLVAR_CURRENT_BINDING_REQUIRED');
    return found;
  };
  const offers = usePages(identity(key, 'offers'), work, read, { q: '' });
  const choose = (offer?: SellerOffer) =>
    void (
      offer &&
      command.run(async api => {
        const read = await api.sellerOffer(business, offer.id);
        ensure(read.id === offer.id && read.business_id === business && read.current_policy?.unit, 'TOLVAR_CURRENT_BINDING_REQUIRED');
        return read;
      }, onChoose)
    );
  return (
    <RecordChoice
      title={t('wh.searchSource')}
      pages={{ ...offers, chosen: chosen ? [offers.value?.find(({ id }) => id === chosen.id) ?? chosen] : [], choose }}
      show={({ id, data, checklist, current_policy }) => ({
        title: data.listing.title || checklist?.name || current_policy?.name || id,
        detail: shoppingUnit(current_policy?.unit, language),
      })}
      disabled={disabled}
    />
  );
}

/** Makes articles and lots, which have to be there before goods can be received. No stock comes by them. */
export function useSetup({ work, write, goods }: Desk) {
  const { key, business } = work;
  const [task, begin] = useKeyed<Task | undefined>(key, undefined);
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
          goods.continueWith(current.kind === 'LOT' ? { sku: current.sku.id, lot: id } : { sku: id });
        },
      ),
  };
}
type Setup = ReturnType<typeof useSetup>;

/** What can be made or changed before goods are received. */
export function SetupChoice({ desk, setup }: { desk: Desk; setup: Setup }) {
  const { t } = useLanguage();
  const { work, command, disabled, goods } = desk;
  const { key, can, assisted } = work;
  const { sku } = goods;
  const maySku = !assisted && can('offers_manage');
  const mayLot = !assisted && can('inventory_receive');
  const edit = () =>
    void command.run(
      api => findReference(api, work, 'skus', { sku_id: sku?.id, limit: 1 }, ({ id }) => id === sku?.id),
      opened => opened && setup.begin({ kind: 'EDIT', opened, draft: skuFrom(opened) }),
    );
  if (!maySku && !mayLot) return null;
  return (
    <BusinessDetails title={t('wh.receivingSetup')} identity={key}>
      <Notice text={t('wh.setupBoundary')} />
      {maySku && <Button secondary title={t('wh.newSku')} disabled={disabled} onPress={() => setup.begin({ kind: 'SKU' })} />}
      {mayLot && sku && (
        <Button secondary title={t('wh.newLot')} disabled={disabled} onPress={() => setup.begin({ kind: 'LOT', sku, typed: {} })} />
      )}
      {maySku && sku && <Button secondary title={t('wh.editSku')} disabled={disabled} onPress={edit} />}
    </BusinessDetails>
  );
}

const sayLot = (t: Translate) => (name: string) =>
  t(Object.hasOwn(lotTitles, name) ? lotTitles[name as keyof typeof lotTitles] : `wh.${name as 'USABLE'}`);

/** How the facts of an article that are being written stand to those that it has now. */
function standing(task: Task, sku: WarehouseReference | undefined, begin: Setup['begin']) {
  if (task.kind !== 'EDIT') return undefined;
  const { opened, draft } = task;
  const isNewer = sku?.id === opened.id && (sku.revision ?? 0) > (opened.revision ?? 0);
  const now = isNewer ? sku : opened;
  const rebase = () => begin({ ...task, opened: now, draft: merged(draft, skuFrom(opened), skuFrom(now)) });
  return { revision: now.revision ?? 0, draft: { edited: true, seen: { revision: opened.revision ?? 0 }, rebase } };
}

/** The article or the lot that is being written. */
export function SetupForm({ desk, setup, task }: { desk: Desk; setup: Setup; task: Task }) {
  const { t } = useLanguage();
  const { work, disabled, mayWrite } = desk;
  const { begin, save } = setup;
  const now = standing(task, desk.goods.sku, begin);
  const isOld = now && isOvertaken(now.draft, now.revision);
  const draft = task.kind === 'LOT' ? undefined : task.draft;
  const isReady = task.kind === 'LOT' ? isComplete(lotForm, lotFields, task.typed) : draft && isWhole(draft);
  const typeLot = (typed: Typed) => task.kind === 'LOT' && begin({ ...task, typed: { ...task.typed, ...typed } });
  return (
    <Card title={t(titles[task.kind])}>
      {task.kind === 'SKU' && <OfferChoice desk={desk} chosen={task.offer} onChoose={offer => begin({ kind: 'SKU', offer, draft: skuOf(offer) })} />}
      {task.kind === 'EDIT' && <Notice text={t('wh.skuEditBoundary')} />}
      {now && <Overtaken {...now} disabled={disabled} />}
      {draft && (
        <SkuForm
          draft={draft}
          onChange={next => begin({ ...task, draft: next } as Task)}
          identity={identity(work.key, task.kind)}
          disabled={disabled}
        />
      )}
      {task.kind === 'LOT' && (
        <>
          <Value userText title={t('wh.product')} value={task.sku.name} />
          <FormFields
            form={lotForm}
            names={lotFields}
            typed={task.typed}
            onChange={(name, text) => typeLot({ [name]: text })}
            say={sayLot(t)}
            disabled={disabled}
          />
          <Button secondary title={t('wh.receivedNow')} onPress={() => typeLot({ received_at: work.now() })} />
          {task.sku.expiry_required && !task.typed['expiry_date'] && <Notice text={t('wh.expiryMissing')} />}
        </>
      )}
      <Reason desk={desk} />
      <Button secondary title={t('tolvar.cancel')} onPress={() => begin()} />
      <BusinessPrimaryAction>
        <Button title={t(confirmations[task.kind])} disabled={!mayWrite || !isReady || isOld} onPress={() => save(task)} />
      </BusinessPrimaryAction>
    </Card>
  );
}
