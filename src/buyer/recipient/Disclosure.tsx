/*
 * Lays out what a recipient is told before answering: the place and timing, the amounts if they
 * are the payer, and the payment instruction if there is one. `RecipientDisclosure` is the entry
 * and adds `Money` only for a payer. Both format through `useMoney`, so amounts follow the
 * reader's language. Most money rows depend on the data: an amount that is absent leaves no empty
 * row behind.
 */
import type { RecipientDisclosure as Disclosure } from '../../runtime/records/recipients';
import { PayingBy } from '../../ui/business/PayingBy';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { type TextKey, type Translate, useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { ReplacementFinancialTerms } from '../kit';
import { isCash, servicesOf } from './decision';

type Props = { disclosure: Disclosure; t: Translate };

/** Amounts may come as numbers. */
function useMoney() {
  const { language } = useLanguage();
  // Null and undefined are passed on as they are; turning them into text would give the words
  // "null" or "undefined" as an amount.
  return (value: string | number | null | undefined, currency?: string | null) => buyerAmount(value == null ? value : String(value), currency, language);
}

/** What a recipient who pays would agree to, amount by amount. */
function Money({ disclosure, t }: Props) {
  const amount = useMoney();
  const { financial_obligation: obligation, access_choice: choice } = disclosure;
  // This currency applies to the rows below, and to a settlement that names none of its own.
  const { services, currency } = servicesOf(disclosure);
  // Drops amounts that are null or undefined but keeps zero, so a fee of 0 is still shown as free
  // of charge. The title is the React key, so it may occur once per call: the titles that repeat,
  // such as the maximum exposure and the stair fee, stand in separate calls.
  const rows = (...all: readonly (readonly [title: TextKey, value: string | number | null | undefined])[]) =>
    all.map(([title, value]) => value != null && <Value key={title} title={t(title)} value={amount(value, currency)} />);
  // The obligation's own maximum comes first, then the services, then the terms of a replacement
  // and the prices of an access choice. The note about a separate receipt appears with any extra
  // work amount, even zero.
  return (
    <>
      <Notice text={t('tolvar.recipient.separateConsent')} />
      {rows(['tolvar.maximumExposure', obligation?.maximum_goods_exposure])}
      {rows(
        ['tolvar.maximumExposure', services.goods_maximum_exposure],
        ['tolvar.deliveryAmount', services.delivery_service_amount],
        ['tolvar.stairFee', services.stair_fee],
        ['tolvar.totalExposure', services.total_buyer_exposure],
        ['tolvar.expense.component.KARVO_WORK', obligation?.maximum_fee],
        ['tolvar.extraWork', obligation?.extra_work_amount],
      )}
      {obligation?.extra_work_amount != null && <Notice text={t('tolvar.extraReceiptSeparate')} />}
      <ReplacementFinancialTerms financial={obligation ?? {}} t={t} />
      {rows(
        ['tolvar.recipient.choice.GROUND_LEVEL', services.ground_level_stair_fee],
        ['tolvar.stairFee', services.paid_stair_fee],
        ['tolvar.deliveryAmount', services.delivery_service_unchanged],
      )}
      {(choice === 'GROUND_LEVEL' || choice === 'PAID_STAIRS') && <Notice text={t(`tolvar.recipient.choice.${choice}`)} />}
      {obligation?.karvo_handoff_settlements?.map(({ components }, index) => (
        <Value key={index} title={t('tolvar.cash.karvoOnce')} value={amount(components?.total, components?.currency ?? currency)} />
      ))}
    </>
  );
}

/** What somebody is told before they say whether they receive an order, and pay for it. */
export function RecipientDisclosure({ disclosure, t }: Props) {
  const amount = useMoney();
  const { recipient, destination, timing_context, recipient_is_payer, instruction } = disclosure;
  // Money needs a strict true, so a missing `recipient_is_payer` shows no terms of payment. The
  // instruction does not depend on it and can appear for anybody.
  return (
    <>
      <Value userText title={t('tolvar.recipient.name')} value={recipient} />
      <Value userText title={t('tolvar.address')} value={destination?.address} />
      <Value userText title={t('tolvar.instructions')} value={destination?.instructions} />
      <Value userText title={t('tolvar.recipient.timing')} value={timing_context} />
      {recipient_is_payer === true && <Money disclosure={disclosure} t={t} />}
      {instruction && (
        <>
          <Value title={t('tolvar.amount')} value={amount(instruction.amount, instruction.currency)} />
          <PayingBy instruction={instruction.instruction} />
          <Notice text={t(isCash(disclosure) ? 'tolvar.cash.claimNotReceipt' : 'tolvar.participantNotBank')} />
        </>
      )}
    </>
  );
}
