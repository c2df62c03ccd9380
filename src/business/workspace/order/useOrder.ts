import { identity } from '../../../base/ids';
import { rows } from '../../../runtime/answers';
import type { TolvarAPI } from '../../../runtime/api';
import { isAbsent } from '../../../runtime/failure';
import { useRead } from '../../../ui/page/useRead';
import type { Desk } from '../../desk';
import { canPrepare, isInPreparation, type OrderCommandName, orderCommands, type Seen } from './commands';
import { usePreparation } from './usePreparation';

/** What isn't there for everybody, or not yet. */
const ifThere = async <Value,>(asked: Promise<Value>): Promise<Value | null> =>
  asked.catch(failure => {
    if (isAbsent(failure)) return null;
    throw failure;
  });

/** An order with everything about it, read at once except what needs another answer, and what its seller does with it. */
export function useOrder({ work, command, isOwner, portion = '' }: Desk) {
  const { business } = work;
  const key = identity(work.key, portion);
  const about = { business_id: business, portion_id: portion };
  const read = useRead(key, work, api => api.fulfillment(business, portion));
  const history = useRead(key, work, async api => rows(await api.fulfillmentHistory(business, portion)));
  const order = read.value;
  const assignment = order?.cashier_only ? undefined : order?.assignment_reference;
  const [handoff] = order?.cashier_only ? [] : (order?.source_handoffs ?? []);
  const fetching = assignment ?? (handoff && { id: handoff.task_id, generation: handoff.assignment_generation });
  const collection = identity(key, assignment?.id);
  const payments = useRead(identity(key, fetching?.id), work, fetching && (api => ifThere(api.participant(fetching.id, about))));
  const pickup = useRead(collection, work, assignment && (api => ifThere(api.pickup(assignment.id, about))));

  const preparation = usePreparation(work, key, order);
  const { typed, draft } = preparation;
  const edited = preparation.edited && order !== undefined && isInPreparation(order);
  const seen: Seen | undefined = order && {
    order,
    typed: edited ? typed : {},
    actor: work.actor,
    mayPrepare: work.can('fulfillment_manage'),
    isOwner,
  };

  const run = async (act: (api: TolvarAPI) => Promise<unknown>, withFacts = false): Promise<boolean> => {
    const isDone = await command.run(
      api => (withFacts ? draft.sending(() => act(api)) : act(api)),
      () => preparation.done(withFacts ? typed : undefined),
    );
    if (!isDone) {
      preparation.done();
      work.refresh();
    }
    return isDone;
  };
  const isOpen = (name: OrderCommandName) => seen !== undefined && !(name === 'save' && draft.overtaken) && orderCommands[name].shown(seen) && orderCommands[name].open(seen);
  return {
    key,
    whose: work,
    /** Nobody has to wait for what is known beside the order, but if it can't be read, that is told. */
    reads: [read, ...[history, payments, pickup].map(({ failure }) => ({ loading: false, failure }))],
    order,
    /** Names the order as it is now: what was decided on another one doesn't count. */
    revisions: identity(order?.current_revision, order?.fulfillment?.current_revision, order?.order_revision),
    history: history.value ?? [],
    assignment,
    /** In the course of which work the goods are fetched and paid: a courier's, or a runner's. */
    fetching,
    attempts: payments.value?.attempts ?? [],
    /** Null where there is none yet. */
    pickup: pickup.value,
    preparation,
    /** Something is typed that isn't saved. */
    edited,
    /** Somebody else has finished it: what was typed here no longer counts. */
    isOver: preparation.edited && !edited,
    /** The person is to say what was prepared. */
    isMine: seen !== undefined && orderCommands.save.shown(seen) && canPrepare(seen),
    /** Nothing can be done right now. */
    disabled: command.busy || command.pending || preparation.waiting || read.failure !== undefined || !work.active,
    run,
    isShown: (name: OrderCommandName) => seen !== undefined && orderCommands[name].shown(seen),
    isOpen,
    press: (name: OrderCommandName) => void (seen && run(api => orderCommands[name].send(api, seen), name === 'save')),
  };
}

export type OrderAtHand = ReturnType<typeof useOrder>;
