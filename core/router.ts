import type { Reach } from './world';

type Placeholder<Path> = Path extends `${string}{${infer Name}}${infer Rest}`
  ? (Name extends `...${infer Spread}` ? Spread : Name) | Placeholder<Rest>
  : never;

export type Body = Readonly<Record<string, unknown>>;

/** A request that somebody wants to send: where to, and what it says; or else what they look at. */
export type Deed = readonly [path: string, body: Body, method?: 'GET'];

/** What a request says. */
export type Message<Path extends string = string> = {
  readonly method: string;
  /** Below the address under which the route is served, as the app's operations name it. */
  readonly path: string;
  /** What stands in the places that the route's path holds in braces. */
  readonly at: Readonly<Record<Placeholder<Path>, string>>;
  readonly query: Readonly<Record<string, string | undefined>>;
  readonly body: Body;
  readonly headers: Readonly<Record<string, string | undefined>>;
};

export type Request<Path extends string = string> = Reach & Message<Path>;

/** An answer that isn't JSON. */
export class Content {
  constructor(
    readonly type: string,
    readonly bytes: Uint8Array,
  ) {}
}

/**
 * What requests may carry, in bytes: a route names the kind that it takes. Only a note is read from people without a
 * session. A file comes as a form, everything else as JSON.
 */
export const bodies = {
  note: 64_000,
  record: 256_000,
  /** 2 MiB as base64, with what goes along. */
  photo: 3_000_000,
  /** 14 million characters of base64, with what goes along. */
  document: 15_000_000,
  /** 10 MiB, with what goes along. */
  file: 10_600_000,
} as const;
export type BodyKind = keyof typeof bodies;

/** Answers with data, sent as JSON unless it is a `Content`, or throws a `Refusal`. */
type Answer<Asked> = (request: Asked) => unknown;

export type Route = {
  readonly method: string;
  readonly path: string;
  readonly pattern: RegExp;
  readonly takes: BodyKind;
  answer(request: Request): unknown;
};

/** A request that isn't granted. The app reads the code. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    code: string,
  ) {
    super(code);
  }
}

export const refuse = (status: number, code: string): never => {
  throw new Refusal(status, code);
};

/** The row of a table that a request names, if there is one. */
export const named = <Row>(rows: Readonly<Record<string, Row>>, name: unknown): Row | undefined =>
  typeof name === 'string' && Object.hasOwn(rows, name) ? rows[name] : undefined;

/** `{name}` stands for one segment of a path, `{...name}` for one or more. */
export const patternOf = (path: string): RegExp =>
  new RegExp(`^${path.replace(/\{(\.{3})?(\w+)\}/g, (_all, spans, name) => `(?<${name}>${spans ? '.+' : '[^/]+'})`)}$`);

export const route = <const Path extends string>(
  method: string,
  path: Path,
  answer: Answer<Request<Path>>,
  takes: BodyKind = 'note',
): Route => ({ method, path, pattern: patternOf(path), takes, answer });

/** The first route that fits, and what stands in its places. */
export function find<Known extends Pick<Route, 'method' | 'pattern'>>(routes: readonly Known[], method: string, path: string) {
  for (const known of routes) {
    const match = known.method === method ? known.pattern.exec(path) : null;
    if (match) return { known, at: placesOf(match) };
  }
  return undefined;
}

function placesOf({ groups }: RegExpExecArray): Record<string, string> {
  try {
    return Object.fromEntries(Object.entries(groups ?? {}).map(([name, text]) => [name, decodeURIComponent(text)]));
  } catch {
    return refuse(400, 'path_malformed');
  }
}
