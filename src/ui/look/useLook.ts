import { use } from 'react';
import { useBusinessVisual } from './business';
import { BuyerShoppingContext } from './preview';
import { business, buyer, type LookStyles, plain, work } from './styles';
import { businessWords, plainWords, type Words } from './words';
import { useWorkVisual } from './work';

/** How a place looks and speaks. */
export type Look = { name: 'plain' | 'buyer' | 'work' | 'business'; styles: LookStyles; words: Words };

const businessLooks = new Map<string, Look>();

function businessLook(language: string): Look {
  const known = businessLooks.get(language);
  if (known) return known;
  const look: Look = { name: 'business', styles: business, words: businessWords(language) };
  businessLooks.set(language, look);
  return look;
}

const plainLook: Look = { name: 'plain', styles: plain, words: plainWords };
const buyerLook: Look = { name: 'buyer', styles: buyer, words: plainWords };

/** The look of the place where a control stands. The business look comes before that of work, work before a preview. */
export function useLook(): Look {
  const businessVisual = useBusinessVisual();
  const workVisual = useWorkVisual();
  const preview = use(BuyerShoppingContext);
  if (businessVisual) return businessLook(businessVisual.language);
  if (workVisual) return { name: 'work', styles: work, words: workVisual.words };
  return preview ? buyerLook : plainLook;
}
