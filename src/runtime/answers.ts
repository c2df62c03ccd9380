import { readable, type Schema } from '../base/schema';

/** An answer as what it should be. One that the app can't read counts as a refused read; the cause says what is wrong in it. */
export function usable<Value>(schema: Schema<Value>, answer: unknown): Value {
  const fault = schema(answer);
  if (fault !== undefined) throw new Error('TOLVAR_ANSWER_UNUSABLE', { cause: `answer${fault}` });
  return readable(schema, answer as Value);
}
