export { boundsOf } from '../geometry';
export {
  buildFallbackRouteResult,
  computeBounds,
  decodeValhallaPolyline6ToGeoJson,
  extractRouteFromRide,
  extractRouteFromRouteResult,
  geoJsonGeometryToRoute,
  normalizeStoredRouteResult,
  routeNextInstruction,
  routeNextManeuverSummary,
  routeSummaryFromRouteResult,
} from './stored';
