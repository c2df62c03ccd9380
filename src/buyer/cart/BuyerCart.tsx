/*
 * Shows a buyer's basket, grouped by whoever has the goods, with the sums and the way on to
 * checkout. The server's basket gives totals, verdicts and venues, while useCart gives the entries
 * with the text typed so far; typing, committing and removing go back to it. In the plain look,
 * until the basket is confirmed, the sums follow the typed quantities; otherwise they are the
 * server's own. A confirmed basket loses its source headings and its button to continue.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { grouped } from '../../base/grouped';
import { identity } from '../../base/ids';
import { nameIn } from '../../runtime/answers';
import { venueName } from '../../runtime/commerceMap';
import type { Basket, BasketLine } from '../../runtime/records/baskets';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { Press } from '../../ui/controls/Press';
import { useIsPlain } from '../../ui/look/useLook';
import { Appearing } from '../../ui/page/Viewport';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import type { Translate } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { recoveryText } from '../../ui/words/recovery';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { compactBuyerLabel, hasDemoLabel } from '../../ui/words/shoppingLabel';
import { bundleDefinition } from '../../ui/words/units';
import { estimateCartMoney, lineSourceName, lineSourcePlace, sumCartMoney } from '../facts';
import { bs, MoneyRows } from '../kit';
import { buyerHomeText, cartCopy, checkoutText, orderCopy, refineCopy } from '../words';
import { CartLine } from './CartLine';
import type { CartEntry, useCart } from './useCart';

/**
 * Shared by both kinds of sums; the estimate adds the entries, since it needs what was typed.
 */
type TotalsProps = { basket: Basket; language: string };

/** What the server makes of a basket. */
export function BuyerCartTotals({ basket, language }: TotalsProps) {
  const { goods_subtotal, maximum_goods_exposure, currency_code } = basket.totals;
  const money = (value?: string | null) => buyerAmount(value, currency_code, language);
  // Once confirmed, the goods are called agreed and the row with their upper limit goes, as does
  // the note that services and total are pending.
  const isAgreed = basket.status === 'CONFIRMED';
  return (
    <>
      <MoneyRows
        rows={[
          { title: isAgreed ? checkoutText(language, 'agreedGoods') : orderCopy(language, 'goods'), value: money(goods_subtotal) },
          !isAgreed && { title: refineCopy(language, 'goodsLimit'), value: money(maximum_goods_exposure) },
        ]}
      />
      <ZunaText style={bs.muted}>
        {isAgreed ? checkoutText(language, 'seeTerms') : `${refineCopy(language, 'servicesPending')} · ${refineCopy(language, 'totalPending')}`}
      </ZunaText>
    </>
  );
}

/** What the typed quantities come to, before the server has them. */
function CartEstimate({ basket, entries, language }: TotalsProps & { entries: readonly CartEntry[] }) {
  const { currency_code, goods_subtotal, maximum_goods_exposure } = basket.totals;
  // One changed entry is enough to leave the server's totals, which no longer fit what is typed.
  const isChanged = entries.some(({ changed }) => changed);
  // Taken from the first entry for the whole sum, which holds as long as the lines share the
  // basket's currency. An empty basket leaves it undefined.
  const decimals = entries[0]?.line.snapshot.currency_minor_units;
  // Picks one amount per entry and adds them up; an amount may be missing, and sumCartMoney has to
  // deal with that.
  const sum = (of: (entry: CartEntry) => string | null | undefined) => sumCartMoney(entries.map(of), decimals);
  const money = (value?: string | null) => buyerAmount(value, currency_code, language);
  // Changed lines are estimated from their text, the others keep the server's subtotal. With one
  // line estimated at 20 and an untouched one at 30, the goods come to 50. Without changes the
  // server's total is shown as it is, not added up again.
  const goods = isChanged
    ? sum(({ line, text, changed }) => (changed ? estimateCartMoney(line.snapshot, text) : line.quantity.goods_subtotal))
    : goods_subtotal;
  // The same mix for the upper limit, but a changed line is estimated with its tolerance. A line
  // without one passes null, where the goods sum above passes no third argument at all.
  const most = isChanged
    ? sum(({ line, text, changed }) =>
        changed ? estimateCartMoney(line.snapshot, text, line.quantity.tolerance_percent ?? null) : line.quantity.maximum_goods_exposure,
      )
    : maximum_goods_exposure;
  return (
    <>
      <MoneyRows rows={[{ title: orderCopy(language, 'goods'), value: money(goods) }]} />
      {isChanged && <ZunaText style={bs.muted}>{cartCopy(language, 'estimate')}</ZunaText>}
      <MoneyRows
        rows={[
          { title: orderCopy(language, 'services'), value: refineCopy(language, 'servicesPending') },
          { title: orderCopy(language, 'goodsMaximum'), value: money(most), strong: true },
        ]}
      />
    </>
  );
}

/**
 * Either field can tell it: the source type or, for prepared items, the source kind.
 */
const isRegistered = ({ snapshot: { source_type, source_kind } }: BasketLine) =>
  source_type === 'REGISTERED_SELLER' || source_kind === 'REGISTERED_PREPARED_ITEM';

/** Whoever has the goods of a line: a point, a market runner, or nobody yet. */
function sourceOf(line: BasketLine): string {
  const { market_id, business_id, trading_point_id, source_type, source_kind, observer_id, observation_id } = line.snapshot;
  // Lines of a registered seller need no finder, so those of one point fall into one group. Other
  // lines are parted by their observer, else by the observation, and at last by their own id,
  // which leaves such a line in a group of its own.
  const finder = isRegistered(line) ? null : observer_id || observation_id || line.id;
  // The result serves as group key and as React key, so it has to stay the same between renders.
  return identity(market_id, business_id, trading_point_id, source_type || source_kind, finder);
}

/**
 * The basket and the cart come separately: the first is what the server last said, the second what
 * the buyer is doing to it.
 */
type Props = {
  basket: Basket | undefined;
  cart: ReturnType<typeof useCart>;
  scope: string;
  language: string;
  t: Translate;
  /** Nothing can be removed right now. Quantities can be typed all the same. */
  disabled: boolean;
  /**
   * Passed on to the lines without being used here.
   */
  mediaEnabled: boolean;
  /**
   * Offered while the cart is editable, as the link to go on shopping.
   */
  onShopping: () => void;
  /** In the plain look this leads on, and not the foot of the page. */
  onContinue: () => void;
};

/** The goods that a buyer wants, by whoever has them. */
export function BuyerCart({ basket, cart, scope, language, t, disabled, mediaEnabled, onShopping, onContinue }: Props) {
  // This hook and the state below stand before the return for a missing basket, since React needs
  // the same hooks in the same order on each render.
  const isPlain = useIsPlain();
  // Stays undefined until the buyer presses the details, so that "not chosen" can be told from
  // "closed".
  const [chosen, open] = useState<boolean>();
  const { entries, isEditable, isValid, settle } = cart;
  if (!basket) return <Notice text={orderCopy(language, 'emptyCart')} />;

  // Decides between the two faces of the basket: one still being put together and one that is
  // agreed.
  const isAgreed = basket.status === 'CONFIRMED';
  // A basket may come without validation; then there are no verdicts, venues or limit, and the
  // code below falls back for each of them.
  const { lines: verdicts, venue_groups: venues, venue_limit: limit, blockers } = basket.validation ?? {};
  // What keeps goods from being ordered isn't folded away.
  const isOpen = chosen ?? verdicts?.some(verdict => verdict.blockers?.length) ?? false;
  // A line without a verdict has no blockers; that isn't the same as having been checked.
  const blockersOf = ({ id }: BasketLine) => verdicts?.find(({ line_id }) => line_id === id)?.blockers ?? [];
  // Spread into an array because the groups are both drawn and searched for sellers of the same
  // name.
  const groups = [...grouped(entries, ({ line }) => sourceOf(line))];
  const venueOf = ({ id, snapshot }: BasketLine) => {
    // Looks for the venue group that holds this line. Its name comes first, then the names kept in
    // the line's snapshot, and at last a general word, so the heading isn't left blank.
    const venue = venues?.find(({ line_ids }) => line_ids.includes(id))?.venue;
    return venueName(venue, language) || snapshot.venue?.name || snapshot.market_name || t('tolvar.map.shoppingLocation');
  };
  // Who buys in several places may have to do without one of them.
  const tellsVenue = isPlain || (venues?.length ?? 0) > 1;
  return (
    <View style={{ gap: 8 }}>
      {isPlain && (
        <View style={[bs.row, { justifyContent: 'space-between' }]}>
          <ZunaText role="heading" style={bs.heading}>
            {shoppingCopy(language, 'basket')}
          </ZunaText>
          <ZunaText style={bs.muted}>
            {orderCopy(language, 'items')} · {entries.length}
          </ZunaText>
        </View>
      )}
      {isAgreed && (
        <View style={[bs.row, { padding: 14, gap: 12, borderRadius: 12, backgroundColor: '#E3F2E9' }]}>
          <ZunaIcon name="circle-check" color={colors.success} />
          <View style={{ flex: 1 }}>
            <ZunaText role="heading" style={[bs.heading, { color: colors.success }]}>
              {checkoutText(language, 'created')}
            </ZunaText>
            <ZunaText style={[bs.body, { color: colors.success }]}>{checkoutText(language, 'saved')}</ZunaText>
          </View>
        </View>
      )}
      {groups.map(([key, lines]) => {
        // The first line speaks for the group in the heading. A group comes from at least one
        // entry, so there is a first line.
        const [{ line }] = lines;
        const { snapshot } = line;
        // Left blank for this source type, which also drops the place row below.
        const place = snapshot.source_type === 'KARVO_OBSERVED' ? '' : lineSourcePlace(line, language);
        // Two groups that are both called "Fruit stall" would look alike, so each then shows its
        // place even while the details are folded. The group's own key is skipped, or it would
        // count as its own double.
        const isTwice = groups.some(([other, [first]]) => other !== key && first.line.snapshot.seller_name === snapshot.seller_name);
        // The place is shown when details are open, in the plain look, or when the seller's name
        // alone is ambiguous.
        const tellsPlace = isOpen || isPlain || isTwice;
        // One label that marks a demo, on one line, is enough to mark the whole group, since the
        // heading stands for all its lines. Missing labels are checked as empty text.
        const isDemo = lines.some(({ line: { snapshot: each } }) =>
          [each.name, each.product_name, each.seller_name, each.point_label].some(label => hasDemoLabel(label ?? '')),
        );
        // While the details are folded, the lines get no blockers and the group says in one
        // sentence that something is unavailable. Opening them moves the reasons to the lines
        // concerned. Quantities can be typed as long as the cart is editable, while removing also
        // needs `disabled` to be false.
        return (
          <View key={key}>
            {!isAgreed && (
              <>
                <ZunaText role="heading" style={bs.heading}>
                  {lineSourceName(line, language, t(snapshot.source_type === 'FIND_FOR_ME' ? 'tolvar.source.FIND_FOR_ME' : 'tolvar.seller'))}
                </ZunaText>
                {tellsVenue && <ZunaText style={bs.muted}>{compactBuyerLabel(venueOf(line), language, 'market')}</ZunaText>}
                {place !== '' && tellsPlace && <ZunaText style={bs.muted}>{isDemo ? `${place} · DEMO` : place}</ZunaText>}
                {isDemo && (!snapshot.point_label || !tellsPlace) && <ZunaText style={bs.muted}>DEMO</ZunaText>}
              </>
            )}
            {!isOpen && lines.some(each => blockersOf(each.line).length > 0) && (
              <ZunaText style={bs.muted}>{recoveryText(language, 'someUnavailable')}</ZunaText>
            )}
            {lines.map(entry => (
              <CartLine
                key={entry.line.id}
                entry={entry}
                scope={scope}
                language={language}
                t={t}
                mediaEnabled={mediaEnabled}
                readOnly={!isEditable}
                blockers={isOpen ? blockersOf(entry.line) : []}
                onType={text => cart.type(entry.line.id, text)}
                onCommit={text => cart.commit(entry, text)}
                onRemove={disabled ? undefined : () => cart.remove(entry.line)}
              />
            ))}
          </View>
        );
      })}
      {entries.length === 0 && <Notice text={orderCopy(language, 'emptyCart')} />}
      <Blockers values={blockers ?? []} t={t} />
      {isPlain && !isAgreed ? <CartEstimate basket={basket} entries={entries} language={language} /> : <BuyerCartTotals basket={basket} language={language} />}
      {isEditable && (
        <Press onPress={onShopping} style={{ minHeight: 44, justifyContent: 'center' }}>
          <ZunaText style={[bs.body, { textDecorationLine: 'underline' }]}>{buyerHomeText(language, 'goOn')}</ZunaText>
        </Press>
      )}
      <Press label={cartCopy(language, 'details')} aria-expanded={isOpen} onPress={() => open(!isOpen)} style={[bs.row, { minHeight: 44 }]}>
        <ZunaText style={bs.muted}>{cartCopy(language, 'details')}</ZunaText>
        <ZunaIcon name="circle-help" size={16} color={colors.muted} />
      </Press>
      {isOpen && (
        <Appearing>
          {entries.map(
            ({ line: { id, snapshot } }) =>
              snapshot.family === 'BUNDLE' && (
                <Notice key={id} text={`${compactBuyerLabel(nameIn(snapshot, language), language)} · ${bundleDefinition(snapshot.unit_definition, language)}`} />
              ),
          )}
          <Notice text={t('tolvar.basketNotReservation')} />
          <Notice text={orderCopy(language, 'costsUnknown')} />
          {limit && (
            <Notice
              text={t('tolvar.map.locations').replace('{used}', String(limit.used_venues)).replace('{limit}', String(limit.effective_limit))}
            />
          )}
        </Appearing>
      )}
      {isPlain && !isAgreed && (
        <Button title={cartCopy(language, 'continue')} disabled={disabled || entries.length === 0 || !isValid} onPress={() => settle(onContinue)} />
      )}
    </View>
  );
}
