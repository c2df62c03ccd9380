/*
 * Draws an interactive map in the browser with MapLibre, which is imported once and shared by the
 * maps of the page. MapView builds a map for each mapStyle, with the app's sources already merged
 * into that style, and keeps the loaded map in state for the markers and in a ref for the
 * imperative calls. Later changes of data go straight to the existing sources, without a new map.
 * Presses and movements are listened for once the map has loaded, and travel back through
 * callbacks that read the latest props.
 */
import type { GeoJSONSource, Map, PointLike, StyleSpecification } from 'maplibre-gl';
import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import type { LonLat } from '../base/earth';
import { browserFiles } from './browserFiles';
import { mapScheme } from './mapFiles.web';
import type { Bounds, MapMarker, MapSource, MapViewProps } from './mapView';

type Library = typeof import('maplibre-gl');

/** What the renderer needs of styles, and a compass that turns with the map. */
const css = `
.maplibregl-map { position: relative; overflow: hidden; width: 100%; height: 100%; font: 10px "Noto Sans", sans-serif; }
.maplibregl-canvas, .maplibregl-marker { position: absolute; top: 0; left: 0; }
.maplibregl-canvas-container, .maplibregl-canvas { touch-action: none; cursor: grab; }
.maplibregl-ctrl-top-right { position: absolute; top: 8px; right: 8px; z-index: 2; }
.maplibregl-ctrl-bottom-right { position: absolute; right: 0; bottom: 0; z-index: 2; padding: 0 4px; background: rgba(255, 255, 255, 0.7); }
.maplibregl-ctrl-attrib-button { display: none; }
.maplibregl-ctrl-compass { width: 44px; height: 44px; padding: 0; border: 0; border-radius: 22px; background: #fff; }
.maplibregl-ctrl-icon { display: block; width: 10px; height: 26px; margin: auto; clip-path: polygon(50% 0, 100% 50%, 50% 100%, 0 50%);
  background: linear-gradient(#b42318 50%, #b8c2cc 50%); }
`;

/**
 * The import comes first: if it fails, neither the sheet nor the protocol has been added, and a
 * later try adds each of them once.
 */
async function load(): Promise<Library> {
  const maplibre = await import('maplibre-gl');
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(css);
  document.adoptedStyleSheets = [...document.adoptedStyleSheets, sheet];
  maplibre.addProtocol(mapScheme, async ({ url, type }) => {
    // Skips the scheme and the three characters of "://"; the rest is percent-decoded before the
    // lookup.
    const bytes = await browserFiles.bytes(decodeURIComponent(url.slice(mapScheme.length + 3)));
    if (type === 'json') return { data: JSON.parse(new TextDecoder().decode(bytes)) };
    // Where a pack has nothing to draw, it has no tile.
    return { data: bytes?.buffer ?? new ArrayBuffer() };
  });
  return maplibre;
}

let library: Promise<Library> | undefined;

/** Begins to load the renderer, for a map that may soon be there. */
export const prepareMapView = (): void => void renderer().catch(() => undefined);

/** The renderer, loaded when the first map opens. A connection that breaks meanwhile isn't remembered. */
function renderer(): Promise<Library> {
  // Callers that come while it loads share one promise. After a failure the next call starts
  // afresh, while those who hold the failed promise still see it reject.
  library ??= load();
  library.catch(() => (library = undefined));
  return library;
}

/** A finger is broader than most things on a map. */
const around = ({ x, y }: { x: number; y: number }): [PointLike, PointLike] => [
  [x - 12, y - 12],
  [x + 12, y + 12],
];

const point = ([longitude, latitude]: LonLat): [number, number] => [longitude, latitude];

/** A style that draws the app's own sources above everything else, from the first picture on. */
function withSources({ sources, layers, ...style }: StyleSpecification, own: readonly MapSource[]): StyleSpecification {
  const entries = own.map(({ id, data, clusterRadius }) => {
    const cluster = clusterRadius === undefined ? {} : { cluster: true, clusterRadius };
    return [id, { type: 'geojson', data, ...cluster }] as const;
  });
  // Later sources end up above earlier ones, an order on which press relies.
  const drawn = own.flatMap(source => source.layers.map(layer => ({ ...layer, source: source.id })));
  return {
    ...style,
    sources: { ...sources, ...Object.fromEntries(entries) },
    layers: [...layers, ...(drawn as unknown as StyleSpecification['layers'])],
  };
}

/** Keeps a view of the app's own at its place on the map. */
function MarkerView({ map, library: { Marker }, marker: { at, view } }: { map: Map; library: Library; marker: MapMarker }) {
  const [element] = useState(() => document.createElement('div'));
  // Taken apart into numbers, so that a new pair with equal values doesn't set the marker up
  // again.
  const [longitude, latitude] = at;
  useEffect(() => {
    const marker = new Marker({ element }).setLngLat([longitude, latitude]).addTo(map);
    // The view in it says what it is. The library calls it a button.
    for (const name of ['aria-label', 'role']) element.removeAttribute(name);
    return () => void marker.remove();
  }, [map, Marker, element, longitude, latitude]);
  return createPortal(view, element);
}

type Shown = { readonly map: Map; readonly library: Library };

export function MapView({ mapStyle, label, start, sources, markers, onLoaded, onFailed, onPress, onRegion, ref }: MapViewProps) {
  const box = useRef<HTMLDivElement>(null);
  const drawn = useRef<Map>(undefined);
  // The data each source was last given, by its id, to tell real changes from mere renders.
  const given = useRef<Record<string, MapSource['data']>>({});
  const [shown, show] = useState<Shown>();

  // Reads the props of the moment, so that sources, start or label may change without the effect
  // below building a new map.
  const create = useEffectEvent((maplibre: Library, container: HTMLElement, style: MapViewProps['mapStyle']) => {
    const map = new maplibre.Map({
      container,
      style: withSources(style as StyleSpecification, sources),
      ...(start ? { center: point(start.center), zoom: start.zoom } : {}),
      attributionControl: { compact: false, customAttribution: 'MapLibre' },
      locale: { 'Map.Title': label, 'NavigationControl.ResetBearing': label },
    });
    map.addControl(new maplibre.NavigationControl({ showZoom: false }));
    // The style holds these data already. Noted here, they aren't set a second time after loading;
    // data that changed meanwhile differ, and are.
    given.current = Object.fromEntries(sources.map(({ id, data }) => [id, data]));
    return map;
  });

  const loaded = useEffectEvent((next: Shown) => {
    drawn.current = next.map;
    show(next);
    onLoaded();
  });
  const failed = useEffectEvent(() => onFailed());
  const stands = useEffectEvent((map: Map) => {
    const bounds = map.getBounds();
    const corners: Bounds = [
      [bounds.getWest(), bounds.getSouth()],
      [bounds.getEast(), bounds.getNorth()],
    ];
    onRegion(corners, map.getZoom());
  });
  const place = useEffectEvent((at: LonLat) => onPress?.(at));
  const press = useEffectEvent((map: Map, at: { x: number; y: number }) => {
    // From the last source to the first: what is drawn on top is asked first, and the first hit
    // ends the search. A press at 100, 200 looks between 88, 188 and 112, 212; a source without
    // onPress is passed over.
    for (const { onPress, layers } of sources.toReversed()) {
      const [first] = onPress ? map.queryRenderedFeatures(around(at), { layers: layers.map(({ id }) => id) }) : [];
      if (first) return onPress?.({ properties: first.properties, geometry: first.geometry });
    }
    return undefined;
  });

  useEffect(() => {
    let map: Map | undefined;
    let wanted = true;
    async function open() {
      const maplibre = await renderer();
      // The component may have gone or changed its style during the wait, and its cleanup has then
      // run already: a map made now would never be removed.
      if (!wanted) return;
      const own = (map = create(maplibre, box.current!, mapStyle));
      // Once it has its style, what fails is a gap in the map; without one there is none.
      own.on('error', failed);
      // The empty listener stays because the library writes errors that nobody listens for to the
      // console.
      own.once('styledata', () => own.off('error', failed).on('error', () => undefined));
      own.once('load', () => {
        loaded({ map: own, library: maplibre });
        stands(own);
        own.on('moveend', () => stands(own));
        own.on('click', ({ point: at, lngLat: { lng, lat } }) => {
          press(own, at);
          place([lng, lat]);
        });
      });
    }
    // Catches a failed import as well as a map that can't be created.
    open().catch(() => wanted && failed());
    return () => {
      wanted = false;
      // Cleared before the removal, so that calls through ref find no map instead of a removed
      // one.
      drawn.current = undefined;
      show(undefined);
      map?.remove();
    };
  }, [mapStyle]);

  useEffect(() => {
    for (const { id, data } of shown ? sources : []) {
      // Compared by identity: data changed in place would not be drawn anew.
      if (given.current[id] !== data) void shown?.map.getSource<GeoJSONSource>(id)?.setData(data);
      given.current[id] = data;
    }
  }, [shown, sources]);

  useImperativeHandle(ref, () => ({
    move: (center, zoom, duration) => void drawn.current?.easeTo({ center: point(center), zoom, duration }),
    fit: ([southwest, northeast], padding) =>
      void drawn.current?.fitBounds([point(southwest), point(northeast)], { padding, duration: 0 }),
    // NaN stands for no answer: the map hasn't loaded, or has no such source.
    expansionZoom: async (source, cluster) =>
      (await drawn.current?.getSource<GeoJSONSource>(source)?.getClusterExpansionZoom(cluster)) ?? NaN,
  }));

  return (
    <>
      <div ref={box} style={{ width: '100%', height: '100%' }} />
      {shown && markers.map(marker => <MarkerView key={marker.id} {...shown} marker={marker} />)}
    </>
  );
}
