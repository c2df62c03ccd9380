/*
 * Decides which cards an order page offers the buyer and in what state of the order each applies.
 * Small predicates read one OrderAtHand (the order, its assignment and its delivery), and the
 * entries of orderCards combine them in shown, while due yields the text of a pending step and
 * Content draws the card. The main switch is isReceiving: while it holds, the receipt and the
 * details button replace the summary, and the tracking and coming cards stay out. An entry with no
 * shown sets no condition of its own.
 */
import { OrderPeopleWorkspace } from '../../handover';
import { isPickup } from '../../runtime/records/orders';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { executorOfferText } from '../../ui/words/executorOffer';
import { AssignmentCard, isUnassigned, PlanCard, planDue, prefundDue, ProgressCard, QuoteCard, SearchCard, serviceDue, TrustedCouriers } from '../courier';
import { handoffDesk, type OrderAtHand, type OrderCard, type OrderCardProps, there } from '../desk';
import { orderBucket } from '../facts';
import { ProcurementAgreement, ProcurementLists } from '../lists';
import { nextStepText, OrderSummary } from '../orders';
import { isMet, OrderPickup } from '../pickup';
import { ExpensesCard, TransfersCard, transfersDue } from '../payments';
import { problemCards } from '../problems';
import { ComingReceipt, hasReceipt, isReceiving, OrderReceipt } from '../receipt';
import { recipientCards } from '../recipient';
import { hasFound, lacksRunner, OrderRunners } from '../runners';
import { TrackingCard } from '../tracking';
import { orderCopy } from '../words';
import { PackingManifest } from './PackingManifest';

/** How the goods are packed, and what stands in the way of that. */
const Packing = ({ desk: { present }, at: { order } }: OrderCardProps) => (
  <>
    {order.packing_manifest?.lines?.length ? <PackingManifest manifest={order.packing_manifest} language={present.language} t={present.t} /> : null}
    <Blockers values={order.fulfillment?.blockers ?? []} t={present.t} audience="BUYER" language={present.language} />
  </>
);

const Agreement = ({ desk, at }: OrderCardProps) => <ProcurementAgreement language={desk.present.language} accepted={at.order.data.procurement_agreement} />;
const Lists = ({ desk, at }: OrderCardProps) => <ProcurementLists desk={desk} order={at.order} />;

/** Once the goods are there, their receipt stands alone: this leads to all else, also to whoever receives them. */
const Details = ({ desk: { present, view, look } }: OrderCardProps) => (
  <Button compact secondary title={orderCopy(present.language, view.details ? 'hideDetails' : 'details')} onPress={() => look({ details: !view.details })} />
);

/**
 * The text is the same for every order. The order's fulfillment_methods are not listed here; they
 * only decide, through the entry's shown, whether the card applies.
 */
const Methods = ({ desk: { present } }: OrderCardProps) => (
  <Card title={executorOfferText(present.language, 'services')}>
    <Notice text={executorOfferText(present.language, 'sellerCollect')} />
  </Card>
);

/**
 * The handoff workspace takes its own kind of desk, so the buyer's desk is converted first. It
 * gets just the order's id, not the record held here.
 */
const People = ({ desk, at }: OrderCardProps) => <OrderPeopleWorkspace compact desk={handoffDesk(desk)} order={at.order.id} />;

/** Somebody fetches the goods, a courier or a market runner. */
const isFetched = ({ assignment, order }: OrderAtHand): boolean =>
  Boolean(assignment) || Boolean(order.karvo_groups?.some(({ id, state }) => id && ['ACCEPTED', 'CONSOLIDATED_READY', 'HANDED_TO_COURIER'].includes(state ?? '')));

/** Something comes of it, and a courier brings that. */
const isDelivered = ({ order }: OrderAtHand): boolean => !isPickup(order) && orderBucket(order) !== 'cancelled';
/**
 * Narrower than isDelivered: an order whose bucket is neither 'active' nor 'cancelled' passes that
 * test and fails this one. That is why the trusted card can outlast tracking, quote, plan and
 * search on the same order.
 */
const isOnItsWay = (at: OrderAtHand): boolean => isDelivered(at) && orderBucket(at.order) === 'active';
/**
 * Splits orders on their way between two cards: without a service agreement the quote applies,
 * with one the plan does, so the two never show together.
 */
const isAgreed = ({ order }: OrderAtHand): boolean => Boolean(order.data.service_agreement);
/**
 * The first test is needed because a missing state also differs from 'NOT_REQUESTED' and would
 * otherwise count as a request. No search, or a search without a state, gives false; so does
 * 'NOT_REQUESTED'; another non-empty state gives true.
 */
const isRequested = ({ order: { courier_search: search } }: OrderAtHand): boolean => Boolean(search?.state) && search?.state !== 'NOT_REQUESTED';

/** All that stands on the page of an order, from top to bottom. */
export const orderCards: readonly OrderCard[] = [
  { name: 'pickup', shown: ({ order }) => isPickup(order) && isMet(order), Content: OrderPickup },
  { name: 'receipt', shown: isReceiving, Content: OrderReceipt },
  { name: 'details', shown: isReceiving, Content: Details },
  { name: 'summary', shown: at => !isReceiving(at), Content: OrderSummary },
  ...problemCards,
  ...recipientCards,
  { name: 'tracking', shown: at => isOnItsWay(at) && !isReceiving(at), Content: TrackingCard },
  {
    name: 'runners',
    // Pickup orders keep this card too, since runners may collect goods that no courier brings;
    // only cancellation removes it.
    shown: ({ order }) => orderBucket(order) !== 'cancelled',
    due({ order }, language) {
      // Checked first, so an order that has both a find and a group lacking a runner names the
      // find alone.
      if (hasFound(order)) return nextStepText(language, 'find');
      // One group lacking a runner is enough: with three groups of which one lacks it, the text
      // appears once. Missing or empty venue_groups leave nothing due.
      return order.data.venue_groups?.some(group => lacksRunner(order, group)) ? nextStepText(language, 'runner') : undefined;
    },
    Content: OrderRunners,
  },
  { name: 'people', shown: at => isFetched(at) && orderBucket(at.order) === 'active', Content: People },
  { name: 'expenses', isDetail: true, Content: ExpensesCard },
  { name: 'transfers', isDetail: true, shown: ({ order }) => Boolean(order.payment_workspace), due: transfersDue, Content: TransfersCard },
  { name: 'packing', isDetail: true, Content: Packing },
  { name: 'agreement', isDetail: true, shown: ({ order }) => Boolean(order.data.procurement_agreement), Content: Agreement },
  { name: 'lists', isDetail: true, Content: Lists },
  { name: 'quote', isDetail: true, shown: at => isOnItsWay(at) && !isAgreed(at), due: (_at, language) => nextStepText(language, 'quote'), Content: QuoteCard },
  { name: 'plan', isDetail: true, shown: at => isOnItsWay(at) && isAgreed(at), due: planDue, Content: PlanCard },
  { name: 'methods', isDetail: true, shown: ({ order }) => Boolean(order.fulfillment_methods?.length), Content: Methods },
  { name: 'trusted', isDetail: true, shown: isDelivered, Content: TrustedCouriers },
  { name: 'search', isDetail: true, shown: at => isOnItsWay(at) && isUnassigned(at) && isRequested(at), Content: SearchCard },
  { name: 'assignment', isDetail: true, shown: at => Boolean(at.assignment), due: prefundDue, Content: AssignmentCard },
  { name: 'progress', isDetail: true, shown: at => Boolean(there(at.delivery)?.mission_id), due: serviceDue, Content: ProgressCard },
  { name: 'coming', isDetail: true, shown: at => hasReceipt(at) && !isReceiving(at) && Boolean(there(at.delivery)?.mission_id), Content: ComingReceipt },
];
