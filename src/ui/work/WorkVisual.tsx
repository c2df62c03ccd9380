/*
 * Provides the look of the work app through React context. WorkVisualProvider gives its subtree
 * one record of role, language, styles and components, or undefined when it is switched off, and
 * parts below read it with useWorkVisual. WorkRoleBoundary nests a second provider that changes
 * the role and keeps the language.
 */
import { type PropsWithChildren, useMemo } from 'react';
import type { Language } from '../../base/texts';
import { useWorkVisual, type WorkVisual, WorkVisualContext } from '../look/work';
import { workMessages } from '../words/workLabel';
import { workLook } from './look';
import { WorkInfoPanel } from './rows';
import { WorkHeader } from './WorkHeader';

export { useWorkVisual, type WorkVisual, WorkVisualContext } from '../look/work';

const workVisual = (role: string, language: Language): WorkVisual => ({
  role,
  language,
  look: workLook(language),
  reasons: (values, t) => workMessages(values, language, t),
  Panel: WorkInfoPanel,
  Header: WorkHeader,
});

type Props = PropsWithChildren<{ enabled?: boolean; role?: string; language?: Language }>;

/** Puts what stands inside into the look of the work app, or out of it. */
export function WorkVisualProvider({ enabled = true, role = 'HUB', language = 'en', children }: Props) {
  // The record is made anew only when one of the three changes, so readers aren't rendered again
  // for nothing.
  const visual = useMemo(() => (enabled ? workVisual(role, language) : undefined), [enabled, role, language]);
  // undefined hides an outer look too, since the nearest provider counts.
  return <WorkVisualContext value={visual}>{children}</WorkVisualContext>;
}

/** The part of a work page that serves another role. */
export function WorkRoleBoundary({ role, children }: PropsWithChildren<{ role: string }>) {
  // Without a look around it, a boundary adds none.
  const around = useWorkVisual();
  return around ? (
    <WorkVisualProvider role={role} language={around.language}>
      {children}
    </WorkVisualProvider>
  ) : (
    children
  );
}
