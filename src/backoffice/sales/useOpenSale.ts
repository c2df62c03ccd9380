/*
 * Reads the open command back as a sale, if its first family is `sales`, and offers at most one
 * way on: settling or retrying it at its own point, or going to that point. Goods are named from
 * the basket confirmed there, or else from the products on view.
 */
import { as, listOf, maybe, record, text } from '../../base/schema';
import { nameIn } from '../../runtime/answers';
import { familiesOf } from '../../runtime/families';
import { mayRetry } from '../../ui/page/PageNotices';
import { useArrival } from '../../ui/page/useArrival';
import type { Work } from '../../ui/page/Workplace';
import { quantityText } from '../../ui/words/units';
import type { Goods } from './useGoods';
import { type Sale, useBasket } from './useSale';

const Original = record({
  sale_id: maybe(text),
  trading_point_id: text,
  lines: listOf(record({ offer_id: text, quantity: text })),
});

/** The write of this person whose outcome isn't known, where it is a sale: what was in it, and the way out of it. */
export function useOpenSale(work: Work, { command, place }: Sale, { products }: Goods) {
  const { actor, business, businesses, language } = work;
  const goTo = useArrival(work);

  const [found] = command.open ? familiesOf(command.open) : [];
  const original = found?.name === 'sales' ? as(Original, command.open?.body) : undefined;
  const there = original && { id: original.trading_point_id, business_id: String(found?.ids['business']) };
  const isHere = there?.business_id === business && there.id === place;
  const isKnown = businesses.value?.some(({ id }) => id === there?.business_id);

  // Its goods as they were confirmed, wherever that was.
  const { sent: confirmed } = useBasket({ actor, business: there?.business_id ?? business }, there?.id);
  // A confirmed basket with another sale id says nothing about this sale, so the product list is
  // searched instead.
  const sold = confirmed?.id === original?.sale_id ? confirmed?.lines.map(({ product }) => product) : undefined;
  // Goods are listed only while the command is lost. One that can't be found shows as a dash with
  // its quantity and no unit.
  const goods = ((command.isLost && original?.lines) || []).map(({ offer_id, quantity }) => {
    const product = (sold ?? products.value)?.find(({ id }) => id === offer_id);
    return `${product ? nameIn(product, language) : '—'} · ${quantityText(quantity, product?.unit ?? '', language)}`.trim();
  });
  /** The server never got it. */
  const isNowhere = mayRetry(command.failure);
  // At another point `settle` is undefined, and `goThere` exists only if that business is among
  // the loaded ones. With neither condition met, there is no way on from here.
  return {
    isSale: original !== undefined,
    goods,
    isNowhere,
    settle: isHere ? () => void (isNowhere ? command.retry() : command.settle()) : undefined,
    goThere: there && !isHere && isKnown ? () => goTo(there) : undefined,
  };
}
