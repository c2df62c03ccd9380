import { venueName } from '../../runtime/commerceMap';
import { isPickup, type Order, type VenueGroup } from '../../runtime/records/orders';
import type { RunnerGroup, RunnerTask } from '../../runtime/records/runners';
import { orderBucket, orderLines } from '../facts';

/** What one runner collects: all goods of a place, or the part of them that is one runner's own. */
export type Unit = {
  readonly group: VenueGroup;
  readonly branch?: { readonly id: string; readonly driver_id?: string | null | undefined; readonly public_name?: string | null | undefined };
};

const linesAt = (order: Order, { venue_id }: VenueGroup) => orderLines(order).filter(({ snapshot }) => snapshot.market_id === venue_id);

export const unitsOf = (group: VenueGroup): readonly Unit[] =>
  group.work_branches?.length ? group.work_branches.map(branch => ({ group, branch })) : [{ group }];

/** Whether something has to be found there that no seller has ready. */
const isSought = (order: Order, group: VenueGroup): boolean =>
  linesAt(order, group).some(({ snapshot }) => (snapshot.source_type ?? 'REGISTERED_SELLER') !== 'REGISTERED_SELLER');

const runnersFor = ({ karvo_groups }: Order, { id }: VenueGroup) => karvo_groups?.filter(({ venue_group_id }) => venue_group_id === id) ?? [];

/** Whether a runner could go there all the same: only in markets, and while no courier comes for the goods. */
export const mayHaveRunner = (order: Order, group: VenueGroup): boolean =>
  linesAt(order, group).length > 0 && (group.venue?.venue_facts?.kind ?? 'MARKET') === 'MARKET' && !order.assignment_reference && orderBucket(order) === 'active';

/** Whether somebody can be asked, perhaps anew. */
export const isOpen = (order: Order, task: RunnerGroup | undefined): boolean =>
  orderBucket(order) === 'active' && (!task || task.state === 'DECLINED' || task.state === 'EXPIRED');

/** Whether a runner has ready what its buyer comes for, unless they take it from the sellers themselves. */
const isFetched = (order: Order): boolean => isPickup(order) && !order.buyer_pickup?.stalls;

/** Whether runners go there for this order without being asked for first. */
export const needsRunner = (order: Order, group: VenueGroup): boolean =>
  (isFetched(order) && orderBucket(order) === 'active') ||
  isSought(order, group) ||
  runnersFor(order, group).some(task => !isOpen(order, task) || mayHaveRunner(order, group));

/** Whether goods of a place come only with a runner, and none has been sent. */
export const lacksRunner = (order: Order, group: VenueGroup): boolean =>
  orderBucket(order) === 'active' && (isFetched(order) || isSought(order, group)) && runnersFor(order, group).every(task => isOpen(order, task));

const isTask = (group: RunnerGroup | undefined): group is RunnerTask => Boolean(group?.id);

export function taskOf({ karvo_groups: tasks }: Order, { group, branch }: Unit): RunnerTask | undefined {
  const unit = branch?.id ?? group.id;
  const task = tasks?.find(({ venue_group_id, work_scope_id }) => venue_group_id === group.id && (work_scope_id ?? venue_group_id) === unit);
  return isTask(task) ? task : undefined;
}

/** Whether a runner has found something, and waits for the buyer's word. */
export const hasFound = ({ karvo_groups: groups }: Order): boolean =>
  groups?.some(({ state, lines }) => state === 'ACCEPTED' && lines?.some(({ candidate }) => candidate?.data.state === 'AWAITING_BUYER_DECISION')) ?? false;

export const placeName = (order: Order, group: VenueGroup, language: string): string | undefined =>
  group.venue?.names?.[language] || venueName(group.venue, language) || linesAt(order, group)[0]?.snapshot.market_name || undefined;
