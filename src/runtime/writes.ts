import { ensure, fail } from '../base/failure';
import { isLooseId } from '../base/ids';
import { joined } from '../base/joined';
import { type Json, type JsonObject, parseObject } from '../base/json';
import { serial } from '../base/serial';
import type { MakeFileForm } from '../platform/fileForm';
import type { HttpClient, HttpRequest } from '../platform/http';
import { sessionRenewed } from '../session/client';
import { failureMessage, isDefiniteRefusal, refusalStatus } from './failure';
import type { LocalFile, PendingIntent, WriteMethod } from './intent';
import { paths } from './paths';
import type { Moment, Presence } from './presence';
import type { Reads } from './reads';
import type { RuntimeScope } from './scope';
import type { Shelf } from './shelf';
import { timeoutFor } from './timeout';

export type OfferStage = 'DELIVERED' | 'SHOWN';
export type Writes = ReturnType<typeof createWrites>;

const isImportPath = paths('/businesses/{business}/imports');
const importTypes = ['text/csv', 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet'];
const fileRequired = 'TOLVAR_LOCAL_IMPORT_FILE_REQUIRED';

const isImportFile = ({ uri, name, type }: LocalFile) =>
  uri.startsWith('file://') && uri.length <= 1500 && /^[\w.-]{1,100}$/.test(name) && importTypes.includes(type);

/** Whether after this failure a write can't take effect any more: it was refused for good, or its file is gone. */
export const endsWrite = (failure: unknown): boolean =>
  isDefiniteRefusal(failure) || failureMessage(failure) === fileRequired;

/** The same of a write that was sent before: that a sign-in ended says nothing about the first time. */
export const endsResent = (failure: unknown): boolean => endsWrite(failure) && refusalStatus(failure) !== 401;

const failed = new WeakMap<object, PendingIntent>();

/** The write that failed so, if it was one. */
export const writeOf = (failure: unknown): PendingIntent | undefined => failed.get(Object(failure));

const asUnknown = (intent: PendingIntent) => JSON.stringify({ ...intent, state: 'UNKNOWN' } satisfies PendingIntent);

/**
 * One write at a time for each person. It is stored with its key before it leaves and stays stored until its outcome is
 * known: a write whose answer was lost must neither be lost nor count twice.
 */
export function createWrites(
  core: HttpClient,
  presence: Presence,
  reads: Reads,
  shelf: Shelf,
  uuid: () => string,
  fileForm: MakeFileForm,
  recorded: (write: PendingIntent, result: Json) => Promise<unknown>,
) {
  const slot = serial();
  const answers = joined();
  const underWay = new Set<Moment>();
  /** By the actor. */
  const admitted = new Map<string, { readonly key: string; readonly write: string; readonly result: Promise<Json> }>();

  const stored = async (scope: RuntimeScope): Promise<PendingIntent | null> => {
    const text = await shelf.get('pending', scope);
    if (text === null) return null;
    return (parseObject(text) as PendingIntent | undefined) ?? fail('BUSINESS_DRAFT_STORAGE_REVIEW_REQUIRED');
  };

  /**
   * Touches what is stored only while that is this write, or nothing: what was sent long ago may end when another one
   * waits. Gives whether it was so.
   */
  const own = (intent: PendingIntent, scope: RuntimeScope, step: (held: PendingIntent | null) => Promise<void>) =>
    slot(async () => {
      const held = await stored(scope);
      if (held && held.key !== intent.key) return false;
      await step(held);
      return true;
    });

  /** What goes to the server, unless its picked file is gone. */
  async function requestOf({ method, path, body, key, file }: PendingIntent, length: number): Promise<HttpRequest> {
    const url = `/tolvar${path}`;
    const headers = { 'Idempotency-Key': key };
    if (!file) return { method, url, headers, data: body, timeout: timeoutFor(length) };
    const { form, bytes } = (await fileForm({ options: JSON.stringify(body) }, file)) ?? fail(fileRequired);
    return { method, url, headers, data: form, timeout: timeoutFor(bytes) };
  }

  /** Forgets a write whose outcome is known, and lets the next one in though its own answer may still come. */
  async function forget(intent: PendingIntent, moment: Moment): Promise<void> {
    const { scope } = moment;
    await own(intent, scope, async held => {
      await shelf.remove('pending', scope).catch(() => undefined);
      // Whoever asked went away meanwhile, and won't hear of it: they would make the same write anew.
      if (held && moment.isOver()) await shelf.set('pending', scope, asUnknown(intent));
    });
    release(intent.key, scope);
    reads.renew();
    moment.check();
  }

  /** It has taken effect. What it came from ends first: the phone may end the app before the write is forgotten. */
  async function conclude(intent: PendingIntent, moment: Moment, result: Json): Promise<Json> {
    await recorded(intent, result).catch(() => undefined);
    await forget(intent, moment);
    return result;
  }

  /** Sends a write with its own key. `ends` tells the failures after which it isn't waited for any more. */
  async function send(intent: PendingIntent, moment: Moment, ends = endsWrite): Promise<Json> {
    const { scope } = moment;
    const text = JSON.stringify(intent);
    underWay.add(moment);
    try {
      const free = await own(intent, scope, async () => {
        moment.check();
        await shelf.set('pending', scope, text);
      });
      ensure(free, 'TOLVAR_UNKNOWN_RESULT_RECONCILE_REQUIRED');
      try {
        const request = await moment.during(requestOf(intent, text.length));
        // Who asks again while the first answer is still awaited gets that one.
        const { data } = await moment.during(answers(intent.key, () => core.request(request)));
        return await conclude(intent, moment, data as Json);
      } catch (failure) {
        if (failureMessage(failure) === sessionRenewed) return await send(intent, await presence.again(scope), ends);
        const ended = !moment.isOver() && ends(failure);
        // One that was settled meanwhile isn't stored again; when storing fails, it is still there as it left.
        await own(intent, scope, async held => {
          if (held) await (ended ? shelf.remove('pending', scope) : shelf.set('pending', scope, asUnknown(intent)));
        }).catch(() => undefined);
        reads.renew();
        failed.set(Object(failure), intent);
        throw failure;
      }
    } finally {
      underWay.delete(moment);
    }
  }

  async function write(path: string, body: Json, method: WriteMethod, file?: LocalFile): Promise<Json> {
    const moment = presence.guard();
    const text = JSON.stringify(body);
    const same = JSON.stringify([moment.epoch, method, path, file]) + text;
    const { actor, context } = moment.scope;
    const running = admitted.get(actor);
    if (running) {
      ensure(running.write === same, 'TOLVAR_MUTATION_IN_PROGRESS');
      return running.result;
    }
    const copy = JSON.parse(text) as Json;
    const key = uuid();
    const intent = { key, method, path, body: copy, file, state: 'PENDING', scope: { actor, context } } as const;
    const result = send(intent, moment).finally(() => release(key, moment.scope));
    admitted.set(actor, { key, write: same, result });
    return result;
  }

  const release = (key: string, { actor }: RuntimeScope) => {
    if (admitted.get(actor)?.key === key) admitted.delete(actor);
  };

  return {
    /** Sends a stored write once more. */
    sendAgain: (original: PendingIntent, moment: Moment) => send({ ...original, state: 'PENDING' }, moment, endsResent),

    forget,
    conclude,
    own,
    /** Whether a write of this person may still reach the server. */
    isSending: ({ actor }: Pick<RuntimeScope, 'actor'>) => Array.from(underWay).some(({ scope }) => scope.actor === actor),

    async pending(): Promise<PendingIntent | null> {
      const moment = presence.guard();
      return moment.during(stored(moment.scope));
    },

    mutate: (path: string, body: Json, method: WriteMethod = 'POST') => write(path, body, method),

    async uploadFile(path: string, options: JsonObject, file: LocalFile): Promise<Json> {
      ensure(isImportPath(path) && isImportFile(file), fileRequired);
      return write(path, options, 'POST', file);
    },

    /** Tells that an offer reached the screen. It decides nothing, so nothing is stored. */
    async offerVisibility(kind: string, offer: string, generation: number, stage: OfferStage): Promise<Json> {
      const moment = presence.guard();
      const exact = isLooseId(offer) && Number.isInteger(generation) && generation >= 1;
      ensure(exact, 'EXACT_OFFER_RECEIPT_REQUIRED');
      const url = `/tolvar/${kind === 'WORK' ? 'work-offers' : 'courier/offers'}/${offer}/visibility`;
      const data = { generation, stage, reason: 'CLIENT_RECEIPT_NO_WORK_ACCEPTANCE' };
      const headers = { 'Idempotency-Key': uuid() };
      return (await moment.during(core.request({ method: 'POST', url, data, headers, timeout: 10000 }))).data as Json;
    },
  };
}
