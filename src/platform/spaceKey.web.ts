import type { KeyboardEvent } from 'react';

/** The space bar presses a button by itself; a switch, a tab or an option only with this. */
export const spaceKey = {
  onKeyDown(event: KeyboardEvent<HTMLElement>) {
    const { key, repeat, target, currentTarget } = event;
    if (key !== ' ' || target !== currentTarget || currentTarget.getAttribute('role') === 'button') return;
    event.preventDefault();
    if (!repeat) currentTarget.click();
  },
};
