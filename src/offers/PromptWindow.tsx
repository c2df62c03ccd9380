/*
 * Lays a window over the page, with a list that scrolls and a foot that stays in sight. Each
 * layout or size change of the list raises an epoch, and the panel takes touches once a timer has
 * run out for the epoch that is current. The epoch also goes down to the content with the media
 * viewport. In the other direction, AtFoot hands a piece of the content up through a context, to
 * be drawn in the foot.
 */
import { createContext, type PropsWithChildren, type ReactNode, use, useEffect, useLayoutEffect, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Button } from '../ui/controls/Button';
import { Overlay } from '../ui/controls/Overlay';
import { useForeground } from '../ui/hooks/useForeground';
import { MediaViewportContext } from '../ui/page/mediaViewport';
import { BuyerOrderSurfaceContext } from '../ui/page/orderSurface';
import { colors } from '../ui/tokens/colors';

/**
 * Undefined means that there is no window around, and AtFoot then draws its children where it
 * stands.
 */
const FootContext = createContext<((piece: ReactNode) => void) | undefined>(undefined);

/** Stands at the foot of the window, where the list above can't push it out of sight; elsewhere in its place. */
export function AtFoot({ children }: PropsWithChildren) {
  const place = use(FootContext);
  // A layout effect hands the piece over before the screen is painted, so the foot isn't seen
  // without it first. The window has one slot: a second AtFoot would replace the piece of the
  // first.
  useLayoutEffect(() => place?.(children), [place, children]);
  // Kept apart from the effect above, so that the slot is emptied when the piece goes away and not
  // between two versions of it.
  useLayoutEffect(() => () => place?.(null), [place]);
  return place ? null : children;
}

type Props = PropsWithChildren<{
  /** Only spoken. */
  title: string;
  closeLabel: string;
  /**
   * Tells that the window may be closed now, not that it is closing: while it is false, the close
   * button is disabled.
   */
  closing: boolean;
  onClose: () => void;
  /** Always in sight, above the button that closes. */
  foot: ReactNode;
}>;

/** Milliseconds in which a finger that was on its way to something else comes down. */
const settling = 400;

/** Stands over whatever is on screen until the person has decided, or closes it. */
export function PromptWindow({ title, closeLabel, closing, onClose, foot, children }: Props) {
  const { height } = useWindowDimensions();
  const [epoch, setEpoch] = useState(0);
  // The epoch for which the time has run out. It starts undefined, which differs from epoch 0, so
  // a new window takes no touches at first.
  const [settled, settle] = useState<number>();
  const [piece, place] = useState<ReactNode>(null);
  // Each new epoch drops the running timer and starts another. If the list changes 300 ms after
  // the window came, touches are taken from 700 ms on, not from 400.
  useEffect(() => {
    const timer = setTimeout(() => settle(epoch), settling);
    return () => clearTimeout(timer);
  }, [epoch]);
  return (
    <Overlay aria-label={title} transparent animationType="fade" shown={useForeground()} closing={closing} onClose={onClose}>
      <View style={styles.backdrop}>
        <View style={styles.panel} pointerEvents={settled === epoch ? 'auto' : 'none'}>
          <ScrollView
            style={styles.scroll}
            contentContainerStyle={styles.content}
            onLayout={() => setEpoch(epoch + 1)}
            onContentSizeChange={() => setEpoch(epoch + 1)}
          >
            <BuyerOrderSurfaceContext value={undefined}>
              <MediaViewportContext value={{ top: 0, bottom: height, epoch, enabled: true }}>
                <FootContext value={place}>{children}</FootContext>
              </MediaViewportContext>
            </BuyerOrderSurfaceContext>
          </ScrollView>
          <View style={styles.foot}>
            {piece}
            {foot}
            <Button compact secondary title={closeLabel} disabled={!closing} onPress={onClose} />
          </View>
        </View>
      </View>
    </Overlay>
  );
}

/**
 * The panel ends at 90% of the height and the list is the part that may shrink, so long content
 * scrolls instead of pushing the foot out.
 */
const styles = StyleSheet.create({
  backdrop: { flex: 1, justifyContent: 'center', padding: 12, backgroundColor: 'rgba(25, 27, 24, 0.55)' },
  panel: {
    width: '100%',
    maxWidth: 480,
    maxHeight: '90%',
    alignSelf: 'center',
    borderRadius: 16,
    overflow: 'hidden',
    backgroundColor: colors.canvas,
  },
  scroll: { flexGrow: 0, flexShrink: 1 },
  content: { padding: 14, gap: 8 },
  foot: { paddingHorizontal: 14, paddingVertical: 8, borderTopWidth: 1, borderColor: colors.border },
});
