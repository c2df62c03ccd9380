// @vitest-environment node
import { expect, test } from 'vitest';
import { demoBusinesses, demoPeople, demoPoints } from '../../../core/demo';
import { businesses, points } from '../../../core/market/businesses';
import { atFirst, service } from '../../../core/testing';
import { createTolvarAPI } from '../../runtime/api';
import { runtimeOver } from '../../testing/runtime';
import { clientOf } from '../../testing/server';
import { readCatalogue } from './catalogue';
import { offerDesk } from './desk';
import type { OfferDraft } from './draft';
import { choose, type Editor, formOf, isUnsaved, standing, write } from './editor';
import { atPoint } from './place';
import { readOffers } from './reads';
import { begun, type CatalogueScan, recordOf, resume, type ScanCatalogueDraft } from './scan';

const core = service({ faults: true });
const greens = businesses().find(({ id }) => id === demoBusinesses.greens.id)!;
const place = atPoint(greens, atFirst(points).find(({ id }) => id === demoPoints.greensFront.id)!);

/** The owner at a phone of their own, with a desk for one offer. */
async function seller() {
  const { token } = await core.person('owner');
  const api = createTolvarAPI(runtimeOver(clientOf(core.url(), token), { actor: demoPeople.owner.id }), () => 0);
  const shown: { editor?: Editor | undefined } = {};
  const desk = offerDesk(place, undefined, editor => void (shown.editor = editor));
  const find = async (q: string) => (await readCatalogue(api, place, { q })).items[0]!;
  return {
    api,
    desk,
    editor: () => shown.editor!,
    find,
    save: () => desk.save(api),
    /** Asks what became of the write whose answer was lost. */
    async settle() {
      const open = (await api.pending())!;
      await desk.recorded(api, await api.reconcile(), open);
    },
    count: async (q: string) => (await readOffers(api, place, { q })).length,
    async begin(text: string, unit_price: string) {
      const product = await find(text);
      desk.put(write(choose(begun(), { product }), { unit_price }));
    },
  };
}

const fault = (kind: string, method: string, path = '', more: object = {}) =>
  core.call('POST', '/faults', { kind, method, path: `/businesses/*/offers${path}`, ...more });

test('an offer that was created but not read is looked for, not created again', async () => {
  const { begin, save, editor, count } = await seller();
  await begin('Apples', '14');
  await fault('refuse', 'GET', '/');
  expect(await save()).toBe(false);
  expect(isUnsaved(editor())).toBe(false);
  expect(await save()).toBe(true);
  expect(editor()).toMatchObject({ offer: { current_revision: 1, data: { unit_price: '14', listing: { title: 'Apples' } } }, typed: {} });
  expect(await count('Apples')).toBe(1);
});

test('a create whose answer was lost is settled at the desk, under what was written since', async () => {
  const { desk, begin, save, settle, editor, count } = await seller();
  await begin('Grapes', '22');
  await fault('lose', 'POST');
  await expect(save()).rejects.toThrow();
  desk.change(latest => write(latest, { description: 'Sweet' }));
  await settle();
  expect(editor()).toMatchObject({ offer: { data: { unit_price: '22' } }, typed: { description: 'Sweet' } });
  await save();
  expect(editor()).toMatchObject({ offer: { current_revision: 2, data: { listing: { description: 'Sweet' } } }, typed: {} });
  expect(await count('Grapes')).toBe(1);
});

test('what somebody else changed comes in under what is being written, and a second press decides', async () => {
  const [one, other] = [await seller(), await seller()];
  await one.begin('Walnuts', '90');
  await one.save();
  const { id } = one.editor();
  await other.desk.open(other.api, id!);
  other.desk.change(latest => write(latest, { variant: 'Shelled', unit_price: '95' }));
  await other.save();

  one.desk.change(latest => write(latest, { unit_price: '99' }));
  await expect(one.save()).rejects.toMatchObject({ response: { data: { detail: 'tolvar_revision_conflict' } } });
  expect(formOf(one.editor(), 'en')).toMatchObject({ variant: 'Shelled', unit_price: '99' });
  await one.save();
  expect(one.editor().offer).toMatchObject({ current_revision: 3, data: { unit_price: '99', listing: { variant: 'Shelled' } } });
});

test('what was typed while a save was on its way replaces no later change unseen', async () => {
  const [one, other] = [await seller(), await seller()];
  await one.begin('Walnuts', '90');
  const saving = one.save();
  one.desk.change(latest => write(latest, { variant: 'Halves' }));
  await saving;
  await other.desk.open(other.api, one.editor().id!);
  other.desk.change(latest => write(latest, { variant: 'Shelled' }));
  await other.save();
  await expect(one.save()).rejects.toThrow();
  expect(standing(one.editor()).overtaken).toBe(true);
});

test('who goes on after a save is taken for nobody else, though the offer could not be read since', async () => {
  const { api, desk, begin, save, editor } = await seller();
  await begin('Garlic', '30');
  await save();
  for (const unit_price of ['31', '32']) {
    await fault('refuse', 'GET', '/*');
    desk.change(latest => write(latest, { unit_price }));
    await save();
  }
  await fault('refuse', 'GET', '/*');
  await desk.act(api, 'offerState', { status: 'ARCHIVED' });
  desk.change(latest => write(latest, { unit_price: '33' }));
  await save();
  expect(editor().offer).toMatchObject({ current_revision: 5, status: 'ARCHIVED', data: { unit_price: '33' } });
});

test('a re-read takes nothing from what is written while it is under way', async () => {
  const { api, desk, begin, save, editor } = await seller();
  await begin('Garlic', '30');
  await save();
  const reread = desk.refresh(api);
  desk.change(latest => write(latest, { unit_price: '31' }));
  await reread;
  expect(editor().typed).toEqual({ unit_price: '31' });
});

test('what a seller types over a counted stock is not taken over, and they hear of it', async () => {
  const { api, desk, save, editor } = await seller();
  const [dill] = await readOffers(api, place, { q: 'Dill' });
  const saveWith = async (typed: Partial<OfferDraft>) => {
    desk.change(latest => write(latest, typed));
    await save();
    return { stock: formOf(editor(), 'en').stock_quantity, counted: editor().counted };
  };
  await desk.open(api, dill!.id);
  const { stock_quantity: stock } = formOf(editor(), 'en');
  expect(await saveWith({ stock_quantity: '7' })).toEqual({ stock, counted: true });
  expect(await saveWith({ unit_price: '4' })).toEqual({ stock, counted: false });
});

test('a scanned row is offered once, and taken up where it was left', async () => {
  const { api, desk, find, save, settle, editor, count } = await seller();
  const { id: productId } = await find('Carrots');
  const kept: { draft?: ScanCatalogueDraft; full?: boolean } = {};
  const scan = (): CatalogueScan => ({
    key: 'row',
    initial: kept.draft,
    productId,
    attributes: { Colour: 'Yellow' },
    async onDraft(draft) {
      if (kept.full) throw new Error('SCAN_DRAFT_SCOPE_CHANGED');
      kept.draft = draft;
    },
  });
  const row = scan();
  desk.keepWith((latest, recorded) => row.onDraft(recordOf(latest, place, row), recorded));
  desk.put(await resume(api, place, row));
  desk.change(latest => write(latest, { unit_price: '8' }));

  kept.full = true;
  await expect(save()).rejects.toThrow('SCAN_DRAFT_SCOPE_CHANGED');
  expect(await count('Carrots')).toBe(0);
  kept.full = false;
  await fault('lose', 'POST');
  await expect(save()).rejects.toThrow();

  const later = scan();
  desk.put(await resume(api, place, later));
  await settle();
  expect(editor()).toMatchObject({ offer: { data: { unit_price: '8', attributes: { Colour: 'Yellow' } } }, typed: {} });
  expect(kept.draft).toMatchObject({ offer_id: editor().id, point_id: place.point });
  expect(await count('Carrots')).toBe(1);

  await fault('lose', 'POST', '/*/duplicate');
  const { id } = editor();
  await expect(desk.act(api, 'duplicateOffer')).rejects.toThrow();
  await settle();
  expect(editor().id).toBe(id);
  expect(await count('Carrots')).toBe(2);
});
