/*
 * Lets a business list its portions, read one of them and take it step by step from new to ready.
 * A step is looked up by its name, checked against the revisions the seller saw, the portion's
 * status and the work offer, and then carried out by its own act. After that the revision rises,
 * the status moves and the portion is returned whole. Reading and acting share blockersOf, so a
 * seller is shown the same obstacles that would refuse the ready step.
 */
import { fieldsOf } from '../../src/base/json';
import { labelsOf, PreparationEntry, type SellerPortion, type SellerPortionRow } from '../../src/runtime/records/portions';
import { preparationOfferAccepted } from '../../src/runtime/rights';
import { caseAbout } from '../handoff/payments';
import { pointAt } from '../market/businesses';
import { current, isDay, type Operation, page, post, read, readable } from '../operation';
import { own, ownOne } from '../own';
import { recipientBlockers } from '../recipients/roles';
import { openCases } from '../refusals/cases';
import { type Body, named, refuse } from '../router';
import { amountOf, isMore } from '../stock/amounts';
import type { Reach, World } from '../world';
import { amountOf as costOf, collections, collectorOf } from './collection';
import { agreed, weighed } from './lines';
import { exchange, pack, type Portion } from './order';
import { move, portions, toldOf } from './portions';
import { takePrepared } from './stock';
import { stateOf, workDesk } from './workOffers';

/**
 * Gives null when nobody of this family was asked. The state is worked out by stateOf on every
 * call.
 */
const offered = (the: World['the'], portion: Portion, family: 'SELLER' | 'MERCHANT_FULFILLMENT_STAFF') => {
  const asked = the(workDesk).of(portion, family);
  if (!asked) return null;
  const { id, generation, actor, venue_kind } = asked;
  return { id, generation, state: stateOf(asked), actor_user_id: actor, binding: { venue_kind, portion_id: portion.id } };
};

/**
 * A count of 2 needs two labels. Without a count Number gives NaN, which isn't above 0, so the
 * entry isn't packed.
 */
const isPacked = (entry: PreparationEntry): boolean =>
  Number(entry.package_count) > 0 && labelsOf(entry).length === Number(entry.package_count);

/** Nobody prepares what its buyer has cancelled, nor what its recipient may not want. Who pays for it is no matter of its sellers. */
export const waitsFor = (reach: Reach, order: Portion['order']): string | undefined => {
  if (order.cancelled) return 'ORDER_CANCELLED';
  const [blocker] = recipientBlockers(reach, order);
  // Only the first blocker counts, and any but an outright decline is told as missing willingness.
  // Without a blocker the result is undefined.
  return blocker && (blocker === 'RECIPIENT_DECLINED_PREPARATION' ? blocker : 'RECIPIENT_AFFIRMATIVE_WILLINGNESS_REQUIRED');
};

/** What keeps a portion from being ready. */
function blockersOf(reach: Reach, { order, lines, prepared, status }: Portion): readonly string[] {
  // An empty list doesn't mean ready: a new or rejected portion has no blockers either. The ready
  // step checks the status by its from.
  if (status !== 'ACCEPTED' && status !== 'PREPARING') return [];
  const waits = waitsFor(reach, order);
  if (waits) return [waits];
  const entries = lines.map(({ id }) => prepared.lines[id] ?? {});
  if (entries.some(({ actual_quantity }) => !actual_quantity)) return ['PREPARATION_MISSING'];
  const labels = entries.flatMap(labelsOf);
  // Labels must differ across the whole portion, because pack makes each parcel's id from portion
  // and label. Two lines with one package each, both labelled A, are two labels but one distinct,
  // so packaging is incomplete.
  return entries.every(isPacked) && new Set(labels).size === labels.length ? [] : ['PACKAGING_INCOMPLETE'];
}

/** A portion with all that its seller works on. */
function whole(the: World['the'], portion: Portion, cashier_only = false): SellerPortion {
  const { id, order, business_id, trading_point_id, venue_group_id, status, current_revision, lines, prepared } = portion;
  // order_revision and the revision inside fulfillment are the two numbers that a step compares
  // with order_revision and expected_revision in its body.
  return {
    id,
    order_id: order.id,
    business_id,
    trading_point_id,
    venue_group_id,
    status,
    current_revision,
    order_revision: order.goods_revision,
    order_current_revision: order.current_revision,
    lines: lines.map(({ id: line, snapshot, quantity }) => ({ id: line, snapshot: { snapshot, quantity } })),
    fulfillment: { current_revision: prepared.revision, data: { lines: prepared.lines } },
    ready_blockers: blockersOf({ the }, portion),
    cashier_only,
    work_offer: offered(the, portion, 'SELLER'),
    merchant_staff_offer: offered(the, portion, 'MERCHANT_FULFILLMENT_STAFF'),
    ...collectorOf(the, portion),
  };
}

/** A portion as lists name it. */
function rowOf(request: Operation, portion: Portion): SellerPortionRow {
  const { id, order, business_id, trading_point_id, current_revision, status, currency_code } = portion;
  // After weighing, total follows the actual weight while quantity stays what was ordered.
  return {
    id,
    order_id: order.id,
    business_id,
    trading_point_id,
    current_revision,
    fulfillment_state: status,
    trading_point_label: pointAt(request, trading_point_id)?.label,
    created_at: order.created_at,
    currency_code,
    lines: portion.lines.map(({ id: line, snapshot: terms, quantity }) => ({
      id: line,
      names: terms.names,
      name: terms.name,
      quantity: quantity.requested_quantity,
      unit: terms.unit,
      total: quantity.goods_subtotal,
      currency_code: terms.currency_code,
    })),
  };
}

const seenPortion = (request: Operation<'{business}/{portion}'>): Portion => ownOne(request, portions, request.at.portion, 'portion_unknown');

/** What a seller says was prepared of a line, if it can be. */
function entryOf(portion: Portion, typed: unknown): readonly [string, PreparationEntry] {
  const { order_line_id, actual_quantity, package_count, package_labels, batch_reference, expiry_date } = fieldsOf(typed);
  const line = portion.lines.find(({ id }) => id === order_line_id) ?? refuse(422, 'order_line_unknown');
  const entry = readable(PreparationEntry, { package_count, package_labels, batch_reference, expiry_date });
  if (entry.expiry_date && !isDay(entry.expiry_date)) refuse(422, 'expiry_date_invalid');
  // An entry may be saved before its goods are weighed or counted; until then blockersOf answers
  // PREPARATION_MISSING.
  if (actual_quantity === undefined || actual_quantity === '') return [line.id, entry];
  const [least, most] = agreed(line);
  const actual = amountOf(String(actual_quantity));
  // Of 2.5 ordered by weight, 2.25 to 2.75 is accepted, both ends included. For counted goods
  // least and most are equal, so only the ordered number passes, and the refusal says so.
  if (isMore(least, actual) || isMore(actual, most)) refuse(409, isMore(most, least) ? 'actual_weight_outside_agreement' : 'actual_count_must_equal_agreement');
  return [line.id, { ...entry, actual_quantity: String(actual_quantity) }];
}

/** A seller names the goods that are missing, and may write something about it: their buyer reads both. */
function turnDown(portion: Portion, { reason }: Body, reach: Reach): void {
  // 'SELLER_CANNOT_FULFILL; items: a, b; note: tomorrow' gives the items a and b and the note
  // 'tomorrow'. Items end at the next semicolon, while a note may run over several lines. Any
  // reason of another form leaves both undefined.
  const [, missing, note] = /^SELLER_CANNOT_FULFILL(?:; items: ([^;]+))?(?:; note: ([^]+))?$/.exec(String(reason)) ?? [];
  portion.refusal_note = note;
  openCases(reach, portion, missing?.split(', '));
}

/** What is weighed costs what it weighs, unless it may be paid already. Of another amount nobody says what they said of the first. */
function weigh({ the }: Reach, portion: Portion): void {
  const transfers = the(collections).of(portion)?.transfers ?? [];
  // One transfer that has left AWAITING_TRANSFER, or has an open case, keeps the price of the
  // whole portion as it was. A portion without transfers is always priced anew.
  if (transfers.some(({ id, state }) => state !== 'AWAITING_TRANSFER' || caseAbout(the, id)?.isOpen)) return;
  // Must be taken before the lines change, or there would be nothing to compare with below.
  const before = costOf(portion);
  // Every line has an actual quantity by now, since the ready step refuses while one is missing.
  portion.lines = portion.lines.map(line => weighed(line, portion.prepared.lines[line.id]!.actual_quantity!));
  // The order holds its own list of lines, so the weighed ones are put there too, and its totals
  // follow. They are found by id, which weighed leaves alone.
  for (const line of portion.lines) exchange(portion.order, line, line);
  if (costOf(portion) !== before) for (const transfer of transfers) transfer.revision += 1;
}

type Step = {
  readonly from: readonly string[];
  readonly to: string;
  /** Refuses the step, or carries out what it needs. */
  act?(portion: Portion, body: Body, reach: Reach): void;
};

const preparing = ['ACCEPTED', 'PREPARING'];
const fresh = { from: ['AGREED_PENDING_FULFILLMENT'] };

/** How a seller takes a portion from new to ready. */
const steps: Readonly<Record<string, Step>> = {
  accept: {
    ...fresh,
    to: 'ACCEPTED',
    // Only the boolean true will do; the text 'true' is refused.
    act: (_portion, { can_fulfill }) => void (can_fulfill === true || refuse(422, 'can_fulfill_required')),
  },
  reject: { ...fresh, to: 'REJECTED', act: turnDown },
  preparation: {
    from: preparing,
    to: 'PREPARING',
    act(portion, { lines }, reach) {
      const waits = waitsFor(reach, portion.order);
      if (waits) refuse(409, waits);
      // All lines are read before anything is stored, so one refused line leaves the earlier
      // preparation untouched.
      const entries = Array.isArray(lines) ? lines.map(line => entryOf(portion, line)) : refuse(422, 'lines_required');
      // Lines that aren't named keep their entries. A named one is replaced as a whole: sent again
      // without actual_quantity, it loses the one it had.
      portion.prepared.lines = { ...portion.prepared.lines, ...Object.fromEntries(entries) };
    },
  },
  ready: {
    from: preparing,
    to: 'READY',
    act(portion, _body, reach) {
      const [blocker] = blockersOf(reach, portion);
      if (blocker) refuse(409, blocker);
      // Comes after the check for blockers, which makes sure of the labels that pack needs and the
      // quantities that weigh needs.
      pack(portion);
      weigh(reach, portion);
    },
  },
};

/** What its seller declined, or didn't answer in time, waits for its owner and isn't listed. */
const isLeftToOwner = (the: World['the'], portion: Portion): boolean =>
  ['DECLINED', 'EXPIRED'].includes(offered(the, portion, 'SELLER')?.state ?? '');

/** The parts of orders that businesses prepare, the newest first. */
export const fulfillment = [
  read('/businesses/{business}/fulfillment-portions', ['fulfillment_manage', 'payments_manage'], request => {
    // Filtered before paging, so that pages are full and has_more counts only what is listed.
    const listed = own(request, portions).filter(portion => !isLeftToOwner(request.the, portion));
    const newestFirst = listed.toSorted((a, b) => b.order.created_at.localeCompare(a.order.created_at));
    const { items, has_more } = page(newestFirst, request.query);
    return { items: items.map(portion => rowOf(request, portion)), has_more };
  }),

  read('/businesses/{business}/portions/{portion}/fulfillment', ['fulfillment_manage', 'payments_manage'], request => {
    // Either permission opens the portion, so whoever lacks this one is here for payments alone.
    const isCashier = !request.member.permissions.includes('fulfillment_manage');
    return whole(request.the, seenPortion(request), isCashier);
  }),
  read('/businesses/{business}/portions/{portion}/fulfillment/history', ['fulfillment_manage', 'payments_manage'], request => seenPortion(request).history),

  post('/businesses/{business}/portions/{portion}/fulfillment/{action}', 'fulfillment_manage', request => {
    const { the, at, body, actor } = request;
    const portion = seenPortion(request);
    const step = named(steps, at.action) ?? refuse(404, 'fulfillment_action_unknown');
    // Every step needs a reason, accept too. Blanks alone don't count as one, though they do count
    // towards the 1000.
    if (!String(body['reason'] ?? '').trim() || String(body['reason']).length > 1000) refuse(422, 'reason_invalid');
    current(body['order_revision'], portion.order.goods_revision, 'order_revision_conflict');
    // Every completed step raises this revision, so a second request made from the same view no
    // longer matches.
    current(body['expected_revision'], portion.prepared.revision, 'fulfillment_revision_conflict');
    if (!step.from.includes(portion.status)) refuse(409, 'fulfillment_revision_conflict');
    if (!preparationOfferAccepted(whole(the, portion), actor.id)) refuse(409, 'work_offer_required');
    // act may refuse, so it runs before revision and status change.
    step.act?.(portion, body, request);
    if (step.to === 'READY') takePrepared(request, portion);
    portion.prepared.revision += 1;
    move(portion, step.to);
    toldOf(request, portion.order, actor.id);
    return whole(the, portion);
  }),
];
