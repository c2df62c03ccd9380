import { lazy, Suspense, useEffect, useSyncExternalStore } from 'react';
import { onForeground } from '../platform/foreground';
import { useBusinessCountry } from '../ui/hooks/businessCountry';
import { Entry } from './account/Entry';
import { useApp } from './app';
import { StartPage } from './StartPage';
import { useRestore } from './useRestore';
import { words } from './words';

/** Everything behind the sign-in, loaded once somebody is on the way there. */
const Places = lazy(async () => {
  const [places] = await Promise.all([import('./Places'), words.loadRest()]);
  return places;
});

/** Start-up, sign-in or the business: which of the three a person sees. */
export function Shell() {
  const { session, owner } = useApp();
  const { state, error, enter, signOut } = useRestore(session);
  const generation = useSyncExternalStore(session.subscribeAuth, session.authGeneration);
  const scope = useBusinessCountry()?.scope;

  useEffect(() => {
    const endForeground = onForeground(active => !active && owner.runtime.leave());
    const endAuth = session.subscribeAuth(() => void owner.runtime.logout().catch(() => undefined));
    return () => {
      endForeground();
      endAuth();
      owner.runtime.leave();
    };
  }, [owner, session]);

  if (state === 'loading') return <StartPage error={error} />;
  if (state === 'login') return <Entry sessionError={error} onDone={enter} />;
  // Another person, country or city begins anew at the home.
  const key = JSON.stringify([generation, scope?.generation, scope?.epoch, scope?.country]);
  return (
    <Suspense fallback={<StartPage error={null} />}>
      <Places key={key} onSignOut={() => void signOut()} />
    </Suspense>
  );
}
