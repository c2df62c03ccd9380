import { entryRoutes } from './entries';
import { exportRoutes } from './exports';
import { reportRoutes } from './report';
import { selling } from './sales';

/** What a business sells at its counters, and what it writes down about its money. */
export const bookkeeping = [...selling, ...entryRoutes, ...reportRoutes, ...exportRoutes];
