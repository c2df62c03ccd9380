import { type ComponentType, createContext, type ReactNode, use } from 'react';
import type { Language } from '../../base/texts';
import type { Blocker } from '../words/blockers';
import type { Translate } from '../words/language';
import type { Words } from './words';

type WorkWords = Words & {
  /** What stands in the way of an action, a text for each reason. */
  blockers(values: readonly (Blocker | null | undefined)[], t: Translate): string[];
};

/** What puts a place into the look of the family's work app, with the words and the header that it has there. */
export type WorkVisual = {
  role: string;
  language: Language;
  words: WorkWords;
  Header: ComponentType<{ title: string; back?: () => void; toolbar?: ReactNode }>;
};

export const WorkVisualContext = createContext<WorkVisual | undefined>(undefined);
export const useWorkVisual = (): WorkVisual | undefined => use(WorkVisualContext);
