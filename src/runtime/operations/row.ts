import type { Json, JsonObject } from '../../base/json';
import type { Schema } from '../../base/schema';
import type { Query, TolvarRuntime } from '../runtime';

/** The names that paths hold in braces, each as the argument that it becomes. */
type Named = {
  // People and their work
  member: [member: string]; membership: [membership: string]; runner: [runner: string]; courier: [courier: string];
  offer: [offer: string]; assignment: [assignment: string]; task: [task: string]; work: [work: string];
  candidate: [candidate: string]; shift: [shift: string]; rule: [rule: string]; accrual: [accrual: string];
  record: [record: string]; application: [application: string];
  // Businesses and places
  business: [business: string]; point: [point: string]; venue: [venue: string]; market: [market: string];
  facility: [facility: string]; location: [location: string];
  participation: [participation: string]; request: [request: string]; draft: [draft: string];
  // Goods
  sku: [sku: string]; transfer: [transfer: string]; count: [count: string]; code: [code: string];
  job: [job: string]; row: [row: number]; template: [template: string]; observation: [observation: string]; list: [list: string];
  // Orders
  order: [order: string]; portion: [portion: string]; group: [group: string]; basket: [basket: string];
  line: [line: string]; slot: [slot: string]; sale: [sale: string]; challenge: [challenge: string];
  case: [caseId: string]; refusal: [refusal: string]; cancellation: [cancellation: string];
  source: [source: string]; subject: [subject: string]; evidence: [evidence: string];
  // Words from the callers' own lists
  action: [action: string]; decision: [decision: string]; kind: [kind: string]; step: [step: string];
  stage: [stage: string]; purpose: [purpose: string]; role: [role: string]; party: [party: string];
  participant: [participant: string];
  // Where a reading stands
  generation: [generation?: number | null]; after: [after?: string | null];
};

type Argument<Name> = Name extends keyof Named
  ? Named[Name]
  : Name extends `...${infer Spread extends keyof Named}`
    ? Named[Spread]
    : Name extends `${infer Optional extends keyof Named}?`
      ? Partial<Named[Optional]>
      : [misspelt: never];

type PathArguments<Path> = Path extends `${string}{${infer Name}}${infer Rest}`
  ? [...Argument<Name>, ...PathArguments<Rest>]
  : [];

/** What each kind of operation takes after the arguments of its path. */
type Last = {
  get: [];
  getWithQuery: [query?: Query];
  ask: [body: JsonObject];
  post: [body: JsonObject];
  put: [body: JsonObject];
};

/**
 * An operation as a fact. The path declares the arguments: `{offer}` is one, `{...action}` one that may span
 * segments, `{generation?}` in the query one that is left out when it is empty or 0.
 */
export type Row<Kind extends keyof Last = keyof Last, Path extends string = string, Value = unknown> = {
  readonly kind: Kind;
  readonly path: Path;
  /** What the app reads of the answer. */
  readonly answer?: Schema<Value>;
  /** The query of a caller that gives none; one that is given replaces it whole. */
  readonly query?: Query;
};

export type RowArguments<Given> =
  Given extends Row<infer Kind, infer Path> ? [...PathArguments<Path>, ...Last[Kind]] : never;

/** An operation with logic of its own. `now` is the monotonic clock. */
export type Own = (runtime: TolvarRuntime, now: () => number) => (...given: never[]) => unknown;

/** The operations of one part of the marketplace, by name. */
export type Operations = Readonly<Record<string, Row | Own>>;

const row =
  <Kind extends keyof Last>(kind: Kind) =>
  <const Path extends string, Value = Json>(path: Path, answer?: Schema<Value>): Row<Kind, Path, Value> => ({ kind, path, answer });

export const get = row('get');
/** A POST that only reads. */
export const ask = row('ask');
export const post = row('post');
export const put = row('put');

type WithQuery<Path extends string, Value = Json> = Row<'getWithQuery', Path, Value>;
export function getWithQuery<const Path extends string, Value>(
  path: Path,
  answer: Schema<Value>,
  query?: Query,
): WithQuery<Path, Value>;
export function getWithQuery<const Path extends string>(path: Path, query?: Query): WithQuery<Path>;
export function getWithQuery(path: string, given: Schema<unknown> | Query = {}, more: Query = {}): WithQuery<string, unknown> {
  const [answer, query] = typeof given === 'function' ? [given, more] : [undefined, given];
  return { kind: 'getWithQuery', path, answer, query };
}

const segment = (value: unknown): string => encodeURIComponent(String(value));

/** A path with its arguments encoded: at`/markets/${market}`. */
export const at = (texts: TemplateStringsArray, ...segments: readonly string[]): string =>
  String.raw({ raw: texts }, ...segments.map(segment));

/** The path and the query of a row with the arguments in their places, and the last argument when one is left. */
export function address(row: string, given: readonly unknown[]) {
  const left = [...given];
  const [path = '', fixed = ''] = row.split(/\?(.*)/);
  const filled = path.replace(/\{(\.{3})?\w+\}/g, (_name, spans: string | undefined) =>
    spans ? String(left.shift()).split('/').map(segment).join('/') : segment(left.shift()),
  );
  const query: Record<string, Query[string]> = {};
  for (const [, key, constant, optional] of fixed.matchAll(/(\w+)=(?:(\w+)|\{\w+(\??)\})/g)) {
    const value = constant ?? (left.shift() as Query[string]);
    if (!optional || value) query[key!] = value;
  }
  return { path: filled, query, last: left[0] };
}
