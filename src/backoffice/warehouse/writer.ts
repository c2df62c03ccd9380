import type { TolvarAPI } from '../../runtime/api';
import { onNewestVersion } from '../../runtime/newestVersion';
import type { Owner } from '../../runtime/owner';
import type { Command } from '../../ui/page/useCommand';
import { type Ending, sendBegun } from '../../ui/page/useUnfinished';
import type { Work } from '../../ui/page/Workplace';

/** What every write says: the version of the business, and why it is made. */
type Decided = { readonly expected_version: number; readonly reason: string };

/** Writes with these facts in front, while others go on selling. */
export const writer =
  ({ context, actor }: Work, { run }: Command, { unfinished }: Owner, reason: string, said: readonly (Ending & (() => void))[]) =>
  async <Answer>(
    send: (api: TolvarAPI, decided: Decided) => Promise<Answer>,
    done?: (answer: Answer) => void,
    /** What was begun for this one. */
    ends: readonly Ending[] = [],
  ): Promise<boolean> =>
    context !== undefined &&
    run(
      api =>
        sendBegun(unfinished, actor, [...said, ...ends], () =>
          onNewestVersion(api, context, expected_version => send(api, { expected_version, reason })),
        ),
      answer => {
        // It stands there as long as the page does, for whatever comes next.
        for (const end of said) end();
        done?.(answer);
      },
    );

export type Write = ReturnType<typeof writer>;
