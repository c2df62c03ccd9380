import { createContext, use } from 'react';
import { ensure } from '../../base/failure';
import type { Owner } from '../../runtime/owner';

export const OwnerContext = createContext<Owner | undefined>(undefined);

/** The same owner without the limits of the country and city in which a business is looked for. */
export const OnboardingOwnerContext = createContext<Owner | undefined>(undefined);

/** The runtime and the operations through which a screen reaches the marketplace. */
export function useOwner(): Owner {
  const owner = use(OwnerContext);
  ensure(owner, 'OWNER_REQUIRED');
  return owner;
}
