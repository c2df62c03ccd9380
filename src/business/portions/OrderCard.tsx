/*
 * Draws one order as a card that can be pressed, with its state, time, title, goods and any
 * children. The state passes through `businessFulfillmentState`, while each line of goods is
 * turned into texts here and handed to `GoodsRow`, which only lays them out. `CardAction` looks
 * like a button but is hidden from assistive technology and has no press handler, because the
 * `Press` around the whole card does the work.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SellerPortionRow } from '../../runtime/records/portions';
import { publicProductName } from '../../ui/business/goods';
import { GoodsRow } from '../../ui/business/GoodsRow';
import { Press } from '../../ui/controls/Press';
import { b } from '../../ui/look/business';
import { colors } from '../../ui/tokens/colors';
import { s } from '../../ui/tokens/styles';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { quantityText } from '../../ui/words/units';
import { businessFulfillmentState } from './labels';

/**
 * Children stand after the goods and inside the pressable area, so they belong to the same press
 * as the card.
 */
type Props = PropsWithChildren<{
  order: SellerPortionRow;
  title: string;
  /** When it came in. */
  time?: string | undefined;
  /** It is the next one to be opened. */
  isNext?: boolean;
  disabled?: boolean;
  onPress: () => void;
}>;

/** An order among others: how far it is, what it is about, and what else matters there. All of it opens the order. */
export function OrderCard({ order, title, time, isNext, disabled, onPress, children }: Props) {
  const { t, language } = useLanguage();
  // `lines` wins over `items` unless it is null or undefined, so an empty `lines` list shows no
  // goods even when `items` has some. A total of "0" is a non-empty text and is still drawn, while
  // a missing or empty one leaves the amount out. A line's own currency goes before that of the
  // order.
  return (
    <Press aria-selected={isNext} disabled={disabled} onPress={onPress} style={[s.card, b.card, isNext && styles.next]}>
      <View style={styles.top}>
        <ZunaText style={b.status}>{businessFulfillmentState(order.fulfillment_state, language, t)}</ZunaText>
        {time && <ZunaText style={b.label}>{time}</ZunaText>}
      </View>
      <ZunaText style={styles.title}>{title}</ZunaText>
      {(order.lines ?? order.items ?? []).map(line => (
        <GoodsRow
          key={line.id}
          name={publicProductName(line, language) || t('tolvar.product')}
          quantity={quantityText(line.quantity, line.unit, language) || '—'}
          amount={line.total ? buyerAmount(line.total, line.currency_code ?? order.currency_code, language) : undefined}
        />
      ))}
      {children}
    </Press>
  );
}

/** Says what a press on the card does. */
export const CardAction = ({ title }: { title: string }) => (
  <View aria-hidden style={[s.button, b.button, b.secondary, styles.action]}>
    <ZunaText style={b.buttonText}>{title}</ZunaText>
  </View>
);

/**
 * `next` comes last in the card's style list, so its border colour wins over the shared card
 * styles. `action` likewise ends its list, and its zero bottom margin overrides any set before it.
 */
const styles = StyleSheet.create({
  next: { borderColor: colors.accent },
  top: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  title: { fontSize: 18, lineHeight: 26, fontWeight: '600', marginTop: 8 },
  action: { minHeight: 44, paddingVertical: 8, marginTop: 10, marginBottom: 0 },
});
