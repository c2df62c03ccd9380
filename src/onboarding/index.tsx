/*
 * Gathers what other folders may import from here, and makes three pages of one component that
 * differ in the role they begin with. PersonalProfile begins with none.
 */
import { use } from 'react';
import { OnboardingOwnerContext, OwnerContext } from '../ui/hooks/useOwner';
import type { ScreenProps } from '../ui/page/place';
import { PersonCenter } from './PersonCenter';
import type { Role } from './usePerson';

export { type City, newAddress } from './address';
export { CityChoice } from './CityChoice';
export { Evidence } from './Evidence';
export { PersonCenter } from './PersonCenter';
export { PersonFields } from './PersonFields';
export { personFrame, PersonNotices } from './PersonNotices';
export { PhonePanel } from './PhonePanel';
export { formText } from './texts';
export type { Person } from './usePerson';

/** Somebody may want to work where their business isn't: nothing here is kept to the chosen country and city. */
const screen = (first?: Role) =>
  function PersonScreen({ back }: ScreenProps) {
    // Whatever below reads OwnerContext gets the onboarding owner, so the provider has to stand
    // around PersonCenter, not inside it.
    return (
      <OwnerContext value={use(OnboardingOwnerContext)}>
        <PersonCenter first={first} back={back} />
      </OwnerContext>
    );
  };

/**
 * Made once, as the module loads. Made during a render, each would be a new component to React,
 * which would drop its state.
 */
export const PersonalProfile = screen();
export const RepresentativeApplication = screen('BUSINESS_REPRESENTATIVE');
export const HelperApplication = screen('STAFF_HELPER');
