import { identity } from '../../base/ids';
import { as, listOf, number, record, text } from '../../base/schema';
import { nameIn } from '../../runtime/bindings';
import { familiesOf } from '../../runtime/families';
import type { FrameProps } from '../../ui/page/Frame';
import { hasWayOut } from '../../ui/page/PageNotices';
import { useArrival } from '../../ui/page/useArrival';
import { useRead } from '../../ui/page/useRead';
import type { Work } from '../../ui/page/Workplace';
import { quantityText } from '../../ui/words/units';
import type { Sale } from './useSale';

const Original = record({
  trading_point_id: text,
  lines: listOf(record({ offer_id: text, offer_revision: number, quantity: text })),
});

type Ways = Pick<FrameProps, 'error' | 'onReconcile' | 'onRetryOriginal'>;

/** The write of this person whose outcome isn't known, where it is a sale: what was in it, and the way out of it. */
export function useOpenSale(work: Work, { command, scope, place, products, lines, settled }: Sale) {
  const { business, businesses, language } = work;
  const { value: intent } = useRead(identity(scope, 'open'), work, command.pending && (api => api.pending()));
  const goTo = useArrival(work);

  const [found] = command.pending && intent ? familiesOf(intent) : [];
  const original = found?.name === 'sales' ? as(Original, intent?.body) : undefined;
  const there = original && { id: original.trading_point_id, business_id: String(found?.ids['business']) };
  const isHere = there?.business_id === business && there.id === place;
  const isKnown = businesses.value?.some(({ id }) => id === there?.business_id);

  const seen = [...lines.map(({ product }) => product), ...(products.value ?? [])];
  const goods = (original?.lines ?? []).map(({ offer_id, offer_revision, quantity }) => {
    const product = seen.find(({ id, revision }) => id === offer_id && revision === offer_revision);
    return `${product ? nameIn(product, language) : '—'} · ${quantityText(quantity, product?.unit ?? '', language)}`.trim();
  });
  const check = isHere ? () => void command.settle(settled) : undefined;
  const goThere = there && !isHere && isKnown ? () => goTo(there) : undefined;
  const ways: Ways = check
    ? {
        // That the answer is missing is what the page is about.
        error: hasWayOut(command.failure) ? command.failure : undefined,
        onReconcile: undefined,
        onRetryOriginal: () => void command.retry(settled),
      }
    : goThere
      ? { onReconcile: undefined, onRetryOriginal: undefined }
      : {};
  return { goods, check, goThere, ways };
}
