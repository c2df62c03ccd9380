import { createContext, type ReactNode, use, useEffect, useState } from 'react';
import { View } from 'react-native';
import { type Span, useSpan } from '../hooks/useSpan';

/** The part of a page that is on screen, in the window's coordinates. */
export type MediaViewport = Span & {
  /** Grows with every change of the page's layout: what stands in it measures itself anew. */
  readonly epoch: number;
  readonly enabled: boolean;
  /** The same, while the page is scrolled. Gives the operation that ends it. */
  readonly onScroll?: (measure: () => void) => () => void;
};

export const MediaViewportContext = createContext<MediaViewport | undefined>(undefined);

/**
 * Whether a view stands in the part of the page that is on screen, or so many points from it. `view` and `onLayout`
 * belong to the view. What was there counts until it is `parting` away.
 */
export function useInView(enabled: boolean, margin = 0, parting = margin) {
  const viewport = use(MediaViewportContext);
  const live = enabled && viewport?.enabled ? viewport : undefined;
  const [seen, see] = useState(false);
  // Only what comes into sight or leaves it is drawn anew: a page that is scrolled measures all the time.
  const span = useSpan(({ top, bottom }) =>
    see(last => {
      const reach = last ? parting : margin;
      return live !== undefined && bottom > top && top < live.bottom + reach && bottom > live.top - reach;
    }),
  );
  useEffect(() => {
    if (!live) return undefined;
    span.askSoon();
    const endScroll = live.onScroll?.(span.ask);
    return () => {
      endScroll?.();
      span.cancel();
    };
  }, [span, live]);
  return { inView: live !== undefined && seen, view: span.view, onLayout: span.askSoon };
}

/** How far outside the screen media may already load, */
const nearby = 64;
/** and from where on they are given up: who scrolls up and down sees the same pictures again and again. */
const gone = 3000;

type Props = { enabled: boolean; children: (visible: boolean) => ReactNode };

/** Tells its content whether it is on screen or near it, so that media load only there. */
export function VisibleMedia({ enabled, children }: Props) {
  const { inView, view, onLayout } = useInView(enabled, nearby, gone);
  return (
    <View ref={view} onLayout={onLayout}>
      {children(inView)}
    </View>
  );
}
