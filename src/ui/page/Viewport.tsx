import { createContext, type PropsWithChildren, useEffect, useMemo, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { signal } from '../../base/signal';
import { Hidden } from '../controls/Hidden';
import { type Place, usePlace } from '../hooks/usePlace';
import { useBusinessVisual } from '../look/visual';
import { s } from '../tokens/styles';
import { MediaViewportContext } from './mediaViewport';

/** Brings the page back to its top; one that is out of sight, once it is seen again. */
export const FrameScrollContext = createContext<() => void>(() => undefined);

type Props = PropsWithChildren<{ inactive: boolean; pageKey?: string }>;

/** The scrolling part of a page, which tells its content where on screen it is. */
export function Viewport({ inactive, pageKey, children }: Props) {
  const business = useBusinessVisual() !== undefined;
  const [measured, setMeasured] = useState({ top: 0, bottom: 0, epoch: 0 });
  const place = usePlace((found: Place) => setMeasured(({ epoch }) => ({ ...found, epoch: epoch + 1 })));
  const [scrolled] = useState(() => signal());
  const scroll = useRef<ScrollView>(null);
  const shown = useRef(false);
  const shownPage = useRef<string>(undefined);

  useEffect(() => {
    shown.current = !inactive;
    if (!inactive && pageKey && pageKey !== shownPage.current) {
      shownPage.current = pageKey;
      scroll.current?.scrollTo({ y: 0, animated: false });
    }
    place.askSoon();
    return place.cancel;
  }, [place, inactive, pageKey]);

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
  return (
    <View ref={place.view} onLayout={place.askSoon} style={styles.viewport}>
      <Hidden when={inactive} style={styles.fill}>
        <ScrollView
          ref={scroll}
          scrollEventThrottle={160}
          onScroll={() => scrolled.notify()}
          onContentSizeChange={place.askSoon}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[s.content, business && styles.business]}
        >
          <FrameScrollContext value={toTop}>
            <MediaViewportContext value={media}>{children}</MediaViewportContext>
          </FrameScrollContext>
        </ScrollView>
      </Hidden>
    </View>
  );
}

const styles = StyleSheet.create({
  viewport: { flex: 1, minHeight: 0, overflow: 'hidden' },
  fill: { flex: 1 },
  business: { paddingBottom: 24, gap: 8 },
});
