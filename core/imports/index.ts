/*
 * Takes a price list from upload to recorded lines, through operations that share one stored job.
 * An upload is read into a table, becomes a job, and has its lines examined before the job is
 * kept. A person then decides line by line, which tries out the effect without running it, and a
 * commit runs the effects of the lines it names. Proposals are worked out anew for each request,
 * while states, corrections, decisions and revisions stay on the job and its lines.
 */
import { join } from 'node:path';
import { setImmediate } from 'node:timers/promises';
import { importDecisions, type ImportFacts } from '../../src/runtime/records/imports';
import { apart } from '../apart';
import { ledger } from '../ledger';
import { current, type Operation, pageAfter, post, postFile, put, read } from '../operation';
import { keep, own, pointIn } from '../own';
import { Refusal, refuse } from '../router';
import { effectOf } from './effects';
import { factsIn, isFinished, type Job, jobOf, jobs, type Line, linesAfter, newJob, rowOf, summary } from './jobs';
import { proposer } from './proposals';
import { isCalled, type Kind, type Table } from './table';

/**
 * The thread gets only the bytes, the format details and the headers to look for, and answers with
 * a table or with the status and message of a refusal.
 */
const readApart = apart<{ bytes: Uint8Array; kind: Kind; wanted: readonly string[] }, Table>(join(__dirname, 'reading.mjs'), 'import_file_unreadable');

/** What the person said of the file, as far as it is needed to read it. */
function optionsOf(request: Operation<'{business}'>) {
  const { body, member } = request;
  const { format, delimiter, sheet_name, trading_point_id } = body;
  if (format !== 'CSV' && format !== 'XLSX') return refuse(422, 'import_format_unknown');
  return {
    format,
    delimiter: delimiter === ';' || delimiter === '\t' ? delimiter : ',',
    sheet: typeof sheet_name === 'string' ? sheet_name : undefined,
    trading_point_id: pointIn(request, trading_point_id),
    mapping: factsIn(body['mapping'], member),
    defaults: factsIn(body['defaults'], member),
  } as const;
}

/** What the lines say under the headers that were named for the columns. */
function linesOf({ headers, rows }: Table, mapping: ImportFacts): Pick<Line, 'row_number' | 'original'>[] {
  // The mapping leads from the app's column to the file's header: { name: 'Товар' } over the
  // headers ['Код', 'Товар'] gives [['name', 1]], so the cells ['7', 'Чай'] become { name: 'Чай'
  // }. The first matching header wins.
  const columns = Object.entries(mapping).flatMap(([column, header]) => {
    const index = headers.findIndex(each => isCalled(each, header));
    return index < 0 ? [] : [[column, index] as const];
  });
  return rows.map(({ number, cells }) => ({
    row_number: number,
    original: Object.fromEntries(columns.map(([column, index]) => [column, cells[index] ?? ''])),
  }));
}

function pageOf(request: Operation<'{business}'>, job: Job) {
  const { items, next_after } = linesAfter(job, request.query);
  // The proposer counts names and barcodes over the whole job, so a line is marked as a duplicate
  // even if its twin is on another page.
  const propose = proposer(request, job);
  return {
    ...summary(job),
    total_rows: job.lines.length,
    items: items.map(line => rowOf(line, request.member, propose(line))),
    next_after,
  };
}

/** A job that can still change, in the revision that its person saw. */
function openJob(request: Operation<'{business}/{job}'>): Job {
  // Looks at the state alone. Callers compare revisions themselves: the job's for a commit or
  // cancel, the line's for a decision.
  const job = jobOf(request);
  return job.state === 'IN_PROGRESS' ? job : refuse(409, 'import_job_finished');
}

function end(job: Job, state: Job['state']): void {
  // One unfinished line keeps the job in progress, so a list can be committed in several parts.
  if (job.lines.every(isFinished)) job.state = state;
}

/** The warehouse's refusals, where the app has other words for them beside a line. */
const reasons: Readonly<Record<string, string>> = {
  storage_place_unknown: 'import_destination_changed',
  storage_place_unpublished: 'import_destination_changed',
  business_permission_denied: 'import_receive_denied',
};

/** Decides about a line again, or lets its decision take effect: what stands in the way sends it back to review. */
function settle(line: Line, attempt: () => void): void {
  // Raised before the attempt, so a refused one also leaves the line with a new revision.
  line.current_revision += 1;
  line.fault = undefined;
  try {
    attempt();
  } catch (refusal) {
    // Only refusals belong beside a line; any other failure goes on to the caller.
    if (!(refusal instanceof Refusal)) throw refusal;
    line.fault = reasons[refusal.message] ?? refusal.message;
    line.state = 'NEEDS_REVIEW';
  }
}

/** Price lists on their way to offers: read whole, decided line by line, and recorded page by page. */
export const imports = [
  postFile(
    '/businesses/{business}/imports',
    'imports_manage',
    async request => {
      const { mapping, format, delimiter, sheet, defaults, trading_point_id } = optionsOf(request);
      const { file } = request.body;
      if (!(file instanceof Blob)) return refuse(422, 'import_file_required');
      const bytes = new Uint8Array(await file.arrayBuffer());
      const table = await readApart({ bytes, kind: { format, delimiter, sheet }, wanted: Object.values(mapping) });
      const job = newJob({ business_id: request.at.business, trading_point_id, format, defaults }, linesOf(table, mapping));
      const propose = proposer(request, job);
      for (const [index, line] of job.lines.entries()) {
        // Lines without errors stay in REVIEW: they too wait for a decision.
        if (propose(line).errors.length) line.state = 'NEEDS_REVIEW';
        // Others are answered in between.
        if (index % 500 === 0) await setImmediate();
      }
      return job;
    },
    (request, job) => {
      request.the(ledger).take(request.actor, job.lines);
      return pageOf(request, keep(request, jobs, job));
    },
  ),

  read('/businesses/{business}/imports', 'imports_manage', request => {
    const rows = own(request, jobs).map(job => ({ ...summary(job), total_rows: job.lines.length }));
    return pageAfter(rows, request.query);
  }),

  read('/businesses/{business}/imports/{job}', 'imports_manage', request => pageOf(request, jobOf(request))),

  put('/businesses/{business}/imports/{job}/rows/{row}', 'imports_manage', request => {
    const job = openJob(request);
    const membership = request.member;
    const { the, at, body } = request;
    const line = job.lines.find(({ row_number }) => row_number === Number(at.row)) ?? refuse(404, 'import_row_unknown');
    if (isFinished(line)) return refuse(409, 'import_row_finished');
    current(body['expected_revision'], line.current_revision);
    const decision = importDecisions.find(each => each === body['decision']) ?? refuse(422, 'import_decision_unknown');
    const { placement_review_reason: reason, destination_revision: destination } = body;

    // New corrections are laid over earlier ones, and they stay even if the decision is then
    // refused.
    line.corrections = { ...line.corrections, ...factsIn(body['corrections'] ?? {}, membership) };
    // Made after the corrections are stored, because it counts names and barcodes at once: a line
    // renamed to match another must count as its duplicate.
    const propose = proposer({ the }, job);
    line.decision = {
      decision,
      confirm_opening_basis: body['confirm_opening_basis'] === true,
      confirm_duplicate: body['confirm_duplicate'] === true,
      placement_review_reason: typeof reason === 'string' ? reason : null,
      destination_revision: typeof destination === 'number' ? destination : null,
      offer_revision: propose(line).offer?.offer.current_revision,
    };
    settle(line, () => {
      // The effect that comes back is not called here; only what refuses while it is prepared can
      // send the line to review.
      effectOf(request, job, line, propose(line));
      line.state = 'DECIDED';
    });
    job.current_revision += 1;
    return rowOf(line, membership, propose(line));
  }),

  post('/businesses/{business}/imports/{job}/commit', 'imports_manage', request => {
    const job = openJob(request);
    const { the, body } = request;
    current(body['expected_revision'], job.current_revision);
    const numbers: readonly unknown[] = Array.isArray(body['row_numbers']) ? body['row_numbers'] : [];
    const decided = job.lines.filter(({ row_number, state }) => state === 'DECIDED' && numbers.includes(row_number));
    // Nothing is recorded unless each number stands for a decided line: [2, 3, 5] with row 5 still
    // in review finds two for three and is refused, as are [2, 2] and an empty list.
    if (!decided.length || decided.length !== numbers.length) return refuse(409, 'tolvar_revision_conflict');
    const propose = proposer({ the }, job);
    for (const line of decided) {
      // Lines settle one by one, so a refused line returns to review while the others are still
      // committed.
      settle(line, () => {
        effectOf(request, job, line, propose(line))();
        line.state = line.decision?.decision === 'SKIP' ? 'SKIPPED' : 'COMMITTED';
      });
    }
    job.current_revision += 1;
    end(job, 'COMPLETED');
    return summary(job);
  }),

  post('/businesses/{business}/imports/{job}/cancel', 'imports_manage', request => {
    const job = openJob(request);
    current(request.body['expected_revision'], job.current_revision);
    // Lines already committed keep their state, and what they recorded is not undone here.
    for (const line of job.lines) if (!isFinished(line)) line.state = 'SKIPPED';
    job.current_revision += 1;
    end(job, 'CANCELLED');
    return summary(job);
  }),
];
