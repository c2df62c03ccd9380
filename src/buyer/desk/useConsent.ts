import { useState } from 'react';
import { identity } from '../../base/ids';

/**
 * Somebody's consent to exactly these terms. It counts while the text of what would be agreed to is unchanged:
 *
 *     const consent = useConsent(order.id, order.current_revision, terms);
 *     <ConsentBox text={…} given={consent.given} onChange={consent.give} />
 */
export function useConsent(...terms: readonly unknown[]) {
  const [agreed, agree] = useState<string>();
  return consentTo(terms, agreed, agree);
}

/** The same where something else holds what they have agreed to last. */
export function consentTo(terms: readonly unknown[], agreed: string | undefined, agree: (text: string | undefined) => void) {
  const text = identity(...terms);
  return { given: agreed === text, give: (yes: boolean) => agree(yes ? text : undefined) };
}
