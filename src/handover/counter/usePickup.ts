import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import type { JsonObject } from '../../base/json';
import { withOrWithout } from '../../base/withOrWithout';
import { monotonicNow } from '../../platform/clock';
import type { TolvarAPI } from '../../runtime/api';
import { errorCode } from '../../runtime/errorCode';
import type { CounterPackage, SellerPickup } from '../../runtime/records/handoff';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useRead } from '../../ui/page/useRead';
import { useSaid } from '../../ui/page/useSaid';
import { usePrivateCode } from '../codes/PrivateCode';
import { serverClock } from '../clock';
import { checkCode, type ReadCode } from '../codes/handoffCode';
import { type Act, type HandoffDesk, isShut, run } from '../desk';
import { pickupFreshnessReadFailure, pickupReadRecovery } from './freshness';

export type Collector = 'COURIER' | 'KARVO' | 'BUYER';

export type Pickup = {
  readonly portion: string;
  readonly role: Collector;
  /** The courier's assignment, the runner's task, or the way of a buyer who comes in person. */
  readonly collection: string;
  /** The business whose goods they are; without one the person collects them. */
  readonly business?: string;
  readonly context?: number;
};

/** What has to stay as it is while somebody chooses packages. */
const chosenOn = (view: SellerPickup | undefined): string => {
  const { binding_key, release_revision, cards, packages = [], money } = view ?? {};
  const people = [cards?.SELLER, cards?.RECIPIENT].flatMap(card => [card?.user_id, card?.portrait_revision]);
  const parcels = packages.flatMap(({ package_id, revision, state }) => [package_id, revision, state]);
  return identity(binding_key, release_revision, ...people, ...parcels, money?.ready, money?.amount, money?.currency);
};

/** Whether the server has said why nobody may see this pickup: an older view of it no longer counts. */
const isExplained = (failure: unknown): boolean =>
  pickupReadRecovery('en', errorCode(failure)) !== undefined || pickupFreshnessReadFailure(failure).length > 0;

/** A pickup as the person at the counter sees it, and what they do there. */
export function usePickup(desk: HandoffDesk, { portion, role, collection, business, context }: Pickup) {
  const { work, command } = desk;
  const key = identity(work.key, portion, role, collection, business, context);
  const scope = { ...(business && { business_id: business }), ...(context && { context_generation: context }) };
  const read = useRead(key, work, async api => {
    const began = monotonicNow();
    const view = await api.sellerPickup(portion, role, collection, scope);
    const isAsked = view.portion_id === portion && view.work_id === collection && view.recipient_role === role;
    ensure(isAsked && (!business || view.business_id === business), 'SELLER_PICKUP_SCOPE_INVALID');
    return { view, now: serverClock(view.server_as_of, began) };
  });
  const { view, now } = isExplained(read.failure) ? {} : (read.value ?? {});
  const { cards, money, visually_confirmed_by: seenBy } = view ?? {};
  const about = identity(portion, collection);
  const [reason, setReason, saying] = useSaid(work, identity('pickup', about), '');
  const [chosen, choose] = useKeyed<readonly string[]>(identity(key, chosenOn(view)), []);
  const shown = usePrivateCode(identity(key, command.busy), { answers: [money?.challenge, view?.challenge], now, onMissing: read.reload });

  const send = (action: string, facts: JsonObject = {}) => (api: TolvarAPI) =>
    api.sellerPickupAction(portion, role, collection, {
      ...scope,
      action,
      release_revision: view?.release_revision ?? null,
      binding_key: view?.binding_key ?? null,
      reason: reason.trim() || 'CURRENT_INDIVIDUAL_REGISTERED_PICKUP',
      ...facts,
    });
  const tell = (step: Act) => run(desk, saying(step));
  return {
    key,
    about,
    session: work,
    actor: work.actor,
    isSeller: business !== undefined,
    role,
    view,
    failure: read.failure,
    loading: read.loading,
    disabled: isShut(desk, read),
    /** The person gives the goods away; whoever collects them has to be the one they know. */
    isReleasing: cards?.SELLER?.user_id === work.actor,
    hasSeen: seenBy?.includes(work.actor) === true,
    reason,
    setReason,
    chosen,
    toggle: ({ package_id: id }: CounterPackage, isIn: boolean) => choose(latest => withOrWithout(latest, id, isIn)),
    press: (action: string, facts?: JsonObject) => void tell(send(action, facts)),
    verify: (action: string) => (code: ReadCode) => checkCode(tell, send(action, code)),
    /** Does something that says no reason. */
    act: (step: Act) => run(desk, step),
    shown,
    show: (purpose: string) => shown.show(api => api.sellerPickupShow(portion, role, collection, purpose, scope)),
    portrait: (party: 'SELLER' | 'RECIPIENT' | 'CASHIER') => (api: TolvarAPI) =>
      api.sellerPickupPortrait(portion, role, collection, party, scope),
  };
}

type PickupAtHand = ReturnType<typeof usePickup>;
/** The same once it is read. */
export type ReadPickup = PickupAtHand & { readonly view: SellerPickup };
