import { join } from 'node:path';
import { setImmediate } from 'node:timers/promises';
import Pdf from 'pdfkit';
import { type Content, type Design, type Face, faceOf, onDots, type Plan, priceSize } from './layout';

/** A millimetre in the points that a PDF counts in. */
const mm = 72 / 25.4;
const fonts = join(__dirname, '../../assets/zuna/fonts');

type Document = InstanceType<typeof Pdf>;

function open(title: string, created: string): { document: Document; bytes: Promise<Buffer> } {
  // The same labels give the same file, to the byte: its digest names it.
  const document = new Pdf({ autoFirstPage: false, margin: 0, info: { Title: title, CreationDate: new Date(created) } });
  document.registerFont('plain', join(fonts, 'NotoSans-Regular.ttf'));
  document.registerFont('strong', join(fonts, 'NotoSans-SemiBold.ttf'));
  const chunks: Buffer[] = [];
  const bytes = new Promise<Buffer>((resolve, reject) => {
    document.on('data', (chunk: Buffer) => chunks.push(chunk));
    document.on('end', () => resolve(Buffer.concat(chunks)));
    document.on('error', reject);
  });
  return { document, bytes };
}

/** One line or more, as many as fit; the last one ends with dots when there is more to say. */
function write(document: Document, text: string, font: string, size: number, x: number, y: number, width: number, height: number) {
  document.font(font).fontSize(size).fillColor('black');
  const line = document.currentLineHeight(true);
  const lines = Math.max(1, Math.floor((height * mm) / line));
  document.text(text, x * mm, y * mm, { width: width * mm, height: lines * line + 0.1, ellipsis: true, lineGap: 0 });
}

function drawLabel(document: Document, design: Design, { name, raw_code, price }: Content, { codes, nameHeight, priceHeight }: Face, left: number, top: number) {
  const { label_width_mm, padding_mm, font_pt } = design;
  const width = label_width_mm - 2 * padding_mm;
  write(document, name, 'strong', font_pt, left + padding_mm, top + padding_mm, width, nameHeight);
  if (price) {
    const text = `${price.amount} ${price.currency} / ${price.unit}`;
    // All of it is printed, as large as it can be.
    const wide = document.font('strong').fontSize(1).widthOfString(text);
    const size = Math.min(font_pt * priceSize, (priceHeight * mm) / 1.4, (width * mm - 1) / wide);
    write(document, text, 'strong', size, left + padding_mm, top + padding_mm + nameHeight, width, priceHeight);
  }
  for (const { symbol, module, x, y, height } of codes) {
    const [startX, startY] = [onDots(design, left + x), onDots(design, top + y)];
    const high = symbol.height ? module : height;
    for (const [column, row, length] of symbol.dark)
      document.rect((startX + column * module) * mm, (startY + row * module) * mm, length * module * mm, high * mm);
    document.fill('black');
    if (!symbol.height) write(document, raw_code, 'plain', 7, startX, startY + height + 0.3, symbol.width * module, 3);
  }
}

/** Draws labels onto their sheets: `labels` in their order, each as often as it comes. */
export async function drawLabels(design: Design, { page_width_mm, page_height_mm }: Plan, labels: readonly Content[], start: number, created: string): Promise<Buffer> {
  const { columns, rows, margin_left_mm, margin_top_mm, label_width_mm, label_height_mm, gap_x_mm, gap_y_mm, cut_guides } = design;
  const { document, bytes } = open(design.name, created);
  const faces = new Map<Content, Face>();
  for (const [index, label] of labels.entries()) {
    const slot = (start + index) % (columns * rows);
    if (index === 0 || slot === 0) document.addPage({ size: [page_width_mm * mm, page_height_mm * mm], margin: 0 });
    const left = margin_left_mm + (slot % columns) * (label_width_mm + gap_x_mm);
    const top = margin_top_mm + Math.floor(slot / columns) * (label_height_mm + gap_y_mm);
    if (cut_guides) document.lineWidth(0.3).rect(left * mm, top * mm, label_width_mm * mm, label_height_mm * mm).stroke('#999999');
    if (!faces.has(label)) faces.set(label, faceOf(design, label));
    drawLabel(document, design, label, faces.get(label)!, left, top);
    // Others are answered in between.
    if (index % 50 === 0) await setImmediate();
  }
  document.end();
  return bytes;
}

/** A sheet that shows whether a printer keeps the size: its rulers are 100 mm long, its frame is 10 mm from the edge. */
export function drawCalibration(): Promise<Buffer> {
  const { document, bytes } = open('ZUNA', '2026-01-01T00:00:00Z');
  document.addPage({ size: 'A4', margin: 0 });
  document.lineWidth(0.5).rect(10 * mm, 10 * mm, 190 * mm, 277 * mm).stroke('black');
  for (let step = 0; step <= 100; step += 1) {
    const length = step % 10 === 0 ? 6 : step % 5 === 0 ? 4 : 2;
    document.moveTo((30 + step) * mm, 30 * mm).lineTo((30 + step) * mm, (30 + length) * mm);
    document.moveTo(30 * mm, (30 + step) * mm).lineTo((30 + length) * mm, (30 + step) * mm);
  }
  document.lineWidth(0.25).stroke('black');
  write(document, '100 mm', 'strong', 12, 38, 38, 60, 8);
  write(document, '100%', 'strong', 24, 38, 46, 60, 12);
  document.end();
  return bytes;
}
