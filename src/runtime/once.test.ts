// @vitest-environment node
import { randomUUID } from 'node:crypto';
import axios from 'axios';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { demoBusinesses, demoPeople } from '../../core/demo';
import { startCore } from '../../core/service';
import type { JsonObject } from '../base/json';
import { memoryStore } from '../testing/memoryStore';
import { prefix, storageOver } from '../testing/runtime';
import { createTolvarRuntime, type TolvarRuntime } from './runtime';

let core: Awaited<ReturnType<typeof startCore>>;
const http = axios.create();
beforeAll(async () => {
  core = await startCore({ port: 0, faults: true });
  http.defaults.baseURL = `${core.url}/api`;
  const { phone, password } = demoPeople.owner;
  const installation = { installation_id: randomUUID(), app_package: 'com.velmorix.business' };
  const signIn = await http.post('/auth/mobile/login', { ...installation, phone, password, identity_role: 'passenger' });
  http.defaults.headers.common['Authorization'] = `Bearer ${signIn.data.access_token}`;
});
afterAll(() => core.close());

type Write = { path: string; body: JsonObject; retry?: (runtime: TolvarRuntime) => Promise<unknown> };
const business = demoBusinesses.greens.id;
const id = randomUUID();

const inBusiness = `/businesses/${business}`;

const writes: readonly Write[] = [
  { path: `${inBusiness}/sales`, body: { sale_id: id }, retry: runtime => runtime.retryOriginalSale(business) },
  { path: `${inBusiness}/staff/rules`, body: { record_id: id }, retry: runtime => runtime.retryOriginalStaff(business, id) },
  {
    path: `${inBusiness}/inventory/transfers`,
    body: { task_id: id },
    retry: runtime => runtime.retryOriginalWarehouse(business),
  },
  {
    path: `${inBusiness}/orders/${id}/payment-workspace/confirm`,
    body: {},
    retry: runtime => runtime.retryOriginalLifecycle(),
  },
  { path: `${inBusiness}/labels/jobs`, body: { copies: 1 } },
  { path: `${inBusiness}/codes`, body: { value: '4870001112223' } },
];
const lost = writes.flatMap(write => [
  { kind: 'cut', when: 'before the server got it', ...write },
  { kind: 'lose', when: 'before its answer arrived', ...write },
]);

test.each(lost)('a write counts once, though the connection broke $when: $path', async ({ kind, path, body, retry }) => {
  const runtime = createTolvarRuntime({
    core: http,
    storage: storageOver(memoryStore()),
    prefix,
    authGeneration: () => 1,
    uuid: randomUUID,
    fileForm: async () => undefined,
  });
  runtime.enter({ actor: demoPeople.owner.id, authGeneration: 1, context: 'SELLER' });
  const effects = async () => (await http.get<readonly unknown[]>(`${core.url}/ledger`)).data.length;
  const before = await effects();

  await http.post(`${core.url}/faults`, { kind, method: 'POST', path });
  await expect(runtime.mutate(path, body)).rejects.toThrow();
  expect(await runtime.pending()).toMatchObject({ path, state: 'UNKNOWN' });
  if (kind === 'cut' && retry) {
    await expect(runtime.reconcile()).rejects.toThrow(/_ORIGINAL_RESULT_/);
    await retry(runtime);
  } else await runtime.reconcile();

  expect([await runtime.pending(), (await effects()) - before]).toEqual([null, 1]);
});
