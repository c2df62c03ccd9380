import { buyerPickup } from './buyerPickup';
import { meetingsNow } from './list';
import { pairing } from './pair';

/** Goods change hands away from a seller's counter. */
export const meetings = [meetingsNow, ...buyerPickup, ...pairing];
