import { fireEvent, render, screen } from '@testing-library/react';
import { test, vi } from 'vitest';
import type { MapViewProps } from '../../platform/mapView';
import { bringToFront } from '../../testing/foreground';
import { CommerceMapRenderer } from './CommerceMapRenderer';

vi.mock('../../platform/mapView', () => ({
  MapView: ({ onFailed }: MapViewProps) => <button onClick={onFailed}>map</button>,
}));

test('a map that could not be drawn is tried again when its reader comes back', async () => {
  const style = { ready: true, styleURL: {} };
  render(<CommerceMapRenderer style={style} country="TJ" venues={[]} placePicker t={key => key} />);
  fireEvent.click(screen.getByText('map'));
  screen.getByText('tolvar.map.unavailable');
  await bringToFront(false);
  await bringToFront(true);
  screen.getByText('map');
});
