import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderBar } from '../controls/HeaderBar';
import { b } from '../look/business';
import { useBusinessVisual } from '../look/visual';
import { colors } from '../tokens/colors';
import { ZunaBrand } from '../tokens/ZunaBrand';
import { ZunaText } from '../tokens/ZunaText';
import { businessCopy, businessLabel } from '../words/labels';

type Props = { title: string; back?: () => void; toolbar?: ReactNode };

const brand = 'ZUNA Business';
/** Long words take smaller letters, so that a narrow phone needn't break them. */
const sizeFor = (title: string) => (/\S{13}/.test(title) ? styles.small : /\S{10}/.test(title) && styles.medium);

export function BusinessHeader({ title, back, toolbar }: Props) {
  const visual = useBusinessVisual();
  const language = visual?.language ?? 'en';
  const shown = businessLabel(title, language);
  return (
    <HeaderBar
      back={back}
      backLabel={businessCopy(language, 'back')}
      toolbar={toolbar ?? visual?.toolbar}
      style={[b.header, styles.header]}
    >
      {title === brand ? (
        <View role="heading" aria-label={brand} accessible>
          <ZunaBrand app="business" />
        </View>
      ) : (
        <>
          {!back && <ZunaText style={styles.overline}>ZUNA BUSINESS</ZunaText>}
          <ZunaText role="heading" numberOfLines={3} style={[styles.text, sizeFor(shown)]}>
            {shown}
          </ZunaText>
        </>
      )}
    </HeaderBar>
  );
}

const styles = StyleSheet.create({
  header: { minHeight: 60 },
  overline: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: colors.muted },
  text: { fontSize: 22, lineHeight: 31, fontWeight: '700' },
  medium: { fontSize: 18, lineHeight: 25 },
  small: { fontSize: 15, lineHeight: 21 },
});
