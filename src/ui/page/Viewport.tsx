import { createContext, type PropsWithChildren, use, useEffect, useMemo, useRef, useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { signal } from '../../base/signal';
import { Hidden } from '../controls/Hidden';
import { RevealContext } from '../hooks/reveal';
import { useSpan } from '../hooks/useSpan';
import { useBusinessVisual } from '../look/visual';
import { colors } from '../tokens/colors';
import { s } from '../tokens/styles';
import { MediaViewportContext } from './mediaViewport';

/** Brings the page back to its top; one that is out of sight, once it is seen again. */
export const FrameScrollContext = createContext<() => void>(() => undefined);

/** A piece that comes into sight when it appears: an answer to what was pressed somewhere else on the page. */
export function Appearing({ children }: PropsWithChildren) {
  const piece = useRef<View>(null);
  const isNew = useRef(true);
  const reveal = use(RevealContext);
  useEffect(() => {
    if (!piece.current) return;
    reveal(piece.current, () => {
      const first = isNew.current;
      isNew.current = false;
      return first;
    });
  }, [reveal]);
  return <View ref={piece}>{children}</View>;
}

/** A piece of the page to which presses elsewhere on it lead, at once: what appears on the way would push it aside. */
export function useReveal() {
  const piece = useRef<View>(null);
  const reveal = use(RevealContext);
  return { piece, show: () => void (piece.current && reveal(piece.current, () => true, false)) };
}

/** So much stands above a piece that is brought into sight. */
const apart = 8;

type Props = PropsWithChildren<{ inactive: boolean; pageKey?: string; /** What is said of the wheel that turns over all that is seen. */ busy?: string | false }>;

/** The scrolling part of a page, which tells its content where on screen it is. */
export function Viewport({ inactive, pageKey, busy = false, children }: Props) {
  const business = useBusinessVisual() !== undefined;
  const [measured, setMeasured] = useState({ top: 0, bottom: 0, epoch: 0 });
  const span = useSpan(found => setMeasured(({ epoch }) => ({ ...found, epoch: epoch + 1 })));
  const [scrolled] = useState(() => signal());
  const scroll = useRef<ScrollView>(null);
  const content = useRef<View>(null);
  const shown = useRef(false);
  const shownPage = useRef<string>(undefined);

  useEffect(() => {
    shown.current = !inactive;
    if (!inactive && pageKey && pageKey !== shownPage.current) {
      shownPage.current = pageKey;
      scroll.current?.scrollTo({ y: 0, animated: false });
    }
    span.askSoon();
    return span.cancel;
  }, [span, inactive, pageKey]);

  const media = useMemo(
    () => ({ ...measured, enabled: !inactive && measured.bottom > measured.top, onScroll: scrolled.subscribe }),
    [measured, inactive, scrolled],
  );
  const toTop = useMemo(
    () => () => {
      if (shown.current) scroll.current?.scrollTo({ y: 0, animated: true });
      else shownPage.current = undefined;
    },
    [],
  );
  const { top, bottom } = measured;
  const reveal = useMemo(
    () => (piece: View, wanted: () => boolean, animated = true) =>
      piece.measureInWindow((_left, from, _width, height) => {
        if (!height || !wanted() || (from >= top && from + Math.min(height, bottom - top - apart) <= bottom)) return;
        // The page may be moving: only the place within it is sure.
        piece.measureLayout(content.current!, (_x, y) => scroll.current?.scrollTo({ y: y - apart, animated }));
      }),
    [top, bottom],
  );
  return (
    <View role="main" ref={span.view} onLayout={span.askSoon} style={styles.viewport}>
      <Hidden when={inactive} style={styles.fill}>
        <ScrollView
          // A page on which nothing can be pressed right now is still read with the keyboard.
          tabIndex={0}
          ref={scroll}
          scrollEventThrottle={160}
          onScroll={() => scrolled.notify()}
          onContentSizeChange={span.askSoon}
          keyboardShouldPersistTaps="handled"
        >
          <View ref={content} style={[s.content, styles.content, business && styles.business]}>
            <FrameScrollContext value={toTop}>
              <RevealContext value={reveal}>
                <MediaViewportContext value={media}>{children}</MediaViewportContext>
              </RevealContext>
            </FrameScrollContext>
          </View>
        </ScrollView>
      </Hidden>
      {busy !== false && (
        <View style={styles.busy}>
          <ActivityIndicator aria-label={busy} color={colors.accent} style={styles.indicator} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  viewport: { flex: 1, minHeight: 0, overflow: 'hidden' },
  fill: { flex: 1 },
  content: { gap: 8 },
  business: { paddingBottom: 24 },
  busy: { position: 'absolute', top: 2, left: 0, right: 0, alignItems: 'center', pointerEvents: 'none' },
  indicator: { padding: 4, borderRadius: 20, backgroundColor: colors.text },
});
