/*
 * Lets a buyer receive an order themselves or name somebody else, as a form within a page or as a
 * window over it. The draft lives with the caller: it comes in as value, and every edit goes out
 * through set as a complete new draft, which has to come back as value before the fields show it.
 * The window wraps that same form and adds a title, a way back and a button that waits for a valid
 * draft. The plain look gets full sentences, buttons and a card, any other look short pills.
 */
import { type ComponentProps, useState } from 'react';
import { View } from 'react-native';
import { spoken } from '../../base/texts';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { FieldBox } from '../../ui/controls/FieldBox';
import { Notice } from '../../ui/controls/Notice';
import { Press } from '../../ui/controls/Press';
import { useIsPlain } from '../../ui/look/useLook';
import { PageWindow } from '../../ui/page/PageWindow';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { type TextKey, useLanguage } from '../../ui/words/language';
import { CheckoutPill, cp } from '../kit';
import { checkoutText } from '../words';
import { isPhone, type RecipientDraft, recipientValid } from './recipient';
import { recipientForm, recipientWindow } from './texts';

type FormProps = {
  value: RecipientDraft;
  /**
   * Takes the whole draft, not just the changed part, so a caller can store it as it is.
   */
  set: (next: RecipientDraft) => void;
  /** Whether somebody else can receive it. */
  successor: boolean;
};

/** Who receives an order, when, and who pays for it. */
export function RecipientSetup({ value, set, successor }: FormProps) {
  const { t, language } = useLanguage();
  const isPlain = useIsPlain();
  // The plain look has no button for opening the help, so its notices start open. Elsewhere they
  // stay folded until the question mark is pressed.
  const [helps, help] = useState(isPlain);
  const { kind, phone, payer } = value;
  // Lays the change over the draft of this render, so whatever isn't mentioned survives. With kind
  // THIRD_PARTY and name Anora, edit({ kind: 'SELF' }) hides the name but keeps it, and switching
  // back shows it again.
  const edit = (change: Partial<RecipientDraft>) => set({ ...value, ...change });
  // The extras are spread last and therefore win. The phone field relies on this to put its own
  // onChangeText in place of the common one.
  const field = (name: 'name' | 'phone' | 'timing', more: Partial<ComponentProps<typeof FieldBox>>) => {
    const full = t(`tolvar.recipient.${name}`);
    // Short labels exist for phone and timing, not for the name. Where a short one is seen,
    // aria-label still carries the full wording.
    const label = isPlain || name === 'name' ? full : recipientForm(language, name);
    return <FieldBox label={label} aria-label={full} value={value[name]} onChangeText={text => edit({ [name]: text })} {...more} />;
  };
  /** In a word, or told in full. */
  const option = (word: 'me' | 'another' | 'recipient', full: TextKey, selected: boolean, change: Partial<RecipientDraft>, disabled = false) =>
    isPlain ? (
      <Button title={t(full)} chosen={selected} disabled={disabled} onPress={() => edit(change)} />
    ) : (
      <CheckoutPill label={recipientForm(language, word)} selected={selected} disabled={disabled} onPress={() => edit(change)} />
    );
  // The further fields depend on the draft's kind, not on successor, which merely disables the
  // second choice. A phone typed as +992 (90) 000-00-15 is stored as +992900000015: spaces,
  // brackets and hyphens go, the plus stays. An empty phone raises no format issue, but it doesn't
  // make the draft valid either.
  const form = (
    <View style={{ gap: 16 }}>
      <View role="group" aria-label={t('tolvar.recipient')} style={cp.row}>
        {option('me', 'tolvar.recipient.self', kind === 'SELF', { kind: 'SELF' })}
        {option('another', 'tolvar.recipient.third', kind === 'THIRD_PARTY', { kind: 'THIRD_PARTY' }, !successor)}
      </View>
      {kind === 'THIRD_PARTY' && (
        <>
          {field('name', { placeholder: checkoutText(language, 'enterName') })}
          {field('phone', {
            placeholder: checkoutText(language, 'enterPhone'),
            inputMode: 'tel',
            // Numbers are copied as people write them.
            onChangeText: text => edit({ phone: text.replace(/[\s()-]/g, '') }),
            issue: phone && !isPhone(phone) ? t('tolvar.recipient.phoneFormat') : undefined,
          })}
          {field('timing', { placeholder: checkoutText(language, 'enterTime'), multiline: true })}
          <ZunaText role="heading" style={cp.heading}>
            {checkoutText(language, 'whoPays')}
          </ZunaText>
          <View role="group" aria-label={checkoutText(language, 'whoPays')} style={cp.row}>
            {option('me', 'tolvar.recipient.ORDERER', payer === 'ORDERER', { payer: 'ORDERER' })}
            {option('recipient', 'tolvar.recipient.RECIPIENT', payer === 'RECIPIENT', { payer: 'RECIPIENT' })}
          </View>
          <View style={cp.consent}>
            <ZunaText style={[cp.muted, { flex: 1 }]}>{checkoutText(language, 'recipientConfirms')}</ZunaText>
            {!isPlain && (
              <Press label={t('tolvar.recipient.setup')} aria-expanded={helps} onPress={() => help(!helps)} style={cp.link}>
                <ZunaIcon name="circle-help" size={20} color={colors.muted} />
              </Press>
            )}
          </View>
          {helps && (
            <>
              <Notice text={t('tolvar.recipient.noAccount')} />
              <Notice text={t('tolvar.recipient.beforePreparation')} />
            </>
          )}
        </>
      )}
    </View>
  );
  return isPlain ? <Card title={t('tolvar.recipient.setup')}>{form}</Card> : form;
}

/** The same over the whole screen. What is typed counts at once: every way out only closes it. */
export function BuyerRecipientWindow({ onClose, ...form }: FormProps & { onClose: () => void }) {
  const { language } = useLanguage();
  const say = spoken(recipientWindow, language);
  // The footer button and the way back both call onClose, since each edit has already gone out
  // through set. Validity holds back the button alone, so an incomplete draft can be left behind;
  // checkoutBlocker then names it before the goods can be confirmed.
  return (
    <PageWindow
      title={say('title')}
      closeLabel={say('back')}
      onClose={onClose}
      footer={<Button literal presentation="primary" title={say('save')} disabled={!recipientValid(form.value)} onPress={onClose} />}
    >
      <RecipientSetup {...form} />
    </PageWindow>
  );
}
