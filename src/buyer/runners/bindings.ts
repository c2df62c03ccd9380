import { ensure } from '../../base/failure';
import type { Order, VenueGroup } from '../../runtime/records/orders';
import type { PurchaseCandidate, RunnerDispatchPreview, RunnerSelection, RunnerTask } from '../../runtime/records/runners';

type Preview = RunnerSelection | RunnerDispatchPreview;

/** Whether these terms hold for the goods on the screen, as they stand there. */
export const isFor = (preview: Preview, order: Order, group: VenueGroup): boolean =>
  preview.order_id === order.id &&
  preview.order_revision === order.current_revision &&
  preview.context_generation === order.context_generation &&
  preview.group_id === group.id &&
  preview.group_revision === group.revision &&
  preview.venue_id === group.venue_id;

/** What a buyer agrees to pay at most for the search and for the work. */
const limits = ({ maximum_find_reward_exposure, compensation_terms: work }: Preview) => ({
  maximum_find_reward_exposure,
  acknowledge_find_reward_exposure: true,
  ...(work && { compensation_policy_revision: work.fee_policy_revision, maximum_karvo_fee: work.maximum_fee, acknowledge_karvo_fee: true }),
});

/** Offers the goods of a place to the one runner for whom these terms were read. */
export function selectionBinding(order: Order, group: VenueGroup, preview: RunnerSelection, consent: boolean) {
  ensure(consent && preview.can_select && isFor(preview, order, group), 'TOLVAR_KARVO_SELECTION_PREVIEW_STALE');
  return {
    reason: 'BUYER_EXACT_GROUP_KARVO_CHOICE',
    context_generation: order.context_generation,
    order_revision: preview.goods_revision,
    group_revision: preview.group_revision,
    driver_id: preview.driver_id,
    expected_generation: preview.expected_generation,
    ...limits(preview),
  };
}

/** Whom a buyer wants: a runner whom they trust, else whoever is next, or whoever is first. */
export type Wish = { readonly runner?: string | undefined; readonly orAnybody: boolean; readonly isFirst?: boolean };

export function dispatchBinding(order: Order, group: VenueGroup, preview: RunnerDispatchPreview, consent: boolean, { runner, orAnybody, isFirst }: Wish) {
  ensure(consent && isFor(preview, order, group), 'EXACT_DISPATCH_PREVIEW_REQUIRED');
  return {
    reason: 'BUYER_EXACT_DISPATCH_AND_FALLBACK_CONSENT',
    context_generation: order.context_generation,
    order_revision: preview.goods_revision,
    group_revision: group.revision,
    driver_id: runner ?? null,
    mode: runner ? 'TRUSTED' : isFirst ? 'COMPETITIVE' : 'GENERAL',
    request_token: preview.request_token,
    allow_general_fallback: orAnybody,
    ...limits(preview),
  };
}

/** Whether a runner may buy exactly what they found. */
export function candidateBinding(order: Order, task: RunnerTask, { revision, data }: PurchaseCandidate, isApproved: boolean, consent: boolean) {
  const isCurrent =
    task.order_id === order.id &&
    task.state === 'ACCEPTED' &&
    data.assignment_generation === task.assignment_generation &&
    data.state === 'AWAITING_BUYER_DECISION';
  ensure(isCurrent && (consent || !isApproved), 'TOLVAR_KARVO_CANDIDATE_DECISION_STALE');
  return {
    reason: isApproved ? 'BUYER_EXPLICIT_EXACT_PURCHASE_TERMS' : 'BUYER_EXPLICIT_PURCHASE_DECLINE',
    context_generation: order.context_generation,
    candidate_revision: revision,
    assignment_generation: task.assignment_generation,
    approve_exact_successor_terms: isApproved,
  };
}
