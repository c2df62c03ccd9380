import { createElement, useState, useSyncExternalStore } from 'react';
import { identity } from '../base/ids';
import { BusinessCountryProvider, useBusinessCountry } from '../ui/hooks/businessCountry';
import { OwnerContext } from '../ui/hooks/useOwner';
import { createMarketplace } from './marketplace';
import { home, opened, type Place, type ScreenProps } from './place';
import { screenOf } from './screens';
import { type App, useApp } from './useApp';

/** The words of all that is inside come with it. */
export { marketplaceCatalogue } from '../catalogue';

type Props = Pick<ScreenProps, 'signOut'>;

/** The one screen on view. There is no way back but to the home. */
function Places({ signOut }: Props) {
  const { session } = useApp();
  const [place, go] = useState<Place>(home);
  return createElement(screenOf(place), {
    place,
    go,
    open: wish => go(opened(wish, session.authGeneration())),
    back: () => go({ ...home, business: place.business }),
    signOut,
  });
}

/** Another person, country or city begins anew at the home. */
function PlacesOfTerritory(props: Props) {
  const { session } = useApp();
  const generation = useSyncExternalStore(session.subscribeAuth, session.authGeneration);
  const scope = useBusinessCountry()?.scope;
  return <Places key={identity(generation, scope?.generation, scope?.epoch, scope?.country)} {...props} />;
}

let built: ReturnType<typeof createMarketplace> | undefined;
const marketplaceOf = (app: App) => (built ??= createMarketplace(app));

/** The app behind the sign-in. */
export function Inside(props: Props) {
  const { owner, businessCountrySelection } = marketplaceOf(useApp());
  return (
    <OwnerContext value={owner}>
      <BusinessCountryProvider selection={businessCountrySelection} owner={owner}>
        <PlacesOfTerritory {...props} />
      </BusinessCountryProvider>
    </OwnerContext>
  );
}
