import { useEffect } from 'react';
import { useOwner } from '../../ui/hooks/useOwner';
import type { Work } from '../../ui/page/Workplace';

/** What was scanned for a business that no longer lets the person in leaves their phone. */
export function useLostScans({ rights, business }: Pick<Work, 'rights' | 'business'>): void {
  const { scans } = useOwner();
  const lost = rights === 'refused' ? business : undefined;
  useEffect(() => {
    if (lost) scans.purgeBusiness(lost).catch(() => undefined);
  }, [scans, lost]);
}
