import { useEffect, useEffectEvent } from 'react';
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { as } from '../../base/schema';
import { randomUuid } from '../../platform/crypto';
import type { TolvarAPI } from '../../runtime/api';
import { aboutAsked } from '../../runtime/asked';
import { refusalStatus } from '../../runtime/failure';
import { onNewestVersion } from '../../runtime/newestVersion';
import { type SalePreview, type SaleProduct, SaleReceipt } from '../../runtime/records/sales';
import type { ScanRow } from '../../runtime/records/scans';
import { subjectPoint } from '../../runtime/rights';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useOwner } from '../../ui/hooks/useOwner';
import { useChecked } from '../../ui/page/useChecked';
import { useCommand, useRecorded } from '../../ui/page/useCommand';
import { useDraft } from '../../ui/page/useDraft';
import { type Ending, sendBegun, type Whose } from '../../ui/page/useUnfinished';
import type { Work } from '../../ui/page/Workplace';

const mostLines = 100;

type BasketLine = {
  readonly product: SaleProduct;
  readonly line: {
    readonly offer_id: string;
    readonly offer_revision: number;
    readonly quantity: string;
    readonly discount_amount: string;
    readonly stock_basis: 'TRACKED' | 'NOT_TRACKED';
    readonly source_location_id?: string;
    readonly lot_id?: string | null;
  };
  /** The scan that it comes from. */
  readonly scan?: ScanRow | undefined;
};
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
export function useSale(work: Work, scannedFor: Ending, onSold: () => void) {
  const { unfinished } = useOwner();
  const { actor, business, context, can } = work;
  const point = work.point ?? work.points.value?.[0];
  const place = point ? subjectPoint(point) : work.pointId;
  const scope = identity(work.key, place);
  const command = useCommand(scope, work, work.refresh);

  const draft = useBasket(work, place);
  // Whoever leaves after the last press and comes back finds an empty basket: the stored write knows whether this one is sold.
  const { id, lines, payment } = draft.sent && command.pending && !command.busy ? empty : draft.values;
  const [receipt, keep] = useKeyed<SaleReceipt | undefined>(scope, undefined);

  const sale =
    place && lines.length > 0
      ? {
          reason: 'EXPLICIT_CASHIER_RECORDED_SALE',
          sale_id: id,
          trading_point_id: place,
          source: 'EXTERNAL_OFFLINE_CHANNEL',
          payment_method: payment.method,
          received_amount: payment.received.trim() || '0',
          lines: lines.map(({ line }) => line),
        }
      : undefined;
  /** Others sell too: that alone changes nothing in this sale. */
  const onNewest = <Answer>(api: TolvarAPI, ask: (expected_version: number) => Promise<Answer>) => {
    ensure(context, 'TOLVAR_CONTEXT_INACTIVE');
    return onNewestVersion(api, context, ask);
  };
  /** Takes the goods in the basket as they are now: they are found by their names. */
  const renew = async (api: TolvarAPI): Promise<readonly BasketLine[]> => {
    const found = await Promise.all(lines.map(({ product }) => api.saleProducts(business, { trading_point_id: place, limit: 30, q: product.name })));
    const products = found.flatMap(({ items }) => items);
    const now = lines.map(held => ({ ...held, product: products.find(({ id }) => id === held.product.id) ?? held.product }));
    draft.change({ lines: now });
    return now;
  };
  const [looks, look] = useKeyed(scope, 0);
  /** What the buyer was told that it comes to, until it is known with what they have given. */
  const [told, tell] = useKeyed<SalePreview | undefined>(scope, undefined);
  // Goods that have changed since they came into the basket are looked at as they are now. Once the buyer was told what
  // they cost, the server refuses them at another price, and the cashier has to look anew.
  const check = useChecked(scope, command, sale, async (api, asked) => {
    const see = (goods: readonly BasketLine[]) =>
      onNewest(api, async expected_version => {
        const sent = { expected_version, ...asked, lines: goods.map(({ product, line }) => ({ ...line, offer_revision: product.revision })) };
        return { sent, preview: await api.salePreview(business, sent) };
      });
    return see(lines).catch(async (failure: unknown) => {
      if (told || refusalStatus(failure) !== 409) throw failure;
      return see(await renew(api));
    });
  });
  const askAgain = useEffectEvent(async () => {
    await check.ask();
    tell(undefined);
  });
  useEffect(() => {
    if (told) void askAgain();
  }, [told]);

  const preview = check.current?.answer.preview ?? told;

  const change = (next: Partial<Basket>) => {
    check.forget();
    draft.change(next);
  };
  /** Whatever its answer says: once it is recorded, the same goods aren't sold a second time. */
  const close = () => {
    draft.reset();
    change({ payment: { ...payment, received: '0' } });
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
    allowed: context !== undefined && place !== undefined && can('sales_record'),
    point,
    place,
    lines,
    isFull: lines.length >= mostLines,
    payment,
    pay: (fields: Partial<typeof payment>) =>
      change({ payment: { ...payment, ...fields, ...(fields.method === 'CREDIT' && { received: '0' }) } }),
    /** The buyer has given all that the goods cost. */
    payAll(received: string) {
      draft.change({ payment: { ...payment, received } });
      tell(preview);
    },
    preview,
    receipt,
    add: (line: BasketLine) => change({ id: lines.length ? id : randomUuid(), lines: [...lines, line] }),
    remove: (index: number) => change({ lines: lines.toSpliced(index, 1) }),
    /** How often the cashier has looked: each time from the top of the page. */
    looks,
    review() {
      look(looks + 1);
      void check.ask();
    },
    /** Back to the goods, with the basket as it is. */
    goOn: check.forget,
    async confirm() {
      if (!check.current) return;
      const { sent, preview: seen } = check.current.answer;
      const done = await command.run(async api => {
        const recorded = await draft.sending(() =>
          sendBegun(unfinished, actor, [scannedFor], () =>
            onNewest(api, expected_version => api.saleRecord(business, { ...sent, expected_version, preview_hash: seen.preview_hash })),
          ),
        );
        close();
        const mine = aboutAsked(recorded, { business_id: business, sale_id: sent.sale_id });
        aboutAsked(mine.sale, { trading_point_id: place });
        return mine;
      }, keep);
      if (done) return;
      check.forget();
      work.refresh();
    },
    begin: () => keep(undefined),
  };
}

export type Sale = ReturnType<typeof useSale>;
