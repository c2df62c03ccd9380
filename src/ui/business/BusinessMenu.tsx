import type { PropsWithChildren } from 'react';
import { VisibleActions } from '../controls/VisibleActions';
import { b, BusinessMenuContext, useBusinessVisual } from '../look/business';

export { BusinessMenuContext } from '../look/business';

/** A row of actions. */
export function BusinessMenu({ children }: PropsWithChildren) {
  if (!useBusinessVisual()) return children;
  return (
    <BusinessMenuContext value>
      <VisibleActions style={b.menu}>{children}</VisibleActions>
    </BusinessMenuContext>
  );
}
