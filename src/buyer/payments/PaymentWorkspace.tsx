/*
 * Shows what is to be transferred to an order's sellers, and lets the payer copy the details,
 * report a transfer as sent or open a question about money. PaymentWorkspace keeps two pieces of
 * state for its cards: the message of the last copy, and the id of the one card whose goods are
 * open. The payer prop is passed down to Transfer and Clarification; without it, no report or
 * clarification is drawn. transferSentBinding checks and shapes the body of a report, and
 * transfersDue condenses the same workspace into one line about the next step.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { copyText } from '../../platform/clipboard';
import { required } from '../../runtime/bindings';
import type { Order } from '../../runtime/records/orders';
import type { PaymentSource } from '../../runtime/records/recovery';
import type { TransferCard, TransferWorkspace } from '../../runtime/records/transfers';
import { PaymentRecoveryWorkspace, paymentRecoveryText } from '../../handover';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { VisibleActions } from '../../ui/controls/VisibleActions';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { type TextKey, type Translate, useLanguage } from '../../ui/words/language';
import { buyerAmount, sumExactAmounts } from '../../ui/words/money';
import { quantityNumber } from '../../ui/words/units';
import { type BuyerDesk, handoffDesk, type OrderAtHand, type OrderCardProps } from '../desk';
import { MoneyRows, os } from '../kit';
import { nextStepText } from '../orders';
import { codeText } from '../words';
import { type OrderNames, orderNames } from './names';
import { SentReport } from './SentReport';

/** Tells the server that a transfer was made, of the order and the transfer as they were on screen. */
export function transferSentBinding(order: Pick<Order, 'context_generation' | 'current_revision'>, card: Pick<TransferCard, 'id' | 'revision' | 'state' | 'can_report_sent'>) {
  // This runs while the arguments of api.paymentSent are being made, so a failed check stops the
  // request before it goes out. Both conditions must hold: NOT_PAID alone isn't enough, and
  // can_report_sent must be exactly true.
  ensure(card.state === 'NOT_PAID' && card.can_report_sent === true, 'TOLVAR_TRANSFER_RECONCILIATION_REQUIRED');
  // Two revisions travel along, the order's and the transfer's own, so the report names the exact
  // state of both. A revision of 0 is a proper value and passes required; only a truthiness check
  // would lose it.
  return {
    reason: 'DEVICE_APP_D20_5_SUCCESSOR',
    context_generation: required(order.context_generation),
    order_revision: required(order.current_revision),
    attempt_id: required(card.id),
    expected_revision: required(card.revision),
  };
}

/**
 * One list drives the buttons, the lookup in copy_values and the text keys. A new kind therefore
 * needs its two texts as well, and `as const` lets the compiler check those keys.
 */
const copied = ['NUMBER', 'AMOUNT', 'COMMENT', 'ALL'] as const;

/** The copied value stands on the screen until there is news of the payments. */
function useCopies(workspace: TransferWorkspace, t: Translate) {
  const [told, tell] = useKeyed<string | undefined>(identity(workspace), undefined);
  // After a copy the message holds the label and, on a second line, the value itself, so that it
  // can be compared with what gets pasted. A failed copy shows only the failure text.
  const copy = (kind: (typeof copied)[number], value: string) =>
    void copyText(value).then(isCopied => tell(isCopied ? `${t(`tolvar.transfer.copied.${kind}`)}\n${value}` : t('tolvar.transfer.copyFailed')));
  return [told, copy] as const;
}

/**
 * Looked up by a card's state. A state without an entry, such as NOT_PAID, gives undefined, and no
 * advice is drawn. Transfer also leaves it out for a card that is coming back, since advice about
 * pickup wouldn't fit goods that don't come.
 */
const advice: Readonly<Record<string, TextKey>> = {
  BUYER_REPORTED_SENT: 'tolvar.transfer.doNotRepeat',
  SELLER_CONFIRMED_RECEIVED: 'tolvar.transfer.pickupOnly',
  PROBLEM_REPORTED: 'tolvar.transfer.reconcileProblem',
};

/** What has arrived, and is to come back: its goods don't come any more. */
const isComingBack = ({ state, recovery_case_id }: TransferCard): boolean => state === 'SELLER_CONFIRMED_RECEIVED' && Boolean(recovery_case_id);

/** An open question about money, or the way to open one. */
function Clarification({ desk, order, source, case_id }: { desk: BuyerDesk; order: Order; source?: PaymentSource; case_id?: string | null | undefined }) {
  // Remembers the case that onOpened reports until the workspace brings its id. The prop is read
  // only as the initial value here, so the handle below asks the prop first and falls back to this
  // state.
  const [opened, open] = useState(case_id);
  const handle = { order_id: order.id, order_revision: order.current_revision, case_id: case_id ?? opened, source };
  const known = <PaymentRecoveryWorkspace desk={handoffDesk(desk)} handle={handle} onOpened={({ id }) => open(id)} />;
  // With a case the recovery workspace stands open; before that it sits folded behind a title.
  // Going from one to the other changes the parent element, so React mounts the workspace anew and
  // its local state starts over.
  if (handle.case_id) return known;
  return (
    <DetailDisclosure title={paymentRecoveryText(desk.present.language, 'title')} identity={identity(order.id, source?.attempt_id)}>
      {known}
    </DetailDisclosure>
  );
}

type TransferProps = {
  card: TransferCard;
  isNext: boolean;
  names?: OrderNames | undefined;
  copy: (kind: (typeof copied)[number], value: string) => void;
  /** Its goods are shown: of one transfer at a time. */
  isOpen: boolean;
  /**
   * The card only asks for the change. Which card is open is decided by the parent, which alone
   * can close the others.
   */
  onGoods: () => void;
  /** What its payer can do about it; somebody else only reads. */
  payer?: { readonly desk: BuyerDesk; readonly order: Order } | undefined;
};

/** One transfer: to whom, how much, and how far it has come. */
function Transfer({ card, isNext, names, copy, isOpen, onGoods, payer }: TransferProps) {
  const { t, language } = useLanguage();
  const { instruction, state } = card;
  const { currency, covered_lines: lines, venue_id, business_id } = instruction;
  const money = (value?: string | null) => buyerAmount(value, currency, language);
  // Truthy for a case that exists and also where one may still be opened. Clarification then gets
  // either an id to show, or just the source to start from.
  const hasCase = card.recovery_case_id || card.can_open_pre_sent_recovery;
  // The first two conditions repeat those of transferSentBinding, so the button isn't offered
  // where that check would throw. With a payer_kind of RECIPIENT there is no button at all.
  // Without a payer the last comparison is true, which is why the markup tests payer again.
  const canReport = state === 'NOT_PAID' && card.can_report_sent === true && payer?.order.data.payer_kind !== 'RECIPIENT';
  return (
    <Card userText title={instruction.recipient_label ?? t('tolvar.transfer.recipient')}>
      {isNext && <Notice text={t('tolvar.transfer.next')} />}
      {names?.sellers[business_id ?? ''] && <Value userText title={t('tolvar.seller')} value={names.sellers[business_id!]} />}
      {names?.venues[venue_id ?? ''] && <Value userText title={t('tolvar.transfer.venue')} value={names.venues[venue_id!]} />}
      {[
        { title: t('tolvar.transfer.number'), value: instruction.receiving_identifier ?? '—' },
        { title: t('tolvar.amount'), value: money(instruction.amount) },
      ].map(({ title, value }) => (
        <View key={title}>
          <ZunaText style={os.muted}>{title}</ZunaText>
          <ZunaText selectable style={os.title}>
            {value}
          </ZunaText>
        </View>
      ))}
      <Value userText title={t('tolvar.transfer.comment')} value={instruction.reference} />
      <VisibleActions>
        {copied.map(kind => {
          // What gets copied comes from copy_values, not from the fields drawn above. A missing
          // value disables its button, and the check inside onPress also narrows the type to a
          // string.
          const value = card.copy_values?.[kind];
          return <Button compact secondary key={kind} title={t(`tolvar.transfer.copy.${kind}`)} disabled={!value} onPress={() => value && copy(kind, value)} />;
        })}
      </VisibleActions>
      <Notice text={codeText(t, `tolvar.transfer.state.${state}`, 'tolvar.pending')} />
      {card.problem && <Notice tone="problem" text={codeText(t, `tolvar.transfer.problem.${card.problem}`, 'tolvar.transfer.problem.OTHER')} />}
      <Blockers values={card.action_blockers ?? []} t={t} />
      {advice[state] && !isComingBack(card) && <Notice text={t(advice[state])} />}
      {payer && hasCase && <Clarification {...payer} case_id={card.recovery_case_id} source={{ attempt_id: card.id, attempt_revision: card.revision }} />}
      {payer && canReport && (
        <SentReport
          desk={payer.desk}
          title={t('tolvar.transfer.sent')}
          attempt={card.id}
          send={async api => api.paymentSent(payer.order.id, transferSentBinding(payer.order, card))}
        />
      )}
      {Boolean(lines?.length) && (
        <Button compact secondary title={`${t(isOpen ? 'tolvar.transfer.hideGoods' : 'tolvar.transfer.showGoods')} · ${lines!.length}`} onPress={onGoods} />
      )}
      {isOpen &&
        lines?.map(({ basket_line_id, quantity, amount }) => (
          <Value
            userText
            key={basket_line_id}
            title={names?.goods[basket_line_id] ?? t('tolvar.product')}
            value={[quantity && quantityNumber(quantity, language), money(amount)].filter(Boolean).join(' · ')}
          />
        ))}
    </Card>
  );
}

type Props = { workspace: TransferWorkspace; names?: OrderNames; payer?: TransferProps['payer'] };

/** What the buyer of an order transfers to its sellers, as both sides have seen it. Without a payer it is only read. */
export function PaymentWorkspace({ workspace, names, payer }: Props) {
  const { t, language } = useLanguage();
  const [told, copy] = useCopies(workspace, t);
  // One id instead of a flag for each card: opening a second card closes the first, and pressing
  // the open one sets undefined.
  const [open, show] = useState<string>();
  const { cards, next_payment_id, financial_recovery_cases: cases, financial_recovery_sources: sources } = workspace;
  // The totals use the workspace's currency, while each Transfer formats its amounts in the
  // currency of its own instruction.
  const money = (value?: string | null) => buyerAmount(value, workspace.currency, language);
  // A card is marked as next only if its id equals next_payment_id and it can be reported now.
  // Cases and sources without a card of their own follow at the end, for a payer only. A source's
  // key joins its kind with three ids, because no single one of them is relied on to tell sources
  // apart.
  return (
    <Card title={t('tolvar.transfer.workspace')}>
      {cards?.some(({ state }) => state === 'NOT_PAID') && <Notice text={t('tolvar.transfer.how')} />}
      <MoneyRows
        rows={[
          { title: t('tolvar.goodsSubtotal'), value: money(workspace.goods_total) },
          { title: t('tolvar.transfer.paid'), value: money(workspace.paid_seller_confirmed) },
          { title: t('tolvar.transfer.awaiting'), value: money(workspace.awaiting_seller_confirmation) },
          { title: t('tolvar.transfer.unpaid'), value: money(workspace.not_yet_paid) },
          { title: t('tolvar.transfer.problemTotal'), value: money(workspace.problem_amount) },
          { title: t('tolvar.transfer.remaining'), value: money(workspace.remaining), strong: true },
        ]}
      />
      <Notice text={t('tolvar.transfer.participantTruth')} />
      {told && <Notice text={told} />}
      {!cards?.length && <Notice text={t('tolvar.transfer.noInstructions')} />}
      {cards?.map(card => (
        <Transfer
          key={card.id}
          card={card}
          isNext={card.id === next_payment_id && card.can_report_sent === true}
          names={names}
          copy={copy}
          isOpen={card.id === open}
          onGoods={() => show(card.id === open ? undefined : card.id)}
          payer={payer}
        />
      ))}
      {payer && cases?.map(({ id }) => <Clarification key={id} {...payer} case_id={id} />)}
      {payer &&
        sources?.map(source => (
          <Clarification key={identity(source.source_kind, source.attempt_id, source.resolution_case_id, source.financial_source_id)} {...payer} source={source} />
        ))}
    </Card>
  );
}

/**
 * Picks one next step by a fixed priority: transfers that can be reported, then the remaining
 * sources, then money that is to come back. Undefined means that nothing is due, or that the
 * recipient pays. Two reportable cards of 10.00 and 2.50 give one 'transfer' text with their sum,
 * 12.50, even if there are remaining sources too.
 */
export function transfersDue({ order }: OrderAtHand, language: string): string | undefined {
  // An order without a workspace yields an empty object, so each list is undefined and the
  // function ends in undefined.
  const { currency, cards, financial_recovery_cases: cases, financial_recovery_sources: rest } = order.payment_workspace ?? {};
  if (order.data.payer_kind === 'RECIPIENT') return undefined;
  const due = cards?.filter(({ can_report_sent }) => can_report_sent) ?? [];
  // An empty list must give undefined and not an empty text, because the ?? chain below moves to
  // the next step only on null or undefined.
  const say = (step: 'transfer' | 'rest', amounts: Parameters<typeof sumExactAmounts>[0]) =>
    amounts.length ? nextStepText(language, step).replace('{amount}', buyerAmount(sumExactAmounts(amounts), currency, language)) : undefined;
  // Either sign is enough: a received transfer that has a recovery case, or an open financial
  // case. No amount is named for this step.
  const isOwed = cards?.some(isComingBack) || Boolean(cases?.length);
  return (
    say('transfer', due.map(({ instruction }) => instruction.amount)) ??
    say('rest', rest?.map(({ display_amount }) => display_amount) ?? []) ??
    (isOwed ? nextStepText(language, 'back') : undefined)
  );
}

/**
 * The caller must mount this only for an order that has a payment_workspace, as the assertion
 * doesn't check it. The desk and order are passed as payer, so this is the variant that can act.
 */
export const TransfersCard = ({ desk, at: { order } }: OrderCardProps) => (
  <PaymentWorkspace workspace={order.payment_workspace!} names={orderNames(order, desk.present.language)} payer={{ desk, order }} />
);
