import type { TolvarAPI } from '../runtime/api';
import type { Command } from '../ui/page/useCommand';
import type { Present } from '../ui/page/Presence';
import type { Session } from '../ui/page/useRead';

/** What everything around a handoff stands on: who is at work, and the one command of their page. */
export type HandoffDesk = {
  readonly work: Pick<Present, 'key' | 'actor' | 'refresh'> & Session;
  readonly command: Command;
  /** Nothing can be done on the page right now. */
  readonly disabled: boolean;
};

/** Nothing can be done on what was read as long as it is out of reach, or older than what was done since. */
export const isShut = ({ disabled, command }: HandoffDesk, ...reads: readonly { readonly asked?: number | undefined; readonly failure: unknown }[]): boolean =>
  disabled || reads.some(read => read.failure !== undefined || command.outdates(read));

export type Act<Value = unknown> = (api: TolvarAPI) => Promise<Value>;

/** Does one thing. What was refused was decided on facts that no longer hold: they are read again. */
export async function run<Value>({ work, command }: HandoffDesk, act: Act<Value>, done?: (result: Value) => void): Promise<boolean> {
  const isDone = await command.run(act, done);
  if (!isDone) work.refresh();
  return isDone;
}
