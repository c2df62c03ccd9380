/*
 * Keeps the disputes about money in a list that belongs to the world, and moves each one through a
 * table of steps. A dispute is either about a transfer that may not have been made or about money
 * to be given back. The routes open one or find it again, check which side the asker is on and
 * which revision they saw, and then take a step. A transfer found to have come is marked in its
 * collection and, if the goods are off, leads to a new dispute about giving it back. The same
 * table decides what each side may do next and which deeds are proposed to them.
 */
import type { PaymentCase, PaymentHandle, PaymentSource } from '../../src/runtime/records/recovery';
import { minus, paidIn, sum } from '../books/money';
import { unspentIn } from '../delivery/trips';
import { ownerOf } from '../market/businesses';
import { demoId } from '../market/goods';
import { current, type Operation, page, post, read, reasonOf } from '../operation';
import { amountOf, collections } from '../orders/collection';
import type { Portion } from '../orders/order';
import { isOver, orderIn, portionsOf, told, toldOf } from '../orders/portions';
import { linesLeft } from '../refusals/cases';
import { type Body, type Deed, refuse } from '../router';
import { isMore } from '../stock/amounts';
import type { World } from '../world';
import { troubled } from './trouble';

/**
 * Seen from the order: its buyer, or whoever stands opposite, be it the seller's owner or a
 * courier. Either can be the payer.
 */
type Side = 'buyer' | 'other';
type Claim = { readonly id: string; readonly amount: string; readonly currency: string };

/** Money between the two sides of an order about which they don't agree yet. */
type Dispute = {
  readonly id: string;
  readonly portion: Portion;
  /** The other side, unless that is the seller. */
  readonly courier?: string | undefined;
  readonly family: 'PRE_SENT_PAYMENT' | 'PARTICIPANT_RETURN';
  /** Who sends the money. */
  readonly payer: Side;
  readonly amount: string;
  readonly currency: string;
  /** What it was opened about. */
  readonly source?: PaymentSource;
  state: string;
  /**
   * Starts at 1 and rises by one with each step; a request must name the current one, so a step
   * based on an older view is refused.
   */
  revision: number;
  /**
   * Starts as the whole amount and falls when a claim is confirmed, not when it is made. With
   * 12.50 due and 5.00 confirmed it is 7.50, and returnedOf counts 5.00.
   */
  remaining: string;
  claims: readonly Claim[];
  /** Who has said that no money went. */
  denied: readonly Side[];
};

/**
 * The id comes from the name and the portion, so a second dispute about the same portion needs
 * another name.
 */
const disputeOf = (portion: Portion, name: string, facts: Pick<Dispute, 'family' | 'payer' | 'amount' | 'state' | 'source' | 'courier'>): Dispute => ({
  id: demoId(`dispute ${name} ${portion.id}`),
  portion,
  currency: portion.currency_code,
  revision: 1,
  remaining: facts.amount,
  claims: [],
  denied: [],
  ...facts,
});

/** At first a seller has to give something back, and gets something back. */
const disputes = ({ the }: World): Dispute[] => [
  disputeOf(troubled(the), 'owed', { family: 'PARTICIPANT_RETURN', payer: 'other', amount: '12.50', state: 'RETURN_AUTHORIZED' }),
  disputeOf(troubled(the), 'due', { family: 'PARTICIPANT_RETURN', payer: 'buyer', amount: '7.00', state: 'RETURN_AUTHORIZED' }),
];

/**
 * The portion is here to find the order and its two sides; it is taken off before the rest is
 * shown or kept with a dispute.
 */
type Source = PaymentSource & { readonly portion: Portion };

/** What a case can be opened about: a transfer of which nobody knows whether it was made. */
const sources = ({ the }: World): Source[] => {
  const portion = troubled(the);
  const attempt_id = demoId(`unclear transfer ${portion.id}`);
  return [{ portion, attempt_id, attempt_revision: 1, display_amount: amountOf(portion), currency: portion.currency_code }];
};

/** Nor does anybody know it of a transfer to a seller before its buyer says that it went. */
const unsent = (the: World['the'], attempt: unknown): Source | undefined => {
  const collection = the(collections).all().find(({ transfers }) => transfers.some(({ id, state }) => id === attempt && state === 'AWAITING_TRANSFER'));
  if (!collection) return undefined;
  const { portion, transfers } = collection;
  // The collection was found by a transfer with this id, so there is one to take apart here.
  const { id: attempt_id, revision: attempt_revision, amount: display_amount } = transfers.find(({ id }) => id === attempt)!;
  return { portion, attempt_id, attempt_revision, display_amount, currency: portion.currency_code };
};

/** What was opened last about a transfer, and whether that goes on. */
export function caseAbout(the: World['the'], attempt: string): { readonly id: string; readonly isOpen: boolean } | undefined {
  // New disputes are added at the end, so the last match is the newest: a transfer can be cleared
  // up first and then have a return opened about it.
  const found = the(disputes).findLast(({ source }) => source?.attempt_id === attempt);
  // From these three states no step leads any further.
  return found && { id: found.id, isOpen: ![settled, returned, 'CANCELLED_NOT_SENT'].includes(found.state) };
}

/** How much of a transfer has gone back to whoever made it. */
export const returnedOf = (the: World['the'], attempt: string): string =>
  sum('0', ...the(disputes).flatMap(({ source, amount, remaining }) => (source?.attempt_id === attempt ? [amount, minus(remaining)] : [])));

/** Whoever has money for goods that don't come is to give it back: their seller, or a courier. */
function owe(the: World['the'], portion: Portion, source: PaymentSource, courier?: string): Dispute {
  // The payer is the side that holds the money now, the reverse of the transfer it came by.
  // Without a courier, sideOf falls back to the seller's owner.
  const facts = { family: 'PARTICIPANT_RETURN', payer: 'other', amount: source.display_amount!, state: 'RETURN_AUTHORIZED', source, courier } as const;
  const owed = disputeOf(portion, `owed ${source.attempt_id}`, facts);
  the(disputes).push(owed);
  return owed;
}

/** A seller gives back what came for goods that don't. */
export function giveBack(the: World['the'], portion: Portion): void {
  for (const { id: attempt_id, revision: attempt_revision, amount, state } of the(collections).of(portion)?.transfers ?? []) {
    // Money whose receipt isn't confirmed isn't owed back, so such a transfer is passed over.
    if (state !== 'RECIPIENT_CONFIRMED_RECEIVED') continue;
    owe(the, portion, { attempt_id, attempt_revision, display_amount: amount, currency: portion.currency_code });
  }
}

type Asker = { readonly the: World['the']; readonly actor: { readonly id: string } };

/**
 * Somebody on neither side gets undefined, which callers use both to filter lists and to refuse.
 */
const sideOf = (asker: Asker, { portion, courier }: Pick<Dispute, 'portion' | 'courier'>): Side | undefined =>
  portion.order.buyer_id === asker.actor.id ? 'buyer' : (courier ?? ownerOf(asker, portion.business_id)) === asker.actor.id ? 'other' : undefined;

type Step = {
  readonly by: 'payer' | 'receiver';
  readonly from: readonly string[];
  readonly to: string;
};
const unclear = { from: ['NO_TRANSFER_RECONCILIATION_REQUIRED'] };
const settled = 'PARTICIPANT_RECEIPT_RECONCILED';
const returned = 'SETTLED_RETURNED';

/**
 * The two denials lead back to the state they start from, until act sees that both sides have
 * denied. A return can go round between claim and confirm until nothing remains.
 */
const steps: Readonly<Record<string, Step>> = {
  'payer-no-transfer': { by: 'payer', ...unclear, to: 'NO_TRANSFER_RECONCILIATION_REQUIRED' },
  'receiver-no-receipt': { by: 'receiver', ...unclear, to: 'NO_TRANSFER_RECONCILIATION_REQUIRED' },
  'transfer-statement': { by: 'payer', ...unclear, to: 'TRANSFER_ESTABLISHED_WITHOUT_PRIOR_SENT' },
  'confirm-receipt': { by: 'receiver', from: ['TRANSFER_ESTABLISHED_WITHOUT_PRIOR_SENT'], to: settled },
  regenerate: { by: 'payer', from: ['NO_TRANSFER_ESTABLISHED'], to: 'SUCCESSOR_AWAITING_TRANSFER' },
  'cancel-unused': { by: 'payer', from: ['NO_TRANSFER_ESTABLISHED'], to: 'CANCELLED_NOT_SENT' },
  'successor-sent': { by: 'payer', from: ['SUCCESSOR_AWAITING_TRANSFER'], to: 'SUCCESSOR_PAYER_REPORTED_SENT' },
  'successor-receipt': { by: 'receiver', from: ['SUCCESSOR_PAYER_REPORTED_SENT'], to: settled },
  claim: { by: 'payer', from: ['RETURN_AUTHORIZED', 'PARTIAL_RETURN_CONFIRMED'], to: 'EXTERNAL_RETURN_CLAIMED' },
  confirm: { by: 'receiver', from: ['EXTERNAL_RETURN_CLAIMED'], to: returned },
};

/**
 * A step is open if the state fits and both comparisons agree: where the other side pays, a buyer
 * is not the payer, so false meets false and the receiver's steps are theirs. A denial is open to
 * each side once.
 */
const mayDo = ({ state, payer, denied }: Dispute, side: Side) =>
  Object.entries(steps)
    .filter(([, { by, from }]) => from.includes(state) && (by === 'payer') === (side === payer))
    .map(([name]) => name)
    .filter(name => !(name.includes('-no-') && denied.includes(side)));

function shown(dispute: Dispute, side: Side): PaymentCase {
  const { id, portion, family, state, revision, amount, currency, remaining, claims } = dispute;
  const isReturn = family === 'PARTICIPANT_RETURN';
  return {
    id,
    order_id: portion.order.id,
    family,
    state,
    revision,
    allowed_actions: mayDo(dispute, side),
    binding: { amount, currency },
    data: isReturn ? { return_due: amount, remaining_return: remaining, claims } : {},
  };
}

/**
 * Less than the rest may be claimed, but not more: of 12.50, a claim of 5.00 passes and one of
 * 13.00 is refused. The rest stays as it is until the receiver confirms.
 */
function claimed(dispute: Dispute, { amount, currency, claim_id }: Body): void {
  const paid = paidIn(amount);
  if (isMore(paid, dispute.remaining) || currency !== dispute.currency) refuse(409, 'RETURN_AMOUNT_OUTSIDE_CASE');
  dispute.claims = [...dispute.claims, { id: String(claim_id), amount: paid, currency: dispute.currency }];
}

/** The transfer about which they argued has come, perhaps for goods that don't any more. */
function receive({ the }: Pick<Operation, 'the'>, { portion, source }: Dispute): void {
  const transfer = the(collections).of(portion)?.transfers.find(({ id }) => id === source?.attempt_id);
  if (transfer) Object.assign(transfer, { state: 'RECIPIENT_CONFIRMED_RECEIVED', revision: transfer.revision + 1 });
  // This has to follow the marking above, since giveBack looks for transfers that are confirmed as
  // received.
  if (isOver(portion)) giveBack(the, portion);
}

/**
 * The checks of step, revision, reason and claim come before the dispute changes, so a refused
 * request leaves it as it was.
 */
function act(request: Operation<'{order}/{case}/{action}'>, family: Dispute['family']): PaymentCase {
  const { at, body, actor } = request;
  const { dispute, side } = find(request, at.case);
  // The family has to fit the route as well, so a return can't be moved on through the path for
  // unclear transfers.
  const step = mayDo(dispute, side).includes(at.action) && dispute.family === family ? steps[at.action]! : refuse(409, 'payment_case_changed');
  current(body['expected_revision'], dispute.revision);
  reasonOf(body);
  let { to } = step;
  if (at.action === 'claim') claimed(dispute, body);
  if (at.action === 'confirm') {
    // The state that allows confirming is reached by a claim, so there is at least one, and the
    // last is the one still waiting.
    const claim = dispute.claims.at(-1)!;
    if (body['claim_id'] !== claim.id || body['amount'] !== claim.amount) refuse(409, 'return_claim_changed');
    // With 12.50 due and a claim of 5.00, 7.50 remains and the payer may claim again; confirming
    // 7.50 then leaves nothing, and the dispute ends as returned.
    dispute.remaining = sum(dispute.remaining, minus(claim.amount));
    if (isMore(dispute.remaining, '0')) to = 'PARTIAL_RETURN_CONFIRMED';
  }
  if (at.action.includes('-no-')) {
    dispute.denied = [...dispute.denied, side];
    // As mayDo lets a side deny once, two entries mean that both have done so.
    if (dispute.denied.length === 2) to = 'NO_TRANSFER_ESTABLISHED';
  }
  Object.assign(dispute, { state: to, revision: dispute.revision + 1 });
  if (to === settled) receive(request, dispute);
  told(request, dispute.portion, actor.id);
  return shown(dispute, side);
}

/**
 * The case must belong to the order in the path. Somebody on neither side gets the same answer as
 * for a case that doesn't exist.
 */
function find(request: Operation<'{order}'>, id: string): { dispute: Dispute; side: Side } {
  const dispute = request.the(disputes).find(each => each.id === id && each.portion.order.id === request.at.order);
  const side = dispute && sideOf(request, dispute);
  return dispute && side ? { dispute, side } : refuse(404, 'payment_case_unknown');
}

const handleOf = ({ portion: { order } }: { portion: Portion }): PaymentHandle => ({ order_id: order.id, order_revision: order.current_revision });

const path = '/orders/{order}/payment-recovery' as const;

/** Money between the participants of an order, of which one says this and one that. */
export const paymentRecovery = [
  read('/payment-recovery/own', request => {
    const { the, query } = request;
    const own = <Row extends { portion: Portion }>(rows: readonly Row[]) => rows.filter(row => sideOf(request, row));
    // Entries with a case_id are disputes already opened; those without one are transfers about
    // which a case can still be opened.
    const handles = [
      ...own(the(disputes)).map(dispute => ({ ...handleOf(dispute), case_id: dispute.id, source: dispute.source })),
      ...own(the(sources)).map(({ portion, ...source }) => ({ ...handleOf({ portion }), source })),
    ];
    // The query comes last, so a limit given there replaces the 50.
    return page(handles, { limit: '50', ...query });
  }),
  read(`${path}/{case}`, request => {
    const { dispute, side } = find(request, request.at.case);
    return shown(dispute, side);
  }),
  post(`${path}/pre-sent`, request => {
    const { the, at, body } = request;
    const index = the(sources).findIndex(({ portion, attempt_id }) => portion.order.id === at.order && attempt_id === body['attempt_id']);
    // If nothing was found the index is -1, which yields undefined, and the search goes on among
    // transfers that still wait to be made.
    const found = the(sources)[index] ?? unsent(the, body['attempt_id']);
    // This also refuses when nothing was found at all. An earlier case that has ended doesn't
    // stand in the way of a new one.
    if (found?.portion.order.id !== at.order || caseAbout(the, found.attempt_id!)?.isOpen) return refuse(409, 'payment_attempt_state_changed');
    const { portion, ...source } = found;
    const side = sideOf(request, { portion }) ?? refuse(404, 'order_unknown');
    current(body['order_revision'], portion.order.current_revision);
    current(body['attempt_revision'], source.attempt_revision);
    // An attempt found by unsent has index -1, and splice would then remove the last source, which
    // has nothing to do with it.
    if (index >= 0) the(sources).splice(index, 1);
    const facts = { family: 'PRE_SENT_PAYMENT', payer: 'buyer', amount: source.display_amount!, state: 'NO_TRANSFER_RECONCILIATION_REQUIRED', source } as const;
    // The number of disputes so far is part of the name, so a later case about the same portion
    // gets its own id.
    const opened = disputeOf(portion, `unclear ${the(disputes).length}`, facts);
    the(disputes).push(opened);
    return shown(opened, side);
  }),
  post(`${path}/returns`, request => {
    const { the, at, body, actor } = request;
    const order = orderIn(request, at.order);
    current(body['order_revision'], order.current_revision);
    const unspent = unspentIn(request, order);
    // Here any earlier case about the attempt refuses, even one that has ended, unlike for unclear
    // transfers.
    if (!unspent || unspent.attempt_id !== body['attempt_id'] || caseAbout(the, unspent.attempt_id!)) return refuse(409, 'payment_attempt_state_changed');
    // Whoever wants all of it back waits for nothing any more.
    if (!linesLeft(request, order).length) order.cancelled = true;
    // A dispute needs a portion, so the first one stands for the order; the courier named here is
    // the one who must pay.
    const owed = owe(the, portionsOf(request, order.id)[0]!, unspent, the(collections).courierOf(order)!.courier);
    toldOf(request, order, actor.id);
    return shown(owed, 'buyer');
  }),
  post(`${path}/pre-sent/{case}/{action}`, request => act(request, 'PRE_SENT_PAYMENT')),
  post(`${path}/returns/{case}/{action}`, request => act(request, 'PARTICIPANT_RETURN')),
];

/**
 * The first of these open to a side is proposed. While only other steps are open, such as a
 * receipt to confirm, there is no deed.
 */
const usual = ['transfer-statement', 'successor-sent', 'confirm', 'claim'];

/** What somebody says about money that isn't settled. */
export const settling = (actor: { readonly id: string; readonly full_name: string }) => (the: World['the']) =>
  the(disputes).flatMap((dispute): readonly Deed[] => {
    const { id, family, revision, portion, remaining: amount, currency, claims } = dispute;
    const side = sideOf({ the, actor }, dispute);
    const action = side && usual.find(name => mayDo(dispute, side).includes(name));
    if (!action) return [];
    const facts = { expected_revision: revision, reason: actor.full_name };
    // A new claim proposes the whole rest, with an id that changes with the revision. Otherwise
    // the last claim's id and amount are repeated, because confirming demands exactly those.
    const claim = action === 'claim' ? { amount, currency, claim_id: demoId(`claim ${id} ${revision}`) } : { ...claims.at(-1), claim_id: claims.at(-1)?.id };
    const kind = family === 'PARTICIPANT_RETURN' ? 'returns' : 'pre-sent';
    return [[`/orders/${portion.order.id}/payment-recovery/${kind}/${id}/${action}`, { ...facts, ...claim }]];
  });
