import { createContext, type ReactNode, use } from 'react';
import type { Language } from '../../base/texts';

/** What puts a place into the business look. */
export type BusinessVisual = {
  language: Language;
  /** Changes with the person signed in: what a view remembers under an older one is forgotten. */
  identity: string;
  /** At the right end of a header whose page has no toolbar of its own. */
  toolbar: ReactNode;
};

export const BusinessVisualContext = createContext<BusinessVisual | undefined>(undefined);
export const useBusinessVisual = (): BusinessVisual | undefined => use(BusinessVisualContext);

/** Whether a button stands in a menu's row of actions. */
export const BusinessMenuContext = createContext(false);

/** Whether the page has its next step at its foot: no other button stands out then. */
export const MainActionContext = createContext(false);
