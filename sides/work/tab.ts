import type { ComponentProps } from 'react';
import type { WorkSettings } from '../../src/runtime/records/runners';
import type { Present } from '../../src/ui/page/Presence';
import type { Command } from '../../src/ui/page/useCommand';
import type { WorkPage } from '../../src/ui/work/WorkPage';

export type Role = 'COURIER' | 'KARVO';

export type TabProps = {
  present: Present;
  command: Command;
  role: Role;
  /** What all pages have in common: their tabs, and the languages. */
  page: Pick<ComponentProps<typeof WorkPage>, 'language' | 'role' | 'selected' | 'toolbar'> & { onSelect: (tab: string) => void };
  /** On which terms a courier works now. */
  context: WorkSettings['context_generation'];
  /** Opens what somebody has told to work as this, or of themselves. */
  onPapers: (whose: Role | 'PERSON') => void;
  /** Back to what else they can work as. */
  leave: () => void;
};
