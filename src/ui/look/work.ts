import { createContext, use } from 'react';
import type { Language } from '../../base/texts';
import type { Words } from './words';

/** What puts a place into the look of the family's work app, and the words spoken there. */
export type WorkVisual = { role: string; language: Language; words: Words };

export const WorkVisualContext = createContext<WorkVisual | undefined>(undefined);
export const useWorkVisual = (): WorkVisual | undefined => use(WorkVisualContext);
