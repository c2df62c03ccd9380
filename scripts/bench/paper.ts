/*
 * Compares two jobs on paper with their barest forms: importing a price list against merely
 * reading the file, and drawing labels against placing the same words and bars by hand. Both go
 * through one comparison, which runs the two ways in turn and gives the median time and memory of
 * each. The import runs against a local service with a signed-in owner, the labels without any
 * service. They are measured one after the other, because they share one memory watch.
 */
import { join } from 'node:path';
import { readXlsx, writeXlsx } from 'hucre/xlsx';
import Pdf from 'pdfkit';
import { type Content, type Design, faceOf, planOf } from '../../core/labels/layout';
import { drawLabels } from '../../core/labels/sheet';
import { designs } from '../../core/labels/templates';
import { demoBusinesses, demoPeople, demoPoints } from '../../core/demo';
import { startCore } from '../../core/service';
import { checkDigit } from '../../core/stock/codes';
import { memoryWatch } from './memory';
import { median, rounds, type Row } from './row';

const memory = memoryWatch();

type Step = () => Promise<unknown>;

/** The usual time of two ways to do the same, and the memory that each takes. They take turns: whatever slows the machine slows both. */
async function compare(what: string, ours: Step, bare: Step, aim: string): Promise<Row> {
  const ways = [ours, bare].map(step => ({ step, times: [] as number[], sizes: [] as number[] }));
  // One run of each way goes unmeasured, so that loading and compiling don't count against the
  // first round.
  for (const { step } of ways) await step();
  for (let round = 0; round < rounds; round += 1)
    for (const { step, times, sizes } of ways) {
      // Collecting garbage takes time of its own, so it comes before the clock starts. It also
      // keeps what one way left behind out of the other's figure.
      memory.start();
      const began = performance.now();
      await step();
      times.push(performance.now() - began);
      // Looked at once, after the clock has stopped: the size is what is in use when the step
      // ends, with garbage not yet collected.
      memory.look();
      sizes.push(memory.grown() / 1e6);
    }
  const [mine, theirs] = ways.map(({ times, sizes }) => `${median(times).toFixed(0)} ms, ${median(sizes).toFixed(0)} MB`);
  return [what, `${mine} : ${theirs}`, aim];
}

/** A price list of 2,000 articles, from the file to the answer with which its review begins. */
async function benchImport(): Promise<Row> {
  // Row 10 reads Article 10, price 2, sku 10, kg: names and skus are all different, and prices
  // rise by a tenth.
  const goods = Array.from({ length: 2000 }, (_row, index) => [`Article ${index}`, 1 + index / 10, `${index}`, 'kg']);
  const file = Buffer.from(await writeXlsx({ sheets: [{ name: 'List', rows: [['name', 'price', 'sku', 'unit'], ...goods] }] }));
  const core = await startCore({ port: 0 });
  const { phone, password } = demoPeople.owner;
  const json = { 'content-type': 'application/json' };
  const session = { phone, password, identity_role: 'passenger', installation_id: crypto.randomUUID(), app_package: 'bench' };
  const entered = await fetch(`${core.url}/api/auth/mobile/login`, { method: 'POST', headers: json, body: JSON.stringify(session) });
  const { access_token } = (await entered.json()) as { access_token: string };
  // The version that the next upload expects to find. It goes up only after an answer that is ok;
  // a refused upload throws first and ends the benchmark.
  let version = 0;
  const upload = async () => {
    const mapping = { name: 'name', price: 'price', internal_sku: 'sku', unit: 'unit' };
    const options = { expected_version: version, format: 'XLSX', trading_point_id: demoPoints.greensFront.id, mapping, defaults: {} };
    const form = new FormData();
    form.append('options', JSON.stringify(options));
    form.append('file', new Blob([file]), 'list.xlsx');
    // A new idempotency key for each upload, so that a repeated file counts as a new request and
    // not as a retry of the last one.
    const headers = { authorization: `Bearer ${access_token}`, 'idempotency-key': crypto.randomUUID() };
    const answer = await fetch(`${core.url}/api/tolvar/businesses/${demoBusinesses.greens.id}/imports`, { method: 'POST', headers, body: form });
    if (!answer.ok) throw new Error(await answer.text());
    await answer.json();
    version += 1;
  };
  const row = await compare('2,000 rows to their review, to the bare reading', upload, () => readXlsx(file), 'at most 3 times');
  await core.close();
  return row;
}

/**
 * Builds a 13-digit EAN: for 7, the prefix 46 and 0000000007 make twelve digits, and the check
 * digit is the last. Padding keeps that length for any index used here.
 */
const numberOf = (index: number) => {
  const digits = `46${String(index).padStart(10, '0')}`;
  return digits + checkDigit(digits);
};

/** The same words and the same bars, with nothing fitted or looked up. */
async function bareSheets(design: Design, labels: readonly Content[]): Promise<void> {
  // Keyed by the label object itself. The copies of an article are one object five times over, so
  // 500 labels leave 100 entries.
  const faces = new Map(labels.map(label => [label, faceOf(design, label)]));
  const document = new Pdf({ autoFirstPage: false, margin: 0 });
  // The listener is in place before the document can end, and resume lets the pages flow away
  // unread. With nobody reading, the end would not come.
  const ended = new Promise<void>(resolve => document.on('end', resolve));
  document.resume();
  document.registerFont('strong', join(__dirname, '../../assets/zuna/fonts/NotoSans-SemiBold.ttf'));
  labels.forEach((label, index) => {
    // Eight labels to a page: labels 0, 8, 16 and on to 496 each begin one, which makes 63 pages
    // for 500.
    if (index % 8 === 0) document.addPage({ size: 'A4', margin: 0 });
    document.font('strong').fontSize(12).text(label.name, 20, 20).text(label.raw_code, 20, 40);
    // The bars of a label only extend the current path; the one fill after them paints them
    // together.
    for (const { symbol } of faces.get(label)!.codes) for (const [x, y, width] of symbol.dark) document.rect(x, y, width, 1);
    document.fill('black');
  });
  document.end();
  await ended;
}

/** 500 labels on their sheets: as many goods as a job may have, five times each. */
async function benchLabels(): Promise<Row> {
  const design = designs.sheet;
  const goods = Array.from({ length: 100 }, (_row, index): Content => ({ name: `Article ${index}`, symbology: 'EAN13', raw_code: numberOf(index) }));
  const labels = goods.flatMap(label => Array.from({ length: 5 }, () => label));
  // The plan is made once, outside the measured step, so the time is that of drawing alone.
  const plan = planOf(design, goods.length, 5, 0);
  // A fixed moment gives every round the same input.
  const draw = () => drawLabels(design, plan, labels, 0, '2026-01-01T00:00:00Z');
  return compare('500 labels as a PDF, to the bare drawing', draw, () => bareSheets(design, labels), 'at most twice');
}

/** What comes in on paper, and what goes out. */
export const benchPaper = async (): Promise<readonly Row[]> => [await benchImport(), await benchLabels()];
