/*
 * Drives the client from businessDevReadProof against a core whose answer, scope and sign-in
 * generation are plain variables, and collects what reaches the sink. The client looks these up
 * through closures, before the core answers and again after it, so a test can change them while a
 * request is under way. Before each test they are set back and a new client is built, which also
 * starts its count of records afresh.
 */
import { beforeEach, expect, test } from 'vitest';
import { fail } from '../base/failure';
import type { HttpClient, HttpRequest } from '../platform/http';
import { businessDevReadProof } from './readProof';
import type { RuntimeScope } from './runtime';

const id = (digit: number) => `${digit}0000000-0000-4000-8000-000000000001`;
const request: HttpRequest = {
  method: 'GET',
  url: `/tolvar/businesses/${id(1)}/portions/${id(2)}/fulfillment`,
};
/**
 * The name must not reach the record at all, while the business_id, being no UUID, must arrive
 * there as null.
 */
const answer = {
  status: 200,
  headers: { 'x-request-id': id(3) },
  data: { id: id(2), status: 'READY', packages: [1, 2], buyer_name: 'Ann', business_id: 'no id' },
};

let scope: RuntimeScope;
let generation: number;
let respond: () => Promise<typeof answer>;
let records: Readonly<Record<string, unknown>>[];
let client: HttpClient;

const start = (enabled: () => boolean) => {
  client = businessDevReadProof(
    { request: () => respond() },
    enabled,
    () => scope,
    () => generation,
    record => records.push(record),
  );
};

beforeEach(() => {
  generation = 1;
  scope = { actor: id(4), authGeneration: 1, context: 'SELLER' };
  records = [];
  respond = async () => answer;
  start(() => true);
});

test("a seller's read of a portion is recorded without what it holds of people", async () => {
  expect(await client.request(request)).toBe(answer);
  expect(records).toEqual([
    {
      event: 'ZUNA_DEV_SELLER_READ',
      utc: expect.any(String),
      actor_id: id(4),
      auth_generation: 1,
      endpoint: `/api${request.url}`,
      http_status: 200,
      request_id: id(3),
      code: null,
      fulfillment_state: 'READY',
      portion_id: id(2),
      business_id: null,
      assignment_id: null,
      source_handoff_count: null,
      package_count: 2,
      no_token: true,
      no_mutation: true,
    },
  ]);
});

test('a refusal passes unchanged and is recorded by its code', async () => {
  const refused = Object.assign(new Error('refused'), { response: { status: 404, data: { detail: 'NOT_FOUND' } } });
  respond = async () => Promise.reject(refused);
  await expect(client.request(request)).rejects.toBe(refused);
  expect(records).toEqual([expect.objectContaining({ http_status: 404, code: 'NOT_FOUND', request_id: null })]);
  // A failure is recorded without data, so the portion's keys are absent rather than null.
  expect(records[0]).not.toHaveProperty('portion_id');
});

test('twenty records a session', async () => {
  for (let reads = 0; reads < 21; reads += 1) await client.request(request);
  expect(records.length).toBe(20);
  // The 21st read was answered but not recorded. A new generation sets the count back, and the
  // scope has to carry the same number, or the read would be left out as a mismatch.
  generation = 2;
  scope = { ...scope, authGeneration: 2 };
  await client.request(request);
  expect(records.length).toBe(21);
});

test.each<[string, HttpRequest, () => void]>([
  ['a write', { ...request, method: 'POST' }, () => undefined],
  ['another path', { ...request, url: `${request.url}/history` }, () => undefined],
  ['an answer to another actor', request, () => (scope = { ...scope, actor: id(5) })],
  ['an answer in another context', request, () => (scope = { ...scope, context: 'BUYER' })],
  ['an answer after another sign-in', request, () => (generation = 2)],
])('%s is not recorded', async (_case, sent, meanwhile) => {
  // The change falls after the request has noted its scope and generation and before its answer is
  // recorded, so the comparison at the end finds the difference.
  respond = async () => {
    meanwhile();
    return answer;
  };
  await client.request(sent);
  expect(records).toEqual([]);
});

test.each<[string, () => boolean]>([
  ['none', () => false],
  ['a forbidden one', () => fail('PRODUCTION_DEV_PROFILE_FORBIDDEN')],
])('a production build with %s of the development profiles records nothing', async (_case, enabled) => {
  // In the second case enabled throws while the record is being made; the client swallows that and
  // still returns the answer.
  start(enabled);
  expect(await client.request(request)).toBe(answer);
  expect(records).toEqual([]);
});
