import { useEffect, useEffectEvent, useState } from 'react';
import { identity } from '../../base/ids';
import type { ScanRow } from '../../runtime/records/scans';
import { BusinessDetails } from '../../ui/business/BusinessDetails';
import { BusinessEmptyState, BusinessTotal } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { useOwner } from '../../ui/hooks/useOwner';
import { b } from '../../ui/look/business';
import { BusinessAdvanced, BusinessFrame, BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import type { Scanned, ScreenProps } from '../../ui/page/place';
import { SyncNotice } from '../../ui/page/SyncNotice';
import { useUnfinished } from '../../ui/page/useUnfinished';
import { useWorkplace, type Work } from '../../ui/page/Workplace';
import { WorkplaceChoice } from '../../ui/page/WorkplaceChoice';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { buyerAmount } from '../../ui/words/money';
import { businessRefinementText } from '../../ui/words/refinementText';
import { Basket, Payment } from './Basket';
import { GoodsChoice } from './GoodsChoice';
import { SaleUnknown } from './SaleStatus';
import { salePresentationText } from './texts';
import { useGoods } from './useGoods';
import { useOpenSale } from './useOpenSale';
import { useSale } from './useSale';

const nothing: readonly ScanRow[] = [];

/** The one thing to do about a sale of which nobody knows whether it was recorded. */
function wayOut({ goThere, settle, isNowhere }: ReturnType<typeof useOpenSale>, { t, language }: Work, disabled: boolean) {
  if (goThere) return <Button title={t('sale.openOriginal')} disabled={disabled} onPress={goThere} />;
  if (!settle) return undefined;
  return (
    <BusinessPrimaryAction title={isNowhere ? undefined : salePresentationText(language, 'check')}>
      <Button title={t(isNowhere ? 'sale.retryOriginal' : 'sale.readback')} disabled={disabled} onPress={settle} />
    </BusinessPrimaryAction>
  );
}

/** Sells at the counter: goods into the basket, one look at what they come to, and the sale is recorded. */
export function QuickSaleCenter({ place, back }: ScreenProps) {
  const work = useWorkplace();
  const { t, language, business, context } = work;
  const { scans } = useOwner();
  // The basket outlives this page, and so does what was scanned for it.
  const [kept, hold, scannedFor] = useUnfinished<Scanned | undefined>(work, 'scanned', undefined);
  const [brought, bring] = useState(place.scanned);
  const isHere = brought?.binding.business === business;
  const scanned = isHere ? brought : kept;
  const keep = useEffectEvent(() => hold(brought));
  useEffect(() => {
    if (isHere) keep();
  }, [isHere]);
  const sale = useSale(work, scannedFor, () => {
    // The next buyer begins with an empty list.
    if (scanned) scans.write(scanned.binding, []).catch(() => undefined);
    bring(undefined);
  });
  const goods = useGoods(work, sale, scanned?.rows ?? nothing);
  const open = useOpenSale(work, sale, goods);
  const { command, allowed, receipt, preview, point, scope } = sale;
  const { product } = goods;
  const way = wayOut(open, work, command.busy);
  const disabled = command.busy || command.pending;
  const composing = allowed && !open.isSale && !receipt;
  const isFilled = !product && sale.lines.length > 0;

  const title = receipt || open.isSale ? 'resultTitle' : preview ? 'reviewTitle' : undefined;
  const where = [point?.market_name, point?.label ?? context?.name].filter(Boolean).join(' · ');
  const frame = work.frame(command, goods.products, goods.sources);
  return (
    <BusinessFrame
      {...frame}
      lost={way}
      onRetryOriginal={way ? undefined : frame.onRetryOriginal}
      title={title ? salePresentationText(language, title) : t('sale.title')}
      summary={where}
      pageKey={identity(scope, receipt?.sale_id, product?.id, sale.looks)}
      back={composing && preview ? sale.goOn : back}
    >
      <SyncNotice state={work.sync} />
      {context && !work.can('sales_record') && <Notice tone="problem" text={t('tolvar.denied')} />}
      {work.points.value?.length === 0 && (
        <BusinessEmptyState icon="store" title={businessRefinementText(language, 'noPoint')} detail={businessRefinementText(language, 'noPointHelp')} />
      )}

      {open.goods.length > 0 && <SaleUnknown goods={open.goods} />}

      {receipt && !command.pending && (
        <Card title={t('sale.receipt')}>
          <ZunaText selectable style={b.label}>
            {receipt.sale_id}
          </ZunaText>
          <BusinessTotal title={t('sale.total')} amount={buyerAmount(receipt.sale.net_amount, receipt.sale.currency_code, language)} />
          <Notice text={t('sale.boundary')} />
          <BusinessPrimaryAction>
            <Button title={t('sale.newSale')} disabled={disabled} onPress={sale.begin} />
          </BusinessPrimaryAction>
        </Card>
      )}

      {composing && (
        <>
          {isFilled && <Basket sale={sale} onView={goods.products.value} disabled={disabled} />}
          {!preview && <GoodsChoice goods={goods} mayDiscount={work.can('sales_discount')} disabled={disabled} />}
          {isFilled && <Payment sale={sale} disabled={disabled} />}
        </>
      )}

      <BusinessAdvanced>
        <BusinessDetails title={t('sale.title')} identity={work.key}>
          <Notice text={t('sale.boundary')} />
        </BusinessDetails>
        <WorkplaceChoice work={work} pointTitle={t('tolvar.point')} point={point} disabled={command.busy} />
      </BusinessAdvanced>
    </BusinessFrame>
  );
}
