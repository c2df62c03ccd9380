import { catalogues } from './catalogue';
import { feeds } from './feeds';
import { offerMedia } from './offerMedia';
import { listings } from './offers';
import { listingWrites } from './offerWrites';
import { pointSettings } from './pointSettings';
import { places, trading } from './trading';
import { venues } from './venues';

/** The markets, the businesses in them with their people and points, and what they have on sale. */
export const trade = [
  ...places,
  ...trading,
  ...catalogues,
  ...listings,
  ...listingWrites,
  ...offerMedia,
  ...pointSettings,
  ...venues,
  ...feeds,
];
