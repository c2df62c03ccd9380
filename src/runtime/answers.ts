import type { Json } from '../base/json';
import { readable, type Schema } from '../base/schema';

/** An answer as what it should be. One that the app can't read counts as a refused read; the cause says what is wrong in it. */
export function usable<Value>(schema: Schema<Value>, answer: unknown): Value {
  const fault = schema(answer);
  if (fault !== undefined) throw new Error('TOLVAR_ANSWER_UNUSABLE', { cause: `answer${fault}` });
  return readable(schema, answer as Value);
}

type Value = Json | undefined;

type Listed<Row> = readonly Row[] | { readonly items?: readonly Row[] | null; readonly has_more?: boolean | null } | null | undefined;
export const isPlain = <Row>(answer: Listed<Row>): answer is readonly Row[] => Array.isArray(answer);

/** How many rows a page of a list holds at most. */
export const pageSize = 20;

/** The rows of a list answer, paged or plain. */
export const rows = <Row>(answer: Listed<Row>): readonly Row[] => (isPlain(answer) ? answer : (answer?.items ?? []));

/** Whether more follow on a page that was asked for so many rows. Where it doesn't say so, a full one tells it. */
export const goesOn = (answer: Listed<unknown>, limit: unknown): boolean =>
  (isPlain(answer) ? undefined : answer?.has_more) ?? rows(answer).length === limit;

type Labelled = { readonly name?: Value; readonly label?: Value };
type Named = Labelled & { readonly data?: Labelled | null; readonly destination_label?: Value; readonly id?: Value };

/** What a record calls itself. */
export function label(record?: Named | null): string {
  const { name, label: own, data, destination_label, id } = record ?? {};
  return String(name || own || data?.name || data?.label || destination_label || (id ?? ''));
}

/** The same in a person's language, where the record has a name in it. */
export const nameIn = (record: Named & { readonly names?: Readonly<Record<string, string>> | null | undefined }, language: string): string =>
  record.names?.[language] || label(record);

/** A value with its currency, as it stands. */
export const amount = (value: Value, currency?: string | null): string => {
  if (value === null || value === undefined) return '—';
  return currency ? `${String(value)} ${currency}` : String(value);
};

export const basketLines = <Line>(basket?: { readonly data?: { readonly lines?: readonly Line[] | null } | null } | null) =>
  basket?.data?.lines ?? [];
