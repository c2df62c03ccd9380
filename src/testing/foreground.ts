import { act } from '@testing-library/react';

/** Sends the app to the background, or back to the front. */
export const bringToFront = (inFront: boolean) =>
  act(async () => {
    Object.defineProperty(document, 'visibilityState', { configurable: true, value: inFront ? 'visible' : 'hidden' });
    document.dispatchEvent(new Event('visibilitychange'));
  });
