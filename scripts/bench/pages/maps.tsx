/*
 * Draws the same 1,000 points twice, once through the app's map component and once with the map
 * library alone, so that the two can be compared. The positions are computed from their index and
 * then shaped for each side: venues for the app, GeoJSON features for the library. Both pages
 * first fetch the same style, and each changes something visible when its map has got far enough,
 * the text on one and the button on the other.
 */
import type { StyleSpecification } from 'maplibre-gl';
import { useEffect, useRef, useState } from 'react';
import { Text, View } from 'react-native';
import { CommerceMapRenderer } from '../../../src/maps/views/CommerceMapRenderer';

const asKey = (key: string) => key;

/** Points all over the town, the same each time. */
const positions = Array.from({ length: 1000 }, (_, index) => ({
  longitude: 68.787 + 0.02 * Math.sin(index * 12.9),
  latitude: 38.5598 + 0.015 * Math.sin(index * 78.2),
}));
const venues = positions.map((position, index) => ({ venue_id: String(index), name: '', venue_kind: 'MARKET', position }));
/**
 * GeoJSON puts longitude before latitude; the other way round the points would land far from the
 * town.
 */
const places = {
  type: 'FeatureCollection' as const,
  features: positions.map(({ longitude, latitude }) => ({
    type: 'Feature' as const,
    properties: {},
    geometry: { type: 'Point' as const, coordinates: [longitude, latitude] },
  })),
};

/** The demo pack lies beside the page. */
async function readStyle(): Promise<StyleSpecification> {
  // Paths in quotes that begin with tiles/ or fonts/ get the page's origin and /pack/ in front,
  // because the map library needs full addresses. The opening quote in the pattern leaves the same
  // words elsewhere in a string alone.
  const text = await (await fetch('/pack/style.json')).text();
  return JSON.parse(text.replace(/"(tiles|fonts)\//g, `"${location.origin}/pack/$1/`)) as StyleSpecification;
}

function useStyle() {
  const [style, setStyle] = useState<StyleSpecification>();
  useEffect(() => void readStyle().then(setStyle), []);
  return style;
}

export function Points() {
  const style = useStyle();
  // Turns true at the first area that the map reports, and the text below goes from Points to
  // Seen.
  const [seen, see] = useState(false);
  if (!style) return null;
  const answer = { styleURL: style as object, ready: true };
  return (
    <>
      <CommerceMapRenderer country="TJ" venues={venues} t={asKey} style={answer} onArea={() => see(true)} />
      <Text>{seen ? 'Seen' : 'Points'}</Text>
    </>
  );
}

/** The same from the map library alone. */
export function BarePoints() {
  const style = useStyle();
  const place = useRef<View>(null);
  const [drawn, setDrawn] = useState(false);
  useEffect(() => {
    async function draw(mapStyle: StyleSpecification) {
      // The library is loaded only when this page draws, so the other pages don't run it.
      const { Map } = await import('maplibre-gl');
      // On the web the ref of a View holds its DOM element, which the types don't tell.
      const container = place.current as unknown as HTMLElement;
      const map = new Map({ container, style: mapStyle, center: [68.787, 38.5598], zoom: 13 });
      // A source or a layer can be added only once the style has loaded. The button is enabled
      // after both are in.
      map.on('load', () => {
        map.addSource('points', { type: 'geojson', data: places, cluster: true, clusterRadius: 40 });
        map.addLayer({ id: 'points', type: 'circle', source: 'points', paint: { 'circle-radius': 10 } });
        setDrawn(true);
      });
    }
    // The first render has no style yet; the effect runs again when it arrives.
    if (style) void draw(style);
  }, [style]);
  return (
    <>
      <View ref={place} style={{ height: 300 }} />
      <button disabled={!drawn}>Points</button>
    </>
  );
}
