/*
 * Checks, with a faked browser camera, that capture is disabled again after the camera was lost
 * and a retry has not yet given a picture.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { InBusiness } from '../../testing/business';
import { CameraCapture } from './CameraCapture';

/**
 * The button marks itself through `aria-disabled`, so that attribute is read and not `disabled`.
 */
const isReady = () => screen.getByRole('button', { name: 'tolvar.capture' }).ariaDisabled !== 'true';

test('nothing is photographed from a preview whose camera another app took, until there is a camera again', async () => {
  // A real `EventTarget`, so that the test can send `ended` as a browser does when a track stops
  // by itself.
  const track = Object.assign(new EventTarget(), { stop: vi.fn() });
  const play = vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue();
  vi.stubGlobal('navigator', {
    permissions: { query: async () => ({ state: 'granted' }) },
    mediaDevices: { getUserMedia: async () => ({ getTracks: () => [track] }) },
  });
  await act(async () => {
    render(<CameraCapture request={{ purpose: 'GENERAL_PICKUP', send: vi.fn() }} onClose={vi.fn()} />, { wrapper: InBusiness });
  });
  expect(isReady()).toBe(true);
  await act(async () => void track.dispatchEvent(new Event('ended')));
  screen.getByText('The camera did not start');
  // From here on `play` never settles: the retried camera is asked for but shows no picture yet.
  play.mockReturnValue(new Promise(() => {}));
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Try again' })));
  expect(isReady()).toBe(false);
});
