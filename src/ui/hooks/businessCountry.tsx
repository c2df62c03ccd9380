import { createContext, type PropsWithChildren, use, useSyncExternalStore } from 'react';
import { ensure } from '../../base/failure';
import type { BusinessCountryScope, BusinessCountrySelection } from '../../runtime/businessCountry';
import type { Owner } from '../../runtime/owner';

export type BusinessCountry = {
  readonly scope: BusinessCountryScope;
  /** Both settle when the choice is applied, dropped because things moved on, or refused. */
  select(country: string): Promise<void>;
  selectCity(city: string): Promise<void>;
};

export const BusinessCountryContext = createContext<BusinessCountry | null>(null);
export const useBusinessCountry = (): BusinessCountry | null => use(BusinessCountryContext);

type Props = PropsWithChildren<{ selection: BusinessCountrySelection; owner: Owner }>;

/** The country and city in which the app works. They don't change while a write is open. */
export function BusinessCountryProvider({ selection, owner, children }: Props) {
  const scope = useSyncExternalStore(selection.subscribe, selection.snapshot);

  const choose = async (apply: (generation: number) => void) => {
    const generation = owner.authGeneration();
    const before = selection.current();
    ensure(!(await owner.api.pending()), 'BUSINESS_TERRITORY_PENDING');
    if (owner.authGeneration() === generation && selection.current() === before) apply(generation);
  };
  const country: BusinessCountry = {
    scope,
    select: code => choose(generation => selection.select(code, generation)),
    selectCity: city => choose(generation => selection.selectCity(city, generation)),
  };
  return <BusinessCountryContext value={country}>{children}</BusinessCountryContext>;
}
