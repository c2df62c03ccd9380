import { useEffect, useEffectEvent } from 'react';
import { identity } from '../base/ids';
import type { JsonObject } from '../base/json';
import { failureMessage } from '../runtime/failure';
import type { PersonFacts } from '../runtime/records/person';
import type { ProfileSaveReceipt } from '../runtime/profileDraft';
import { useKeyed } from '../ui/hooks/useKeyed';
import { useOwner } from '../ui/hooks/useOwner';
import type { Present } from '../ui/page/Presence';
import type { Command } from '../ui/page/useCommand';

const savePath = '/onboarding/profile';
const neverSent = 'PERSON_PROFILE_ORIGINAL_NOT_SENT_RETRY_AVAILABLE';

/** A profile that was saved after all, as it was sent. */
type Found = { readonly body: JsonObject & PersonFacts; readonly receipt: ProfileSaveReceipt };

/** A save of the profile whose answer was lost is looked for by itself, and again whenever the screen reads anew. */
export function useLostSave(work: Present, command: Command, kind: 'Business' | 'Buyer' | 'Work', onFound: (found: Found) => void) {
  const { api } = useOwner();
  const [isLost, find] = useKeyed(work.key, false);
  const resume = (again: boolean) =>
    command.run(
      async () => {
        const original = await api.pending();
        if (original?.path !== savePath) return undefined;
        const receipt = (await api[`resume${kind}ProfileSave`](original.key, again)) as ProfileSaveReceipt;
        return { body: original.body as Found['body'], receipt };
      },
      found => found && onFound(found),
    );
  const look = useEffectEvent(async () => {
    const original = await api.pending().catch(() => null);
    const isSave = original?.path === savePath;
    find(isSave);
    if (isSave) await resume(false);
  });
  const open = command.pending && work.active ? identity(work.revision) : undefined;
  useEffect(() => {
    if (open) void look();
  }, [open]);
  const isThere = command.pending && isLost;
  return {
    /** Whether it is still looked for, or has to be sent again. */
    lost: isThere ? (failureMessage(command.failure) === neverSent ? ('retry' as const) : ('waiting' as const)) : undefined,
    retry: () => void resume(true),
  };
}
