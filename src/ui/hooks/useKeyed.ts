import { useState } from 'react';

/**
 * State that belongs to an identity: under another one it starts anew, and what a late answer sets is dropped.
 * With `remember`, the last value is back when its identity returns.
 */
export function useKeyed<Value>(key: string, initial: Value, { remember = false } = {}) {
  const [held, hold] = useState({ key, value: initial });
  const moved = held.key !== key;
  if (moved && !remember) hold({ key, value: initial });
  const set = (value: Value) => hold(latest => (remember || latest.key === key ? { key, value } : latest));
  return [moved ? initial : held.value, set] as const;
}
