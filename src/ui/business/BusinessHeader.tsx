/*
 * Draws the header of a business screen, with the title translated and its letters fitted to the
 * width of the phone. `useSize` estimates the width from letter counts instead of measuring, and
 * the style it picks is laid over the normal one. Without a business look the words are English,
 * and a toolbar that is passed in goes before that of the look.
 */
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { HeaderBar } from '../controls/HeaderBar';
import { b } from '../look/business';
import { useBusinessVisual } from '../look/visual';
import { colors } from '../tokens/colors';
import { ZunaBrand } from '../tokens/ZunaBrand';
import { ZunaText } from '../tokens/ZunaText';
import { businessCopy, businessLabel } from '../words/labels';

type Props = { title: string; back?: () => void; toolbar?: ReactNode };

/** What stands beside a title, in points, and how wide a letter is for its height. */
const besides = 180;
const letter = 0.63;
const wideLetter = 0.72;

/** A title that takes more than a line has smaller letters, and so does a word that a narrow phone would have to break. */
function useSize(title: string) {
  const { width, fontScale } = useWindowDimensions();
  // Dividing by the font scale counts enlarged letters in. A width of 390 at scale 1 leaves 210:
  // at size 22 a title of 15 letters fits (207.9), one of 16 doesn't (221.8).
  const room = (width - besides) / fontScale;
  const longest = Math.max(...title.split(/\s/).map(word => word.length));
  if (title.length * letter * 22 <= room && longest * wideLetter * 22 <= room) return undefined;
  // Here the title may wrap, so only the longest word decides. With a room of 210, 16 letters
  // still fit at size 18 (207.4), while 17 take the small size.
  return longest * wideLetter * 18 <= room ? styles.medium : styles.small;
}

export function BusinessHeader({ title, back, toolbar }: Props) {
  const visual = useBusinessVisual();
  const language = visual?.language ?? 'en';
  const shown = businessLabel(title, language);
  // Measured on the translated title, since its length differs between languages.
  const size = useSize(shown);
  return (
    <HeaderBar
      back={back}
      backLabel={businessCopy(language, 'back')}
      toolbar={toolbar ?? visual?.toolbar}
      style={[b.header, styles.header]}
    >
      {title === 'ZUNA Business' ? (
        <ZunaBrand heading app="business" />
      ) : (
        <>
          {!back && <ZunaText style={styles.overline}>ZUNA BUSINESS</ZunaText>}
          <ZunaText role="heading" aria-level={1} numberOfLines={3} style={[styles.text, size]}>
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
