import { useEffect, useEffectEvent, useState } from 'react';
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { as } from '../../base/schema';
import { serial } from '../../base/serial';
import { randomUuid } from '../../platform/crypto';
import type { TolvarAPI } from '../../runtime/api';
import { aboutAsked } from '../../runtime/asked';
import { refusalDetail } from '../../runtime/failure';
import { onNewestVersion } from '../../runtime/newestVersion';
import { type SalePreview, type SaleProduct, SaleReceipt } from '../../runtime/records/sales';
import type { ScanRow } from '../../runtime/records/scans';
import { subjectPoint } from '../../runtime/rights';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useOwner } from '../../ui/hooks/useOwner';
import { useChecked } from '../../ui/page/useChecked';
import { useCommand, useRecorded } from '../../ui/page/useCommand';
import { useCursorPages, usePages } from '../../ui/page/usePages';
import { useDraft } from '../../ui/page/useDraft';
import { type Ending, sendBegun, useUnfinished, type Whose } from '../../ui/page/useUnfinished';
import type { Work } from '../../ui/page/Workplace';

const mostLines = 100;
const pageSize = 30;

type Line = {
  readonly offer_id: string;
  readonly offer_revision: number;
  readonly quantity: string;
  readonly discount_amount: string;
  readonly stock_basis: 'TRACKED' | 'NOT_TRACKED';
  readonly source_location_id?: string;
  readonly lot_id?: string | null;
};
type BasketLine = {
  readonly product: SaleProduct;
  readonly line: Line;
  /** The scan that it comes from. */
  readonly scan?: ScanRow | undefined;
};
/** Goods that aren't in the basket yet, with what was typed about them. */
type InHand = { readonly product: SaleProduct; readonly typed?: { readonly quantity?: string; readonly discount?: string } };
type Basket = {
  /** The sale that it becomes. */
  readonly id: string;
  readonly lines: readonly BasketLine[];
  readonly payment: { readonly method: string; readonly received: string };
};

const empty: Basket = { id: '', lines: [], payment: { method: 'CASH', received: '0' } };

/** What somebody is selling at a point. */
export const useBasket = (whose: Whose, place: string | undefined) => useDraft(whose, identity('basket', place), empty);

/** A sale at the counter: what is in it, what it comes to, and what was recorded. What was scanned for it ends with it. */
export function useSale(work: Work, scanned: readonly ScanRow[], scannedFor: Ending, onSold: () => void) {
  const { unfinished } = useOwner();
  const { actor, business, context, can } = work;
  const point = work.point ?? work.points.value?.[0];
  const place = point ? subjectPoint(point) : work.pointId;
  const scope = identity(work.key, place);
  const command = useCommand(scope, work, work.refresh);
  const allowed = context !== undefined && place !== undefined && can('sales_record');

  const draft = useBasket(work, place);
  const confirmed = draft.sent;
  // Whoever leaves after the last press and comes back finds an empty basket: the stored write knows whether this one is sold.
  const basket = confirmed && command.pending && !command.busy ? empty : draft.values;
  const { payment } = basket;
  /** What was scanned and isn't in the basket yet. */
  const scans = scanned.filter(row => !basket.lines.some(({ scan: taken }) => identity(taken) === identity(row)));
  const [wanted, chooseScan] = useKeyed(identity(scope, scanned), scanned[0]);
  const scan = wanted && (scans.includes(wanted) ? wanted : scans[0]);
  const products = useCursorPages(
    identity(scope, scan),
    work,
    allowed &&
      (async (api, page) => {
        const asked = { ...page, limit: pageSize, trading_point_id: place, ...(scan?.sku_id && { sku_id: scan.sku_id }) };
        return aboutAsked(await api.saleProducts(business, asked), { actor_user_id: actor, business_id: business, trading_point_id: place });
      }),
    { q: '' },
  );
  const [inHand, take] = useUnfinished<InHand | undefined>(work, identity('in hand', place, scan), undefined);
  const newest = (seen: SaleProduct, read = products.value) => read?.find(({ id, revision }) => id === seen.id && revision >= seen.revision) ?? seen;
  const product = inHand && newest(inHand.product);
  const sources = usePages(
    identity(scope, product?.id),
    work,
    product &&
      (async (api, page) => {
        const answer = await api.saleSources(business, { ...page, offer_id: product.id });
        const { items, ...rest } = aboutAsked(answer, { business_id: business, offer_id: product.id, trading_point_id: place });
        return { ...rest, items: items.map(each => ({ ...each, id: identity(each.source_location_id, each.lot_id) })) };
      }),
    { limit: pageSize },
  );
  const basis = sources.answer?.stock_basis;
  const isOnly = sources.value?.length === 1 && !sources.previous && !sources.next;
  const source = sources.chosen[0] ?? (isOnly ? sources.value[0] : undefined);

  const typed = { quantity: scan && scan.unit === product?.unit ? scan.quantity : '1', discount: '0', ...inHand?.typed };
  // What has a new price since it came into the basket is sold at that one.
  const linesNow = (read?: readonly SaleProduct[]) =>
    basket.lines.map((held): BasketLine => {
      const product = newest(held.product, read);
      return { ...held, product, line: { ...held.line, offer_revision: product.revision } };
    });
  const lines = linesNow();
  const [receipt, keep] = useKeyed<SaleReceipt | undefined>(scope, undefined);

  const body =
    context && place && lines.length > 0
      ? {
          expected_version: context.version,
          reason: 'EXPLICIT_CASHIER_RECORDED_SALE',
          sale_id: basket.id,
          trading_point_id: place,
          source: 'EXTERNAL_OFFLINE_CHANNEL',
          payment_method: payment.method,
          received_amount: payment.received.trim() || '0',
          lines: lines.map(({ line }) => line),
        }
      : undefined;
  /** Goods that have changed needn't be on the page on view: they are read by their names. */
  const renew = async (api: TolvarAPI) => {
    const search = { trading_point_id: place, limit: pageSize };
    const read = await Promise.all(basket.lines.map(({ product }) => api.saleProducts(business, { ...search, q: product.name })));
    const renewed = linesNow(read.flatMap(({ items }) => items));
    draft.change({ lines: renewed });
    return renewed.map(({ line }) => line);
  };
  const [reviewing, review] = useKeyed(scope, false);
  const [looks, look] = useKeyed(scope, 0);
  /** What the buyer hears that it comes to, since the cashier has looked. */
  const [told, tell] = useKeyed<SalePreview | undefined>(identity(scope, looks), undefined);
  const check = useChecked(scope, command, body, async (api, sale) => {
    const answer = await api.salePreview(business, sale).catch(async (failure: unknown) => {
      if (refusalDetail(failure) !== 'tolvar_revision_conflict') throw failure;
      return api.salePreview(business, { ...sale, lines: await renew(api) });
    });
    ensure(!told || identity(told.lines) === identity(answer.lines), 'TOLVAR_REVISION_CHANGED');
    return answer;
  });

  // While the cashier looks at what it comes to, a change elsewhere in the business has it checked again by itself. What
  // comes to something else by then has to be looked at anew: the buyer was told the earlier price.
  const looked = reviewing ? JSON.stringify(body) : undefined;
  const [inTurn] = useState(serial);
  const isLookedAt = useEffectEvent((text: string) => text === looked);
  const follow = useEffectEvent(async (text: string) => {
    const isThere = !isLookedAt(text) || check.current || (await check.ask(tell));
    if (!isThere && isLookedAt(text)) review(false);
  });
  useEffect(() => {
    if (looked) void inTurn(() => follow(looked));
  }, [looked, inTurn]);
  const change = (next: Partial<Basket>) => {
    review(false);
    draft.change(next);
  };

  const isAbout = (answer: SaleReceipt | undefined, sale?: string): SaleReceipt => {
    const mine = aboutAsked(answer, { business_id: business, ...(sale && { sale_id: sale }) });
    aboutAsked(mine.sale, { trading_point_id: place });
    return mine;
  };
  /** Whatever its answer says: once it is recorded, the same goods aren't sold a second time. */
  const close = () => {
    draft.reset();
    change({ payment: { ...payment, received: '0' } });
    check.forget();
    onSold();
  };

  useRecorded((result, { path, body: sent }) => {
    if (path !== `/businesses/${business}/sales` || Object(sent).trading_point_id !== place) return;
    close();
    keep(as(SaleReceipt, result));
  });

  return {
    scope,
    command,
    allowed,
    point,
    place,
    scans,
    scan,
    chooseScan,
    products,
    product,
    sources,
    source,
    basis,
    typed,
    /** Takes goods in hand, or puts them back. */
    take: (product?: SaleProduct) => take(product && { product }),
    type: (fields: InHand['typed']) => take(latest => latest && { ...latest, typed: { ...latest.typed, ...fields } }),
    lines,
    payment,
    pay: (fields: Partial<typeof payment>) =>
      change({ payment: { ...payment, ...fields, ...(fields.method === 'CREDIT' && { received: '0' }) } }),
    /** The buyer has given all that the goods cost. */
    payAll: (received: string) => draft.change({ payment: { ...payment, received } }),
    preview: check.current?.answer,
    receipt,
    mayAdd:
      basis !== undefined &&
      typed.quantity.trim() !== '' &&
      basket.lines.length < mostLines &&
      (basis === 'NOT_TRACKED' || source !== undefined),
    add() {
      if (!product || !basis) return;
      const from = basis === 'TRACKED' && source ? { source_location_id: source.source_location_id, lot_id: source.lot_id ?? null } : {};
      const line: Line = {
        offer_id: product.id,
        offer_revision: product.revision,
        quantity: typed.quantity,
        discount_amount: (can('sales_discount') && typed.discount.trim()) || '0',
        stock_basis: basis,
        ...from,
      };
      change({ id: basket.id || randomUuid(), lines: [...basket.lines, { product, line, scan }] });
      take(undefined);
    },
    remove: (index: number) => change({ lines: basket.lines.toSpliced(index, 1) }),
    /** How often the cashier has looked: each time from the top of the page. */
    looks,
    review() {
      check.forget();
      look(looks + 1);
      review(true);
    },
    /** Back to the goods, with the basket as it is. */
    goOn: () => {
      review(false);
      check.forget();
    },
    async confirm() {
      const checked = check.current;
      if (!checked) return;
      const { sent, answer } = checked;
      const done = await command.run(async api => {
        // Others sell too. The hash says whether it still comes to the same.
        const recorded = await draft.sending(() =>
          sendBegun(unfinished, actor, [scannedFor], () =>
            onNewestVersion(api, { business_id: business, version: sent.expected_version }, expected_version =>
              api.saleRecord(business, { ...sent, expected_version, preview_hash: answer.preview_hash }),
            ),
          ),
        );
        close();
        return isAbout(recorded, sent.sale_id);
      }, keep);
      if (done) return;
      review(false);
      check.forget();
      work.refresh();
    },
    begin: () => keep(undefined),
  };
}

export type Sale = ReturnType<typeof useSale>;
