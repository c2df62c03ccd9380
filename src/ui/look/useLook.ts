import { use } from 'react';
import { useBusinessVisual } from './visual';
import { BuyerShoppingContext } from './preview';
import { business, buyer, type Look, type LookStyles, plain } from './styles';
import { businessWords, buyerWords, plainWords, type Words } from './words';
import { useWorkVisual } from './work';

/** One look for each language, made when it is first asked for. */
function inLanguages(name: Look['name'], styles: LookStyles, words: (language: string) => Words) {
  const looks = new Map<string, Look>();
  return (language: string): Look => {
    const look = looks.get(language) ?? { name, styles, words: words(language) };
    looks.set(language, look);
    return look;
  };
}

const plainLook: Look = { name: 'plain', styles: plain, words: plainWords };
const buyerLook = inLanguages('buyer', buyer, buyerWords);
const businessLook = inLanguages('business', business, businessWords);

/** The look of the place where a control stands. The business look comes before that of work, work before a preview. */
export function useLook(): Look {
  const businessVisual = useBusinessVisual();
  const workVisual = useWorkVisual();
  const preview = use(BuyerShoppingContext);
  if (businessVisual) return businessLook(businessVisual.language);
  if (workVisual) return workVisual.look;
  return preview ? buyerLook(preview) : plainLook;
}

/** Whether a page stands in no look of its own: then it shows all that it has at once, one below the other. */
export const useIsPlain = (): boolean => useLook().name === 'plain';
