/*
 * Shows that work on a map goes on, in two ways. One is a bar that sweeps without end, for work of
 * unknown length; the other names the stage of an installation, with a percentage where the sizes
 * allow one. Both run on effects that clean up after themselves, so no animation or timer outlives
 * its component.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { copy } from '../../base/texts';
import { movesByItself, onReducedMotion } from '../../platform/motion';
import { Notice } from '../../ui/controls/Notice';
import { useForeground } from '../../ui/hooks/useForeground';
import { colors } from '../../ui/tokens/colors';
import { ZunaText } from '../../ui/tokens/ZunaText';
import type { MapInstallProgress } from './mapGate';

/**
 * Milliseconds for one pass over the track.
 */
const sweep = 1800;
/** The part of the track that the moving piece takes. */
const piece = 0.36;

/** Says that something goes on, nobody knows how long. */
export function IndeterminateMapProgress({ label }: { label: string }) {
  const inFront = useForeground();
  const [reduced, setReduced] = useState(false);
  // A guess that holds until the first layout tells the real width.
  const [width, setWidth] = useState(300);
  // Made once and kept in state, so that renders don't replace the value that the animation is
  // moving.
  const [way] = useState(() => new Animated.Value(0));
  useEffect(() => onReducedMotion(setReduced), []);
  useEffect(() => {
    // With reduced motion the piece rests in view: on a track of 300, 0.28 puts it about 6 from
    // the left. At 0 it would be hidden.
    way.setValue(reduced ? 0.28 : 0);
    if (reduced || !inFront) return undefined;
    const once = { toValue: 1, duration: sweep, easing: Easing.inOut(Easing.ease), useNativeDriver: movesByItself };
    const moving = Animated.loop(Animated.timing(way, once));
    moving.start();
    return () => moving.stop();
  }, [way, reduced, inFront]);

  // Goes from just outside the left edge to just outside the right one: from -108 to 300 on a
  // track of 300.
  const translateX = way.interpolate({ inputRange: [0, 1], outputRange: [-piece * width, width] });
  return (
    <View role="progressbar" aria-label={label} style={styles.progress}>
      <View style={styles.track} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
        <Animated.View style={[styles.bar, styles.piece, { transform: [{ translateX }] }]} />
      </View>
      <ZunaText style={styles.label}>{label}</ZunaText>
    </View>
  );
}

const stageText = copy({
  catalog: ['Preparing', 'Подготовка', 'Омодасозӣ', 'Preparando', 'Tayyorlanmoqda'],
  map: ['Map and directions', 'Карта и маршруты', 'Харита ва масирҳо', 'Mapa e indicaciones', 'Xarita va yo‘nalishlar'],
  verify: ['Finishing preparation', 'Завершаем подготовку', 'Омодасозӣ ба охир мерасад', 'Terminando la preparación', 'Tayyorlash tugayapti'],
  graph: ['Map and directions', 'Карта и маршруты', 'Харита ва масирҳо', 'Mapa e indicaciones', 'Xarita va yo‘nalishlar'],
  slow: [
    'Download is taking longer. Do not start it again.',
    'Загрузка идёт дольше обычного. Не запускайте её заново.',
    'Боргирӣ тӯл кашид. Онро аз нав оғоз накунед.',
    'La descarga está tardando más. No la inicies de nuevo.',
    'Yuklab olish cho‘zilyapti. Uni qayta boshlamang.',
  ],
});

/**
 * Milliseconds without any progress before the text changes.
 */
const patience = 45000;

/** Never 100: as long as this is shown, something is left to do. */
const percentOf = ({ written = NaN, expected = 0 }: MapInstallProgress): number | undefined =>
  written >= 0 && expected > 0 ? Math.min(99, Math.floor((written / expected) * 100)) : undefined;

/** How far an installation is, and that nothing is wrong when it takes long. */
export function MapInstallNotice({ language, progress }: { language: string; progress: MapInstallProgress }) {
  const { stage, written, expected } = progress;
  // Any change of stage or size makes a new string, which starts the timer below afresh.
  const step = `${stage} ${written} ${expected}`;
  // Holds the step that took too long and not a flag, so the slow text goes away by itself as soon
  // as the step changes.
  const [slowAt, setSlowAt] = useState<string>();
  useEffect(() => {
    const timer = setTimeout(() => setSlowAt(step), patience);
    return () => clearTimeout(timer);
  }, [step]);
  // 50 of 200 gives 25, and 200 of 200 still gives 99. Without an expected size there is no
  // percentage and no bar.
  const percent = percentOf(progress);
  const text = stageText(language, slowAt === step ? 'slow' : stage);
  return (
    <View testID={`zuna-map-install-${stage}`} style={styles.progress}>
      <Notice text={percent === undefined ? text : `${text} · ${percent}%`} />
      {percent !== undefined && (
        <View role="progressbar" aria-label={text} aria-valuemin={0} aria-valuemax={100} aria-valuenow={percent} style={styles.track}>
          <View style={[styles.bar, { width: `${percent}%` }]} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  progress: { alignSelf: 'stretch', gap: 8 },
  track: { height: 6, borderRadius: 3, overflow: 'hidden', backgroundColor: colors.border },
  bar: { height: 6, borderRadius: 3, backgroundColor: colors.accent },
  piece: { width: `${100 * piece}%` },
  label: { fontSize: 13, lineHeight: 19, textAlign: 'center', color: colors.muted },
});
