/*
 * Lays its children out as a styled row of actions and tells them through context that they stand
 * in a business menu; without a business visual it returns them unchanged.
 */
import type { PropsWithChildren } from 'react';
import { VisibleActions } from '../controls/VisibleActions';
import { b } from '../look/business';
import { BusinessMenuContext, useBusinessVisual } from '../look/visual';

export { BusinessMenuContext } from '../look/visual';

/** A row of actions. */
export function BusinessMenu({ children }: PropsWithChildren) {
  if (!useBusinessVisual()) return children;
  return (
    <BusinessMenuContext value>
      <VisibleActions style={b.menu}>{children}</VisibleActions>
    </BusinessMenuContext>
  );
}
