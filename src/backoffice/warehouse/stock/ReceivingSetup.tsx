/*
 * Makes or changes articles and lots ahead of receiving. SetupChoice starts a task with
 * setup.begin, and SetupForm draws that task by its kind. The form holds no text of its own: each
 * change begins the same task again with a new draft or new typed values, and save gets the task
 * as it then stands. While an article is edited it is also read again, so that a change made
 * elsewhere can be shown and merged before saving.
 */
import { identity } from '../../../base/ids';
import { merged } from '../../../base/merged';
import type { WarehouseReference } from '../../../runtime/records/warehouse';
import { findReference } from '../../../runtime/references';
import { BusinessDetails } from '../../../ui/business/BusinessDetails';
import { isComplete, type Typed } from '../../../ui/business/form';
import { FormFields } from '../../../ui/business/FormFields';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Notice } from '../../../ui/controls/Notice';
import { Value } from '../../../ui/controls/Value';
import { BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { Overtaken } from '../../../ui/page/unsaved';
import { standing as standingOf } from '../../../ui/page/useDraft';
import { useRead } from '../../../ui/page/useRead';
import { type Translate, useLanguage } from '../../../ui/words/language';
import { Reason } from './choices';
import { OfferChoice } from './OfferChoice';
import { isWhole, skuFrom, skuOf } from './sku';
import { SkuForm } from './SkuForm';
import type { Desk } from './useDesk';
import { lotFields, lotForm, type Setup, type Task } from './useSetup';

/**
 * The wording of the lot's field names; sayLot treats other names as values.
 */
const lotTitles = { reference: 'wh.lotReference', received_at: 'wh.receivedAt', expiry_date: 'wh.expiryDate', state: 'wh.lotState' } as const;

/**
 * Both tables are indexed by the kind of the task, so a new kind needs a title and a confirmation.
 */
const titles = { SKU: 'wh.newSku', EDIT: 'wh.editSku', LOT: 'wh.newLot' } as const;
const confirmations = { SKU: 'wh.confirmSku', EDIT: 'wh.confirmSkuEdit', LOT: 'wh.confirmLot' } as const;

/** What can be made or changed before goods are received. */
export function SetupChoice({ desk, setup }: { desk: Desk; setup: Setup }) {
  const { t } = useLanguage();
  const { work, command, disabled, goods } = desk;
  const { key, can, assisted } = work;
  const { sku } = goods;
  // Assisted work may do neither, whatever its permissions say.
  const maySku = !assisted && can('offers_manage');
  const mayLot = !assisted && can('inventory_receive');
  // The article is looked up again before editing. The opened record and the draft come from the
  // same answer, which gives later comparisons a true starting point; if nothing is found, no task
  // begins.
  const edit = () =>
    void command.run(
      api => findReference(api, work, 'skus', { sku_id: sku?.id, limit: 1 }, ({ id }) => id === sku?.id),
      opened => opened && setup.begin({ kind: 'EDIT', opened, draft: skuFrom(opened) }),
    );
  if (!maySku && !mayLot) return null;
  // Opens by itself once the list of articles has been read and is empty. While it is still
  // unread, the length is undefined and the section stays closed.
  return (
    <BusinessDetails title={t('wh.receivingSetup')} identity={key} defaultExpanded={goods.skus.value?.length === 0}>
      <Notice text={t('wh.setupBoundary')} />
      {maySku && <Button secondary title={t('wh.newSku')} disabled={disabled} onPress={() => setup.begin({ kind: 'SKU' })} />}
      {mayLot && sku && (
        <Button secondary title={t('wh.newLot')} disabled={disabled} onPress={() => setup.begin({ kind: 'LOT', sku, typed: {} })} />
      )}
      {maySku && sku && <Button secondary title={t('wh.editSku')} disabled={disabled} onPress={edit} />}
    </BusinessDetails>
  );
}

/**
 * For example, received_at gives wh.receivedAt, while USABLE is not in the table and gives
 * wh.USABLE. Object.hasOwn keeps inherited names such as toString from being taken for titles.
 */
const sayLot = (t: Translate) => (name: string) =>
  t(Object.hasOwn(lotTitles, name) ? lotTitles[name as keyof typeof lotTitles] : `wh.${name as 'USABLE'}`);

/** How the facts of an article that are being written stand to those that it has now. */
function standing(task: Task, sku: WarehouseReference | undefined, begin: Setup['begin']) {
  if (task.kind !== 'EDIT') return undefined;
  const { opened, draft } = task;
  // A later reading counts only for the same article and with a higher revision. With revision 4
  // opened, a reading of 3 or 4 leaves the opened record in place and one of 5 replaces it; a
  // missing revision counts as 0.
  const now = sku?.id === opened.id && (sku.revision ?? 0) > (opened.revision ?? 0) ? sku : opened;
  const revision = opened.revision ?? 0;
  // Seen and written facts carry the same revision, so the revision never looks like something the
  // user typed; a difference can come only from the current record.
  return {
    ...standingOf({ seen: { ...skuFrom(opened), revision }, values: { ...draft, revision } }, { ...skuFrom(now), revision: now.revision ?? 0 }),
    // Opened and draft must move together. Once revision 5 is the opened one, a reading of 5 is no
    // longer newer, and the next comparison starts from there.
    rebase: () => begin({ ...task, opened: now, draft: merged(draft, skuFrom(opened), skuFrom(now)) }),
  };
}

/** The article or the lot that is being written. */
export function SetupForm({ desk, setup, task }: { desk: Desk; setup: Setup; task: Task }) {
  const { t, language } = useLanguage();
  const { work, disabled, mayWrite } = desk;
  const { begin, save } = setup;
  // False for a new article or a lot, in which case useRead is still called, as hooks must be, but
  // is given nothing to read.
  const edited = task.kind === 'EDIT' && task.opened.id;
  const latest = useRead(
    identity(work.key, edited),
    work,
    edited && (api => findReference(api, work, 'skus', { sku_id: edited, limit: 1 }, ({ id }) => id === edited)),
  );
  const now = standing(task, latest.value, begin);
  // A new article has no draft until an offer is chosen; until then there are no fields and
  // nothing can be saved.
  const draft = task.kind === 'LOT' ? undefined : task.draft;
  const isReady = task.kind === 'LOT' ? isComplete(lotForm, lotFields, task.typed) : draft && isWhole(draft);
  // The new values are laid over those already typed, so filling in one field keeps the others.
  const typeLot = (typed: Typed) => task.kind === 'LOT' && begin({ ...task, typed: { ...task.typed, ...typed } });
  // Choosing another offer starts the draft again from that offer, replacing what was written
  // before. The notice about a missing expiry date does not itself hold back the button, which
  // looks at mayWrite, isReady and whether the article was overtaken.
  return (
    <Card title={t(titles[task.kind])}>
      {task.kind === 'SKU' && <OfferChoice desk={desk} chosen={task.offer} onChoose={offer => begin({ kind: 'SKU', offer, draft: skuOf(offer, language) })} />}
      {task.kind === 'EDIT' && <Notice text={t('wh.skuEditBoundary')} />}
      {now && <Overtaken draft={now} disabled={disabled} titles={{ name: t('wh.product') }} />}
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
        <Button title={t(confirmations[task.kind])} disabled={!mayWrite || !isReady || now?.overtaken} onPress={() => save(task)} />
      </BusinessPrimaryAction>
    </Card>
  );
}
