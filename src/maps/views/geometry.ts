import type { Feature, FeatureCollection, Geometry, Position } from 'geojson';
import type { LonLat } from '../../base/earth';
import { mapCoordinate } from '../../runtime/commerceMap';
import { boundsOf } from '../routing/lines';

/** A place on the map that is found, pressed and opened: a market, a shop or a point in one. */
export type MapVenue = {
  readonly venue_id: string;
  readonly name: string;
  readonly venue_kind?: string | null | undefined;
  readonly position?: Parameters<typeof mapCoordinate>[0] | null;
};

/** A place in the directory of a market. */
export type MapFeature = { readonly id: string; readonly label: string; readonly kind: string; readonly geometry?: Geometry | null };

/** More than that a phone neither draws nor measures. */
const mostFeatures = 500;

export const coordinateOf = (position: MapVenue['position']): LonLat | null => (position ? mapCoordinate(position) : null);

const collection = (features: Feature[]): FeatureCollection => ({ type: 'FeatureCollection', features });

/** Venues as points; one without a place isn't drawn. */
export const venueCollection = (venues: readonly MapVenue[]): FeatureCollection =>
  collection(
    venues.flatMap(({ venue_id, name, venue_kind: kind, position }) => {
      const at = coordinateOf(position);
      return at ? [{ type: 'Feature', properties: { venue_id, name, kind }, geometry: { type: 'Point', coordinates: [...at] } }] : [];
    }),
  );

export const directoryCollection = (features: readonly MapFeature[]): FeatureCollection =>
  collection(
    features.slice(0, mostFeatures).flatMap(({ id, label, kind, geometry }) =>
      geometry ? [{ type: 'Feature', properties: { map_feature_id: id, label, kind }, geometry }] : [],
    ),
  );

export const lineCollection = (coordinates: readonly Position[] | undefined): FeatureCollection =>
  collection(
    coordinates && coordinates.length > 1
      ? [{ type: 'Feature', properties: {}, geometry: { type: 'LineString', coordinates: [...coordinates] } }]
      : [],
  );

const deepest = 4;

/** The places in a geometry, however its lists lie in each other. */
function placesIn(value: unknown, depth = 0): readonly LonLat[] {
  if (!Array.isArray(value) || depth > deepest) return [];
  const [longitude, latitude] = value;
  if (value.length !== 2 || !value.every(Number.isFinite)) return value.flatMap(inner => placesIn(inner, depth + 1));
  return Math.abs(longitude) <= 180 && Math.abs(latitude) <= 90 ? [[longitude, latitude]] : [];
}

export type FeatureBounds = { readonly southwest: LonLat; readonly northeast: LonLat; readonly center: LonLat };

export function marketFeatureBounds(features: readonly Pick<MapFeature, 'geometry'>[]): FeatureBounds | null {
  const places = features.slice(0, mostFeatures).flatMap(({ geometry }) =>
    geometry && 'coordinates' in geometry ? placesIn(geometry.coordinates) : [],
  );
  const bounds = boundsOf(places);
  if (!bounds) return null;
  const [southwest, northeast] = bounds;
  return { southwest, northeast, center: [(southwest[0] + northeast[0]) / 2, (southwest[1] + northeast[1]) / 2] };
}
