import { directories } from './directory';
import { ownPoints } from './ownPoints';

/** Where things are: in a market, and for whoever works in a city. */
export const maps = [...directories, ...ownPoints];
