import { trading } from './businesses';
import { catalogues } from './catalogue';
import { feeds } from './feeds';
import { memberships } from './members';
import { offerMedia } from './offerMedia';
import { listings } from './offers';
import { listingWrites } from './offerWrites';
import { originals } from './originals';
import { person } from './person';
import { participations } from './placements';
import { places } from './places';
import { pointSettings } from './pointSettings';
import { fulfillment } from './portions';
import { work } from './workOffers';
import { otherWrites } from './writes';

/** Everything that the marketplace answers. A feature is a file here and a word in this list; the first that fits counts. */
export const market = [
  ...places,
  ...memberships,
  ...trading,
  ...participations,
  ...catalogues,
  ...listings,
  ...listingWrites,
  ...offerMedia,
  ...pointSettings,
  ...fulfillment,
  ...work,
  ...feeds,
  ...person,
  ...originals,
  ...otherWrites,
];
