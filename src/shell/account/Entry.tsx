import { useEffect, useEffectEvent, useState } from 'react';
import { onForeground } from '../../platform/foreground';
import { tolvarProductionProfile } from '../../session/profile';
import { LanguagePicker } from '../../ui/controls/LanguagePicker';
import { useBackKey } from '../../ui/hooks/useBackKey';
import { useForeground } from '../../ui/hooks/useForeground';
import { languages, useLanguage } from '../../ui/words/language';
import { useApp } from '../useApp';
import { BuyerAuthAccountChoice, BuyerAuthPage } from './authWidgets';
import { PasswordForm } from './PasswordForm';
import { PasswordlessAccess } from './PasswordlessAccess';
import { buyerAuthText } from './texts';
import { useSignIn } from './useSignIn';

type Props = {
  /** Lets the person in; what it gives ends when they are. */
  onDone: () => void | Promise<void>;
  /** The last failure of a resume or a sign-out. */
  sessionError: string | null;
};

const titles = { signIn: 'loginTitle', create: 'create', recover: 'recoverTitle' } as const;

/** The way into the app: without a password first, or with one, or with a new account. */
export function Entry({ onDone, sessionError }: Props) {
  const { session, passwordlessAccess } = useApp();
  const { language, setLanguage } = useLanguage();
  const form = useSignIn(session, language, onDone);
  const foreground = useForeground();
  const [passwordChosen, choosePassword] = useState(false);

  const foregroundChanged = useEffectEvent((active: boolean) => {
    form.hideSecrets();
    if (!active) form.away();
  });
  useEffect(() => onForeground(foregroundChanged), []);

  useBackKey({ signIn: undefined, create: form.toggleCreation, recover: form.toggleRecovery }[form.mode]);

  /** The number that was typed first is there on the next page. */
  const goOn = (next: () => void) => (phone: string) => {
    if (phone) form.setPhone(phone);
    next();
  };

  const disabled = form.busy || !foreground;
  const passwordless = form.mode === 'signIn' && !passwordChosen && tolvarProductionProfile() !== undefined;

  return (
    <BuyerAuthPage
      brandLabel="ZUNA Business"
      title={buyerAuthText(language, titles[form.mode])}
      toolbar={
        <LanguagePicker iconOnly mode="initial" language={language} languages={languages} onChange={setLanguage} disabled={disabled} />
      }
    >
      {passwordless ? (
        <PasswordlessAccess
          client={passwordlessAccess}
          language={language}
          role={form.role}
          choice={off => (
            <BuyerAuthAccountChoice
              label={buyerAuthText(language, 'account')}
              personal={buyerAuthText(language, 'personal')}
              work={buyerAuthText(language, 'work')}
              value={form.role}
              onChange={form.chooseRole}
              disabled={off}
            />
          )}
          backLabel={buyerAuthText(language, 'create')}
          onBack={goOn(form.toggleCreation)}
          onPassword={goOn(() => choosePassword(true))}
          onSignedIn={() => void onDone()}
        />
      ) : (
        <PasswordForm form={form} foreground={foreground} failed={form.failed || sessionError !== null} />
      )}
    </BuyerAuthPage>
  );
}
