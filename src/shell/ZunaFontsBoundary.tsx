import { type PropsWithChildren, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { SafeAreaView } from '../platform/safeArea';
import { loadFonts } from '../platform/fonts';
import { Press } from '../ui/controls/Press';
import { zunaColors } from '../ui/tokens/colors';
import { s } from '../ui/tokens/styles';
import { zunaFonts } from '../ui/tokens/zunaFonts';
import { ZunaText } from '../ui/tokens/ZunaText';
import { presentationText } from '../ui/words/presentation';
import { Waiting } from './Waiting';

type Props = PropsWithChildren<{ enabled?: boolean; language?: string }>;

/** Nothing is drawn before the brand's faces are there. */
export function ZunaFontsBoundary({ enabled = true, language = 'en', children }: Props) {
  const [faces, setFaces] = useState(() => (enabled ? loadFonts(zunaFonts) : undefined));
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading');

  useEffect(() => {
    let latest = true;
    const settle = (next: typeof state) => () => latest && setState(next);
    faces?.then(settle('loaded'), settle('failed'));
    return () => {
      latest = false;
    };
  }, [faces]);

  if (!enabled || state === 'loaded') return children;
  if (state === 'loading') return <Waiting />;
  const retry = () => {
    setState('loading');
    setFaces(loadFonts(zunaFonts));
  };
  const retryLabel = presentationText(language, 'retryPresentation');
  return (
    <SafeAreaView style={styles.page}>
      <ZunaText role="alert" style={styles.failure}>
        {presentationText(language, 'fontLoadFailed')}
      </ZunaText>
      <Press label={retryLabel} onPress={retry} style={s.button}>
        <ZunaText style={s.buttonText}>{retryLabel}</ZunaText>
      </Press>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, backgroundColor: zunaColors.canvas },
  failure: { fontSize: 16, lineHeight: 23, textAlign: 'center', paddingHorizontal: 20 },
});
