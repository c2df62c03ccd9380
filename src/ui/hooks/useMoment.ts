import { useEffect, useEffectEvent } from 'react';
import { deadline } from '../../base/deadline';
import { monotonicNow } from '../../platform/clock';

type Time = string | null | undefined;

/** Acts once, when the first of these moments comes. The clock is the server's: `now` is the time on it that came with them. */
export function useMoment(moments: readonly Time[], now: Time, act: () => void): void {
  const seen = Date.parse(now ?? '');
  const next = Math.min(...moments.map(moment => Date.parse(moment ?? '')).filter(time => time > seen));
  const left = useEffectEvent(() => next - seen);
  const pass = useEffectEvent(act);
  useEffect(() => (Number.isFinite(next) ? deadline(monotonicNow, left() + 1, () => pass()) : undefined), [next]);
}
