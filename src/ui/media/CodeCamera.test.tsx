/*
 * Checks that hiding a place stops its camera and that showing it again asks for a new one.
 */
import { render, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { Hidden } from '../controls/Hidden';
import { CodeCamera } from './CodeCamera';

/**
 * The inner `Hidden` stays open throughout, so the camera has to heed the outer one, not just its
 * nearest.
 */
const place = (closed: boolean) => (
  <Hidden when={closed}>
    <Hidden when={false}>
      <CodeCamera formats={[]} onCode={vi.fn()} />
    </Hidden>
  </Hidden>
);

test('a camera in a place that somebody closed is off until the place is open again', async () => {
  const track = Object.assign(new EventTarget(), { stop: vi.fn() });
  const getUserMedia = vi.fn(async () => ({ getTracks: () => [track] }));
  vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue();
  vi.stubGlobal('navigator', { permissions: { query: async () => ({ state: 'granted' }) }, mediaDevices: { getUserMedia } });
  const { rerender } = render(place(false));
  await waitFor(() => expect(getUserMedia).toHaveBeenCalledOnce());
  rerender(place(true));
  // Expected without waiting: the track has to stop in the same step that hides the place.
  expect(track.stop).toHaveBeenCalledOnce();
  rerender(place(false));
  // A stopped track can't be used again, hence a second request.
  await waitFor(() => expect(getUserMedia).toHaveBeenCalledTimes(2));
});
