/*
 * Plans one drive through the markets where a basket's goods are sold and on to the buyer's door.
 * The answer has either a route or a blocker, and the basket stays as it is. Stops follow the
 * order of the list of markets, not that of the lines, with the door last.
 */
import type { LonLat } from '../../src/base/earth';
import type { RoutePreview } from '../../src/runtime/records/baskets';
import { driveOf, encodedLine, roadBetween } from '../maps/roads';
import { markets } from '../market/places';
import { ask } from '../operation';
import { ownOne } from '../own';
import { refuse } from '../router';
import { baskets } from './baskets';

/** How somebody would drive from the places where the goods of a basket are sold to its buyer's door. */
export const previewingWay = ask('/baskets/{basket}/route-preview', (request): RoutePreview => {
  const { data } = ownOne(request, baskets, request.at.basket, 'basket_unknown');
  const { lat, lon, address } = request.body;
  // Longitude comes first in a position, though the request and the answer name latitude first.
  const door: LonLat = [Number(lon), Number(lat)];
  if (!door.every(Number.isFinite)) return refuse(422, 'delivery_destination_invalid');
  // Several lines from one market make a single stop.
  const sold = new Set(data.lines.map(({ snapshot }) => snapshot.market_id));
  const ordered_venues = markets
    .filter(({ id }) => sold.has(id))
    .map(({ id, name, venue_facts }) => ({ venue_id: id, name, venue_kind: venue_facts?.kind, position: venue_facts!.physical_location! }));
  const stops = [...ordered_venues.map(({ position }): LonLat => [Number(position.longitude), Number(position.latitude)]), door];
  // Each road leads from the stop before: two markets and a door are three stops and two roads.
  const roads = stops.slice(1).map((to, index) => roadBetween(stops[index]!, to));
  const destination = { lat: door[1], lon: door[0], address: String(address ?? '') };
  // An empty basket leaves the door alone, without a road. One unknown road blocks the whole
  // route, so no partial drive is shown.
  if (!roads.length || roads.includes(undefined)) return { blockers: ['DELIVERY_ROUTE_UNKNOWN'], destination };
  const line = roads.flatMap(road => road!.line);
  const route = { source: 'server', polyline: encodedLine(line), ...driveOf(line), ordered_venues };
  return { blockers: [], route, destination };
});
