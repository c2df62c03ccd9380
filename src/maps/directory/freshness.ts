import { useEffect, useState } from 'react';
import { deadline } from '../../base/deadline';
import { monotonicNow } from '../../platform/clock';

const longest = 30000;

/**
 * Until when an answer may be called current, on the monotonic clock: half a minute from the start of its read, or less
 * when the server knows of a change to come.
 */
export function currentUntil(began: number, serverTime: string, boundary?: string | null): number {
  const validity = boundary ? Date.parse(boundary) - Date.parse(serverTime) : longest;
  return began + (Number.isFinite(validity) ? Math.max(0, Math.min(longest, validity)) : 0);
}

/** Whether a moment of the monotonic clock has passed; draws again when it does. */
export function useIsPast(moment: number): boolean {
  const [passed, pass] = useState<number>();
  useEffect(() => deadline(monotonicNow, moment - monotonicNow(), () => pass(moment)), [moment]);
  return passed === moment;
}
