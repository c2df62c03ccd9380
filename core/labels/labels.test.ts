// @vitest-environment node
import { createHash } from 'node:crypto';
import { expect, test } from 'vitest';
import type { LabelCode, LabelJob, LabelTemplate } from '../../src/runtime/records/labels';
import { codesIn, pagesOf } from '../../src/testing/scanner';
import { demoBusinesses, demoPoints } from '../demo';
import { demoMarkets } from '../market/places';
import { service } from '../testing';
import { faceOf, planOf } from './layout';
import { drawLabels } from './sheet';
import { designs } from './templates';

/**
 * Shared by the tests below, so what one of them writes, such as a changed offer, can still be
 * there for the next.
 */
const core = service();
const business = `/businesses/${demoBusinesses.greens.id}`;
const point = demoPoints.greensFront.id;

/**
 * Gathers what an owner needs to print: the templates, up to 100 codes of one point, and short
 * ways to choose, prepare and fetch.
 */
async function printer() {
  const person = await core.person('owner');
  const items = async <Row>(path: string) => (await person.read(`${business}/labels/${path}`)).data['items'] as Row[];
  const templates = await items<LabelTemplate>('templates');
  const codes = await items<LabelCode>(`selections?limit=100&trading_point_id=${point}`);
  return {
    ...person,
    templates,
    codes,
    // A plain selection of one copy from the first place. What is passed as more is spread last,
    // so it replaces these fields or adds to them, as a reprint does.
    choice: (template: LabelTemplate, chosen: readonly LabelCode[], more: object = {}) => ({
      template_id: template.id,
      template_revision: template.current_revision,
      trading_point_id: point,
      code_ids: chosen.map(({ id }) => id),
      public_locations: [],
      price_offers: {},
      copies: 1,
      start_slot: 0,
      reason: 'EXPLICIT_BUSINESS_LABEL_SELECTION',
      ...more,
    }),
    // The type holds only when the write succeeds. A refusal comes back through the same door as
    // an object with detail, which the tests compare directly.
    job: async (method: string, path: string, body: object) =>
      (await person.write(method, `${business}/labels/jobs${path}`, body)).data as unknown as LabelJob,
    // Fetches for itself because the answer is bytes, which have to stay as they are for the
    // digest and the scanner.
    async pdf(job: LabelJob): Promise<Buffer> {
      const headers = { authorization: `Bearer ${person.token}` };
      const answer = await fetch(`${core.url()}/api/tolvar${business}/labels/jobs/${job.id}/pdf`, { headers });
      return Buffer.from(await answer.arrayBuffer());
    },
  };
}

/** Prepares a job and has all of it rendered. */
async function ready(owner: Awaited<ReturnType<typeof printer>>, choice: object): Promise<LabelJob> {
  // Replaced by each answer below, because every part raises the revision and the next write must
  // quote the new one.
  let job = await owner.job('POST', '', choice);
  // The step equals the part size of the service. With 10 pages it asks for 0 and 8; most other
  // steps would be refused as label_part_unknown.
  for (let first_page = 0; first_page < job.data.plan.pages; first_page += 8)
    job = await owner.job('POST', `/${job.id}/render`, { expected_revision: job.current_revision, first_page });
  return job;
}

test('a layout counts its sheets, and what has no room on paper is refused before it is prepared', async () => {
  const owner = await printer();
  // Templates are told apart by their place in the list, so its order matters to these tests.
  const [sheet, roll] = owner.templates as [LabelTemplate, LabelTemplate];
  const [goods] = owner.codes.filter(({ symbology }) => symbology === 'EAN13') as [LabelCode];
  const [place] = owner.codes.filter(({ symbology }) => symbology === 'QR') as [LabelCode];
  const preview = async (choice: object) => (await owner.ask(`${business}/labels/preview`, choice)).data;
  // A sheet has 8 places. Starting at 7, 10 labels reach place 17, and 17 / 8 rounds up to 3
  // pages. Of their 24 places 14 stay empty, the 7 skipped at the start among them.
  expect(await preview(owner.choice(sheet, [goods], { copies: 10, start_slot: 7 }))).toEqual({
    pages: 3,
    labels: 10,
    empty_slots: 14,
    page_width_mm: 210,
    page_height_mm: 297,
    orientation: 'PORTRAIT',
  });
  // This template draws bars alone and a QR code has none, so nothing would be left to draw.
  expect(await preview(owner.choice(roll, [place]))).toEqual({ detail: 'label_code_needs_qr' });
  expect(await preview(owner.choice(sheet, [goods], { copies: 1.5 }))).toEqual({ detail: 'label_copies_invalid' });
  // Places count from 0, so 7 is the last of a sheet and 8 is already refused.
  expect(await preview(owner.choice(sheet, [goods], { start_slot: 8 }))).toEqual({ detail: 'label_start_invalid' });
  const save = async (change: object) =>
    (await owner.write('POST', `${business}/labels/templates`, { template: { ...sheet.data, ...change } })).data;
  // Columns add only to the width, so it is the 210 mm of the paper that a third one overruns.
  expect(await save({ columns: 3 })).toEqual({ detail: 'label_grid_too_large' });
  expect(await save({ padding_mm: 'wide' })).toEqual({ detail: 'label_measure_invalid' });
  // Measures may come as text, with a comma for the decimals: '2,5' is kept as the number 2.5.
  expect(await save({ label_width_mm: '94', padding_mm: '2,5' })).toMatchObject({ current_revision: 1, data: { padding_mm: 2.5 } });
});

test('a job renders in parts, prints the same file each time, and tells when its goods have changed since', async () => {
  const owner = await printer();
  const [sheet] = owner.templates as [LabelTemplate];
  const [goods] = owner.codes.filter(({ price_choices }) => price_choices?.length) as [LabelCode];
  const [price] = goods.price_choices!;
  // 80 copies at 8 places a sheet make 10 pages, enough to need two parts, of 8 and 2 pages.
  const choice = owner.choice(sheet, [goods], { copies: 80, price_offers: { [goods.id]: price!.id } });
  const prepared = await owner.job('POST', '', choice);
  expect((await owner.read(`${business}/labels/jobs/${prepared.id}/pdf`)).data).toEqual({ detail: 'label_job_not_ready' });
  const render = (job: LabelJob, first_page: number) =>
    owner.job('POST', `/${job.id}/render`, { expected_revision: job.current_revision, first_page });
  const half = await render(prepared, 0);
  expect(half).toMatchObject({ state: 'RENDERING', parts: [{ first_page: 0, page_count: 8 }], delivery_allowed: false });
  // 16 is a multiple of 8 but lies beyond the 10 pages. A refusal doesn't raise the revision, so
  // half still serves for the next write.
  expect(await render(half, 16)).toEqual({ detail: 'label_part_unknown' });
  const whole = await render(half, 8);
  expect(whole).toMatchObject({ state: 'READY', delivery_allowed: true, snapshot_warnings: [] });

  const file = await owner.pdf(whole);
  expect((await owner.pdf(whole)).equals(file)).toBe(true);
  // Quotes the same revision both times: neither fetching the PDF nor a refused observation raises
  // it.
  const observe = (file_sha256: string) =>
    owner.job('POST', `/${whole.id}/observations`, { expected_revision: whole.current_revision, event: 'EXPORTED', file_sha256 });
  expect(await observe('0'.repeat(64))).toEqual({ detail: 'label_file_unknown' });
  const exported = await observe(createHash('sha256').update(file).digest('hex'));
  expect(exported.events).toMatchObject([{ event: 'EXPORTED' }]);

  const { data } = await owner.read(`${business}/offers/${price!.id}`);
  // The present data is spread first, so that only the title and the price differ from what was
  // read.
  await owner.write('PUT', `${business}/offers/${price!.id}`, {
    ...(data['data'] as object),
    listing: { title: 'Dill' },
    unit_price: '99',
    expected_revision: data['current_revision'],
  });
  const later = (await owner.read(`${business}/labels/jobs/${whole.id}`)).data as unknown as LabelJob;
  // The job keeps its old contents; the warning comes from comparing them with what the offer says
  // now.
  expect(later.snapshot_warnings).toEqual(['label_text_changed']);
  // The selection and prices in choice play no part here: a reprint takes its targets, with their
  // offers, from the earlier job. It does read the copies, and one is enough to look at.
  const again = (reprint_mode: string) =>
    ready(owner, { ...choice, copies: 1, reprint_job_id: whole.id, reprint_mode, template_revision: whole.template_revision });
  const textOf = async (job: LabelJob) => (await pagesOf(await owner.pdf(job)))[0]!.getText();
  // The snapshot still has the price from before the change, while CURRENT looks up the same offer
  // again and finds 99.
  expect(await textOf(await again('SNAPSHOT'))).toContain(`${price!.amount} TJS`);
  expect(await textOf(await again('CURRENT'))).toContain('99 TJS');
});

test('places of the market take a template of squares, and print in the chosen language', async () => {
  const owner = await printer();
  const [sheet, , squares] = owner.templates as [LabelTemplate, LabelTemplate, LabelTemplate];
  const market = demoMarkets.keldora.id;
  const places = (await owner.read(`/markets/${market}/map-features?limit=30`)).data['items'];
  const [gate] = places as { id: string; display_names: Record<string, string> }[];
  const place = { market_id: market, directory_revision: 3, locale: 'tg' };
  const public_locations = [
    { ...place, object_type: 'MARKET', object_id: market },
    { ...place, object_type: 'LOCATION', object_id: gate!.id },
  ];
  // This template draws bars beside its squares, and having squares too isn't enough for a place.
  const refused = await owner.ask(`${business}/labels/preview`, owner.choice(sheet, [], { public_locations }));
  expect(refused.data).toEqual({ detail: 'label_place_needs_qr' });
  const file = await owner.pdf(await ready(owner, owner.choice(squares, [], { public_locations })));
  // Both sides are in sorted order, so this checks which codes are printed and not where they
  // stand.
  expect(await codesIn(file)).toEqual([`ZUNA:MAP:1:LOCATION:${market}:${gate!.id}`, `ZUNA:MAP:1:MARKET:${market}:${market}`].toSorted());
  const text = (await pagesOf(file))[0]!.getText();
  expect([text.includes('Бозори Келдора'), text.includes(gate!.display_names['tg']!)]).toEqual([true, true]);
});

test('every printed code reads as it is registered', async () => {
  const owner = await printer();
  const [sheet, roll] = owner.templates as [LabelTemplate, LabelTemplate];
  const codesOf = (kind: string) => owner.codes.filter(({ symbology }) => symbology === kind).slice(0, 3);
  const print = async (template: LabelTemplate, chosen: readonly LabelCode[]) => owner.pdf(await ready(owner, owner.choice(template, chosen)));
  const [goods, places] = [codesOf('EAN13'), codesOf('CODE128')];
  const both = [...goods, ...places];
  // The sheet takes both kinds of code, the roll only goods with EAN13.
  const [sheets, rolls] = [await print(sheet, both), await print(roll, goods)];
  // On a sheet each code stands twice: as bars and as squares.
  expect(await codesIn(sheets)).toEqual([...both, ...both].map(({ raw_code }) => raw_code).toSorted());
  // The roll has no squares, so each code is read once.
  expect(await codesIn(rolls)).toEqual(goods.map(({ raw_code }) => raw_code).toSorted());
});

test('a name takes all the lines that there are, and the price below it is whole', async () => {
  const { roll } = designs;
  const price = { amount: '12500000.00', currency: 'UZS', unit: 'bog‘lam' };
  const label = { name: 'Қаламфури ширини сурхи Ҳисор, халтаи калон', symbology: 'EAN13', raw_code: '2000000000015', price };
  // Drawn directly, without a service or a saved template, so that the label can be as tight as
  // the test needs.
  const file = await drawLabels(roll, planOf(roll, 1, 1, 0), [label], 0, '2026-01-01T00:00:00Z');
  // A wrapped name comes out with line breaks in it; folding white space lets it be found as one
  // piece.
  const words = (await pagesOf(file))[0]!.getText().replaceAll(/\s+/g, ' ');
  expect([words.includes(label.name), words.includes('12500000.00 UZS / bog‘lam')]).toEqual([true, true]);
  // A line of 9 points is 4.4 mm high: a smaller price leaves it to the name.
  expect(faceOf({ ...roll, label_height_mm: 28 }, label).nameHeight).toBeGreaterThan(4.4);
  // With 3 mm less, what is left below one line of the name is lower than a price of 6 points,
  // which needs 6 / (72 / 25.4) * 1.4, or about 2.96 mm.
  expect(() => faceOf({ ...roll, label_height_mm: 25 }, label)).toThrow('label_price_too_large');
});

test('a list says in which house a place is, and the label on its shelf only which one it is', async () => {
  const owner = await printer();
  // Two houses each have a place of this name. codesFor adds the house so that they can be told
  // apart in a list, whereas contentOf leaves it out.
  const [place, ...others] = owner.codes.filter(({ name }) => name.startsWith('A-01-1'));
  expect([place, ...others].map(each => each?.name)).toEqual(['A-01-1 · Store by the fountain', 'A-01-1 · Warehouse behind the market']);
  const [page] = await pagesOf(await owner.pdf(await ready(owner, owner.choice(owner.templates[0]!, [place!]))));
  // A label is worded for the shoppers of the business, not for the reader of the list, so the
  // house is looked for in both languages.
  expect(page!.getText()).not.toMatch(/fountain|фаввора/);
});
