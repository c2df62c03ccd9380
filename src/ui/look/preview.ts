import { createContext } from 'react';
import type { Language } from '../../base/texts';

/** The language of a preview for buyers: what stands inside is worded and coloured as buyers see it. */
export const BuyerShoppingContext = createContext<Language | undefined>(undefined);
