import { useState } from 'react';

/**
 * State that belongs to an identity: under another one it starts anew, and what a late answer sets is dropped.
 * With `remember`, the last value is back when its identity returns.
 */
export function useKeyed<Value>(key: string, initial: Value, { remember = false } = {}) {
  const [held, hold] = useState({ key, value: initial });
  const moved = held.key !== key;
  if (moved && !remember) hold({ key, value: initial });
  const set = (next: Value | ((latest: Value) => Value)) =>
    hold(latest => {
      const own = latest.key === key;
      if (!own && !remember) return latest;
      const change = typeof next === 'function' ? (next as (latest: Value) => Value) : () => next;
      return { key, value: change(own ? latest.value : initial) };
    });
  return [moved ? initial : held.value, set] as const;
}
