import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { PDFiumLibrary } from '@hyzyla/pdfium';
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader';

const wasm = createRequire(import.meta.url).resolve('zxing-wasm/reader/zxing_reader.wasm');

/** The pages of a PDF, printed with 300 dots to the inch. */
export async function pagesOf(file: Buffer) {
  const pdfium = await PDFiumLibrary.init();
  return [...(await pdfium.loadDocument(file)).pages()];
}

/** Every code that a scanner finds on the pages of a PDF. */
export async function codesIn(file: Buffer): Promise<readonly string[]> {
  await prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(readFileSync(wasm)).buffer }, fireImmediately: true });
  const found: string[] = [];
  for (const page of await pagesOf(file)) {
    const { data, width, height } = await page.render({ scale: 300 / 72, render: 'bitmap' });
    const image = { data: new Uint8ClampedArray(data), width, height, colorSpace: 'srgb' } as ImageData;
    found.push(...(await readBarcodes(image, { maxNumberOfSymbols: 64 })).map(({ text }) => text));
  }
  return found.toSorted();
}
