/*
 * Draws the page of one order from the desk's single order read. Until that read has a value only
 * the page frame is rendered; then the order comes first and the cards that apply follow it.
 * Whether details are open is kept in the desk's view, and it decides both what the order shows
 * and which cards are candidates.
 */
import { identity } from '../../base/ids';
import { Button } from '../../ui/controls/Button';
import { buyerOrderHeaderLocation } from '../facts';
import { BuyerPage, type BuyerTabProps, there } from '../desk';
import { completionText, orderCopy } from '../words';
import { BuyerCurrentOrder, BuyerOrderSummaryFold } from './CurrentOrder';
import { orderCards } from './cards';
import { isPickup } from './stage';

/** All codes that stand against the payment plan, wherever the server says so. */
export function planBlockers(answer: unknown): readonly string[] {
  // The answer is read loosely, so each place may be missing or misshapen. Top level ['A'],
  // readiness 'A' and plan ['B', 3] give ['A', 'B']: what is no array is dropped, then what is no
  // string. Codes named in two places stay twice.
  const plan = (there(answer) ?? {}) as Record<string, { blockers?: unknown } | undefined> & { blockers?: unknown };
  return [plan.blockers, plan['readiness']?.blockers, plan['plan']?.blockers]
    .flatMap(codes => (Array.isArray(codes) ? codes : []))
    .filter(code => typeof code === 'string');
}

/** One order, from the agreement to its receipt. */
export function OrderPage({ desk }: BuyerTabProps) {
  const { order: read, present, view, look } = desk;
  const { language, active } = present;
  // Undefined while nothing is loaded, which is why the location, the cards and the body each test
  // it first.
  const at = read.value;
  const details = view.details;
  // The details test runs first, so a detail card is not asked whether it applies while details
  // are closed. What remains keeps the sequence of orderCards. Packing is the one card listed and
  // is a detail, so closed details mean no cards.
  const cards = at ? orderCards.filter(card => (details || !card.isDetail) && card.shown(at, desk)) : [];
  // The key of the fold includes current_revision: a new revision mounts it afresh and drops any
  // state held inside. The fold is compact only for a pickup order with at least one card below
  // it.
  return (
    <BuyerPage
      desk={desk}
      reads={[read]}
      owners={['order']}
      title={orderCopy(language, 30)}
      location={at && buyerOrderHeaderLocation(at.order, language)}
      pageKey={String(details)}
    >
      {at && (
        <>
          <BuyerOrderSummaryFold key={identity(at.order.id, at.order.current_revision)} compact={isPickup(at.order) && cards.length > 0}>
            <BuyerCurrentOrder
              showIdentity={false}
              order={at.order}
              expense={there(at.expenses)}
              scope={identity(present.key, at.order.id)}
              enabled={active}
              details={details}
              onDetails={() => look({ details: !details })}
              onGoods={() => desk.show('basket', at.order.basket_id ?? undefined)}
              blockers={planBlockers(at.plan)}
              actions={
                <>
                  {desk.has('orderExpenses') && (
                    <Button compact secondary title={completionText(language, 'expenses')} onPress={() => desk.show('orderExpenses', at.order.id)} />
                  )}
                  {desk.has('resolution') && (
                    <Button compact secondary title={completionText(language, 'problems')} onPress={() => desk.show('resolution', at.order.id)} />
                  )}
                </>
              }
            />
          </BuyerOrderSummaryFold>
          {cards.map(({ name, Content }) => (
            <Content key={name} desk={desk} at={at} />
          ))}
        </>
      )}
    </BuyerPage>
  );
}
