/*
 * Offers the ways to settle a stored write. Most entries hand out the runtime's own function
 * unchanged. The entries for the preferred runner and the tabletop choice are narrower: the
 * retries first compare the pending write with the one they are meant for, because the runtime's
 * retry takes no argument saying which write is wanted.
 */
import { ensure } from '../../base/failure';
import { isLooseId } from '../../base/ids';
import type { TolvarRuntime } from '../runtime';
import type { Operations } from './row';

/**
 * Shared by the close and the retry of the tabletop choice, so that both mean the same write.
 */
const tabletop = '/runtime-tabletop-location';

/** The stored choice of that very point's preferred runner. */
async function runnerChoice(runtime: TolvarRuntime, business: string, point: string) {
  const original = await runtime.pending();
  // The greedy first group cuts at the last slash: `/businesses/b1/points/p2/preferred-karvo/r3`
  // gives the path up to `preferred-karvo/` and the runner `r3`. With nothing pending, the empty
  // string does not match and both parts are undefined.
  const [, path, runner] = /^(.*\/)([^/]*)$/.exec(original?.path ?? '') ?? [];
  const exact =
    [business, point, runner].every(isLooseId) &&
    original?.method === 'PUT' &&
    path === `/businesses/${business}/points/${point}/preferred-karvo/`;
  // Method, path and the form of all three ids must agree; a pending write for another point is
  // refused with this code.
  ensure(original && exact, 'SELLER_PREFERENCE_EXACT_ORIGINAL_REQUIRED');
  return original;
}

/** What settles the one stored write whose outcome is unknown: read it back, send it again, or end the wait. */
export const originals = {
  pending: runtime => runtime.pending,
  reconcile: runtime => runtime.reconcile,
  giveUp: runtime => runtime.giveUp,
  retryLifecycleOriginal: runtime => runtime.retryOriginalLifecycle,
  retrySaleOriginal: runtime => runtime.retryOriginalSale,
  retryWarehouseOriginal: runtime => runtime.retryOriginalWarehouse,
  retryManagementOriginal: runtime => runtime.retryOriginalManagement,
  retryStaffOriginal: runtime => runtime.retryOriginalStaff,
  retryProfileOriginal: runtime => runtime.retryOriginalProfile,
  retryPlaceOriginal: runtime => runtime.retryOriginalPlace,
  retryMarketPlacementOriginal: runtime => runtime.retryOriginalPlacement,
  resumeBuyerProfileSave: runtime => runtime.resumeBuyerProfileSave,
  resumeBusinessProfileSave: runtime => runtime.resumeBusinessProfileSave,
  resumeWorkProfileSave: runtime => runtime.resumeWorkProfileSave,
  closeProvedAbsentLifecycle: runtime => runtime.closeProvedAbsentLifecycle,

  // The path comes from the stored write, runner included, so the caller names only business and
  // point.
  closeAbsentSellerPreferredKarvo: runtime => async (business: string, point: string) => {
    const { path } = await runnerChoice(runtime, business, point);
    return runtime.closeProvedAbsentPilot(path, 'PUT');
  },
  // Called for its check alone; the retry then acts on the runtime's own stored write.
  retrySellerPreferredKarvo: runtime => async (business: string, point: string) => {
    await runnerChoice(runtime, business, point);
    return runtime.retryOriginalLifecycle();
  },
  closeAbsentKeldoraTabletopSelect: runtime => () => runtime.closeProvedAbsentPilot(tabletop, 'POST'),
  // Needs a pending POST to the tabletop path and a current context of `KARVO` or `COURIER`.
  // Without a current context the fallback is an empty string, which is not in the list, so the
  // retry is refused.
  retryKeldoraTabletopSelect: runtime => async () => {
    const original = await runtime.pending();
    const atWork = ['KARVO', 'COURIER'].includes(runtime.current()?.context ?? '');
    const exact = original?.method === 'POST' && original.path === tabletop && atWork;
    ensure(exact, 'KELDORA_EXACT_ORIGINAL_REQUIRED');
    return runtime.retryOriginalLifecycle();
  },
} satisfies Operations;
