import { useLayoutEffect, useRef } from 'react';
import type { TolvarAPI } from '../../runtime/api';
import { useKeyed } from '../hooks/useKeyed';
import type { Command } from './useCommand';

type Checked<Sent, Answer> = { readonly text: string; readonly sent: Sent; readonly answer: Answer };

/**
 * Checked by the server first, then done exactly so. The answer counts while the text of what would be sent is
 * unchanged, and `sent` is what it is about:
 *
 *     const check = useChecked(key, command, selection, (api, chosen) => api.labelPreview(business, chosen));
 *     <Button title={t('tolvar.confirm')} disabled={!selection} onPress={() => void check.ask()} />
 *     {check.current && <Button … onPress={() => void command.run(api => api.createLabelJob(business, check.current.sent))} />}
 */
export function useChecked<Sent, Answer>(
  key: string,
  command: Pick<Command, 'run'>,
  next: Sent | undefined,
  read: (api: TolvarAPI, next: Sent) => Promise<Answer>,
) {
  const text = next === undefined ? undefined : JSON.stringify(next);
  const [held, hold] = useKeyed<Checked<Sent, Answer> | undefined>(key, undefined);
  const shown = useRef(text);
  useLayoutEffect(() => void (shown.current = text), [text]);
  return {
    current: held && held.text === text ? held : undefined,
    /** `done` hears of the answer unless something else would be sent by then. Gives whether there was one. */
    async ask(done?: (answer: Answer) => void): Promise<boolean> {
      if (next === undefined || text === undefined) return false;
      return command.run(
        api => read(api, next),
        answer => {
          if (shown.current !== text) return;
          hold({ text, sent: next, answer });
          done?.(answer);
        },
      );
    },
    /** Once it is done: the same again wants another check. */
    forget: () => hold(undefined),
  };
}
