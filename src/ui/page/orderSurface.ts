import { createContext, use, useEffectEvent, useLayoutEffect, useMemo, useState } from 'react';
import { identity as identityOf } from '../../base/ids';
import { isForeground } from '../../platform/foreground';
import { useForeground } from '../hooks/useForeground';

/** A heading and a main action that a piece of a page has lodged with the page. */
export type OrderSurfacePresentation = {
  /** The surface's identity when it was lodged. */
  readonly identity: string;
  readonly owner: string;
  readonly title?: string;
  readonly action?: { readonly title: string; readonly disabled: boolean; readonly secondary: boolean; readonly onPress: () => void };
};

/** A page that shows the heading and the main action of what stands deep inside it. */
type OrderSurface = {
  readonly identity: string;
  /** The owners whose presentations it takes. */
  readonly allowed: readonly string[];
  readonly enabled: boolean;
  readonly epoch: number;
  /** Lodges a presentation in place of the last one; gives the operation that withdraws it. */
  register(presentation: OrderSurfacePresentation): () => void;
  /** Whether it is still the same page, in front of the person. */
  isLive(identity: string, epoch: number): boolean;
};

export const BuyerOrderSurfaceContext = createContext<OrderSurface | undefined>(undefined);

type Lodged = { epoch: number; presentation: OrderSurfacePresentation };
type Lodge = (next: Lodged | undefined | ((latest: Lodged | undefined) => Lodged | undefined)) => void;

/** Makes a page's surfaces, one after another: whatever changes what the page is, or leaves it, ends the last one. */
function surfaces(lodge: Lodge) {
  let epochs = 0;
  let shown: number | undefined;
  return {
    show(epoch: number) {
      shown = epoch;
      return () => void (shown = undefined);
    },
    make(identity: string, allowed: readonly string[], enabled: boolean, inFront: boolean): OrderSurface {
      const epoch = epochs++;
      const isShown = () => enabled && inFront && shown === epoch && isForeground();
      return {
        identity,
        allowed,
        enabled,
        epoch,
        register(presentation) {
          lodge({ epoch, presentation });
          return () => lodge(latest => (latest?.presentation === presentation ? undefined : latest));
        },
        isLive: (of, at) => of === identity && at === epoch && isShown(),
      };
    },
  };
}

export function useBuyerOrderSurface(identity: string, allowed: readonly string[], enabled: boolean) {
  const inFront = useForeground();
  const [lodged, lodge] = useState<Lodged>();
  const [page] = useState(() => surfaces(lodge));
  const owners = JSON.stringify(allowed);
  const surface = useMemo(
    () => page.make(identity, JSON.parse(owners), enabled, inFront),
    [page, identity, owners, enabled, inFront],
  );
  useLayoutEffect(() => page.show(surface.epoch), [page, surface]);

  const current = enabled && inFront && lodged?.epoch === surface.epoch ? lodged.presentation : undefined;
  const presentation = current && surface.allowed.includes(current.owner) ? current : undefined;
  return { context: surface, presentation };
}

type Action = { title: string; disabled: boolean; secondary?: boolean | undefined; onPress: () => void; /** What the press decides on. */ intent?: string };

/**
 * Lodges a heading and an action with the page around, and tells whether the page takes them: then the caller draws no
 * button of its own. A press reaches only the piece that lodged it, for what it stood for then.
 */
export function useBuyerOrderPresentation(owner: string, title?: string, action?: Action): boolean {
  const surface = use(BuyerOrderSurfaceContext);
  const host = surface?.enabled && surface.allowed.includes(owner) ? surface : undefined;
  const purpose = identityOf(owner, title, action?.title, action?.intent, action !== undefined);

  const press = useEffectEvent((lodgedFor: string) => {
    if (action && !action.disabled && lodgedFor === purpose) action.onPress();
  });
  const actionTitle = action?.title;
  const disabled = action?.disabled ?? false;
  const secondary = action?.secondary ?? false;
  useLayoutEffect(() => {
    if (!host) return undefined;
    const { identity, epoch } = host;
    let standing = true;
    const onPress = () => {
      if (standing && host.isLive(identity, epoch)) press(purpose);
    };
    const lodgedAction = actionTitle === undefined ? undefined : { title: actionTitle, disabled, secondary, onPress };
    const withdraw = host.register({ identity, owner, title, action: lodgedAction });
    return () => {
      standing = false;
      withdraw();
    };
  }, [host, owner, title, actionTitle, disabled, secondary, purpose]);
  return host !== undefined;
}
