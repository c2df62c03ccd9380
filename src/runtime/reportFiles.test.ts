/*
 * Runs createReportFiles on a fake device whose folder is a set of URIs, and checks which files
 * are left after a report is shared, refused or purged. Each test builds its own device, so no
 * file or id passes from one to the next. The result is read through kept(), which copies the set
 * at the moment it is called.
 */
import { expect, test, vi } from 'vitest';
import { createReportFiles } from './reportFiles';

function device() {
  // Left from an earlier report: the first handOver has to clear it, or the list would hold more
  // than 1.csv.
  const kept = new Set(['file://reports/old.csv']);
  let made = 0;
  const parts = {
    folder: {
      write: async (name: string) => {
        kept.add(`file://reports/${name}`);
        return `file://reports/${name}`;
      },
      remove: async (uri: string) => void kept.delete(uri),
      clear: async () => kept.clear(),
    },
    newId: () => String((made += 1)),
    canShare: vi.fn(async () => true),
    share: vi.fn(async () => undefined),
  };
  return { ...parts, kept: () => [...kept], files: createReportFiles(parts) };
}
const bytes = (text: string) => new TextEncoder().encode(text).buffer;
const always = () => true;

test('a report outlives its handing over, until the next one or a purge', async () => {
  const { files, kept, share } = device();
  await files.handOver(bytes('a;b'), 'CSV', always);
  expect(kept()).toEqual(['file://reports/1.csv']);
  await files.handOver(bytes('PK…'), 'XLSX', always);
  expect(kept()).toEqual(['file://reports/2.xlsx']);
  expect(share).toHaveBeenLastCalledWith(expect.objectContaining({ uri: 'file://reports/2.xlsx', name: 'zuna-report.xlsx' }));
  await files.purge();
  expect(kept()).toEqual([]);
});

// 'a;b' fails since a workbook has to begin with 'PK'. The empty CSV passes that check, as its
// prefix is empty, and fails on its length of 0.
test.each([
  ['what isn’t a workbook', 'XLSX', 'a;b', 'MANAGEMENT_EXPORT_SIZE_OR_TYPE_INVALID'],
  ['nothing', 'CSV', '', 'MANAGEMENT_EXPORT_SIZE_OR_TYPE_INVALID'],
] as const)('%s is refused', async (_, format, text, code) => {
  await expect(device().files.handOver(bytes(text), format, always)).rejects.toThrow(code);
});

test('what can’t be handed over doesn’t stay, nor what nobody waits for any more', async () => {
  const { files, kept, canShare, share } = device();
  canShare.mockResolvedValueOnce(false);
  await expect(files.handOver(bytes('a'), 'CSV', always)).rejects.toThrow('MANAGEMENT_EXPORT_SHARE_UNAVAILABLE');
  // The answers are true, true, false: before the folder is cleared, after it, and after the file
  // is written. So the third check fails with a file already there, which has to be removed again.
  let asked = 0;
  await expect(files.handOver(bytes('a'), 'CSV', () => (asked += 1) < 3)).rejects.toThrow('TOLVAR_RESPONSE_STALE');
  expect([kept(), share.mock.calls]).toEqual([[], []]);
});
