import { metresBetween } from '../../base/earth';
import { ensure, fail } from '../../base/failure';
import { fieldsOf } from '../../base/json';
import { numberOf, textOf } from '../../base/lenient';
import { SUPPORTED_MOBILE_COUNTRIES } from '../../session/release';
import { getOfflineEngine, getOfflineRoutingEngine, type OfflineRoutingEngine } from './engine';
import { routeOfEngine } from './engineRoute';
import { placeOf, placesIn, type Waypoint } from './geometry';
import { adaptValhallaRouteResponse } from './response';
import { type Costing, type RouteResult, straightRoute } from './route';

type RouteRequest = {
  readonly waypoints: readonly Waypoint[];
  /** "pedestrian", or else a car's. */
  readonly costing?: string;
  /** "airplane" asks nobody over the network. */
  readonly mode?: string;
  /** In place of the one that is registered; null for none. */
  readonly offlineEngine?: OfflineRoutingEngine | null;
  readonly signal?: AbortSignal;
  readonly online?: {
    readonly coreApiBaseUrl: string;
    readonly countryCode: string;
    readonly narrationLanguage?: string;
    readonly headers?: Readonly<Record<string, string>>;
  };
};

/** From here on, in metres, nobody drives. */
const farthest = 4_900_000;

const isUnset = ({ lat, lon }: Waypoint) => Math.abs(lat) < 1e-7 && Math.abs(lon) < 1e-7;
const isUsable = (waypoint: Waypoint) => Math.abs(waypoint.lat) <= 90 && Math.abs(waypoint.lon) <= 180 && !isUnset(waypoint);

const straight = (from: Waypoint, to: Waypoint, costing: Costing) => straightRoute([placeOf(from), placeOf(to)], costing);

type Asked = Pick<RouteRequest, 'waypoints' | 'signal' | 'online'> & { readonly costing: Costing };

/** An engine that fails is as good as none. */
async function offlineRoute(engine: OfflineRoutingEngine | null, { waypoints, signal, costing, online }: Asked) {
  try {
    if (!engine || !(engine.supportedCostings ?? ['auto']).includes(costing) || (await engine.isReady?.()) === false) return undefined;
    const language = online?.narrationLanguage && { narrationLanguage: online.narrationLanguage };
    return routeOfEngine(await engine.computeRoute({ waypoints, signal, costing, ...language }));
  } catch {
    return undefined;
  }
}

/** The core service's address without the path to its API. */
function originOf(address: string): string {
  const text = address.trim().replace(/\/+$/, '').replace(/\/api$/, '');
  const origin = URL.canParse(text) ? new URL(text).origin : 'null';
  return origin === 'null' ? text : origin;
}

/** Asks the core service, and once more in the other way that every gateway lets through. */
async function onlineRoute({ waypoints, signal, costing, online }: Asked): Promise<RouteResult | undefined> {
  const { coreApiBaseUrl, countryCode, narrationLanguage, headers } = online ?? fail('missing_core_api_base_url');
  ensure(coreApiBaseUrl, 'missing_core_api_base_url');
  const country = textOf(countryCode).toUpperCase();
  ensure(SUPPORTED_MOBILE_COUNTRIES.some(served => served === country), 'routing_country_required');
  const body = JSON.stringify({
    locations: waypoints,
    country_code: country,
    costing,
    ...(costing === 'auto' && { route_options: { minimum_distance: true, alternates: 2 } }),
    units: 'kilometers',
    language: narrationLanguage || undefined,
  });
  const address = `${originOf(coreApiBaseUrl)}/api/routing/route`;
  const requests = [
    [address, { method: 'POST', headers: { 'Content-Type': 'application/json', ...headers }, body }],
    [`${address}?json=${encodeURIComponent(body)}`, {}],
  ] as const;
  for (const [url, request] of requests) {
    try {
      const answer = await fetch(url, { ...request, signal, credentials: 'omit' });
      if (answer.ok) return { ...adaptValhallaRouteResponse(await answer.json()), isFallback: false, source: 'online' };
    } catch {
      // The next way may work.
    }
  }
  return undefined;
}

/** A way through some places: by the engine on the device, by the core service, or a straight line that says so. */
export async function computeRoute({ mode, offlineEngine, ...request }: RouteRequest): Promise<RouteResult> {
  const waypoints = request.waypoints.map(({ lat, lon }) => ({ lat: numberOf(lat), lon: numberOf(lon) }));
  ensure(waypoints.length > 1, 'At least 2 waypoints required');
  const costing = request.costing === 'pedestrian' ? 'pedestrian' : 'auto';
  const [last, usable] = [waypoints.at(-1)!, waypoints.filter(isUsable)];
  const from = usable[0] ?? fail('Invalid waypoints');
  const direct = straight(from, isUsable(last) ? last : from, costing);
  if (usable.length < waypoints.length) return direct;

  const asked = { ...request, waypoints, costing } as const;
  const engine = offlineEngine === undefined ? (getOfflineEngine() ?? getOfflineRoutingEngine()) : offlineEngine;
  const isOffline = mode === 'airplane';
  if (!isOffline && metresBetween(placeOf(from), placeOf(last)) >= farthest) return direct;
  return (await offlineRoute(engine, asked)) ?? (isOffline ? undefined : await onlineRoute(asked)) ?? direct;
}

export const computeCanonicalRoute = computeRoute;

type Walk = {
  readonly route: RouteResult;
  readonly from: Waypoint;
  readonly to: Waypoint;
  readonly minimumVisibleDistanceMeters?: number | null;
};

/** Some walks come back without a length, though there is a way to go: it is drawn straight. */
export function reconcileWalkingRouteForDisplay({ route, from, to, minimumVisibleDistanceMeters }: Walk): RouteResult {
  const least = Math.max(0.5, minimumVisibleDistanceMeters ?? 2);
  if (!(metresBetween(placeOf(from), placeOf(to)) >= least)) return route;
  const way = placesIn(fieldsOf(route.geometry)['coordinates']);
  const [first, last] = [way[0], way.at(-1)];
  const isWay = route.distanceMeters >= 1 && first && last && metresBetween(first, last) >= 1;
  return isWay ? route : straight(from, to, 'pedestrian');
}
