import { useLayoutEffect, useState } from 'react';
import type { View } from 'react-native';

/** Where a view stands in the window, from top to bottom. */
export type Span = { readonly top: number; readonly bottom: number };

/** Asks where a view stands. Only the newest question is answered. */
function surveyor() {
  let tell: ((span: Span) => void) | undefined;
  let view: View | null = null;
  let question = 0;
  let frame = 0;
  const ask = () => {
    const own = ++question;
    view?.measureInWindow((_left, top, _width, height) => {
      if (question === own) tell?.({ top, bottom: top + height });
    });
  };
  const cancel = () => {
    cancelAnimationFrame(frame);
    question += 1;
  };
  return {
    /** Who is told from now on. */
    answer: (next: typeof tell) => void (tell = next),
    /** Given to the view as its `ref`. */
    view: (next: View | null) => void (view = next),
    ask,
    /** Asks at the next frame, once, however often it is called until then. */
    askSoon() {
      cancelAnimationFrame(frame);
      frame = requestAnimationFrame(ask);
    },
    cancel,
  };
}

export function useSpan(tell: (span: Span) => void) {
  const [span] = useState(surveyor);
  useLayoutEffect(() => span.answer(tell));
  useLayoutEffect(() => span.cancel, [span]);
  return span;
}
