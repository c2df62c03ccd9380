import { lazy, Suspense } from 'react';
import { useLater } from '../ui/hooks/useLater';
import { Entry } from './account/Entry';
import { StartPage } from './StartPage';
import type { Restore } from './useRestore';
import { words } from './words';

/**
 * Everything behind the sign-in, loaded once somebody is there. It stays one piece: whatever two such pieces share would
 * load with the first screen.
 */
const Inside = lazy(async () => {
  const { Inside, marketplaceCatalogue } = await import('./Inside');
  words.add(marketplaceCatalogue);
  return { default: Inside };
});

/** Start-up, sign-in or the business: which of the three a person sees. */
export function Shell({ state, error, enter, signOut }: Restore) {
  const slow = useLater();
  if (state === 'loading') return slow && <StartPage error={error} />;
  if (state === 'login') return <Entry sessionError={error} onDone={enter} />;
  return (
    <Suspense fallback={<StartPage error={null} />}>
      <Inside signOut={() => void signOut()} />
    </Suspense>
  );
}
