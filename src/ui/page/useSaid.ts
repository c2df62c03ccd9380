import type { TolvarAPI } from '../../runtime/api';
import { useOwner } from '../hooks/useOwner';
import { sendBegun, useUnfinished, type Whose } from './useUnfinished';

/** What somebody says to what they do next: it counts once, also where the answer is lost. What was typed since stays. */
export function useSaid<Value>(whose: Whose, thing: string, initial: Value) {
  const { unfinished } = useOwner();
  const [said, say, itself] = useUnfinished(whose, thing, initial);
  const saying =
    <Answer>(act: (api: TolvarAPI) => Promise<Answer>) =>
    (api: TolvarAPI) =>
      sendBegun(unfinished, whose.actor, [itself], () => act(api));
  return [said, say, saying] as const;
}
