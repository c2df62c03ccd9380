import type { ReactNode } from 'react';
import { View } from 'react-native';
import { identity } from '../../base/ids';
import type { RecipientInbox } from '../../runtime/records/recipients';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { Toggle } from '../../ui/controls/Toggle';
import { Value } from '../../ui/controls/Value';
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
  onAgree: (isAgreed: boolean) => void;
  disabled: boolean;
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
  const say = (index: number) => recipientConsentText(language, index);
  const money = (value?: string | number | null) => (currency && value != null ? buyerAmount(String(value), currency, language) : '—');
  const known = { ...obligation, ...components };
  const rows = services.flatMap(([field, title]) => (known[field] == null ? [] : [{ title: t(title), value: money(known[field]) }]));
  const isLocked = disabled || disclosure.recipient_is_payer !== true;
  return (
    <PageWindow
      title={say(0)}
      closeLabel={t('tolvar.back')}
      onClose={onClose}
      footer={<Button literal presentation="primary" title={say(7)} disabled={isLocked || !isAgreed} onPress={() => onAnswer('CONSENT')} />}
    >
      <Notice text={say(1)} />
      <CheckoutAction icon="package" title={say(2)} detail={destination?.address ?? '—'} />
      <MoneyRows
        rows={[
          { title: say(3), value: money(obligation?.maximum_goods_exposure ?? components.goods_maximum_exposure), strong: true },
          { title: say(4), value: say(rows.length ? 9 : 5) },
          ...rows,
        ]}
      />
      <ConsentBox text={t('tolvar.recipient.explicitFinancialConsent')} given={isAgreed} disabled={isLocked} onChange={onAgree} />
      <Notice text={say(6)} />
      <DetailDisclosure title={say(8)} identity={identity(inbox.challenge_id, inbox.purpose, disclosure.order_id, disclosure.order_revision)}>
        <Terms language={language} t={t} inbox={inbox} timeZone={timeZone} onClose={onClose} />
      </DetailDisclosure>
    </PageWindow>
  );
}

/** Any other question, with the answers to it. */
function Question({ language, t, inbox, timeZone, isAgreed, onAgree, disabled, onAnswer, onClose }: Props) {
  const { purpose, disclosure, proof } = inbox;
  const answer = (title: string, given: Answer, secondary = false) => (
    <Button secondary={secondary} title={title} disabled={disabled} onPress={() => onAnswer(given)} />
  );
  return (
    <PageWindow title={t(purposeTitle(purpose))} closeLabel={t('tolvar.back')} onClose={onClose}>
      <Terms language={language} t={t} inbox={inbox} timeZone={timeZone} onClose={onClose}>
        {purpose === 'HANDOFF' && (
          <>
            <Value strong title={t('tolvar.recipient.handoffCode')} value={proof} />
            <Notice text={t('tolvar.recipient.handoffPhysical')} />
          </>
        )}
        {purpose === 'WILLINGNESS' && (
          <View>
            {disclosure.recipient_is_payer === true && (
              <Toggle title={t('tolvar.recipient.explicitFinancialConsent')} value={isAgreed} disabled={disabled} onChange={onAgree} />
            )}
            {answer(t('tolvar.recipient.affirm'), 'AFFIRM')}
            {answer(t('tolvar.recipient.decline'), 'DECLINE', true)}
          </View>
        )}
        {purpose === 'PAYMENT_SENT' && answer(t(isCash(disclosure) ? 'tolvar.cash.reportHanded' : 'tolvar.markSent'), 'SENT')}
      </Terms>
    </PageWindow>
  );
}

/** A question to the recipient, as they would get it: whoever ordered answers it here for them. */
export const Invitation = (props: Props) =>
  props.inbox.purpose === 'PAYER_CONSENT' ? <BuyerRecipientConsent {...props} /> : <Question {...props} />;
