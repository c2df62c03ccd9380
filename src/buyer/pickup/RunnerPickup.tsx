/*
 * Leads a person through one pickup from a runner, step by step. BuyerPickupWorkspace gets the
 * task, the permissions and the actions from useRunnerPickup and, once the task has a scope, hands
 * them on to Summary and the steps. The button for the goods code is offered to
 * useBuyerOrderPresentation; if that doesn't take it, GoodsStep offers it inside the fold. The
 * code itself appears in a window whose open flag is kept here, while the code stays with the
 * hook.
 */
import { type PropsWithChildren, use } from 'react';
import { View } from 'react-native';
import { grouped } from '../../base/grouped';
import { identity } from '../../base/ids';
import type { HandoffDesk } from '../../handover';
import type { PickupScope } from '../../runtime/records/pickups';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { BuyerShoppingContext } from '../../ui/look/preview';
import { useBuyerOrderPresentation } from '../../ui/page/orderSurface';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import type { IconName } from '../../ui/tokens/zunaIcons';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { recoveryText } from '../../ui/words/recovery';
import { quantityText } from '../../ui/words/units';
import { MoneyRows, os } from '../kit';
import { BuyerOrderSummaryFold, orderSurfaceText } from '../orders';
import { pickupText } from '../words';
import { BuyerPickupCodeWindow } from './CodeWindow';
import { Check, GoodsStep, MeetingStep, missingStep, MoneyStep, PhotoStep, ProblemStep, TermsStep } from './steps';
import { missingText } from './texts';
import { type RunnerPickup, type RunnerPickupAtHand, useRunnerPickup } from './useRunnerPickup';

type Props = { desk: HandoffDesk; pickup: RunnerPickup };

/** A buyer takes their goods from the runner who has collected them: they meet, agree, settle, and the goods change hands. */
export function BuyerPickupWorkspace({ desk, pickup }: Props) {
  const { t, language } = useLanguage();
  // The context's mere presence selects the compact layout; its value isn't read here.
  const isCompact = use(BuyerShoppingContext) !== undefined;
  const at = useRunnerPickup(desk, pickup);
  const { read, shown, disabled } = at;
  const { value: view } = read;
  const scope = view?.scope;
  // Falsy until both the task and its scope are there. Spreading them in narrows their types, so
  // Summary and the steps need no checks for a missing view or scope.
  const collected = view && scope && { ...at, view, scope };
  // Tied to at.key, so an open window belongs to one pickup and doesn't carry over to another.
  const [atWindow, openWindow] = useKeyed(at.key, false);

  // All three are needed: a runner who opens the same task, or a task not yet ready, gets no
  // lifted button.
  const showsGoods = isCompact && view?.role === 'BUYER' && view.state === 'READY_FOR_HANDOFF';
  // A code is waiting to be shown, so the button need only open the window. In any other state,
  // EXPIRED included, a new code has to be issued first.
  const isAsked = view?.challenges?.goods?.state === 'AWAITING';
  const onCode = () => openWindow(true);
  // The task in the first argument keeps the entries of several runners of one order apart.
  // Lacking the 'goods' permission disables only issuing: a code that already waits can still be
  // opened. The intent is built from the scope, the challenge and that permission, because what a
  // press does depends on them.
  const lifted = useBuyerOrderPresentation(
    `pickup:${pickup.task}`,
    orderSurfaceText(language, 'pickup'),
    showsGoods
      ? {
          title: pickupText(language, isAsked ? 'showGoods' : 'issueGoods'),
          disabled: disabled || (!isAsked && !at.has('goods')),
          intent: identity('pickup-goods', pickup.order, pickup.task, scope?.scope_key, view.challenges?.goods, at.has('goods')),
          onPress() {
            // A waiting code goes straight to the window, so that no second one is issued.
            // Otherwise onCode is handed to at.issue, and the window doesn't open directly from
            // the press.
            if (isAsked) onCode();
            else at.issue('GOODS_ISSUE', 'goods', {}, onCode);
          },
        }
      : undefined,
  );

  // Once true, this removes the fold with its steps, the window and the notice about what is
  // missing, even if the window was open.
  const isReceived = view?.state === 'RECEIVED';
  // Keeps the same action from standing twice on the page: when the button is lifted, the fold
  // shows a notice about inspection in place of GoodsStep.
  const goodsStep = lifted && showsGoods;
  // The first thing that still holds up the handoff, if missingStep finds one; the notice then
  // names it instead of the general text for a pickup that isn't ready.
  const missing = collected && missingStep(collected);
  // A failure to show the code is told inside the window while that is open, and on the card
  // otherwise, so it appears once. An action that was turned down is told on the card in both
  // cases. When the goods button is lifted and no code waits yet, its check moves into the
  // summary, as GoodsStep isn't there to hold it.
  return (
    <Container isCompact={isCompact} title={pickupText(language, 'pickup')}>
      {read.loading && <Notice text={t('tolvar.loading')} />}
      {read.failure !== undefined && <Notice tone="problem" text={recoveryText(language, 'failed')} />}
      {(at.isTurnedDown || (shown.failure !== undefined && !atWindow)) && <Notice tone="problem" text={pickupText(language, 'codeRetry')} />}
      {view && !isReceived && view.state !== 'READY_FOR_HANDOFF' && <Notice text={missing ? missingText(language, missing) : pickupText(language, 'notReady')} />}
      {collected && isCompact && <Summary at={collected}>{goodsStep && !isAsked && <Check at={collected} step="goods" title="issueGoods" />}</Summary>}
      {isReceived && !isCompact && <Notice tone="success" text={pickupText(language, 'received')} />}
      {collected && !isReceived && (
        <BuyerOrderSummaryFold compact={isCompact} title={pickupText(language, 'terms')} openTitle={pickupText(language, 'receipt')} due={!goodsStep}>
          <Terms scope={collected.scope} isCompact={isCompact} />
          <MeetingStep at={collected} />
          <TermsStep at={collected} />
          <PhotoStep at={collected} />
          <MoneyStep at={collected} />
          {goodsStep ? <Notice text={pickupText(language, 'inspection')} /> : <GoodsStep at={collected} onCode={onCode} />}
          <ProblemStep at={collected} />
        </BuyerOrderSummaryFold>
      )}
      {atWindow && !isReceived && (
        <BuyerPickupCodeWindow
          language={language}
          place={scope?.point.label}
          code={shown.code?.code}
          disabled={disabled}
          failed={shown.failure !== undefined}
          onShow={() => at.show('goods')}
          onClose={() => {
            // Closing only the flag would leave the code in the hook's `shown`, so the hook is
            // told to hide it as well.
            at.hide();
            openWindow(false);
          }}
        />
      )}
    </Container>
  );
}

/**
 * The compact form leaves the title out, because Summary brings its own heading.
 */
const Container = ({ isCompact, title, children }: PropsWithChildren<{ isCompact: boolean; title: string }>) =>
  isCompact ? <View style={os.card}>{children}</View> : <Card title={title}>{children}</Card>;

type FactProps = { icon: IconName; title: string; value: string | null | undefined };

const row = [os.row, { gap: 10 }];

/**
 * Null and undefined values become a dash, so the row keeps its height and its title is never left
 * alone.
 */
const PickupFact = ({ icon, title, value }: FactProps) => (
  <View style={row}>
    <View style={os.stageIcon}>
      <ZunaIcon name={icon} size={16} />
    </View>
    <View style={os.product}>
      <ZunaText style={os.body}>{title}</ZunaText>
      <ZunaText style={os.muted}>{value ?? '—'}</ZunaText>
    </View>
  </View>
);

/** What a buyer sees at a glance: how far it is, where to go, and what it costs. */
function Summary({ at: { view, scope }, children }: PropsWithChildren<{ at: RunnerPickupAtHand }>) {
  const { t, language } = useLanguage();
  // The amounts are taken as they come: total isn't added up here. In the tests 50 for goods and
  // 10 for the fee come with a total of 60.
  const { actual_karvo_goods_reimbursement: goods, karvo_service_fee: fee, total, currency } = scope.settlement.components;
  // For the heading, RECEIVED comes first, then a ready task seen by the buyer; everyone else
  // reads that it is being prepared. The line about collected goods below depends on the state
  // alone, whatever the role.
  const isReady = view.state === 'READY_FOR_HANDOFF';
  const isReceived = view.state === 'RECEIVED';
  const amount = (value: string) => buyerAmount(value, currency, language);
  return (
    <>
      <View style={row}>
        <ZunaIcon name="package" size={26} />
        <View style={os.product}>
          <ZunaText role="heading" style={os.heading}>
            {pickupText(language, isReceived ? 'received' : isReady && view.role === 'BUYER' ? 'ready' : 'preparing')}
          </ZunaText>
          {(isReady || isReceived) && <ZunaText style={os.muted}>{orderSurfaceText(language, 'collected')}</ZunaText>}
        </View>
      </View>
      <PickupFact icon="map-pin" title={pickupText(language, 'place')} value={scope.point.label} />
      {!isReceived && <PickupFact icon="user-round" title={orderSurfaceText(language, 'recipient')} value={orderSurfaceText(language, 'codeNeeded')} />}
      <MoneyRows
        rows={[
          { title: t('tolvar.goodsSubtotal'), value: amount(goods) },
          { title: pickupText(language, 'fee'), value: amount(fee) },
          { title: orderSurfaceText(language, 'total'), value: amount(total), strong: true },
        ]}
      />
      {!isReceived && <ZunaText style={os.muted}>{orderSurfaceText(language, 'codeHelp')}</ZunaText>}
      {children}
    </>
  );
}

/** To what both agree: the place, every package, and the amount. Place and amount also stand in the summary of a buyer's page. */
function Terms({ scope, isCompact }: { scope: PickupScope; isCompact: boolean }) {
  const { language } = useLanguage();
  const { point, packages, settlement } = scope;
  const { actual_karvo_goods_reimbursement: goods, karvo_service_fee: fee, total, currency } = settlement.components;
  return (
    <>
      {!isCompact && <Value userText title={pickupText(language, 'place')} value={point.label} />}
      {point.instructions && <Notice text={point.instructions} />}
      {[...grouped(packages, ({ line_id }) => line_id)].map(([line, parcels]) => {
        // A line's packages share one row, and the last of them supplies product, quantity and
        // unit; quantities aren't added together. The assertion holds because a group comes into
        // being only with a first package.
        const { product, quantity, unit } = parcels.at(-1)!;
        // Packages without a label add nothing, so 'A1', none and 'A2' read "A1, A2".
        const labels = parcels.flatMap(({ label }) => label || []).join(', ');
        return <Value userText key={line} title={product ?? '—'} value={[quantityText(quantity, unit, language), labels].filter(Boolean).join(' · ')} />;
      })}
      {!isCompact && (
        <>
          <Value title={pickupText(language, 'reimbursement')} value={buyerAmount(goods, currency, language)} />
          <Value title={pickupText(language, 'fee')} value={buyerAmount(fee, currency, language)} />
          <Value title={pickupText(language, 'payment')} value={buyerAmount(total, currency, language)} />
        </>
      )}
      <Notice text={pickupText(language, 'noDelivery')} />
    </>
  );
}
