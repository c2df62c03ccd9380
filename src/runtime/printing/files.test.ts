/*
 * Runs the label files against a device whose cache folder is a Map, so that a test can see
 * through kept() what is left in it. Each test builds a device of its own, with a print module or
 * without one, saves PDFs on it and looks at the answers and the remaining files. Who is still
 * there is told by a callback, which counts its calls where somebody has to leave midway.
 */
import { createHash } from 'node:crypto';
import { expect, test, vi } from 'vitest';
import type { NativePrint } from '../../platform/nativePrint';
import { createLabelFiles } from './files';

const always = () => true;
const plan = { page_width_mm: '210', page_height_mm: 297, pages: 2 };
const pdf = (text = '', size?: number) => {
  const bytes = Buffer.from(`%PDF-${text}`);
  // A short Buffer may be a slice of a larger shared pool, so the bytes are copied first: the
  // buffer then holds this text alone, from offset 0. With a size, zeros fill the rest.
  return Uint8Array.from(size ? Buffer.concat([bytes], size) : bytes).buffer;
};

function device(module: Partial<NativePrint> | null = null) {
  // One file lies there from the start, so that a skipped first wipe would show in kept().
  const files = new Map<string, Uint8Array>([['file://labels/old.pdf', new Uint8Array()]]);
  let made = 0;
  const folder = {
    write: async (name: string, bytes: Uint8Array) => {
      files.set(`file://labels/${name}`, bytes);
      return `file://labels/${name}`;
    },
    remove: async (uri: string) => void files.delete(uri),
    clear: vi.fn(async () => files.clear()),
  };
  const parts = {
    folder,
    digest: async (bytes: Uint8Array) => createHash('sha256').update(bytes).digest('hex'),
    newId: () => String((made += 1)),
    print: vi.fn(async () => undefined),
    native: () => module as NativePrint | null,
    canShare: async () => true,
    share: vi.fn(async () => undefined),
  };
  return { ...parts, kept: () => [...files.keys()], labels: createLabelFiles(parts) };
}

test('a PDF is kept as it came, after what an earlier run of the app has left', async () => {
  const { labels, folder, kept } = device();
  // The failed wipe must not be remembered: the next save clears again, and the one after it does
  // not, or 1.pdf would be gone. The failed save stops before it takes an id, so the first file
  // kept is still number 1.
  folder.clear.mockRejectedValueOnce(new Error('busy'));
  await expect(labels.save(pdf(), always)).rejects.toThrow('busy');
  const file = await labels.save(pdf('a'), always);
  await labels.save(pdf('b'), always);
  expect(file).toEqual({ uri: 'file://labels/1.pdf', sha256: createHash('sha256').update('%PDF-a').digest('hex'), bytes: 6 });
  expect(kept()).toEqual(['file://labels/1.pdf', 'file://labels/2.pdf']);
});

test.each([
  ['nothing', new ArrayBuffer(0)],
  ['something else', Uint8Array.from(Buffer.from('%PDFx1')).buffer],
  ['too much', pdf('', 12 * 1024 * 1024 + 1)],
])('no PDF, no file: %s', async (_what, buffer) => {
  await expect(device().labels.save(buffer, always)).rejects.toThrow('LABEL_PDF_SIZE_OR_HEADER_INVALID');
});

test('whoever leaves while a PDF is written leaves none behind', async () => {
  const { labels, kept } = device();
  let asked = 0;
  // Save asks before it starts, after the digest and after the write. The third answer is the
  // first false one, so the file is already written and has to be removed again.
  await expect(labels.save(pdf(), () => (asked += 1) < 3)).rejects.toThrow('TOLVAR_RESPONSE_STALE');
  expect(kept()).toEqual([]);
});

test('a file that a printer or another app may still read stays until the next person signs in', async () => {
  const { labels, kept } = device();
  const [printed, shared, unused] = [await labels.save(pdf(), always), await labels.save(pdf(), always), await labels.save(pdf(), always)];
  expect(await labels.print(printed, plan, 'one')).toEqual({ reference: null, state: 'PRINT_DIALOG_OPENED', physicalPrintVerified: false });
  await labels.share(shared);
  // Remove passes over the first two, whose addresses were noted when they were handed over, and
  // deletes just the unused one.
  for (const file of [printed, shared, unused]) await labels.remove(file);
  expect(kept()).toEqual([printed.uri, shared.uri]);
  await labels.purge();
  expect(kept()).toEqual([]);
});

test('a build with a print module of its own follows its prints, and none but those', async () => {
  const open = vi.fn(async (_uri: string, reference: string) => ({ reference, state: 'QUEUED' }));
  const { labels, print } = device({ open, status: async () => ({ state: 'COMPLETED' }) });
  const file = await labels.save(pdf(), always);
  expect(await labels.print(file, plan, 'one')).toEqual({ reference: 'one', state: 'QUEUED', physicalPrintVerified: false });
  // The plan gives the width as the text '210', and the module must get a number.
  expect(open).toHaveBeenCalledWith(file.uri, 'one', 210, 297, 2);
  expect(print).not.toHaveBeenCalled();
  expect(await labels.status('one')).toBe('COMPLETED');
  open.mockResolvedValueOnce({ reference: 'other', state: 'QUEUED' });
  await expect(labels.print(file, plan, 'one')).rejects.toThrow('PRINT_REFERENCE_MISMATCH');
  await expect(device().labels.status('one')).rejects.toThrow('SYSTEM_PRINT_STATUS_UNAVAILABLE');
});
