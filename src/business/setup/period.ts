import { businessDateReady } from '../../base/dates';

/** Whether a time would be over before it begins. Until both its ends are typed, nobody knows. */
export const isBackwards = (from: string, until: string): boolean =>
  [from, until].every(instant => businessDateReady(instant)) && Date.parse(from) >= Date.parse(until);
