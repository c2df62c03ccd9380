/*
 * Shows a buyer the end of one delivery as a single card with two states. Until the receipt is
 * both delivered and confirmed, the card lists the goods, whatever stands in the way, the
 * recipient's code and a button to get or show a code. After that it gives thanks and leads on to
 * the orders. That state is worked out once at the top and decides the heading, the order of the
 * lower buttons and the label of the total. The receipt and the code come in through `at`; the
 * state kept here is just whether the details are unfolded.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isZero } from '../../base/decimal';
import { identity } from '../../base/ids';
import { handoffText, PrivateCodeWindow, type ReceiptAtHand, RecipientsCode, Unready } from '../../handover';
import { deviceTimeZone } from '../../platform/clock';
import type { OrderExpense } from '../../runtime/records/expenses';
import type { Order } from '../../runtime/records/orders';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { useBuyerOrderPresentation } from '../../ui/page/orderSurface';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { isOf } from '../desk';
import { lineOrdered, comingLines } from '../facts';
import { GoodsLine, MoneyRows, os } from '../kit';
import { finalTotal, orderSurfaceText } from '../orders';
import { componentText, orderCopy } from '../words';
import { receiptText, type ReceiptWords } from './texts';

type Props = {
  /**
   * Carries the receipt together with what can be done about its code, so this component neither
   * fetches nor asks for anything by itself.
   */
  at: ReceiptAtHand;
  order: Order;
  /**
   * While this is undefined no money rows appear, but the notice that the cost is not final does.
   */
  expense: OrderExpense | undefined;
  /** The goods' pictures may be loaded. */
  enabled: boolean;
  onOrders: () => void;
  /**
   * Undefined where no problem can be reported; the button is then left out, not disabled.
   */
  onProblems: (() => void) | undefined;
};

/** The end of a delivery as its buyer sees it: first the goods are checked, then the purchase is complete. */
export function BuyerDeliveryReceipt({ at, order, expense, enabled, onOrders, onProblems }: Props) {
  const { language } = useLanguage();
  const { receipt, disabled, isDue, issue, shown } = at;
  const say = (key: ReceiptWords) => receiptText(language, key);
  // Both parts are needed: a receipt in state DELIVERED without a confirmation_id still counts as
  // unfinished, so the goods and the code stay on the card.
  const isComplete = receipt?.state === 'DELIVERED' && Boolean(receipt.confirmation_id);
  const about = [order.id, order.current_revision];
  // Goes into the intent of the code buttons, so that a new revision, assignment, state or
  // challenge makes it a different intent although the title is the same. Without a receipt the
  // last four parts are undefined. Showing a code waits for `disabled` alone, while asking for one
  // also needs `isDue`.
  const now = [...about, receipt?.assignment_id, receipt?.state, receipt?.confirmation_id, receipt?.challenge?.challenge_id];
  // Whoever has got a code is to show it, and only without one to get another.
  const next = at.canShow
    ? { title: handoffText(language, 'show'), disabled, intent: identity('show-final', ...now), onPress: at.show }
    : { title: say('issue'), disabled: disabled || !isDue, intent: identity('issue-final', ...now), onPress: issue };
  // A completed purchase has one action left, going to the orders. It ignores `disabled`, so a
  // buyer can leave this page even while the receipt's own actions are held back.
  const action = isComplete
    ? { title: say('orders'), disabled: false, intent: identity('orders', ...about, receipt.confirmation_id), onPress: onOrders }
    : next;
  // The hook is offered the action and answers whether it has been taken over elsewhere on the
  // page. It must run on each render, before any return.
  const isLifted = useBuyerOrderPresentation('receipt', orderSurfaceText(language, isComplete ? 'received' : 'receiving'), action);
  // Drawn from the same `action` as the one offered to the page, so title and disabled state
  // agree, and the button is not there twice when the action is lifted.
  const own = !isLifted && <Button title={action.title} disabled={action.disabled} onPress={action.onPress} />;
  const problems = onProblems && <Button secondary title={say('problem')} onPress={onProblems} />;
  // While goods are being received the main button stands above the one for problems; once
  // complete the two change places. The code window is mounted in both states and is driven by
  // `shown.code` alone.
  return (
    <View style={os.card}>
      <View style={[os.row, styles.head]}>
        <View style={[styles.tile, isComplete && styles.done]}>
          <ZunaIcon name={isComplete ? 'check' : 'package'} size={24} />
        </View>
        <View style={os.product}>
          <ZunaText role="heading" style={os.heading}>
            {say(isComplete ? 'completed' : 'check')}
          </ZunaText>
          <ZunaText style={os.muted}>{say(isComplete ? 'thanks' : 'before')}</ZunaText>
        </View>
      </View>
      {!isComplete && <Goods at={at} order={order} enabled={enabled} />}
      <Money order={order} expense={expense} isComplete={isComplete} />
      {isComplete ? (
        <>
          <View style={styles.payments}>
            <ZunaText style={os.heading}>{say('payments')}</ZunaText>
            <ZunaText style={os.muted}>{say('apart')}</ZunaText>
          </View>
          {problems}
          {own}
        </>
      ) : (
        <>
          <Unready failure={at.read.failure} code={shown.failure} />
          <RecipientsCode receipt={receipt} />
          {own}
          {problems}
        </>
      )}
      <Details at={at} />
      <PrivateCodeWindow value={shown.code} onClose={shown.hide} />
    </View>
  );
}

/**
 * Lists the lines that are coming, and warns below them if fewer packages were delivered than the
 * receipt names.
 */
function Goods({ at: { receipt }, order, enabled }: Pick<Props, 'at' | 'order' | 'enabled'>) {
  const { language } = useLanguage();
  const { delivered_packages: delivered } = order.delivery_summary ?? {};
  // Nothing delivered yet is not partial, as zero is falsy. With three packages on the receipt, 1
  // delivered gives the warning, while 0 or 3 do not. A receipt without packages counts as length
  // 0, so it gives none either.
  const isPartial = Boolean(delivered) && delivered! < (receipt?.packages?.length ?? 0);
  return (
    <>
      {comingLines(order).map(line => {
        // The name in the reader's language comes first, then the general one, then a dash. The
        // currency is taken from the line's own snapshot, not from the order.
        const { names, name, currency_code } = line.snapshot;
        return (
          <GoodsLine
            key={line.id}
            line={line}
            language={language}
            scope={`${order.id}:receipt`}
            enabled={enabled}
            name={names?.[language] ?? name ?? '—'}
            details={[lineOrdered(line, language)]}
            amount={buyerAmount(line.quantity.goods_subtotal, currency_code, language)}
          />
        );
      })}
      {isPartial && <Notice text={receiptText(language, 'partial')} />}
    </>
  );
}

/** What the order costs. It is final once both its fields say so. */
function Money({ order, expense, isComplete }: Pick<Props, 'order' | 'expense'> & { isComplete: boolean }) {
  const { t, language } = useLanguage();
  // An expense that does not belong to this order is treated as if there were none, so its amounts
  // never appear here.
  const usable = expense && isOf(expense, order) ? expense : undefined;
  // Serves both as the amount and as the sign that it is final: with a value the row shows it
  // under the title of a total, without one the row falls back to the current estimate and the
  // notice below stays.
  const final = usable && finalTotal(usable);
  const { currency, awaiting_confirmation: awaiting } = usable ?? {};
  const money = (value: string | null | undefined) => buyerAmount(value, currency, language);
  const total = isComplete ? receiptText(language, 'cost') : orderSurfaceText(language, 'total');
  // Entries may be undefined or false where a row does not apply. The awaited amount gets a row
  // only if it is present and not zero, so "nothing awaited" is not shown as an amount.
  return (
    <>
      <MoneyRows
        rows={[
          ...(usable?.components ?? []).map(({ kind, amount }) => ({ title: componentText(t, kind), value: money(amount) })),
          usable && { title: final ? total : t('tolvar.expense.estimate'), value: money(final ?? usable.current_goods_and_services_estimate), strong: true },
          Boolean(awaiting) && !isZero(awaiting!) && { title: t('tolvar.expense.awaiting'), value: money(awaiting) },
        ]}
      />
      {!final && <ZunaText style={os.muted}>{t('tolvar.expense.notFinal')}</ZunaText>}
    </>
  );
}

/**
 * Stays folded until pressed. Unfolded, it repeats the standing warnings, and then tells as of
 * when the server's data is, in the device's time zone, or that there are no details without a
 * receipt.
 */
function Details({ at: { receipt } }: Pick<Props, 'at'>) {
  const { language } = useLanguage();
  const [isOpen, open] = useState(false);
  return (
    <>
      <Button compact secondary title={receiptText(language, 'details')} onPress={() => open(!isOpen)} />
      {isOpen && (
        <>
          {(['finalWarn', 'noPhoto', 'separate'] as const).map(text => <Notice key={text} text={handoffText(language, text)} />)}
          {receipt ? (
            <Value date timeZone={deviceTimeZone()} title={handoffText(language, 'asof')} value={receipt.server_as_of} />
          ) : (
            <Notice text={orderCopy(language, 'noDetails')} />
          )}
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  head: { gap: 12 },
  tile: { width: 44, height: 44, borderRadius: 12, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.pale },
  done: { backgroundColor: '#E4F6ED' },
  payments: { gap: 2, padding: 14, borderWidth: 1, borderColor: colors.border, borderRadius: 12 },
});
