import { useRef } from 'react';
import { useOwner } from '../hooks/useOwner';
import { type Command, useRecorded } from './useCommand';

/**
 * The same commands, for forms that go on once something is written. Where an answer is lost, `done` hears what the
 * server has kept as soon as that is known, and nobody writes it twice:
 *
 *     const command = useAwaited(useCommand(work.key, work, work.refresh));
 */
export function useAwaited(command: Command): Command {
  const { api } = useOwner();
  const waiting = useRef<{ readonly key: string | undefined; readonly done: ((answer: never) => void) | undefined }>(undefined);
  const run: Command['run'] = async (act, done) => {
    const tookEffect = await command.run(act, done);
    if (tookEffect) waiting.current = undefined;
    // What is only read meanwhile leaves an open write to the form that waits for it.
    else if (!command.pending) {
      const open = await api.pending().catch(() => ({ key: undefined }));
      if (open) waiting.current = { key: open.key, done };
    }
    return tookEffect;
  };
  useRecorded((result, { key }) => {
    const { current } = waiting;
    if (current?.key !== undefined && current.key !== key) return;
    waiting.current = undefined;
    current?.done?.(result as never);
  });
  return { ...command, run };
}
