/*
 * Checks that a camera switched on before the app leaves the front is drawn again on return,
 * without a second press.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { anOwner } from '../../testing/AtWork';
import { bringToFront } from '../../testing/foreground';
import { OwnerContext } from '../../ui/hooks/useOwner';
import { PublicLocationReader } from './PublicLocationReader';

// Draws a bare word, so a text query tells whether the camera is there.
vi.mock('../../ui/media/CodeCamera', () => ({ CodeCamera: () => 'camera' }));

test('a reader whom the system asks about the camera comes back to it', async () => {
  render(
    <OwnerContext value={anOwner({})}>
      <PublicLocationReader market="m" scope="ann" />
    </OwnerContext>,
  );
  fireEvent.click(screen.getByRole('button', { name: 'Scan a location QR' }));
  // The reader draws nothing while in the background.
  await bringToFront(false);
  expect(screen.queryByText('camera')).toBeNull();
  await bringToFront(true);
  screen.getByText('camera');
});
