/*
 * Draws one order from facts worked out of its record, above all the stage, a number from 0 to 4.
 * The stage decides which step is marked, whether courier facts or notices are shown, and whether
 * the goods are listed without opening the details. An order that is paused shows a saved status
 * instead until its details are opened. The main action is first offered to the surrounding page,
 * and a button for it appears here only if it wasn't taken up. OrderFact and the fold are building
 * blocks that can be used on their own.
 */
import { type PropsWithChildren, type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { spoken } from '../../base/texts';
import { identity } from '../../base/ids';
import { copyText } from '../../platform/clipboard';
import type { OrderExpense } from '../../runtime/records/expenses';
import { isPickup, type Order } from '../../runtime/records/orders';
import { Button } from '../../ui/controls/Button';
import { Hidden } from '../../ui/controls/Hidden';
import { Notice } from '../../ui/controls/Notice';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useIsPlain } from '../../ui/look/useLook';
import { useBuyerOrderPresentation } from '../../ui/page/orderSurface';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import type { IconName } from '../../ui/tokens/zunaIcons';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { compactBuyerLabel } from '../../ui/words/shoppingLabel';
import { uxText } from '../../ui/words/uxText';
import { comingLines, lineSourceName, lineSourcePlace, orderBucket, orderDate, orderLines, orderReference, orderStage, orderTimezone } from '../facts';
import { GoodsLine, os } from '../kit';
import { orderCopy, refineCopy } from '../words';
import { BuyerOrderMoney, BuyerSavedOrderStatus, buyerSavedOrderText } from './OrderMoney';
import { badge, currentOrderFacts, headline, stageLabel } from './stage';
import { orderSurfaceText } from './texts';

type FactProps = { icon: IconName; title: string; value: ReactNode };

/**
 * The value is placed inside a text element, so a node passed for it, such as `arrival`, has to be
 * one that can stand within text.
 */
export const OrderFact = ({ icon, title, value }: FactProps) => (
  <View style={styles.fact}>
    <View style={styles.tile}>
      <ZunaIcon name={icon} size={22} />
    </View>
    <View style={styles.fill}>
      <ZunaText style={os.heading}>{title}</ZunaText>
      <ZunaText style={os.muted}>{value}</ZunaText>
    </View>
  </View>
);

type FoldProps = PropsWithChildren<{ compact: boolean; title?: string; /** Where that is another one while it is open. */ openTitle?: string; /** There is something to do in it. */ due?: boolean }>;

/** Folds its content away where something else comes first. */
export function BuyerOrderSummaryFold({ compact, title, openTitle = title, due = false, children }: FoldProps) {
  const { language } = useLanguage();
  // `due` is read only when the fold is first mounted. If it changes later, the fold stays as it
  // is, so what the user has opened or closed isn't undone.
  const [open, fold] = useState(due);
  // Stands after the hooks, so `compact` may change between renders. The children then move to
  // another depth of the tree and are mounted anew, losing their own state.
  if (!compact) return children;
  return (
    <>
      <Button compact secondary title={(open ? openTitle : title) ?? orderCopy(language, open ? 'hideDetails' : 'details')} onPress={() => fold(!open)} />
      <Hidden when={!open}>{children}</Hidden>
    </>
  );
}

/** The four steps of an order, and which of them is under way. */
function Progress({ order }: { order: Order }) {
  const { language } = useLanguage();
  const stage = orderStage(order);
  // Maps five stages to four steps: 0 to 0, 1 and 2 both to 1, 3 to 2 and 4 to 3. A cancelled
  // order gets -1, which no step equals or lies below, so none is marked as done or current and
  // all labels are muted. The `!` relies on the stage being 0 to 4.
  const current = orderBucket(order) === 'cancelled' ? -1 : [0, 1, 1, 2, 3][stage]!;
  // The third step is worded by stage 2 for a pickup and by stage 3 for a delivery. The labels
  // also serve as React keys below, so the four have to differ.
  const labels = [0, 1, isPickup(order) ? 2 : 3, 4].map(step => stageLabel(order, language, step));
  return (
    <View accessible role="img" aria-label={badge(order, language)} style={os.progress}>
      {labels.map((label, step) => (
        <View
          key={label}
          aria-label={`${label} · ${refineCopy(language, step < current ? 'done' : step === current ? 'now' : 'next')}`}
          // Only labels of several words can become narrower.
          style={[os.stage, !label.includes(' ') && styles.word]}
        >
          <View style={[styles.bar, step < current && styles.done, step === current && styles.current]} />
          <ZunaText style={[os.stageLabel, step === current && styles.bold, step > current && { color: colors.muted }]}>{label}</ZunaText>
        </View>
      ))}
    </View>
  );
}

type Props = {
  order: Order;
  expense: OrderExpense | undefined;
  scope: string;
  /** Photos may be loaded. */
  enabled: boolean;
  /**
   * Held by the caller, who has to change it in onDetails. That one callback opens the details,
   * hides them and leads out of the saved status.
   */
  details: boolean;
  onDetails: () => void;
  onGoods: () => void;
  actions?: ReactNode;
  /** When the courier is expected, as far as that is known. */
  arrival?: ReactNode;
  /** The terms of its payment have changed. */
  isPaused: boolean;
};

/** One order at a glance: where the goods are, what they cost, and behind "Order details" everything else. */
export function BuyerCurrentOrder({ order, expense, scope, enabled, details, onDetails, onGoods, actions, arrival, isPaused }: Props) {
  const { t, language } = useLanguage();
  const isPlain = useIsPlain();
  const stage = orderStage(order);
  const lines = orderLines(order);
  // Opening the details ends the saved view even though the order is still paused.
  const isSaved = isPaused && !details;
  const say = spoken(orderSurfaceText, language);
  // Also true at stage 4; what concerns the courier alone is narrowed further in isBrought.
  const isOnItsWay = stage >= 2;
  const coming = comingLines(order);
  // What its buyer has cancelled, no seller has declined.
  const isCancelled = orderBucket(order) === 'cancelled' && !order.fulfillment?.portions?.some(({ status }) => status === 'REJECTED');
  const declined = isCancelled ? badge(order, language) : t('tolvar.state.DECLINED');
  // Has to run before the early return below, as hooks must be called at each render. The intent
  // takes in the revision, the stage and isSaved, so a change in any of them makes it a different
  // one. The result says whether the action is shown elsewhere, and the button here is then left
  // out to avoid showing it twice.
  const isLifted = useBuyerOrderPresentation('order', isSaved ? buyerSavedOrderText(language, 'title') : say(isOnItsWay ? 'delivery' : 'title'), {
    intent: identity('order-details', scope, order.id, order.current_revision, stage, isSaved),
    title: isSaved ? buyerSavedOrderText(language, 'open') : details ? orderCopy(language, 'hideDetails') : say(isOnItsWay ? 'howToReceive' : 'details'),
    disabled: false,
    onPress: onDetails,
  });
  // Keyed by scope, order and `enabled`, so that the word on copying one order's id isn't shown
  // for another.
  const [copied, tell] = useKeyed<'copied' | 'copyFailed' | undefined>(identity(scope, order.id, enabled), undefined);

  if (isSaved) return <BuyerSavedOrderStatus order={order} expense={expense} onOpen={onDetails} showAction={!isLifted} />;
  // The same sentence isn't shown twice: the body is left out when it equals the head, and so is a
  // fact further down.
  const [head, body] = headline(order, language);
  // True for deliveries at stages 2 and 3 with the details closed. A pickup at stage 2, or a
  // delivery at stage 4, gets the general notices instead.
  const isBrought = isOnItsWay && stage < 4 && !isPickup(order) && !details;
  // One portion with either status is enough, also if others are further on. Without portions this
  // is undefined and counts as no. It brings up a notice below and takes the stage's label off the
  // goods.
  const isPartly = stage === 1 && order.fulfillment?.portions?.some(({ status }) => ['AGREED_PENDING_FULFILLMENT', 'ACCEPTED'].includes(status));
  return (
    <View style={os.page}>
      {isPlain && (
        <>
          <View style={[os.row, { justifyContent: 'space-between' }]}>
            <ZunaText role="heading" style={os.title}>
              {orderCopy(language, 'order')} #{orderReference(order.id)}
            </ZunaText>
            <ZunaText style={os.badge}>{badge(order, language)}</ZunaText>
          </View>
          <ZunaText style={os.muted}>{orderDate(order.created_at, language, orderTimezone(order))}</ZunaText>
        </>
      )}
      <ZunaText role="heading" style={os.title}>
        {head}
      </ZunaText>
      {body !== head && <ZunaText style={os.body}>{body}</ZunaText>}
      <Progress order={order} />
      {isBrought ? (
        <>
          <OrderFact icon="user-round" title={say('courier')} value={order.assignment_reference?.display_name || say('assigned')} />
          <OrderFact icon="map-pin" title={say('place')} value={order.data.delivery?.address || refineCopy(language, 'servicesPending')} />
          <OrderFact icon="clock" title={say('arrival')} value={arrival ?? say('arrivalUnknown')} />
        </>
      ) : (
        currentOrderFacts(order, language).map(fact => fact !== head && <Notice key={fact} text={fact} />)
      )}
      {isPartly && <ZunaText style={os.muted}>{orderCopy(language, 'notAllPreparing')}</ZunaText>}
      {(lines.length === 0 || details) && <Button compact secondary title={orderCopy(language, 'allGoods')} onPress={onGoods} />}
      {(stage < 2 || details) &&
        lines.map(line => {
          const { names, name, currency_code, source_type } = line.snapshot;
          // Compares by object identity, so comingLines has to return the very objects that
          // orderLines does; copies would make all goods look declined. A declined line is shown
          // without an amount.
          const isDeclined = !coming.includes(line);
          // While some sellers haven't begun, the step of the order says nothing of these goods.
          const standing = isDeclined ? declined : !isPartly && stageLabel(order, language, stage);
          return (
            <GoodsLine
              key={line.id}
              line={line}
              language={language}
              scope={scope}
              enabled={enabled}
              name={lineSourceName(line, language, orderCopy(language, 'items'))}
              details={[
                source_type === 'KARVO_OBSERVED' && lineSourcePlace(line, language),
                [compactBuyerLabel(names?.[language] || name, language), standing].filter(Boolean).join(' · '),
              ]}
              {...(!isDeclined && { amount: buyerAmount(line.quantity.goods_subtotal, currency_code, language) })}
              onPress={onGoods}
            />
          );
        })}
      <BuyerOrderMoney order={order} expense={expense} showMaximum={details} />
      {actions}
      {!isLifted && <Button compact secondary title={orderCopy(language, details ? 'hideDetails' : 'details')} onPress={onDetails} />}
      {details && (
        <>
          <Button
            compact
            secondary
            title={uxText(language, 'copy')}
            disabled={!enabled}
            onPress={() => void copyText(order.id).then(isCopied => tell(isCopied ? 'copied' : 'copyFailed'))}
          />
          {copied && <Notice text={uxText(language, copied)} />}
        </>
      )}
    </View>
  );
}

/**
 * These lie over the shared styles, and the later one in an array wins: `word` turns off the
 * shrinking that os.stage allows, so a label of one word isn't squeezed. With step 1 current, bar
 * 0 gets `done`, bar 1 gets `current`, and bars 2 and 3 keep the border colour.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  fact: { minHeight: 78, flexDirection: 'row', alignItems: 'center', gap: 12, borderBottomWidth: 1, borderColor: colors.border },
  tile: { width: 38, height: 38, borderRadius: 12, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.soft },
  bar: { alignSelf: 'stretch', height: 6, borderRadius: 3, backgroundColor: colors.border },
  done: { backgroundColor: colors.success },
  current: { backgroundColor: colors.accent },
  word: { flexShrink: 0 },
  bold: { fontWeight: '700' },
});
