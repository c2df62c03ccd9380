import { View } from 'react-native';
import { textIn, type Texts } from '../../base/texts';
import { CompactSelect } from '../../ui/controls/CompactSelect';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { a } from './authStyles';
import { BuyerAuthAccountChoice, BuyerAuthButton, BuyerAuthField, PhoneHint } from './authWidgets';
import { type AuthText, buyerAuthCountry, buyerAuthText } from './texts';
import type { SignIn } from './useSignIn';

const failure: Texts = [
  'Could not sign in. Check your details and connection.',
  'Не удалось войти. Проверьте данные и подключение.',
  'Ворид шудан муяссар нашуд. Маълумот ва пайвастшавиро санҷед.',
  'No se pudo entrar. Revisa tus datos y la conexión.',
  'Kirib bo‘lmadi. Ma’lumotlaringiz va ulanishni tekshiring.',
];

const countries = ['TJ', 'UZ', 'RU', 'US'];
const asTyped = { autoCapitalize: 'none', autoCorrect: false } as const;

/** Sign-in with a password, a new account, or a recovery: one form whose fields follow its mode. */
export function PasswordForm({ form, foreground, failed }: { form: SignIn; foreground: boolean; failed: boolean }) {
  const { t, language } = useLanguage();
  const { mode, busy } = form;
  const say = (key: AuthText) => buyerAuthText(language, key);
  const disabled = busy || !foreground;

  if (!foreground) return <Notice text={t('tolvar.pending')} />;
  if (form.newCode !== undefined)
    return (
      <>
        <Notice text={t('biz.saveRecovery')} />
        <Value userText title={t('biz.recoveryCode')} value={form.newCode} />
        <BuyerAuthButton label={t('biz.savedRecovery')} onPress={form.codeSaved} />
      </>
    );

  const creating = mode === 'create';
  const recovering = mode === 'recover';
  const autoComplete = (hint: 'username' | 'current-password') => (mode === 'signIn' ? hint : 'off');
  return (
    <>
      {!creating && (
        <BuyerAuthAccountChoice
          label={say('account')}
          personal={say('personal')}
          work={say('work')}
          value={form.role}
          onChange={form.chooseRole}
          disabled={disabled}
        />
      )}
      <BuyerAuthField
        {...asTyped}
        label={say('phone')}
        aria-label={t('biz.phone')}
        placeholder={say('phoneHint')}
        inputMode="tel"
        autoComplete={autoComplete('username')}
        readOnly={disabled}
        value={form.phone}
        onChangeText={form.setPhone}
      />
      <PhoneHint phone={form.phone} />
      {creating && (
        <>
          <BuyerAuthField
            label={say('name')}
            aria-label={t('qel.fullName')}
            placeholder={say('nameHint')}
            readOnly={disabled}
            value={form.name}
            onChangeText={form.setName}
          />
          <View style={a.field}>
            <ZunaText style={a.label}>{say('country')}</ZunaText>
            <CompactSelect
              title={t('qel.country')}
              value={form.country}
              options={countries.map(value => ({ value, label: buyerAuthCountry(value, language) }))}
              placeholder={t('tolvar.unknown')}
              identity="EXISTING_ACCOUNT_COUNTRY_CHOICES"
              enabled={!disabled}
              onChange={form.setCountry}
            />
          </View>
          <ZunaText style={a.hint}>{say('accountHelp')}</ZunaText>
        </>
      )}
      {recovering && (
        <BuyerAuthField
          {...asTyped}
          label={t('biz.recoveryCode')}
          placeholder={say('recoveryCodeHint')}
          secureTextEntry={!form.reveal}
          autoComplete="off"
          readOnly={disabled}
          value={form.recoveryCode}
          onChangeText={form.setRecoveryCode}
        />
      )}
      {!creating && (
        <BuyerAuthField
          {...asTyped}
          label={recovering ? say('newPassword') : t('biz.password')}
          aria-label={recovering ? t('biz.newPassword') : t('biz.password')}
          placeholder={recovering ? say('newHint') : say('passwordHint')}
          secureTextEntry={!form.reveal}
          show={form.reveal}
          showLabel={t('biz.password')}
          onShow={form.toggleReveal}
          autoComplete={autoComplete('current-password')}
          readOnly={disabled}
          value={form.password}
          onChangeText={form.setPassword}
          onSubmitEditing={form.submit}
        />
      )}
      {recovering && <ZunaText style={a.hint}>{say('recoverHint')}</ZunaText>}
      {mode === 'signIn' && (
        <BuyerAuthButton link label={t('biz.forgot')} disabled={disabled} onPress={form.toggleRecovery} />
      )}
      {failed && <Notice tone="problem" text={textIn(failure, language)} />}
      <BuyerAuthButton
        label={creating ? say('create') : t(recovering ? 'biz.recover' : 'biz.login')}
        busy={busy}
        disabled={disabled || !form.ready}
        onPress={form.submit}
      />
      {recovering ? (
        <BuyerAuthButton link label={say('backLogin')} disabled={disabled} onPress={form.toggleRecovery} />
      ) : (
        <BuyerAuthButton
          link
          label={say(creating ? 'existing' : 'create')}
          disabled={disabled}
          onPress={form.toggleCreation}
        />
      )}
    </>
  );
}
