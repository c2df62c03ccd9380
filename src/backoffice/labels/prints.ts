import { ensure } from '../../base/failure';
import type { TolvarAPI } from '../../runtime/api';
import type { LabelFile, PrintPointer, PrintScope, Printing } from '../../runtime/printing';
import type { LabelJob } from '../../runtime/records/labels';

const partSize = 8;

/** Where the next part of a document begins: at the first one that isn't there yet. */
export function nextPart({ parts }: Pick<LabelJob, 'parts'>): number {
  const there = new Set(parts?.map(({ first_page }) => first_page));
  let page = 0;
  while (there.has(page)) page += partSize;
  return page;
}

export const renderedPages = ({ parts }: Pick<LabelJob, 'parts'>): number =>
  (parts ?? []).reduce((sum, { page_count }) => sum + page_count, 0);

/** What the server is told of a state in which the system has left a print. */
const events: Readonly<Record<string, string>> = {
  QUEUED: 'QUEUED',
  STARTED: 'QUEUED',
  BLOCKED: 'QUEUED',
  COMPLETED: 'SYSTEM_REPORTED_COMPLETE',
  FAILED: 'SYSTEM_FAILED',
  CANCELLED: 'SYSTEM_CANCELLED',
};

export const scopeOf = (actor: string, business: string, { id, data }: LabelJob): PrintScope => ({
  actor,
  business,
  point: data.trading_point_id ?? null,
  job: id,
});

type Seen = { readonly event: string; readonly sha256: string; readonly reference?: string | null; readonly reason?: string };

type Api = Pick<TolvarAPI, 'labelJob' | 'labelPDF' | 'observeLabels'>;
/** Waits until the app may write again: it was in the background meanwhile. */
type Ready = () => Promise<void>;

/** What is done with the labels of a job on this device. Whatever leaves it is based on the job as it is at that moment. */
export function createPrints(api: Api, { files, pointers }: Printing, actor: string, business: string, id: string) {
  const current = () => api.labelJob(business, id);

  const observe = ({ current_revision }: LabelJob, { event, sha256, reference, reason = 'EXPLICIT_LABEL_DELIVERY_OBSERVATION' }: Seen) =>
    api.observeLabels(business, id, {
      expected_revision: current_revision,
      event,
      file_sha256: sha256,
      ...(reference && { native_job_reference: reference }),
      reason,
    });

  async function deliverable(): Promise<LabelJob> {
    const job = await current();
    ensure(job.delivery_allowed, 'LABEL_CURRENT_DELIVERY_DENIED');
    return job;
  }

  return {
    /** `keep` gets the file as soon as it is here: that the server didn't hear of it takes nothing away. */
    async save(keep: (file: LabelFile) => void, alive: () => boolean): Promise<void> {
      const file = await files.save(await api.labelPDF(business, id), alive);
      keep(file);
      await observe(await current(), { event: 'EXPORTED', sha256: file.sha256 });
    },

    async share(file: LabelFile): Promise<void> {
      await observe(await deliverable(), { event: 'EXPORTED', sha256: file.sha256, reason: 'EXPLICIT_CURRENT_PDF_SHARE' });
      await files.share(file);
    },

    /** A note is written before the printer gets anything, and stays whatever happens: nothing is printed twice by mistake. */
    async print(file: LabelFile, ready: Ready, alive: () => boolean, seen: (reference: string, state: string) => void): Promise<void> {
      const job = await deliverable();
      const scope = scopeOf(actor, business, job);
      const { reference } = await pointers.create(scope, file.sha256, alive);
      seen(reference, 'UNKNOWN');
      const answer = await files.print(file, job.data.plan, reference);
      await pointers.observe(scope, reference);
      seen(reference, answer.state);
      await ready();
      await observe(await current(), { event: 'PRINT_DIALOG_OPENED', sha256: file.sha256, reference: answer.reference });
    },

    /** Asks the system what became of a print, and tells the server what it doesn't know yet. */
    async check({ reference, sha256, state: noted }: PrintPointer, seen: (reference: string, state: string) => void): Promise<void> {
      const state = await files.status(reference);
      seen(reference, state);
      let job = await current();
      const opened = ['PRINT_DIALOG_OPENED', 'QUEUED'];
      const isKnown = job.events?.some(({ event, data }) => opened.includes(event) && data?.native_job_reference === reference);
      if (!isKnown) {
        if (noted !== 'DIALOG_OBSERVED' && state === 'UNKNOWN') return;
        await observe(job, { event: 'PRINT_DIALOG_OPENED', sha256, reference, reason: 'EXPLICIT_ORIGINAL_SYSTEM_JOB_RECOVERY' });
        job = await current();
      }
      const event = events[state];
      if (event) await observe(job, { event, sha256, reference, reason: 'EXPLICIT_ORIGINAL_SYSTEM_JOB_STATUS' });
    },
  };
}
