/*
 * Checks what Press adds for browsers: the space bar for roles other than a button, and the spoken
 * state of a chosen button.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { Press } from './Press';

/**
 * A held key sends one first keydown and then repeats; the pair stands for both.
 */
const holdSpace = () =>
  [false, true].forEach(repeat => fireEvent.keyDown(screen.getByLabelText('One'), { key: ' ', repeat }));

test.each(['switch', 'tab', 'radio', 'combobox'] as const)('the space bar presses a %s once, however long it is held', role => {
  const onPress = vi.fn();
  const { rerender } = render(<Press role={role} label="One" onPress={onPress} />);
  holdSpace();
  // The second hold meets a disabled control, so the single call must come from the first.
  rerender(<Press role={role} label="One" disabled onPress={onPress} />);
  holdSpace();
  expect(onPress).toHaveBeenCalledOnce();
});

test('a browser hears which of several buttons is the chosen one', () => {
  render(['One', 'Two'].map(label => <Press key={label} label={label} aria-selected={label === 'Two'} />));
  expect(screen.getByRole('button', { pressed: true }).ariaLabel).toBe('Two');
});
