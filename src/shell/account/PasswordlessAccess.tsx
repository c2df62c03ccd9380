import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { AccessRequestStatus, MobileAccessClient } from '../../session/access';
import type { IdentityRole } from '../../session/account';
import { type AccessText, accessText } from './accessTexts';
import { Button, Copy, Input, Title } from './accessWidgets';
import { a } from './authStyles';
import { PhoneHint } from './authWidgets';
import { usePasswordless } from './usePasswordless';

type Props = {
  client: MobileAccessClient;
  language: string;
  role: IdentityRole;
  /** Draws the choice of account above the phone number. */
  choice?: (disabled: boolean) => ReactNode;
  backLabel?: string;
  /** Both go on with the number that was typed. */
  onPassword: (phone: string) => void;
  onBack: (phone: string) => void;
  onSignedIn: () => void;
};

/** What an open request shows in each state: its title, the next step, and whether it can still be cancelled. */
const views = {
  UNSENT: { title: 'confirming', act: 'start', label: 'send', cancel: false },
  PENDING: { title: 'confirming', act: undefined, label: undefined, cancel: true },
  APPROVED: { title: 'confirmed', act: 'finish', label: 'signIn', cancel: true },
  CONSUMED: { title: 'confirmed', act: 'finish', label: 'signIn', cancel: false },
  CANCELLED: { title: 'refused', act: 'renew', label: 'again', cancel: false },
  REJECTED: { title: 'refused', act: 'renew', label: 'again', cancel: false },
  EXPIRED: { title: 'expired', act: 'renew', label: 'again', cancel: false },
} as const satisfies Record<AccessRequestStatus['state'], unknown>;

/** The way in for an account without a password: ask, tell support the code, and sign in once it is approved. */
export function PasswordlessAccess({ client, language, role, choice, backLabel, onPassword, onBack, onSignedIn }: Props) {
  const access = usePasswordless(client, { role, onPassword, onSignedIn });
  const { loading, status } = access;
  const say = (key: AccessText) => accessText(language, key);
  const back = { label: backLabel ?? say('back'), onPress: () => onBack(access.phone) };

  if (!access.here)
    return (
      <View style={column}>
        <Copy>{say('paused')}</Copy>
        <Button buyer {...back} />
      </View>
    );

  const view = views[status?.state ?? 'UNSENT'];
  const known = (
    <>
      <Title>{say(view.title)}</Title>
      {status?.state === 'PENDING' && (
        <>
          <Copy>{say('tellSupport')}</Copy>
          <Title>{status.support_code}</Title>
        </>
      )}
      {view.act && (
        <Button buyer variant="primary" label={say(view.label)} loading={loading} disabled={loading} onPress={access[view.act]} />
      )}
    </>
  );
  const unknown = (
    <>
      {choice?.(loading)}
      <View style={a.field}>
        <Copy tone="muted" style={a.label}>{say('phone')}</Copy>
        <Input
          aria-label={say('phone')}
          placeholder="+992 90 123 45 67"
          inputMode="tel"
          autoCapitalize="none"
          autoCorrect={false}
          readOnly={loading}
          value={access.phone}
          onChangeText={access.setPhone}
        />
        <PhoneHint phone={access.phone} />
      </View>
      <Copy tone="muted">{say('forWhom')}</Copy>
      <Button
        buyer
        variant="primary"
        label={say('request')}
        loading={loading}
        disabled={loading || !access.phoneAccepted}
        onPress={access.start}
      />
    </>
  );

  return (
    <View style={column}>
      {access.known ? known : unknown}
      <Button buyer label={say('password')} disabled={loading} onPress={access.choosePassword} />
      {access.known && view.cancel && <Button buyer label={say('cancel')} disabled={loading} onPress={access.cancel} />}
      <Button buyer {...back} disabled={loading} />
      {access.failed && <Copy tone="error">{say('failed')}</Copy>}
    </View>
  );
}

const column = { gap: 16 } as const;
