import { identity } from '../../base/ids';
import type { BasketLine } from '../../runtime/records/baskets';
import { ownTitle, type PublicOffer } from '../../runtime/records/offers';
import { useUnfinished } from '../../ui/page/useUnfinished';
import type { BuyerDesk } from '../desk';
import { validCartQuantity } from '../facts';

/** Goods that could take the place of those turned down, and what is typed about them. */
export type Replacement = {
  readonly offer: PublicOffer;
  readonly quantity: string;
  readonly work: string;
  /** Its terms are on the screen. */
  readonly isOpen: boolean;
};

/** What somebody looks for in place of the goods of a case. */
type Search = { readonly of?: string; readonly found?: Replacement | undefined };
const nothing: Search = {};

/** By the name that its seller gave it, if it has one. */
function called(offer: PublicOffer): PublicOffer {
  const own = ownTitle(offer.listing?.title, offer);
  return own ? { ...offer, name: own, names: null } : offer;
}

/** As much as was ordered, or else the least that is sold. */
function firstQuantity(offer: PublicOffer, { snapshot, quantity }: BasketLine): string {
  const isSame = snapshot.unit === offer.unit && validCartQuantity(offer, quantity.requested_quantity);
  return isSame ? quantity.requested_quantity : (offer.quantity_rules?.minimum ?? '1');
}

/** What a buyer has found for one of the cases of an order. Each begins anew. */
export function useReplacement({ present }: Pick<BuyerDesk, 'present'>, order: string | undefined) {
  const [search, set] = useUnfinished(present, identity('replacement', order), nothing);
  return {
    caseId: search.of,
    found: search.found,
    lookFor: (caseId: string) => set({ of: caseId }),
    find: (offer: PublicOffer, line: BasketLine) =>
      set(latest => ({ ...latest, found: { offer: called(offer), quantity: firstQuantity(offer, line), work: '', isOpen: true } })),
    change: (change: Partial<Replacement>) => set(latest => (latest?.found ? { ...latest, found: { ...latest.found, ...change } } : latest)),
    end: () => set(nothing),
  };
}
