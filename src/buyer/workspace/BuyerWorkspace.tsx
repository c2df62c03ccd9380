/*
 * Keeps what the tabs of a buyer share and hands it to the open one as a `desk`.
 * `CommerceWorkspace` is given the side `buyer` and a first stop; `Desks` reads the basket, the
 * person and the order as far as the current tab's row in `buyerTabs` lists them, and passes its
 * children a function that makes a desk for a stop. `OpenTab` renders the content belonging to
 * that desk's tab. An opened order is remembered in the runtime, from where `useLastOrder`
 * restores it.
 */
import { createElement, type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { identity } from '../../base/ids';
import { ensure } from '../../base/failure';
import type { Basket } from '../../runtime/records/baskets';
import { refusalStatus } from '../../runtime/failure';
import { useOwner } from '../../ui/hooks/useOwner';
import { CommerceWorkspace, type Side, type Stop, type Way } from '../../ui/page/CommerceWorkspace';
import { usePresence } from '../../ui/page/Presence';
import { useCommand, useRecorded } from '../../ui/page/useCommand';
import { useRead } from '../../ui/page/useRead';
import { type BuyerDesk, type BuyerHost, type BuyerTabProps, type BuyerView, useBuyerView, useLeft, useMarket, useOrder } from '../desk';
import { BuyerTabPage } from './Page';
import { buyerTabs, onward } from './tabs';

/** Whoever comes to their home, and does nothing there yet, is led to the order that they opened last, as long as there is one. */
function useLastOrder(way: Way, { city }: BuyerView, actor: string, isNew: boolean, failure: unknown) {
  const { runtime } = useOwner();
  const [resumed, resume] = useState<string>();
  // Runs when the stored order has been found, and looks at the tab and city of that moment:
  // whoever has moved on or chosen a city meanwhile stays where they are.
  const open = useEffectEvent((id: string) => {
    if (way.here.tab !== 'markets' || city) return;
    resume(id);
    way.lead('order', id);
  });
  const hasOrders = Boolean(buyerTabs['order']);
  useEffect(() => {
    if (!actor || !isNew || !hasOrders) return;
    runtime.restore('BUYER').then(last => typeof last?.['id'] === 'string' && open(last['id']), () => undefined);
  }, [runtime, actor, isNew, hasOrders]);
  // Only the order resumed here counts, so another one that is refused stays on its page with its
  // failure. Without a status the 0 matches neither code.
  const isGone = resumed !== undefined && way.here.about === resumed && [403, 404].includes(refusalStatus(failure) ?? 0);
  const leave = useEffectEvent(() => way.follow('markets'));
  useEffect(() => {
    if (isGone) leave();
  }, [isGone]);
}

type DesksProps = { way: Way; host: BuyerHost; children: (deskAt: (stop: Stop) => BuyerDesk) => ReactNode };

function Desks({ way, host, children }: DesksProps) {
  const { here, follow, leave } = way;
  const { runtime } = useOwner();
  const present = usePresence();
  const { key, actor } = present;
  const { signIn, left } = useLeft(host.initialBuyerView);
  const { view, look } = useBuyerView(actor, left, host.initialShoppingCountry);
  const command = useCommand(identity(key, here.tab, here.about), present, present.refresh);
  const { reads, place } = buyerTabs[here.tab]!;
  const market = useMarket(present, view.country, view.city?.id, place !== 'basket' && place !== 'orders');

  const own = here.tab === 'basket' ? here.about : undefined;
  // On the basket tab an id picks that one basket; otherwise `api.basket()` is asked. Without an
  // actor, or on a tab that doesn't list the basket, no reader is handed over.
  const basket = useRead<Basket | undefined>(
    identity(key, own),
    present,
    actor && reads.includes('basket') && (api => (own ? api.basketById(own) : api.basket())),
  );
  const person = useRead(identity(key, 'person'), present, actor && reads.includes('person') && (async api => {
    const answer = await api.personOnboarding();
    ensure(answer.actor_user_id === actor, 'BUYER_PROFILE_ACTOR_SCOPE_INVALID');
    return answer;
  }));
  const order = useOrder(present, reads.includes('order') ? here.about : undefined);
  useLastOrder(way, view, actor, !left, order.failure);

  const { onShoppingPresentationChange: tell } = host;
  useEffect(() => tell?.(true), [tell]);

  const openOrder = (id: string) => {
    leave(() => {
      look({ details: false });
      follow('order', id);
    });
    // Stands outside the callback of `leave`, so storing starts at once. If it fails, the order
    // opens all the same.
    runtime.remember({ id, context: 'BUYER' }).catch(() => undefined);
  };
  // The answer to a confirmation was lost: its order is there all the same.
  useRecorded((result, { path }) => {
    // `Object` turns a null answer into an empty object, so that taking `id` from it can't throw.
    // `/baskets/7/confirm` answered with the id `o1` opens `o1`.
    const { id } = Object(result) as { readonly id?: unknown };
    if (path.endsWith('/confirm') && path.startsWith('/baskets/') && typeof id === 'string') openOrder(id);
  });

  const { onBuyerProfile } = host;
  const desk: Omit<BuyerDesk, 'tab' | 'about'> = {
    ...way,
    present,
    host,
    command,
    disabled: command.busy || command.pending || !present.active || !actor,
    market,
    view,
    look,
    basket,
    person,
    order,
    has: tab => Object.hasOwn(buyerTabs, tab),
    openOrder,
    // Each call begins with an empty query: `{ kind: 'STORE' }` becomes `{ query: '', kind:
    // 'STORE' }`.
    openPlaces(wanted) {
      leave(() => {
        look({ places: { query: '', ...wanted } });
        follow(view.city ? 'commerce' : 'markets');
      });
    },
    openProfile:
      onBuyerProfile && (at => leave(() => onBuyerProfile({ ...view, signIn, tab: here.tab, orderID: here.about ?? null }, at))),
    Page: BuyerTabPage,
  };
  return children(stop => ({ ...desk, tab: stop.tab, about: stop.about }));
}

/**
 * With another actor or another `about` the key changes, and the content starts afresh without the
 * local state of the former.
 */
const OpenTab = ({ desk }: BuyerTabProps) =>
  createElement(buyerTabs[desk.tab]!.Content, { key: identity(desk.present.actor, desk.about), desk });

const buyer: Side<BuyerDesk, BuyerHost> = { onward, Desks, Tab: OpenTab };

/** What somebody does in the marketplace who buys there. */
export function BuyerWorkspace(host: BuyerHost) {
  const { tab = 'markets', orderID } = useLeft(host.initialBuyerView).left ?? {};
  return <CommerceWorkspace side={buyer} host={host} start={onward([], { tab, about: orderID ?? undefined })} exit={host.exit} />;
}
