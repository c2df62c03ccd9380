import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ensure } from '../../base/failure';
import { few } from '../../base/few';
import { identity } from '../../base/ids';
import { goesOn, rows } from '../../runtime/answers';
import type { TolvarAPI } from '../../runtime/api';
import { isAbsent } from '../../runtime/failure';
import type { OrderExpense } from '../../runtime/records/expenses';
import { isPickup, type Order } from '../../runtime/records/orders';
import type { SourceKind } from '../../runtime/records/offers';
import { Button } from '../../ui/controls/Button';
import { Hidden } from '../../ui/controls/Hidden';
import { Notice } from '../../ui/controls/Notice';
import { Press } from '../../ui/controls/Press';
import { SourceThumbnail } from '../../ui/media/SourceThumbnail';
import { usePages } from '../../ui/page/usePages';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { textIn, type Texts } from '../../base/texts';
import { buyerAmount } from '../../ui/words/money';
import { recoveryKind, recoveryText } from '../../ui/words/recovery';
import { compactBuyerLabel } from '../../ui/words/shoppingLabel';
import { quantityText } from '../../ui/words/units';
import { type BuyerDesk, BuyerPage, type BuyerTabProps, isOf } from '../desk';
import { lineMediaSource, orderBucket, type OrderBucket, orderDate, orderLines, orderReference, orderServices, orderTimezone, orderTotals } from '../facts';
import { os } from '../kit';
import { ProcurementLists } from '../lists';
import { orderCopy, pickupText, refineCopy } from '../words';
import { badge } from './stage';
import { orderSurfaceText } from './texts';

/** An order of the past, with its costs where they are known. */
type Past = { readonly order: Order; readonly expense: OrderExpense | undefined };

const pageOf = 8;

/** What an order has cost. It may be missing; a right that has gone is told. */
async function expenseOf(api: TolvarAPI, order: Order): Promise<OrderExpense | undefined> {
  try {
    const expense = await api.expenses(order.id);
    return isOf(expense, order) ? expense : undefined;
  } catch (failure) {
    if (['auth', 'privacy'].includes(recoveryKind(failure))) throw failure;
    return undefined;
  }
}

/** An order read whole, if it is still there. */
async function pastOf(api: TolvarAPI, id: string, actor: string): Promise<readonly Past[]> {
  try {
    const order = await api.order(id);
    ensure(order.id === id && order.buyer_id === actor, 'TOLVAR_ORDER_HISTORY_SCOPE_CHANGED');
    return [{ order, expense: await expenseOf(api, order) }];
  } catch (failure) {
    if (isAbsent(failure)) return [];
    throw failure;
  }
}

/** A page of orders: a few are read at the same time, so that a slow line has room for what comes between. */
export async function readHistory(api: TolvarAPI, page: object, actor: string) {
  const listed = await api.orders({ ...page });
  const past = await few(4, rows(listed), ({ id }) => pastOf(api, id, actor));
  return { items: past.flat(), has_more: goesOn(listed, pageOf) };
}

const goodsAndServices: Texts = ['Goods and agreed services', 'Товары и согласованные услуги', 'Молҳо ва хизматҳои мувофиқашуда', 'Productos y servicios acordados', 'Mahsulotlar va kelishilgan xizmatlar'];
const goodsAndCollection: Texts = ['Goods and collection', 'Товары и их сбор', 'Молҳо ва ҷамъоварии онҳо', 'Productos y recolección', 'Mahsulotlar va yig‘ish'];

/** What the amount beside an order covers. */
export const orderCopyBoundary = (language: string, pickup = false): string => textIn(pickup ? goodsAndCollection : goodsAndServices, language);

type ProductsProps = { order: Order; language: string; scope: string; enabled: boolean; all?: boolean; preview?: boolean };

/** The goods of an order in pictures. */
export function BuyerOrderProducts({ order, language, scope, enabled, all = false, preview = false }: ProductsProps) {
  const lines = orderLines(order);
  const more = lines.length - 3;
  return (
    <>
      <View style={preview ? os.previewProducts : os.products}>
        {(all ? lines : lines.slice(0, 3)).map(line => {
          const { names, product_name, name, unit, source_type } = line.snapshot;
          const quantity = line.quantity.requested_quantity;
          return (
            <View key={line.id} style={preview ? os.previewProduct : all ? os.productFull : os.product}>
              <SourceThumbnail
                compact
                helpTarget44
                thumbnailHeight={preview ? 40 : 52}
                source={lineMediaSource(line, language)}
                kind={(source_type || 'REGISTERED_SELLER') as SourceKind}
                scopeKey={`${scope}:${line.id}`}
                enabled={enabled}
              />
              {!preview && (
                <>
                  <ZunaText numberOfLines={2} style={os.small}>
                    {compactBuyerLabel(names?.[language] || product_name || name, language)}
                  </ZunaText>
                  <ZunaText style={os.muted}>{quantityText(quantity, unit, language)}</ZunaText>
                </>
              )}
            </View>
          );
        })}
      </View>
      {!preview && !all && more > 0 && <ZunaText style={[os.muted, styles.right]}>{refineCopy(language, 'moreItems').replace('{n}', String(more))}</ZunaText>}
    </>
  );
}

type RowProps = { past: Past; desk: BuyerDesk; onOpen: () => void };

export function BuyerHistoryRow({ past: { order, expense }, desk, onOpen }: RowProps) {
  const { language, active, key } = desk.present;
  const [expanded, expand] = useState(false);
  const reference = orderReference(order.id);
  const { currency_code, goods_subtotal } = orderTotals(order);
  const known = expense?.final_total ?? expense?.current_goods_and_services_estimate;
  const { market_id, market_name } = order.data.lines?.[0]?.snapshot ?? {};
  const groups = order.data.venue_groups ?? [];
  const { venue } = groups.find(({ venue_id }) => venue_id === market_id) ?? groups[0] ?? {};
  const name = venue?.display_names?.[language] || market_name || venue?.name || `${orderCopy(language, 'order')} #${reference}`;
  const services = orderServices(order);
  const money = (value?: string | null, currency = currency_code) => buyerAmount(value, currency, language);
  const count = orderLines(order).length;
  return (
    <View style={styles.entry}>
      <ZunaText style={os.muted}>{orderDate(order.created_at, language, orderTimezone(order))}</ZunaText>
      <Press onPress={onOpen} style={styles.line}>
        <View style={styles.tile}>
          <ZunaIcon name="package" size={22} />
        </View>
        <View style={styles.fill}>
          <ZunaText style={os.heading}>{name}</ZunaText>
          <ZunaText style={os.muted}>
            {isPickup(order) ? pickupText(language, 'pickup') : orderSurfaceText(language, 'delivery')} · {badge(order, language)}
          </ZunaText>
          <ZunaText style={[os.small, { color: known ? colors.success : colors.muted }]}>
            {known ? orderCopyBoundary(language, isPickup(order)) : orderCopy(language, 'goods')}
          </ZunaText>
        </View>
        <ZunaText style={os.heading}>{money(known ?? goods_subtotal)}</ZunaText>
      </Press>
      <Press aria-expanded={expanded} onPress={() => expand(!expanded)} style={styles.toggle}>
        <ZunaText style={os.small}>{orderCopy(language, expanded ? 'hideDetails' : 'details')}</ZunaText>
        <ZunaText style={os.muted}>#{reference}</ZunaText>
      </Press>
      <Hidden when={!expanded} style={styles.more}>
        <BuyerOrderProducts preview order={order} language={language} scope={identity(key, order.id)} enabled={active && expanded} />
        <ZunaText style={os.muted}>{count ? `${orderCopy(language, 'items')} · ${count}` : orderCopy(language, 'noDetails')}</ZunaText>
        {services?.delivery && (
          <ZunaText style={os.muted}>
            {orderCopy(language, 'services')} · {money(services.delivery, services.currency)}
          </ZunaText>
        )}
        {services?.stairs && (
          <ZunaText style={os.muted}>
            {orderCopy(language, 'stairs')} · {money(services.stairs, services.currency)}
          </ZunaText>
        )}
      </Hidden>
    </View>
  );
}

const filters: readonly OrderBucket[] = ['active', 'completed', 'cancelled'];

type PagerProps = { text: string; icon: 'chevron-left' | 'chevron-right'; turn: (() => void) | false | undefined };

const Pager = ({ text, icon, turn }: PagerProps) => (
  <Press disabled={!turn} onPress={() => turn && turn()} style={[os.pager, styles.fill]} whenDisabled={styles.off}>
    <ZunaIcon name={icon} size={18} />
    <ZunaText style={os.small}>{text}</ZunaText>
  </Press>
);

/** The orders of a buyer, a page at a time. */
export function History({ desk }: BuyerTabProps) {
  const { present, view, look } = desk;
  const { language, t, key, actor } = present;
  const pages = usePages(identity(key, 'orders'), present, actor && ((api, page) => readHistory(api, page, actor)), { limit: pageOf });
  const shown = pages.value?.filter(({ order }) => orderBucket(order) === view.historyFilter) ?? [];
  const isPaged = Boolean(pages.previous ?? pages.next);
  return (
    <BuyerPage desk={desk} reads={[pages]}>
      <View role="tablist" style={os.row}>
        {filters.map(filter => {
          const isChosen = filter === view.historyFilter;
          return (
            <Press
              key={filter}
              role="tab"
              aria-selected={isChosen}
              onPress={() => look({ historyFilter: filter })}
              style={[os.filter, styles.chip, isChosen && { backgroundColor: colors.text }]}
            >
              <ZunaText numberOfLines={1} adjustsFontSizeToFit style={[os.small, styles.centred, isChosen && { color: colors.surface }]}>
                {orderCopy(language, filter)}
              </ZunaText>
            </Press>
          );
        })}
      </View>
      {shown.map(past => (
        <BuyerHistoryRow key={past.order.id} past={past} desk={desk} onOpen={() => desk.openOrder(past.order.id)} />
      ))}
      {shown.length === 0 && pages.failure === undefined && (
        <Notice text={pages.loading || pages.turning ? orderCopy(language, 'loading') : isPaged ? recoveryText(language, 'noneHere') : orderCopy(language, 'noneHere')} />
      )}
      {isPaged && (
        <View style={os.row}>
          <Pager text={orderCopy(language, 'previousPage')} icon="chevron-left" turn={!pages.turning && pages.previous} />
          <Pager text={orderCopy(language, 'nextPage')} icon="chevron-right" turn={!pages.turning && pages.next} />
        </View>
      )}
      <ProcurementLists desk={desk} />
      {desk.has('expenses') && <Button compact secondary title={t('tolvar.expense.history')} onPress={() => desk.show('expenses')} />}
    </BuyerPage>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // As wide as its word: three of them have to fit.
  chip: { flexGrow: 1, paddingHorizontal: 8 },
  off: { opacity: 0.4 },
  right: { textAlign: 'right' },
  centred: { textAlign: 'center' },
  entry: { paddingVertical: 10, borderBottomWidth: 1, borderColor: colors.border },
  line: { minHeight: 58, flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 6 },
  tile: { width: 40, height: 40, borderRadius: 12, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.soft },
  toggle: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8, marginLeft: 52 },
  more: { marginLeft: 52, gap: 6 },
});
