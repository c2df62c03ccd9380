import { trading } from './businesses';
import { feeds } from './feeds';
import { memberships } from './members';
import { places } from './places';

/** Everything that the marketplace answers. A feature is a file here, and a word in this list. */
export const market = [...places, ...memberships, ...trading, ...feeds];
