import { useEffect } from 'react';
import { useKeyed } from '../hooks/useKeyed';
import type { Present } from './Presence';

/** State that outlives its screen: whoever comes back finds what they had begun. */
export function useUnfinished<Value>({ unfinished }: Pick<Present, 'unfinished'>, key: string, initial: Value) {
  const [value, set] = useKeyed(key, (unfinished.get(key) as Value | undefined) ?? initial);
  useEffect(() => void unfinished.set(key, value), [unfinished, key, value]);
  return [value, set] as const;
}
