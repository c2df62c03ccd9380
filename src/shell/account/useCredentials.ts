/*
 * Reads whether a password is set and sends a new one, holding the typed secrets and the returned
 * recovery code in component state. Leaving the foreground drops the answer under way and clears
 * those secrets. A save runs as a single action, and its answer is shown while nothing has
 * interrupted it.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { onForeground } from '../../platform/foreground';
import type { SessionClient } from '../../session/client';
import { useForeground } from '../../ui/hooks/useForeground';
import { useRead } from '../../ui/page/useRead';
import { useAction } from './useAction';

const shortest = 8;

/** Whether the account has a password, and the change of it. Secrets live only here, and only while the app is in front. */
export function useCredentials(session: SessionClient) {
  const action = useAction();
  const foreground = useForeground();
  const status = useRead('credentials', { active: foreground, revision: 0 }, session.credentialStatus);
  const [saveFailed, setSaveFailed] = useState(false);
  const [newPassword, setNewPassword] = useState('');
  const [currentPassword, setCurrentPassword] = useState('');
  const [code, setCode] = useState<string>();

  const forgetSecrets = () => {
    setNewPassword('');
    setCurrentPassword('');
    setCode(undefined);
  };
  // The drop keeps a save still under way from putting its code on the screen after the secrets
  // are cleared.
  const interrupted = useEffectEvent(() => {
    action.drop();
    forgetSecrets();
  });
  useEffect(() => onForeground(active => !active && interrupted()), []);

  const configured = status.value?.configured;
  // Until the status is read, configured is undefined and nothing can be saved. The current
  // password is asked for when one exists.
  const ready = configured !== undefined && newPassword.length >= shortest && (!configured || currentPassword !== '');

  return {
    foreground,
    configured,
    reading: status.loading,
    readFailure: status.failure,
    read: status.reload,
    saveFailed,
    newPassword,
    currentPassword,
    code,
    ready: ready && !action.busy,
    busy: action.busy,
    setNewPassword,
    setCurrentPassword,
    save() {
      if (!ready || !foreground) return;
      void action.run(async still => {
        setSaveFailed(false);
        const next = await session
          .setupPassword(newPassword, configured ? currentPassword : undefined)
          .catch(() => undefined);
        if (!still()) return;
        forgetSecrets();
        // Must come after the secrets are forgotten, as that clears the code too.
        setCode(next);
        setSaveFailed(next === undefined);
        status.reload();
      });
    },
  };
}
