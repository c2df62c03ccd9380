/*
 * Lets a buyer send a runner for the goods of one place in an order, and shows beforehand on which
 * terms. `termsOf` gathers the revisions and limits that selection and preview show; the buyer
 * sends them back, and `agreed` refuses them once they no longer hold. Only then does `seek` get
 * the task going, for one chosen runner, a trusted one or whoever is first. A dispatch also has to
 * bring the token that `preview` makes. `stateOf` reads from the task how the search stands.
 */
import { isPickup, type VenueGroup } from '../../src/runtime/records/orders';
import type { RunnerDispatchPreview, RunnerSelection } from '../../src/runtime/records/runners';
import { digest } from '../digest';
import { current, type Operation, page, post, read } from '../operation';
import { orderIn, orders } from '../orders/portions';
import type { Order } from '../orders/order';
import { isConsented } from '../recipients/roles';
import { type Body, type Deed, refuse } from '../router';
import type { Reach, World } from '../world';
import { profilesAt, runnersAt } from './people';
import { blockerOf, cashFor, isBusy, isFree, seek, taskOf, type Way } from './tasks';
import { type Limits, limitsOf, limitsWord, isSought, linesIn } from './terms';
import { isTrusted, othersTrusted } from './trust';

type AboutGroup = Operation<'{order}/{group}'>;

/** The goods of one place in an order, with what it costs to have them collected. */
function termsOf(order: Order, group: VenueGroup) {
  const limits = limitsOf(order, group);
  const about = {
    order_id: order.id,
    order_revision: order.current_revision,
    goods_revision: order.goods_revision,
    context_generation: order.context_generation,
    group_id: group.id,
    group_revision: group.revision,
    venue_id: group.venue_id,
    ...limits,
  };
  return { order, group, limits, about };
}
type Terms = ReturnType<typeof termsOf>;

function seen(request: AboutGroup): Terms {
  const order = orderIn(request, request.at.order);
  return termsOf(order, order.data.venue_groups?.find(({ id }) => id === request.at.group) ?? refuse(404, 'order_group_unknown'));
}

/** Seconds: to go there, and for each kind of goods, more where it has to be found. */
const times = { there: 600, ready: 240, sought: 900 };

/**
 * Serves as the buyer's view of one runner and as a check for both writing routes: one takes its
 * blockers and generation, the other its `can_select`.
 */
function selection(request: AboutGroup, driver_id: string): RunnerSelection {
  const { order, group, about } = seen(request);
  // These lines also give the estimate: two that are ready and one that is sought take 600 + 2 ×
  // 240 + 900 = 1980 seconds.
  const lines = linesIn(order, group);
  const isThere = runnersAt(request, group.venue_id).includes(driver_id);
  const isAble = isThere && !isBusy(request, driver_id, cashFor(request, { order, group }));
  // At most one blocker is told: first what stands in the way of the group, then that the runner
  // isn't let into this place, and last that they are busy.
  const blocker = blockerOf(request, order, group) ?? (isAble ? undefined : isThere ? 'KARVO_NOT_AVAILABLE_FOR_THIS_GROUP' : 'KARVO_NOT_ELIGIBLE_FOR_THIS_VENUE');
  return {
    ...about,
    driver_id,
    expected_generation: taskOf(request, group)?.generation ?? 0,
    can_select: !blocker,
    coverage: lines.map(line => ({
      line_id: line.id,
      name: line.snapshot.name,
      names: line.snapshot.names,
      quantity: line.quantity.requested_quantity,
      unit: line.snapshot.unit,
      coverage: coverageOf(line.snapshot, driver_id),
      maximum_goods_exposure: line.quantity.maximum_goods_exposure,
      blockers: [],
    })),
    estimated_operation_seconds: lines.reduce((sum, line) => sum + (isSought(line) ? times.sought : times.ready), times.there),
    blockers: blocker ? [blocker] : [],
    server_now: new Date().toISOString(),
  };
}

function coverageOf({ source_type, observer_id }: ReturnType<typeof linesIn>[number]['snapshot'], runner: string): string {
  if (source_type === 'KARVO_OBSERVED') return observer_id === runner ? 'OWN_OBSERVATION' : 'OTHER_OBSERVER';
  return source_type === 'FIND_FOR_ME' ? source_type : 'REGISTERED_COLLECTION';
}

function preview(reach: Reach, { group, about }: Terms): RunnerDispatchPreview {
  // The token covers the terms and the generation of the task, if there is one. So it goes stale
  // when a task comes up, even if the terms stay the same.
  return { ...about, request_token: digest(about, taskOf(reach, group)?.generation) };
}

/** Refuses whoever agreed to anything else than what holds now. */
function agreed(request: AboutGroup, { order, group, about }: Terms): void {
  const { body } = request;
  const stale = 'KARVO_SELECTION_PREVIEW_STALE';
  const { compensation_terms: work, maximum_find_reward_exposure }: Limits = about;
  current(body['context_generation'], about.context_generation, stale);
  // What the buyer sends as the order's revision is held against `goods_revision`, not
  // `current_revision`; `toWhoeverIsFirst` fills it in the same way.
  current(body['order_revision'], about.goods_revision, stale);
  current(body['group_revision'], about.group_revision, stale);
  current(body['maximum_find_reward_exposure'], maximum_find_reward_exposure, stale);
  // The fee has to match, not just suffice: 9.00 is refused as stale where the terms say 10.00.
  current(body['maximum_karvo_fee'], work.maximum_fee, stale);
  current(body['compensation_policy_revision'], work.fee_policy_revision, stale);
  // Matters only where something has to be found. The word is made from the limits as they are
  // now, so consent is looked up for these very terms.
  const isOthers = linesIn(order, group).some(isSought) && !isConsented(request, order, limitsWord(group, about));
  if (isOthers) refuse(409, 'EXACT_RECIPIENT_PAYER_ACTION_REQUIRED');
  const isSaid = body['acknowledge_find_reward_exposure'] === true && body['acknowledge_karvo_fee'] === true;
  if (!isSaid) refuse(409, 'ASSISTED_VENUE_KARVO_WORK_TERMS_REQUIRED');
}

/**
 * Null means that nobody is being sought: there is no task yet, or the one runner whom the buyer
 * chose doesn't have it any more.
 */
function stateOf(request: AboutGroup): string | null {
  const { group } = seen(request);
  const task = taskOf(request, group);
  if (!task) return null;
  if (task.state === 'OFFERED') return { CHOSEN: 'OFFERED', TRUSTED: 'PERSONAL_WAITING', GENERAL: 'SEARCHING', COMPETITIVE: 'SEARCHING' }[task.way];
  if (!isFree(task)) return 'ASSIGNED';
  if (task.way === 'CHOSEN') return null;
  // Only tasks that are free again come this far. After a trusted runner has passed, the buyer may
  // choose again as long as `othersTrusted` finds somebody besides those in `passed`; otherwise
  // nobody is left.
  return task.way === 'TRUSTED' && othersTrusted(request, group.venue_id, task.passed) ? 'WAITING_TRUSTED_CHOICE' : 'NO_EXECUTOR';
}

/**
 * CHOSEN is left out because a dispatch may not name it: `primary-karvo` sets it itself.
 */
const ways: readonly unknown[] = ['TRUSTED', 'GENERAL', 'COMPETITIVE'] satisfies readonly Way[];
const path = '/orders/{order}/venue-groups/{group}' as const;

/** How a buyer finds somebody who goes through a market for them. */
export const choosing = [
  read('/karvo/profiles', request => page(profilesAt(request, request.query['venue_id'] ?? ''), request.query)),

  read(`${path}/karvo-selection`, request => selection(request, request.query['driver_id'] ?? '')),
  post(`${path}/primary-karvo`, request => {
    const { body } = request;
    const about = seen(request);
    const { order, group, limits } = about;
    const runner = String(body['driver_id']);
    const { expected_generation, blockers } = selection(request, runner);
    agreed(request, about);
    // The generation is 0 while there is no task, so a buyer who looked before a task came up is
    // refused here instead of starting over it.
    current(body['expected_generation'], expected_generation, 'KARVO_SELECTION_PREVIEW_STALE');
    if (blockers?.length) refuse(409, String(blockers[0]));
    const { id, state, generation } = seek(request, { order, group, limits, way: 'CHOSEN', isOpen: false, runner });
    return { id, state, generation };
  }),

  read(`${path}/karvo-dispatch/preview`, request => preview(request, seen(request))),
  read(`${path}/karvo-dispatch`, request => ({ state: stateOf(request) })),
  post(`${path}/karvo-dispatch`, request => {
    const { body } = request;
    const { mode, driver_id, allow_general_fallback } = body;
    const about = seen(request);
    const { order, group, limits } = about;
    agreed(request, about);
    // Compares with a token made afresh from the present terms and task, so a wish that was
    // already carried out can't simply be sent again.
    current(body['request_token'], preview(request, about).request_token, 'KARVO_SELECTION_PREVIEW_STALE');
    const isPersonal = mode === 'TRUSTED';
    // TRUSTED needs a runner's id, and the other modes must come without one; null passes for
    // them. From here on `driver_id` is a string exactly when `isPersonal` holds, and the casts
    // below rest on that.
    if (!ways.includes(mode) || isPersonal !== (typeof driver_id === 'string')) return refuse(422, 'dispatch_mode_invalid');
    const isAble = !isPersonal || (isTrusted(request, group.venue_id, driver_id as string) && selection(request, driver_id as string).can_select);
    if (!isAble) refuse(409, 'KARVO_NOT_AVAILABLE_FOR_THIS_GROUP');
    seek(request, { order, group, limits, way: mode as Way, isOpen: allow_general_fallback === true, runner: isPersonal ? (driver_id as string) : undefined });
    // Read again after `seek`, so that the answer tells how the new search stands, such as
    // SEARCHING for COMPETITIVE.
    return { state: stateOf(request) };
  }),
];

/** What a buyer says who agrees to these terms, and lets whoever is first go. */
export const toWhoeverIsFirst = ({ compensation_terms: work, goods_revision: order_revision, ...terms }: RunnerDispatchPreview): Body => ({
  request_token: terms.request_token,
  context_generation: terms.context_generation,
  order_revision,
  group_revision: terms.group_revision,
  maximum_find_reward_exposure: terms.maximum_find_reward_exposure,
  acknowledge_find_reward_exposure: true,
  maximum_karvo_fee: work!.maximum_fee,
  compensation_policy_revision: work!.fee_policy_revision,
  acknowledge_karvo_fee: true,
  mode: 'COMPETITIVE',
  driver_id: null,
  allow_general_fallback: true,
});

/** What somebody does who wants their orders picked up: whoever is first may go. */
export const sending = (buyer: string) => (the: World['the']): readonly Deed[] =>
  the(orders)
    .filter(order => order.buyer_id === buyer && isPickup(order) && order.data.settlement?.family === 'B')
    .flatMap(order => (order.data.venue_groups ?? []).map(group => termsOf(order, group)))
    .filter(({ order, group }) => !blockerOf({ the }, order, group) && runnersAt({ the }, group.venue_id).length > 0)
    .map((terms): Deed => [`/orders/${terms.order.id}/venue-groups/${terms.group.id}/karvo-dispatch`, toWhoeverIsFirst(preview({ the }, terms))]);
