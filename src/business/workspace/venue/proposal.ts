import type { JsonObject } from '../../../base/json';
import { mapCoordinate } from '../../../runtime/commerceMap';
import type { VenueWorkspace } from '../../../runtime/records/venue';

/** What a seller says that buyers should read instead. */
export const noFacts = { address: '', access_facts: '', pickup_instructions: '', latitude: '', longitude: '' };
export type Facts = typeof noFacts;

/** The proposal to correct what was seen, with only the facts that were given; or what is missing in it. */
export function proposalOf({ venue, pickup }: VenueWorkspace, typed: Facts): JsonObject | 'noFacts' | 'noPosition' {
  const { address, access_facts, pickup_instructions, latitude, longitude } = Object.fromEntries(
    Object.entries(typed).map(([name, text]) => [name, text.trim()]),
  ) as Facts;
  const position = mapCoordinate({ latitude, longitude });
  if ((latitude || longitude) && !position) return 'noPosition';
  const facts = {
    ...(address && { address }),
    ...(access_facts && { access_facts }),
    ...(pickup_instructions && {
      pickup_instructions,
      ...(pickup && { pickup_point_id: pickup.id, expected_pickup_revision: pickup.current_revision }),
    }),
    ...(position && { physical_location: { latitude: position[1], longitude: position[0], provenance: 'ADMIN_REVIEWED' } }),
  };
  if (!Object.keys(facts).length) return 'noFacts';
  return { expected_venue_revision: venue.revision, reason: 'SELLER_PROPOSES_EXACT_VENUE_CORRECTION', ...facts };
}
