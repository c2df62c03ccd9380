import { createHash, randomUUID } from 'node:crypto';
import type { JsonObject } from '../base/json';
import type { MakeFileForm } from '../platform/fileForm';
import type { HttpClient } from '../platform/http';
import type { TextStore } from '../platform/secureStore';
import type { ReadSink } from '../runtime/readTrace';
import {
  createTolvarRuntime,
  type PendingIntent,
  type RuntimeContext,
  type RuntimeParts,
  type RuntimeScope,
} from '../runtime/runtime';
import { chunkedStorage } from '../runtime/storage/chunkedStorage';
import { photoIntentStorage } from '../runtime/storage/photoIntentStorage';
import { memoryFiles, memoryStore } from './memoryStore';
import { fakeServer } from './server';

export const actor = 'a0000000-0000-4000-8000-000000000001';
export const business = 'b0000000-0000-4000-8000-000000000001';
export const prefix = 'zuna_production_business_tolvar';
const sha256 = async (text: string) => createHash('sha256').update(text).digest('hex');

/** What the runtime keeps its records in, over a store in memory. */
export const storageOver = (store: TextStore): TextStore =>
  photoIntentStorage(chunkedStorage(store, randomUUID, prefix), memoryFiles(store), sha256, randomUUID, prefix);

/** The runtime while a person acts, on a phone that has stored nothing unless its parts say otherwise. */
export function runtimeOver(core: HttpClient, scope: Partial<RuntimeScope> = {}, parts: Partial<RuntimeParts> = {}) {
  const runtime = createTolvarRuntime({
    core,
    storage: storageOver(memoryStore()),
    prefix,
    authGeneration: () => 1,
    uuid: randomUUID,
    fileForm: async () => undefined,
    ...parts,
  });
  runtime.enter({ actor, authGeneration: 1, context: 'SELLER', ...scope });
  return runtime;
}

/** Where the runtime keeps a record of the actor's. */
const keyOf = (name: string) => `${prefix}_${actor}_${name}`;

/**
 * A phone with the marketplace's runtime on it. `server.answer` may be replaced at any time; `restart` starts the app
 * again over what the phone had stored.
 */
export function phone(context: RuntimeContext = 'SELLER', diagnostic?: ReadSink) {
  const store = memoryStore();
  const storage = storageOver(store);
  const account = { generation: 1 };
  const files = new Map<string, number>();
  const answers: { answer: Parameters<typeof fakeServer>[0] } = { answer: () => ({ data: {} }) };
  const server = Object.assign(answers, fakeServer(request => answers.answer(request)));

  const fileForm: MakeFileForm = async (texts, file) => {
    const bytes = files.get(file.uri);
    if (bytes === undefined) return undefined;
    const form = new FormData();
    for (const [name, text] of Object.entries({ ...texts, file: file.name })) form.append(name, text);
    return { form, bytes };
  };
  const start = () => {
    const parts = { storage, authGeneration: () => account.generation, fileForm, diagnostic };
    return runtimeOver(server.http, { authGeneration: account.generation, context }, parts);
  };

  return {
    store,
    account,
    files,
    server,
    runtime: start(),
    restart: start,
    /** The stored write as it lies on the phone. */
    async stored(): Promise<PendingIntent | null> {
      const text = await storage.get(keyOf('pending'));
      return text === null ? null : JSON.parse(text);
    },
    put: (name: string, value: JsonObject) => storage.set(keyOf(name), JSON.stringify(value)),
    text: (name: string) => storage.get(keyOf(name)),
  };
}
