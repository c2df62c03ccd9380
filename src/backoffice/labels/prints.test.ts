/*
 * Runs createPrints and nextPart against a fake phone and service. The fakes write what happens
 * into one shared list, so the tests can check the order across notes, printer and server. The
 * fake service raises the job's revision with each observation and rejects one that names an old
 * revision.
 */
import { expect, test, vi } from 'vitest';
import type { LabelFile, Printing, PrintPointer } from '../../runtime/printing';
import type { LabelJob } from '../../runtime/records/labels';
import { createPrints, nextPart } from './prints';

type Event = { readonly event: string; readonly data?: { readonly native_job_reference?: string } };

/**
 * The hash has 64 characters, as a SHA-256 in hexadecimal does, and the size matches the five
 * bytes of the fake PDF.
 */
const file: LabelFile = { uri: 'file://labels/1.pdf', sha256: 'a'.repeat(64), bytes: 5 };
const note: PrintPointer = {
  actor: 'ann', business: 'shop', point: null, job: 'job', sha256: file.sha256, reference: 'ref', state: 'PLANNED', created_at: '',
};

/** A phone with a print job; the service counts its revisions, and the phone's system says `state` of a print. */
function phone({ state = 'UNKNOWN', reference = null as string | null, events = [] as readonly Event[], allowed = true } = {}) {
  const said: string[] = [];
  let current_revision = 1;
  // Built anew for each call, so a job read earlier keeps its old revision, as it would with a
  // real service.
  const job = () =>
    ({ id: 'job', current_revision, delivery_allowed: allowed, events, data: { plan: { pages: 1, page_width_mm: 1, page_height_mm: 1 } } }) as unknown as LabelJob;
  const api = {
    labelJob: async () => job(),
    labelPDF: async () => new ArrayBuffer(5),
    observeLabels: async (_business: string, _job: string, { expected_revision, event, native_job_reference }: Record<string, unknown>) => {
      // Fails an observation based on a stale job. Where check reports twice, it has to read the
      // job again in between: the first names revision 1, the second 2.
      expect(expected_revision).toBe(current_revision);
      current_revision += 1;
      // Leaves out a missing reference, so the entry is then the bare event.
      said.push([event, native_job_reference].filter(Boolean).join(' '));
      return null;
    },
  };
  const step = (name: string) => vi.fn(async () => void said.push(name));
  const printing = {
    files: {
      save: async () => file,
      share: step('share'),
      print: async () => {
        said.push('print');
        return { reference, state: 'PRINT_DIALOG_OPENED', physicalPrintVerified: false };
      },
      status: async () => state,
    },
    pointers: { create: async () => (said.push('note'), note), observe: step('seen') },
  } as object as Printing;
  const seen = vi.fn();
  return { said, seen, prints: createPrints(api as never, printing, 'ann', 'shop', 'job') };
}

// Parts begin at 0, 8, 16 and so on. After [0, 16] the search finds 0, misses 8 and stops there,
// although a later part exists.
test.each([
  [[], 0],
  [[0, 8], 16],
  [[8], 0],
  [[0, 16], 8],
])('the next part of a document is the first one that is missing: after %j, %i', (pages, next) => {
  expect(nextPart({ parts: pages.map(first_page => ({ first_page, page_count: 8 })) })).toBe(next);
});

test('a note is written before the printer gets anything, and the service hears of it once the app is back', async () => {
  const { said, seen, prints } = phone();
  await prints.print(file, async () => void said.push('ready'), () => true, seen);
  // Here 'seen' is the note being marked after the dialog, not the callback. The last entry has no
  // reference because the fake printer returned null.
  expect(said).toEqual(['note', 'print', 'seen', 'ready', 'PRINT_DIALOG_OPENED']);
  expect(seen).toHaveBeenLastCalledWith('ref', 'PRINT_DIALOG_OPENED');
});

test('labels of something that is gone are neither printed nor shared', async () => {
  const { said, seen, prints } = phone({ allowed: false });
  await expect(prints.print(file, async () => undefined, () => true, seen)).rejects.toThrow('LABEL_CURRENT_DELIVERY_DENIED');
  await expect(prints.share(file)).rejects.toThrow('LABEL_CURRENT_DELIVERY_DENIED');
  // Not even a note is written, since the refusal comes before any other step.
  expect(said).toEqual([]);
});

const known = { event: 'QUEUED', data: { native_job_reference: 'ref' } };
// Each row gives the system's state, the state in the note, the events the service has, and what
// it is then told. In the first row nothing shows that a dialog ever opened, so nothing is sent.
// CREATED maps to no event of its own, so only the opening is reported. In the last row the known
// event belongs to another print and doesn't count.
test.each([
  ['UNKNOWN', 'PLANNED', [], []],
  ['UNKNOWN', 'DIALOG_OBSERVED', [], ['PRINT_DIALOG_OPENED ref']],
  ['CREATED', 'PLANNED', [], ['PRINT_DIALOG_OPENED ref']],
  ['COMPLETED', 'DIALOG_OBSERVED', [], ['PRINT_DIALOG_OPENED ref', 'SYSTEM_REPORTED_COMPLETE ref']],
  ['BLOCKED', 'DIALOG_OBSERVED', [known], ['QUEUED ref']],
  ['FAILED', 'DIALOG_OBSERVED', [known], ['SYSTEM_FAILED ref']],
  ['CANCELLED', 'DIALOG_OBSERVED', [{ event: 'QUEUED', data: { native_job_reference: 'other' } }], ['PRINT_DIALOG_OPENED ref', 'SYSTEM_CANCELLED ref']],
] as const)('of a print that is %s and %s, the service hears what it does not know', async (state, noted, events, told) => {
  const { said, seen, prints } = phone({ state, events });
  await prints.check({ ...note, state: noted }, seen);
  expect([said, seen.mock.calls]).toEqual([told, [['ref', state]]]);
});
