/*
 * Keeps a component's session state up to date through takePart, from mount to unmount.
 */
import { useEffect, useState } from 'react';
import { isForeground, onForeground } from '../../platform/foreground';
import type { Owner } from '../../runtime/owner';
import type { RuntimeContext } from '../../runtime/runtime';
import { firstSessionState, takePart, type TolvarSessionState } from '../../runtime/tolvarSession';

/** Lets a screen take part in the marketplace while it is shown. */
export function useTolvarSession(owner: Owner, context: RuntimeContext): TolvarSessionState {
  const [state, update] = useState(() => firstSessionState(isForeground()));
  // What takePart returns is the effect's cleanup. A new `owner` or `context` object ends the part
  // and starts another.
  useEffect(() => takePart(owner, context, { isForeground, onForeground }, update), [owner, context]);
  return state;
}
