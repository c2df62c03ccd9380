/*
 * Measures what the runtime costs on top of the plain HTTP client, then how a stored write grows
 * with its size. The first part talks to a tiny local server that gives the same short answer to
 * everything, so differences come from the client side. The second needs no server: its core
 * answers at once. Both use the same timer, which mixes the steps at random and gives one median
 * for each, in the order they were passed.
 */
import { randomUUID } from 'node:crypto';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { memoryStore } from '../../src/testing/memoryStore';
import { actor, prefix, runtimeOver, storageOver } from '../../src/testing/runtime';
import { clientOf } from '../../src/testing/server';
import { median, type Row } from './row';

type Step = () => Promise<unknown>;

const ms = (time: number) => `${time.toFixed(2)} ms`;

/** The usual time of each step. They come in no order: whatever slows the machine, or a next step, slows them all. */
async function timesOf(rounds: number, ...steps: readonly Step[]): Promise<number[]> {
  const times = steps.map((): number[] => []);
  // Each step first runs unmeasured for a fifth of the rounds: 400 times for 2,000, 4 times for
  // 20.
  for (const step of steps) for (let warm = rounds / 5; warm > 0; warm -= 1) await step();
  // Goes on until the step drawn least often has its rounds. The others may have more by then,
  // which a median can bear.
  while (times.some(({ length }) => length < rounds)) {
    const index = Math.floor(Math.random() * steps.length);
    const began = performance.now();
    await steps[index]!();
    times[index]!.push(performance.now() - began);
  }
  return times.map(median);
}

/**
 * The extra time as a share of the base: 2.09 ms over 2.00 ms gives 4.5 %. A negative result means
 * that the step was faster than its base.
 */
const more = (time: number, base: number) => `${((100 * (time - base)) / base).toFixed(1)} %`;

/** What the runtime adds to the HTTP client, and how a stored write grows with its size. */
export async function benchRuntime(): Promise<readonly Row[]> {
  const server = createServer((incoming, outgoing) => {
    // The body is read and dropped, and the answer waits for its end, so a write is received in
    // full before it is answered.
    incoming.resume().on('end', () => {
      outgoing.setHeader('content-type', 'application/json');
      outgoing.end('{"items":[]}');
    });
  });
  // Port 0 lets the system choose a free one, so the address can be read only after listening has
  // begun.
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
  const site = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;

  const core = clientOf(site, '');
  const storage = storageOver(memoryStore());
  const runtime = runtimeOver(core, {}, { storage });

  const sale = { sale_id: randomUUID(), lines: [{ sku: randomUUID(), quantity: '2.5' }] };
  const url = '/tolvar/sales';
  const key = `${prefix}_${actor}_pending`;
  const text = JSON.stringify({ key: randomUUID(), path: '/sales', body: sale, scope: { actor, context: 'SELLER' } });
  // Posts the same sale with a new key each time, without the runtime. The stored write below
  // wraps it in storage calls.
  const bareWrite = () => core.request({ method: 'POST', url, data: sale, headers: { 'Idempotency-Key': randomUUID() } });
  const [bareRead, read, storedWrite, write] = await timesOf(
    2000,
    () => core.request({ method: 'GET', url }),
    () => runtime.read('/sales'),
    async () => {
      // The base for a write does the storing by hand: read and store the entry, send, then read
      // and remove it. What the runtime adds is then measured without the price of storage itself.
      await storage.get(key);
      await storage.set(key, text);
      await bareWrite();
      await storage.get(key);
      await storage.remove(key);
    },
    () => runtime.mutate('/sales', sale),
  );
  server.close();
  // Connections that the client keeps open for reuse could otherwise hold the server, and with it
  // the process.
  server.closeAllConnections();

  // No network is involved here, so the times grow only with what the runtime does to the content.
  const answered = runtimeOver({ request: async () => ({ data: null, status: 200, headers: {} }) });
  const sizes = [1, 10, 100, 1000, 10000];
  const bySize = await timesOf(
    20,
    ...sizes.map(size => () => answered.mutate('/onboarding/evidence', { content_base64: 'A'.repeat(size * 1000) })),
  );

  return [
    ['a read through the runtime, over the bare client', `${more(read!, bareRead!)} of ${ms(bareRead!)}`, 'under 5 %'],
    ['a write, over the bare client with the same storing', `${more(write!, storedWrite!)} of ${ms(storedWrite!)}`, 'under 10 %'],
    ...sizes.map((size, index): Row => [`a stored write of ${size} kB`, ms(bySize[index]!)]),
  ];
}
