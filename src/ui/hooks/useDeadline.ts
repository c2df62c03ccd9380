import { useEffect, useState } from 'react';
import { deadline } from '../../base/deadline';
import { monotonicNow } from '../../platform/clock';

/** Whether a moment of the monotonic clock has passed; draws again when it does. */
export function useDeadline(moment: number | undefined): boolean {
  const [passed, setPassed] = useState<number>();
  useEffect(() => {
    if (moment === undefined) return undefined;
    return deadline(monotonicNow, moment - monotonicNow(), () => setPassed(moment));
  }, [moment]);
  return moment !== undefined && passed === moment;
}
