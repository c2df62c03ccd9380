/*
 * Checks proposalOf with typed texts on one side and, on the other, the exact body to send or the
 * name of what is missing.
 */
import { expect, test } from 'vitest';
import type { VenueWorkspace } from '../../../runtime/records/venue';
import { noFacts, proposalOf } from './proposal';

/**
 * The revisions 7 and 2 differ, so a mix-up of venue and pickup revision would show in the
 * expected bodies.
 */
const seen: VenueWorkspace = {
  venue: { id: 'bazaar', name: 'Bazaar', country_code: 'TJ', city_id: 'dushanbe', revision: 7 },
  point: { id: 'stall' },
  pickup: { id: 'counter', current_revision: 2 },
};
const head = { expected_venue_revision: 7, reason: 'SELLER_PROPOSES_EXACT_VENUE_CORRECTION' };
const place = (latitude: number, longitude: number) => ({
  physical_location: { latitude, longitude, provenance: 'ADMIN_REVIEWED' },
});

// Half a position fails even beside a good address, so a partial proposal isn't sent.
test.each([
  ['an address, without the blanks around it', { address: ' Row 4 ' }, { ...head, address: 'Row 4' }],
  [
    'how to collect, at the place that was seen',
    { pickup_instructions: 'Ring twice' },
    { ...head, pickup_instructions: 'Ring twice', pickup_point_id: 'counter', expected_pickup_revision: 2 },
  ],
  ['a position', { latitude: '38.5', longitude: '68.8' }, { ...head, ...place(38.5, 68.8) }],
  ['only blanks', { address: ' ', latitude: ' ' }, 'noFacts'],
  ['half a position', { address: 'Row 4', latitude: '38.5', longitude: ' ' }, 'noPosition'],
  ['a position off the earth', { latitude: '91', longitude: '68.8' }, 'noPosition'],
])('proposes %s', (_, typed, proposal) => {
  // Spreading noFacts first lets each row name just the fields it types; the rest stay blank.
  expect(proposalOf(seen, { ...noFacts, ...typed })).toEqual(proposal);
});
