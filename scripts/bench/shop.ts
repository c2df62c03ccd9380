/*
 * Fills a core service with the data of a large shop and times the owner's requests to it
 * directly, with no browser between. The building goes in a fixed order, since each step uses what
 * the one before it made: a hall with bins, goods with codes, stock in the bins, then sales from
 * that stock. `ownerAt` gives the steps and the questions one way to speak to the service, which
 * turns a refusal into an error. Each question is then asked round after round, and its median
 * becomes a row.
 */
import { demoBusinesses, demoPoints } from '../../core/demo';
import { demoId } from '../../core/market/goods';
import { startCore } from '../../core/service';
import { talkTo } from '../../core/talk';
import { median, type Row, rounds } from './row';

const articles = 2000;
/**
 * More than twice the number of articles: the first 1,000 get three positions each and the other
 * 1,000 get two.
 */
const positions = 5000;
const sales = 500;

const business = `/businesses/${demoBusinesses.greens.id}`;
const trading_point_id = demoPoints.greensFront.id;
const undeclared = { temperature: null, allowed_categories: [], mixed_storage: true, sku_capacities: {} };
const axis = (prefix: string, count: number) => ({ count, start: 1, step: 1, padding: 2, prefix, format: 'NUMERIC' });

type Answer = Readonly<Record<string, unknown>>;

/** The owner of a shop at the core service, and what they say to it. */
async function ownerAt(url: string) {
  const { person, call } = talkTo(() => url);
  const owner = await person('owner');
  const told = async (path: string, answer: ReturnType<typeof call>): Promise<Answer> => {
    const { status, data } = await answer;
    // A refusal ends the whole run; otherwise a quick error would count as a quick answer.
    if (status >= 400) throw new Error(`${path}: ${status} ${JSON.stringify(data)}`);
    return data;
  };
  const read = (path: string) => told(path, owner.read(business + path));
  return {
    read,
    ask: (path: string, body: object) => told(path, owner.ask(business + path, body)),
    // The body is spread last, so a `reason` of its own would replace the general one.
    write: (path: string, body: object, method = 'POST') => told(path, owner.write(method, business + path, { reason: 'Benchmark', ...body })),
    some: async (path: string) => (await read(path))['items'] as readonly Answer[],
  };
}
type Owner = Awaited<ReturnType<typeof ownerAt>>;

const limited = { ...undeclared, configured_capacity: '100000' };
const hallFacts = { name: 'Hall', purpose: 'WAREHOUSE', address: null };

/** A hall with 1,500 bins, each of which holds only so much. */
async function buildHall({ read, ask, write }: Owner) {
  const facts = { rack_facts: limited, level_facts: limited, bin_facts: limited };
  // 20 racks with 5 levels of 15 bins each make 20 × 5 × 15 = 1,500 bins.
  const range = { racks: axis('R', 20), levels: axis('L', 5), bins: axis('B', 15), prefix: '', separator: '-', parent_id: null, ...facts };
  const { id } = await write('/storage/facilities', { trading_point_id: null, facts: { ...hallFacts, geometry: null } });
  // The preview's hash goes back with the very same `range` in the next request, so both must be
  // sent from one object.
  const { preview_hash } = await ask(`/storage/facilities/${String(id)}/range-preview`, range);
  await write(`/storage/facilities/${String(id)}/ranges`, { preview_hash, range });
  await write(`/storage/facilities/${String(id)}/publish`, { expected_revision: 1, manual_review_reason: null });
  const { items } = await read(`/storage/facilities/${String(id)}/schema`);
  // The schema's items have a `kind`; goods are put into those of the kind BIN alone.
  return { hall: String(id), bins: (items as readonly Answer[]).filter(({ kind }) => kind === 'BIN') };
}

/** Goods on sale, counted under a code of their own. */
async function offerGoods({ write }: Owner): Promise<readonly unknown[]> {
  const skus = [];
  for (let index = 0; index < articles; index += 1) {
    const title = `Herb ${index}`;
    const terms = { unit_price: '5', currency_code: 'TJS', availability: 'AVAILABLE', category_id: demoId('category Herbs'), template_key: 'by_bunch' };
    // An offer comes first, then the article that names the offer's id, then the code that names
    // the article's id, so these three can't be sent together.
    const { id } = await write('/offers', { trading_point_id, listing: { title }, ...terms });
    const article = await write('/inventory/skus', { seller_defined_offer_id: id, facts: { name: title } });
    await write('/codes', { object_type: 'SKU', object_id: article['id'], symbology: 'CODE128' });
    // Pushed in the order of the loop, so `skus[7]` is the article called Herb 7; `fillBins` picks
    // by this index.
    skus.push(article['id']);
  }
  return skus;
}

async function fillBins({ write }: Owner, skus: readonly unknown[], bins: readonly Answer[]) {
  for (let index = 0; index < positions; index += 1) {
    // Each pass through the articles moves one bin further. With 1,500 bins, article 0 goes to bin
    // 0 at index 0, to bin 501 at index 2000 and to bin 1002 at index 4000. Without the shift, a
    // number of bins that divides 2,000 would put an article into the same bin on every pass.
    const place = bins[(index + Math.floor(index / articles)) % bins.length]!;
    const to = { destination_location_id: place['id'], destination_revision: 1, destination_state: 'AVAILABLE' };
    const goods = { sku_id: skus[index % articles], unit: 'bunch', quantity: '5', lot_id: null, ...to };
    // Every position is a movement of its own with a fresh `operation_id`, sent after the one
    // before it has been answered.
    await write('/inventory/movements/OPENING', { operation_id: crypto.randomUUID(), origin: {}, items: [goods] });
  }
}

/** What the counter sells first, as a line of a sale. */
async function lineFor({ some }: Owner, words: string) {
  // The first product found is taken, whatever else the words match. The `!` below relies on there
  // being one, so goods must be on offer and in stock before this is called.
  const [goods] = await some(`/sales/products?trading_point_id=${trading_point_id}&q=${words}`);
  const [source] = await some(`/sales/sources?offer_id=${String(goods!['id'])}`);
  const from = { stock_basis: 'TRACKED', source_location_id: source!['source_location_id'], lot_id: source!['lot_id'] };
  return { offer_id: goods!['id'], offer_revision: goods!['revision'], quantity: '1', discount_amount: '0', ...from };
}
/**
 * The received amount fits one line of one piece without a discount: 1 × 5 − 0 = 5. Other lines
 * need another amount. Each call makes a new `sale_id`.
 */
const saleOf = (...lines: readonly object[]) => ({ sale_id: crypto.randomUUID(), trading_point_id, payment_method: 'CASH', received_amount: '5', lines });

/** A busy day at the counter. */
async function sellAllDay(owner: Owner) {
  for (let index = 0; index < sales; index += 1) {
    // Kept in a variable because the preview and the sale must carry the same `sale_id`; a second
    // `saleOf` would make another one.
    const sale = saleOf(await lineFor(owner, `Herb ${index}`));
    const { preview_hash } = await owner.ask('/sales/preview', sale);
    await owner.write('/sales', { ...sale, preview_hash });
  }
}

/**
 * Counts in days of 86,400,000 ms from now: `day(-30)` is thirty days ago and `day(1)` is this
 * time tomorrow, so the sales just made lie within the period.
 */
const day = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString();

/** How long the core service takes for what the owner of a large shop asks most. */
export async function benchShop(): Promise<readonly Row[]> {
  const core = await startCore({ port: 0 });
  const owner = await ownerAt(core.url);
  const { read, ask, write, some } = owner;
  const { hall, bins } = await buildHall(owner);
  const skus = await offerGoods(owner);
  await fillBins(owner, skus, bins);
  await sellAllDay(owner);
  // The hall is changed again after its publication, and the revision that comes back is the one
  // which "Publishing a storage plan" sends as expected.
  const { current_revision } = await write(`/storage/facilities/${hall}`, { expected_revision: 1, facts: { ...hallFacts, geometry: limited } }, 'PUT');

  const [template] = await some('/labels/templates');
  const codes = await some(`/labels/selections?limit=100&trading_point_id=${trading_point_id}`);
  // Of at most 100 selections, those with a CODE128 code go on the labels; this is the symbology
  // that `offerGoods` gives its articles.
  const code_ids = codes.flatMap(({ id, symbology }) => (symbology === 'CODE128' ? [id] : []));
  const labels = { template_id: template!['id'], template_revision: 1, trading_point_id, code_ids, public_locations: [], price_offers: {}, copies: 1, start_slot: 0 };
  // This sale is previewed in every round but not written, so the questions don't use up the stock
  // they ask about.
  const sale = saleOf(await lineFor(owner, 'Herb'));
  const period = { period_start: day(-30), period_end: day(1), reporting_timezone: 'Asia/Dushanbe', currency_code: 'TJS', trading_point_id };

  // Functions rather than promises, so that no request begins before its turn and each can be
  // repeated.
  const questions: Readonly<Record<string, () => Promise<unknown>>> = {
    'The home': () => read('/operations/context'),
    'A page of orders': () => read('/fulfillment-portions?limit=30'),
    'A page of products': () => read('/offers?limit=20'),
    'A page of labels': () => read(`/labels/selections?limit=30&trading_point_id=${trading_point_id}`),
    'The check of a label layout': () => ask('/labels/preview', labels),
    'A page of the stock': () => read(`/inventory/positions?limit=30&facility_id=${hall}`),
    'A page of articles': () => read('/warehouse/references/skus?limit=30&q=herb'),
    'Where to put goods': () => ask('/warehouse/placement-advice', { facility_id: hall, sku_id: skus[0], unit: 'bunch', quantity: '5' }),
    'From where goods came back': () => read(`/inventory/return-sources?sku_id=${String(skus[0])}`),
    'Publishing a storage plan': () => write(`/storage/facilities/${hall}/publish`, { expected_revision: current_revision, manual_review_reason: null }),
    'What the counter sells': () => read(`/sales/products?trading_point_id=${trading_point_id}&limit=30`),
    'The check of a sale': () => ask('/sales/preview', sale),
    'The debts of buyers': () => read('/management/debts?kind=RECEIVABLE&limit=30'),
    'What can be given back of sales': () => read('/management/sale-adjustment-sources?limit=30'),
    'A month’s report': () => ask('/management/reports/statement', period),
  };
  const rows: Row[] = [];
  for (const [what, answer] of Object.entries(questions)) {
    const times = [];
    // One request at a time, so that no question waits behind another; the time includes reading
    // the answer and checking its status.
    for (let round = 0; round < rounds; round += 1) {
      const start = performance.now();
      await answer();
      times.push(performance.now() - start);
    }
    rows.push([`${what}, with ${articles} articles`, `${median(times).toFixed(0)} ms`, 'at most 200 ms']);
  }
  await core.close();
  return rows;
}
