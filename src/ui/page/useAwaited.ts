import { useRef } from 'react';
import type { Json } from '../../base/json';
import { useOwner } from '../hooks/useOwner';
import type { Command } from './useCommand';

/**
 * The same commands, for forms that go on once something is written. Where an answer is lost, `done` hears what the
 * server has kept as soon as that is known, and nobody writes it twice:
 *
 *     const command = useAwaited(useCommand(work.key, work, work.refresh));
 */
export function useAwaited(command: Command): Command {
  const { api } = useOwner();
  const waiting = useRef<(answer: never) => void>(undefined);
  const run: Command['run'] = async (act, done) => {
    const tookEffect = await command.run(act, done);
    if (tookEffect) waiting.current = undefined;
    // What is only read meanwhile leaves an open write to the form that waits for it.
    else if (!command.pending && (await api.pending().then(Boolean, () => true))) waiting.current = done;
    return tookEffect;
  };
  const heard = (also?: (result: Json) => void) => (result: Json) => {
    waiting.current?.(result as never);
    waiting.current = undefined;
    also?.(result);
  };
  return { ...command, run, settle: done => command.settle(heard(done)), retry: done => command.retry(heard(done)) };
}
