/*
 * Draws a past order as a row that opens the order when pressed and unfolds more about it in
 * place. The row takes its title, amount and wording from whichever facts are present, each with a
 * fallback, because older or partial records may lack some. BuyerOrderProducts supplies the
 * pictures in both looks, either as a list with names or as a bare preview. Whether a row is
 * unfolded is its own state and does not touch the desk.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { identity } from '../../base/ids';
import { textIn, type Texts } from '../../base/texts';
import { isPickup, type Order } from '../../runtime/records/orders';
import type { SourceKind } from '../../runtime/records/offers';
import { Hidden } from '../../ui/controls/Hidden';
import { Press } from '../../ui/controls/Press';
import { useIsPlain } from '../../ui/look/useLook';
import { SourceThumbnail } from '../../ui/media/SourceThumbnail';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { buyerAmount } from '../../ui/words/money';
import { compactBuyerLabel } from '../../ui/words/shoppingLabel';
import { quantityText } from '../../ui/words/units';
import type { BuyerDesk } from '../desk';
import { lineMediaSource, orderLines, orderReference, orderServices, orderTotals } from '../facts';
import { os, PastRow } from '../kit';
import { expensePresentationText, orderCopy, pickupText, refineCopy } from '../words';
import type { Past } from './past';
import { badge } from './stage';
import { orderSurfaceText } from './texts';

/**
 * Carries no language keys, so position alone tells the texts apart: English, Russian, Tajik,
 * Spanish, Uzbek, as in the other copy tables.
 */
const goodsAndCollection: Texts = ['Goods and collection', 'Товары и их сбор', 'Молҳо ва ҷамъоварии онҳо', 'Productos y recolección', 'Mahsulotlar va yig‘ish'];

/** What the amount beside an order covers. */
export const orderCopyBoundary = (language: string, pickup = false): string => pickup ? textIn(goodsAndCollection, language) : expensePresentationText(language, 'goodsAndServices');

/**
 * Setting all lifts the limit of three lines. Setting preview leaves only smaller pictures,
 * without names, quantities or the count of further items, and its styles win over those of all.
 */
type ProductsProps = { order: Order; language: string; scope: string; enabled: boolean; all?: boolean; preview?: boolean };

/** The goods of an order in pictures. */
export function BuyerOrderProducts({ order, language, scope, enabled, all = false, preview = false }: ProductsProps) {
  const lines = orderLines(order);
  // Five lines give 2, shown as the number of further items; three or fewer give zero or less, and
  // the text is left out.
  const more = lines.length - 3;
  return (
    <>
      <View style={preview ? os.previewProducts : os.products}>
        {(all ? lines : lines.slice(0, 3)).map(line => {
          // The name in the buyer's language comes first, then product_name, then name; an empty
          // string falls through like a missing one. An empty source_type is drawn as
          // REGISTERED_SELLER.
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

/** An order of the past in a row: where it was, how it ended and what it has cost. */
export function BuyerHistoryRow({ past: { order, expense }, desk, onOpen }: RowProps) {
  const { language, active, key } = desk.present;
  // Decides where the goods go. In the plain look they stand outside the fold, three at first and
  // all once expanded; otherwise they are a preview inside it.
  const isPlain = useIsPlain();
  // Starts closed for each row. History keys its rows by order id, so the state stays with its
  // order when the filter reshuffles the list.
  const [expanded, expand] = useState(false);
  const reference = orderReference(order.id);
  const { currency_code, goods_subtotal } = orderTotals(order);
  // The final total goes before the estimate. With neither, the row shows goods_subtotal and
  // labels it as goods in a muted colour, so that it does not pass for the whole cost.
  const known = expense?.final_total ?? expense?.current_goods_and_services_estimate;
  // The first line stands for the whole order here. The empty object keeps the destructuring from
  // throwing when there are no lines or no snapshot.
  const { market_id, market_name } = order.data.lines?.[0]?.snapshot ?? {};
  const groups = order.data.venue_groups ?? [];
  // Prefers the venue of the first line's market, then the first group. With groups m1 and m2 and
  // market_id m2 it takes m2; with no groups venue is undefined and the title falls back further.
  const { venue } = groups.find(({ venue_id }) => venue_id === market_id) ?? groups[0] ?? {};
  // Goes from the translated venue name to the market name kept with the line, then to the venue's
  // plain name. The order reference comes last, so the title is never empty.
  const name = venue?.display_names?.[language] || market_name || venue?.name || `${orderCopy(language, 'order')} #${reference}`;
  const services = orderServices(order);
  const money = (value?: string | null, currency = currency_code) => buyerAmount(value, currency, language);
  // Counts lines, not pieces: two lines of 3 kg and 5 kg give 2. Zero switches the text to the one
  // for missing details.
  const count = orderLines(order).length;
  // The scope joins the session key and the order id, and each picture adds its line id, so the
  // same line id in two orders gives different keys.
  const goods = { order, language, scope: identity(key, order.id) };
  // Handed to PastRow apart from onPress, so unfolding and opening the order are separate actions.
  // Preview pictures are enabled only while the row is expanded and the desk active; the plain
  // list needs only the latter.
  const more = (
    <>
      <Press aria-expanded={expanded} onPress={() => expand(!expanded)} style={styles.toggle}>
        <ZunaText style={os.small}>{orderCopy(language, expanded ? 'hideDetails' : 'details')}</ZunaText>
        <ZunaText style={os.muted}>#{reference}</ZunaText>
      </Press>
      {isPlain && <BuyerOrderProducts {...goods} all={expanded} enabled={active} />}
      <Hidden when={!expanded} style={styles.more}>
        {!isPlain && <BuyerOrderProducts {...goods} preview enabled={active && expanded} />}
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
    </>
  );
  // The second text has to agree with the amount above it: both turn on known, one for the figure
  // and the other for what it covers.
  return (
    <PastRow order={order} icon="package" title={name} amount={money(known ?? goods_subtotal)} onPress={onOpen} more={more}>
      <ZunaText style={os.muted}>
        {isPickup(order) ? pickupText(language, 'pickup') : orderSurfaceText(language, 'delivery')} · {badge(order, language)}
      </ZunaText>
      <ZunaText style={[os.small, { color: known ? colors.success : colors.muted }]}>
        {known ? orderCopyBoundary(language, isPickup(order)) : orderCopy(language, 'goods')}
      </ZunaText>
    </PastRow>
  );
}

/**
 * The toggle and the unfolded part share the indent of 52, so they line up; change both together.
 */
const styles = StyleSheet.create({
  right: { textAlign: 'right' },
  toggle: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8, marginLeft: 52 },
  more: { marginLeft: 52, gap: 6 },
});
