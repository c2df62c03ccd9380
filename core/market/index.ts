import { trading } from './businesses';
import { feeds } from './feeds';
import { memberships } from './members';
import { originals } from './originals';
import { person } from './person';
import { places } from './places';
import { otherWrites } from './writes';

/** Everything that the marketplace answers. A feature is a file here and a word in this list; the first that fits counts. */
export const market = [...places, ...memberships, ...trading, ...feeds, ...person, ...originals, ...otherWrites];
