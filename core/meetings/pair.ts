/*
 * Takes a courier and a runner through the handover of a task's packages. Both attest that they
 * have seen the other, the runner issues a code that the courier verifies, the courier confirms
 * payment with the runner's money code, and then lots of packages pass, attested by the courier
 * and confirmed by the runner. Progress lives in one mutable Pair, which the routes, both step
 * tables and pairingOf share. Once the last package is given, the task moves to HANDED_TO_COURIER.
 */
import { fieldsOf, parseJson } from '../../src/base/json';
import { isPickup } from '../../src/runtime/records/orders';
import type { PairProjection, RunnerHandoff } from '../../src/runtime/records/pairs';
import { digest } from '../digest';
import { people } from '../accounts';
import { toldAll } from '../delivery/payments';
import { type Trip, tripOf } from '../delivery/trips';
import { challengeOf, type Code, isOpen, isRight, secretOf, shownCodes } from '../handoff/codes';
import { portrait } from '../handoff/picture';
import { languageOf } from '../language';
import { demoId } from '../market/goods';
import { current, type Operation, post, read, reasonOf } from '../operation';
import { collections } from '../orders/collection';
import { type Body, type Deed, named, refuse } from '../router';
import { owedTo } from '../runners/settlement';
import { move, type Task, tasksNow } from '../runners/tasks';
import { isMore } from '../stock/amounts';
import type { World } from '../world';
import { packagesOf } from './packages';

type Role = 'COURIER' | 'KARVO';

/** How far a courier and a runner are who have met. */
type Pair = {
  /**
   * Ids of those who attested in the current turn. Being a set, it takes a repeated attestation
   * without effect.
   */
  readonly seenBy: Set<string>;
  hasMet: boolean;
  /** How often they have begun anew. */
  turn: number;
  /**
   * Made by ISSUE, and dropped when VERIFY succeeds or the two begin anew.
   */
  meeting?: Code;
  money?: Code;
  isPaid: boolean;
  /** The code for the packages that the courier says they have, and which those are. */
  goods?: { readonly code: Code; readonly ids: readonly string[] };
  /**
   * Packages that the runner has confirmed as handed over. No step takes an id out again.
   */
  readonly given: Set<string>;
};

const pairs = () => new Map<string, Pair>();

type Met = { readonly trip: Trip; readonly task: Task; readonly pair: Pair };

/** A task of the order that a courier brings, and how far the two are. */
function metIn(the: World['the'], trip: Trip | undefined, id: unknown): Met {
  // Requiring a driver here is what allows the later uses of task.driver without a check.
  const task = trip && tasksNow({ the }).find(each => each.id === id && each.order === trip.order && each.driver);
  if (!task) return refuse(404, 'assignment_unknown');
  // Both generations are part of the key, so when the trip or the task gets a new one, the two
  // start with an empty pair and nothing carries over from the old.
  const key = [trip.assignment, trip.generation, task.id, task.generation].join(' ');
  const pair = the(pairs).get(key) ?? { seenBy: new Set(), hasMet: false, turn: 0, isPaid: false, given: new Set() };
  // Even a plain read stores the fresh pair, so that later steps change the very object the map
  // holds.
  the(pairs).set(key, pair);
  return { trip, task, pair };
}

/**
 * Anybody who is neither courier nor driver has no role, which metBy turns into a 404 and
 * pairingOf into no deeds.
 */
const partyOf = ({ trip, task }: Met, actor: string): Role | undefined => (trip.courier === actor ? 'COURIER' : task.driver === actor ? 'KARVO' : undefined);

/** The meeting of a request, for one of the two who meet. */
function metBy({ the, at, actor }: Operation<'{assignment}'>, task: unknown, participant?: unknown): Met & { readonly role: Role } {
  const order = the(collections).orderOf(at.assignment);
  const met = metIn(the, order && tripOf({ the }, order), task);
  const role = partyOf(met, actor.id);
  // The participant is optional, but a claimed role must be the actor's own. A false claim gets
  // the same 404 as a stranger.
  return role && (!participant || participant === role) ? { ...met, role } : refuse(404, 'assignment_unknown');
}

/**
 * The binding key is a digest that includes the turn, so beginning anew changes it and commands
 * bound to the earlier meeting are refused.
 */
function shownPair(the: World['the'], { trip, task, pair }: Met, participant: Role): PairProjection {
  const card = (user_id: string) => ({ user_id, portrait_revision: 1, display_name: the(people).byId(user_id)?.full_name });
  return {
    assignment_id: trip.assignment,
    karvo_task_id: task.id,
    participant,
    binding_key: digest(trip.assignment, task.id, pair.turn),
    assignment_generation: trip.generation,
    karvo_assignment_generation: task.generation,
    cards: { COURIER: card(trip.courier), KARVO: card(task.driver!) },
    visually_confirmed_by: [...pair.seenBy],
    pair_verified: pair.hasMet,
    challenge: challengeOf(pair.meeting),
  };
}

/** Whoever gives money or goods away has their word for it once: a package that is gone has another revision. */
const revisionOf = ({ given }: Pair, id: string): number => (given.has(id) ? 2 : 1);

/**
 * This looks at the amount owed and not at isPaid, so callers have to check isPaid beside it.
 */
const isDue = (the: World['the'], { task }: Met): boolean => isMore(owedTo({ the }, task).total, '0');

/** The runner shows it once they have counted the money: it is there as long as money is due. */
function moneyCode(the: World['the'], { pair }: Met): Code {
  // An open code is reused, so reading the handoff repeatedly doesn't invalidate the code or
  // challenge that somebody already holds. A new one is made when there is none or the old one has
  // closed.
  pair.money = isOpen(pair.money) ? pair.money : the(shownCodes).make('MONEY_RECEIPT');
  return pair.money;
}

/**
 * Reading has a side effect: when money is due, the two have met and nothing is paid yet, the
 * money code is made here. The receipt-code route and pairingOf merely look at pair.money and
 * depend on this having run.
 */
function shownHandoff(the: World['the'], met: Met, language?: string): RunnerHandoff {
  const { trip, task, pair } = met;
  const packages = packagesOf(the, task, language);
  const { total, currency } = owedTo({ the }, task);
  const money_required = isDue(the, met);
  const isOpenDue = money_required && pair.hasMet && !pair.isPaid;
  return {
    command_binding: { karvo_task_id: task.id, assignment_generation: trip.generation, karvo_assignment_generation: task.generation, binding_key: digest(trip.assignment, task.id, pair.turn) },
    package_revisions: Object.fromEntries(packages.map(({ package_id: id }) => [id, revisionOf(pair, id)])),
    package_details: packages.map(({ package_id, label, product }) => ({
      package_id,
      label: [product, label].filter(Boolean).join(' · '),
      state: pair.given.has(package_id) ? 'ACCEPTED' : 'INSPECTED',
    })),
    money_required,
    money_receipt_current: pair.isPaid,
    settlement: { components: { total, currency } },
    protocol: { money_receiver_claims: [], money_challenge: isOpenDue ? challengeOf(moneyCode(the, met)) : undefined },
    attempt: { attempt_id: demoId(`runner payment ${task.id}`), revision: 1 },
  };
}

/**
 * A step changes the pair in place and may return fields to add to the answer. Its checks count on
 * refuse never returning, so the lines after one run only if it passed.
 */
type Act = (met: Met & { readonly role: Role }, request: Operation) => Body | void;

/**
 * The code goes to the person acting, who then tells it to the other. The other's typing it in is
 * the proof that the two are together.
 */
const shows = (request: Operation, met: Met, code: Code): void => request.the(shownCodes).show(request.actor.full_name, met.task.order.id, code);

/** How the two make sure that they are those who were to meet. */
const meetingSteps: Readonly<Record<string, Act>> = {
  VISUAL_ATTEST({ pair }, { actor, body }) {
    if (body['person_seen'] !== true) refuse(422, 'person_seen_required');
    pair.seenBy.add(actor.id);
  },
  WRONG_PERSON({ pair }, { body }) {
    reasonOf(body, 3);
    // Once a package has changed hands, the meeting can no longer be declared a mistake.
    if (pair.given.size) refuse(409, 'PAIR_ALREADY_VERIFIED');
    pair.seenBy.clear();
    // Raising the turn changes the binding key, and dropping the codes keeps one from the earlier
    // meeting from being accepted in the new one.
    Object.assign(pair, { hasMet: false, turn: pair.turn + 1, meeting: undefined, money: undefined, goods: undefined });
  },
  ISSUE(met, request) {
    const { pair, role } = met;
    if (role !== 'KARVO') refuse(403, 'PICKUP_ACTION_DENIED');
    // The runner's attestation is checked here and the courier's in VERIFY, so hasMet implies that
    // both have attested in this turn.
    if (!pair.seenBy.has(request.actor.id)) refuse(409, 'VISUAL_ATTESTATION_REQUIRED');
    if (pair.hasMet) refuse(409, 'PAIR_ALREADY_VERIFIED');
    // Issuing again replaces the earlier code, which VERIFY then no longer accepts.
    pair.meeting = request.the(shownCodes).make('PAIR_MEETING');
    shows(request, met, pair.meeting);
  },
  VERIFY({ pair, role }, request) {
    if (role !== 'COURIER') refuse(403, 'PICKUP_ACTION_DENIED');
    if (!pair.seenBy.has(request.actor.id)) refuse(409, 'VISUAL_ATTESTATION_REQUIRED');
    // A wrong code is an answer, accepted: false, and not a refusal. The pair stays as it was.
    const accepted = isRight(request, pair.meeting);
    if (accepted) Object.assign(pair, { hasMet: true, meeting: undefined });
    return { accepted };
  },
};

/** The packages that a request names, each as somebody saw it, and none that is gone. */
function chosenIn(the: World['the'], { task, pair }: Met, typed: unknown): readonly string[] {
  const revisions = fieldsOf(typed);
  // Sorting makes the order of the keys irrelevant, which codeFor needs: it compares the joined
  // ids, so a lot of a and b matches 'a,b' and neither 'a' nor 'b' alone.
  const ids = Object.keys(revisions).toSorted();
  const known = packagesOf(the, task).map(({ package_id: id }) => id);
  if (!ids.length) refuse(422, 'packages_required');
  for (const id of ids) {
    if (!known.includes(id)) refuse(404, 'package_unknown');
    // For a package already given, stating revision 1 fails here as stale, since it is now at 2.
    // Stating 2 passes and is caught by the next check.
    current(revisions[id], revisionOf(pair, id));
    if (pair.given.has(id)) refuse(409, 'package_state_changed');
  }
  return ids;
}

/** The code for exactly these packages. */
const codeFor = ({ goods }: Pair, ids: readonly string[]): Code | undefined => (String(goods?.ids) === String(ids) ? goods?.code : undefined);

/** How money and goods pass from one to the other. */
const exchangeSteps: Readonly<Record<string, Act>> = {
  'payment-code'(met, request) {
    if (met.role !== 'COURIER') refuse(403, 'PICKUP_ACTION_DENIED');
    const accepted = isRight(request, met.pair.money);
    // The code is dropped along with setting isPaid, and shownHandoff makes no other once that is
    // set.
    if (accepted) Object.assign(met.pair, { isPaid: true, money: undefined });
    return { accepted };
  },
  'goods-attest'(met, request) {
    const { the, body } = request;
    const { pair, role } = met;
    if (role !== 'COURIER' || body['goods_received'] !== true) refuse(403, 'PICKUP_ACTION_DENIED');
    // With nothing owed, the payment step is skipped and goods can be attested right after the
    // meeting.
    if (isDue(the, met) && !pair.isPaid) refuse(409, 'PICKUP_AUTHORIZATION_REQUIRED');
    const ids = chosenIn(the, met, body['package_revisions']);
    // There is room for one lot at a time: attesting again, for the same or other packages,
    // replaces the code that was waiting.
    pair.goods = { ids, code: the(shownCodes).make('GOODS_RECEIPT') };
    shows(request, met, pair.goods.code);
  },
  'goods-code'(met, request) {
    const { the, body, actor } = request;
    const { pair, role, task } = met;
    if (role !== 'KARVO') refuse(403, 'PICKUP_ACTION_DENIED');
    const ids = chosenIn(the, met, body['package_revisions']);
    // If the ids differ from the attested lot, codeFor yields undefined and the answer is not
    // accepted, even with the right digits.
    const accepted = isRight(request, codeFor(pair, ids));
    if (accepted) {
      for (const id of ids) pair.given.add(id);
      delete pair.goods;
      // The lot must be added first, or the last one would never complete the task. With packages
      // a and b, confirming a leaves b open and the state stays; confirming b moves it.
      if (packagesOf(the, task).every(({ package_id: id }) => pair.given.has(id))) move(request, task, actor.id, { state: 'HANDED_TO_COURIER' });
    }
    return { accepted };
  },
};

const meeting = '/protocol/assignments/{assignment}/tasks/{task}' as const;
const handoff = '/assignments/{assignment}/pickup/karvo-handoff' as const;

/** A courier takes over what a runner has collected. */
export const pairing = [
  read(`${meeting}/pair`, request => {
    const met = metBy(request, request.at.task, request.query['participant']);
    return shownPair(request.the, met, met.role);
  }),
  read(`${meeting}/pair/show`, request => {
    const { role, pair } = metBy(request, request.at.task, request.query['participant']);
    // The digits are for the runner alone, who issued them, and just while the code is open. The
    // courier has to hear them from the runner.
    return role === 'KARVO' && isOpen(pair.meeting) ? { showing_party_secret: secretOf(pair.meeting) } : refuse(409, 'PURPOSE_CODE_REQUIRED');
  }),
  read(`${meeting}/portrait/{role}`, request => {
    const { trip, task } = metBy(request, request.at.task, request.query['participant']);
    const user_id = request.at.role === 'COURIER' ? trip.courier : task.driver!;
    return { ...portrait(user_id), user_id };
  }),
  post(`${meeting}/pair`, request => {
    const { the, at, body } = request;
    const met = metBy(request, at.task, body['participant']);
    current(body['assignment_generation'], met.trip.generation);
    current(body['karvo_assignment_generation'], met.task.generation);
    const name = String(body['action']);
    // The step runs before the answer is built, so the pair shown is already the changed one, for
    // example with the new binding key after WRONG_PERSON.
    const done = (named(meetingSteps, name) ?? refuse(404, 'pickup_action_unknown'))(met, request);
    toldAll(request, met.task.order);
    return { ...shownPair(the, met, met.role), ...done };
  }),

  read(`${handoff}/current`, request => {
    const met = metBy(request, request.query['karvo_task_id']);
    // After the last package the task is no longer CONSOLIDATED_READY. Checking given as well
    // keeps the finished handoff readable.
    return met.task.state === 'CONSOLIDATED_READY' || met.pair.given.size ? shownHandoff(request.the, met, languageOf(request)) : refuse(409, 'runner_task_incomplete');
  }),
  read(`${handoff}/receipt-code`, request => {
    const { the, query } = request;
    const { purpose, show, package_revisions } = query;
    const met = metBy(request, query['karvo_task_id']);
    const { pair, role } = met;
    // The role that may see the digits: the runner for money, the courier for goods. The other
    // role can ask for the challenge alone, with show left out or false.
    const own = purpose === 'MONEY_RECEIPT' ? 'KARVO' : 'COURIER';
    // Goods codes are looked up by lot, so the query must name the attested packages at their
    // present revisions. An absent value is parsed as empty text.
    const code = purpose === 'MONEY_RECEIPT' ? pair.money : codeFor(pair, chosenIn(the, met, parseJson(package_revisions ?? '')));
    if (!isOpen(code) || (show === 'true' && role !== own)) return refuse(409, 'PURPOSE_CODE_REQUIRED');
    return show === 'true' ? { ...secretOf(code) } : { challenge: challengeOf(code) };
  }),
  post(`${handoff}/{kind}`, request => {
    const { the, at, body } = request;
    const met = metBy(request, body['karvo_task_id']);
    // Money and goods wait for a verified meeting. Once the task has been handed over, this also
    // refuses further commands.
    if (!met.pair.hasMet || met.task.state !== 'CONSOLIDATED_READY') refuse(409, 'BUYER_PICKUP_NOT_READY');
    current(body['binding_key'], shownPair(the, met, met.role).binding_key, 'PICKUP_PACKAGE_BINDING_STALE');
    const done = (named(exchangeSteps, at.kind) ?? refuse(404, 'pickup_action_unknown'))(met, request);
    toldAll(request, met.task.order);
    return { ...shownHandoff(the, met), ...done };
  }),
];

const told = (code: Code): Body => ({ code: code.digits, challenge_id: code.id });

/** What a courier or a runner does next who has met the other. */
export const pairingOf = (actor: string) => (the: World['the']): readonly Deed[] =>
  tasksNow({ the })
    .filter(({ state, driver, order }) => state === 'CONSOLIDATED_READY' && driver && !isPickup(order))
    .flatMap((task): readonly Deed[] => {
      const trip = tripOf({ the }, task.order);
      const met = trip && metIn(the, trip, task.id);
      const role = met && partyOf(met, actor);
      if (!role) return [];
      const { pair } = met;
      const { assignment_generation, karvo_assignment_generation } = shownPair(the, met, role);
      const say = (action: string, facts: Body = {}): readonly Deed[] =>
        [[`/protocol/assignments/${trip.assignment}/tasks/${task.id}/pair`, { participant: role, assignment_generation, karvo_assignment_generation, action, reason: 'AT_THE_MEETING', ...facts }]];
      // This call has to stay ahead of the payment check below, because it makes the money code
      // that the check then finds in pair.money.
      const { command_binding, package_revisions, package_details } = shownHandoff(the, met);
      // What has not been given yet, with its revision. With a given and b not, this holds b alone
      // at revision 1.
      const open = Object.fromEntries(package_details!.flatMap(({ package_id: id, state }) => (state === 'INSPECTED' ? [[id, package_revisions![id]]] : [])));
      const pass = (kind: string, facts: Body): readonly Deed[] => [[`/assignments/${trip.assignment}/pickup/karvo-handoff/${kind}`, { ...command_binding, ...facts }]];
      if (!pair.seenBy.has(actor)) return say('VISUAL_ATTEST', { person_seen: true });
      if (role === 'KARVO') {
        // While the code is open the runner waits for the courier. Issuing again would replace the
        // code the courier is about to enter.
        if (!pair.hasMet) return isOpen(pair.meeting) ? [] : say('ISSUE');
        const { goods } = pair;
        // The runner confirms exactly the lot the courier attested, since any other set of ids
        // would not match the code.
        return goods && isOpen(goods.code) ? pass('goods-code', { ...told(goods.code), package_revisions: Object.fromEntries(goods.ids.map(id => [id, open[id]])) }) : [];
      }
      if (!pair.hasMet) return isOpen(pair.meeting) ? say('VERIFY', told(pair.meeting)) : [];
      // The courier pays before attesting, and has nothing to do if the money code isn't open.
      if (isDue(the, met) && !pair.isPaid) return isOpen(pair.money) ? pass('payment-code', told(pair.money)) : [];
      // The courier attests everything still open in one lot, then holds back while its code is
      // open, so as not to replace it before the runner enters it.
      return pair.goods && isOpen(pair.goods.code) ? [] : pass('goods-attest', { goods_received: true, package_revisions: open });
    });
