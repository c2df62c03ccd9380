import type { KeyboardEvent } from 'react';

/** The space bar presses a button by itself; a switch, a tab or an option only with this. */
function pressBySpace(event: KeyboardEvent<HTMLElement>) {
  const { key, repeat, target, currentTarget } = event;
  if (key !== ' ' || target !== currentTarget || currentTarget.getAttribute('role') === 'button') return;
  event.preventDefault();
  if (!repeat) currentTarget.click();
}

/** Browsers know no selected button, only a pressed one. `controls` names what a list that is folded out consists of. */
export const pressHints = (role: string, { selected, controls }: { selected?: boolean; controls?: string }): object => ({
  onKeyDown: pressBySpace,
  'aria-controls': controls,
  ...(role === 'button' && { 'aria-selected': undefined, 'aria-pressed': selected }),
});
