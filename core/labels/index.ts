import { jobRoutes } from './jobs';
import { templateRoutes } from './templates';

/** Labels for what has a code: how they look, and the jobs in which they are printed. */
export const labels = [...templateRoutes, ...jobRoutes];
