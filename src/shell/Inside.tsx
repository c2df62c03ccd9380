import { startTransition, useSyncExternalStore } from 'react';
import { identity } from '../base/ids';
import { BusinessCountryProvider, useBusinessCountry } from '../ui/hooks/businessCountry';
import { useKeyed } from '../ui/hooks/useKeyed';
import { OnboardingOwnerContext, OwnerContext } from '../ui/hooks/useOwner';
import { home, opened, type Place, type ScreenProps } from '../ui/page/place';
import { Workplace } from '../ui/page/Workplace';
import { marketplaceOf } from './marketplace';
import { ScreenBoundary } from './ScreenBoundary';
import { ScreenOf } from './screens';
import { useApp } from './useApp';

/** The words of all that is inside come with it. */
export { catalogues } from '../ui/words/overrides';
export { StartPage } from './StartPage';

type Props = Pick<ScreenProps, 'signOut'>;

/** The one screen on view. There is no way back but to the home; another person, country or city begins anew there. */
function Places({ signOut }: Props) {
  const { session } = useApp();
  const signedIn = useSyncExternalStore(session.subscribeAuth, session.mobileSessionScope);
  const [place, setPlace] = useKeyed(identity(signedIn, useBusinessCountry()?.scope.epoch), home);
  // What is on view stays until the next screen can be drawn.
  const go = (next: Place) => startTransition(() => setPlace(next));
  return (
    <ScreenBoundary place={place} home={() => go({ ...home })}>
      <ScreenOf place={place} go={go} open={wish => go(opened(wish))} back={() => go(home)} signOut={signOut} />
    </ScreenBoundary>
  );
}

/** The app behind the sign-in. */
export function Inside(props: Props) {
  const { owner, onboardingOwner, businessCountrySelection } = marketplaceOf(useApp());
  return (
    <OwnerContext value={owner}>
      <BusinessCountryProvider selection={businessCountrySelection} owner={owner}>
        <OnboardingOwnerContext value={onboardingOwner}>
          <Workplace>
            <Places {...props} />
          </Workplace>
        </OnboardingOwnerContext>
      </BusinessCountryProvider>
    </OwnerContext>
  );
}
