import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { MapViewProps } from '../../platform/mapView';
import { bringToFront } from '../../testing/foreground';
import { CommerceMapRenderer } from './CommerceMapRenderer';

// Vitest hoists this above the imports, so the component gets the mocked module.
vi.mock('../../platform/mapView', () => ({
  MapView: ({ onFailed, onRegion }: MapViewProps) => (
    <>
      <button onClick={onFailed}>map</button>
      <button onClick={() => onRegion([[68, 38], [69, 39]], 9)}>from its southwest</button>
      <button onClick={() => onRegion([[69, 39], [68, 38]], 9)}>from its northeast</button>
    </>
  ),
}));

test('a map that could not be drawn is tried again when its reader comes back', async () => {
  const style = { ready: true, styleURL: {} };
  render(<CommerceMapRenderer style={style} country="TJ" venues={[]} placePicker t={key => key} />);
  fireEvent.click(screen.getByText('map'));
  screen.getByText('tolvar.map.unavailable');
  // Both steps are needed: the failure is kept under the foreground state, which has to change.
  await bringToFront(false);
  await bringToFront(true);
  screen.getByText('map');
});

test.each(['from its southwest', 'from its northeast'])('the area on view is searched, told %s', corner => {
  const search = vi.fn();
  render(<CommerceMapRenderer style={{ ready: true, styleURL: {} }} country="TJ" venues={[]} placePicker onArea={search} t={key => key} />);
  fireEvent.click(screen.getByText(corner));
  fireEvent.click(screen.getByText('tolvar.map.searchArea'));
  expect(search).toHaveBeenCalledWith({ min_lon: 68, max_lon: 69, min_lat: 38, max_lat: 39 });
});
