/*
 * Draws venues, a market's directory and up to two ways on one map, with a button to search the
 * area in sight. Each render turns the props into GeoJSON sources and into the places that
 * `useViewport` frames. What the map reports comes back through its callbacks: loads are counted,
 * a failure is remembered for its style, and each new region is kept for the search button. Until
 * the style is ready, or when there is nothing to draw it with, a notice stands in its place.
 */
import type { Position } from 'geojson';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { LonLat } from '../../base/earth';
import { identity } from '../../base/ids';
import { type Bounds, MapView, type Pressed } from '../../platform/mapView';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { useForeground } from '../../ui/hooks/useForeground';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { colors } from '../../ui/tokens/colors';
import type { Translate } from '../../ui/words/language';
import { decodeValhallaPolyline6ToGeoJson } from '../routing/lines';
import {
  coordinateOf,
  directoryCollection,
  lineCollection,
  type MapFeature,
  type MapVenue,
  marketFeatureBounds,
  venueCollection,
} from './geometry';
import { directoryLayers, routeLayers, venueLayers, walkingLayers } from './layers';
import type { StyleAnswer } from './mapStyle';
import { markersOf, type Moving } from './markers';
import { useViewport } from './viewport';

export type MapArea = { readonly min_lon: number; readonly max_lon: number; readonly min_lat: number; readonly max_lat: number };

export type CommerceMapProps = Moving & {
  country: string;
  venues: readonly MapVenue[];
  selected?: string | null;
  onSelect?: (venue: string) => void;
  /** Shows a button that searches what is in sight. */
  onArea?: (area: MapArea) => void;
  marketFeatures?: readonly MapFeature[];
  selectedFeature?: string | null;
  onSelectFeature?: (feature: string) => void;
  marketRoute?: { readonly state: string; readonly coordinates?: readonly Position[] } | null;
  route?: { readonly source: string; readonly polyline?: string } | null;
  /** Leaves the view where the person put it for as long as `viewportBinding` is the same. */
  preserveReadViewport?: boolean;
  viewportBinding?: string;
  guidanceText?: string;
  presentationHeight?: number;
  /** Shows a map also while there is nothing on it. */
  placePicker?: boolean;
  /** Takes the place that somebody presses, to the metre. */
  onPlace?: (at: LonLat) => void;
  t: Translate;
};

const nothing = lineCollection(undefined);
/**
 * Keeps a given height between 200 and 360: 100 becomes 200 and 900 becomes 360. Without a finite
 * number it is 300.
 */
const heightOf = (height: number | undefined) => (Number.isFinite(height) ? Math.min(360, Math.max(200, height!)) : 300);

/** Between two corners, whichever comes first. */
const areaOf = ([[lon, lat], [toLon, toLat]]: Bounds): MapArea => ({
  min_lon: Math.min(lon, toLon),
  max_lon: Math.max(lon, toLon),
  min_lat: Math.min(lat, toLat),
  max_lat: Math.max(lat, toLat),
});

/** Venues, the directory of a market and ways between them, on the map that is installed. */
export function CommerceMapRenderer({ style, ...props }: CommerceMapProps & { style: StyleAnswer }) {
  const { country, venues, selected, onSelect, onArea, t, marketFeatures = [], selectedFeature, onSelectFeature } = props;
  const { marketRoute, route, participants = [], preserveReadViewport, viewportBinding, placePicker } = props;
  // Back in the app, a map that couldn't be drawn is tried again.
  const [failed, fail] = useKeyed<StyleAnswer['styleURL']>(String(useForeground()), null);
  // Counts how often the map has loaded. The count goes to `useViewport`, and once it is above 0
  // the map stays even when no place is left to centre on.
  const [drawn, setDrawn] = useState(0);
  // The area is kept with the country it was seen in, so that it can be told apart after a switch.
  const [seen, see] = useState<{ country: string; area: MapArea }>();

  const venueData = venueCollection(venues);
  const featureData = directoryCollection(marketFeatures);
  // Only a path in this state is drawn; for another state the source stays in the map with no
  // features.
  const walkingData = lineCollection(marketRoute?.state === 'VERIFIED_PATH' ? marketRoute.coordinates : undefined);
  // Only a line that came from the server is decoded. Otherwise the shared empty collection
  // `nothing` fills the source below.
  const routeData = decodeValhallaPolyline6ToGeoJson(route?.source === 'server' ? route.polyline : undefined);

  const at = venues.map(({ position }) => coordinateOf(position)).filter(place => place !== null);
  const chosen = coordinateOf(venues.find(({ venue_id }) => venue_id === selected)?.position);
  const destination = coordinateOf(props.destination);
  const people = participants.map(({ lon, lat }): LonLat => [lon, lat]);
  // Frames the selected feature. Where none is selected, or the selected one has no usable place,
  // the whole directory is framed instead.
  const feature = marketFeatureBounds(marketFeatures.filter(({ id }) => id === selectedFeature)) ?? marketFeatureBounds(marketFeatures);
  // As soon as there are participants they alone are framed; venues and the destination count only
  // without them.
  const places = people.length ? people : [...at, ...(destination ? [destination] : [])];
  // What identifies the current view. With `preserveReadViewport` the places are left out, so
  // moving people or new search results don't make it a different view; only another country or
  // binding does.
  const view = preserveReadViewport ? identity(country, viewportBinding) : identity(country, places);
  const viewport = useViewport(drawn, { view, selected: chosen, destination, places, feature });

  // The first place known, from the most specific to the most general. With none, the map gets no
  // `start` at all.
  const center = chosen ?? people[0] ?? destination ?? at[0] ?? feature?.center;
  const { styleURL, ready } = style;
  // The early returns stand below all the hooks, because React needs the same hooks to run in each
  // render.
  if (!ready) return <Notice text={t('tolvar.map.loading')} />;
  // A map that is there stays, also when a search finds nothing to show on it.
  const canShow = styleURL && failed !== styleURL && (placePicker || center || drawn > 0);
  // A failure counts only against the `styleURL` it happened with, so another style is tried at
  // once.
  if (!canShow) return <Notice tone="problem" text={t('tolvar.map.unavailable')} />;

  // Clusters share this source with the venues. What has no `venue_id` of its own, such as a
  // cluster, is passed to the viewport to open, and a failure to do so is ignored. While `onPlace`
  // is given this handler isn't attached, so venues don't take the press.
  const pressVenue = (pressed: Pressed) => {
    const venue = pressed.properties['venue_id'];
    if (typeof venue === 'string') onSelect?.(venue);
    else viewport.open(pressed).catch(() => undefined);
  };
  const pressFeature = ({ properties }: Pressed) => {
    const id = properties['map_feature_id'];
    if (typeof id === 'string') onSelectFeature?.(id);
  };
  // After a change of country the old area is ignored, which disables the search button until the
  // new map reports a region.
  const area = seen?.country === country ? seen.area : undefined;
  return (
    <View style={styles.block}>
      <View role="region" aria-label={t('tolvar.map.view')} style={[styles.map, { height: heightOf(props.presentationHeight) }]}>
        <MapView
          key={country}
          ref={viewport.take}
          mapStyle={styleURL}
          label={t('tolvar.map.view')}
          start={center && { center, zoom: 13 }}
          sources={[
            { id: 'tolvar-route', data: routeData ?? nothing, layers: routeLayers },
            { id: 'market-directory', data: featureData, layers: directoryLayers, onPress: pressFeature },
            { id: 'market-walk-guidance', data: walkingData, layers: walkingLayers },
            { id: 'tolvar-venues', data: venueData, layers: venueLayers, clusterRadius: 40, ...(!props.onPlace && { onPress: pressVenue }) },
          ]}
          markers={markersOf(props, t)}
          onLoaded={() => setDrawn(count => count + 1)}
          onFailed={() => fail(styleURL)}
          onPress={props.onPlace}
          onRegion={(bounds, zoom) => {
            // The viewport is told the zoom of each reported region, while the area goes into
            // state and so renders the button anew.
            viewport.stand(zoom);
            see({ country, area: areaOf(bounds) });
          }}
        />
      </View>
      {onArea && <Button secondary title={t('tolvar.map.searchArea')} disabled={!area} onPress={() => area && onArea(area)} />}
      {props.guidanceText && <Notice text={props.guidanceText} />}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 8 },
  map: { borderRadius: 16, overflow: 'hidden', backgroundColor: colors.pale },
});
