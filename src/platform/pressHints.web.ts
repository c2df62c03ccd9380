import type { KeyboardEvent } from 'react';

/** The space bar presses a button by itself; a switch, a tab or an option only with this. */
function pressBySpace(event: KeyboardEvent<HTMLElement>) {
  const { key, repeat, target, currentTarget } = event;
  if (key !== ' ' || target !== currentTarget || currentTarget.getAttribute('role') === 'button') return;
  event.preventDefault();
  if (!repeat) currentTarget.click();
}

/** Browsers know no selected button, only a pressed one. */
export const pressHints = (role: string, selected?: boolean): object => ({
  onKeyDown: pressBySpace,
  'aria-pressed': role === 'button' && selected ? true : undefined,
});
