import {
  Camera,
  type CameraRef,
  GeoJSONSource,
  type GeoJSONSourceRef,
  Layer,
  type LayerProps,
  Map,
  Marker,
  type StyleSpecification,
} from '@maplibre/maplibre-react-native';
import type { FeatureCollection, Geometry } from 'geojson';
import { type ReactElement, type Ref, useImperativeHandle, useRef } from 'react';
import type { LonLat } from '../base/earth';

export type Bounds = readonly [southwest: LonLat, northeast: LonLat];

/** Things on a map, and how they are drawn. All sources of a map keep their place, the first at the bottom. */
export type MapSource = {
  readonly id: string;
  readonly data: FeatureCollection;
  /** Layers in the style format of the renderer. */
  readonly layers: readonly MapLayer[];
  /** Draws what is nearer to each other than so many points as one, with their number. */
  readonly clusterRadius?: number;
  readonly onPress?: (pressed: Pressed) => void;
};
export type MapLayer = { readonly id: string; readonly type: 'fill' | 'line' | 'circle' | 'symbol'; readonly [field: string]: unknown };
export type Pressed = { readonly properties: Readonly<Record<string, unknown>>; readonly geometry: Geometry };

/** A view of the app's own at a place. */
export type MapMarker = { readonly id: string; readonly at: LonLat; readonly view: ReactElement };

export type MapCamera = {
  /** In so many milliseconds. */
  move(center: LonLat, zoom: number, duration: number): void;
  fit(bounds: Bounds, padding: number): void;
  /** From which zoom on a cluster comes apart. */
  expansionZoom(source: string, cluster: number): Promise<number>;
};

export type MapViewProps = {
  /** In the style format of the renderer. */
  mapStyle: object;
  /** What people who can't see it are told, in their language. */
  label: string;
  /** What is seen first; without it, what the style says. */
  start: { readonly center: LonLat; readonly zoom: number } | undefined;
  sources: readonly MapSource[];
  markers: readonly MapMarker[];
  onLoaded: () => void;
  onFailed: () => void;
  /** Told where the map itself is pressed. */
  onPress?: ((at: LonLat) => void) | undefined;
  /** Told at first, and whenever the map stands still again. */
  onRegion: (bounds: Bounds, zoom: number) => void;
  ref: Ref<MapCamera>;
};

type Point = [number, number];

/** A phone has its renderer from the start. */
export const prepareMapView = (): void => undefined;

export function MapView({ mapStyle, start, sources, markers, onLoaded, onFailed, onPress, onRegion, ref }: MapViewProps) {
  const camera = useRef<CameraRef>(null);
  const drawn = useRef<Record<string, GeoJSONSourceRef | null>>({});
  useImperativeHandle(ref, () => ({
    move: (center, zoom, duration) => camera.current?.easeTo({ center: [...center] as Point, zoom, duration }),
    fit([[west, south], [east, north]], padding) {
      const sides = { top: padding, right: padding, bottom: padding, left: padding };
      camera.current?.fitBounds([west, south, east, north], { padding: sides, duration: 0, easing: undefined });
    },
    expansionZoom: async (source, cluster) => (await drawn.current[source]?.getClusterExpansionZoom(cluster)) ?? NaN,
  }));
  return (
    <Map
      mapStyle={mapStyle as StyleSpecification}
      compass
      attribution
      logo
      onDidFinishLoadingMap={onLoaded}
      onDidFailLoadingMap={onFailed}
      onPress={({ nativeEvent: { lngLat } }) => onPress?.(lngLat)}
      onRegionDidChange={({ nativeEvent: { bounds, zoom } }) => {
        const [west, south, east, north] = bounds;
        onRegion([[west, south], [east, north]], zoom);
      }}
    >
      <Camera ref={camera} initialViewState={start && { center: [...start.center] as Point, zoom: start.zoom }} />
      {sources.map(({ id, data, layers, clusterRadius, onPress }) => (
        <GeoJSONSource
          key={id}
          id={id}
          ref={source => void (drawn.current[id] = source)}
          data={data}
          cluster={clusterRadius !== undefined}
          clusterRadius={clusterRadius}
          onPress={({ nativeEvent: { features } }) => {
            const [first] = features;
            if (first) onPress?.({ properties: first.properties ?? {}, geometry: first.geometry });
          }}
        >
          {layers.map(layer => (
            <Layer key={layer.id} {...(layer as unknown as LayerProps)} />
          ))}
        </GeoJSONSource>
      ))}
      {markers.map(({ id, at, view }) => (
        <Marker key={id} id={id} lngLat={[...at] as Point}>
          {view}
        </Marker>
      ))}
    </Map>
  );
}
