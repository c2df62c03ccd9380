import { orderCopy, pickupText, refineCopy } from '../words';

const families = ['A', 'B', 'C'];

/** How an order is paid, in a few words. */
export function familyText(family: string | null | undefined, isPickup: boolean, language: string): string {
  if (family === 'B' && isPickup) return pickupText(language, 'modeB');
  const index = families.indexOf(family ?? '');
  return index < 0 ? refineCopy(language, 13) : orderCopy(language, 54 + index);
}
