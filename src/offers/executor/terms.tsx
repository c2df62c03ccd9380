import { StyleSheet, View } from 'react-native';
import { s } from '../../ui/tokens/styles';
import { ZunaText } from '../../ui/tokens/ZunaText';
import type { Translate } from '../../ui/words/language';
import type { ExecutorOfferDetail, PickupLocation } from '../../runtime/records/workOffers';
import { executorOfferText } from '../../ui/words/executorOffer';

/** The terms of some work, and how to speak of them. */
export type Terms = { readonly detail: ExecutorOfferDetail; readonly language: string; readonly t: Translate };

export const isRunner = ({ executor }: ExecutorOfferDetail): boolean => executor === 'KARVO';
export const isKnown = (value: unknown): boolean => value !== undefined && value !== null && value !== '';

type Text = string | null | undefined;

export const inOneLine = (texts: readonly Text[]): string => texts.filter(Boolean).join(' · ');

/** Where goods are collected, as far as it is known. */
export const placeLine = ({ venue_name, point_label }: PickupLocation): string => inOneLine([venue_name, point_label]);

/** A line for each text that there is. */
export const Lines = ({ texts }: { texts: readonly Text[] }) =>
  texts.filter(Boolean).map((text, index) => (
    <ZunaText key={index} style={[s.text, styles.line]}>
      {text}
    </ZunaText>
  ));

/** What the work pays, in large figures; `money` is the amount as the form writes it. */
export function Earnings({ detail, language, money }: Omit<Terms, 't'> & { money: string }) {
  const heading = executorOfferText(language, isRunner(detail) ? 'karvo' : 'courier');
  const earnings = isKnown(detail.earnings) ? money : executorOfferText(language, 'unknown');
  return (
    <View style={styles.earnings}>
      <ZunaText style={s.text}>{heading}</ZunaText>
      <ZunaText aria-label={`${heading} ${earnings}`} style={styles.amount}>
        {earnings}
      </ZunaText>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { marginVertical: 2 },
  earnings: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', justifyContent: 'space-between', columnGap: 12 },
  amount: { fontSize: 24, lineHeight: 34, fontWeight: '700', fontVariant: ['tabular-nums'] },
});
