/*
 * Keeps one access request in step with the server by polling, and offers the actions that start,
 * finish or end it. Polls and actions share the moment kept by useAction: a new action or a
 * foreground change makes earlier answers void. The hook is bound to the session generation it
 * began with and refuses to act under another.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { every } from '../../base/every';
import { onForeground } from '../../platform/foreground';
import { type AccessRequestStatus, isPhone, type MobileAccessClient, normalisedPhone } from '../../session/access';
import type { IdentityRole } from '../../session/account';
import { useForeground } from '../../ui/hooks/useForeground';
import { useAction } from './useAction';

const pollEvery = 5000;

type Ways = { role: IdentityRole; onPassword: (phone: string) => void; onSignedIn: () => void };

/** Follows this installation's one access request while the app is in front, and does what the person decides. */
export function usePasswordless(client: MobileAccessClient, { role, onPassword, onSignedIn }: Ways) {
  const action = useAction();
  // Passed as an initialiser, so the generation of the first render is kept and later ones are
  // compared with it.
  const [generation] = useState(client.currentGeneration);
  const foreground = useForeground();
  // Once set it stays set; this hook does not return to a session it has left.
  const [left, setLeft] = useState(false);
  const [signedIn, setSignedIn] = useState(false);
  const [phone, setPhone] = useState('');
  const [request, setRequest] = useState<IdentityRole>();
  const [status, setStatus] = useState<AccessRequestStatus>();
  const [failed, setFailed] = useState(false);

  // With nothing stored the phone is kept, so a person who cancels still finds the number typed.
  const showStored = (stored: Awaited<ReturnType<MobileAccessClient['load']>>) => {
    setRequest(stored?.role);
    if (stored) setPhone(stored.phone);
    else setStatus(undefined);
  };

  // Runs on going away and on coming back, so an answer asked for before either change is ignored.
  const interrupted = useEffectEvent(action.drop);
  useEffect(() => onForeground(() => interrupted()), []);

  const poll = useEffectEvent(async () => {
    // A poll during an action could show a state older than the action's own result.
    if (action.running() || signedIn) return;
    const still = action.mark();
    try {
      const stored = await client.load();
      if (!still()) return;
      // It may have ended while the app was away.
      showStored(stored);
      if (client.currentGeneration() !== generation) {
        setPhone('');
        setLeft(true);
      } else if (stored) {
        const answer = await client.status();
        if (!still()) return;
        setStatus(answer);
        setFailed(false);
      }
    } catch {
      if (still()) setFailed(true);
    }
  });
  useEffect(() => (foreground ? every(pollEvery, () => void poll()) : undefined), [foreground]);

  // A sign-in that succeeded while the app was away is told on return.
  const tellSignedIn = useEffectEvent(onSignedIn);
  useEffect(() => {
    if (signedIn && foreground) tellSignedIn();
  }, [signedIn, foreground]);

  const perform = (act: (still: () => boolean) => Promise<void>) => () => {
    // Compares the generation directly, since the session may have changed after the last poll.
    if (!foreground || client.currentGeneration() !== generation) return;
    void action.run(async still => {
      setFailed(false);
      try {
        await act(still);
      } catch {
        if (!still()) return;
        setFailed(true);
        // The failed call may still have altered what is stored, so it is read again.
        const stored = await client.load().catch(() => undefined);
        if (still() && client.currentGeneration() === generation) showStored(stored);
      }
    });
  };

  /** Ends the request, as the server confirms; then there is none. */
  const end = (operation: 'cancel' | 'clearTerminal' | 'usePassword', then?: () => void) =>
    perform(async still => {
      await client[operation]();
      if (!still()) return;
      showStored(undefined);
      // Runs after the request is gone from the screen, and is skipped when the call failed or was
      // interrupted.
      then?.();
    });

  return {
    phone,
    setPhone,
    phoneAccepted: isPhone(normalisedPhone(phone)),
    known: request !== undefined,
    status,
    failed,
    loading: action.busy || signedIn,
    /** Neither in the background nor under another session than the one it began with. */
    here: foreground && !left,
    start: perform(async still => {
      // A request already known keeps its own role, whatever the screen now offers.
      const asked = request ?? role;
      const answer = await client.start(normalisedPhone(phone), asked);
      if (!still()) return;
      setRequest(asked);
      setStatus(answer);
    }),
    finish: perform(async () => {
      await client.finish();
      // Set without asking whether the moment still holds: a success that arrives in the
      // background must be remembered, and the effect above reports it once the app is in front.
      setSignedIn(true);
    }),
    cancel: end('cancel'),
    renew: end('clearTerminal'),
    choosePassword: end('usePassword', () => onPassword(phone)),
  };
}
