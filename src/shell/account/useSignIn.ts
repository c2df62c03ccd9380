/*
 * Collects the fields of the sign-in, creation and recovery forms and sends those that the current
 * mode needs. Submitting goes through useAction, so a second press during a call does nothing and
 * an outdated answer changes nothing on screen. Secrets are cleared on a change of mode and after
 * an attempt, while the phone stays.
 */
import { useState } from 'react';
import type { IdentityRole } from '../../session/account';
import type { SessionClient } from '../../session/client';
import { useAction } from './useAction';

type SignInMode = 'signIn' | 'create' | 'recover';

/** What a person types to get in, and the three ways in which it is sent. */
export function useSignIn(session: SessionClient, language: string, onDone: () => void | Promise<void>) {
  const action = useAction();
  const [mode, setMode] = useState<SignInMode>('signIn');
  const [role, setRole] = useState<IdentityRole>('passenger');
  const [phone, setPhone] = useState('');
  const [name, setName] = useState('');
  const [country, setCountry] = useState('');
  const [password, setPassword] = useState('');
  const [recoveryCode, setRecoveryCode] = useState('');
  const [reveal, setReveal] = useState(false);
  const [newCode, setNewCode] = useState<string>();
  const [failed, setFailed] = useState(false);

  const forgetSecrets = () => {
    setPassword('');
    setRecoveryCode('');
  };
  const turnTo = (next: SignInMode) => {
    setMode(next);
    forgetSecrets();
    setReveal(false);
  };

  // Creation needs a name that is not just spaces and a country, but no password. Recovery needs
  // the password, here the new one, and the recovery code.
  const ready =
    phone !== '' &&
    (mode === 'create' ? name.trim() !== '' && country !== '' : password !== '') &&
    (mode !== 'recover' || recoveryCode !== '');

  const send: Record<SignInMode, (still: () => boolean) => Promise<void>> = {
    async signIn(still) {
      // Phone and password go as typed: 'secret ' keeps its last space.
      await session.login(phone, password, role);
      if (still()) await onDone();
    },
    async create(still) {
      await session.register(name, phone, country, language);
      if (still()) await onDone();
    },
    async recover(still) {
      const code = await session.recover(phone, recoveryCode, password, role);
      // Recovery does not call onDone; the new code stays until the person says it is saved, and
      // then signs in.
      if (still()) setNewCode(code);
    },
  };

  return {
    mode,
    role,
    phone,
    name,
    country,
    password,
    recoveryCode,
    reveal,
    newCode,
    failed,
    ready,
    busy: action.busy,
    setPhone,
    setName,
    setCountry,
    setPassword,
    setRecoveryCode,
    // A password typed for one role is not carried over to the other.
    chooseRole(next: IdentityRole) {
      setRole(next);
      setPassword('');
      setReveal(false);
    },
    toggleReveal: () => setReveal(!reveal),
    toggleRecovery: () => turnTo(mode === 'recover' ? 'signIn' : 'recover'),
    toggleCreation() {
      turnTo(mode === 'create' ? 'signIn' : 'create');
      setFailed(false);
    },
    codeSaved() {
      setNewCode(undefined);
      setMode('signIn');
    },
    hideSecrets: () => setReveal(false),
    /** Nothing secret stays on a phone that is put away. */
    away() {
      forgetSecrets();
      setNewCode(undefined);
    },
    submit() {
      if (!ready) return;
      void action.run(async still => {
        setFailed(false);
        try {
          await send[mode](still);
        } catch {
          if (still()) setFailed(true);
        }
        // Reached after a failure too, so a refused sign-in leaves '+992 90' in place and empties
        // the password.
        if (still()) forgetSecrets();
      });
    },
  };
}

export type SignIn = ReturnType<typeof useSignIn>;
