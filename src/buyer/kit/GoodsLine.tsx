import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { BasketLine } from '../../runtime/records/baskets';
import type { SourceKind } from '../../runtime/records/offers';
import { Press } from '../../ui/controls/Press';
import { SourceThumbnail } from '../../ui/media/SourceThumbnail';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { lineMediaSource } from '../facts';
import { bs } from './styles';

type Props = PropsWithChildren<{
  line: BasketLine;
  language: string;
  /** Whose photos these are. */
  scope: string;
  /** Photos may be loaded. */
  enabled: boolean;
  name: string;
  /** Where it is from, how much it is: a line each. What is empty is left out. */
  details: readonly (string | false | null | undefined)[];
  amount?: string;
  /** What can be done with it. */
  end?: ReactNode;
  onPress?: () => void;
}>;

/** Some goods of a buyer: their picture, their name, what is quiet about them, and what they cost. */
export function GoodsLine({ line, language, scope, enabled, name, details, amount, end, onPress, children }: Props) {
  const texts = (
    <>
      <ZunaText numberOfLines={2} style={styles.name}>
        {name}
      </ZunaText>
      {details.map(detail => detail && <ZunaText key={detail} style={bs.muted}>{detail}</ZunaText>)}
      {amount && <ZunaText style={styles.amount}>{amount}</ZunaText>}
    </>
  );
  return (
    <View style={styles.line}>
      <View style={styles.row}>
        <View style={styles.picture}>
          <SourceThumbnail
            compact
            helpTarget44
            thumbnailHeight={64}
            source={lineMediaSource(line, language)}
            kind={(line.snapshot.source_type || 'REGISTERED_SELLER') as SourceKind}
            scopeKey={`${scope}:${line.id}`}
            enabled={enabled}
          />
        </View>
        {/* A picture has buttons of its own. */}
        {onPress ? (
          <Press onPress={onPress} style={styles.texts}>
            {texts}
          </Press>
        ) : (
          <View style={styles.texts}>{texts}</View>
        )}
        {end}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { gap: 6, paddingVertical: 10, borderBottomWidth: 1, borderColor: colors.border },
  row: { flexDirection: 'row', gap: 12, minHeight: 64 },
  picture: { width: 64 },
  texts: { flex: 1, gap: 2 },
  name: { fontSize: 15, lineHeight: 21, fontWeight: '600' },
  amount: { fontSize: 15, lineHeight: 21, fontWeight: '700' },
});
