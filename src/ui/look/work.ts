import { type ComponentType, createContext, type PropsWithChildren, type ReactNode, use } from 'react';
import type { Language } from '../../base/texts';
import type { IconName } from '../tokens/zunaIcons';
import type { Blocker } from '../words/blockers';
import type { Translate } from '../words/language';
import type { Look } from './styles';

/** What puts a place into the look of the family's work app. It brings that look along: no other app loads it. */
export type WorkVisual = {
  role: string;
  language: Language;
  look: Look;
  /** What stands in the way of work, a text for each reason. */
  reasons(values: readonly (Blocker | null | undefined)[], t: Translate): string[];
  /** Something to know; with `accent`, something that matters now. */
  Panel: ComponentType<PropsWithChildren<{ icon?: IconName; title: string; detail?: string; accent?: boolean }>>;
  Header: ComponentType<{ title: string; back?: () => void; toolbar?: ReactNode }>;
};

export const WorkVisualContext = createContext<WorkVisual | undefined>(undefined);
export const useWorkVisual = (): WorkVisual | undefined => use(WorkVisualContext);
