import { isObject } from './json';

function mergedValue(typed: unknown, before: unknown, now: unknown): unknown {
  // What both have added is put together too.
  const seen = before ?? (isObject(typed) ? {} : before);
  if (!isObject(typed) || !isObject(seen) || !isObject(now)) return JSON.stringify(typed) === JSON.stringify(seen) ? now : typed;
  const fields = Object.keys({ ...now, ...typed }).map(name => [name, mergedValue(typed[name], seen[name], now[name])] as const);
  return Object.fromEntries(fields.filter(([, value]) => value !== undefined));
}

/** What was typed over a record as it was seen, over the same record as others have saved it since. */
export const merged = <Draft>(typed: Draft, seen: Draft, now: Draft): Draft => mergedValue(typed, seen, now) as Draft;
