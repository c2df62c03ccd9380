/*
 * Prepares label jobs, moves them through their states and hands out their PDF. A request becomes
 * a design, targets, contents and a plan, which stay fixed in the job. Rendering only books page
 * ranges until they cover the plan; the drawing itself waits for the first fetch of the PDF.
 * Writes to an existing job must quote its revision, and each change raises that by one. The
 * digest kept at a fetch is what an observation has to quote, so a job is fetched before anything
 * can be observed about it.
 */
import { randomUUID } from 'node:crypto';
import { sha256 } from '../digest';
import { ask, current, type Operation, pageAfter, post, read } from '../operation';
import { keep, own, ownOne } from '../own';
import { type Body, Content as Sent, named, refuse } from '../router';
import { owned, type Reach } from '../world';
import { codesFor, contentOf, type Target, targetsIn } from './contents';
import { type Content, type Design, faceOf, type Plan, planOf } from './layout';
import { drawCalibration, drawLabels } from './sheet';
import { designFor } from './templates';

/** Labels as they were when they were prepared, whatever becomes of their goods. */
type Job = {
  readonly id: string;
  readonly business_id: string;
  readonly trading_point_id: string | null;
  readonly created_at: string;
  readonly template_id: string;
  readonly template_revision: number;
  readonly design: Design;
  readonly plan: Plan;
  readonly copies: number;
  /**
   * The first free place on the first sheet, counted from 0 and less than columns times rows.
   */
  readonly start: number;
  readonly targets: readonly Target[];
  /**
   * One for each target and in the same order; view compares them by index.
   */
  readonly contents: readonly Content[];
  state: 'PREPARED' | 'RENDERING' | 'READY' | 'PAUSED' | 'CANCELLED';
  current_revision: number;
  /**
   * Page ranges booked so far. They may come in any order, but never overlap.
   */
  parts: readonly { readonly first_page: number; readonly page_count: number }[];
  events: readonly { readonly event: string; readonly at: string; readonly data: Body }[];
  /** Drawn when it is fetched for the first time, and the digest of what was fetched. */
  file?: Promise<Buffer>;
  sha256?: string;
};

const jobs = owned((): Job[] => [], ({ id, business_id, trading_point_id }) => ({ id, business_id, trading_point_id: trading_point_id ?? business_id }));

const jobOf = (request: Operation<'{business}/{job}'>): Job => ownOne(request, jobs, request.at.job, 'label_job_unknown');

/** What a choice comes to on paper. All that could stop it from being printed is refused here. */
function checked(request: Operation<'{business}'>) {
  const { trading_point_id, copies, start_slot } = request.body;
  const { trading_point_id: bound } = request.member;
  // A member tied to a point has to name that very point: leaving it out is refused as well.
  if (bound && bound !== trading_point_id) return refuse(403, 'point_scope_denied');
  const design = designFor(request);
  const targets = targetsIn(request);
  // Places of a market exist only as QR codes, so BOTH is refused here just as BARCODE is.
  if (design.mode !== 'QR' && targets.some(target => 'place' in target)) return refuse(422, 'label_place_needs_qr');
  const contents = targets.map(target => contentOf(request, target) ?? refuse(409, 'label_target_gone'));
  // Called only for its refusals, the face itself is dropped. Without this, a code too large for
  // its label would come to light only when the PDF is drawn.
  for (const content of contents) faceOf(design, content);
  return { design, targets, contents, plan: planOf(design, targets.length, copies, start_slot) };
}

/** The same labels once more: as they were, or as they would be today. */
function reprinted(request: Operation<'{business}'>) {
  const { body } = request;
  // jobOf takes the id from the path, so the one in the body is put there first.
  const { contents: snapshot, targets } = jobOf({ ...request, at: { ...request.at, job: String(body['reprint_job_id']) } });
  const design = designFor(request, false);
  const isSnapshot = body['reprint_mode'] === 'SNAPSHOT';
  // A snapshot prints even if its goods are gone. Otherwise the same targets are looked up anew,
  // and one that is gone refuses the whole reprint.
  const contents = isSnapshot ? snapshot : targets.map(target => contentOf(request, target) ?? refuse(409, 'label_target_gone'));
  return { design, targets, contents, plan: planOf(design, targets.length, body['copies'], body['start_slot']) };
}

/**
 * Compares JSON text, so the order of keys counts, while a key that is undefined equals a missing
 * one: a label with price undefined is the same as one without a price.
 */
const same = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

function view(here: Reach, job: Job) {
  const { design: _design, targets, contents, file: _file, sha256: _digest, plan, trading_point_id, ...shown } = job;
  // Looked up at each view, so warnings and blockers follow the goods as they are now. Changed
  // text only warns; a missing target blocks delivery.
  const today = targets.map(target => contentOf(here, target));
  const delivery_blockers = today.every(Boolean) ? [] : ['label_target_gone'];
  return {
    ...shown,
    data: { plan, trading_point_id },
    snapshot_warnings: today.some((content, index) => content && !same(content, contents[index])) ? ['label_text_changed'] : [],
    delivery_blockers,
    delivery_allowed: job.state === 'READY' && !delivery_blockers.length,
  };
}

/** The job of a write, in the revision that its person saw. */
function seen(request: Operation<'{business}/{job}'>): Job {
  const job = jobOf(request);
  // Of two writes that both saw revision 3, the first makes it 4 and the second no longer matches.
  current(request.body['expected_revision'], job.current_revision);
  return job;
}

/**
 * Alters the kept job in place. Only state, parts and events can be passed, which leaves the
 * design, plan and contents as they were prepared. Each call raises the revision, so a write calls
 * it once.
 */
function change(here: Reach, job: Job, facts: Partial<Pick<Job, 'state' | 'parts' | 'events'>>) {
  Object.assign(job, facts, { current_revision: job.current_revision + 1 });
  return view(here, job);
}

const partSize = 8;

/**
 * CANCELLED is in no from list, so it is final. Resuming needs no memory of the earlier state: a
 * paused job with parts was rendering, one without was only prepared. It can't have all its parts,
 * because the last one makes it READY, which can't be paused.
 */
const steps: Readonly<Record<string, { readonly from: readonly Job['state'][]; readonly to: (job: Job) => Job['state'] }>> = {
  pause: { from: ['PREPARED', 'RENDERING'], to: () => 'PAUSED' },
  resume: { from: ['PAUSED'], to: ({ parts }) => (parts.length ? 'RENDERING' : 'PREPARED') },
  cancel: { from: ['PREPARED', 'RENDERING', 'PAUSED', 'READY'], to: () => 'CANCELLED' },
};

const observable: readonly unknown[] = ['EXPORTED', 'PRINT_DIALOG_OPENED', 'QUEUED', 'SYSTEM_REPORTED_COMPLETE', 'SYSTEM_FAILED', 'SYSTEM_CANCELLED'];

const pdf = (bytes: Uint8Array) => new Sent('application/pdf', bytes);

export const jobRoutes = [
  read('/businesses/{business}/labels/selections', 'labels_print', codesFor),

  ask('/businesses/{business}/labels/preview', 'labels_print', request => checked(request).plan),

  read('/businesses/{business}/labels/jobs', 'labels_print', request => {
    // With a point given, jobs prepared without one drop out, as their null equals no text.
    const { trading_point_id: point } = request.query;
    const rows = own(request, jobs).filter(job => !point || job.trading_point_id === point);
    return pageAfter(
      rows.map(({ id, state, plan, created_at }) => ({ id, state, plan, created_at })),
      request.query,
    );
  }),

  read('/businesses/{business}/labels/jobs/{job}', 'labels_print', request => view(request, jobOf(request))),

  post('/businesses/{business}/labels/jobs', 'labels_print', request => {
    const { at, body } = request;
    const found = 'reprint_job_id' in body ? reprinted(request) : checked(request);
    const { trading_point_id, template_id, template_revision, copies, start_slot } = body;
    // Both ways to get here went through planOf, which refuses copies and start_slot unless they
    // are whole numbers, so Number doesn't alter them.
    const job: Job = {
      ...found,
      id: randomUUID(),
      business_id: at.business,
      trading_point_id: typeof trading_point_id === 'string' ? trading_point_id : null,
      created_at: new Date().toISOString(),
      template_id: String(template_id),
      template_revision: Number(template_revision),
      copies: Number(copies),
      start: Number(start_slot),
      state: 'PREPARED',
      current_revision: 1,
      parts: [],
      events: [],
    };
    return view(request, keep(request, jobs, job));
  }),

  post('/businesses/{business}/labels/jobs/{job}/render', 'labels_print', request => {
    const job = seen(request);
    const { first_page } = request.body;
    const { pages } = job.plan;
    if (job.state !== 'PREPARED' && job.state !== 'RENDERING') return refuse(409, 'label_job_not_rendering');
    // For a plan of 10 pages, 0 and 8 pass, while 4 is off the step and 16 beyond the end.
    const isNext = Number.isInteger(first_page) && Number(first_page) % partSize === 0 && Number(first_page) < pages;
    if (!isNext || job.parts.some(part => part.first_page === first_page)) return refuse(422, 'label_part_unknown');
    // The last part may be shorter: from page 8 of 10 it has min(8, 10 - 8) = 2 pages.
    const part = { first_page: Number(first_page), page_count: Math.min(partSize, pages - Number(first_page)) };
    const parts = [...job.parts, part];
    // Since no part is booked twice, the sum reaches the number of pages only when each page is
    // booked, in whatever order: 8 + 2 = 10 makes the job READY.
    const done = parts.reduce((sum, { page_count }) => sum + page_count, 0);
    return change(request, job, { parts, state: done === pages ? 'READY' : 'RENDERING' });
  }),

  post('/businesses/{business}/labels/jobs/{job}/control/{action}', 'labels_print', request => {
    const job = seen(request);
    const { action } = request.at;
    const step = named(steps, action) ?? refuse(404, 'label_action_unknown');
    if (!step.from.includes(job.state)) return refuse(409, 'label_job_state_conflict');
    return change(request, job, { state: step.to(job) });
  }),

  post('/businesses/{business}/labels/jobs/{job}/observations', 'labels_print', request => {
    const job = seen(request);
    const { event, file_sha256, native_job_reference } = request.body;
    if (!observable.includes(event)) return refuse(422, 'label_event_unknown');
    // There is no digest until the PDF has been fetched, so nothing can be reported about a file
    // that nobody has received.
    if (!job.sha256 || file_sha256 !== job.sha256) return refuse(409, 'label_file_unknown');
    const data = { file_sha256, native_job_reference };
    const isKnown = job.events.some(known => known.event === event && same(known.data, data));
    // Whoever asks a printer again hears the same again.
    if (isKnown && native_job_reference) return view(request, job);
    return change(request, job, { events: [...job.events, { event: String(event), at: new Date().toISOString(), data }] });
  }),

  read('/businesses/{business}/labels/jobs/{job}/pdf', 'labels_print', async request => {
    const job = jobOf(request);
    if (job.state !== 'READY') return refuse(409, 'label_job_not_ready');
    const { design, plan, contents, copies, start, created_at } = job;
    // Copies of one label stand together: two contents in 3 copies give a, a, a, b, b, b.
    const labels = contents.flatMap(content => Array.from({ length: copies }, () => content));
    // The promise is kept, not its bytes, so a second fetch during the drawing waits for the same
    // file instead of starting another.
    const bytes = await (job.file ??= drawLabels(design, plan, labels, start, created_at));
    job.sha256 = sha256(bytes);
    return pdf(bytes);
  }),

  read('/businesses/{business}/labels/calibration.pdf', 'labels_print', async () => pdf(await drawCalibration())),
];
