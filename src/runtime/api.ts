import type { Json, JsonObject } from '../base/json';
import type { Answer } from './answers';
import { codes, office, warehouse } from './operations/backOffice';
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

export const operations = {
  ...business,
  ...selling,
  ...warehouse,
  ...office,
  ...codes,
  ...person,
  ...markets,
  ...pickups,
  ...recovery,
  ...buyer,
  ...courier,
  ...runner,
  ...originals,
};

/** Where an operation only says that it answers JSON, the answer is the one written for its name. */
type Named<Name, Result> =
  Result extends Promise<infer Value> ? Promise<Json extends Value ? Answer<Name> : Value> : Result;

type Call<Name, Operation> = Operation extends Row
  ? (...given: RowArguments<Operation>) => Promise<Answer<Name>>
  : Operation extends (...given: never[]) => (...given: infer Given) => infer Result
    ? (...given: Given) => Named<Name, Result>
    : never;

/** Every request that a screen makes to the marketplace, by name. */
export type TolvarAPI = { readonly [Name in keyof typeof operations]: Call<Name, (typeof operations)[Name]> };

/** Sends what a row says, with the arguments in the places that its path names. */
function perform(runtime: TolvarRuntime, row: Row, given: readonly unknown[]): Promise<Json> {
  const { path, query, last } = address(row.path, given);
  const body = last as JsonObject;
  switch (row.kind) {
    case 'get':
      return runtime.read(path, query);
    case 'list':
      return runtime.read(path, { ...query, ...((last as Query | undefined) ?? row.query) });
    case 'ask':
      return runtime.query(path, body);
    case 'post':
      return runtime.mutate(path, body);
    case 'put':
      return runtime.mutate(path, body, 'PUT');
  }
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
