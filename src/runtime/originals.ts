import { ensure, fail } from '../base/failure';
import { fieldsOf, type Json, type JsonObject } from '../base/json';
import { type Facts, fill, type Known, says } from './facts';
import { isAnsweredForGood, refusalStatus } from './failure';
import { families, familiesOf, type FamilyName, runnerTask, unsettled } from './families';
import type { PendingIntent, WriteMethod } from './intent';
import { paths } from './paths';
import type { Moment, Presence } from './presence';
import type { Reads } from './reads';
import type { RuntimeContext } from './scope';
import type { Shelf } from './shelf';
import { isDamaged } from './storage/damage';
import { endsResent, endsWrite, writeOf, type Writes } from './writes';

const notFound = { state: 'UNKNOWN_NOT_FOUND' };
const provedAbsent = { ...notFound, original_absence_verified: true };

const isRunnerTask = paths(runnerTask);
const isRunnerChoice = paths('/businesses/{business}/points/{point}/preferred-karvo/{runner}');

/** It took no effect, and it won't. What the server keeps of a runner's task as a record is for its person to close. */
const isOver: Facts = {
  ...provedAbsent,
  original_retry_authorized: false,
  retained_original_read_only: (kept, { path }) => kept !== true || !isRunnerTask(String(path)),
};

/** It took no effect, and the server keeps it as a record, which its person closes. */
const isRecord: Facts = {
  ...provedAbsent,
  original_retry_authorized: false,
  retained_original_read_only: true,
  ordinary_work_authority_restored: false,
};
const keptAsRecord = 'TOLVAR_ORIGINAL_KEPT_AS_RECORD';

/** Refusals of a question about a write that the same question will meet again. */
const lastingRefusals = [400, 403, 404, 409, 410, 422];

/** What one can say when asking again won't help: its person may stop waiting, though nobody knows what became of it. */
export const giveUpAvailable = 'TOLVAR_ORIGINAL_GIVE_UP_AVAILABLE';

export const noEffect = 'TOLVAR_ORIGINAL_HAD_NO_EFFECT';

/** Whether an original that couldn't be settled has ended so: it took no effect, and never will. */
export const endsOriginal = (failure: unknown): boolean =>
  fieldsOf(failure)['cause'] === noEffect || (endsResent(failure) && writeOf(failure) !== undefined);

/** Whether a runner's write stays open for no other reason than that record. */
export const isKept = (failure: unknown): boolean => fieldsOf(failure)['cause'] === keptAsRecord;

const isStoredBy = ({ scope: by }: PendingIntent, { scope }: Moment) =>
  by?.actor === scope.actor && by.context === scope.context;

const knownOf = ({ key, method, path, body }: PendingIntent, { scope }: Moment): Known => ({
  key,
  method,
  path,
  body,
  actor: scope.actor,
});

/** Settles the stored write whose outcome isn't known: by what the server knows of it, or by sending it once more. */
export function createOriginals(presence: Presence, reads: Reads, writes: Writes, shelf: Shelf) {
  /** How often a write met an answer that won't change, by its key. */
  const lastWords = new Map<string, number>();

  /** Fails with an answer that won't change; from the second one on, with the offer to give the write up. */
  function lastWord({ key }: PendingIntent, failure: unknown): never {
    const heard = (lastWords.get(key) ?? 0) + 1;
    lastWords.set(key, heard);
    throw heard > 1 ? new Error(giveUpAvailable) : failure;
  }

  /** Asks the server for an original: it finds it by the key, and compares what it is shown. */
  async function readBack(address: string, { key, method, path, body }: PendingIntent, moment: Moment) {
    const asked = address.startsWith('GET ')
      ? reads.read(address.slice(4))
      : reads.query(address, { operation_key: key, method, operation_path: path, body });
    return Object(await moment.during(asked)) as JsonObject;
  }

  async function sendAgain(original: PendingIntent, moment: Moment, unresolved: string): Promise<Json> {
    try {
      return await writes.sendAgain(original, moment);
    } catch (failure) {
      if (endsWrite(failure)) throw failure;
      moment.check();
      const open = new Error(unresolved);
      if (isAnsweredForGood(failure)) lastWord(original, open);
      throw open;
    }
  }

  /** The key makes a write count once, so one that the server doesn't know can be sent again. */
  async function settle(original: PendingIntent, moment: Moment, asked: boolean): Promise<Json> {
    const demand = (holds: boolean, code: string) => void (holds || lastWord(original, new Error(code)));
    demand(original.scope !== undefined, 'TOLVAR_PENDING_INTENT_SCOPE_REQUIRED');
    ensure(isStoredBy(original, moment), 'TOLVAR_PENDING_INTENT_CONTEXT_REQUIRED');
    const [found] = familiesOf(original);
    if (!found) return sendAgain(original, moment, unsettled);
    const { family, ids, result } = found;
    const known = { ...knownOf(original, moment), ...ids };
    const { contexts, again, unresolved, mismatch } = family;
    const inPlace = !contexts || contexts.in.some(context => fill(context, known) === moment.scope.context);
    demand(inPlace, contexts?.elsewhere ?? mismatch);

    const address = fill(family.readback, known);
    const answer = await readBack(address, original, moment).catch((failure: unknown) => {
      const status = refusalStatus(failure) ?? 0;
      // Who may no longer ask would wait for ever: the write itself is then refused as well.
      if (again !== 'when allowed' && [403, 404].includes(status)) return;
      if (lastingRefusals.includes(status)) lastWord(original, failure);
      throw failure;
    });
    if (!answer) return sendAgain(original, moment, unresolved);

    const completed = answer['state'] === 'COMPLETED';
    if (completed || again !== 'at once') demand(says(answer, family.answer, known), mismatch);
    if (completed) {
      const compared = address.startsWith('GET ') || answer['original_request_hash_verified'] === true;
      demand(compared && (!result || says(answer['result'], result, known)), mismatch);
      return writes.conclude(original, moment, answer['result'] ?? null);
    }
    const ended = again === 'when allowed' && !writes.isSending(moment.scope) && says(answer, isOver, known);
    if (ended) await writes.forget(original, moment);
    const absent = again === 'when allowed' ? { ...provedAbsent, original_retry_authorized: true } : notFound;
    if (!says(answer, absent, known)) {
      const kept = isRunnerTask(original.path) && says(answer, isRecord, known);
      const open = new Error(unresolved, { cause: ended ? noEffect : kept && keptAsRecord });
      // A server that has no trace of a write, and won't have it again, may never tell.
      if (!ended && !kept && says(answer, notFound, known)) lastWord(original, open);
      throw open;
    }
    ensure(asked || again === 'at once', family.retryAvailable ?? unresolved);
    return sendAgain(original, moment, unresolved);
  }

  /** Sends the stored write again if it is the one that its screen means. */
  const retry = (family: FamilyName, code: string, meant: Readonly<Record<string, string>> = {}): Promise<Json> =>
    presence.ask(async moment => {
      const original = (await writes.pending()) ?? fail(code);
      const found = familiesOf(original).find(({ name }) => name === family) ?? fail(code);
      const known = { ...knownOf(original, moment), ...found.ids };
      ensure(Object.entries(meant).every(([fact, value]) => fill(fact, known) === value), code);
      return settle(original, moment, true);
    });

  const resume =
    (contexts: readonly RuntimeContext[], code: string) =>
    async (key: string, again = false): Promise<Json> => {
      const moment = presence.guard();
      const original = (await writes.pending()) ?? fail(code);
      const isSave = original.key === key && original.method === 'PUT' && original.path === '/onboarding/profile';
      ensure(isSave && contexts.includes(moment.scope.context) && !writes.isSending(moment.scope), code);
      return settle(original, moment, again);
    };

  type Close = {
    readonly proof: Facts;
    readonly unproved: string;
    readonly changed: string;
    readonly marker: JsonObject;
  };

  /** Ends the wait for a write that the server proved absent. It isn't sent again; a marker says that it was given up. */
  async function close(original: PendingIntent, moment: Moment, { proof, unproved, changed, marker }: Close) {
    const { scope } = moment;
    const known = knownOf(original, moment);
    const { readback, answer: aboutOriginal } = families.lifecycle;
    const answer = await readBack(readback, original, moment);
    ensure(says(answer, { ...aboutOriginal, ...provedAbsent, ...proof }, known), unproved);
    const { key, method, path } = original;
    const record = { actor: scope.actor, operation_key: key, operation_path: path, method, server_proved_absence: true };
    const own = await writes.own(original, scope, async held => {
      moment.check();
      ensure(held && !writes.isSending(scope), changed);
      await shelf.set('last_absent_original', scope, JSON.stringify({ ...record, mutation_replayed: false, ...marker }));
      moment.check();
      await shelf.remove('pending', scope);
    });
    ensure(own, changed);
    moment.check();
  }

  const closed = { state: 'ABSENT_ORIGINAL_LOCAL_WAIT_CLOSED', mutation_replayed: false };

  return {
    reconcile: (again = false): Promise<Json> =>
      presence.ask(async moment => {
        const original = await writes.pending().catch(async (failure: unknown) => {
          // A record that can't be read any more can't be settled either, and would bar every further write.
          if (isDamaged(failure)) await shelf.remove('pending', moment.scope);
          throw failure;
        });
        return settle(original ?? fail('TOLVAR_NO_PENDING_INTENT'), moment, again);
      }),

    retryOriginalLifecycle: () => retry('lifecycle', 'LIFECYCLE_ORIGINAL_PENDING_INTENT_REQUIRED'),
    retryOriginalSale: (business: string) =>
      retry('sales', 'SALE_ORIGINAL_PENDING_INTENT_REQUIRED', { '{business}': business }),
    retryOriginalProfile: (business: string, draft: string) =>
      retry('profileDrafts', 'PROFILE_ORIGINAL_PENDING_INTENT_REQUIRED', { '{business}': business, '{draft}': draft }),
    retryOriginalPlace: (business: string, request: string) =>
      retry('placeRequests', 'PLACE_ORIGINAL_PENDING_INTENT_REQUIRED', { '{business}': business, '{request}': request }),
    retryOriginalPlacement: (business: string, participation: string) =>
      retry('participations', 'PLACEMENT_ORIGINAL_PENDING_INTENT_REQUIRED', {
        '{business}': business,
        '{participation}': participation,
      }),
    retryOriginalManagement: (business: string, entry: string) =>
      retry('management', 'MANAGEMENT_ORIGINAL_PENDING_INTENT_REQUIRED', {
        '{business}': business,
        '{body.entry_id}': entry,
      }),
    retryOriginalStaff: (business: string, record: string) =>
      retry('staff', 'STAFF_ORIGINAL_PENDING_INTENT_REQUIRED', { '{business}': business, '{body.record_id}': record }),
    retryOriginalWarehouse: (business: string) =>
      retry('warehouse', 'WAREHOUSE_ORIGINAL_PENDING_INTENT_REQUIRED', { '{business}': business }),

    resumeBuyerProfileSave: resume(['BUYER'], 'EXACT_BUYER_PROFILE_ORIGINAL_REQUIRED'),
    resumeBusinessProfileSave: resume(['SELLER'], 'EXACT_BUSINESS_PROFILE_ORIGINAL_REQUIRED'),
    resumeWorkProfileSave: resume(['COURIER', 'KARVO'], 'EXACT_WORK_PROFILE_ORIGINAL_REQUIRED'),

    /** Ends the wait for a write of which nothing more can be learnt. It may have taken effect, or not. */
    async giveUp(): Promise<void> {
      const moment = presence.guard();
      const original = (await writes.pending()) ?? fail('TOLVAR_NO_PENDING_INTENT');
      ensure((lastWords.get(original.key) ?? 0) > 1, 'TOLVAR_ORIGINAL_STILL_ASKED');
      await writes.own(original, moment.scope, async () => {
        moment.check();
        ensure(!writes.isSending(moment.scope), 'TOLVAR_MUTATION_IN_PROGRESS');
        await shelf.remove('pending', moment.scope);
      });
      moment.check();
    },

    /** Ends the wait for a runner's command whose original the server keeps as a record. */
    async closeProvedAbsentLifecycle(): Promise<Json> {
      const code = 'EXACT_RETAINED_ORIGINAL_WAIT_REQUIRED';
      const moment = presence.guard();
      const original = (await writes.pending()) ?? fail(code);
      ensure(original.method === 'POST' && isRunnerTask(original.path) && !writes.isSending(moment.scope), code);
      await close(original, moment, {
        proof: isRecord,
        unproved: 'RETAINED_ORIGINAL_ABSENCE_PROOF_REQUIRED',
        changed: 'RETAINED_ORIGINAL_WAIT_CHANGED',
        marker: { external_transfer_not_reconciled: true },
      });
      return { ...closed, ordinary_work_authority_restored: false, financial_settlement: false };
    },

    /** Ends the wait for a choice that its person gives up: a preferred runner, or a place on the market's table. */
    async closeProvedAbsentPilot(path: string, method: WriteMethod): Promise<Json> {
      const code = 'PILOT_EXACT_LOCAL_WAIT_REQUIRED';
      const moment = presence.guard();
      const original = (await writes.pending()) ?? fail(code);
      const { context } = moment.scope;
      const isChoice = isRunnerChoice(path)
        ? method === 'PUT' && context === 'SELLER'
        : path === '/runtime-tabletop-location' && method === 'POST' && (context === 'KARVO' || context === 'COURIER');
      const exact = original.path === path && original.method === method && isStoredBy(original, moment);
      ensure(isChoice && exact && !writes.isSending(moment.scope), code);
      await close(original, moment, {
        proof: { original_retry_authorized: true },
        unproved: 'PILOT_ORIGINAL_ABSENCE_NOT_PROVED',
        changed: 'PILOT_PENDING_CHANGED',
        marker: { local_wait_only: true, work_cancelled: false, memory_location_changed: false },
      });
      return { ...closed, work_cancelled: false, memory_location_changed: false };
    },
  };
}
