/*
 * Holds the state of a meeting between a courier and a runner and builds the commands they send.
 * The pair and the goods are read separately, and the facts in both form a scope that the choice
 * of packages, the courier's progress and the shown code are keyed by. When those facts change,
 * what was chosen on the old ones no longer applies. Commands go through run in the desk module,
 * either with the typed reason or with a fixed one. A goods receipt also asks for the courier's
 * code, which waits until the reads are current.
 */
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import type { JsonObject } from '../../base/json';
import { withOrWithout } from '../../base/withOrWithout';
import { usable } from '../../runtime/answers';
import type { TolvarAPI } from '../../runtime/api';
import { PrivateCode, PurposeChallenge } from '../../runtime/records/handoff';
import type { PairProjection, PassedPackage, RunnerHandoff } from '../../runtime/records/pairs';
import { maybe, record } from '../../base/schema';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useRecorded } from '../../ui/page/useCommand';
import { useRead } from '../../ui/page/useRead';
import { useSaid } from '../../ui/page/useSaid';
import { checkCode, type ReadCode } from '../codes/handoffCode';
import { usePrivateCode } from '../codes/PrivateCode';
import { useWantedCode } from '../codes/useWantedCode';
import { type Act, type HandoffDesk, isShut, run } from '../desk';

export type Meeting = {
  /** The courier's, and the runner's of the same order. */
  readonly assignment: string;
  readonly task: string;
  readonly participant: 'COURIER' | 'KARVO';
  readonly context?: number;
};

const Asked = record({ challenge: maybe(PurposeChallenge) });

/** What has to stay as it is while packages are chosen. */
function chosenOn({ binding_key, assignment_generation, karvo_assignment_generation, cards }: PairProjection, handoff: RunnerHandoff | undefined): string {
  // A new portrait counts as a change of person, so it ends a choice of packages just as another
  // user id would.
  const people = [cards?.COURIER, cards?.KARVO].flatMap(card => [card?.user_id, card?.portrait_revision]);
  const { command_binding, package_revisions, package_details, money_required, money_receipt_current } = handoff ?? {};
  // The label is left out on purpose of the scope: renaming a package keeps the choice, while a
  // changed state or revision drops it.
  const parcels = package_details?.map(({ package_id, state }) => [package_id, state]);
  return identity(binding_key, assignment_generation, karvo_assignment_generation, ...people, command_binding, package_revisions, parcels, money_required, money_receipt_current);
}

/** A courier and a market runner meet, as either of the two sees it, and what they do there. */
export function useMeeting(desk: HandoffDesk, { assignment, task, participant, context }: Meeting) {
  const { work, command } = desk;
  const key = identity(work.key, assignment, task, participant, context);
  const read = useRead(key, work, async api => {
    const pair = await api.protocolPair(assignment, task, participant, context);
    const isAsked = pair.assignment_id === assignment && pair.karvo_task_id === task && pair.participant === participant;
    // Stops an answer about another assignment, task or side from being used as this pair.
    ensure(isAsked, 'PAIR_SCOPE_INVALID');
    return pair;
  });
  const pair = read.value;
  // The two can make sure of each other before there is anything to hand over.
  const goods = useRead(key, work, api => api.karvoHandoffCurrent(assignment, task, context));
  const handoff = goods.value;
  const scope = pair ? chosenOn(pair, handoff) : '';
  // The key carries the scope, so the choice begins empty again after any fact in it changes.
  const [chosen, choose] = useKeyed<readonly string[]>(identity(key, scope), []);
  /** How far the courier is with just these packages. */
  const [taken, take] = useKeyed<'checked' | 'received' | undefined>(identity(key, scope, chosen), undefined);
  const [reason, setReason, saying] = useSaid(work, identity('meeting', assignment, task), '');

  // Choosing p with revisions { p: 1 } gives { p: 1 }. A chosen id without a revision gives null,
  // which makes isExact false.
  const revisions = Object.fromEntries(chosen.map(id => [id, handoff?.package_revisions?.[id] ?? null]));
  /** Every package that is chosen is known as it is now. */
  const isExact = chosen.length > 0 && chosen.every(id => revisions[id] !== null);
  // With show false the answer is read for its challenge alone; with show true it has to hold the
  // private code. Both name the same chosen revisions.
  const codeRead = (purpose: string, show: boolean) => (api: TolvarAPI) => api.karvoReceiptCode(assignment, task, purpose, context, revisions, show);
  // Only the runner asks, and only for an exact choice in a verified pair. Otherwise useRead is
  // given false instead of a function. The chosen ids are in the key, so each choice has its own
  // challenge.
  const asked = useRead(
    identity(key, scope, chosen, 'asked'),
    work,
    participant === 'KARVO' && isExact && pair?.pair_verified === true && (async api => usable(Asked, await codeRead('GOODS_RECEIPT', false)(api)).challenge),
  );
  const shown = usePrivateCode(identity(key, scope, chosen, command.busy), {
    answers: [pair?.challenge, handoff?.protocol?.money_challenge],
    // Both are read again because the challenge may belong to the pair or to the money in the
    // handoff.
    onMissing() {
      read.reload();
      goods.reload();
    },
  });
  const showReceipt = (purpose: 'MONEY_RECEIPT' | 'GOODS_RECEIPT') =>
    shown.show(async api => ({ showing_party_secret: usable(PrivateCode, await codeRead(purpose, true)(api)) }));
  const isClosed = isShut(desk, read, goods);
  // Right after a receipt the reads are older than the command, so isClosed is true. The condition
  // holds the wanted code back until they are current and the choice is still exact.
  const want = useWantedCode(identity(key, scope, chosen), () => isExact && !isClosed, showReceipt);
  /** With their word that they have the packages, a code for the runner was made. */
  const receive = () => {
    // Moves on from 'checked', which disables the attest button, so a second press can't send the
    // same receipt again.
    take('received');
    want('GOODS_RECEIPT');
  };
  // The path names this assignment and the goods receipt, so other recorded commands don't ask for
  // a code.
  useRecorded((_answer, { path }) => path === `/assignments/${assignment}/pickup/karvo-handoff/goods-attest` && receive());

  // The facts are spread last and so win over the defaults. A reason of only spaces is replaced by
  // the fixed one, and a context of 0 is left out like a missing one.
  const meet = (action: string, facts: JsonObject = {}) => (api: TolvarAPI) =>
    api.protocolPairAction(assignment, task, {
      participant,
      ...(context && { context_generation: context }),
      assignment_generation: pair?.assignment_generation ?? null,
      karvo_assignment_generation: pair?.karvo_assignment_generation ?? null,
      action,
      reason: reason.trim() || 'CURRENT_ASSIGNED_PARTICIPANT_CONFIRMATION',
      ...facts,
    });
  // The server's command_binding goes back with each exchange, and facts given by the caller
  // override it. The typed reason is not sent here.
  const exchange = (kind: string, facts: JsonObject) => (api: TolvarAPI) =>
    api.karvoHandoff(assignment, kind, { ...handoff?.command_binding, ...(context && { context_generation: context }), reason: 'CURRENT_EXACT_HANDOFF_RECEIPT', ...facts });
  // For steps that carry the typed reason; saying ties the text to the step. Steps that use the
  // fixed reason go through pass, so they don't use up what was typed.
  const tell = (step: Act) => run(desk, saying(step));
  const pass = (step: Act, done?: () => void) => run(desk, step, done);
  const { attempt } = handoff ?? {};
  return {
    key,
    session: work,
    actor: work.actor,
    participant,
    read,
    pair,
    handoff,
    disabled: isShut(desk, read) || command.outdates(goods),
    /** Nothing can change hands. */
    isShut: isClosed,
    failure: read.failure ?? (handoff && goods.failure),
    hasSeen: pair?.visually_confirmed_by?.includes(work.actor) === true,
    reason,
    setReason,
    chosen,
    isExact,
    /** What the runner is to type the courier's code for. */
    asked: asked.value,
    // Works on the latest list rather than the one from this render, so two quick switches both
    // count.
    toggle: ({ package_id: id }: PassedPackage, isIn: boolean) => choose(latest => withOrWithout(latest, id, isIn)),
    taken,
    // After 'received' the switch reads as off. Turning it on again returns to 'checked' and
    // reopens the receipt, which makes a second one a deliberate act.
    check: (isSo: boolean) => take(isSo ? 'checked' : undefined),
    press: (action: string, facts?: JsonObject) => void tell(meet(action, facts)),
    // Sends exactly the revisions that were chosen; receive runs through done, once the command
    // has succeeded.
    attest: () => void pass(exchange('goods-attest', { goods_received: true, package_revisions: revisions }), receive),
    verifyPair: (code: ReadCode) => checkCode(tell, meet('VERIFY', { ...code })),
    // Names the attempt along with its revision, so the code is tied to the payment attempt that
    // was last read.
    verifyMoney: (code: ReadCode) =>
      checkCode(pass, exchange('payment-code', { attempt_id: attempt?.attempt_id ?? null, attempt_revision: attempt?.revision ?? null, ...code })),
    verifyGoods: (code: ReadCode) => checkCode(pass, exchange('goods-code', { package_revisions: revisions, ...code })),
    shown,
    showPair: () => shown.show(api => api.protocolPairShow(assignment, task, participant, context)),
    showReceipt,
    portrait: (role: 'COURIER' | 'KARVO') => (api: TolvarAPI) => api.protocolPortrait(assignment, task, role, participant, context),
  };
}

export type MeetingAtHand = ReturnType<typeof useMeeting> & { readonly pair: PairProjection };
