import { useState } from 'react';
import { identity } from '../../base/ids';

/**
 * Somebody's consent to exactly these terms. It counts while the text of what would be agreed to is unchanged:
 *
 *     const consent = useConsent(order.id, order.current_revision, terms);
 *     <ConsentBox text={…} given={consent.given} onChange={consent.give} />
 */
export function useConsent(...terms: readonly unknown[]) {
  const text = identity(...terms);
  const [agreed, agree] = useState<string>();
  return { given: agreed === text, give: (yes: boolean) => agree(yes ? text : undefined) };
}
