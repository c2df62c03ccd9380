import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Press } from '../controls/Press';
import { b, useBusinessVisual } from '../look/business';
import { colors } from '../tokens/colors';
import { ZunaBrand } from '../tokens/ZunaBrand';
import { ZunaIcon } from '../tokens/ZunaIcon';
import { ZunaText } from '../tokens/ZunaText';
import { businessCopy, businessLabel } from '../words/labels';

type Props = { title: string; back?: () => void; toolbar?: ReactNode };

const brand = 'ZUNA Business';
/** A word that a narrow phone would break. */
const longWord = /\S{10}/;

export function BusinessHeader({ title, back, toolbar }: Props) {
  const visual = useBusinessVisual();
  const language = visual?.language ?? 'en';
  const shown = businessLabel(title, language);
  return (
    <View style={[b.header, styles.header]}>
      {back && (
        <Press label={businessCopy(language, 'back')} onPress={back} style={[b.icon, styles.back]}>
          <ZunaIcon name="arrow-left" size={22} />
        </Press>
      )}
      {title === brand ? (
        <View role="heading" aria-label={brand} accessible style={styles.title}>
          <ZunaBrand app="business" />
        </View>
      ) : (
        <View style={styles.title}>
          {!back && <ZunaText style={styles.overline}>ZUNA BUSINESS</ZunaText>}
          <ZunaText role="heading" style={[styles.text, longWord.test(shown) && styles.long]}>
            {shown}
          </ZunaText>
        </View>
      )}
      {toolbar ?? visual?.toolbar}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { minHeight: 60 },
  back: { marginLeft: -11 },
  title: { flex: 1 },
  overline: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: colors.muted },
  text: { fontSize: 22, lineHeight: 31, fontWeight: '700' },
  long: { fontSize: 18, lineHeight: 25 },
});
