// @vitest-environment node
import { randomUUID } from 'node:crypto';
import { beforeAll, expect, test } from 'vitest';
import { demoBusinesses, demoPeople, demoPoints } from '../../core/demo';
import { imports } from '../../core/imports';
import { recorder } from '../../core/recorder';
import { service } from '../../core/testing';
import type { JsonObject } from '../base/json';
import type { HttpClient } from '../platform/http';
import { runtimeOver } from '../testing/runtime';
import { clientOf } from '../testing/server';
import type { LocalFile, RuntimeContext, TolvarRuntime, WriteMethod } from './runtime';

/**
 * One core serves all cases, so no case may count on an empty ledger; each compares the length
 * before and after.
 */
const core = service({ faults: true, answers: [...imports, ...recorder] });
/**
 * Set only after the table of cases has been built, so nothing but the body of a test may use it.
 */
let http: HttpClient;
beforeAll(async () => {
  http = clientOf(core.url(), (await core.person('owner')).token);
});

type Write = {
  path: string;
  body?: JsonObject;
  method?: WriteMethod;
  context?: RuntimeContext;
  file?: LocalFile;
  /**
   * How to send the write again once reconciling has found no original result. Without it,
   * `reconcile` alone has to settle the write, even one that never reached the server.
   */
  retry?: (runtime: TolvarRuntime) => Promise<unknown>;
};
const business = demoBusinesses.greens.id;
const [id, other] = [randomUUID(), randomUUID()];

const inBusiness = `/businesses/${business}`;

/** Writes of many families that can be read back, and one that can't. */
const writes: readonly Write[] = [
  { path: `${inBusiness}/sales`, body: { sale_id: id }, retry: runtime => runtime.retryOriginalSale(business) },
  { path: `${inBusiness}/staff/rules`, body: { record_id: id }, retry: runtime => runtime.retryOriginalStaff(business, id) },
  {
    path: `${inBusiness}/management/entries`,
    body: { entry_id: id },
    // The id has to be the one in the body above, as it names the write that is to be sent again.
    retry: runtime => runtime.retryOriginalManagement(business, id),
  },
  {
    path: `${inBusiness}/inventory/transfers`,
    body: { task_id: id },
    retry: runtime => runtime.retryOriginalWarehouse(business),
  },
  {
    path: `${inBusiness}/profile-drafts/${id}/draft`,
    method: 'PUT',
    retry: runtime => runtime.retryOriginalProfile(business, id),
  },
  {
    path: `${inBusiness}/market-participations/${id}/submit`,
    retry: runtime => runtime.retryOriginalPlacement(business, id),
  },
  {
    path: `${inBusiness}/market-place-requests/${id}/withdraw`,
    retry: runtime => runtime.retryOriginalPlace(business, id),
  },
  { path: `${inBusiness}/orders/${id}/payment-workspace/confirm`, retry: runtime => runtime.retryOriginalLifecycle() },
  { path: `${inBusiness}/labels/jobs/${id}/note` },
  {
    path: `${inBusiness}/imports`,
    body: { format: 'CSV', trading_point_id: demoPoints.greensFront.id, mapping: { name: 'name' }, defaults: {} },
    file: { uri: 'file:///list.csv', name: 'list.csv', type: 'text/csv' },
  },
  { path: `/protocol/seller-pickups/${id}/KARVO/${other}` },
  { path: `/assignments/${id}/pickup/prepare` },
  { path: `/karvo/tasks/${id}/sourcing/evidence` },
  { path: `/protocol/assignments/${id}/final` },
  { path: `/assignments/${id}/pickup/rendezvous/${other}`, body: { participant: 'KARVO' }, context: 'KARVO' },
  { path: `/orders/${id}/buyer-pickup/${other}`, context: 'BUYER' },
  { path: `/karvo/trusted/${id}/${other}`, context: 'BUYER' },
  { path: '/procurement-lists', body: { name: 'Monday' }, context: 'BUYER' },
];
/**
 * Stands in for reading a file from the device: the uri is never opened. The content is 11 bytes
 * long, 4 for 'name', 1 for the line break and 6 for 'Apples', and `bytes` has to match it.
 */
async function fileForm(texts: Readonly<Record<string, string>>, { name }: LocalFile) {
  const form = new FormData();
  for (const [field, text] of Object.entries(texts)) form.append(field, text);
  form.append('file', new Blob(['name\nApples']), name);
  return { form, bytes: 11 };
}

/**
 * Gives two cases for each write. With 'cut' the server has done nothing yet; with 'lose' it has
 * done the work and only the answer is missing.
 */
const lost = writes.flatMap(write => [
  { kind: 'cut', when: 'before the server got it', ...write },
  { kind: 'lose', when: 'before its answer arrived', ...write },
]);

test.each(lost)('a write counts once, though the connection broke $when: $path', async ({ kind, path, retry, ...write }) => {
  const { body = {}, method = 'POST', context = 'SELLER', file } = write;
  const runtime = runtimeOver(http, { actor: demoPeople.owner.id, context }, { fileForm });
  const effects = async () => ((await core.call('GET', '/ledger')).data as unknown as readonly unknown[]).length;
  const before = await effects();

  // Has to come before the write, and names the same method and path, so that it strikes this
  // write.
  await core.call('POST', '/faults', { kind, method, path });
  const pressed = file ? runtime.uploadFile(path, body, file) : runtime.mutate(path, body, method);
  // The person sees a failure in both cases and can't tell from it whether the write took effect.
  // That is why the intent must still be there as 'UNKNOWN'.
  await expect(pressed).rejects.toThrow();
  expect(await runtime.pending()).toMatchObject({ path, state: 'UNKNOWN' });
  // A write that was cut off has no result to read back, so reconciling refuses and the original
  // is sent again on purpose. After 'lose' the result exists, and reconciling is enough.
  if (kind === 'cut' && retry) {
    await expect(runtime.reconcile()).rejects.toThrow(/_ORIGINAL_RESULT_/);
    await retry(runtime);
  } else await runtime.reconcile();

  // Exactly one new effect: 0 would mean that the write was lost, and 2 that it was counted twice.
  expect([await runtime.pending(), (await effects()) - before]).toEqual([null, 1]);
});
