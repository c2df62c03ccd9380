/*
 * Runs the handover of a portion from a seller to whoever collects it, as steps that both sides
 * post against one shared meeting. Someone of the business claims the release, both attest that
 * they saw each other, the collector issues a code and the seller verifies it. For cash, the
 * collector then declares the payment, the cashier answers with a second code and the collector
 * reads that one back. Only then can packages be handed over, and after that accepted. Each post
 * must carry the binding key and release revision of the current view, so a step based on an older
 * state is refused.
 */
import { isObject } from '../../src/base/json';
import type { SellerPickup } from '../../src/runtime/records/handoff';
import { digest } from '../digest';
import { people, type User } from '../accounts';
import { pointAt } from '../market/businesses';
import { demoId } from '../market/goods';
import { current, inBusiness, type Operation, post, read, reasonOf } from '../operation';
import { amountOf, type Collection, collections, outcomeOf, sellersCollection } from '../orders/collection';
import type { Package, Portion } from '../orders/order';
import { leaveBehind, move, portionsOf, told } from '../orders/portions';
import { type Body, type Deed, named, refuse } from '../router';
import type { World } from '../world';
import { challengeOf, type Code, isOpen, isRight, secretOf, shownCodes } from './codes';
import { isHeld } from './goods';
import { type Meeting, meetingOf } from './meeting';
import { portrait } from './picture';

/** Only cash changes hands at the counter; a transfer is confirmed beside it. */
function moneyOf(the: World['the'], collection: Collection): NonNullable<SellerPickup['money']> {
  const { portion, transfers } = collection;
  const { paid, cashier, receipt, receiptRead } = meetingOf(the, collection);
  const isCash = portion.terms.payment === 'CASH';
  const [transfer] = transfers;
  // Cash counts as paid only once the collector has read the cashier's code, not when they declare
  // it. Without cash, the first transfer decides, and a portion that has no transfer holds nothing
  // up.
  const isPaid = isCash ? receiptRead : !transfer || transfer.state === 'RECIPIENT_CONFIRMED_RECEIVED';
  return {
    required: isCash,
    receipt_pending: !isPaid,
    ready: isPaid,
    amount: amountOf(portion),
    currency: portion.currency_code,
    attempt_id: paid,
    challenge: challengeOf(receipt),
    cashier: cashier ? cardOf(the, cashier) : null,
    buyer_payment_pending: transfer?.state === 'PAYER_REPORTED_SENT',
    payment_allowed: isCash && !paid && !isHeld(the, portion),
  };
}

const cardOf = (the: World['the'], id: string) => ({
  user_id: id,
  display_name: the(people).byId(id)?.full_name,
  portrait_revision: 1,
});

/** What two people agree on when they stand before each other. Anything else than this, and they begin anew. */
const bindingOf = ({ id, generation, portion }: Collection): string => digest(id, portion.id, generation, portion.order.current_revision);

function packageOf(portion: Portion, parcel: Package): SellerPickup['packages'][number] {
  // package_labels may be a single label or a list; wrapping and flattening treats both alike. A
  // package whose label is on no line is still shown, but without a product.
  const line = portion.lines.find(({ id }) => [portion.prepared.lines[id]?.package_labels].flat().includes(parcel.label));
  const prepared = line && portion.prepared.lines[line.id];
  const terms = line?.snapshot;
  return {
    package_id: parcel.id,
    revision: parcel.revision,
    state: outcomeOf(parcel),
    label: parcel.label,
    product: terms && {
      name: terms.name,
      names: terms.names,
      unit: terms.unit,
      package_count: Number(prepared?.package_count),
      actual_quantity: prepared?.actual_quantity,
    },
  };
}

type Meet = Operation<'{portion}/{role}/{work}'>;

type Party = 'seller' | 'cashier' | 'collector';

/** Whoever prepares orders may take the money as well. */
function partsOf(request: Operation, { business_id }: Portion): readonly Party[] {
  // The money part alone is what remains for a member without fulfillment_manage, so they can
  // confirm cash but neither claim the release nor verify the pickup code.
  const { permissions } = inBusiness(request, business_id, 'fulfillment_manage', 'payments_manage').member;
  return permissions.includes('fulfillment_manage') ? ['seller', 'cashier'] : ['cashier'];
}

/** Who asks about a meeting: somebody of the business, perhaps only for the money, or else the person who collects. */
function party(request: Meet, facts: Body): { collection: Collection; parts: readonly Party[] } {
  const { the, at, actor } = request;
  const isSeller = Boolean(facts['business_id']);
  // A business_id in the request decides which side is asking. The portion from the path is spread
  // in last, so it wins over any portion_id among the facts.
  const collection = isSeller
    ? sellersCollection(request, at.work, { ...facts, portion_id: at.portion }, 'payments_manage')
    : the(collections).find(at.work, at.portion);
  const { portion, collector } = collection;
  const isTheirs = isSeller || collector === actor.id;
  // A wrong collector, portion or role all end in the same 404, so the answer doesn't tell which
  // of them failed to match.
  return isTheirs && portion.id === at.portion && portion.terms.collector === at.role
    ? { collection, parts: isSeller ? partsOf(request, portion) : ['collector'] }
    : refuse(404, 'pickup_unknown');
}

/**
 * The parts change only what the reader may do, not what they see. collecting builds its requests
 * from this same view, so binding_key and release_revision here have to match what the post route
 * compares.
 */
export function viewOf(reader: Parameters<typeof pointAt>[0], collection: Collection, parts: readonly Party[]): SellerPickup {
  const { id, portion, collector } = collection;
  const { the } = reader;
  const { releasing, revision, seenBy, authorized, pickup } = meetingOf(the, collection);
  const point = pointAt(reader, portion.trading_point_id);
  const held = isHeld(the, portion);
  return {
    portion_id: portion.id,
    work_id: id,
    recipient_role: portion.terms.collector,
    business_id: portion.business_id,
    order_id: portion.order.id,
    venue_name: point?.market_name,
    point_label: point?.label,
    server_as_of: new Date().toISOString(),
    blockers: held ? ['READY_GOODS_PROTECTIVE_HOLD'] : [],
    binding_key: bindingOf(collection),
    release_revision: revision || null,
    can_claim_release: parts.includes('seller') && portion.status === 'READY' && !held,
    can_confirm_money: parts.includes('cashier'),
    visually_confirmed_by: [...seenBy],
    challenge: challengeOf(pickup),
    authorization: authorized ? { state: 'AUTHORIZED' } : null,
    cards: { SELLER: releasing ? cardOf(the, releasing) : null, RECIPIENT: cardOf(the, collector) },
    packages: portion.packages.map(parcel => packageOf(portion, parcel)),
    money: moneyOf(the, collection),
  };
}

type About = { readonly the: World['the']; readonly actor: User; readonly body: Body; readonly collection: Collection };

/**
 * The part in "by" is checked by stepOf before act runs. What act returns is merged into the
 * answer; a step that returns nothing just changes the meeting.
 */
type Step = {
  readonly by: Party;
  /** Changes the meeting, or refuses to. */
  act(meeting: Meeting, about: About): Body | void;
};

const isReleasing = ({ releasing }: Meeting, { id }: User) => releasing === id || refuse(403, 'CURRENT_RELEASING_PERSON_REQUIRED');
const hasSeen = ({ seenBy }: Meeting, { id }: User) => seenBy.has(id) || refuse(409, 'VISUAL_ATTESTATION_REQUIRED');

/** Everything begins anew with whoever stands at the counter next. */
function beginAnew(meeting: Meeting): void {
  // Raising the revision makes requests from the earlier view stale: after 2 becomes 3, a post
  // that still says 2 is refused. The releasing person and everything about the money stay, so
  // cash that was already declared or confirmed isn't asked for again.
  meeting.seenBy.clear();
  Object.assign(meeting, { revision: meeting.revision + 1, authorized: false, pickup: undefined });
}

/**
 * The keys don't stand in the order of the acts. That order comes from the checks inside each
 * step, which look at what earlier steps left in the meeting.
 */
const steps: Readonly<Record<string, Step>> = {
  CLAIM: {
    by: 'seller',
    act(meeting, { actor, collection }) {
      // Another seller may claim while somebody is already releasing: they take over, and both
      // sides have to attest again.
      if (collection.portion.status !== 'READY') refuse(409, 'CURRENT_REGISTERED_READY_REQUIRED');
      beginAnew(meeting);
      meeting.releasing = actor.id;
    },
  },
  VERIFY: {
    by: 'seller',
    act(meeting, { the, actor, body }) {
      isReleasing(meeting, actor);
      hasSeen(meeting, actor);
      // A wrong code is answered with accepted false instead of a refusal. The code stays open for
      // further tries until its five guesses or its time run out; then the collector has to issue
      // another. A right one is dropped at once, so it can't serve twice.
      const accepted = isRight({ the, actor, body }, meeting.pickup);
      if (accepted) Object.assign(meeting, { authorized: true, pickup: undefined });
      return { accepted };
    },
  },
  MONEY_CLAIM: {
    by: 'cashier',
    act(meeting, { the, actor, body, collection }) {
      const { amount, currency, attempt_id } = moneyOf(the, collection);
      if (isHeld(the, collection.portion)) refuse(409, 'READY_GOODS_PROTECTIVE_HOLD');
      if (!meeting.authorized || !attempt_id) refuse(409, 'PAYMENT_DECLARATION_REQUIRED');
      // Amounts are compared as numbers here, so "12.5" matches "12.50". MONEY_SENT compares the
      // text itself and would refuse that.
      if (Number(body['amount']) !== Number(amount) || body['currency'] !== currency) refuse(409, 'received_amount_mismatch');
      meeting.cashier = actor.id;
      meeting.receipt = the(shownCodes).make('MONEY_RECEIPT');
      the(shownCodes).show(actor.full_name, collection.portion.order.id, meeting.receipt);
    },
  },
  ISSUE: {
    by: 'collector',
    act(meeting, { the, actor, collection }) {
      // VERIFY checks only the seller's attestation. The collector's is ensured here, because
      // beginAnew drops the code together with the attestations.
      hasSeen(meeting, actor);
      meeting.pickup = the(shownCodes).make('PICKUP_AUTHORIZATION');
      the(shownCodes).show(actor.full_name, collection.portion.order.id, meeting.pickup);
    },
  },
  MONEY_SENT: {
    by: 'collector',
    act(meeting, { the, body, collection }) {
      const { amount, payment_allowed } = moneyOf(the, collection);
      if (!meeting.authorized || !payment_allowed || body['amount'] !== amount) refuse(409, 'PAYMENT_NOT_DUE');
      // Once this is set, payment_allowed turns false and a second declaration is refused. It is
      // also the attempt_id without which MONEY_CLAIM won't make a receipt code.
      meeting.paid = demoId(`paid ${collection.portion.id}`);
    },
  },
  MONEY_VERIFY: {
    by: 'collector',
    act(meeting, { the, actor, body }) {
      const accepted = isRight({ the, actor, body }, meeting.receipt);
      // receiptRead is what makes the money ready for cash, and with it the hand-over possible.
      if (accepted) Object.assign(meeting, { receiptRead: true, receipt: undefined });
      return { accepted };
    },
  },
  ACCEPT: {
    by: 'collector',
    act: (_meeting, about) => pass(about, about.body['package_revisions'], 'collected'),
  },
};

const both: Readonly<Record<string, Step['act']>> = {
  VISUAL_ATTEST(meeting, { actor, body }) {
    // A claim has to come first, since claiming clears seenBy and would wipe out an attestation
    // made before it.
    if (!meeting.releasing) refuse(409, 'RELEASE_CLAIM_REQUIRED');
    if (body['person_seen'] !== true) refuse(422, 'person_seen_required');
    meeting.seenBy.add(actor.id);
  },
  WRONG_PERSON(meeting, { body }) {
    reasonOf(body, 3);
    // The releasing person stays in place, so the two can attest again without a new claim.
    beginAnew(meeting);
  },
};

function stepOf(action: unknown, parts: readonly Party[]): Step['act'] {
  const step = named(steps, action);
  // Steps open to both sides are looked up first and need no particular part. An unknown action
  // and one that belongs to another part get the same 403.
  return named(both, action) ?? (step && parts.includes(step.by) ? step.act : refuse(403, 'PICKUP_ACTION_DENIED'));
}

/**
 * collecting spells this path out again for its deeds, so the two have to change together.
 */
const path = '/protocol/seller-pickups/{portion}/{role}/{work}' as const;

/** Which code somebody may look at: the collector the one for the goods, the cashier the one for the money. */
function ownCode(meeting: Meeting, { id }: User, parts: readonly Party[], purpose: unknown): Code {
  // The seller's side never gets the pickup code from here: they must hear it from the collector.
  // The receipt code goes only to the cashier who claimed the money, not to a colleague with the
  // same permission.
  const code = parts.includes('collector') ? meeting.pickup : meeting.cashier === id ? meeting.receipt : undefined;
  return isOpen(code) && code.purpose === purpose ? code : refuse(409, 'PURPOSE_CODE_REQUIRED');
}

/** Gives packages away, or takes them over, each at the revision at which somebody saw it. */
function pass({ the, actor, collection }: Omit<About, 'body'>, chosen: unknown, to: 'handed_over' | 'collected'): Body {
  const { portion } = collection;
  const revisions = isObject(chosen) ? chosen : {};
  const parcels = Object.keys(revisions).map(id => portion.packages.find(each => each.id === id) ?? refuse(404, 'package_unknown'));
  if (!parcels.length) refuse(422, 'packages_required');
  // All packages are checked before the first one is changed, so one stale or already passed
  // package leaves the whole request without effect.
  for (const parcel of parcels) {
    current(revisions[parcel.id], parcel.revision);
    if (parcel[to]) refuse(409, 'package_state_changed');
    if (to === 'collected' && !parcel.handed_over) refuse(409, 'package_not_handed_over');
  }
  // These checks belong to giving away only. Accepting relies on handed_over, which can't be set
  // here without them.
  if (to === 'handed_over') {
    if (isHeld(the, portion)) refuse(409, 'READY_GOODS_PROTECTIVE_HOLD');
    const meeting = meetingOf(the, collection);
    isReleasing(meeting, actor);
    if (!meeting.authorized || !moneyOf(the, collection).ready) refuse(409, 'PICKUP_AUTHORIZATION_REQUIRED');
  }
  // Each pass raises the revision: a package handed over at 1 stands at 2, has to be accepted at
  // 2, and ends at 3.
  for (const parcel of parcels) Object.assign(parcel, { [to]: true, revision: parcel.revision + 1 });
  // A portion of which only some packages were collected keeps its status until the last one is
  // taken.
  if (portion.packages.every(({ collected }) => collected)) {
    // Whoever comes for their own goods has them now, and doesn't come again for what nobody has taken on.
    const isBuyer = portion.terms.collector === 'BUYER';
    move(portion, isBuyer ? 'COMPLETED' : 'HANDED_OVER');
    if (isBuyer) leaveBehind(portionsOf({ the }, portion.order.id));
  }
  return { packages: parcels.map(parcel => ({ package_id: parcel.id, revision: parcel.revision, state: outcomeOf(parcel) })) };
}

function handOver(request: Operation, work: string, revisions: unknown): Body {
  const collection = sellersCollection(request, work, request.body);
  // If the work has passed to another generation since the seller looked, nothing is given away.
  // told comes after pass, so a refused hand-over isn't announced.
  current(request.body['assignment_generation'], collection.generation);
  const passed = pass({ ...request, collection }, revisions, 'handed_over');
  told(request, collection.portion, request.actor.id);
  return passed;
}

/** How goods change hands at the counter. */
export const counter = [
  read(path, request => {
    const { collection, parts } = party(request, request.query);
    return viewOf(request, collection, parts);
  }),

  read(`${path}/show`, request => {
    const { the, actor, query } = request;
    const { collection, parts } = party(request, query);
    const meeting = meetingOf(the, collection);
    // This read has an effect: secretOf marks the code as shown, and collecting waits for that
    // mark before it reads a receipt code back.
    return { showing_party_secret: secretOf(ownCode(meeting, actor, parts, query['purpose'])) };
  }),

  read(`${path}/portrait/{party}`, request => {
    const { the, at, query } = request;
    const { collection, parts } = party(request, query);
    const { cards, money } = viewOf({ the }, collection, parts);
    // Only people who take part in this meeting can be asked for. A side that nobody has filled
    // yet is null and ends in the 404.
    const known = new Map([['SELLER', cards?.SELLER], ['RECIPIENT', cards?.RECIPIENT], ['CASHIER', money?.cashier]]);
    const card = known.get(at.party) ?? refuse(404, 'portrait_unknown');
    return { ...portrait(card.user_id), user_id: card.user_id };
  }),

  post(path, request => {
    const { the, actor, body, at } = request;
    const { collection, parts } = party(request, body);
    const meeting = meetingOf(the, collection);
    current(body['binding_key'], bindingOf(collection), 'PICKUP_PACKAGE_BINDING_STALE');
    // Before the first claim the view gives null as revision, so a missing value and an unset one
    // are both turned into null to match.
    current(body['release_revision'] ?? null, meeting.revision || null, 'PICKUP_RELEASE_REVISION_STALE');
    const done = stepOf(body['action'], parts)(meeting, { the, actor, body, collection });
    told(request, collection.portion, actor.id);
    return { portion_id: at.portion, work_id: at.work, action: body['action'], ...done };
  }),

  post('/assignments/{assignment}/pickup/hand-over', request => handOver(request, request.at.assignment, request.body['package_revisions'])),
  post('/karvo/tasks/{task}/sourcing/hand-over', request => {
    const { package_id, expected_revision } = request.body;
    // One package at its expected revision takes the same form as the map of revisions in the
    // route above, so both share every check.
    return handOver(request, request.at.task, { [String(package_id)]: expected_revision });
  }),
];

/** What somebody who collects does next, wherever they stand before a seller. */
export const collecting = (collector: string) => (the: World['the']) =>
  the(collections)
    .all()
    .filter(collection => collection.collector === collector)
    .flatMap((collection): readonly Deed[] => {
      const { id, portion } = collection;
      const role = portion.terms.collector;
      // A package already handed over comes before everything else, even when the portion is no
      // longer READY. At most one deed comes out per collection, and packages are accepted one at
      // a time.
      const given = portion.packages.find(parcel => parcel.handed_over && !parcel.collected);
      const meeting = meetingOf(the, collection);
      if (!given && (!meeting.releasing || portion.status !== 'READY')) return [];
      const { binding_key, release_revision, money } = viewOf({ the }, collection, ['collector']);
      const say = (action: string, facts: Body = {}): readonly Deed[] =>
        [[`/protocol/seller-pickups/${portion.id}/${role}/${id}`, { action, binding_key, release_revision, reason: 'AT_THE_COUNTER', ...facts }]];
      if (given) return say('ACCEPT', { package_revisions: { [given.id]: given.revision } });
      if (!meeting.seenBy.has(collector)) return say('VISUAL_ATTEST', { person_seen: true });
      // While a code is open the collector waits for the seller to verify it; once it has run out,
      // a new one is issued.
      if (!meeting.authorized) return isOpen(meeting.pickup) ? [] : say('ISSUE');
      if (money?.payment_allowed) return say('MONEY_SENT', { amount: money.amount, currency: money.currency });
      const { receipt } = meeting;
      // The digits are used only after the cashier has looked at them, as if read from their
      // phone.
      return isOpen(receipt) && receipt.shown ? say('MONEY_VERIFY', { code: receipt.digits, challenge_id: receipt.id }) : [];
    });
