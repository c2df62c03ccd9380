/*
 * Draws a wordmark that fits a given box: one size is worked out from the box and the word, and
 * letters, gap, padding and corners all scale with it. The two texts are read out as one label.
 */
import { StyleSheet, View } from 'react-native';
import { zunaColors } from './colors';
import { ZunaText } from './ZunaText';

/** The wordmark of each app: the family's name on its yellow ground, then the app's own word. */
export const zunaBrands = { buyer: 'Tolvar', business: 'Business', work: 'Work', admin: 'Tolvar Admin' } as const;

type App = keyof typeof zunaBrands;
type Props = { app: App | (string & {}); width?: number; height?: number; /** The page is called so. */ heading?: boolean };

export function ZunaBrand({ app, width = 142, height = 34, heading = false }: Props) {
  // An unknown app gets the admin word; hasOwn keeps inherited names such as 'toString' from
  // counting as known.
  const word = zunaBrands[Object.hasOwn(zunaBrands, app) ? (app as App) : 'admin'];
  // Half the height, unless the word is too long for the width. In 142 by 34, 'Tolvar' gets 17, as
  // 142 / 7.66 is more; 'Tolvar Admin' gets 142 / 11.02, about 12.9.
  const size = Math.min(height * 0.5, width / (word.length * 0.56 + 4.3));
  const letters = { fontSize: size, lineHeight: size * 1.5 };
  return (
    <View
      accessible
      role={heading ? 'heading' : 'img'}
      aria-level={heading ? 1 : undefined}
      aria-label={`ZUNA ${word}`}
      style={[styles.mark, { width, height, gap: size * 0.4 }]}
    >
      <View style={[styles.ground, { borderRadius: size * 0.45, paddingHorizontal: size * 0.5 }]}>
        <ZunaText allowFontScaling={false} style={[styles.family, letters]}>
          ZUNA
        </ZunaText>
      </View>
      <ZunaText allowFontScaling={false} numberOfLines={1} style={[styles.word, letters]}>
        {word}
      </ZunaText>
    </View>
  );
}

const styles = StyleSheet.create({
  mark: { flexDirection: 'row', alignItems: 'center' },
  ground: { backgroundColor: zunaColors.accent },
  family: { fontWeight: '700', letterSpacing: 0.4 },
  word: { fontWeight: '600' },
});
