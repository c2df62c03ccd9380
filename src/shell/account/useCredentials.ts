import { useEffect, useEffectEvent, useState } from 'react';
import { onForeground } from '../../platform/foreground';
import { errorCode } from '../../runtime/errorCode';
import type { SessionClient } from '../../session/client';
import { useForeground } from '../../ui/hooks/useForeground';
import { useAction } from './useAction';

const shortest = 8;

/** Whether the account has a password, and the change of it. Secrets live only here, and only while the app is in front. */
export function useCredentials(session: SessionClient) {
  const action = useAction();
  const foreground = useForeground();
  const [configured, setConfigured] = useState<boolean>();
  const [readError, setReadError] = useState<string | null>(null);
  const [saveFailed, setSaveFailed] = useState(false);
  const [reads, setReads] = useState(0);
  const [newPassword, setNewPassword] = useState('');
  const [currentPassword, setCurrentPassword] = useState('');
  const [code, setCode] = useState<string>();

  const forgetSecrets = () => {
    setNewPassword('');
    setCurrentPassword('');
    setCode(undefined);
  };
  const read = () => setReads(count => count + 1);

  useEffect(() => {
    if (!foreground) return undefined;
    let latest = true;
    session.credentialStatus().then(
      status => {
        if (!latest) return;
        setConfigured(status.configured);
        setReadError(null);
      },
      failure => latest && setReadError(errorCode(failure)),
    );
    return () => {
      latest = false;
      setConfigured(undefined);
    };
  }, [session, foreground, reads]);

  const interrupted = useEffectEvent(() => {
    action.drop();
    forgetSecrets();
  });
  useEffect(() => onForeground(active => !active && interrupted()), []);
  useEffect(
    () =>
      session.subscribeAuth(() => {
        interrupted();
        setConfigured(undefined);
      }),
    [session],
  );

  const ready = configured !== undefined && newPassword.length >= shortest && (!configured || currentPassword !== '');

  return {
    foreground,
    configured,
    readError,
    saveFailed,
    newPassword,
    currentPassword,
    code,
    ready: ready && !action.busy,
    busy: action.busy,
    read,
    setNewPassword,
    setCurrentPassword,
    save() {
      if (!ready || !foreground) return;
      void action.run(async still => {
        setSaveFailed(false);
        try {
          const next = await session.setupPassword(newPassword, configured ? currentPassword : undefined);
          if (!still()) return;
          forgetSecrets();
          setCode(next);
          setConfigured(true);
        } catch {
          if (!still()) return;
          forgetSecrets();
          setSaveFailed(true);
          read();
        }
      });
    },
  };
}
