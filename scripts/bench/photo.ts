/*
 * Follows a photo of 2 MB from its base64 text through hashing and storing to the moment its
 * request goes out. The runtime gets real files in a temporary folder, a store in memory for the
 * rest, and a core that answers at once and notes when it was asked. File writes, file reads and
 * digests each take a look at memory when they finish, so the peak is gathered along the way.
 */
import { randomBytes, randomUUID } from 'node:crypto';
import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { base64Bytes } from '../../src/base/bytes';
import { sha256OfBytes, sha256OfText } from '../../src/platform/crypto.web';
import { chunkedStorage } from '../../src/runtime/storage/chunkedStorage';
import { photoIntentStorage } from '../../src/runtime/storage/photoIntentStorage';
import { memoryStore } from '../../src/testing/memoryStore';
import { business, prefix, runtimeOver } from '../../src/testing/runtime';
import { memoryWatch } from './memory';
import { median, rounds, type Row } from './row';

const size = 2 * 1024 * 1024;
const path = `/businesses/${business}/offers/${randomUUID()}/primary-photo`;
const provenance = {
  capture_provenance: 'DEVICE_APP_CAMERA',
  app_capture: { source: 'CURRENT_APP_CAMERA', captured_at: new Date().toISOString() },
};

/** A photo of 2 MB on its way from the camera to the write that is stored before it leaves. */
export async function benchPhoto(): Promise<readonly Row[]> {
  const folder = await mkdtemp(join(tmpdir(), 'zuna-photo-'));
  const memory = memoryWatch();
  // Looks while the result is still held, so a text just read from a file is part of what is
  // counted.
  const looking = async <Result>(step: Promise<Result>) => {
    const result = await step;
    memory.look();
    return result;
  };
  const files = {
    write: (name: string, text: string) => looking(writeFile(join(folder, name), text)),
    read: (name: string) => looking(readFile(join(folder, name), 'utf8')),
    remove: (name: string) => rm(join(folder, name), { force: true }),
  };
  const digest = (text: string) => looking(sha256OfText(text));

  // When the latest request reached the core. The clock stops here, so storing before the send is
  // measured and what the runtime does with the answer is not.
  let left = 0;
  const core = {
    async request() {
      left = performance.now();
      return { data: null, status: 200, headers: {} };
    },
  };
  const storage = photoIntentStorage(chunkedStorage(memoryStore(), randomUUID, prefix), files, digest, randomUUID, prefix);
  const runtime = runtimeOver(core, {}, { storage });

  const times: number[] = [];
  const peaks: number[] = [];
  for (let round = 0; round < rounds; round += 1) {
    // Random bytes differ in each round, so no round can reuse the photo of another. The text has
    // about 2.8 million characters, four for every three bytes, and exists before the baseline is
    // taken: it isn't part of the growth.
    const content_base64 = randomBytes(size).toString('base64');
    memory.start();
    const began = performance.now();
    const sha256 = await looking(sha256OfBytes(base64Bytes(content_base64)));
    await runtime.mutate(path, { expected_revision: 1, reason: 'BENCH', content_base64, sha256, ...provenance });
    // Left was set during the mutation just awaited, so the difference belongs to this round.
    times.push(left - began);
    peaks.push(memory.grown());
  }
  // The folder goes with whatever the rounds left in it.
  await rm(folder, { recursive: true });
  return [
    ['a photo of 2 MB from the camera to its stored write', `${median(times).toFixed(0)} ms`],
    ['the memory that it takes at most on that way', `${(median(peaks) / 1e6).toFixed(0)} MB`],
  ];
}
