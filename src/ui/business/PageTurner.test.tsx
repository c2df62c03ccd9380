/*
 * Checks which element is revealed after a page of rows has been replaced, with the rows standing
 * either beside the turner or inside a frame.
 */
import { render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { expect, test, vi } from 'vitest';
import { RevealContext } from '../hooks/reveal';
import { PageTurner } from './PageTurner';

const rowsOf = (names: readonly string[]) => names.map(name => <Text key={name}>{name}</Text>);

// In the frame no sibling of the turner is new, since the frame itself stays, so the whole frame
// is revealed and its text reads 'MintDill'.
test.each<[string, (rows: ReactNode) => ReactNode, string]>([
  ['among other things', rows => rows, 'Mint'],
  ['in a frame of their own', rows => <View testID="rows">{rows}</View>, 'MintDill'],
])('another page of rows %s is read from its first row', (_where, hold, first) => {
  const reveal = vi.fn<(piece: unknown) => void>();
  const list = (names: readonly string[], turning = false) => (
    <RevealContext value={reveal}>
      <Text>Herbs</Text>
      {hold(rowsOf(names))}
      <PageTurner page={{ next: () => undefined, turning }} />
    </RevealContext>
  );
  const { rerender } = render(list(['Basil', 'Cress']));
  // Turning begins while the old rows still stand; this is when they are remembered.
  rerender(list(['Basil', 'Cress'], true));
  expect(reveal).not.toHaveBeenCalled();
  rerender(list(['Mint', 'Dill']));
  expect(reveal.mock.calls.map(([piece]) => (piece as Element).textContent)).toEqual([first]);
  expect(screen.getByText('Herbs')).toBeTruthy();
});
