/*
 * Follows goods through pickup, the meeting of courier and runner, delivery and the buyer's own
 * collection. For many steps one row reads the state, one acts and one shows a code, with
 * `CounterAnswer` and `ShownCode` as the usual records of the last two. Rows that depend on who is
 * looking share the `seenBy` query, which names the participant and the context generation. The
 * functions exist where a query or body must be put together, a path varies, or an offer inside
 * the answer needs a clock stamp.
 */
import type { JsonObject } from '../../base/json';
import { usable } from '../answers';
import { AssignmentDelivery } from '../records/delivery';
import { AssignedPeople, CounterAnswer, FinalReceipt, Meetings, SellerPickup, ShownCode, WorkingPortrait } from '../records/handoff';
import { PairProjection, RunnerHandoff } from '../records/pairs';
import { BuyerPickupCode, BuyerPickupTask } from '../records/pickups';
import { AssignmentPickup, ParticipantPayments } from '../records/portions';
import type { Query } from '../runtime';
import { clocked, inDelivery } from './clientClock';
import { ask, at, get, getWithQuery, type Operations, post } from './row';

/** A meeting of courier and runner as one of the two sees it. */
const seenBy = '?participant={participant}&context_generation={generation?}';

/** Goods on their way from a seller through couriers and market runners to the buyer, with the codes of each step. */
export const pickups = {
  meetings: get('/protocol/meetings', Meetings),
  pickup: getWithQuery('/assignments/{assignment}/pickup', AssignmentPickup),
  pickupAction: post('/assignments/{assignment}/pickup/{action}'),
  sellerPickup: getWithQuery('/protocol/seller-pickups/{portion}/{role}/{work}', SellerPickup),
  sellerPickupAction: post('/protocol/seller-pickups/{portion}/{role}/{work}', CounterAnswer),
  // `purpose` is spread in last, so it wins over a `purpose` that the caller's `query` may hold.
  // The code is checked as `ShownCode` before it is returned.
  sellerPickupShow:
    runtime => async (portion: string, role: string, work: string, purpose: string, query?: Query) =>
      usable(ShownCode, await runtime.read(at`/protocol/seller-pickups/${portion}/${role}/${work}/show`, { ...query, purpose })),
  sellerPickupPortrait: getWithQuery('/protocol/seller-pickups/{portion}/{role}/{work}/portrait/{party}', WorkingPortrait),
  karvoHandoff: post('/assignments/{assignment}/pickup/karvo-handoff/{action}', CounterAnswer),
  // Optional values are left out of the query rather than sent empty: a `generation` of 4 adds
  // `context_generation: 4`, while null, undefined or 0 adds nothing, since spreading those yields
  // no keys. The revisions travel as JSON text because they sit in a query; an empty object still
  // counts as given and is sent as `{}`. `show` is sent in either case and is true unless the
  // caller says otherwise. No record is applied to the answer.
  karvoReceiptCode:
    runtime =>
    (
      assignment: string,
      task: string,
      purpose: string,
      generation?: number | null,
      packageRevisions?: JsonObject | null,
      show = true,
    ) =>
      runtime.read(at`/assignments/${assignment}/pickup/karvo-handoff/receipt-code`, {
        karvo_task_id: task,
        purpose,
        show,
        ...(generation && { context_generation: generation }),
        ...(packageRevisions && { package_revisions: JSON.stringify(packageRevisions) }),
      }),
  karvoHandoffCurrent: get(
    '/assignments/{assignment}/pickup/karvo-handoff/current?karvo_task_id={task}&context_generation={generation?}',
    RunnerHandoff,
  ),
  participant: getWithQuery('/assignments/{assignment}/participant-payments', ParticipantPayments),
  participantAction: post('/assignments/{assignment}/participant-payments/{action}'),

  protocolPair: get(`/protocol/assignments/{assignment}/tasks/{task}/pair${seenBy}`, PairProjection),
  protocolPairShow: get(`/protocol/assignments/{assignment}/tasks/{task}/pair/show${seenBy}`, ShownCode),
  protocolPairAction: post('/protocol/assignments/{assignment}/tasks/{task}/pair', CounterAnswer),
  protocolPortrait: get(`/protocol/assignments/{assignment}/tasks/{task}/portrait/{role}${seenBy}&size=128`, WorkingPortrait),
  finalReceipt: get('/protocol/assignments/{assignment}/final?context_generation={generation}', FinalReceipt),
  finalReceiptIssue: post('/protocol/assignments/{assignment}/final'),
  finalReceiptShow: get('/protocol/assignments/{assignment}/final/show?context_generation={generation}', ShownCode),
  orderPeople: get('/protocol/orders/{order}/people?after={after?}', AssignedPeople),
  orderPersonPortrait: get('/protocol/orders/{order}/people/{slot}/portrait', WorkingPortrait),

  rendezvous: get(`/assignments/{assignment}/pickup/rendezvous/{task}${seenBy}`),
  // `participant` is written after the body's own fields, so the argument decides who acts even
  // when `body` holds a field of that name.
  rendezvousAction: runtime => (assignment: string, task: string, participant: string, body: JsonObject) =>
    runtime.mutate(at`/assignments/${assignment}/pickup/rendezvous/${task}`, { ...body, participant }),
  rendezvousPositions: get(`/assignments/{assignment}/pickup/rendezvous/{task}/positions${seenBy}`),
  // Uses the path that `rendezvousPositions` reads, but goes through `observeRendezvousPosition`
  // instead of `mutate`, the call used for the meeting's other actions.
  rendezvousPosition: runtime => (assignment: string, task: string, body: JsonObject) =>
    runtime.observeRendezvousPosition(at`/assignments/${assignment}/pickup/rendezvous/${task}/positions`, body),
  rendezvousGuidance: ask('/assignments/{assignment}/pickup/rendezvous/{task}/guidance'),
  // With `review` set, assignment `a1` is read from `/assignments/a1/delivery/review`, otherwise
  // from `/assignments/a1/delivery`. `inDelivery` stamps only `access_work_offer`; a delivery
  // without that offer passes through with no clock. The stamp goes on before `usable` runs, so
  // `AssignmentDelivery` has to accept an offer that carries `client_clock`. `query` precedes
  // `review`, so asking for a review without a query means passing `undefined` first.
  delivery:
    (runtime, now) =>
    async (assignment: string, query?: Query, review = false) =>
      usable(
        AssignmentDelivery,
        await clocked(now, () => runtime.read(at`/assignments/${assignment}/delivery` + (review ? '/review' : ''), query), inDelivery),
      ),
  deliver: post('/assignments/{assignment}/delivery/actions/{action}', CounterAnswer),

  buyerPickup: get('/orders/{order}/buyer-pickup/{task}', BuyerPickupTask),
  buyerPickupAction: post('/orders/{order}/buyer-pickup/{task}', CounterAnswer),
  buyerPickupShow: get('/orders/{order}/buyer-pickup/{task}/show/{kind}', BuyerPickupCode),
  buyerPickupEvidence: get('/orders/{order}/buyer-pickup/{task}/evidence/{evidence}'),
} satisfies Operations;
