/*
 * Measures how long a product code takes to become a row of the scanner's list, and what the
 * decoder needs for the same code outside the browser. Chromium gets a film of the code in place
 * of a camera, `scan` goes through the app and gathers the times, and `decoderAlone` reads a drawn
 * picture of the code in Node. Typed codes then show how much slower a row comes once the list is
 * long.
 */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import bwipjs from 'bwip-js/node';
import type { BrowserContext, Page } from 'playwright-core';
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader';
import { filmOf } from '../../e2e/printed';
import { median, rounds, type Row } from './row';
import { press, signedIn, toHome } from './visit';

const code = '2000000000022';

/** How long the decoder needs for the code by itself. */
async function decoderAlone(): Promise<number> {
  const wasm = createRequire(import.meta.url).resolve('zxing-wasm/reader/zxing_reader.wasm');
  // The decoder is loaded here and awaited, so that the first round doesn't pay for its start.
  await prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(readFileSync(wasm)).buffer }, fireImmediately: true });
  const picture = await bwipjs.toBuffer({ bcid: 'ean13', text: code, scale: 5, height: 30, paddingwidth: 10, backgroundcolor: 'FFFFFF' });
  const times: number[] = [];
  for (let round = 0; round < rounds; round += 1) {
    const start = performance.now();
    await readBarcodes(picture, { formats: ['EAN13'] });
    times.push(performance.now() - start);
  }
  return median(times);
}

/** Runs on the page: when a name stands there so many times. */
const seen = ([text, count]: [string, number]) => document.body.innerText.split(text).length > count && performance.now();

/** Milliseconds from a press until so many rows with this name stand on the page. */
async function until(page: Page, button: string, name: string, rows = 1): Promise<number> {
  // Both times come from the page's own clock; that of Node has another origin and couldn't be
  // subtracted from it.
  const start = await page.evaluate(() => performance.now());
  await page.getByRole('button', { name: button }).click();
  // `seen` gives false until the name is there often enough, then the page's time. With `rows` at
  // 2 the text must fall into more than two pieces, which takes two names.
  return Number(await (await page.waitForFunction(seen, [name, rows] as [string, number], { polling: 'raf' })).jsonValue()) - start;
}

/** Types codes that nobody knows until the list has so many rows; gives the median of the last ones. */
async function fill(page: Page, from: number, to: number): Promise<number> {
  const times: number[] = [];
  for (let row = from; row <= to; row += 1) {
    // Pressed once, before the second code of the first call; the call that starts at 6 goes on in
    // the same field.
    if (row === 2) await page.getByRole('button', { name: 'Manual input' }).click();
    await page.getByRole('textbox', { name: 'Code' }).fill(`BOX-${row}`);
    times.push(await until(page, 'Read code', 'Unknown product', row));
  }
  // For 1 to 5 these are all the times; for 6 to 100 they are those of rows 96 to 100, when the
  // list is nearly full.
  return median(times.slice(-5));
}

async function scan(context: BrowserContext, url: string) {
  const page = await context.newPage();
  await page.goto(url);
  for (const name of toHome) await press(page, name);
  await press(page, 'Scanner');
  await page.getByRole('combobox', { name: 'Add assortment' }).click();
  for (const name of ['Stock count', 'Open camera scanner']) await page.getByRole('button', { name }).click();
  await page.getByText('Tomatoes').waitFor();
  const seen: number[] = [];
  // The camera stays open through the rounds, so after each clearing the film brings the row back.
  for (let round = 0; round < rounds; round += 1) seen.push(await until(page, 'Clear list', 'Tomatoes'));
  // With the camera closed and the list empty, `fill` can count rows from one, and the film adds
  // none between them.
  for (const name of ['Close camera', 'Clear list']) await page.getByRole('button', { name }).click();
  // The order matters: the second call counts on the five rows that the first has left.
  return { seen, five: await fill(page, 1, 5), hundred: await fill(page, 6, 100) };
}

export async function benchScans(): Promise<readonly Row[]> {
  const camera = ['--use-fake-ui-for-media-stream', '--use-fake-device-for-media-stream', `--use-file-for-fake-video-capture=${filmOf(code, 'ean13')}`];
  // The browser and its service are closed when this returns, so the decoder's own time isn't
  // taken while they are at work.
  const { seen, five, hundred } = await signedIn(scan, camera);
  const alone = await decoderAlone();
  return [
    ['From a code before the camera to its row', `${median(seen).toFixed(0)} ms`],
    ['The decoder alone', `${alone.toFixed(1)} ms`],
    ['A typed code with 100 rows on the list, to 5', `${(hundred / five).toFixed(2)} (${hundred.toFixed(0)} ms)`, 'at most 3'],
  ];
}
