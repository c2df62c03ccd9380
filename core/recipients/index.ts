/*
 * Puts questions about an order to its recipient, shows what they would read together with a
 * proof, and applies the decision that comes back with that proof. The questions of all orders
 * share one list, newest first, and the answers land in what `saidTo` keeps for the order or on a
 * payment. A question is bound to the order revision it was asked at, so any change to the order
 * ends it. The calls go ask, open, decide, except for HANDOFF, which has no decision here: its
 * code is read at the door.
 */
import { randomUUID } from 'node:crypto';
import { isDeepStrictEqual } from 'node:util';
import type { RecipientInbox, RecipientProjection } from '../../src/runtime/records/recipients';
import { observe, toldAll, undisputed } from '../delivery/payments';
import { tripOf } from '../delivery/trips';
import { type Code, shownCodes } from '../handoff/codes';
import { current, type Operation, post, read } from '../operation';
import { collections } from '../orders/collection';
import type { Order } from '../orders/order';
import { orderIn, portionsOf } from '../orders/portions';
import { type Body, named, refuse } from '../router';
import { token } from '../secrets';
import type { Reach } from '../world';
import { isForOther, recipientBlockers, rolesOf, saidTo } from './roles';
import { paymentOf, termsOf } from './terms';

/** One question to somebody without an account. Asked again, it replaces the one before. */
type Challenge = {
  readonly id: string;
  /**
   * Has to be the live order and not a copy: `isOld` reads its current revision through this
   * reference, and a copy would never look old.
   */
  readonly order: Order;
  readonly order_revision: number;
  readonly purpose: string;
  /** Which of several terms or payments it is about. */
  readonly about: Body;
  /** What the answer has to show. */
  readonly proof: string;
  /** That is told at the door, and read by the courier. */
  readonly code?: Code | undefined;
  /**
   * In milliseconds since the epoch; for a HANDOFF it is the end of the code itself.
   */
  readonly deadline: number;
  /**
   * EXPIRED is not among these, because it is never stored: `stateOf` works it out on reading.
   */
  state: 'AWAITING' | 'ACCEPTED' | 'DECLINED' | 'REPLACED';
};

const challenges = (): Challenge[] => [];

/** Minutes. */
const timeToAnswer = 30;

const isLate = ({ deadline }: Challenge): boolean => Date.now() >= deadline;
/**
 * Any other revision counts as old, so even an unrelated change to the order means asking again.
 */
const isOld = ({ order, order_revision }: Challenge): boolean => order.current_revision !== order_revision;
/** A newer code counts at the door, or this one was read there. */
const isSpent = (reach: Reach, { code, order }: Challenge): boolean => {
  // Without a trip both are undefined, and the question isn't spent.
  const { receipt, ended } = tripOf(reach, order) ?? {};
  // Codes are compared as objects, not by their digits. If A is made and then B, the trip holds B,
  // so A is spent; a question without a code never is.
  return code !== undefined && (ended !== undefined || (receipt !== undefined && receipt !== code));
};
const canOpen = (reach: Reach, asked: Challenge): boolean => asked.state === 'AWAITING' && !isLate(asked) && !isOld(asked) && !isSpent(reach, asked);
/**
 * An unanswered question that can't be opened any more shows as EXPIRED, while an answered one
 * keeps its answer after the deadline.
 */
const stateOf = (reach: Reach, asked: Challenge): string => (asked.state === 'AWAITING' && !canOpen(reach, asked) ? 'EXPIRED' : asked.state);

const rowOf = (reach: Reach, asked: Challenge) => ({
  challenge_id: asked.id,
  purpose: asked.purpose,
  state: stateOf(reach, asked),
  deadline: new Date(asked.deadline).toISOString(),
  can_open: canOpen(reach, asked),
});

type AboutOrder = Operation<'{order}'>;
/**
 * Newest first, as they were stored. Replaced ones are left out, so the inbox can't find them at
 * all.
 */
const questions = (request: Reach, { id }: Order): readonly Challenge[] => request.the(challenges).filter(({ order, state }) => order.id === id && state !== 'REPLACED');

function projection(request: Reach, order: Order): RecipientProjection {
  return {
    order_id: order.id,
    order_revision: order.current_revision,
    roles: rolesOf(request, order),
    preparation_blockers: recipientBlockers(request, order),
    payer_consent_keys: [...saidTo(request, order).consents],
    challenges: questions(request, order).map(asked => rowOf(request, asked)),
  };
}

/**
 * The fields of a request that tell two questions of the same purpose apart. Consent to one
 * `quote_id` and consent to another stand side by side; the same one asked again replaces the
 * first.
 */
const facts = ['quote_id', 'plan_id', 'karvo_group_id', 'access_proposal_id', 'access_choice', 'extra_work_case_id', 'attempt_id'];

/** Refuses a question that nobody has to answer. */
function asking(request: AboutOrder, order: Order, purpose: unknown, about: Body): void {
  // The checks run before anything is stored, so a refused request leaves the earlier question as
  // it was.
  const { willingness } = saidTo(request, order);
  const isPayer = order.data.payer_kind === 'RECIPIENT';
  if (!isForOther(order)) refuse(409, 'TOLVAR_RECIPIENT_REVISION_CHANGED');
  // Once answered, willingness can be asked about again only after it is back to PENDING.
  if (purpose === 'WILLINGNESS' && willingness !== 'PENDING') refuse(409, 'RECIPIENT_WILLINGNESS_ALREADY_RESOLVED');
  if (purpose === 'HANDOFF' && willingness !== 'AFFIRMED') refuse(409, 'RECIPIENT_AFFIRMATIVE_WILLINGNESS_REQUIRED');
  if ((purpose === 'PAYER_CONSENT' || purpose === 'PAYMENT_SENT') && !isPayer) refuse(409, 'TOLVAR_RECIPIENT_REVISION_CHANGED');
  // The terms themselves are not used here; the call matters for stopping the question when they
  // can't be worked out.
  if (purpose === 'PAYER_CONSENT') termsOf(request, order, about);
  if (purpose === 'PAYMENT_SENT') paymentOf(request, order, about['attempt_id']);
}

/** What the recipient would read, and what their answer has to show. */
function inbox(request: Pick<Operation, 'the'>, asked: Challenge): RecipientInbox {
  const { order, purpose, about, proof } = asked;
  const { delivery, recipient_details: other, payer_kind } = order.data;
  // `word` is the key under which a consent is kept and `agree` a callback, so neither may reach
  // the reader. Payments and handoffs have no terms to show.
  const { word: _word, agree: _agree, ...terms } = purpose === 'PAYMENT_SENT' || purpose === 'HANDOFF' ? { word: '' } : termsOf(request, order, about);
  // The instruction goes into the disclosure below, and the rest of the payment beside it at the
  // top level.
  const { instruction, ...payment }: Partial<ReturnType<typeof paymentOf>> = purpose === 'PAYMENT_SENT' ? paymentOf(request, order, about['attempt_id']) : {};
  return {
    ...rowOf(request, asked),
    proof,
    disclosure: {
      order_id: order.id,
      order_revision: order.current_revision,
      recipient: other?.name,
      destination: { address: delivery?.address, instructions: delivery?.instructions },
      timing_context: other?.timing_context,
      recipient_is_payer: payer_kind === 'RECIPIENT',
      ...terms,
      instruction,
    },
    ...payment,
  };
}

/**
 * `to` is the one purpose that the action may answer, and `state` is what the question becomes
 * once `act` has gone through.
 */
type Answer = { readonly to: string; readonly state: Challenge['state']; act(request: Operation, asked: Challenge): void };

const consent = (request: Operation, { order, about }: Challenge): void => {
  // Worked out anew when the answer comes. The question is refused once the order's revision has
  // moved, so the terms belong to the revision that was asked about.
  const { word, agree } = termsOf(request, order, about);
  saidTo(request, order).consents.add(word);
  agree?.();
};

/** What the recipient answers, each to its question. */
const answers: Readonly<Record<string, Answer>> = {
  AFFIRM: {
    to: 'WILLINGNESS',
    state: 'ACCEPTED',
    act(request, asked) {
      saidTo(request, asked.order).willingness = 'AFFIRMED';
      // One answer can settle both, but only with an explicit `true` and only if the recipient
      // pays; otherwise the yes is to receiving alone.
      if (request.body['payer_consent'] === true && asked.order.data.payer_kind === 'RECIPIENT') consent(request, asked);
    },
  },
  DECLINE: { to: 'WILLINGNESS', state: 'DECLINED', act: (request, { order }) => void (saidTo(request, order).willingness = 'DECLINED') },
  CONSENT: {
    to: 'PAYER_CONSENT',
    state: 'ACCEPTED',
    act(request, asked) {
      // Refusing here leaves the question AWAITING, so the same proof can still be used with a
      // proper consent.
      if (request.body['payer_consent'] !== true) refuse(409, 'TOLVAR_RECIPIENT_EXPLICIT_CONSENT_REQUIRED');
      consent(request, asked);
    },
  },
  SENT: {
    to: 'PAYMENT_SENT',
    state: 'ACCEPTED',
    act(request, { order, about }) {
      const { the } = request;
      // Comes first, so that a payment still being clarified isn't reported as sent.
      undisputed(the, about['attempt_id']);
      // The attempt may be a transfer to a seller or something due on the courier's trip, so both
      // are searched by id.
      const transfers = portionsOf(request, order.id).flatMap(portion => the(collections).of(portion)?.transfers ?? []);
      const due = [...transfers, ...(tripOf(request, order)?.dues ?? [])].find(({ id }) => id === about['attempt_id']);
      observe(due, 'sent', due?.revision);
    },
  },
};

/** Somebody else receives an order, and perhaps pays for it: they are asked, and their word counts. */
export const recipients = [
  read('/orders/{order}/recipient', request => projection(request, orderIn(request, request.at.order))),

  post('/orders/{order}/recipient/challenges', request => {
    const { the, body } = request;
    const order = orderIn(request, request.at.order);
    // The caller has to have seen both the current order and the current roles; either one being
    // stale stops the question.
    current(body['order_revision'], order.current_revision, 'RECIPIENT_ORDER_REVISION_STALE');
    current(body['expected_role_revision'], saidTo(request, order).revision, 'RECIPIENT_ORDER_REVISION_STALE');
    const purpose = String(body['purpose']);
    if (!['WILLINGNESS', 'PAYER_CONSENT', 'PAYMENT_SENT', 'HANDOFF'].includes(purpose)) refuse(422, 'body_invalid');
    // Values that aren't strings are dropped without a refusal, so they don't count when questions
    // are compared.
    const about = Object.fromEntries(facts.flatMap(name => (typeof body[name] === 'string' ? [[name, body[name]]] : [])));
    asking(request, order, purpose, about);
    // An answered question is replaced too, but the consent it gave stays in `saidTo`.
    for (const before of questions(request, order)) if (before.purpose === purpose && isDeepStrictEqual(before.about, about)) before.state = 'REPLACED';
    const code = purpose === 'HANDOFF' ? the(shownCodes).make('FINAL_DELIVERY_RECEIPT') : undefined;
    const trip = tripOf(request, order);
    // From here on the door takes this code, and the one before it is spent.
    if (trip && code) trip.receipt = code;
    const asked: Challenge = {
      id: randomUUID(),
      order,
      order_revision: order.current_revision,
      purpose,
      about,
      proof: code?.digits ?? token(),
      code,
      deadline: code?.ends ?? Date.now() + timeToAnswer * 60_000,
      state: 'AWAITING',
    };
    // Put at the front, which is what makes `questions` newest first.
    the(challenges).unshift(asked);
    toldAll(request, order);
    return rowOf(request, asked);
  }),

  read('/orders/{order}/recipient/dev-inbox/{challenge}', request => {
    const asked = questions(request, orderIn(request, request.at.order)).find(({ id }) => id === request.at.challenge);
    return asked && canOpen(request, asked) ? inbox(request, asked) : refuse(409, 'RECIPIENT_CHALLENGE_GENERATION_STALE');
  }),

  /** Nobody else has the proof. Here, it is the buyer who opens what would reach the recipient. */
  post('/recipient-challenges/{challenge}/decision', request => {
    const { the, at, body } = request;
    // Looks through replaced questions as well, so an outdated one gets a 409 below and not a 404.
    const asked = the(challenges).find(({ id }) => id === at.challenge) ?? refuse(404, 'recipient_challenge_unknown');
    // Refuses a caller who may not see this order, before the proof is even compared.
    const order = orderIn(request, asked.order.id);
    const answer = named(answers, body['action']);
    // Checked before the state, so that nobody without the proof learns how the question stands.
    // An unknown action ends here too.
    if (body['proof'] !== asked.proof || answer?.to !== asked.purpose) return refuse(403, 'recipient_proof_invalid');
    if (asked.state === 'REPLACED') refuse(409, 'RECIPIENT_CHALLENGE_GENERATION_STALE');
    if (asked.state !== 'AWAITING') refuse(409, 'RECIPIENT_WILLINGNESS_ALREADY_RESOLVED');
    if (isOld(asked)) refuse(409, 'RECIPIENT_ORDER_REVISION_STALE');
    if (isLate(asked)) refuse(409, 'RECIPIENT_CHALLENGE_EXPIRED');
    // Runs before the state is set: if it refuses, the question stays open and can be answered
    // again.
    answer.act(request, asked);
    asked.state = answer.state;
    // Outdates the `expected_role_revision` of whoever read the roles before this answer, a
    // refusal to receive included.
    saidTo(request, order).revision += 1;
    toldAll(request, order);
    return rowOf(request, asked);
  }),
];
