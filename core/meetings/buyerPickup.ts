/*
 * Takes a buyer and their runner through handing over collected goods. A code proves that they
 * met, the buyer agrees to the terms and pays, the runner adds a photo and confirms the money with
 * a second code, and the buyer's goods code completes the task. Progress is kept in one Encounter
 * per task and generation, while the state shown is worked out anew from it, the task and the
 * current scope. An action passes the shared checks on scope, task state and role before its entry
 * in steps changes the encounter. The same view tells `meeting` what either person would send
 * next.
 */
import { type Texts, textIn } from '../../src/base/texts';
import { isPhotoPayload } from '../../src/runtime/photo';
import { isPickup } from '../../src/runtime/records/orders';
import type { BuyerPickupTask, PickupScope } from '../../src/runtime/records/pickups';
import { digest } from '../digest';
import { people, type User } from '../accounts';
import { languageOf } from '../language';
import { demoId } from '../market/goods';
import { photos } from '../market/photos';
import { move as movePortion, told } from '../orders/portions';
import { type Body, type Deed, named, refuse } from '../router';
import { isMore } from '../stock/amounts';
import type { World } from '../world';
import { owedTo } from '../runners/settlement';
import { move, portionsIn, type Task, tasks, tasksNow } from '../runners/tasks';
import { challengeOf, type Code, isOpen, isRight, secretOf, shownCodes } from '../handoff/codes';
import { photo } from '../handoff/picture';
import { current, type Operation, postPhoto, read } from '../operation';
import { ownOne } from '../own';
import { packagesOf } from './packages';

type Role = BuyerPickupTask['role'];
type Kind = 'pair' | 'money' | 'goods';

/** How far a buyer and their runner are who have met. */
type Encounter = {
  /**
   * At most one code of each kind: issuing again replaces the earlier one, and a right reading
   * removes it.
   */
  readonly codes: Partial<Record<Kind, Code>>;
  hasMet: boolean;
  /** What the buyer has agreed to. */
  agreed?: string;
  /**
   * The id of the runner's photo, without which the goods can't be handed over.
   */
  evidence?: string;
  /**
   * The amount and route are fixed when the payment is opened; only state and revision change
   * after that. The revision rises with each later step, so a request based on an older view can
   * be told apart.
   */
  payment?: { readonly id: string; readonly amount: string; readonly route: Route; revision: number; state: string };
  /** Somebody has said that something is wrong. */
  problem?: string;
};

const encounters = () => new Map<string, Encounter>();

function encounterOf(the: World['the'], { id, generation }: Task): Encounter {
  // A new generation of the same task starts with nothing met, agreed or paid.
  const key = `${id} ${generation}`;
  const met = the(encounters).get(key) ?? { codes: {}, hasMet: false };
  // Stored even on a plain reading, so callers can change the object they get and the next call
  // sees it.
  the(encounters).set(key, met);
  return met;
}

type Route = { readonly id: string; readonly method: string; readonly said: Texts };
/** How a buyer can pay a runner. */
const routes: readonly Route[] = [
  { id: demoId('route runner cash'), method: 'CASH', said: ['In cash', 'Наличными', 'Нақд', 'En efectivo', 'Naqd pulda'] },
  { id: demoId('route runner phone'), method: 'PHONE_TRANSFER', said: ['By transfer to the phone number', 'Переводом по номеру телефона', 'Бо интиқол ба рақами телефон', 'Por transferencia al número de teléfono', 'Telefon raqamiga o‘tkazma'] },
];
const meetingPoint: Texts = ['By the main entrance', 'У главного входа', 'Назди даромадгоҳи асосӣ', 'Junto a la entrada principal', 'Asosiy kirish eshigi yonida'];

const nameOf = (the: World['the'], id: string | undefined) => (id ? the(people).byId(id)?.full_name : undefined);

function scopeOf(the: World['the'], task: Task, language = 'en'): PickupScope | undefined {
  // Before the runner has the goods in hand there is nothing to agree on, so no action can start.
  if (task.state === 'OFFERED' || task.state === 'ACCEPTED') return undefined;
  const { id, generation, order, group, driver } = task;
  const { venue } = group;
  // These packages are asked for without a language, because they go into the digest. With
  // translated ones, a buyer reading in Russian and a runner reading in English would hold
  // different keys for the same terms.
  const [settlement, packages] = [{ components: owedTo({ the }, task) }, packagesOf(the, task)];
  return {
    scope_key: digest(id, generation, group.venue_id, settlement, packages),
    point: { label: venue?.display_names?.[language] ?? venue?.name, instructions: textIn(meetingPoint, language) },
    packages: packagesOf(the, task, language),
    settlement,
    karvo_card: { display_name: nameOf(the, driver) },
    buyer_name: nameOf(the, order.buyer_id),
  };
}

const received = 'RECIPIENT_CONFIRMED_RECEIVED';

/** The goods may go once the two know each other, agree, and owe each other nothing. */
function stateOf(task: Task, { hasMet, agreed, evidence, payment }: Encounter, scope: PickupScope | undefined): string {
  // Comes first, since after the handover neither terms nor payment can take the state back.
  if (task.state === 'HANDED_TO_BUYER') return 'RECEIVED';
  if (!scope) return 'COLLECTING';
  // With nothing owed, no payment is needed: a total of 0 counts as paid.
  const isPaid = payment?.state === received || !isMore(scope.settlement.components.total, '0');
  // Agreement is compared by key, not kept as a yes, so changed terms bring the state back to
  // TERMS_PENDING.
  return hasMet && agreed === scope.scope_key && evidence && isPaid ? 'READY_FOR_HANDOFF' : 'TERMS_PENDING';
}

/**
 * Builds the view for one person. Whoever isn't the runner is given the role BUYER, so callers
 * must first make sure, as taskIn does, that the actor is one of the two.
 */
function shown(the: World['the'], task: Task, actor: string, language?: string): BuyerPickupTask {
  const met = encounterOf(the, task);
  const { codes, payment, problem } = met;
  const scope = scopeOf(the, task, language);
  const runner = the(people).byId(task.driver!);
  // Cash needs only the sentence; for a transfer the runner's phone number is added after it.
  const said = ({ said: texts, method }: Route) => [textIn(texts, language ?? 'en'), ...(method === 'CASH' ? [] : [runner?.phone])].join(' ');
  return {
    actor_user_id: actor,
    order_id: task.order.id,
    task_id: task.id,
    role: task.driver === actor ? 'KARVO' : 'BUYER',
    state: stateOf(task, met, scope),
    scope,
    pair_verified: met.hasMet,
    terms_accepted: scope !== undefined && met.agreed === scope.scope_key,
    evidence_id: met.evidence,
    payment: payment && {
      attempt_id: payment.id,
      revision: payment.revision,
      state: payment.state,
      data: { instruction: { method: payment.route.method, data: { public_instructions: said(payment.route) } } },
    },
    available_routes: routes.map(route => ({ id: route.id, revision: 1, payer_country: 'TJ', public_instructions: said(route) })),
    challenges: { pair: challengeOf(codes.pair), money: challengeOf(codes.money), goods: challengeOf(codes.goods) },
    blockers: problem ? ['BUYER_PICKUP_PROBLEM_REVIEW_REQUIRED'] : [],
  };
}

/** What a buyer gives a runner, as the two have seen it. */
export const paidToRunner = (the: World['the'], task: Task) => encounterOf(the, task).payment;

type Facts = { readonly request: Operation; readonly task: Task; readonly scope: PickupScope };
/**
 * The act changes the encounter in place, or refuses. What it returns is laid over the view in the
 * answer, as with accepted.
 */
type Step = { readonly by: Role | 'both'; act(met: Encounter, facts: Facts): Body | void };

const purposes = { pair: 'PAIR_MEETING', money: 'MONEY_RECEIPT', goods: 'GOODS_RECEIPT' } as const;

/**
 * Only a real true counts; the text "true" is refused as well.
 */
const isSaid = ({ body }: Operation): void => void (body['confirmed'] === true || refuse(422, 'confirmation_required'));

/**
 * Keeps the code in the encounter, where verify will look for it, and shows it under the issuer's
 * name. Who may issue which kind is settled by the step's role, not here.
 */
function issue(kind: Kind, met: Encounter, { request: { the, actor }, task }: Facts): void {
  const code = the(shownCodes).make(purposes[kind]);
  met.codes[kind] = code;
  the(shownCodes).show(actor.full_name, task.order.id, code);
}

/** Whether the other's code was read right: then it has done its work. */
function verify(kind: Kind, met: Encounter, { request }: Facts): boolean {
  const isIt = isRight(request, met.codes[kind]);
  if (isIt) delete met.codes[kind];
  return isIt;
}

/** The payment that somebody speaks of, as they saw it. */
function paymentIn(met: Encounter, { request: { body } }: Facts, ...from: readonly string[]) {
  const { payment } = met;
  if (!payment || payment.id !== body['attempt_id']) return refuse(404, 'payment_attempt_unknown');
  // Checked before the state, so someone acting on an outdated view is refused for that, even if
  // the state would still fit.
  current(body['attempt_revision'], payment.revision);
  return from.includes(payment.state) ? payment : refuse(409, 'payment_attempt_state_changed');
}

/**
 * The runner can still confirm the money after reporting a problem, or report again. Once it is
 * confirmed, neither is possible.
 */
const reported = ['PAYER_REPORTED_SENT', 'PROBLEM_REPORTED'];

const steps: Readonly<Record<string, Step>> = {
  PAIR_ISSUE: {
    by: 'KARVO',
    act(met, facts) {
      isSaid(facts.request);
      // A new pair code after the meeting would serve nothing, as hasMet never goes back to false.
      if (met.hasMet) refuse(409, 'PAIR_ALREADY_VERIFIED');
      issue('pair', met, facts);
    },
  },
  PAIR_VERIFY: {
    by: 'BUYER',
    act(met, facts) {
      isSaid(facts.request);
      const accepted = verify('pair', met, facts);
      if (accepted) met.hasMet = true;
      return { accepted };
    },
  },
  ACK_TERMS: {
    by: 'BUYER',
    act(met, { request, scope }) {
      isSaid(request);
      // Stores the key of the terms as they are now. The shared check has already refused a
      // request that was made for other terms.
      met.agreed = scope.scope_key;
    },
  },
  PHOTO: {
    by: 'KARVO',
    act(met, { request }) {
      if (!isPhotoPayload(request.body)) refuse(422, 'photo_invalid');
      met.evidence = request.the(photos).add(request, ['image/jpeg']);
    },
  },
  MONEY_OPEN: {
    by: 'BUYER',
    act(met, { request, task, scope }) {
      const { body } = request;
      isSaid(request);
      // Also refuses when a payment already exists, so a second opening can't replace an amount or
      // route that is in use.
      if (!met.hasMet || met.agreed !== scope.scope_key || met.payment) refuse(409, 'PAYMENT_NOT_DUE');
      const route = routes.find(({ id }) => id === body['route_id']) ?? refuse(404, 'payment_route_unknown');
      current(body['route_revision'], 1, 'PAYMENT_ROUTE_REVISION_STALE');
      const { total: amount } = scope.settlement.components;
      // The buyer has to name the sum they saw; a sum that differs from what is owed now doesn't
      // open a payment.
      current(body['amount'], amount);
      met.payment = { id: demoId(`runner payment ${task.id}`), amount, route, revision: 1, state: 'AWAITING_TRANSFER' };
    },
  },
  MONEY_SENT: {
    by: 'BUYER',
    act(met, facts) {
      const payment = paymentIn(met, facts, 'AWAITING_TRANSFER');
      Object.assign(payment, { state: 'PAYER_REPORTED_SENT', revision: payment.revision + 1 });
    },
  },
  MONEY_ISSUE: {
    by: 'KARVO',
    act(met, facts) {
      isSaid(facts.request);
      const payment = paymentIn(met, facts, ...reported);
      const amount = String(facts.request.body['amount'] ?? '');
      // The pattern lets only plain decimals through to the comparison. Neither amount may exceed
      // the other, which makes them equal in value without asking for the same spelling: 5 would
      // match 5.00.
      if (!/^\d+(\.\d+)?$/.test(amount) || isMore(amount, payment.amount) || isMore(payment.amount, amount)) refuse(409, 'received_amount_mismatch');
      // Raised though the state stays the same, so the buyer must read again before verifying.
      // Without disputes the revision runs 1 when opened, 2 when sent, 3 when the code is issued
      // and 4 when confirmed.
      payment.revision += 1;
      issue('money', met, facts);
    },
  },
  MONEY_PROBLEM: {
    by: 'KARVO',
    act(met, facts) {
      const payment = paymentIn(met, facts, ...reported);
      // Withdraws a code issued earlier; otherwise the buyer could still confirm the money that
      // the runner now disputes.
      delete met.codes.money;
      Object.assign(payment, { state: 'PROBLEM_REPORTED', revision: payment.revision + 1 });
    },
  },
  MONEY_VERIFY: {
    by: 'BUYER',
    act(met, facts) {
      const payment = paymentIn(met, facts, ...reported);
      const accepted = verify('money', met, facts);
      // A wrong code leaves state and revision as they were, so the buyer can try again from the
      // same view.
      if (accepted) Object.assign(payment, { state: received, revision: payment.revision + 1 });
      return { accepted };
    },
  },
  GOODS_ISSUE: {
    by: 'BUYER',
    act(met, facts) {
      isSaid(facts.request);
      // Meeting, agreement, photo and payment are tested together here, at the moment of issuing,
      // against the current scope.
      if (stateOf(facts.task, met, facts.scope) !== 'READY_FOR_HANDOFF') refuse(409, 'BUYER_PICKUP_NOT_READY');
      issue('goods', met, facts);
    },
  },
  GOODS_CONFIRM: {
    by: 'KARVO',
    act(met, facts) {
      const { request, task } = facts;
      isSaid(request);
      const accepted = verify('goods', met, facts);
      if (accepted) {
        // The buyer's code stands for the whole task, so its portions are completed and announced
        // together before the task itself is closed.
        for (const portion of portionsIn(request, task)) {
          movePortion(portion, 'COMPLETED');
          told(request, portion, request.actor.id);
        }
        // From here on stateOf answers RECEIVED, and the check on CONSOLIDATED_READY turns further
        // actions away.
        task.state = 'HANDED_TO_BUYER';
      }
      return { accepted };
    },
  },
  REPORT_PROBLEM: {
    by: 'both',
    act(met, { request: { body } }) {
      const problem = String(body['problem'] ?? '').trim();
      // Takes 1 to 1000 characters after trimming; blank text is refused. A later report replaces
      // the earlier one.
      met.problem = problem && problem.length <= 1000 ? problem : refuse(422, 'problem_invalid');
    },
  },
};

const path = '/orders/{order}/buyer-pickup/{task}' as const;

/** The task of an order, for its buyer and the runner who does it. */
function taskIn(request: Operation<'{order}{task}'>): Task {
  const { at, actor } = request;
  const task = ownOne(request, tasks, at.task, 'runner_task_unknown');
  // A task without a runner is nobody's here yet, not even its buyer's.
  const isTheirs = task.driver && [task.driver, task.order.buyer_id].includes(actor.id);
  // Strangers, a wrong order and an order that isn't a pickup give the same 404 as an unknown
  // task, so the answer doesn't reveal that the task exists.
  return isTheirs && task.order.id === at.order && isPickup(task.order) ? task : refuse(404, 'runner_task_unknown');
}

/**
 * People show the codes they issue themselves: the runner for meeting and money, the buyer for
 * goods. As a type guard it also lets the kind from the path index the codes.
 */
const mayShow = (kind: string, role: Role): kind is Kind => (role === 'KARVO' ? ['pair', 'money'] : ['goods']).includes(kind);

/** How a buyer takes their goods from the runner who has collected them. */
export const buyerPickup = [
  read(path, request => shown(request.the, taskIn(request), request.actor.id, languageOf(request))),

  read(`${path}/show/{kind}`, request => {
    const { the, at, actor } = request;
    const task = taskIn(request);
    // A kind that this role may not show gives undefined, and so ends in the same 409 as a code
    // that isn't open.
    const code = mayShow(at.kind, shown(the, task, actor.id).role) ? encounterOf(the, task).codes[at.kind] : undefined;
    if (!isOpen(code)) return refuse(409, 'PURPOSE_CODE_REQUIRED');
    return { actor_user_id: actor.id, scope: { scope_key: scopeOf(the, task)?.scope_key }, showing_party_secret: secretOf(code) };
  }),

  postPhoto(path, request => {
    const { the, actor, body } = request;
    const task = taskIn(request);
    const { role } = shown(the, task, actor.id);
    const scope = scopeOf(the, task) ?? refuse(409, 'BUYER_PICKUP_NOT_READY');
    // Comes before the action is even looked up: a request made for other terms has no effect,
    // whatever it asks.
    current(body['scope_key'], scope.scope_key, 'BUYER_PICKUP_SCOPE_CHANGED');
    // A scope exists earlier than this state and also after the handover, so having one isn't
    // enough to act.
    if (task.state !== 'CONSOLIDATED_READY') refuse(409, 'BUYER_PICKUP_NOT_READY');
    const name = String(body['action']);
    const step = named(steps, name) ?? refuse(404, 'pickup_action_unknown');
    if (![role, 'both'].includes(step.by)) refuse(403, 'PICKUP_ACTION_DENIED');
    const done = step.act(encounterOf(the, task), { request, task, scope });
    move(request, task, actor.id);
    // The view is built again after the step, so it shows the new state, with the step's own
    // result on top.
    return { ...shown(the, task, actor.id), ...done };
  }),
];

/** What a buyer or a runner does next who has met the other. */
export const meeting = ({ id }: Pick<User, 'id'>) => (the: World['the']): readonly Deed[] =>
  tasksNow({ the })
    .filter(({ state, driver, order }) => state === 'CONSOLIDATED_READY' && isPickup(order) && [driver, order.buyer_id].includes(id))
    .flatMap((task): readonly Deed[] => {
      const { role, state, scope, terms_accepted, pair_verified, payment, challenges } = shown(the, task, id);
      const { codes, evidence } = encounterOf(the, task);
      // The filter leaves only tasks in CONSOLIDATED_READY, for which scopeOf always returns a
      // scope.
      const { scope_key, settlement: { components: { total: amount } } } = scope!;
      const bound = { scope_key, confirmed: true, attempt_id: payment?.attempt_id, attempt_revision: payment?.revision };
      const say = (action: string, facts: Body = {}): readonly Deed[] => [[`/orders/${task.order.id}/buyer-pickup/${task.id}`, { action, ...bound, ...facts }]];
      // Reads the other person's code straight from the encounter, in place of someone typing it
      // in. With no open code there is nothing to do yet.
      const tell = (action: string, code: Code | undefined) => (isOpen(code) ? say(action, { code: code.digits, challenge_id: code.id }) : []);
      // While a code awaits its reader, issuing another would replace it, so its issuer waits.
      const isAsked = (kind: Kind) => challenges?.[kind]?.state === 'AWAITING';
      // The runner's order: meet, photograph, confirm the money once it is reported, then read the
      // buyer's goods code. At most one deed per task comes out; the next follows from the changed
      // view.
      if (role === 'KARVO') {
        if (!pair_verified) return isAsked('pair') ? [] : say('PAIR_ISSUE');
        if (!evidence) return say('PHOTO', { ...photo(the(photos).find(demoId('photo cumin')).bytes), capture_provenance: 'DEVICE_APP_CAMERA_DEV' });
        if (payment?.state === 'PAYER_REPORTED_SENT') return isAsked('money') ? [] : say('MONEY_ISSUE', { amount });
        return tell('GOODS_CONFIRM', codes.goods);
      }
      if (!pair_verified) return tell('PAIR_VERIFY', codes.pair);
      // Reached again when the terms change after an agreement, since terms_accepted compares
      // keys.
      if (!terms_accepted) return say('ACK_TERMS');
      if (!payment) return say('MONEY_OPEN', { amount, route_id: routes[0]!.id, route_revision: 1 });
      if (payment.state === 'AWAITING_TRANSFER') return say('MONEY_SENT');
      if (payment.state !== received) return tell('MONEY_VERIFY', codes.money);
      // The photo comes from the runner, so the buyer may have paid and still have to wait here.
      return state === 'READY_FOR_HANDOFF' && !isAsked('goods') ? say('GOODS_ISSUE') : [];
    });
