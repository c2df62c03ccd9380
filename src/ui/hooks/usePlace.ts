import { useLayoutEffect, useState } from 'react';
import type { View } from 'react-native';

/** Where a view stands in the window, from top to bottom. */
export type Place = { readonly top: number; readonly bottom: number };

/** Asks for the place of a view. Only the newest question is answered. */
function surveyor() {
  let tell: ((place: Place) => void) | undefined;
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

export function usePlace(tell: (place: Place) => void) {
  const [place] = useState(surveyor);
  useLayoutEffect(() => place.answer(tell));
  useLayoutEffect(() => place.cancel, [place]);
  return place;
}
