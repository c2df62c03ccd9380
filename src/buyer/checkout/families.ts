import type { BasketLine } from '../../runtime/records/baskets';
import { orderCopy, pickupText, refineCopy } from '../words';
import { checkoutCopy } from './texts';

const families = ['A', 'B', 'C'];
const names = ['prepaid', 'courierAdvance', 'sellersDirectly'] as const;

/** How an order is paid, in a few words. */
export function familyText(family: string | null | undefined, isPickup: boolean, language: string): string {
  if (family === 'B' && isPickup) return pickupText(language, 'modeB');
  const name = names[families.indexOf(family ?? '')];
  return name ? orderCopy(language, name) : refineCopy(language, 'paymentPending');
}

/** Who fetches the goods of a buyer who comes for them: at the stalls nobody else does, unless something has to be found. */
export function pickupHelp(isAtStalls: boolean, lines: readonly BasketLine[], language: string): string {
  const isSold = lines.every(({ snapshot }) => (snapshot.source_type ?? 'REGISTERED_SELLER') === 'REGISTERED_SELLER');
  return isAtStalls && isSold ? checkoutCopy(language, 'atStalls') : pickupText(language, 'help');
}
