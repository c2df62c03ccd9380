export { getOfflineRoutingEngine, type OfflineRoutingEngine, registerOfflineRoutingEngine } from './engine';
export { decodeValhallaPolyline6ToGeoJson } from './polyline';
