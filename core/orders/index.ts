import { ordering } from './buyers';
import { collecting } from './collection';
import { fulfillment } from './fulfillment';
import { work } from './workOffers';

/** The way of an order from its buyer through its sellers to whoever comes for it. */
export const orders = [...ordering, ...fulfillment, ...work, ...collecting];
