// What leads people along a route, for all apps that share these maps. This one only draws lines, with `lines`; the demo
// at `#road` shows more of it.
export {
  ACTIVE_GUIDANCE_ROUTE_CASING_COLOR,
  ACTIVE_GUIDANCE_ROUTE_CASING_WIDTH,
  ACTIVE_GUIDANCE_ROUTE_COLOR,
  ACTIVE_GUIDANCE_ROUTE_WIDTH,
  ACTIVE_ROUTE_LINE_FADE_DISTANCE_METERS,
  ACTIVE_ROUTE_LINE_TRANSPARENT_COLOR,
  buildActiveRouteLineGradient,
  buildRemainingActiveRouteLineCoordinates,
  resolveActiveRouteLineTransition,
} from './activeLine';
export { computeCanonicalRoute, computeRoute, reconcileWalkingRouteForDisplay } from './compute';
export {
  activeRouteContinuityPackageToRouteResult,
  isActiveRouteContinuityPackage,
  isFallbackRouteResult,
  routeResultHasUsableGeometry,
  shouldRejectActiveRouteDowngrade,
} from './continuity';
export { getOfflineRoutingEngine, registerOfflineRoutingEngine } from './engine';
export { computeNativeRouteWaypoints } from './legs';
export {
  getNavigationLaneStrip,
  getNavigationManeuverIcon,
  getNavigationSignText,
  getStructuredNavigationRoadLabel,
  getUpcomingNavigationRoadLabel,
  isNavigationArrivalManeuver,
  selectCurrentManeuverRoadLabel,
  selectFollowingNavigationManeuver,
} from './maneuvers';
export { getNavigationRoadLabel } from './names';
export { resolveValhallaNarrationLanguage } from './narration';
export {
  ACTIVE_RIDE_BOTTOM_SHEET_POINTER_EVENTS,
  ACTIVE_RIDE_BOTTOM_SHEET_Z_INDEX,
  ACTIVE_RIDE_MAP_OVERLAY_Z_INDEX,
  buildActiveRideRouteOverviewCameraStop,
  resolveActiveRideFixedOverlayLayout,
} from './overview';
export { adaptValhallaRouteResponse } from './response';
export { selectCurrentRouteStreetSourceSegment } from './speed';
