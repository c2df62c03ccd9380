import { textIn, type Texts } from '../../base/texts';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { LanguagePicker } from '../../ui/controls/LanguagePicker';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { Frame } from '../../ui/page/Frame';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { languages, useLanguage } from '../../ui/words/language';
import type { ScreenProps } from '../../ui/page/place';
import { useApp } from '../useApp';
import { a } from './authStyles';
import { BuyerAuthButton, BuyerAuthField, BuyerAuthPage } from './authWidgets';
import { buyerAuthText } from './texts';
import { useCredentials } from './useCredentials';

const lengthRule: Texts = [
  'At least 8 characters.',
  'Не менее 8 символов.',
  'На камтар аз 8 аломат.',
  'Al menos 8 caracteres.',
  'Kamida 8 ta belgi.',
];

/** Sets the account's first password or changes it, and shows the new recovery code once. */
export function AccountCredentials({ back: onBack }: Pick<ScreenProps, 'back'>) {
  const { session } = useApp();
  const { t, language, setLanguage } = useLanguage();
  const credentials = useCredentials(session);
  const { configured, foreground, code, busy } = credentials;

  if (configured === undefined || !foreground || code !== undefined)
    return (
      <Frame
        title={t('qel.credentials')}
        back={onBack}
        t={t}
        busy={credentials.reading}
        error={credentials.readFailure}
        inactive={!foreground}
        onRefresh={credentials.read}
      >
        <Card title={t('tolvar.business.accountSecurity')}>
          {code === undefined ? (
            <>
              <Field secret title={t('biz.newPassword')} value={credentials.newPassword} onChange={credentials.setNewPassword} />
              <Button disabled title={t('qel.credentials')} />
            </>
          ) : (
            <>
              <Notice text={t('biz.saveRecovery')} />
              <Value userText title={t('biz.recoveryCode')} value={code} />
              <Button title={t('biz.savedRecovery')} onPress={onBack} />
            </>
          )}
        </Card>
      </Frame>
    );

  const secret = { secureTextEntry: true, autoCapitalize: 'none', autoCorrect: false, readOnly: busy } as const;
  return (
    <BuyerAuthPage
      brandLabel="ZUNA Business"
      title={buyerAuthText(language, 'security')}
      back={onBack}
      backLabel={t('tolvar.back')}
      toolbar={<LanguagePicker iconOnly language={language} languages={languages} onChange={setLanguage} disabled={busy} />}
    >
      {configured && (
        <BuyerAuthField
          {...secret}
          label={buyerAuthText(language, 'current')}
          aria-label={t('biz.password')}
          placeholder={buyerAuthText(language, 'currentHint')}
          autoComplete="current-password"
          value={credentials.currentPassword}
          onChangeText={credentials.setCurrentPassword}
        />
      )}
      <BuyerAuthField
        {...secret}
        label={buyerAuthText(language, 'newPassword')}
        aria-label={t('biz.newPassword')}
        placeholder={buyerAuthText(language, 'newHint')}
        autoComplete="new-password"
        value={credentials.newPassword}
        onChangeText={credentials.setNewPassword}
        onSubmitEditing={credentials.save}
      />
      <ZunaText style={a.label}>{textIn(lengthRule, language)}</ZunaText>
      <ZunaText style={a.hint}>{buyerAuthText(language, 'newCode')}</ZunaText>
      {credentials.saveFailed && <Notice tone="problem" text={t('tolvar.recovery')} />}
      <BuyerAuthButton
        label={t('qel.credentials')}
        busy={busy}
        disabled={!credentials.ready}
        onPress={credentials.save}
      />
    </BuyerAuthPage>
  );
}
