/*
 * Draws an entry for a past order: the date on top, then a pressable line with icon, title and
 * amount, then whatever the caller adds. The date comes from the order itself, while title and
 * amount are handed in ready to show, so the entry can be drawn before the order is there.
 */
import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Order } from '../../runtime/records/orders';
import { Press } from '../../ui/controls/Press';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import type { IconName } from '../../ui/tokens/zunaIcons';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { orderDate, orderTimezone } from '../facts';
import { os } from './styles';

/**
 * Children belong to the press target, under the title; `more` stands outside it, so buttons in
 * there don't compete with onPress. An undefined order only leaves out the date.
 */
type Props = PropsWithChildren<{ order: Order | undefined; icon: IconName; title: string; amount: string; onPress: () => void; /** Below the way to it. */ more?: ReactNode }>;

/** An order of the past in a list: when it was, where, and what it has cost. */
export function PastRow({ order, icon, title, amount, onPress, more, children }: Props) {
  const { language } = useLanguage();
  // The date is shown in the zone shared by all venues of the order. If they differ, orderTimezone
  // gives undefined and orderDate decides what to show; a created_at without a zone becomes a
  // dash.
  return (
    <View style={styles.entry}>
      {order && <ZunaText style={os.muted}>{orderDate(order.created_at, language, orderTimezone(order))}</ZunaText>}
      <Press onPress={onPress} style={styles.line}>
        <View style={styles.tile}>
          <ZunaIcon name={icon} size={22} />
        </View>
        <View style={styles.texts}>
          <ZunaText style={os.heading}>{title}</ZunaText>
          {children}
        </View>
        <ZunaText style={os.heading}>{amount}</ZunaText>
      </Press>
      {more}
    </View>
  );
}

const styles = StyleSheet.create({
  entry: { paddingVertical: 10, borderBottomWidth: 1, borderColor: colors.border },
  line: { minHeight: 58, flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 6 },
  tile: { width: 40, height: 40, borderRadius: 12, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.soft },
  texts: { flex: 1 },
});
