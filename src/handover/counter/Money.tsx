/*
 * Draws the card about money at a pickup and picks what can be done there by the state of the
 * payment and the side that looks at it. The payer reports the money as sent, which the attempt_id
 * stands for; then the seller claims the amount counted, the cashier shows a code, and the payer
 * enters it. What the seller types is kept as unfinished input that Money and MoneyReceived reach
 * through the same key, so that Money can clear it once the payment is ready.
 */
import { identity } from '../../base/ids';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { useEnded, useUnfinished } from '../../ui/page/useUnfinished';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { PurposeCodeEntry } from '../codes/PurposeCodeEntry';
import { handoffText, sellerPickupText } from '../codes/texts';
import { Person } from './Person';
import type { ReadPickup } from './usePickup';

/**
 * The currency is missing until something is typed, and that differs from an empty one: a missing
 * currency falls back to that of the money, while one that was emptied by hand stays empty and
 * keeps the claim disabled.
 */
type Received = { readonly amount: string; readonly currency?: string };
const nothing: Received = { amount: '' };
/** Whoever counts the money may be done before the payer has said that it was given. */
const useReceived = ({ session, about }: ReadPickup) => useUnfinished(session, identity('received', about), nothing);

type Props = { at: ReadPickup };

/** What is paid at the counter, and whether both say so. */
export function Money({ at, primary }: Props & { primary: boolean }) {
  const { t, language } = useLanguage();
  const { view, actor, isSeller } = at;
  const { money } = view;
  const [, type] = useReceived(at);
  // This stands before the early return because hooks have to run in the same order at every
  // render. Hence money may still be missing here, which counts as not ready.
  useEnded(money?.ready === true, () => type(undefined));
  if (!money) return null;
  const { cashier, ready } = money;
  // A receipt that is still pending keeps the actions on view even when no money is required any
  // more.
  const isDue = money.required || money.receipt_pending;
  // Payment must be refused by an explicit false; a missing payment_allowed doesn't count. For
  // example, with required false, receipt_pending true and payment_allowed false, Transfer is
  // shown, but as soon as there is an attempt_id the seller gets MoneyReceived and the payer
  // MoneyGiven.
  const isTransfer = !money.required && money.payment_allowed === false && !money.attempt_id && !money.prior_purchase_reconciliation;
  return (
    <Card title={sellerPickupText(language, 'money')}>
      {money.amount && money.currency && <Value title={t('tolvar.amount')} value={buyerAmount(money.amount, money.currency, language)} />}
      {money.buyer_payment_pending && <Notice text={sellerPickupText(language, 'buyerPending')} />}
      {money.recorded_money_reconciliation && <Notice text={sellerPickupText(language, 'recordedMoney')} />}
      {money.prior_purchase_reconciliation && <Notice text={sellerPickupText(language, 'priorPurchase')} />}
      {cashier && cashier.user_id !== actor && <Person at={at} card={cashier} party="CASHIER" role={t('tolvar.seller')} />}
      {!isDue && <Notice text={sellerPickupText(language, 'prepaid')} />}
      {isDue && ready && <Notice text={handoffText(language, 'complete')} />}
      {isDue && !ready && (isTransfer ? <Transfer at={at} /> : isSeller ? <MoneyReceived at={at} primary={primary} /> : <MoneyGiven at={at} />)}
    </Card>
  );
}

/** It is confirmed where the order's payment stands: nothing can be counted here. */
function Transfer({ at: { view, isSeller } }: Props) {
  const { language } = useLanguage();
  if (isSeller) return <Notice text={sellerPickupText(language, 'moneyFirst')} />;
  // Money has already put up its own notice about the pending payment then, so nothing is added.
  return view.money?.buyer_payment_pending ? null : <Notice text={sellerPickupText(language, 'buyerPays')} />;
}

/**
 * The amount starts empty and isn't filled in from money.amount: the claim carries what the seller
 * types.
 */
function MoneyReceived({ at, primary }: Props & { primary: boolean }) {
  const { language } = useLanguage();
  const { view, actor, disabled, reason, setReason, press, show } = at;
  const { money } = view;
  // Typing an amount stores the currency shown at that moment with it, so a later change of
  // money.currency no longer reaches the field.
  const [{ amount, currency = money?.currency ?? '' }, type] = useReceived(at);
  // Another seller than the cashier can't show the code. Once it can be shown, the primary action
  // moves from the claim to the showing, so the two are never primary together.
  const canShow = money?.cashier?.user_id === actor && money.challenge?.state === 'AWAITING';
  // The claim waits for the payer's attempt, though amount and currency can be typed before that.
  const isTold = view.can_confirm_money === true && Boolean(money?.attempt_id);
  return (
    <>
      {!money?.attempt_id && <Notice text={sellerPickupText(language, 'payerFirst')} />}
      <Field title={sellerPickupText(language, 'reason')} value={reason} onChange={setReason} />
      <Field number title={sellerPickupText(language, 'amount')} value={amount} onChange={text => type({ amount: text, currency })} />
      <Field
        title={sellerPickupText(language, 'currency')}
        value={currency}
        onChange={text => type({ amount, currency: text.toUpperCase().slice(0, 3) })}
      />
      <BusinessPrimaryAction active={primary && !canShow} intent={identity(money?.attempt_id, amount, currency)}>
        <Button
          title={sellerPickupText(language, 'received')}
          disabled={disabled || !isTold || !amount || !currency}
          onPress={() => press('MONEY_CLAIM', { amount, currency })}
        />
      </BusinessPrimaryAction>
      <BusinessPrimaryAction active={primary && canShow} intent={money?.challenge?.challenge_id}>
        <Button secondary title={sellerPickupText(language, 'cashShow')} disabled={disabled || !canShow} onPress={() => show('MONEY_RECEIPT')} />
      </BusinessPrimaryAction>
    </>
  );
}

/**
 * One button serves both an ordinary payment and the reconciliation of a prior one, and an
 * attempt_id disables it in either case, so that the money isn't reported twice.
 */
function MoneyGiven({ at }: Props) {
  const { language } = useLanguage();
  const { view, disabled, press, verify } = at;
  // The name money means the remaining fields from here on. Amount and currency are sent as null
  // where they are missing.
  const { attempt_id, amount = null, currency = null, prior_purchase_reconciliation: isRecorded, ...money } = view.money ?? {};
  // The two cases treat a missing flag in opposite ways: a prior purchase needs
  // can_reconcile_prior to be true, while an ordinary payment is stopped by an explicit false
  // alone.
  const mayPay = isRecorded ? money.can_reconcile_prior === true : money.payment_allowed !== false;
  return (
    <>
      <Button
        title={sellerPickupText(language, isRecorded ? 'reconcilePrior' : 'sent')}
        disabled={disabled || !mayPay || Boolean(attempt_id)}
        onPress={() => press(isRecorded ? 'MONEY_RECONCILE_PRIOR' : 'MONEY_SENT', { amount, currency })}
      />
      {Boolean(attempt_id) && !money.challenge && <Notice text={sellerPickupText(language, 'sellerCounts')} />}
      <PurposeCodeEntry purpose="MONEY_RECEIPT" challenge={money.challenge} disabled={disabled} onVerify={verify('MONEY_VERIFY')} />
    </>
  );
}
