import type { Json, JsonObject } from '../base/json';
import { as, json } from '../base/schema';
import { usable } from './answers';
import { codes, labels, office, storage, warehouse } from './operations/backOffice';
import { business } from './operations/business';
import { buyer } from './operations/buyer';
import { courier } from './operations/courier';
import { markets } from './operations/markets';
import { originals } from './operations/originals';
import { person } from './operations/person';
import { pickups } from './operations/pickups';
import { recovery } from './operations/recovery';
import { address, type Own, type Row, type RowArguments } from './operations/row';
import { runner } from './operations/runner';
import { selling } from './operations/selling';
import type { Query, TolvarRuntime } from './runtime';

export const tables = [
  business,
  selling,
  warehouse,
  storage,
  office,
  codes,
  labels,
  person,
  markets,
  pickups,
  recovery,
  buyer,
  courier,
  runner,
  originals,
] as const;

type Together<Tables> = Tables extends readonly [infer First, ...infer Others] ? First & Together<Others> : unknown;
export const operations: Together<typeof tables> = Object.assign({}, ...tables);

/** What a row gives. A write has taken effect even when its answer can't be used: then it gives nothing. */
type Given<Kind, Value> = Json extends Value ? Json : Kind extends 'post' | 'put' ? Value | undefined : Value;

type Call<Operation> =
  Operation extends Row<infer Kind, string, infer Value>
    ? (...given: RowArguments<Operation>) => Promise<Given<Kind, Value>>
    : Operation extends (...given: never[]) => (...given: infer Given) => infer Result
      ? (...given: Given) => Result
      : never;

/** Every request that a screen makes to the marketplace, by name. */
export type TolvarAPI = { readonly [Name in keyof typeof operations]: Call<(typeof operations)[Name]> };

/** Sends what a row says, with the arguments in the places that its path names. */
function send(runtime: TolvarRuntime, row: Row, given: readonly unknown[]): Promise<Json> {
  const { path, query, last } = address(row.path, given);
  const body = last as JsonObject;
  switch (row.kind) {
    case 'get':
      return runtime.read(path, query);
    case 'getWithQuery':
      return runtime.read(path, { ...query, ...((last as Query | undefined) ?? row.query) });
    case 'ask':
      return runtime.query(path, body);
    case 'post':
      return runtime.mutate(path, body);
    case 'put':
      return runtime.mutate(path, body, 'PUT');
  }
}

async function perform(runtime: TolvarRuntime, row: Row, given: readonly unknown[]): Promise<unknown> {
  const { kind, answer: schema = json } = row;
  const answer = await send(runtime, row, given);
  return kind === 'post' || kind === 'put' ? as(schema, answer) : usable(schema, answer);
}

/** `now` is the monotonic clock. */
export function createTolvarAPI(runtime: TolvarRuntime, now: () => number): TolvarAPI {
  const calls = Object.entries<Row | Own>(operations).map(([name, operation]) => [
    name,
    typeof operation === 'function'
      ? operation(runtime, now)
      : (...given: readonly unknown[]) => perform(runtime, operation, given),
  ]);
  return Object.fromEntries(calls) as TolvarAPI;
}
