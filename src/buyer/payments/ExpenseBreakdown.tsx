/*
 * Lays out what an order costs, from a short list of totals down to each component, good,
 * replacement case, reward and payment. Amounts are taken from the expense record and formatted,
 * not added up here. The same breakdown serves as a folded card among the order's details and as
 * the long view of the expenses page, which starts with a summary. Names of goods and venues come
 * from the order; where it has none, the expense's own names or a general word are used.
 */
import { Fragment, useState } from 'react';
import type { OrderExpense } from '../../runtime/records/expenses';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { executorOfferText } from '../../ui/words/executorOffer';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { BuyerPage, type BuyerTabProps, isUnread, type OrderCardProps, there } from '../desk';
import { MoneyRow, MoneyRows } from '../kit';
import { finalTotal } from '../orders';
import { codeText, componentText, expensePresentationText, pickupText } from '../words';
import { BuyerExpenseSummary } from './ExpenseSummary';
import { type OrderNames, orderNames } from './names';

/**
 * Without compact the details are open from the start and there is no button to fold them.
 */
type Props = { expense: OrderExpense; names: OrderNames; /** The totals first, and all else behind a button. */ compact?: boolean };

/** Everything that an order costs: for what, for whom, and how far each payment is. */
export function ExpenseBreakdown({ expense, names, compact = false }: Props) {
  const { t, language } = useLanguage();
  // The starting value is read on the first render only; a later change of compact does not fold
  // or unfold the details.
  const [open, show] = useState(!compact);
  const money = (value?: string | null) => buyerAmount(value, expense.currency, language);
  // Undefined means there is no final total yet. The first row is then titled as an estimate and
  // shows current_goods_and_services_estimate, and a notice says that it is not final.
  const total = finalTotal(expense);
  // For a pickup the second category is titled collection instead of services, and a notice tells
  // that there is no delivery.
  const isPickup = expense.receipt_method === 'BUYER_PICKUP';
  // An expense without categories simply has two rows fewer.
  const { expense_categories: categories } = expense;
  return (
    <Card title={t('tolvar.expense.title')}>
      <MoneyRows
        rows={[
          {
            title: t(total === undefined ? 'tolvar.expense.estimate' : 'tolvar.expense.final'),
            value: money(total ?? expense.current_goods_and_services_estimate),
            strong: true,
          },
          categories && { title: executorOfferText(language, 'goods'), value: money(categories.goods) },
          categories && { title: executorOfferText(language, isPickup ? 'collection' : 'services'), value: money(categories.collection_and_delivery) },
          { title: t('tolvar.expense.paid'), value: money(expense.paid_participant_confirmed) },
          { title: t('tolvar.expense.awaiting'), value: money(expense.awaiting_confirmation) },
          { title: t('tolvar.expense.unpaid'), value: money(expense.not_yet_paid) },
        ]}
      />
      {isPickup && <Notice text={pickupText(language, 'noDelivery')} />}
      {total === undefined && <Notice text={t('tolvar.expense.notFinal')} />}
      {compact && <Button compact secondary title={t(open ? 'tolvar.expense.hide' : 'tolvar.expense.details')} onPress={() => show(!open)} />}
      {open && <Details expense={expense} names={names} />}
    </Card>
  );
}

/**
 * The long part of the breakdown. Most lists may be missing and then draw nothing; payments alone
 * say so with a notice when there are none.
 */
function Details({ expense, names }: Props) {
  const { t, language } = useLanguage();
  // The extra work terms are used twice: to tell how far a component's work is paid, and for cards
  // of their own near the end.
  const { extra_work_terms: extra, goods, venue_goods_totals: totals, payments } = expense;
  // The expense's currency steps in only when the argument is undefined. A case or source whose
  // currency is null passes that null on to buyerAmount, so its amount is not given the order's
  // currency.
  const money = (value?: string | null, currency: string | null = expense.currency) => buyerAmount(value, currency, language);
  // The order's own name for a venue comes first, then the name in the venue totals, then the
  // general word for a market. In the test, venue b becomes 'Arcade' through the first step.
  const place = (id: string) => names.venues[id] ?? totals?.find(({ venue_id }) => venue_id === id)?.venue_name ?? t('tolvar.market');
  // The code becomes the end of a text key: ACTUAL asks for 'tolvar.expense.basis.ACTUAL'. The
  // last argument names the general text to go with a code that has no words.
  const basis = (code?: string | null) => codeText(t, `tolvar.expense.basis.${code ?? ''}`, 'tolvar.expense.currentTerms');
  const whose = (code?: string | null) => codeText(t, `tolvar.expense.beneficiary.${code ?? ''}`, 'tolvar.expense.participant');
  // Tells whether extra work has been paid for, by the terms that share the component's case.
  // Several terms may have the same case_id, so one that qualifies is enough for each question.
  const workPaid = (id?: string | null) => {
    const terms = extra?.filter(({ case_id }) => case_id === id) ?? [];
    // Until some term has its execution proved, nothing is said about payment at all.
    if (!terms.some(({ execution_proved }) => execution_proved)) return undefined;
    // With two terms of one case, one proved and neither confirmed by the participant, the text is
    // still 'workReceiptPending'; one confirmation changes it to 'workReceiptConfirmed'.
    return t(terms.some(({ participant_receipt_confirmed }) => participant_receipt_confirmed) ? 'tolvar.replacement.workReceiptConfirmed' : 'tolvar.replacement.workReceiptPending');
  };
  // Maximum amounts are compared with null, so a maximum of zero is still shown. Extra work gets a
  // separate card only when included_in_estimate is exactly false; a missing flag adds no card, as
  // the notice there claims that the amount is not in the estimate. Each reward is marked as not
  // paid, and as not charged too unless its scope is CONSENTED_SEARCH_REWARD.
  return (
    <>
      <MoneyRows
        rows={[
          { title: t('tolvar.transfer.problemTotal'), value: money(expense.problem_amount) },
          { title: t('tolvar.expense.remaining'), value: money(expense.remaining_expense_receipt) },
          { title: t('tolvar.expense.credit'), value: money(expense.credit_pending) },
        ]}
      />
      <Value title={t('tolvar.expense.payer')} value={t(expense.payer_kind === 'RECIPIENT' ? 'tolvar.expense.recipientPayer' : 'tolvar.expense.ordererPayer')} />
      {expense.components?.map(({ id, kind, amount, maximum_amount, venue_id, case_id, ...component }) => {
        // For other kinds this is false and no payment notice is drawn.
        const paid = kind === 'EXTRA_WORK' && workPaid(case_id);
        return (
          <Card key={id} title={componentText(t, kind)}>
            <MoneyRows rows={[{ title: t('tolvar.amount'), value: money(amount) }, maximum_amount != null && { title: t('tolvar.maximumExposure'), value: money(maximum_amount) }]} />
            <Notice text={basis(component.basis)} />
            {paid && <Notice text={paid} />}
            <Value title={t('tolvar.expense.beneficiary')} value={whose(component.beneficiary)} />
            {venue_id && <Value userText title={t('tolvar.transfer.venue')} value={place(venue_id)} />}
          </Card>
        );
      })}
      <Card title={t('tolvar.expense.goodsByVenue')}>
        <MoneyRows rows={(totals ?? []).map(({ venue_id, amount }) => ({ title: place(venue_id), value: money(amount), strong: true }))} />
        {goods?.map(({ line_id, basket_line_id, venue_id, title, ...line }) => (
          <Fragment key={line_id}>
            <MoneyRow title={names.goods[basket_line_id ?? ''] ?? title ?? t('tolvar.product')} value={money(line.amount)} />
            {venue_id && <Value userText title={t('tolvar.transfer.venue')} value={place(venue_id)} />}
            <Notice text={basis(line.basis)} />
          </Fragment>
        ))}
      </Card>
      <MoneyRows rows={[{ title: t('tolvar.expense.searchMaximum'), value: money(expense.maximum_potential_search_reward_exposure) }]} />
      {expense.resolution_financial_cases?.map(({ case_id, venue_id, replacement_goods_maximum: most, currency, original_financial_sources: sources }) => (
        <Card key={case_id} title={t('tolvar.expense.resolutionTitle')}>
          {venue_id && <Value userText title={t('tolvar.transfer.venue')} value={place(venue_id)} />}
          {most != null && <Value title={t('tolvar.replacementGoodsMaximum')} value={money(most, currency)} />}
          {sources?.map((source, index) => (
            <Card key={index}>
              <Value title={t('tolvar.expense.originalSourceAmount')} value={money(source.amount, source.currency)} />
              <Notice text={codeText(t, `tolvar.expense.resolutionReceipt.${source.receipt_state ?? ''}`, 'tolvar.expense.resolutionAllocationUnknown')} />
            </Card>
          ))}
          <Notice text={t('tolvar.expense.resolutionAllocationUnknown')} />
          <Notice text={t('tolvar.replacementOldPaymentSeparate')} />
          <Notice text={t('tolvar.expense.resolutionNoDoubleCount')} />
        </Card>
      ))}
      {extra
        ?.filter(({ included_in_estimate }) => included_in_estimate === false)
        .map(({ case_id, amount, currency, state }) => (
          <Card key={case_id} title={t('tolvar.expense.component.EXTRA_WORK')}>
            <Value title={t('tolvar.amount')} value={money(amount, currency)} />
            <Notice text={codeText(t, `tolvar.expense.extra.${state ?? ''}`, 'tolvar.expense.extraPending')} />
            <Notice text={t('tolvar.expense.extraNotIncluded')} />
          </Card>
        ))}
      {expense.reward_eligibility?.map(({ id, family, amount, currency, buyer_charge_scope: scope }) => (
        <Card key={id} title={t(family === 'FIND_FOR_ME_SEARCH_REWARD' ? 'tolvar.expense.searchReward' : 'tolvar.expense.discoveryReward')}>
          <Value title={t('tolvar.amount')} value={money(amount, currency)} />
          <Notice text={t('tolvar.expense.rewardNotPaid')} />
          {scope !== 'CONSENTED_SEARCH_REWARD' && <Notice text={t('tolvar.expense.discoveryNotCharged')} />}
        </Card>
      ))}
      <Card title={t('tolvar.expense.paymentProgress')}>
        {payments?.map(({ attempt_id, beneficiary, amount, currency, state }) => (
          <Value key={attempt_id} title={`${whose(beneficiary)} · ${money(amount, currency)}`} value={codeText(t, `tolvar.expense.payment.${state}`, 'tolvar.pending')} />
        ))}
        {!payments?.length && <Notice text={t('tolvar.expense.noInstructions')} />}
      </Card>
      <Blockers values={expense.blockers ?? []} t={t} />
    </>
  );
}

/** The costs of an order among its details. */
export function ExpensesCard({ desk: { present }, at }: OrderCardProps) {
  // Without an expense the card shrinks to a notice, so the buyer is not shown empty amounts.
  const expense = there(at.expenses);
  if (!expense) return <Notice text={present.t('tolvar.expense.notFinal')} />;
  return <ExpenseBreakdown compact expense={expense} names={orderNames(at.order, present.language)} />;
}

/** The costs of one order on a page of their own: in short first, then everything. */
export function OrderExpenses({ desk }: BuyerTabProps) {
  const { order: read, present, about } = desk;
  const { t, language } = present;
  // Going from the summary to the breakdown is one way: nothing on this page sets it back to
  // false.
  const [detailed, detail] = useState(false);
  // Either read can supply the order and its expenses. While both are empty, the page has no costs
  // to draw and its action is disabled.
  const at = read.value ?? read.alone;
  const expense = there(at?.expenses);
  // Names need the order, so they are undefined together with it; the page checks for both the
  // expense and the names before it draws either view.
  const names = at && orderNames(at.order, language);
  // Asks the desk for the details first and then moves to the order that this page is about.
  const settle = () => {
    desk.look({ details: true });
    desk.show('order', about);
  };
  // The notice waits until the expenses have been read, so a page that is still loading does not
  // claim that the costs are not final. The action depends on the order alone and works without an
  // expense.
  return (
    <BuyerPage
      desk={desk}
      reads={[read]}
      pageKey={String(detailed)}
      action={{ title: expensePresentationText(language, 'openSettlement'), secondary: true, disabled: !at, onPress: settle }}
    >
      {at && !expense && !isUnread(at.expenses) && <Notice text={t('tolvar.expense.notFinal')} />}
      {expense && names && !detailed && <BuyerExpenseSummary expense={expense} order={at?.order} names={names} onDetails={() => detail(true)} />}
      {expense && names && detailed && <ExpenseBreakdown expense={expense} names={names} />}
    </BuyerPage>
  );
}
