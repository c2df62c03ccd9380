/*
 * Checks where a lifted button is drawn and whether its presses still arrive. A small page offers
 * a strip through the context, and the button inside its content either moves there or stays where
 * it was written.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { Button } from '../controls/Button';
import { useWorkPrimarySurface, WorkPrimaryAction, WorkPrimaryControl, WorkPrimarySurfaceContext } from './WorkPrimaryAction';

const onPress = vi.fn<() => void>();

function Page({ enabled = true, disabled = false }) {
  const { context, presentation } = useWorkPrimarySurface('page', enabled);
  return (
    <>
      <div data-testid="content">
        <WorkPrimarySurfaceContext value={context}>
          <WorkPrimaryAction intent="1">
            <Button title="Accept" disabled={disabled} onPress={onPress} />
          </WorkPrimaryAction>
        </WorkPrimarySurfaceContext>
      </div>
      <div data-testid="strip">{presentation?.action && <WorkPrimaryControl action={presentation.action} />}</div>
    </>
  );
}

/**
 * Throws unless exactly one button is on screen, so it also proves that the button isn't drawn in
 * both places.
 */
const place = () => screen.getByRole('button').closest('[data-testid]')?.getAttribute('data-testid');

test('the main action stands in the strip of the page, and back in its place while the page takes none', () => {
  const { rerender } = render(<Page />);
  expect(place()).toBe('strip');
  fireEvent.click(screen.getByRole('button'));
  // The lifted copy has to follow its source: once disabled, the second click adds nothing and the
  // count stays at 1.
  rerender(<Page disabled />);
  fireEvent.click(screen.getByRole('button'));
  expect(onPress).toHaveBeenCalledTimes(1);
  rerender(<Page enabled={false} />);
  expect(place()).toBe('content');
});
