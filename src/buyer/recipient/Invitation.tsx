/*
 * Puts a question to the recipient on the screen and reports the answer through `onAnswer`; it
 * sends nothing and keeps no consent of its own. `Invitation` picks the form: consent to pay gets
 * its own page with the money first, while other questions, and all of them in the plain look, go
 * through `Question`. Both forms show the same `Terms`, so what is disclosed does not depend on
 * the look. Agreement is held by the caller and comes back as `isAgreed`.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { spoken } from '../../base/texts';
import { identity } from '../../base/ids';
import type { RecipientInbox } from '../../runtime/records/recipients';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Toggle } from '../../ui/controls/Toggle';
import { Value } from '../../ui/controls/Value';
import { useIsPlain } from '../../ui/look/useLook';
import { PageWindow } from '../../ui/page/PageWindow';
import type { Translate } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { orderDate } from '../facts';
import { CheckoutAction, ConsentBox, MoneyRows } from '../kit';
import { PaymentWorkspace } from '../payments';
import { type Answer, isCash, servicesOf } from './decision';
import { RecipientDisclosure } from './Disclosure';
import { purposeTitle } from './purposes';
import { recipientConsentText } from './texts';

type Props = {
  language: string;
  t: Translate;
  inbox: RecipientInbox;
  /** Where the order's places are. */
  timeZone: string | undefined;
  /** Whether the recipient agrees to exactly this. */
  isAgreed: boolean;
  /**
   * Passes on a tick or its removal; the caller must feed it back as `isAgreed`, or the consent
   * never shows as given.
   */
  onAgree: (isAgreed: boolean) => void;
  disabled: boolean;
  /**
   * Called with the answer alone; the caller knows which question is open.
   */
  onAnswer: (answer: Answer) => void;
  onClose: () => void;
};

/** All that the question says, whatever it asks. */
const Terms = ({ language, t, inbox, timeZone, children, onClose }: Pick<Props, 'language' | 't' | 'inbox' | 'timeZone' | 'onClose'> & { children?: ReactNode }) => (
  <>
    <Notice text={t('tolvar.recipient.devInbox')} />
    <RecipientDisclosure disclosure={inbox.disclosure} t={t} />
    <Value title={t('tolvar.expires')} value={orderDate(inbox.deadline, language, timeZone)} />
    {inbox.transfer_workspace && <PaymentWorkspace workspace={inbox.transfer_workspace} />}
    {children}
    <Button secondary title={t('tolvar.recipient.closeInbox')} onPress={onClose} />
  </>
);

/**
 * Maps fields to titles in the order they are shown. Two fields may share a title, such as both
 * stair fees, so a title does not identify a row.
 */
const services = [
  ['delivery_service_amount', 'tolvar.deliveryAmount'],
  ['stair_fee', 'tolvar.stairFee'],
  ['total_buyer_exposure', 'tolvar.totalExposure'],
  ['maximum_fee', 'tolvar.expense.component.KARVO_WORK'],
  ['extra_work_amount', 'tolvar.extraWork'],
  ['ground_level_stair_fee', 'tolvar.recipient.choice.GROUND_LEVEL'],
  ['paid_stair_fee', 'tolvar.stairFee'],
  ['delivery_service_unchanged', 'tolvar.deliveryAmount'],
] as const;

/** Asks whether the recipient pays: the money first, and then all the terms. */
export function BuyerRecipientConsent({ language, t, inbox, timeZone, isAgreed, onAgree, disabled, onAnswer, onClose }: Props) {
  const { disclosure } = inbox;
  const { financial_obligation: obligation, destination } = disclosure;
  const { services: components, currency } = servicesOf(disclosure);
  const say = spoken(recipientConsentText, language);
  // Without a currency an amount would be ambiguous, so a dash stands in its place.
  const money = (value?: string | number | null) => (currency && value != null ? buyerAmount(String(value), currency, language) : '—');
  // Where both carry the same field, the one from the services wins, as it is spread last.
  const known = { ...obligation, ...components };
  // Leaves out absent amounts but keeps zero. With only a delivery amount and a stair fee of 0
  // known, two rows remain.
  const rows = services.flatMap(([field, title]) => (known[field] == null ? [] : [{ title: t(title), value: money(known[field]) }]));
  // Someone who is not marked as the payer can read this page, but neither tick the consent nor
  // confirm.
  const isLocked = disabled || disclosure.recipient_is_payer !== true;
  // Confirming needs both an unlocked page and the tick. The maximum is the obligation's, or else
  // the services'. The services row points to the exact rows if there are any, and otherwise says
  // that they come separately.
  return (
    <PageWindow
      title={say('title')}
      closeLabel={t('tolvar.back')}
      onClose={onClose}
      footer={<Button literal presentation="primary" title={say('confirm')} disabled={isLocked || !isAgreed} onPress={() => onAnswer('CONSENT')} />}
    >
      <Notice text={say('agreement')} />
      <CheckoutAction icon="package" title={say('order')} detail={destination?.address ?? '—'} />
      <MoneyRows
        rows={[
          { title: say('maximum'), value: money(obligation?.maximum_goods_exposure ?? components.goods_maximum_exposure), strong: true },
          { title: say('services'), value: say(rows.length ? 'seeExact' : 'separately') },
          ...rows,
        ]}
      />
      <ConsentBox text={t('tolvar.recipient.explicitFinancialConsent')} given={isAgreed} disabled={isLocked} onChange={onAgree} />
      <Notice text={say('help')} />
      <DetailDisclosure title={say('exact')} identity={identity(inbox.challenge_id, inbox.purpose, disclosure.order_id, disclosure.order_revision)}>
        <Terms language={language} t={t} inbox={inbox} timeZone={timeZone} onClose={onClose} />
      </DetailDisclosure>
    </PageWindow>
  );
}

/** Any question, with the answers to it: over the whole page, or a card of it in the plain look. */
function Question({ language, t, inbox, timeZone, isAgreed, onAgree, disabled, onAnswer, onClose }: Props) {
  const { purpose, disclosure, proof } = inbox;
  // Builds a button that gives one fixed answer. `isOpen` adds a condition of its own on top of
  // `disabled`, which always applies.
  const answer = (title: string, given: Answer, { secondary = false, isOpen = true } = {}) => (
    <Button secondary={secondary} title={title} disabled={disabled || !isOpen} onPress={() => onAnswer(given)} />
  );
  const isPayer = disclosure.recipient_is_payer === true;
  const isPlain = useIsPlain();
  const title = t(purposeTitle(purpose));
  // The purpose decides what follows the common terms. A handoff shows its code and has no answer
  // button. With WILLINGNESS a payer may tick the financial consent, but both answers are open
  // without it; with PAYER_CONSENT the answer stays closed until it is ticked. A sent payment is
  // worded by whether it was cash.
  const terms = (
    <Terms language={language} t={t} inbox={inbox} timeZone={timeZone} onClose={onClose}>
      {purpose === 'HANDOFF' && (
        <>
          <Value strong title={t('tolvar.recipient.handoffCode')} value={proof} />
          <Notice text={t('tolvar.recipient.handoffPhysical')} />
        </>
      )}
      {isPayer && (purpose === 'WILLINGNESS' || purpose === 'PAYER_CONSENT') && (
        <Toggle title={t('tolvar.recipient.explicitFinancialConsent')} value={isAgreed} disabled={disabled} onChange={onAgree} />
      )}
      {purpose === 'WILLINGNESS' && (
        <View>
          {answer(t('tolvar.recipient.affirm'), 'AFFIRM')}
          {answer(t('tolvar.recipient.decline'), 'DECLINE', { secondary: true })}
        </View>
      )}
      {purpose === 'PAYER_CONSENT' && answer(t('tolvar.recipient.consent'), 'CONSENT', { isOpen: isPayer && isAgreed })}
      {purpose === 'PAYMENT_SENT' && answer(t(isCash(disclosure) ? 'tolvar.cash.reportHanded' : 'tolvar.markSent'), 'SENT')}
    </Terms>
  );
  // The plain look has no window over the page, so the close button within the terms is the way
  // out there.
  if (isPlain) return <Card title={title}>{terms}</Card>;
  return (
    <PageWindow title={title} closeLabel={t('tolvar.back')} onClose={onClose}>
      {terms}
    </PageWindow>
  );
}

/** A question to the recipient, as they would get it: whoever ordered answers it here for them. */
export function Invitation(props: Props) {
  const isPlain = useIsPlain();
  // Both forms take the same props, so switching the look keeps the question and the agreement
  // given so far.
  return props.inbox.purpose === 'PAYER_CONSENT' && !isPlain ? <BuyerRecipientConsent {...props} /> : <Question {...props} />;
}
