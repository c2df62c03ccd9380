import type { Json, JsonObject } from '../base/json';
import type { LocalFile, PendingIntent, WriteMethod } from './intent';
import type { PersonProfileDraft, WorkApplicationDraft } from './profileDraft';
import type { RuntimeContext, RuntimeScope } from './scope';

export type { HttpAnswer, HttpClient, HttpRequest } from './http';
export type { LocalFile, PendingIntent, WriteMethod } from './intent';
export type { RuntimeContext, RuntimeScope } from './scope';

export type Query = Readonly<Record<string, string | number | boolean | null | undefined>>;

/** What a commerce search shows: the public market, or the seller's own points. */
export type Projection = 'BUYER_PUBLIC' | 'SELLER_OWN_ONLY';

export type CommerceChangeSubscription = {
  readonly projection: Projection;
  readonly actor: string;
  readonly generation: number;
  readonly country?: string;
  readonly city?: string;
  readonly business?: string;
};

export type OfferStage = 'DELIVERED' | 'SHOWN';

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
  reportExport(path: string, body: JsonObject): Promise<ArrayBuffer>;
  observeRendezvousPosition(path: string, body: JsonObject): Promise<Json>;
  /** Tells when a commerce search has to be read again; gives the operation that ends it. */
  observeCommerce(subscription: CommerceChangeSubscription, changed: () => void, denied: () => void): () => void;

  /** The stored write whose outcome isn't known yet; no other write is admitted while there is one. */
  pending(): Promise<PendingIntent | null>;
  mutate(path: string, body: Json, method?: WriteMethod): Promise<Json>;
  uploadFile(path: string, options: JsonObject, file: LocalFile): Promise<Json>;
  offerVisibility(kind: string, offer: string, generation: number, stage: OfferStage): Promise<Json>;

  /** Asks the server what became of the stored write, and gives its result when it took effect. */
  reconcile(): Promise<Json>;
  retryOriginalLifecycle(): Promise<Json>;
  retryOriginalSale(business: string): Promise<Json>;
  retryOriginalProfile(business: string, draft: string): Promise<Json>;
  retryOriginalPlace(business: string, request: string): Promise<Json>;
  retryOriginalPlacement(business: string, participation: string): Promise<Json>;
  retryOriginalManagement(business: string, entry: string): Promise<Json>;
  retryOriginalStaff(business: string, record: string): Promise<Json>;
  retryOriginalWarehouse(business: string): Promise<Json>;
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
