import { type Fields, isObject } from '../../base/json';
import { numberOf } from '../../base/lenient';

/** How the core service adds to a route what it knows of the roads: under names like `map_version`, or `mapVersion`. */
export function readerOf(from: Fields) {
  const value = (name: string): unknown =>
    from[name] ?? from[name.replace(/_(\w)/g, (_all, letter: string) => letter.toUpperCase())] ?? undefined;
  const text = (name: string): string | null => {
    const found = value(name);
    return typeof found === 'string' && found ? found : null;
  };
  return {
    value,
    text,
    /** Without blanks around it. */
    word: (name: string): string | undefined => text(name)?.trim() || undefined,
    /** Never below 0; null where nothing is told. */
    amount(name: string): number | null {
      const found = numberOf(value(name));
      return Number.isFinite(found) ? Math.max(0, found) : null;
    },
    /** A copy of a record; undefined where there is none. */
    copy(name: string): Fields | undefined {
      const found = value(name);
      return isObject(found) ? { ...found } : undefined;
    },
  };
}
