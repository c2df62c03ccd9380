import { fail } from '../base/failure';
import type { Json, JsonObject } from '../base/json';
import { together } from '../base/together';
import type { MakeFileForm } from '../platform/fileForm';
import type { HttpClient, Query } from '../platform/http';
import type { TextStore } from '../platform/secureStore';
import { type CommerceChangeSubscription, createCommerceChanges } from './commerceChanges';
import { createDrafts, draftsOf } from './drafts';
import type { LocalFile, PendingIntent, WriteMethod } from './intent';
import { copiesOf, createLastKnown, type Projection } from './lastKnown';
import { createOriginals } from './originals';
import { createPresence } from './presence';
import type { PersonProfileDraft, WorkApplicationDraft } from './profileDraft';
import { createReads } from './reads';
import type { ReadSink } from './readTrace';
import type { RuntimeContext, RuntimeScope } from './scope';
import { createShelf } from './shelf';
import { createWrites, type OfferStage } from './writes';

export type { CommerceChangeSubscription } from './commerceChanges';
export type { Query } from '../platform/http';
export type { LocalFile, PendingIntent, WriteMethod } from './intent';
export type { RuntimeContext, RuntimeScope } from './scope';
export type { OfferStage } from './writes';

/** What a screen reopens in a context. */
export type ContextReference = JsonObject & { readonly context: RuntimeContext };

/**
 * Through this passes every read and write of the marketplace. Paths are relative to "/tolvar". An answer that arrives
 * after the person, the sign-in or the foreground changed is refused as "TOLVAR_RESPONSE_STALE".
 */
export type TolvarRuntime = {
  enter(scope: RuntimeScope): void;
  leave(): void;
  foreground(visible: boolean): void;
  current(): RuntimeScope | null;
  /** Forgets the scope, and what was kept of it on this device: copies and drafts, never the stored write. */
  logout(): Promise<void>;

  read(path: string, query?: Query): Promise<Json>;
  /** A POST that only reads. */
  query(path: string, body: Json, query?: Query): Promise<Json>;
  /** As `query`, but without a connection the last known answer of the same search is given. */
  queryLastKnown(path: string, search: JsonObject, projection: Projection): Promise<Json>;
  labelPDF(path: string): Promise<ArrayBuffer>;
  reportExport(path: string, body: JsonObject, language?: string): Promise<ArrayBuffer>;
  observeRendezvousPosition(path: string, body: JsonObject): Promise<Json>;
  /** Tells when a commerce search has to be read again, and when nothing is heard of it; gives the operation that ends it. */
  observeCommerce(subscription: CommerceChangeSubscription, changed: () => void, denied: () => void, silent?: () => void): () => void;

  /** The stored write whose outcome isn't known yet; no other write is admitted while there is one. */
  pending(): Promise<PendingIntent | null>;
  mutate(path: string, body: Json, method?: WriteMethod): Promise<Json>;
  uploadFile(path: string, options: JsonObject, file: LocalFile): Promise<Json>;
  offerVisibility(kind: string, offer: string, generation: number, stage: OfferStage): Promise<Json>;

  /**
   * Asks the server what became of the stored write, and gives its result when it took effect. One that the server
   * never got may wait for its person's word, `again`, before it is sent once more.
   */
  reconcile(again?: boolean): Promise<Json>;
  retryOriginalLifecycle(): Promise<Json>;
  retryOriginalSale(business: string): Promise<Json>;
  retryOriginalProfile(business: string, draft: string): Promise<Json>;
  retryOriginalPlace(business: string, request: string): Promise<Json>;
  retryOriginalPlacement(business: string, participation: string): Promise<Json>;
  retryOriginalManagement(business: string, entry: string): Promise<Json>;
  retryOriginalStaff(business: string, record: string): Promise<Json>;
  retryOriginalWarehouse(business: string): Promise<Json>;
  /**
   * Gives up a write of which nothing more can be learnt, once `reconcile` has failed for that reason twice. It may
   * have taken effect, or not.
   */
  giveUp(): Promise<void>;
  /** Ends the wait for a write that the server proved absent, without sending it again. */
  closeProvedAbsentLifecycle(): Promise<Json>;
  closeProvedAbsentPilot(path: string, method: WriteMethod): Promise<Json>;

  saveBuyerProfileDraft(draft: unknown): Promise<void>;
  loadBuyerProfileDraft(): Promise<PersonProfileDraft | null>;
  clearBuyerProfileDraft(): Promise<void>;
  resumeBuyerProfileSave(key: string, retry?: boolean): Promise<Json>;
  saveBusinessProfileDraft(draft: unknown): Promise<void>;
  loadBusinessProfileDraft(): Promise<PersonProfileDraft | null>;
  clearBusinessProfileDraft(): Promise<void>;
  resumeBusinessProfileSave(key: string, retry?: boolean): Promise<Json>;
  saveWorkProfileDraft(draft: unknown): Promise<void>;
  loadWorkProfileDraft(): Promise<PersonProfileDraft | null>;
  clearWorkProfileDraft(): Promise<void>;
  resumeWorkProfileSave(key: string, retry?: boolean): Promise<Json>;
  saveWorkApplicationDraft(draft: unknown): Promise<void>;
  loadWorkApplicationDraft(): Promise<WorkApplicationDraft | null>;
  clearWorkApplicationDraft(): Promise<void>;

  remember(reference: ContextReference): Promise<void>;
  restore(context: RuntimeContext): Promise<ContextReference | null>;
};

/** What the runtime stands on. */
export type RuntimeParts = {
  readonly core: HttpClient;
  readonly storage: TextStore;
  /** With this begin the keys of everything that the runtime keeps. */
  readonly prefix: string;
  readonly authGeneration: () => number;
  readonly uuid: () => string;
  readonly fileForm: MakeFileForm;
  /** Awaited once a write has taken effect, before it is forgotten. */
  readonly recorded?: (write: PendingIntent, result: Json) => Promise<unknown>;
  readonly diagnostic?: ReadSink;
};

export function createTolvarRuntime(parts: RuntimeParts): TolvarRuntime {
  const { core, storage, prefix, authGeneration, uuid, fileForm, recorded = async () => undefined, diagnostic } = parts;
  const presence = createPresence(authGeneration);
  const shelf = createShelf(storage, prefix);
  const reads = createReads(core, presence, diagnostic);
  const writes = createWrites(core, presence, reads, shelf, uuid, fileForm, recorded);
  const { buyerProfile, businessProfile, workProfile, workApplication } = createDrafts(presence, shelf);

  const inContext = (context: RuntimeContext) => {
    const moment = presence.guard();
    return moment.scope.context === context ? moment : fail('TOLVAR_REFERENCE_CONTEXT_REQUIRED');
  };

  /** Deletes what was kept for somebody: copies and drafts. */
  async function forget(scope: RuntimeScope | null): Promise<void> {
    if (!scope) return;
    const left = [...copiesOf('BUYER_PUBLIC'), ...copiesOf('SELLER_OWN_ONLY'), ...draftsOf(scope.context)];
    const remove = (name: string) => shelf.remove(name, scope);
    // Nobody comes back for what stays, so a store that fails once is asked again.
    await shelf.inTurn(() => together(left.map(name => remove(name).catch(() => remove(name)))));
  }

  return {
    enter(scope) {
      const last = presence.current();
      // Who signs in anew goes on where their session has ended, and finds nothing of anybody else.
      if (last && last.actor !== scope.actor) forget(last).catch(() => undefined);
      presence.enter(scope);
    },
    leave: presence.leave,
    foreground: presence.foreground,
    current: presence.current,
    logout: () => forget(presence.forget()),

    ...reads,
    queryLastKnown: createLastKnown(presence, reads.query, shelf),
    observeCommerce: createCommerceChanges(presence, reads, shelf),

    async pending() {
      const write = await writes.pending();
      return write?.scope && writes.isSending(write.scope) ? { ...write, isUnderWay: true } : write;
    },
    mutate: writes.mutate,
    uploadFile: writes.uploadFile,
    offerVisibility: writes.offerVisibility,
    ...createOriginals(presence, reads, writes, shelf),

    saveBuyerProfileDraft: buyerProfile.save,
    loadBuyerProfileDraft: buyerProfile.load,
    clearBuyerProfileDraft: buyerProfile.clear,
    saveBusinessProfileDraft: businessProfile.save,
    loadBusinessProfileDraft: businessProfile.load,
    clearBusinessProfileDraft: businessProfile.clear,
    saveWorkProfileDraft: workProfile.save,
    loadWorkProfileDraft: workProfile.load,
    clearWorkProfileDraft: workProfile.clear,
    saveWorkApplicationDraft: workApplication.save,
    loadWorkApplicationDraft: workApplication.load,
    clearWorkApplicationDraft: workApplication.clear,

    async remember(reference) {
      const moment = inContext(reference.context);
      await moment.during(shelf.set(`reference_${reference.context}`, moment.scope, JSON.stringify(reference)));
    },
    async restore(context) {
      const moment = inContext(context);
      const text = await moment.during(shelf.get(`reference_${context}`, moment.scope));
      return text === null ? null : (JSON.parse(text) as ContextReference);
    },
  };
}
