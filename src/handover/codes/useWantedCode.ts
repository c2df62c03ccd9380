import { useEffect, useEffectEvent } from 'react';
import { identity } from '../../base/ids';
import { useForeground } from '../../ui/hooks/useForeground';
import { useKeyed } from '../../ui/hooks/useKeyed';

/** A code that somebody has had made is shown once, as soon as it is there, unless they have turned away meanwhile. */
export function useWantedCode<Kind extends string>(key: string, isThere: (kind: Kind) => boolean, show: (kind: Kind) => void) {
  const [wanted, want] = useKeyed<Kind | undefined>(identity(key, useForeground()), undefined);
  const isMade = wanted !== undefined && isThere(wanted);
  const showWanted = useEffectEvent(() => {
    want(undefined);
    if (wanted) show(wanted);
  });
  useEffect(() => {
    if (isMade) showWanted();
  }, [isMade]);
  return want;
}
