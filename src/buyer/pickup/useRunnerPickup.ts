import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { isObject, type JsonObject } from '../../base/json';
import { withOrWithout } from '../../base/withOrWithout';
import { checkCode, type HandoffDesk, isShut, type ReadCode, run, usePrivateCode, useWantedCode } from '../../handover';
import type { PhotoPayload } from '../../runtime/photo';
import type { BuyerPickupTask, PickupScope } from '../../runtime/records/pickups';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useRecorded } from '../../ui/page/useCommand';
import { useRead } from '../../ui/page/useRead';
import { useUnfinished } from '../../ui/page/useUnfinished';

export type RunnerPickup = { readonly order: string; readonly task: string; /** Of the runner who does it. */ readonly generation: number };

/** The steps that somebody confirms before they are sent, and the codes by which the other does. */
export type Step = 'pair' | 'terms' | 'money' | 'goods';
type Kind = 'pair' | 'money' | 'goods';

/** What is confirmed for an action. */
const stepOf: Readonly<Record<string, Step>> = {
  PAIR_ISSUE: 'pair',
  PAIR_VERIFY: 'pair',
  ACK_TERMS: 'terms',
  MONEY_SENT: 'money',
  MONEY_ISSUE: 'money',
  MONEY_VERIFY: 'money',
  GOODS_ISSUE: 'goods',
  GOODS_CONFIRM: 'goods',
};

/** A code for the buyer or the runner counts from its arrival: nothing here tells the server's time. */
const longest = 300_000;

/** A buyer and the runner who has collected their goods, as either of the two sees it, and what they do there. */
export function useRunnerPickup(desk: HandoffDesk, { order, task, generation }: RunnerPickup) {
  const { work, command } = desk;
  const key = identity(work.key, order, task, generation);
  const read = useRead(key, work, async api => {
    const view = await api.buyerPickup(order, task);
    ensure(view.actor_user_id === work.actor && view.order_id === order && view.task_id === task, 'BUYER_PICKUP_READ_SCOPE_MISMATCH');
    return view;
  });
  const { value: view } = read;
  const scope_key = view?.scope?.scope_key;
  const agreed = identity(key, scope_key);
  const [checked, check] = useKeyed<readonly Step[]>(agreed, []);
  const [amount, setAmount] = useUnfinished(work, identity('runner received', order, task), '');
  const [problem, setProblem] = useUnfinished(work, identity('runner problem', order, task), '');
  const { pair, money, goods } = view?.challenges ?? {};
  const shown = usePrivateCode(identity(agreed, command.busy, view?.pair_verified), { answers: [pair, money, goods], longest, onMissing: read.reload });
  const disabled = isShut(desk, read);

  const { hide } = shown;
  const show = (kind: Kind) =>
    shown.show(async api => {
      const answer = await api.buyerPickupShow(order, task, kind);
      ensure(answer.actor_user_id === work.actor && answer.scope.scope_key === scope_key, 'BUYER_PICKUP_READ_SCOPE_MISMATCH');
      return answer;
    });
  // What was asked for is read again first: the answer may change what the code is about.
  const want = useWantedCode<Kind>(agreed, kind => !disabled && view?.challenges?.[kind]?.state === 'AWAITING', show);

  const send = (action: string, facts: JsonObject = {}) => ({ action, scope_key: scope_key ?? null, reason: 'EXPLICIT_BUYER_PICKUP_DEVICE_ACTION', ...facts });
  /** What was confirmed and typed for an action has done its work, also where the answer was lost. What was typed since stays. */
  const end = ({ action, ...sent }: Readonly<Record<string, unknown>>) => {
    const step = stepOf[String(action)];
    if (step) check(latest => withOrWithout(latest, step, false));
    if (action === 'MONEY_ISSUE') setAmount(latest => (latest.replace(',', '.') === sent['amount'] ? '' : latest));
    if (action === 'REPORT_PROBLEM') setProblem(latest => (latest.trim() === sent['problem'] ? '' : latest));
  };
  useRecorded((answer, { path, body }) => {
    const isRight = !isObject(answer) || answer['accepted'] !== false;
    if (isRight && path === `/orders/${order}/buyer-pickup/${task}` && isObject(body)) end(body);
  });
  const [isTurnedDown, turnDown] = useKeyed(agreed, false);
  /** An answer that turns it down has changed nothing: what was confirmed and typed stays. */
  const act = async (action: string, facts?: JsonObject, done?: () => void) => {
    let isAccepted = false;
    turnDown(false);
    await run(desk, api => api.buyerPickupAction(order, task, send(action, facts)), answer => {
      isAccepted = answer?.accepted !== false;
      turnDown(!isAccepted);
      if (!isAccepted) return;
      end({ action, ...facts });
      done?.();
    });
    return isAccepted;
  };
  return {
    key,
    read,
    disabled,
    amount,
    setAmount,
    problem,
    setProblem,
    shown,
    /** The last thing that was done didn't count. */
    isTurnedDown,
    hide: () => {
      want(undefined);
      hide();
    },
    show,
    has: (step: Step) => checked.includes(step),
    check: (step: Step, isSo: boolean) => check(latest => withOrWithout(latest, step, isSo)),
    press: (action: string, facts?: JsonObject, done?: () => void) => void act(action, facts, done),
    /** Has a code made that the other is to type, and shows it. */
    issue: (action: string, kind: Kind, facts?: JsonObject, done?: () => void) =>
      void act(action, { ...facts, confirmed: true }, () => {
        want(kind);
        done?.();
      }),
    verify: (action: string, facts?: JsonObject) => async (code: ReadCode) => {
      const failure = await checkCode(
        attempt => run(desk, attempt),
        api => api.buyerPickupAction(order, task, send(action, { ...facts, ...code })),
      );
      if (!failure) end({ action });
      return failure;
    },
    photograph: (photo: PhotoPayload) => act('PHOTO', { ...photo }),
  };
}

/** The same once everything is collected. */
export type RunnerPickupAtHand = ReturnType<typeof useRunnerPickup> & { readonly view: BuyerPickupTask; readonly scope: PickupScope };
