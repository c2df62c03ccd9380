import { isObject, type Json } from './json';

/**
 * What a record has to hold, as the check and the type in one. It looks at what the app reads and no more: fields that
 * it doesn't name pass.
 *
 *     export const Shift = record({ id: text, opened_at: text, note: maybe(text) });
 *     export type Shift = Of<typeof Shift>;
 *
 * Called with a value, it tells where the first fault is, as ".lines[2].quantity", or nothing.
 */
export type Schema<Value> = {
  (value: unknown): string | undefined;
  /** A value that fits, with its parts as `take` gives them: those that it names, or, when it is `whole`, all others too. */
  parts?(value: Value, take: Take, whole: boolean): Value;
  /** Whether something that can't be read may be left out of a value that fits. */
  readonly sifts?: boolean;
  /** Only the type has it. */
  readonly of?: readonly [Value];
};

type Take = <Part>(schema: Schema<Part>, part: Part) => Part;

export type Of<Given extends Schema<unknown>> = NonNullable<Given['of']>[0];

/** The value as what it should be, or nothing when it isn't that. */
export const as = <Value>(schema: Schema<Value>, value: unknown): Value | undefined =>
  schema(value) === undefined ? readable(schema, value as Value) : undefined;

/** What a schema names of a value that fits it, and nothing else. */
export const known: Take = (schema, value) => (schema.parts ? schema.parts(value, known, false) : value);

/** A value that fits, without what can't be read in it: an `eachOf` and a `loose` let that pass. */
export const readable: Take = (schema, value) => (schema.sifts ? schema.parts!(value, readable, true) : value);

/** One that is made of others leaves out only what they do. */
export const withParts = <Value>(
  schema: Schema<Value>,
  parts: NonNullable<Schema<Value>['parts']>,
  others?: readonly Schema<unknown>[],
): Schema<Value> => Object.assign(schema, { parts, sifts: others?.some(({ sifts }) => sifts) ?? true });

/** A value for which this holds. */
export const when =
  <Value>(holds: (value: unknown) => boolean): Schema<Value> =>
  value =>
    holds(value) ? undefined : '';

export const text = when<string>(value => typeof value === 'string');
export const number = when<number>(value => typeof value === 'number');
/** A number without a fraction. */
export const whole = when<number>(Number.isInteger);
export const flag = when<boolean>(value => typeof value === 'boolean');
/** Absent or null: tells a record from another one that has the field. */
export const nothing = when<null | undefined>(value => value === undefined || value === null);
/** What is only passed on. */
export const json = when<Json>(() => true);

/** One of a few words. For words of which the server may get more, take `text`. */
export const oneOf = <const Word extends string>(...words: readonly Word[]) =>
  when<Word>(value => words.includes(value as Word));

/** Absent or null, or else as it should be. */
export const maybe = <Value>(schema: Schema<Value>): Schema<Value | null | undefined> =>
  withParts(
    value => (value === undefined || value === null ? undefined : schema(value)),
    (value, take) => (value === undefined || value === null ? value : take(schema, value)),
    [schema],
  );

/** As it should be, or else absent, whatever is there: for what a record can do without. */
export const loose = <Value>(schema: Schema<Value>): Schema<Value | null | undefined> =>
  withParts(
    () => undefined,
    (value, take) => (schema(value) === undefined ? take(schema, value as Value) : undefined),
  );

export const either = <One, Other>(one: Schema<One>, other: Schema<Other>): Schema<One | Other> =>
  withParts(
    value => (one(value) === undefined ? undefined : other(value)),
    (value, take) => (one(value) === undefined ? take(one, value as One) : take(other, value as Other)),
    [one, other],
  );

export const listOf = <Value>(schema: Schema<Value>): Schema<readonly Value[]> =>
  withParts(
    value => {
      if (!Array.isArray(value)) return '';
      for (let at = 0; at < value.length; at += 1) {
        const fault = schema(value[at]);
        if (fault !== undefined) return `[${at}]${fault}`;
      }
      return undefined;
    },
    (values, take) => values.map(value => take(schema, value)),
    [schema],
  );

/** Records that stand each for itself: one that can't be read is left out, unless none of them can. */
export const eachOf = <Row>(schema: Schema<Row>): Schema<readonly Row[]> => {
  const fits = (row: unknown) => schema(row) === undefined;
  const all = listOf(schema);
  return withParts(
    value => (Array.isArray(value) && value.some(fits) ? undefined : all(value)),
    (rows, take) => rows.filter(fits).map(row => take(schema, row)),
  );
};

/** Values under names that the server chooses. */
export const mapOf = <Value>(schema: Schema<Value>): Schema<Readonly<Record<string, Value>>> =>
  withParts(
    value => (isObject(value) ? faultIn(value, Object.keys(value), () => schema) : ''),
    (values, take) => Object.fromEntries(Object.entries(values).map(([name, value]) => [name, take(schema, value)])),
    [schema],
  );

/** Texts under names that the server chooses. What isn't told has none. */
export const texts = withParts<Readonly<Record<string, string>>>(
  when(isObject),
  value => Object.fromEntries(Object.entries(value).filter(([, each]) => typeof each === 'string')),
);

type Fields = Readonly<Record<string, Schema<unknown>>>;
type Optional<Given extends Fields> = { [Name in keyof Given]: undefined extends Of<Given[Name]> ? Name : never }[keyof Given];
type Shape<Given extends Fields> = { readonly [Name in Exclude<keyof Given, Optional<Given>>]: Of<Given[Name]> } & {
  readonly [Name in Optional<Given>]?: Of<Given[Name]>;
};

export const record = <const Given extends Fields>(fields: Given): Schema<Shape<Given>> => {
  const names = Object.keys(fields);
  return withParts<Shape<Given>>(
    value => (isObject(value) ? faultIn(value, names, name => fields[name]!) : ''),
    (value, take, whole) => {
      const all = value as Readonly<Record<string, unknown>>;
      const named = names.filter(name => name in all).map(name => [name, take(fields[name]!, all[name])]);
      return { ...(whole && all), ...Object.fromEntries(named) } as Shape<Given>;
    },
    Object.values(fields),
  );
};

function faultIn(value: Readonly<Record<string, unknown>>, names: readonly string[], schemaOf: (name: string) => Schema<unknown>) {
  for (const name of names) {
    const fault = schemaOf(name)(value[name]);
    if (fault !== undefined) return `.${name}${fault}`;
  }
  return undefined;
}
