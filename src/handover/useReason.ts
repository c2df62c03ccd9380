import { isObject } from '../base/json';
import { useRecorded } from '../ui/page/useCommand';
import { useUnfinished, type Whose } from '../ui/page/useUnfinished';

/** Why somebody does something at this path: it counts once, also where the answer was lost. What was typed since stays. */
export function useReason(whose: Whose, thing: string, path: string) {
  const [reason, setReason] = useUnfinished(whose, thing, '');
  useRecorded((_answer, { path: at, body }) => {
    if (at === path && isObject(body)) setReason(latest => (latest.trim() === body['reason'] ? '' : latest));
  });
  return [reason, setReason] as const;
}
